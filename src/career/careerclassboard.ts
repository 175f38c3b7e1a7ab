/*
 * Shows somebody's rank as a shield and lets it flare up before a battle. setClassLv has to come
 * first, as it decides whether there is a board to play with.
 */
import { configDb } from '../data/configdata';
import { type Action, Component, call, delay, fadeIn, fadeOut, on, scaleTo, sequence } from '../engine';
import type { simpleani } from '../shell/widgets/simpleani';
import type { careerlevelflag } from './careerlevelflag';

/** Tells somebody's official rank; before a battle it flares up once. */
export class careerclassboard extends Component {
  flag!: careerlevelflag;
  fire!: simpleani;

  /** Nobody without a rank has a board. */
  setClassLv(level: number): void {
    // Levels count from 1, so level 0 finds no rank and hides the board.
    const rank = configDb.vCareerPrivilegeCF?.[level - 1];
    this.node.active = rank !== undefined;
    if (rank) this.flag.updateShield(rank.sasseturl, rank.sdegree, true);
  }

  runFightStarAction(): Action {
    // A hidden board still returns an action, so the caller needs no case of its own.
    if (!this.node.active) return delay(0.01);
    const { node } = this.flag;
    this.fire.node.active = false;
    this.node.opacity = 255;
    node.opacity = 0;
    node.scale = 0.1;
    return on(
      node,
      sequence(
        fadeIn(0.1),
        scaleTo(0.5, 1, 1, 'backOut'),
        delay(1),
        call(() => this.burn()),
        fadeOut(0.5),
      ),
    );
  }
  private burn(): void {
    // More than a second lies between the start and this call, and the fire may be destroyed by
    // then.
    if (!this.fire.isValid) return;
    this.fire.node.active = true;
    this.fire.playAni('flagfight');
  }
}
