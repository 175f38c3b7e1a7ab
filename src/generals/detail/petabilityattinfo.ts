/*
 * Draws the attributes of one subject and runs the washing of his aptitudes. `showPanel` must come
 * first: it stores the subject, which the other steps read. `isWashMode` decides whether the main
 * rows show attributes or aptitudes. A wash goes from the tap through an optional question to the
 * request, and its answer redraws the rows with the old aptitudes beside the new. For an example
 * the page looks up a collection award instead and redraws it once taken.
 */
import { showAcquired } from '../../common/awards';
import type { item } from '../../common/item';
import { getCommConfInt, getGenaralCollectListObj, getNumberValue, getSkillDescribe, getTips } from '../../data/configdata';
import {
  abilityTypesOf,
  getCurrentLv,
  getGeneralDb,
  getItemCount,
  getItemName,
  getSkillName,
  IsGeneralCollectedGetAward,
  markCollectAwardTaken,
  mirror,
} from '../../data/datamanager';
import { type BusEvent, postEvent, registeNotificationCenter } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { Component, type Label, type Node, type RichText, type Sprite, type Toggle } from '../../engine';
import { ask, type Won } from '../../net/ask';
import * as proto from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { createItemIcon } from '../../shell/factories';
import { getCurrentSceneScript } from '../../shell/navigation';
import { resmanager } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { simpleani } from '../../shell/widgets/simpleani';
import type { abilitymainitem } from './abilitymainitem';
import type { abilitysubitem } from './abilitysubitem';
import { type DetailPage, generalIdOf, recordOf, type Subject } from './subject';

/**
 * The place in this list is the index into `subrows`, so a new type needs a row at the same place.
 */
const FINER = [
  proto.PK_ATTRTYPE_PENETRATE,
  proto.PK_ATTRTYPE_CRITICAL_DAMAGE,
  proto.PK_ATTRTYPE_CRITICAL,
  proto.PK_ATTRTYPE_CRITICAL_BLOCK,
  proto.PK_ATTRTYPE_HIT,
  proto.PK_ATTRTYPE_DODGE,
  proto.PK_ATTRTYPE_ADD_HARM,
  proto.PK_ATTRTYPE_SUB_HARM,
  proto.PK_ATTRTYPE_TENACITY,
];
const PULP = proto.ITEMID_GENERAL_PULP_WASHING;
const HIGH_PULP = proto.ITEMID_GENERAL_PULP_WASHING_HIGH;
/** With this many learned skills, the player is asked before the general is washed. */
const LEARNED = 3;
const HELP = 11;
const [ENOUGH, LACKING] = ['#FFF8E6', '#FF7A5C'];
const BLOCK = 0.1;

/**
 * A function, so that the setting is looked up on use and not while the module loads.
 */
const openingLevel = (): number => getCommConfInt(proto.COMMCONF_GENERAL_PULP_WASHING_OPEN_LV);

/**
 * What a general can do, attribute by attribute. His gifts can be washed: they come out anew, with luck better. Somebody of the
 * collection offers the award for having met him.
 */
export class petabilityattinfo extends Component implements DetailPage {
  mainrows!: abilitymainitem[];
  subrows!: abilitysubitem[];
  professionIcon!: Sprite;
  professionText!: Label;
  nodeWashMode!: Node;
  lblWashPulp!: Label;
  nodeExtraAbility!: Node;
  /** Where he is washed. */
  nodeWashPulp!: Node;
  tglHighWash!: Toggle;
  rchTip!: RichText;
  lblItemAamount!: Label;
  lblItemBamount!: Label;
  awardnode!: Node;

  isWashMode = false;
  private subject: Subject | null = null;
  /**
   * Made when an award is first shown, then reused for later subjects.
   */
  private award: item | null = null;

  override onLoad(): void {
    registeNotificationCenter(userEvent.longPressPetSkill, this.tellSkill, this);
    registeNotificationCenter(userEvent.releasePetSkill, () => commonprefabmanager.hideCommonTipDialog(), this);
  }

  // ---- what he can do

  showPanel(subject: Subject): void {
    this.subject = subject;
    const id = generalIdOf(subject);
    const profession = getNumberValue('petbase', id, 'profession_type');
    this.professionIcon.picture = resmanager.picture('smallicon', `skillcareer${profession}`);
    this.professionText.text = getTips(`profession${profession}`);
    // An example can't be washed, so the mode is left. `setWashMode` draws the rows itself, hence
    // the else.
    if (subject.isExample && this.isWashMode) this.setWashMode(false);
    else this.refreshPkAttr();
    this.nodeWashMode.active = !subject.isExample && !subject.isOther && getCurrentLv() >= openingLevel();
    this.showAward();
  }
  /** `before` are his aptitudes before they were washed. */
  refreshPkAttr(before: proto.TAbility | null = null): void {
    const { subject, isWashMode } = this;
    if (!subject) return;
    const [record, id] = [recordOf(subject), generalIdOf(subject)];
    for (const [i, type] of abilityTypesOf(id).entries()) {
      // `before` shows only in wash mode; outside it the row returns before it compares.
      if (record) this.mainrows[i].setAttrType(type, record, before, isWashMode);
      else this.mainrows[i].setAttrTypeLocal(type, id, subject);
    }
    for (const [i, type] of FINER.entries()) {
      // Without a record level and values are 0. The chance still has a divisor, 0 + 100 * 2, so a
      // hit reads 90.0%.
      this.subrows[i].setLevel(record?.shlvl ?? 0);
      this.subrows[i].setAttrType(type, record?.stpkattr);
    }
    this.refreshRemainItems();
  }

  // ---- washing

  setWashMode(on: boolean): void {
    // Set before the redraw below, which reads it to choose between attributes and aptitudes.
    this.isWashMode = on;
    this.lblWashPulp.text = getTips(on ? 'attr' : 'washpulp');
    this.refreshRichTextTip();
    this.nodeWashPulp.active = on;
    this.nodeExtraAbility.active = !on;
    this.refreshPkAttr();
    postEvent(userEvent.refresh, { isWashMode: on });
  }
  private refreshRemainItems(): void {
    const wants = [
      [this.lblItemAamount, PULP, 1],
      [this.lblItemBamount, HIGH_PULP, this.tglHighWash.checked ? 1 : 0],
    ] as const;
    // With 3 held, a needed kind reads "3/1" and one that isn't needed just "3". No wash takes
    // more than one of a kind, so for the colour it is enough to hold something.
    for (const [label, item, needed] of wants) {
      const held = getItemCount(item);
      label.text = needed ? `${held}/${needed}` : String(held);
      label.node.color = held ? ENOUGH : LACKING;
    }
  }
  private refreshRichTextTip(): void {
    this.rchTip.text = getTips(this.tglHighWash.checked ? 'resetskill(nodecrease)' : 'randomresetskill');
  }
  /**
   * Worked out anew each time, since a wash can change the skills. Blocked ones don't count: of
   * five skills with two blocked, three remain, and the question is due unless it was switched
   * off.
   */
  private get needsQuestion(): boolean {
    const skills = Object.values(getGeneralDb(this.subject?.id ?? 0)?.mskill ?? {});
    return !mirror.localSettings.washPulpDoNotTip && skills.filter(({ blockup }) => !blockup).length >= LEARNED;
  }
  private wash(): void {
    const wash = () => this.reqGeneralPulpWashing();
    if (!this.needsQuestion) return wash();
    const question = getTips('continuewashpulp', this.costs.map(getItemName).join('和'));
    // Consent leads straight to the request; going through `wash` again would repeat the question.
    void commpanelmanager.showReminder(getCurrentSceneScript(), 'washPulpDoNotTip', question, wash);
  }
  /** The better wash takes both kinds. */
  private get costs(): readonly number[] {
    // The order matters: when both kinds are missing, the panel is opened for the first one here.
    return this.tglHighWash.checked ? [HIGH_PULP, PULP] : [PULP];
  }
  private reqGeneralPulpWashing(): void {
    const { subject } = this;
    const bhigh = this.tglHighWash.checked;
    const missing = this.costs.find((item) => getItemCount(item) < 1);
    const scene = getCurrentSceneScript();
    if (missing) return void commpanelmanager.showCommonItemNotEnoughPanel(scene, missing);
    if (!subject || subject.isOther || subject.isExample) return;
    scene?.beginBlock();
    // The timer ends the block whether or not the answer has come, so a lost answer can't leave
    // the scene blocked.
    scene?.scheduleOnce(() => scene.endBlock(), BLOCK);
    ask(proto.ParamWrapper_SORP.CMD_GENERAL_PULP_WASHING, { igeneralinsid: subject.id, bhigh }, () => this.onWashed(subject.id));
  }
  private onWashed(insId: number): void {
    // The page may show somebody else by the time the answer comes; his rows must not be redrawn
    // with this result.
    if (insId !== this.subject?.id) return;
    const before = getUserDb('oldGeneralDB');
    // The stored old record may belong to another general. Then the rows are drawn without a
    // change.
    this.refreshPkAttr(before?.igeneralinsid === insId ? before.stabilily : null);
    this.showWashEffect();
    postEvent(userEvent.refresh, { generalDB: getGeneralDb(insId) });
    // While he still has enough skills to ask about, the question for the next wash follows at
    // once. With fewer it ends here, so nothing is washed again without a tap.
    if (this.needsQuestion) this.wash();
  }
  private showWashEffect(): void {
    resmanager.loadPrefabAsyn('effect/scene/washpulp', (prefab) => {
      // The prefab can arrive after the page has been destroyed.
      if (!this.isValid) return;
      const flash = prefab();
      this.node.addChild(flash.setPosition(0, 0));
      const effect = flash.getComponent<simpleani>('simpleani');
      if (effect) effect.bcleanup = true;
      effect?.playAni('washpulp');
    });
  }

  // ---- the collection's award

  private get collectionId(): number {
    // General and form in one number: 20031 in form 2 gives 200312. A form of 10 or more would run
    // into the next general's numbers.
    return 10 * (this.subject?.id ?? 0) + (this.subject?.form ?? 0);
  }
  private showAward(): void {
    const { subject, collectionId, awardnode } = this;
    const waits = subject?.isExample && !IsGeneralCollectedGetAward(collectionId);
    const award = waits ? getGenaralCollectListObj().find(({ pettrationid }) => pettrationid === collectionId) : undefined;
    // An entry without an item or with an amount of 0 hides the node, as does a missing entry.
    awardnode.active = Boolean(award?.awardid && award.awardnum);
    if (!award || !awardnode.active) return;
    this.award ??= this.createAward();
    this.award.setItem(award.awardid, award.awardnum);
  }
  private createAward(): item {
    const cell = createItemIcon(this.awardnode.find('btnAward'));
    cell.setCanClickShowDetail(false);
    cell.node.scale = 0.625;
    return cell;
  }
  private reqGetCollectAward(): void {
    // Kept from the moment of the tap, so the right award is marked even if the subject changes
    // before the answer.
    const { collectionId } = this;
    const taken = ({ vawardlist }: Won) => {
      // Must come before `showAward`, which would otherwise find the award still waiting and leave
      // it on show.
      markCollectAwardTaken(collectionId);
      void showAcquired(getCurrentSceneScript(), vawardlist);
      this.showAward();
      postEvent(userEvent.refreshCollectRedPoint);
    };
    ask(proto.ParamWrapper_SORP.CMD_COLLECT_GENERAL_GET_AWARD, { icollectid: collectionId }, taken, { waiting: false });
  }

  readonly taps: Taps = {
    btnWashMode: () => {
      const level = openingLevel();
      if (getCurrentLv() >= level) this.setWashMode(!this.isWashMode);
      else showToast(getTips('limitlvopen', level));
    },
    btnWashPulp: () => this.wash(),
    // Both refreshes read `checked`, so this has to run after the toggle has changed. The
    // attribute rows don't depend on it.
    tglHighWash: () => {
      this.refreshRichTextTip();
      this.refreshRemainItems();
    },
    btnAward: () => this.reqGetCollectAward(),
    btnHelp: () => void commpanelmanager.showHelpPanel(getCurrentSceneScript(), HELP),
  };

  /** A finger rests on a skill. */
  private tellSkill({ data: cell }: BusEvent<Component & { esotericaDB?: proto.TEsotericaDb | null }>): void {
    const skill = cell.esotericaDB;
    if (!skill) return;
    // The row of exactly this level is wanted; the column is turned into a number because the
    // comparison is strict. Without such a row no tip appears.
    const row = getSkillDescribe(skill.iesotericaid).find(({ skill_lvl }) => Number(skill_lvl) === skill.shlvl);
    if (!row) return;
    const text = getTips('skillnameSlvSdescS', getSkillName(skill.iesotericaid), skill.shlvl, row.current_desc);
    const { node } = cell;
    // Half the height above the cell's own position, in its parent's coordinates: a cell at y 100
    // that is 80 high gives 140.
    commonprefabmanager.showCommonTipDialog(node.parent, node.x, node.y + node.height / 2, text);
  }
}
