/*
 * Draws a skill's round icon and turns touches on it into events for whoever shows the details.
 * setItem or setEsotericaDb fills the fields, and a touch then reports them. bLongEnable decides
 * how: when set, a touch posts longPressPetSkill and later releasePetSkill, and otherwise a touch
 * that stays a tap ends in onClickEvent. Two timers started at touchstart tell how long the finger
 * has been down. The static `read` joins all instances, since a new touch on one skill must stop
 * the countdown that another has left running.
 */
import { getStringValue } from '../../data/configdata';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Label, type Node, type Sprite, type TouchEvent } from '../../engine';
import { SKILL_TYPE_ESOTERICA, SKILL_TYPE_NORMAL, type TEsotericaDb } from '../../proto';
import { answerTap } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import { skillhint } from './skillhint';
import { skillPicture, skillRing } from './skilltexts';

const [OPEN, LOCKED] = ['#FFFFFF', '#808080'];
/** Seconds until a press counts as long: almost none, so that the note appears as soon as the finger is down. */
const HOLD = 0.01;
/** After a touch shorter than this the note stays for as long as it takes to read it. */
const [SHORT, READING] = [0.4, 2];

/** What a tapped skill tells of itself. */
export interface SkillChoice {
  readonly skillid: number;
  readonly skilllv: number;
  readonly skilltype: number;
  /** False for a place that waits for a book. */
  readonly bEquip: boolean;
  /** The general: an own one's number, or his id. */
  readonly petinfo: number;
  readonly skillpos: number;
  readonly isLocked: boolean;
}

/** The round icon of a skill, with its level; or an empty place for a book. */
export class petskill extends Component implements SkillChoice {
  icon!: Sprite;
  circlesprite!: Sprite;
  /** Level. */
  classnode!: Node;
  classlab!: Label;
  lock!: Node;
  namelab!: Label;
  emptynode!: Node;

  skillid = 0;
  skilllv = 1;
  skilltype: number = SKILL_TYPE_NORMAL;
  bEquip = false;
  petinfo = 0;
  skillpos = 0;
  isLocked = false;
  esotericaDB: TEsotericaDb | null = null;
  breakSkillTip = '';
  bLongEnable = false;
  bPressShowDialog = false;
  skillDialogFather: Node | null = null;
  /**
   * Set once the long press has been posted and cleared at the next touchstart; leaveNote reads it
   * so as not to post twice.
   */
  longPressHappened = false;
  /**
   * Falls to false as soon as the finger drifts, so the touchend that follows no longer counts as
   * a tap.
   */
  private pressed = false;
  private isHeld = false;
  /** The skill whose note is still shown after the touch has ended. All skills share one note. */
  private static read: petskill | null = null;
  private readonly hint = new skillhint();

  override onLoad(): void {
    this.node.listen('touchstart', this.onTouchStart, this);
    this.node.listen('touchmove', this.onTouchMove, this);
    this.node.listen('touchend', this.onTouchEnd, this);
    this.node.listen('touchcancel', this.release, this);
  }

  // ---- what it shows

  setItem(
    equipped: boolean,
    skillId: number,
    level = 1,
    type: number = SKILL_TYPE_NORMAL,
    general = this.petinfo,
    position = this.skillpos,
  ): void {
    // A general or position that is left out keeps its stored value. Pictures are drawn just for
    // an equipped skill; otherwise id and level are merely remembered for the tap to report.
    Object.assign(this, { bEquip: equipped, skilltype: type, petinfo: general, skillpos: position });
    if (equipped) this.draw(skillId, level);
    else Object.assign(this, { skillid: skillId, skilllv: level });
    // A book's level stays hidden here; a row that wants it calls showClass(true) afterwards, as
    // petskillitem does.
    this.showClass(equipped && type !== SKILL_TYPE_ESOTERICA);
  }
  /** A general's record of it; or, without one, a skill that anybody can use. */
  setEsotericaDb(record: TEsotericaDb | null, skillId = 0, level = 1): void {
    this.esotericaDB = record;
    this.bEquip = true;
    // A given skillId wins over the record and brings its own level: (null, 7, 3) draws skill 7 at
    // level 3. Without one, id and level come from the record, and a missing or zero level becomes
    // 1.
    this.draw(skillId || (record?.iesotericaid ?? 0), (skillId ? level : record?.shlvl) || 1);
    this.showClass(true);
    // The record's lock counts only when the skill came from the record, so one given by id is
    // drawn open.
    this.setBlockUp(!skillId && Boolean(record?.blockup));
  }
  private draw(skillId: number, level: number): void {
    Object.assign(this, { skillid: skillId, skilllv: level });
    this.emptynode.active = false;
    this.icon.node.active = this.circlesprite.node.active = true;
    this.icon.picture = skillPicture(skillId);
    this.circlesprite.picture = skillRing(skillId);
    this.classlab.text = String(level);
    this.namelab.text = getStringValue('petskillbase', skillId, 'skill_name');
  }
  setBlockUp(locked: boolean): void {
    this.isLocked = locked;
    this.lock.active = locked;
    this.icon.node.color = locked ? LOCKED : OPEN;
  }
  setPetInfo(general: number): void {
    this.petinfo = general;
  }
  setSkillPos(position: number): void {
    this.skillpos = position;
  }
  showClass(visible: boolean): void {
    this.classnode.active = visible;
  }
  showSkillName(visible: boolean): void {
    this.namelab.node.active = visible;
  }

  // ---- touch

  setLongEnable(enable: boolean): void {
    this.bLongEnable = enable;
  }
  setClickShowSkillBreakTip(text: string): void {
    this.breakSkillTip = text;
  }
  setSkillDialogFather(father: Node | Component): void {
    this.skillDialogFather = father instanceof Component ? father.node : father;
  }
  setPressShowDialog(shows: boolean): void {
    this.bPressShowDialog = shows;
  }

  private onTouchStart({ point }: TouchEvent): void {
    this.pressed = true;
    this.longPressHappened = false;
    // The note left by an earlier touch would otherwise be put away in the middle of this one,
    // because its countdown still runs on the other skill.
    petskill.read?.unschedule(petskill.read.putAway);
    this.isHeld = false;
    this.scheduleOnce(this.onHeld, SHORT);
    this.scheduleOnce(this.onLongPress, HOLD);
    if (this.bPressShowDialog)
      this.hint.show(this.skillDialogFather ?? this.node, point, this.skillid, true, this.isLocked, true);
  }
  /**
   * An arrow kept in a field, so that unschedule gets the same function that scheduleOnce got. The
   * timer starts on every touch, and whether anything is posted is decided here.
   */
  private readonly onLongPress = (): void => {
    if (!this.bLongEnable) return;
    this.longPressHappened = true;
    postEvent(userEvent.longPressPetSkill, this);
  };
  private readonly onHeld = (): void => void (this.isHeld = true);
  private readonly putAway = (): void => postEvent(userEvent.releasePetSkill, this);
  private onTouchMove({ isTap }: TouchEvent): void {
    if (this.pressed && !isTap) this.release();
  }
  /**
   * Ends a touch in whatever state it is: both timers stop, the hint hides and releasePetSkill
   * goes out, even if no long press was posted before.
   */
  private release(): void {
    this.pressed = false;
    this.unschedule(this.onLongPress);
    this.unschedule(this.onHeld);
    this.hint.hide();
    this.putAway();
  }
  private onTouchEnd(event: TouchEvent): void {
    // With long presses enabled, a touch of 0.2 seconds leaves the note standing for 2 more, while
    // one of 0.6 has set isHeld and falls through to release, which closes it at once.
    if (this.pressed && this.bLongEnable && !this.isHeld) return this.leaveNote();
    // Has to be worked out before release, which clears `pressed`.
    const tapped = this.pressed && !this.bLongEnable;
    this.release();
    if (!tapped) return;
    event.stopPropagation();
    answerTap({ touch: event });
    this.onClickEvent();
  }
  private leaveNote(): void {
    this.pressed = false;
    // A very quick touch can end before the 0.01 second timer has fired. The note is then posted
    // by hand, and the timer is cancelled first so that it doesn't post again.
    if (!this.longPressHappened) {
      this.unschedule(this.onLongPress);
      this.onLongPress();
    }
    // Lets the next touch, on whichever skill, find this countdown and stop it.
    petskill.read = this;
    this.scheduleOnce(this.putAway, READING);
  }
  onClickEvent(): void {
    const { skillid, skilllv, skilltype, bEquip, petinfo, skillpos, isLocked } = this;
    // A copy of the values, so the listener keeps what was tapped even if this cell is filled anew
    // later.
    const choice: SkillChoice = { skillid, skilllv, skilltype, bEquip, petinfo, skillpos, isLocked };
    postEvent(userEvent.bornskillinfo, choice);
    if (this.breakSkillTip) showToast(this.breakSkillTip);
  }
}
