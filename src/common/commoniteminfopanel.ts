/*
 * Describes a thing or a skill by its id, with a folded list of ways to get it. Each call of
 * `setItem` first resets the panel, then lets either the skill or the thing fill it and report
 * whether it is known, and from that decides which buttons are seen. The stored id and type steer
 * what comes later: the count that follows the pulse event, and the panel that the detail button
 * opens.
 */
import { getAcquireWays, getItemCF, getRowObject, getSkillDescribe, getTips } from '../data/configdata';
import { getAttName, getItemCount, getLoginDataOut, mirror } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import type { Button, Label, Node, RichText, Sprite } from '../engine';
import { written } from '../items/equipment/attributes';
import {
  ITEMID_KINGS_JUE_EXP,
  ITEMID_USER_VIP_EXP,
  ITEMTYPE_BEAUTY,
  ITEMTYPE_GENERAL,
  ITEMTYPE_GENERAL_SKIN,
  ITEMTYPE_GENERALCHIP,
  type TBeautyDb,
  type TItemCF,
} from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { GoToScene } from '../shell/gates';
import { colorString, setButtonString } from '../shell/nodes';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { resmanager } from '../shell/resmanager';
import type { Taps } from '../shell/taps';
import type { scrollview } from '../shell/widgets/scrollview';
import type { item } from './item';
import { isGeneralId, splitQuality } from './itemids';
import { iteminfoway } from './iteminfoway';
import { fitList, fitPanel } from './panelframe';

const EFFECT_COLOUR = '#CBC7B6';
/**
 * Passed to the skill's cell only; the text below comes from the last of the skill's descriptions.
 */
const SKILL_LEVEL = 10;
/** Lines of ways that show at once. */
const LINES = 3;
/** Beauties and costumes aren't kept among things, and nobody has one twice. */
const UNIQUE = ['mbeauty', 'mbeautyskin', 'mgeneralskin'] as const;

/** The cell of a skill, as the generals' screens have it. */
interface SkillCell {
  readonly node: Node;
  setItem(equipped: boolean, skillId: number, level: number): void;
}

/** A general stays golden for four steps, and is red from the fifth on. */
const tierOf = (quality: number): number => (quality >= 10 ? 6 : Math.min(5, quality));

interface ItemInfoOptions {
  /** A button leads to the ways to get it. */
  readonly acquire?: boolean;
  /** The id is that of a skill. */
  readonly skill?: boolean;
}

/** Tells what a thing is, what it does, and where to get it. */
export class commoniteminfopanel extends panelbase {
  override bHideClickOut = true;
  content!: Node;
  titleMask!: Sprite;
  sprItemBg!: Node;
  nodeItem!: item;
  label_ItemName!: Label;
  label_Amount!: Label;
  label_Introduction!: Label;
  descnode!: Node;
  desctitlelab!: Label;
  desclab!: RichText;
  buttons!: Node;
  detailbtnnode!: Button;
  nodeSourceEntry!: Button;
  /** Points down while the ways are folded. */
  foldSign!: Node;
  nodeSource!: scrollview;

  /**
   * The id without its quality part, as lookups and counts need it.
   */
  private itemID = 0;
  /**
   * Stays 0 for skills and for things that aren't configured.
   */
  private type = 0;
  private acquireWays: ReturnType<typeof getAcquireWays> = [];
  /**
   * The player's own beauty, if the caller handed it over; it goes to her panel in place of the
   * bare id.
   */
  private beautyDB: TBeautyDb | null = null;
  private skillCell: SkillCell | null = null;
  /**
   * The skill wanted last, or 0; the cell's prefab may arrive after this has changed.
   */
  private skillId = 0;

  override onLoad(): void {
    super.onLoad();
    // Letters that arrive late may need more room.
    this.content.listen('resize', this.fit, this);
    registeNotificationCenter(userEvent.pulse, this.showCount, this);
  }
  override show(father: PanelOwner | null, id: number, options: ItemInfoOptions = {}): void {
    super.show(father, true, true);
    // Forgotten at each opening, so `setBeautyDB` has to be called after `show`.
    this.beautyDB = null;
    // The list is filled when a tap unfolds it, so it starts folded rather than with the ways of
    // the thing before.
    this.nodeSourceIsShow = false;
    this.setItem(id, options);
  }
  setBeautyDB(beauty: TBeautyDb): void {
    this.beautyDB = beauty;
  }

  /**
   * Whatever a thing or skill may switch on is switched off first, so that nothing remains of what
   * was shown before. An id that turns out unknown thus ends without ways and without buttons.
   */
  setItem(id: number, { acquire = false, skill = false }: ItemInfoOptions = {}): void {
    const { id: itemId, quality } = splitQuality(id);
    this.itemID = itemId;
    this.type = 0;
    this.acquireWays = [];
    this.nodeItem.node.active = !skill;
    this.detailbtnnode.node.active = false;
    this.label_Amount.node.active = false;
    this.descnode.active = false;
    // Called with 0 for a thing as well, which hides a cell left over from a skill.
    this.showSkillCell(skill ? itemId : 0);
    const known = skill ? this.setSkill(itemId) : this.setThing(id, itemId, quality, acquire);
    if (known) this.acquireWays = getAcquireWays(itemId);
    this.nodeSourceEntry.node.active = this.acquireWays.length > 0;
    // The row goes when both of its buttons are hidden, before the panel is fitted to its content.
    this.buttons.active = this.nodeSourceEntry.node.active || this.detailbtnnode.node.active;
    this.fit();
  }

  private setSkill(id: number): boolean {
    const row = getRowObject('petskillbase', id);
    if (!row) return false;
    this.setFrame(`iteminfoframe_${row.skill_class}`);
    this.label_ItemName.text = row.skill_name;
    this.label_Introduction.text = row.skill_desc;
    // The last entry is taken as the highest level, which relies on the order of the list. Without
    // any entry the skill counts as unknown and no ways are looked up, though its name stays.
    const highest = getSkillDescribe(id).at(-1);
    if (highest) this.setEffect('skilleffecttip', highest.current_desc);
    return Boolean(highest);
  }
  private showSkillCell(id: number): void {
    this.skillId = id;
    if (this.skillCell) this.skillCell.node.active = Boolean(id);
    if (!id) return;
    // Once made, the cell is reused for each further skill.
    if (this.skillCell) return this.skillCell.setItem(true, id, SKILL_LEVEL);
    resmanager.getPrefabCacheAsyn('petSkill', 0, (prefab) => {
      // Two skills asked for in quick succession start two loads. The first to arrive makes the
      // cell, and the second stops here instead of adding another.
      if (this.skillCell || !this.isValid) return;
      const node = prefab();
      node.scale = 1.08;
      this.sprItemBg.addChild(node.setPosition(0, 0));
      this.skillCell = node.getComponent('petskill') as unknown as SkillCell | null;
      // By now the panel may be about something else.
      this.showSkillCell(this.skillId);
    });
  }

  /**
   * `wholeId` still carries the quality and goes to the item's picture; `id` is the plain one for
   * the configuration.
   */
  private setThing(wholeId: number, id: number, quality: number | null, showAcquire: boolean): boolean {
    const config = getItemCF(id);
    if (!config) return false;
    this.type = config.shitemtype;
    // A quality within the id goes by the tiers: 7 gives frame 5, 12 gives frame 6. Without one,
    // the configured quality names the frame.
    const frame = quality === null ? config.shquality : tierOf(quality);
    if (config.shquality >= 1 && config.shquality <= 6) this.setFrame(`equipinfoframe_${frame}`);
    this.nodeItem.setItem(wholeId);
    this.label_ItemName.text = config.sitemname;
    // Generals and the two kinds of experience aren't things that one has a number of.
    const isCounted = !isGeneralId(id) && id !== ITEMID_USER_VIP_EXP && id !== ITEMID_KINGS_JUE_EXP;
    this.label_Amount.node.active = isCounted;
    this.showCount();
    if (this.isPerson) this.setPerson(config);
    else this.setPlainThing(config, showAcquire);
    return true;
  }
  /** Some of it may be bought while the panel is open. */
  private showCount(): void {
    // These collections are keyed by id, so being a key means having it, and the count is then 1
    // whatever the bag says. A collection that hasn't been loaded counts as empty.
    const isMet = UNIQUE.some((met) => this.itemID in (getLoginDataOut(met) ?? {}));
    this.label_Amount.text = `${getTips('own')}：${isMet ? 1 : getItemCount(this.itemID)}`;
  }
  /** Generals, their keepsakes and beauties have a panel of their own. */
  private get isPerson(): boolean {
    return this.type === ITEMTYPE_GENERALCHIP || this.type === ITEMTYPE_GENERAL || this.type === ITEMTYPE_BEAUTY;
  }
  private setPerson({ sdetail, shitemtype, shsubitemtype }: TItemCF): void {
    this.label_Introduction.text = sdetail;
    // Keepsakes that stand for any general lead to nobody.
    if (shitemtype === ITEMTYPE_GENERALCHIP && shsubitemtype === 1) return;
    this.showDetailButton('detailtip');
  }
  private setPlainThing({ sdesc, sdetail, vcommattr }: TItemCF, showAcquire: boolean): void {
    const isSkin = this.type === ITEMTYPE_GENERAL_SKIN;
    // A function, so that the attributes are put into words for costumes alone. Each becomes name,
    // plus sign and value, with spaces before the next.
    const attributes = () =>
      vcommattr.map(({ itype, ivalue }) => `${getAttName(itype)}+${written(itype, ivalue)}       `).join('');
    this.label_Introduction.text = isSkin ? attributes() : sdesc;
    this.setEffect('itemeffecttip', sdetail);
    // The same button that leads to a person's panel; with this caption `showDetail` ends in its
    // last branch, the ways to acquire.
    if (showAcquire) this.showDetailButton('acquireway');
  }

  private setFrame(name: string): void {
    this.titleMask.picture = resmanager.picture('frame', name);
  }
  private setEffect(title: string, text: string): void {
    // Without a text the whole block goes, its title included.
    this.descnode.active = Boolean(text);
    this.desctitlelab.text = getTips(title);
    this.desclab.text = colorString(EFFECT_COLOUR, text);
  }
  private showDetailButton(tip: string): void {
    this.detailbtnnode.node.active = true;
    setButtonString(this.detailbtnnode, getTips(tip));
  }

  // ---- ways to get it

  private get nodeSourceIsShow(): boolean {
    // The list's node is itself the state, so there is no flag that could differ from what is
    // seen.
    return this.nodeSource.node.active;
  }
  private set nodeSourceIsShow(shown: boolean) {
    this.nodeSource.node.active = shown;
    this.foldSign.angle = shown ? 90 : -90;
  }
  private showWays(): void {
    this.nodeSource.show(this.acquireWays);
    fitList(this.nodeSource, LINES);
  }

  protected override readonly taps: Taps = {
    detailbtn: () => {
      // The next panel is opened for the same owner while this one still stands; this one leaves
      // afterwards.
      this.showDetail();
      this.hide();
    },
    btnSource: () => {
      this.nodeSourceIsShow = !this.nodeSourceIsShow;
      if (this.nodeSourceIsShow) this.showWays();
      // Folding and unfolding both change the height, so the panel is measured again after the
      // list has been filled.
      this.fit();
    },
    btnGoToSource: ({ target }) => GoToScene(target.parent?.getComponent(iteminfoway)?.way),
  };
  private showDetail(): void {
    const { father, itemID, type } = this;
    if (type === ITEMTYPE_BEAUTY) commpanelmanager.showCommonBeautyInfoPanel(father, this.beautyDB ?? itemID);
    else if (type === ITEMTYPE_GENERAL) commpanelmanager.showCommonGeneralInfoPanel(father, itemID);
    else if (type === ITEMTYPE_GENERALCHIP) commpanelmanager.showCommonGeneralInfoPanel(father, itemID - mirror.petidinterval);
    else commpanelmanager.showAcquireWayPanel(father, itemID);
  }

  private fit(): void {
    fitPanel(this.node, this.content);
  }
}
