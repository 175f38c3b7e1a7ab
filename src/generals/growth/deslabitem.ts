import { Component, type Label, type Node } from '../../engine';
import type { Prefab } from '../../shell/resmanager';
import { upgradeskill } from './upgradeskill';

/** Where the text begins beside a skill, and without one. */
const [BESIDE, ALONE] = [-159, -226];

/** What one star brings: a heading, some words, and perhaps a skill. */
export class deslabitem extends Component {
  title!: Label;
  content!: Label;
  skillnode!: Node;
  skillprefab?: Prefab;

  setData(title: string, content: string, skill = 0, locked = false, insId = 0): void {
    this.title.text = title;
    this.content.text = content;
    this.content.node.x = skill ? BESIDE : ALONE;
    this.skillnode.destroyAllChildren();
    if (!skill) return;
    const cell = this.skillprefab!().getComponent(upgradeskill)!;
    this.skillnode.addChild(cell.node);
    cell.node.scale = 0.875;
    cell.setItem(skill, false, locked, insId);
    cell.setBlockUp(locked);
    cell.setSkillDialogFather(this.skillnode);
  }
}
