/*
 * Draws one general's head in a list cell and turns taps on it into callbacks or events. A list
 * hands each entry to `updateItem`, which clears the last guest's state, draws a recipe, a
 * collection entry or a record, and then lays the entry's marks over it. Other owners can call
 * `setData` or `setItem` directly. Cells are reused, so stars, shine and red dot are made once,
 * when first needed, and afterwards only updated or hidden. The tier has to be set before the
 * crest is chosen, and whether a general is collected before his head is drawn.
 */
import { getCommConf, getNumberValue, getTips } from '../data/configdata';
import { PET_HEAD_TYPE, petType } from '../data/constants';
import {
  getCollectPetStar,
  getGeneralDb,
  getLoginDataOut,
  getQualityFrame,
  getRolePicUrl,
  getShapeByPetQuality,
  IsGeneralCollected,
  mirror,
} from '../data/datamanager';
import { postCustomEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component, type Label, type Node, type Picture, reporter, type Sprite } from '../engine';
import type { TGeneralDb } from '../proto';
import * as proto from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { createRedPoint } from '../shell/factories';
import { getCanvas } from '../shell/navigation';
import { resmanager } from '../shell/resmanager';
import type { progressbar } from '../shell/widgets/progressbar';
import { canCompose, lineWaits } from './dues';
import type { staritem } from './staritem';

/** What a list says of a head: which general, and how the cell looks and answers. */
export interface PetHeadData {
  /**
   * Only PET_LIST and PET_LineHead are drawn; with another type the cell keeps its old picture and
   * loses just its red dot.
   */
  type: number;
  /** An entry of the collection, or with `iscompose` a recipe; otherwise `data` is a general's record. */
  ispiece?: boolean;
  /**
   * Read only together with `ispiece`.
   */
  iscompose?: boolean;
  /** General, or 10 × general + form; for a record its instance id. */
  petid?: number;
  /**
   * For a recipe it decides form, frame and stars; for a collection entry it only replaces the
   * number of stars.
   */
  qualitylv?: number;
  /**
   * Keeps an entry lit though it isn't collected, shows the flag and lets a long press open the
   * item panel.
   */
  fromwish?: boolean;
  /**
   * Counts a general as collected when he was offered to the array, and locks him otherwise.
   */
  inMatrix?: boolean;
  data?: TGeneralDb | null;
  isEmpty?: boolean;
  bPetMainScene?: boolean;
  /**
   * Dims the head but leaves it open to taps, unlike `isgray`.
   */
  ishui?: boolean;
  bShowHp?: boolean;
  bShowDispatched?: boolean;
  isenable?: boolean;
  /**
   * Read only for PET_LineHead.
   */
  isgray?: boolean;
  isExample?: boolean;
  /**
   * The level label then shows the resonance level, if that is above 0.
   */
  isdismiss?: boolean;
  selecttype?: number;
  /**
   * A tap writes it back here, so the mark survives when the entry is drawn again.
   */
  isclicked?: boolean | number;
  replaceSelectSprite?: Picture;
  iconCheckBox?: boolean;
  hideLevel?: boolean;
  showLocked?: boolean;
  /**
   * Runs after the usual drawing and can override it. A node it adds should be named `extnode`,
   * since those are removed before the next entry is drawn.
   */
  extFn?: (cell: pethead) => void;
  /**
   * Left undefined, it keeps the dot that the drawing worked out; false takes that dot away.
   */
  redPoint?: boolean;
}

/** Travels with the events of a tap: the general's record, or the list's entry, and where it stands. */
export type PetInfo = Record<string, unknown> & { petid?: number; petindex?: number; isExample?: boolean };

const DIM = '#969696';
const LIT = '#ffffff';
const STAR_ROW = 4;
const RED_QUALITY = 10;
const WHITE_QUALITY = 16;
const GOLD = 5;
const REBIRTH = 3;
const LONG_PRESS = 2;
/** The stars hang from the frame. */
const BELOW = -58;
/** From here on an id carries the general's form in its last digit. */
const FORMS = 99_999;

/**
 * Qualities 1 to 4 have frames of their own, and 5 to 9 share the golden one, as does anything
 * below 1. So 3 gives petframe_3, 0 and 7 give petframe_5, 12 gives petframe_8.
 */
const frameOf = (quality: number): string => {
  if (quality >= WHITE_QUALITY) return 'petframe_9';
  if (quality >= RED_QUALITY) return 'petframe_8';
  return `petframe_${quality >= 1 && quality < GOLD ? quality : GOLD}`;
};

/** The form in which a general of this quality is shown. */
function formOf(id: number, quality: number): number {
  const born = getNumberValue('petbase', id, 'quality');
  // A missing quality, or one below the general's first, counts as the quality he was born with.
  const reached = Math.max(born, quality || born);
  // Above gold each step of quality is a form: born at 10 and now at 12, he is in form 3.
  return born > GOLD ? reached - born + 1 : getShapeByPetQuality(id, reached);
}

/** The square head of a general, wherever generals are listed or picked. */
export class pethead extends Component {
  head!: Sprite;
  frame!: Sprite;
  clickeff!: Sprite;
  numlab!: Label;
  /** The sign of a general who is wished for. */
  flag!: Node;
  attributebg!: Sprite;
  lvlab!: Label;
  iconCheckBox!: Sprite;
  nodeLocked!: Node;
  progressnode!: Node;
  okgeneralchipProgress!: progressbar;
  blackframe!: Node;
  deathnode!: Node;
  deathlab!: Label;
  dispatchednode!: Node;
  dispatchedlab!: Label;
  sprTopFrame!: Sprite;
  /** By grade from 1; two more for the red tier and two for the white one. */
  gradeFrames: readonly Picture[] = [];
  change!: Node;

  index = -1;
  itemData: PetHeadData | null = null;
  petinfo: PetInfo | null = null;
  petid = 0;
  petinsid = 0;
  shape = 0;
  bEmpty = false;
  bEnable = true;
  bActive = false;
  bHeadGray = false;
  bPetMainScene = false;
  recruit = false;
  fromwish = false;
  /**
   * Moves the choice among `gradeFrames`; whoever sets it must do so before `setGrade`.
   */
  private tier: 'red' | 'white' | '' = '';
  private target: unknown = null;
  private callback: ((index: number, data: PetHeadData | null) => void) | null = null;
  private dismisstarget: unknown = null;
  private dismisscallback: ((cell: pethead) => void) | null = null;
  private stars: staritem | null = null;
  private star10: Node | null = null;
  /**
   * The latest wish for the shine, which a prefab that arrives late has to ask.
   */
  private shines = false;
  private redpoint: Node | null = null;
  /**
   * Counts of the running long press.
   */
  private pressed = 0;

  override onLoad(): void {
    this.iconCheckBox.node.active = false;
    this.change.active = false;
    this.node.listen('touchstart', this.onTouchStart, this);
    // The finger has left, or scrolls the list.
    for (const end of ['touchend', 'touchcancel'] as const) this.node.listen(end, () => this.unschedule(this.countPress), this);
  }

  // ---- who it shows

  /** Entry point of the lists. */
  updateItem(index: number, entry: unknown): void {
    const data = entry as PetHeadData;
    // `petinfo` must be emptied here, or the place in the list would be written further down into
    // the last guest's info.
    Object.assign(this, { index, itemData: data, shape: 0, petid: 0, petinfo: null, tier: '' });
    // Goes first, because the drawing below may light the dot again.
    this.showRedPoint(false);
    if (data.type !== PET_HEAD_TYPE.PET_LIST && data.type !== PET_HEAD_TYPE.PET_LineHead) return;
    if (data.ispiece) {
      if (data.iscompose) this.setComposeItem(index, data);
      else this.setIllustrationItem(index, Math.trunc(Number(data.petid)), data.qualitylv, data.fromwish);
      // Recipes and collection entries don't choose their crest themselves; a record gets his in
      // `dress`.
      this.setGrade();
    } else this.showRecord(index, data);

    // A recipe's info is the list's entry itself, a record's is an object derived from the record,
    // and a collection entry or an empty cell gets a new one here.
    const info = (this.petinfo ??= {});
    info.petindex = index;
    this.setEnable(Boolean(data.isenable));
    if (data.type === PET_HEAD_TYPE.PET_LineHead) this.setGray(Boolean(data.isgray));
    else {
      info.isExample = Boolean(data.isExample);
      // Collection entries and recipes have settled their brightness while being drawn, so this
      // must not undo it.
      if (!data.ispiece && !data.isdismiss) this.setHui(Boolean(data.isExample || data.ishui));
    }
    // Has to follow the drawing, which switches the mark off in `plain`.
    this.showEffect(Boolean(data.isclicked));
    if (data.replaceSelectSprite) this.clickeff.picture = data.replaceSelectSprite;
    this.iconCheckBox.node.active = Boolean(data.iconCheckBox);
    // The walk goes over a copy, as children are taken out during it.
    for (const child of [...this.node.children]) if (child.name === 'extnode') child.removeFromParent();
    this.setLevelVisible(!data.hideLevel);
    // `recruit` was worked out by `setIsCollect` while the entry was drawn.
    this.showLocked(data.inMatrix ? !this.recruit : Boolean(data.showLocked));
    data.extFn?.(this);
    if (data.redPoint !== undefined) this.showRedPoint(data.redPoint);
  }

  private showRecord(index: number, data: PetHeadData): void {
    const record = data.data;
    if (!record) {
      this.head.node.active = false;
      // An empty cell stays silent when tapped.
      this.bEmpty = true;
      return;
    }
    this.createItem(index, record, data.isEmpty, data.bPetMainScene, data.ishui);
    // Lands on the derived object, not in the general's record.
    this.petinfo!.petid = record.iid;
    if (data.bShowHp) {
      this.setdeath(record.iprisoncurhp <= 0);
      this.setHPProgress(record.iprisonfullhp, record.iprisoncurhp);
    }
    if (data.bShowDispatched) this.setdispatched(Boolean(record.brewardsystem));
  }

  /** A general by his record, the player's own or anybody's. */
  createItem(index: number, record: TGeneralDb, isEmpty = false, bPetMainScene = false, ishui = false): void {
    // His place in this list, which a tap tells, stays out of his record: other lists show him, too.
    Object.assign(this, { index, petinfo: Object.create(record), petid: record.iid, petinsid: record.igeneralinsid });
    Object.assign(this, { bActive: true, bEmpty: isEmpty, bPetMainScene });
    this.plain();
    if (bPetMainScene) this.showRedPoint(lineWaits(proto.LINEUP_GENERAL_TEAM_PVE, record.igeneralinsid));
    this.head.node.active = !isEmpty;
    if (isEmpty) return;
    this.setHui(ishui);
    // A resonance level of 0 falls back to the general's own level.
    const resonance = this.itemData?.isdismiss ? record.iresonancelvl : 0;
    this.lvlab.text = String(resonance > 0 ? resonance : record.shlvl);
    this.dress(record.iid, record.shqualitylvl);
  }

  /** One of the player's own generals by his instance id. */
  setData(insId: number, isdismiss = false, isresonance = false): void {
    const record = getGeneralDb(insId);
    if (!record) return;
    // Here the info is the record itself, with no place in a list added to it.
    Object.assign(this, { petinfo: record, petid: record.iid, bActive: true });
    this.plain();
    this.setEnable(true);
    this.setLevelVisible(true);
    // `isresonance` cancels only the argument `isdismiss`; the same flag in the list's entry still
    // counts.
    const resonates = record.iresonancelvl > 0 && ((isdismiss && !isresonance) || this.itemData?.isdismiss);
    this.lvlab.text = String(resonates ? record.iresonancelvl : record.shlvl);
    this.dress(record.iid, record.shqualitylvl);
  }

  /** Head, frame, stars and crest of a general who has reached a quality. */
  private dress(id: number, quality: number): void {
    this.showElement(id);
    this.showHead(id, formOf(id, quality));
    // `setGrade` at the end reads this.
    this.tier = quality >= WHITE_QUALITY ? 'white' : quality >= RED_QUALITY ? 'red' : '';
    this.showFrame(getQualityFrame(id, false, quality) ?? frameOf(quality));
    // Stars count from gold: quality 8 has three, and 5 or less has none.
    this.showStars(quality - GOLD);
    this.setGrade();
  }

  /** A general with a count, like an item. */
  setItem(index: number, id: number, count: number): void {
    Object.assign(this, { index, petid: id, bActive: true });
    this.plain();
    this.showElement(id);
    this.numlab.text = String(count);
    this.numlab.node.active = Boolean(getGeneralDb(id));
    this.showHead(id, 1);
    this.showFrame(getQualityFrame(id, false, getNumberValue('petbase', id, 'quality')) ?? frameOf(GOLD));
  }

  /** What a recipe makes; the red dot tells that everything for it is there. */
  setComposeItem(index: number, data: PetHeadData): void {
    const [id, quality] = [Number(data.petid), data.qualitylv ?? 0];
    Object.assign(this, { index, petid: id, petinfo: data, bActive: true });
    this.plain();
    // After `plain`, which hides this frame.
    this.showBlackFrame(true);
    this.setHui(false);
    this.showElement(id);
    this.showHead(id, formOf(id, quality));
    this.tier = quality >= WHITE_QUALITY ? 'white' : quality >= RED_QUALITY ? 'red' : '';
    this.showFrame(frameOf(quality));
    this.showStars(quality - GOLD);
    this.showRedPoint(canCompose(id, quality));
  }

  /** A form in the collection; dim until the player has had the general in it. */
  setIllustrationItem(index: number, entry: number, quality?: number, fromwish = false): void {
    // 200433 becomes general 20043 in form 3; a bare 20043 stands for his first form.
    const [id, form] = entry > FORMS ? [Math.floor(entry / 10), entry % 10] : [entry, 1];
    Object.assign(this, { index, petid: id, shape: form, fromwish, bActive: true });
    this.plain();
    // Must come before `showHead`, which reads the result to decide whether an offered general
    // shines.
    const collected = this.setIsCollect(entry);
    const born = getNumberValue('petbase', id, 'quality');
    const shown = getCollectPetStar(born, form);
    this.tier = born === GOLD && form === 3 ? 'red' : '';
    // The setting lists the highest levels by quality, parted by bars: quality 5 takes the fifth.
    // Without such a part the label keeps its text.
    const level = getCommConf(proto.COMMCONF_GENERAL_MAX_LV).split('|')[(shown.qualitylv ?? born) - 1];
    if (level) this.lvlab.text = level;
    this.showElement(id);
    this.showHead(id, form);
    this.showFrame(`petframe_${this.tier ? 8 : (shown.realQuality ?? born)}`);
    // A given quality of 8 means three stars. Without one, the array shows ten and the collection
    // the number that belongs to the form.
    this.showStars(quality ? quality - GOLD : this.itemData?.inMatrix ? 10 : (shown.starnum ?? 0));
    this.setHui(!collected && !fromwish);
    if (this.itemData?.inMatrix) this.showLocked(!collected);
    this.flag.active = fromwish;
  }

  /** Whether the player has had this general, or offered him to the array. */
  setIsCollect(entry: number): boolean {
    const offered = getLoginDataOut('stsacrificematrixdb')?.mcollectredgeneral ?? {};
    // The array's list may hold the entry as it stands or without its last digit, so 200433 is
    // found under 20043, too. The collection asks by form, and a bare 20043 becomes 200431.
    this.recruit = this.itemData?.inMatrix
      ? entry in offered || Math.floor(entry / 10) in offered
      : IsGeneralCollected(entry > FORMS ? entry : 10 * entry + 1);
    return this.recruit;
  }

  // ---- its parts

  /** Takes away what the cell's last guest left. */
  private plain(): void {
    // Stars, shine, crest and red dot are left alone here; the methods that draw them bring them
    // up to date.
    this.flag.active = false;
    this.numlab.node.active = false;
    this.head.node.active = true;
    this.showBlackFrame(false);
    this.showEffect(false);
  }
  private showElement(id: number): void {
    this.attributebg.picture = resmanager.elementPicture(getNumberValue('petbase', id, 'attr_category'));
  }
  private showHead(id: number, form: number): void {
    // A form outside 1 to 3 is reported and drawn with the first picture, so the cell doesn't stay
    // blank.
    const known = form >= 1 && form <= 3;
    if (!known) reporter.error('something error here~~~', `form ${form} of general ${id}`);
    this.head.picture = resmanager.picture('pethead', getRolePicUrl(id, petType.petHead), known ? form - 1 : 0);
    const great = getNumberValue('petbase', id, 'quality') === proto.GENERAL_GOLD_LVL && form === 3;
    // In the array the third form alone isn't enough: he must have been offered as well.
    this.showStar10Effect(great && (!this.itemData?.inMatrix || this.recruit));
  }
  private showFrame(name: string): void {
    this.frame.picture = resmanager.picture('frame', name);
  }
  private showStars(level: number): void {
    // The row is made for the first general who has stars. From then on it is told each level,
    // even 0 or below, because the cell may have shown somebody with more.
    if (!this.stars && level > 0) {
      this.stars = resmanager.instantiate('equipstar', STAR_ROW)?.getComponent<staritem>('staritem') ?? null;
      if (this.stars) this.node.addChild(this.stars.node.setPosition(0, BELOW));
    }
    this.stars?.setStarLv(level);
  }
  showStar10Effect(visible: boolean): void {
    // Noted before the loading starts, so that a later call with false can still stop the shine.
    this.shines = visible;
    if (this.star10) this.star10.active = visible;
    if (this.star10 || !visible) return;
    const prefab = resmanager.loadPrefab('effect/scene/avatar', () => {
      // By now the cell may show somebody else.
      if (this.isValid && this.shines) this.showStar10Effect(true);
    });
    // Nothing to build yet: the callback above repeats the call once the prefab is there.
    if (!prefab) return;
    this.star10 = prefab();
    this.node.addChild(this.star10);
  }

  /** The crest of a rare general. */
  setGrade(): void {
    const id = this.petid || Number(this.petinfo?.petid ?? 0);
    const grade = getNumberValue('petbase', id, 'grade') || proto.GENERAL_GRADE_NORMAL;
    const offset = this.tier === 'white' ? 4 : this.tier === 'red' ? 2 : 0;
    this.sprTopFrame.node.active = grade > proto.GENERAL_GRADE_NORMAL;
    if (!this.sprTopFrame.node.active) return;
    // Grade 1 takes picture 0 without a tier, 2 in the red tier and 4 in the white one. Grades
    // above epic share the epic picture.
    this.sprTopFrame.picture = this.gradeFrames[offset + Math.min(grade, proto.GENERAL_GRADE_EPIC) - 1] ?? null;
  }

  // ---- marks

  setEnable(enable: boolean): void {
    this.bEnable = enable;
  }
  /** Without colour, and deaf: already chosen elsewhere. */
  setGray(grey: boolean): void {
    this.bHeadGray = grey;
    for (const sprite of [this.head, this.frame]) sprite.setEffect(grey ? 'grey' : 'none');
  }
  setHui(dim: boolean): void {
    // Only colours change here, so a dimmed head still answers taps.
    for (const part of [this.head, this.frame, this.attributebg, this.lvlab]) part.node.color = dim ? DIM : LIT;
    this.stars?.setGray(dim);
  }
  showRedPoint(visible: boolean): void {
    // The dot is built when it is first needed; hiding one that was never shown builds nothing.
    if (visible) this.redpoint ??= createRedPoint(this.node, 44, 44);
    if (this.redpoint) this.redpoint.active = visible;
  }
  showEffect(visible: boolean): void {
    this.clickeff.node.active = visible;
  }
  showBlackFrame(visible: boolean): void {
    this.blackframe.active = visible;
  }
  showLocked(visible: boolean): void {
    this.nodeLocked.active = visible;
  }
  setLevelVisible(visible: boolean): void {
    this.lvlab.node.active = visible;
  }
  showChangeSpr(visible: boolean): void {
    this.change.active = visible;
  }
  setBgAndIconColor(color: string): void {
    this.node.color = color;
    for (const part of [this.head, this.frame]) part.node.color = color;
  }
  hideProgress(): void {
    this.progressnode.active = false;
  }
  setHPProgress(max: number, current: number): void {
    this.progressnode.active = true;
    // The bar gets a maximum of at least 1 and a value of at least 0, so 0 of 0 becomes 0 of 1.
    this.okgeneralchipProgress.setMaxAndCurrent(max > 0 ? max : 1, Math.max(0, current));
  }
  setdeath(dead = true): void {
    this.deathnode.active = dead;
    this.deathlab.text = getTips('alreadydead');
  }
  setdispatched(away = true): void {
    this.dispatchednode.active = away;
    this.dispatchedlab.text = getTips('dispatched');
  }

  getItemData(): PetHeadData | null {
    return this.itemData;
  }
  getPetInsId(): number {
    return this.petinsid;
  }
  getPetId(): number {
    return this.petid;
  }
  getIndex(): number {
    return this.index;
  }

  // ---- touch

  setCallBack(target: unknown, callback: (index: number, data: PetHeadData | null) => void): void {
    // Takes over all taps, also on cells that are empty, grey or disabled.
    this.target = target;
    this.callback = callback;
  }
  setDismissCallBack(target: unknown, callback: (cell: pethead) => void): void {
    // Used only while no callback is set by `setCallBack`.
    this.dismisstarget = target;
    this.dismisscallback = callback;
  }

  private onTouchStart(): void {
    this.pressed = 0;
    if (this.fromwish) this.schedule(this.countPress, 1);
  }
  /** Holding a general who is wished for tells more about him. */
  private readonly countPress = (): void => {
    if (++this.pressed < LONG_PRESS) return;
    // Stops the count at the second step, so one press opens one panel.
    this.unschedule(this.countPress);
    commpanelmanager.showCommonItemInfoPanel(getCanvas(), this.petid + mirror.petidinterval);
  };

  /** What a tap does where there is nothing to choose: it tells more about him. */
  readonly introduce = (): void => {
    if (this.petid) void commpanelmanager.showCommonGeneralInfoPanel(getCanvas(), this.petid);
  };

  onClickEvent(): void {
    this.unschedule(this.countPress);
    // Asked before the checks below, so the owner has to judge for himself whether the cell may be
    // chosen.
    if (this.callback) return this.callback.call(this.target, this.index, this.itemData);
    if (this.dismisscallback) return this.dismisscallback.call(this.dismisstarget, this);
    if (this.bEmpty || !this.bEnable || !this.bActive || this.bHeadGray) return;
    const data = this.itemData;
    if (this.bPetMainScene || data?.ispiece) {
      this.showEffect(true);
      // The entry remembers the choice; the cell itself may soon show somebody else.
      if (data) data.isclicked = true;
    }
    postCustomEvent(this.node, this.petinfo, this.eventOf(data), true);
  }
  private eventOf(data: PetHeadData | null): string {
    // The order decides: an entry of the collection is announced as such even in the main scene,
    // and `selecttype` counts only where neither applies.
    if (data?.ispiece) return userEvent.clickpeice;
    if (this.bPetMainScene) return userEvent.clickpethead;
    return data?.selecttype === REBIRTH ? userEvent.clickrebirthlineup : userEvent.clicklineuphead;
  }
}
