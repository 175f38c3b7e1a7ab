/*
 * Fills one row of a general's skill list and passes the same values on to the icon in it. The
 * setters merely store, and setData reads them all at once, so they must be called before it; a
 * later change shows only after another setData. For a skill with a partner the row then grows by
 * a block with both generals, and a locked skill gets a tip that its icon also repeats when
 * tapped.
 */
import { getNumberValue, getTips } from '../../data/configdata';
import { findGeneralId, getHighestSkillLv, getPetBaseSkill, getSkillName } from '../../data/datamanager';
import { Component, type Label, type Node, type RichText } from '../../engine';
import { SKILL_TYPE_NORMAL } from '../../proto';
import type { Prefab } from '../../shell/resmanager';
import type { petskill } from './petskill';
import { petskillconverging } from './petskillconverging';
import { fitRow, skillText } from './skilltexts';

const heading = (text: string): string => `<color=#FFD98A>${text}</color>`;

/** A row of a general's skills: what it is called and what it does; a skill of two names both. */
export class petskillitem extends Component {
  skillcell!: petskill;
  skillnamelab!: Label;
  breaktiplab!: Label;
  skilldescribelab!: RichText;
  nodeBaseInfo!: Node;
  bg!: Node;
  convergingPrefab?: Prefab;

  private equip = false;
  private skilllv = 1;
  private skilltype: number = SKILL_TYPE_NORMAL;
  private skillpos = 0;
  private petinfo = 0;
  private isBlockUp = false;

  isEquiped(equipped: boolean): void {
    this.equip = equipped;
  }
  setSkilllv(level: number): void {
    this.skilllv = level;
  }
  setHighestSkillLv(skillId: number): void {
    // For showing a skill at its best; one without a known highest level is shown at 1.
    this.skilllv = getHighestSkillLv(skillId) || 1;
  }
  setType(type: number): void {
    this.skilltype = type;
  }
  setSkillPos(position: number): void {
    this.skillpos = position;
  }
  /** An own general's number, or anybody's id. */
  setPetInfo(general: number): void {
    this.petinfo = general;
  }
  setBlockUp(locked: boolean): void {
    this.isBlockUp = locked;
  }

  setData(skillId: number): void {
    const { equip, skilllv, skilltype, petinfo, skillpos, isBlockUp, skillcell } = this;
    // An unequipped row hides name and description, though both are still filled below.
    this.skillnamelab.node.active = this.skilldescribelab.node.active = equip;
    this.skillnamelab.text = getSkillName(skillId);
    const text = skillText(skillId, skilllv, heading(getTips('[movements]')), heading);
    if (text) this.skilldescribelab.text = text;
    fitRow(this.node, this.bg, [this.skillnamelab, this.breaktiplab], this.skilldescribelab);
    skillcell.setItem(equip, skillId, skilllv, skilltype, petinfo, skillpos);
    skillcell.setBlockUp(isBlockUp);
    // Must follow setItem, which hides the level of a book and of an unequipped skill.
    skillcell.showClass(true);
    // 0 means that nobody shares the skill, and the row keeps its height.
    const partner = getNumberValue('petskillbase', skillId, 'sup_general');
    if (partner) this.addConverging(getNumberValue('petskillbase', skillId, 'main_general'), partner);
    this.showBreakTip(skillId);
  }

  /** At which class a skill opens that he is still too young for. */
  private showBreakTip(skillId: number): void {
    const { petbaseskillArr, petbaseskillArrUnlockLv } = getPetBaseSkill(findGeneralId(this.petinfo));
    // 0 when the skill isn't among those that the general learns by class.
    const grade = petbaseskillArrUnlockLv[petbaseskillArr.indexOf(skillId)] || 0;
    // The skill in the first place gets no tip, even when it is locked.
    const shown = this.isBlockUp && this.skillpos !== 1;
    const text = shown ? getTips('breakskilltip', grade) : '';
    this.breaktiplab.node.active = shown;
    this.breaktiplab.text = text;
    // The icon toasts this text on a tap. It is passed on when there is no tip too, so that a
    // former one doesn't linger.
    this.skillcell.setClickShowSkillBreakTip(text);
  }

  /** The two who share the skill stand below it, and the row grows by them. */
  private addConverging(main: number, partner: number): void {
    const both = this.convergingPrefab!().getComponent(petskillconverging)!;
    const { node } = both;
    const { height } = node;
    // The row has to grow before the pair is placed. With a row of 100 and a pair of 40, the row
    // becomes 140, the base info moves up by 20, and the pair's centre comes to (40 - 140) / 2 =
    // -50, which puts its lower edge at -70, the bottom of a centred row.
    this.node.height += height;
    this.nodeBaseInfo.y += height / 2;
    this.node.addChild(node.setPosition(0, (height - this.node.height) / 2));
    both.setUserGeneralID(main);
    both.setSupporterGeneralID(partner);
  }
}
