/*
 * Draws one square cell that serves as a general or thing, as a place of a recipe or as a row of
 * the picker. `setItem` and `setUpGradeItem` each replace what the cell is about and redraw it
 * with the same steps for picture, frame and crest; `updateItem` builds on the second and adds the
 * marks of a row. The tier found while the frame is chosen also selects the crest, so the crest
 * has to come last. Taps are ignored until the cell is enabled, and then lead to the ways of
 * getting a thing, to the picker or to a callback.
 */
import { getItemCF, getNumberValue } from '../../data/configdata';
import { CHOOSE_PET_PANEL_TYPE, petType } from '../../data/constants';
import { getGeneralDb, getItemIDType, getItemPicUrl, getQualityFrame, getRolePicUrl } from '../../data/datamanager';
import {
  Component,
  fadeTo,
  type Label,
  type Node,
  type Picture,
  type RichText,
  repeat,
  type Sprite,
  sequence,
  type TouchEvent,
} from '../../engine';
import {
  GENERAL_CLASS_UP_NEED_ALL_GENERAL,
  GENERAL_GRADE_EPIC,
  GENERAL_GRADE_NORMAL,
  ITEMTYPE_GENERAL,
  ITEMTYPE_GENERALCHIP,
  type TGeneralDb,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { createRedPoint } from '../../shell/factories';
import { getCanvas, getCurrentSceneScript } from '../../shell/navigation';
import { numbertoChange } from '../../shell/numbers';
import { resmanager } from '../../shell/resmanager';
import { answerTap } from '../../shell/taps';
import type { staritem } from '../staritem';
import type { Need } from './steps';
import type { PickerQuery } from './upgradechoosepetpanel';

/** A place of a recipe, as its cell shows it. */
interface Place extends Partial<Need> {
  /** The general, souls or keepsakes that lie there; 0 for nothing yet. */
  readonly id?: number;
  /** Several kinds lie there. */
  readonly mixed?: boolean;
  /**
   * Left out, it means `GENERAL_CLASS_UP_NEED_ALL_GENERAL`; with another value the empty place
   * shows a question mark instead of a head.
   */
  readonly allorchipsign?: number;
  /** Who is raised; without one the place belongs to a recipe of its own. */
  readonly petid?: number;
  /** What lies there: generals by their own numbers, souls by their item's id; with what each counts. */
  readonly costpetList?: readonly number[];
  readonly costlistNum?: readonly number[];
  /**
   * Generals lying in other places, passed on so that the picker leaves them out.
   */
  readonly othercostpetlist?: readonly number[];
  /**
   * How many lie there, shown against `neednum`.
   */
  readonly chosen?: number;
}

/** Somebody who can be chosen, in the picker's list. */
export interface Candidate {
  /**
   * The general's `iid` or the soul's item id, from which the picture is drawn; it isn't unique in
   * the list.
   */
  readonly id: number;
  /** His own number; souls have none. */
  readonly petuid?: number;
  readonly place: Place;
  /**
   * Without a level, or with 0, the label is hidden.
   */
  readonly level?: number;
  /**
   * Shows the lock and dims the cell.
   */
  readonly marked?: boolean;
  /**
   * Not readonly, like `lit`, because the picker changes its entries in place and shows the list
   * again.
   */
  checked: boolean;
  lit?: boolean;
  /**
   * Gets the tapped cell, whose `index` leads back to the entry.
   */
  readonly callback: (cell: upgradeitem) => void;
}

const DIM = '#969696';
const LIT = '#ffffff';
const STAR_ROW = 4;
/**
 * The head shown where no particular general can be named.
 */
const UNKNOWN = 'role_head_1000';
/**
 * Stars are counted from this quality, so 8 shows three.
 */
const GOLD = 5;
/**
 * Where the tiers begin: 9 has none, 10 to 15 are red, 16 and above white.
 */
const [RED, WHITE] = [10, 16];
/** Sides of a thing and of a head in the frame. */
const [THING, HEAD] = [80, 90];
/** Room for the count below the cell. */
const ROOM = 118;

/** The form in which a head is shown: by the quality that somebody is born with, and the steps above it. */
function formOf(born: number, steps: number, isOwn: boolean): 0 | 1 | 2 {
  // A quality below the one somebody is born with, or no number at all, counts as no steps.
  const above = Math.max(0, steps || 0);
  if (born < 4) return 0;
  if (born === 4) return above >= 1 ? 1 : 0;
  // Here the steps are the form itself, up to two; from three on it is form 0 again.
  if (born > GOLD) return above < 3 ? (above as 0 | 1 | 2) : 0;
  // What is left is born gold. Five steps show the player's own general in form 2 but anybody
  // else's still in form 0, who changes only at seven.
  if (!isOwn) return above >= 7 ? 1 : 0;
  return above >= 5 ? 2 : above >= 1 ? 1 : 0;
}

/**
 * The square cell of the screens on which generals grow: whom it is about, what a step costs, a place for those who are
 * given away for it, or somebody who can be chosen for one.
 */
export class upgradeitem extends Component {
  bg!: Sprite;
  icon!: Sprite;
  cornerTag!: Node;
  careericon!: Sprite;
  attributeicon!: Sprite;
  questionicon!: Node;
  /** Owned and needed, below the cell. */
  undernumlab!: RichText;
  neednumlab!: Label;
  upgradelvlab!: Label;
  addpetbtn!: Node;
  addicon!: Node;
  checkitem!: Node;
  clickeff!: Node;
  locknode!: Node;
  sprTopFrame!: Sprite;
  /** Crests by grade; two more for the red tier and two for the white one. */
  gradeFrames: readonly Picture[] = [];

  /**
   * A general's `iid` or a thing's id, but not a general's own number.
   */
  itemid = 0;
  num = 0;
  /**
   * Set by `updateItem` alone; 0 for souls.
   */
  petuid = 0;
  /**
   * The row in a list, or the place in a recipe; `clickAddPet` hands it to the picker, which
   * returns it with the choice.
   */
  index = 0;
  paneltype: number = CHOOSE_PET_PANEL_TYPE.PANEL_TYPE_COMMON;
  /**
   * What the cell was last given; the crest and the picker's query are both taken from it.
   */
  private place: Place = {};
  private enable = false;
  private showsWays = false;
  private picks = false;
  private checked = false;
  /**
   * Written by the steps that choose a frame and read by `setGrade`.
   */
  private tier: '' | 'red' | 'white' = '';
  /**
   * The record that `setItem` found; null for places of a recipe, even if the player owns such a
   * general.
   */
  private own: TGeneralDb | null = null;
  private callback: ((cell: upgradeitem) => void) | null = null;
  /**
   * Made when first needed, then kept for whatever the cell shows next.
   */
  private stars: staritem | null = null;
  private redpoint: Node | null = null;

  override onLoad(): void {
    this.icon.node.listen('touchend', this.onTap, this);
    this.addicon.runAction(repeat(sequence(fadeTo(1, 120), fadeTo(1.5, 255))));
  }

  // ---- a general, or a thing

  /** `asItem` shows a price also where its id is the number of somebody whom the player has. */
  setItem(id: number, count = 0, asItem = false): void {
    // The id is first tried as a general's own number. If there is such a general, the cell goes
    // on with his `iid`; otherwise the id itself names the thing.
    this.own = asItem ? null : getGeneralDb(id);
    this.itemid = this.own?.iid ?? id;
    this.num = count;
    // `setGrade` looks for the general in the place, so it is filled here too.
    this.place = { needpetid: this.itemid, quality: this.own?.shqualitylvl };
    const config = getItemCF(this.itemid);
    this.showTag(config?.shitemtype === ITEMTYPE_GENERALCHIP);
    if (!config) return;
    // The picture comes before the crest, because it settles the tier.
    this.drawPicture();
    this.setGrade();
  }

  private get isGeneral(): boolean {
    return getItemIDType(this.itemid) === ITEMTYPE_GENERAL;
  }
  private drawPicture(): void {
    // Cleared first, or a cell that showed a red general would keep his tier for the next thing.
    this.tier = '';
    this.setFrame(getQualityFrame(this.itemid));
    if (!this.isGeneral) {
      this.draw('items', getItemPicUrl(this.itemid), 0, THING);
      return;
    }
    // The quality of the player's own general goes before the one the place asks for.
    const quality = this.own?.shqualitylvl ?? this.place.quality;
    if (this.own) this.tier = this.own.shqualitylvl >= WHITE ? 'white' : this.own.shqualitylvl >= RED ? 'red' : '';
    // A quality that is 0 or unknown is drawn as 4.
    this.drawHead(this.itemid, quality || 4, this.own !== null);
  }
  private drawHead(general: number, quality: number, isOwn = false): void {
    // The form goes by the steps above birth: born at 4 and now at 7 makes three.
    const born = getNumberValue('petbase', general, 'quality') || 0;
    this.draw('pethead', getRolePicUrl(general, petType.petHead), formOf(born, quality - born, isOwn), HEAD);
  }
  private draw(atlas: 'items' | 'pethead', name: string, index: number, side: number): void {
    this.icon.picture = resmanager.picture(atlas, name, index);
    this.icon.node.setSize(side, side);
  }
  private setFrame(name: string | null): void {
    this.bg.picture = (name && resmanager.picture('frame', name)) || null;
  }

  setGeneralFrameBg(quality: number): void {
    // Things keep the frame that `drawPicture` gave them.
    if (!this.isGeneral) return;
    this.tier = quality >= WHITE ? 'white' : quality >= RED ? 'red' : '';
    const born = getItemCF(this.itemid)?.shquality ?? 1;
    // Quality 17 gets frame 9, 12 gets 8 and 7 gets 5; below gold the frame goes by the quality
    // somebody is born with.
    const frame = this.tier === 'white' ? 9 : this.tier === 'red' ? 8 : quality >= GOLD ? GOLD : born;
    this.setFrame(`petframe_${frame}`);
  }
  /** The crest of a rare general. */
  setGrade(grade?: number): void {
    const { needpetid = 0 } = this.place;
    const known = getItemIDType(needpetid) === ITEMTYPE_GENERAL;
    // A grade handed in goes before the table's, which is how callers hide the crest: they pass
    // the normal one.
    const shown = grade ?? (getNumberValue('petbase', needpetid, 'grade') || GENERAL_GRADE_NORMAL);
    this.sprTopFrame.node.active = known && shown > GENERAL_GRADE_NORMAL;
    const offset = this.tier === 'white' ? 4 : this.tier === 'red' ? 2 : 0;
    // Each tier moves the choice on by two: grade 1 takes index 0 without a tier, 2 in the red and
    // 4 in the white. Grades above epic share its crest.
    this.sprTopFrame.picture = this.gradeFrames[offset + Math.min(shown, GENERAL_GRADE_EPIC) - 1] ?? null;
  }
  /** By the general's quality: its steps above gold. */
  setUpgradeStar(quality: number): void {
    // The row of stars is made only for somebody above gold; a cell that never shows one does
    // without.
    if (!this.stars && quality > GOLD) {
      this.stars = resmanager.instantiate('equipstar', STAR_ROW)?.getComponent<staritem>('staritem') ?? null;
      if (this.stars) this.node.addChild(this.stars.node.setPosition(0, -40));
    }
    // Called at gold and below as well, so that a row made earlier hears of the new number.
    this.stars?.setStarLv(quality - GOLD);
  }

  // ---- a place of a recipe

  setUpGradeItem(place: Place): void {
    // Without a general asked for, the one who lies there stands in, and his crest can be found.
    this.place = { ...place, needpetid: place.needpetid ?? place.id ?? 0 };
    // Forgets a record from an earlier `setItem`, which would otherwise outweigh the place's
    // quality.
    this.own = null;
    const { id = 0, quality = 0, allorchipsign = GENERAL_CLASS_UP_NEED_ALL_GENERAL, neednum = 0, chosen = 0 } = place;
    this.itemid = id;
    this.showTag(false);
    this.questionicon.active = false;
    // Light is the rule; `showEmpty` dims the cell again further down.
    this.setHui(false);
    // An id goes before `mixed`, and a place with neither is empty.
    if (id) this.showHeld(quality);
    else if (place.mixed) this.showMixed();
    else this.showEmpty(quality, allorchipsign);
    // The count appears only once something lies there and the need is known.
    this.showUnderNumLab(chosen > 0 && neednum > 0);
    this.setUnderNumLab(chosen, neednum);
    this.setCareerIcon(place.career ?? 0);
    this.setAttributeIcon(place.attribute ?? 0);
    this.showCareerIcon((place.career ?? 0) > 0);
    this.showAttributeIcon((place.attribute ?? 0) > 0);
    // A cell used again would keep its lock and red dot; whoever wants them has to set them after
    // this call.
    this.showLockNode(false);
    this.showRedPoint(false);
    this.setUpgradeStar(quality);
  }
  private showHeld(quality: number): void {
    if (!getItemCF(this.itemid)) return;
    this.drawPicture();
    this.showAddPetBtn(false);
    // Has to stand between the two: `drawPicture` clears the tier and sets its own frame, and
    // `setGrade` reads the tier found here.
    this.setGeneralFrameBg(quality);
    this.setGrade();
  }
  private showEmpty(quality: number, sign: number): void {
    const { petid = 0, needpetid = 0 } = this.place;
    this.tier = '';
    this.showAddPetBtn(true);
    // Frames end at 5 for a place that belongs to somebody who is raised, and at 6 for a recipe of
    // its own; quality 0 takes frame 1.
    this.setFrame(`frame_${Math.min(quality, petid ? GOLD : GOLD + 1) || 1}`);
    // The crest of the general asked for shows only where somebody is raised; the normal grade
    // hides it.
    this.setGrade(petid && needpetid ? undefined : GENERAL_GRADE_NORMAL);
    if (sign !== GENERAL_CLASS_UP_NEED_ALL_GENERAL) {
      this.icon.picture = null;
      this.questionicon.active = true;
    } else if (needpetid) this.drawHead(needpetid, quality || 4);
    else this.draw('pethead', UNKNOWN, 0, HEAD);
    this.setHui(true);
  }
  private showMixed(): void {
    this.tier = '';
    this.showAddPetBtn(false);
    this.setFrame(`frame_${Math.min(this.place.quality ?? 1, GOLD) || 1}`);
    this.setGrade(GENERAL_GRADE_NORMAL);
    this.draw('pethead', UNKNOWN, 0, HEAD);
  }

  // ---- an entry of the picker

  updateItem(index: number, entry: unknown): void {
    // The type isn't checked here, so the list must hold candidates and nothing else.
    const { id, petuid = 0, place, level = 0, marked = false, checked, lit = false, callback } = entry as Candidate;
    this.index = index;
    // Comes first, because it resets lock, light and career icon, which the lines below set for
    // the row.
    this.setUpGradeItem({ ...place, id });
    this.petuid = petuid;
    this.setEnable(true);
    this.setCallBack(callback);
    this.showCareerIcon(false);
    this.setUpgradelvLab(level);
    this.showLockNode(marked);
    this.setHui(marked);
    this.showEffect(lit);
    this.showCheckItem(checked);
  }

  // ---- marks

  /** Without light: who can't be had, or isn't chosen yet. */
  setHui(dim: boolean): void {
    for (const part of [this.bg, this.icon, this.attributeicon, this.upgradelvlab]) part.node.color = dim ? DIM : LIT;
    this.stars?.setGray(dim);
  }
  setUnderNumLab(owned: number, needed: number): void {
    // Red only while something is lacking; 3 of 3 is white.
    const colour = owned < needed ? '#FF8383' : '#FFFFFF';
    this.undernumlab.text = `<color=${colour}>${numbertoChange(owned)}</color><color=#FFFFFF>/${numbertoChange(needed)}</color>`;
    const { runs } = this.undernumlab;
    // Shrinks a wide count to the room there is and never enlarges one: runs of 235 in all make
    // 118 / 236, or half size. Starting the sum at 1 avoids a division by zero when there are no
    // runs.
    this.undernumlab.node.scale = Math.min(1, ROOM / runs.reduce((sum, { width }) => sum + width, 1));
  }
  setNeedNumLab(count: number): void {
    this.neednumlab.node.active = true;
    this.neednumlab.text = `x${numbertoChange(count)}`;
  }
  setUpgradelvLab(level: number): void {
    this.showUpgradelvLab(level > 0);
    this.upgradelvlab.text = String(level);
  }
  setCareerIcon(profession: number): void {
    this.careericon.picture = resmanager.picture('smallicon', `skillcareer${profession}`);
  }
  setAttributeIcon(element: number): void {
    this.attributeicon.picture = resmanager.elementPicture(element);
  }
  showTag(visible: boolean): void {
    this.cornerTag.active = visible;
  }
  showAttributeIcon(visible: boolean): void {
    this.attributeicon.node.active = visible;
  }
  showCareerIcon(visible: boolean): void {
    this.careericon.node.active = visible;
  }
  showUnderNumLab(visible: boolean): void {
    this.undernumlab.node.active = visible;
  }
  showUpgradelvLab(visible: boolean): void {
    this.upgradelvlab.node.active = visible;
  }
  showAddPetBtn(visible: boolean): void {
    this.addpetbtn.active = visible;
  }
  showCheckItem(checked: boolean): void {
    this.checked = checked;
    this.checkitem.active = checked;
  }
  showEffect(visible: boolean): void {
    this.clickeff.active = visible;
  }
  showLockNode(visible: boolean): void {
    this.locknode.active = visible;
  }
  showRedPoint(visible: boolean): void {
    // The dot is made when first shown; hiding one that was never made does nothing.
    if (visible) this.redpoint ??= createRedPoint(this.node, 44, 44);
    if (this.redpoint) this.redpoint.active = visible;
  }
  getIsCheck(): boolean {
    return this.checked;
  }
  getPetUid(): number {
    return this.petuid;
  }
  getItemId(): number {
    return this.itemid;
  }

  // ---- touch

  setEnable(enable: boolean): void {
    this.enable = enable;
  }
  setCallBack(callback: ((cell: upgradeitem) => void) | null): void {
    this.callback = callback;
  }
  setIndex(index: number): void {
    this.index = index;
  }
  setPanelType(type: number): void {
    this.paneltype = type;
  }
  /** A tap chooses others for the place. */
  setShowUpgradeChoosePetPanel(picks: boolean): void {
    this.picks = picks;
    // Switching this on also enables the cell, but switching it off doesn't disable it; only
    // `setEnable` does that.
    this.enable ||= picks;
  }
  /** A tap tells where to get the thing. */
  setShowAcquireWayPanelWhenClicked(shows: boolean): void {
    this.showsWays = shows;
    this.enable ||= shows;
  }

  private onTap(event: TouchEvent): void {
    // A cell that isn't enabled leaves the touch to whatever else listens for it.
    if (!this.enable) return;
    event.stopPropagation();
    answerTap({ touch: event });
    // The three answers don't exclude each other: a cell set up for several gives them in this
    // order.
    if (this.showsWays) void commpanelmanager.showAcquireWayPanel(getCanvas(), this.itemid);
    if (this.picks) this.clickAddPet();
    this.callback?.(this);
  }
  /** The plus on an empty place. */
  onBtnClick(): void {
    this.clickAddPet();
  }
  clickAddPet(): void {
    const { index, paneltype, place } = this;
    // Demands that the place leaves out go as 0. The two cost lists may stay undefined, since the
    // picker has defaults for them.
    const query: PickerQuery = {
      attribute: place.attribute ?? 0,
      quality: place.quality ?? 0,
      classlv: place.classlv ?? 0,
      career: place.career ?? 0,
      allorchipsign: place.allorchipsign ?? GENERAL_CLASS_UP_NEED_ALL_GENERAL,
      neednum: place.neednum ?? 0,
      petid: place.petid ?? 0,
      needpetid: place.needpetid ?? 0,
      costpetList: place.costpetList,
      costlistNum: place.costlistNum,
      othercostpetlist: place.othercostpetlist ?? [],
      index,
      paneltype,
    };
    void commpanelmanager.showUpgradeChoosePetPanel(getCurrentSceneScript() ?? getCanvas(), query);
  }
}
