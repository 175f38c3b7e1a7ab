/*
 * Draws one skill and tells a held touch from a tap. A touch starts a timer that opens the note;
 * releasing earlier counts as a tap, which either shows the note briefly or posts the jump to the
 * practice screen. setItem resets what the other setters store, so it has to be called before
 * them. A static reference lets a touch on one cell close the note that a tap left open on
 * another.
 */
import { getTips } from '../../data/configdata';
import { getGeneralDb, getPetBaseSkill } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Label, type Node, type Point, type Sprite, type TouchEvent } from '../../engine';
import { SKILL_TYPE_NORMAL, type TEsotericaDb } from '../../proto';
import { answerTap } from '../../shell/taps';
import { skillhint } from './skillhint';
import { skillPicture, skillRing } from './skilltexts';

/**
 * Seconds a touch must last before the note opens.
 */
const HOLD = 0.5;
/** Seconds for which the note stays after a tap. */
const READING = 2;
const [OPEN, LOCKED] = ['#FFFFFF', '#6A6A6A'];

/** A skill on the screens of growth: held, it explains itself; tapped, it leads to where it is practised. */
export class upgradeskill extends Component {
  skill!: Sprite;
  graybg!: Node;
  circlesprite!: Sprite;
  iconLock!: Node;
  classlvlab!: Label;
  lblUnlockCondition!: Label;

  /** Where a tap leads nowhere, it explains the skill, too. */
  tellsWhenTapped = false;
  /** Whose note is still shown after a tap. */
  private static read: upgradeskill | null = null;
  private skillid = 0;
  private insId = 0;
  private locked = false;
  private grade = 0;
  private ofBeauty = false;
  private father: Node | null = null;
  private point: Point = { x: 0, y: 0 };
  private readonly hint = new skillhint();

  override onLoad(): void {
    const { node } = this.skill;
    node.listen('touchstart', this.onTouchStart, this);
    node.listen('touchend', this.onTouchEnd, this);
    node.listen('touchcancel', this.hideSkillDialog, this);
  }

  /** With the number of an owned general it shows his level of the skill, and can be tapped. */
  setItem(skillId: number, touchable = false, gray = false, insId = 0): void {
    // Must come first, because the record getter below searches by these two ids. The father is
    // cleared, so the note hangs on the cell itself until setSkillDialogFather is called again.
    Object.assign(this, { skillid: skillId, insId, father: null });
    this.graybg.active = !touchable && gray;
    this.skill.picture = skillPicture(skillId);
    this.circlesprite.picture = skillRing(skillId);
    this.setBlockUp(false);
    const own = this.record;
    this.classlvlab.node.active = own !== null && !own.blockup;
    this.classlvlab.text = String(own?.shlvl ?? '');
    // A skill that isn't in the list has index -1, which reads undefined and so becomes grade 0;
    // the unlock condition then stays hidden.
    const { petbaseskillArr, petbaseskillArrUnlockLv } = getPetBaseSkill(getGeneralDb(insId)?.iid ?? 0);
    // Skills without a class in the list come with a star instead.
    const grade = petbaseskillArrUnlockLv[petbaseskillArr.indexOf(skillId)] ?? 0;
    this.lblUnlockCondition.node.active = Boolean(own?.blockup) && grade > 0;
    this.lblUnlockCondition.text = getTips('skillunlockclass', grade);
  }
  private get record(): TEsotericaDb | null {
    const own = Object.values(getGeneralDb(this.insId)?.mskill ?? {});
    return own.find(({ iesotericaid }) => iesotericaid === this.skillid) ?? null;
  }
  /**
   * The lock shows only as a darker tint. Both values are also kept for the note, which receives
   * them when it opens.
   */
  setBlockUp(locked: boolean, grade = 0): void {
    Object.assign(this, { locked, grade });
    this.iconLock.active = false;
    this.skill.node.color = locked ? LOCKED : OPEN;
  }
  setSkillDialogFather(father: Node | Component): void {
    this.father = father instanceof Component ? father.node : father;
  }
  setIsBeautySkill(ofBeauty: boolean): void {
    this.ofBeauty = ofBeauty;
  }

  // ---- touch

  private onTouchStart({ point }: TouchEvent): void {
    this.point = { ...point };
    // Closes the note left by an earlier tap, whichever cell it belongs to, before this touch can
    // open another.
    upgradeskill.read?.hideSkillDialog();
    this.scheduleOnce(this.showSkillDialog, HOLD);
  }
  /**
   * An arrow field, so that scheduling and unscheduling get the same function, already bound to
   * this cell.
   */
  readonly showSkillDialog = (): void => {
    const { skillid, locked, ofBeauty, grade, insId } = this;
    this.hint.show(this.father ?? this.node, this.point, skillid, true, locked, !ofBeauty, grade, insId);
  };
  readonly hideSkillDialog = (): void => {
    // Both timers go. If the closing one survived, a tap at 0 s followed by a new press at 1 s
    // would have the note open at 1.5 s and vanish at 2 s.
    this.unschedule(this.showSkillDialog);
    this.unschedule(this.hideSkillDialog);
    this.hint.hide();
  };
  private onTouchEnd(event: TouchEvent): void {
    // Read before anything is hidden, since it alone tells a long press from a tap.
    const explained = this.hint.isShown;
    if (this.tellsWhenTapped) {
      event.stopPropagation();
      if (explained) return this.hideSkillDialog();
      this.unschedule(this.showSkillDialog);
      this.showSkillDialog();
      upgradeskill.read = this;
      return this.scheduleOnce(this.hideSkillDialog, READING);
    }
    this.hideSkillDialog();
    const own = this.record;
    // After a long press, or for a skill the general has no record of, the touch ends here and its
    // event is left to travel on.
    if (explained || !own) return;
    event.stopPropagation();
    answerTap({ touch: event });
    const { skillid, insId: petinfo, locked: isLocked } = this;
    const where = { skilllv: own.shlvl, skillpos: own.ipos, skilltype: SKILL_TYPE_NORMAL };
    postEvent(userEvent.jumptolearnskill, { skillid, ...where, bEquip: true, petinfo, isLocked });
  }
}
