/*
 * Fills a note about one skill, whether a beauty's or a general's. `setSkillID` is the way in: it
 * sets picture, frame, name and description, then hands over to the steps that show why a skill is
 * locked and how far its level may rise. The level part needs an unlocked skill and a known
 * general, so for beauties it stays empty.
 */
import { getNumberValue, getSkillDescribe, getTips } from '../data/configdata';
import {
  getBeautySkillSpriteFrame,
  getGeneralDb,
  getHighestSkillLv,
  getPetSkillNameDescribe,
  getSkillName,
  getSkillPicUrl,
} from '../data/datamanager';
import { Component, type Label, type Node, type RichText, type Sprite } from '../engine';
import { getSkillMaxLv } from '../shell/gamerules';
import { resmanager } from '../shell/resmanager';

const [OPEN, LOCKED] = ['#FFFFFF', '#808080'];
const [OF_GENERAL, OF_BEAUTY] = ['#C01414', '#A0A0A0'];
/** Levels of a skill that the tables don't write out. */
const LEVELS = 5;
const [GOLD, LAST] = [5, 10];

/** The stars at which a general's skill may rise beyond its cap; 0 when none does. */
export function nextCapStar(position: number, quality: number, cap: number): number {
  // Starts at the general's present class and stops at the first one with a higher cap. If that is
  // class 7, the answer is 7 - 5 = 2 stars; if it is class 4, the subtraction gives -1 and is
  // lifted to 1, since 0 means none.
  for (let next = quality; next <= LAST; next++) {
    const most = getSkillMaxLv(position, next);
    // A class without a cap ends the search. So when `setSkillLvLab` takes its cap from elsewhere
    // because this one is 0, no star is promised.
    if (most <= 0) return 0;
    if (most > cap) return Math.max(1, next - GOLD);
  }
  return 0;
}

/** What a skill does, beside the finger that holds it. */
export class beautyskilldialog extends Component {
  skill!: Sprite;
  circlesprite!: Sprite;
  namelab!: Label;
  levellab!: Label;
  conditionlab!: Label;
  captionlab!: Label;
  describelab!: Label;
  effectlab!: RichText;
  tiplab!: RichText;
  beautyframe!: Node;
  generalframe!: Node;

  override onLoad(): void {
    this.captionlab.text = `${getTips('skilldescribe')}:`;
  }

  /** Beauties' panels give the first three; `grade` is the class at which a general learns it. */
  setSkillID(id: number, _common = true, locked = false, ofGeneral = false, grade = 0, insId = 0): void {
    const icon = getNumberValue('petskillbase', id, 'skill_pic') || id;
    this.skill.picture = ofGeneral ? resmanager.picture('skill', getSkillPicUrl(icon)) : getBeautySkillSpriteFrame(icon);
    this.skill.node.color = locked ? LOCKED : OPEN;
    this.circlesprite.picture = resmanager.picture('frame', `circle_${getNumberValue('petskillbase', id, 'skill_class') || 1}`);
    // An empty lookup leaves the text that the label already has.
    this.namelab.text = getSkillName(id) || this.namelab.text;
    this.describelab.text = getPetSkillNameDescribe(id) || this.describelab.text;
    this.showCondition(locked, ofGeneral, grade);
    this.beautyframe.active = !ofGeneral;
    this.generalframe.active = ofGeneral;
    const effect = getSkillDescribe(id)[0]?.current_desc;
    if (effect) this.effectlab.text = effect;
    this.setSkillLvLab(insId, id, ofGeneral, locked);
  }
  private showCondition(locked: boolean, ofGeneral: boolean, grade: number): void {
    const { node } = this.conditionlab;
    node.active = locked && (!ofGeneral || grade > 0);
    node.color = ofGeneral ? OF_GENERAL : OF_BEAUTY;
    this.conditionlab.text = ofGeneral ? getTips('breakskilltip', grade) : getTips('sensibilityunlocknew');
  }

  setSkillLvLab(insId: number, id: number, ofGeneral: boolean, locked: boolean): void {
    // Cleared before the early return, so that nothing from a skill shown earlier stays behind.
    this.levellab.text = '';
    this.tiplab.text = '';
    const general = getGeneralDb(insId);
    if (!ofGeneral || !general || locked) return;
    const own = Object.values(general.mskill).find(({ iesotericaid }) => iesotericaid === id);
    // A general with no record of the skill is shown with position 1 and level 1.
    const [position, level] = [own?.ipos ?? 1, own?.shlvl ?? 1];
    const cap = getSkillMaxLv(position, general.shqualitylvl) || getHighestSkillLv(id) || LEVELS;
    this.levellab.text = `Lv.${level}/${cap}`;
    const star = nextCapStar(position, general.shqualitylvl, cap);
    if (star) this.tiplab.text = getTips('unlockskillcond', star);
  }
}
