/*
 * Shows a general or a monster on one label: name, quality circle, rarity lettering, element and
 * grade mark. `setGeneralData` and `setMonsterData` look up the record, fill in the name and
 * element, and leave the colours to `setQualityData`, which picks the frames and refreshes the
 * layout. An id without a record changes nothing, so a reused label goes on showing what it had.
 * The lock is separate: the owner hands in a function, and a touch on the icon runs it.
 */
import { getConfigStruct, getMonsterCF, getNumberValue } from '../data/configdata';
import { OtherTeamDataType } from '../data/constants';
import { getBasePetId, getCurOtherTeamInfo, getCurSearchUin, getPetName } from '../data/datamanager';
import { Component, type Label, Layout, type Node, type Picture, type Sprite } from '../engine';
import { GENERAL_GRADE_EPIC, GENERAL_GRADE_MYTH, GENERAL_GRADE_NORMAL, GENERAL_GRADE_RARE } from '../proto';
import { resmanager } from '../shell/resmanager';

const GOLD = 5;

/** A general's name with his quality, rarity, element and lock. */
export class generalnamelabel extends Component {
  lblName!: Label;
  colorCircle!: Sprite;
  rarityArtword!: Sprite;
  attrIcon!: Sprite;
  grade!: Sprite;
  btnDissolution!: Node;
  lockicon!: Sprite;
  /** Five qualities, then the rare and the epic among the golden ones. */
  colorCircleFrames: readonly Picture[] = [];
  rarityArtwordFrames: readonly Picture[] = [];
  gradeFrames: readonly Picture[] = [];
  /** Locked, unlocked. */
  lockIconFrames: readonly Picture[] = [];

  /**
   * Grade of the latest `setQualityData` call, used again by a call that names no grade.
   */
  private lastGrade = 0;
  private target: unknown = null;
  private lockFn: (() => void) | null = null;

  override onLoad(): void {
    this.lockicon.node.listen('touchend', this.blowerTouchEvent, this);
  }

  /** `otherInsId` names a general in the team of the player who is being looked at. */
  setGeneralData(generalId: number, otherInsId?: number): void {
    const config = getConfigStruct('mitemcfMap', generalId);
    if (!config) return;
    this.lblName.text = getPetName(generalId);
    const base = getBasePetId(generalId);
    const grade = getNumberValue('petbase', base, 'grade') || GENERAL_GRADE_NORMAL;
    // Without `otherInsId`, with 0, or when nothing is found for it, the quality comes from the
    // item's own config.
    const other = otherInsId && getCurOtherTeamInfo(OtherTeamDataType.Other_General, getCurSearchUin(), otherInsId);
    this.setQualityData(other ? other.shqualitylvl : config.shquality, grade);
    this.grade.node.active = grade > GENERAL_GRADE_NORMAL;
    // Frames start at the lowest grade, hence the minus one; a grade above myth shares the picture
    // of myth.
    if (grade > GENERAL_GRADE_NORMAL) show(this.grade, this.gradeFrames[Math.min(grade, GENERAL_GRADE_MYTH) - 1]);
    this.attrIcon.picture = resmanager.elementPicture(getNumberValue('petbase', base, 'attr_category'));
    // Filling in data hides the button, so an owner who wants it must ask for it afterwards.
    this.isShowDissolution(false);
  }
  setMonsterData(monsterId: number): void {
    const monster = getMonsterCF(monsterId);
    if (!monster) return;
    this.lblName.text = monster.name;
    this.setQualityData(Number(monster.quality_lvl));
    this.grade.node.active = false;
    this.attrIcon.picture = resmanager.elementPicture(Number(monster.attr_category));
    this.isShowDissolution(false);
  }
  setQualityData(quality: number, grade = this.lastGrade): void {
    // Quality 3 gives index 2; a quality outside 1 to 5, such as 7, gives index 4, the golden one.
    const index = quality >= 1 && quality <= GOLD ? quality - 1 : GOLD - 1;
    let circle = index;
    if (quality >= GOLD && grade === GENERAL_GRADE_RARE) circle = 5;
    // Quality 5 with a rare grade takes circle 5, with an epic or higher one circle 6; the
    // lettering stays at index 4 in both cases.
    if (quality >= GOLD && grade >= GENERAL_GRADE_EPIC) circle = 6;
    show(this.colorCircle, this.colorCircleFrames[circle]);
    show(this.rarityArtword, this.rarityArtwordFrames[index]);
    this.lastGrade = grade;
    this.getComponent(Layout)?.refresh();
  }

  /**
   * Passing false restores nothing: the name comes back with the next call that sets the data.
   */
  setNameshowUnknown(unknown: boolean): void {
    if (!unknown) return;
    this.lblName.text = ' ? ? ?';
    this.grade.node.active = false;
  }
  showNode(visible: boolean): void {
    this.node.active = visible;
  }
  isShowDissolution(visible: boolean): void {
    this.btnDissolution.active = visible;
  }

  // ---- the lock

  showlockicon(visible: boolean): void {
    this.lockicon.node.active = visible;
  }
  setPetIsLocked(locked: boolean): void {
    show(this.lockicon, this.lockIconFrames[locked ? 0 : 1]);
  }
  setPetLockFn(target: unknown, run: () => void): void {
    this.target = target;
    this.lockFn = run;
  }
  blowerTouchEvent(): void {
    // The function runs with the target as its `this`; without a target the touch does nothing.
    if (this.target) this.lockFn?.call(this.target);
  }
}

const show = (sprite: Sprite, picture: Picture | null | undefined): void => {
  // A missing picture leaves the sprite with the one it had.
  if (picture) sprite.picture = picture;
};
