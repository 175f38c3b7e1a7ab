import { getTips } from '../../data/configdata';
import { getPetBaseSkill, getSkillName } from '../../data/datamanager';
import { type Label, type Node, type RichText, repeat, rotateBy } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import { skillText } from './skilltexts';
import { upgradeskill } from './upgradeskill';

const TURN = 6;

/** A breakthrough has opened a skill: here it is, in full light. */
export class unlockskillpanel extends panelbase {
  skillnamelab!: Label;
  rchTxtDescription!: RichText;
  skillnode!: Node;
  /** Rays behind the skill. */
  skillbgnode!: Node;
  skillbgnode2!: Node;
  skillprefab?: Prefab;

  /** `place` is the skill's among the general's own, from 1. */
  override show(father: PanelOwner | null, general = 0, place = 0): void {
    super.show(father);
    this.setEnableClickOutHide(true);
    const skill = getPetBaseSkill(general).petbaseskillArr[place - 1] ?? 0;
    this.skillnode.destroyAllChildren();
    const cell = this.skillprefab!().getComponent(upgradeskill)!;
    this.skillnode.addChild(cell.node);
    cell.node.scale = 1.4;
    cell.setItem(skill);
    cell.setSkillDialogFather(this.skillnode);
    this.skillnamelab.text = getSkillName(skill);
    const text = skillText(skill, 1, '', (heading) => `<color=#FFB43C>${heading}</color>`);
    if (text) this.rchTxtDescription.text = plain(text);
    for (const [i, rays] of [this.skillbgnode, this.skillbgnode2].entries()) {
      rays.stopAllActions();
      rays.runAction(repeat(rotateBy(TURN * (i + 1), -360)));
    }
  }
}

/** Shows the text in one colour, and leaves out the remark that the skill's chance grows with its level. */
const plain = (text: string): string => text.replaceAll('#a7c3b7', '#FFFFFF').replaceAll(getTips('triggerrateincrease.'), '');
