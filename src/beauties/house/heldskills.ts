/*
 * Shows two skill icons with their rings and opens a hint while one of them is held. Both the
 * pictures and the hint find the skill through skillOf, from the beauty that show() stored last.
 */
import { getNumberValue } from '../../data/configdata';
import { getBeautySkillSpriteFrame } from '../../data/datamanager';
import { Component, type Sprite, type TouchEvent } from '../../engine';
import { skillhint } from '../../generals/growth/skillhint';
import { skillRing } from '../../generals/growth/skilltexts';

/**
 * In the order of the icons: index 0 is the common skill, index 1 her own.
 */
const COLUMNS = ['skill_id', 'pri_skill'] as const;

/** What she can do: something that many can, and something that only she can. Held, each explains itself. */
export class heldskills extends Component {
  iconCommonSkill!: Sprite;
  iconDestinySkill!: Sprite;
  petskillcirclesprite!: readonly [Sprite, Sprite];
  private beauty = 0;
  private readonly hint = new skillhint();

  private get icons(): readonly [Sprite, Sprite] {
    return [this.iconCommonSkill, this.iconDestinySkill];
  }
  override onLoad(): void {
    for (const [i, { node }] of this.icons.entries()) {
      // The skill is looked up at the touch, so listeners set once in onLoad still follow a later
      // show().
      node.listen('touchstart', ({ point }: TouchEvent) => this.hint.show(this.node, point, this.skillOf(i), i === 0, false));
      node.listen('touchend', () => this.hint.hide());
      node.listen('touchcancel', () => this.hint.hide());
    }
  }
  override onDisable(): void {
    // A panel closed under the finger may get no touchend.
    this.hint.hide();
  }

  show(beauty: number): void {
    this.beauty = beauty;
    for (const [i, icon] of this.icons.entries()) {
      const skill = this.skillOf(i);
      // A skill without a picture number of its own (0) uses its id instead.
      icon.picture = getBeautySkillSpriteFrame(getNumberValue('petskillbase', skill, 'skill_pic') || skill);
      this.petskillcirclesprite[i].picture = skillRing(skill);
    }
  }
  private skillOf(index: number): number {
    return getNumberValue('beautybase', this.beauty, COLUMNS[index]);
  }
}
