import { Component, type Sprite } from '../../engine';
import { skillPicture, skillRing } from '../../generals/growth/skilltexts';
import type { BossSkill } from './leaguebossskillitem';

/** A skill of a guardian, beside him; a tap tells what all of them do. */
export class leaguebossskill extends Component {
  icon!: Sprite;
  ring!: Sprite;

  show(skill: BossSkill | undefined): void {
    this.node.active = skill !== undefined;
    if (!skill) return;
    this.icon.picture = skillPicture(skill.id);
    this.ring.picture = skillRing(skill.id);
  }
}
