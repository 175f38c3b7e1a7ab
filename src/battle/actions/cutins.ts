/*
 * Plays pictures across the screen over a darkened stage, for big skills and for the meteors. Each
 * builder hands its effect to one shared frame that darkens, shows, lightens and then reports the
 * end. The picture's controller is caught while the effect is prepared and told of the end
 * afterwards.
 */
import { GXMusic } from '../../data/gxmusic';
import { type Action, call, sequence, together } from '../../engine';
import type { bigskillctrl } from '../widgets/bigskillctrl';
import type { embattlemeteorctrl } from '../widgets/embattlemeteorctrl';
import type { actionfactory } from './actionfactory';

/** Whose great moment it is. */
export const Cutin = { Beauty: 1, Joint: 2, Left: 3, Right: 4 } as const;

/**
 * Left and Right are absent on purpose of the lookup below, which falls back to BIG_SKILL_PRE for
 * them.
 */
const SOUNDS: Record<number, string> = { [Cutin.Beauty]: GXMusic.BEAUTY_SKILL_PRE, [Cutin.Joint]: GXMusic.TOGETHER_SKILL_PRE };

/** Who is shown, and how they are dressed. */
export interface Cast {
  readonly first: number;
  readonly skill: number;
  readonly second?: number;
  /** Place of the general in the report, from 1. */
  readonly position?: number;
  readonly beautySkin?: string;
  readonly skin?: number;
  readonly secondSkin?: number;
}

/** A picture across the whole screen before a big skill; the stage is dark behind it. */
export function createBigSkillAction(factory: actionfactory, kind: number, cast: Cast): Action {
  const isRight = kind === Cutin.Right;
  // Right borrows Left's effect and differs by its clip, bigskill_03_r. Built from its number, the
  // name would be bigskill_04, which belongs to the meteors. The index below is capped likewise:
  // kinds 1, 2, 3 and 4 give 0, 1, 2 and 2.
  const name = isRight ? 'bigskill_03' : `bigskill_0${kind}`;
  // False for Left, true for Right; undefined for Beauty and Joint, which have no side to tell the
  // controller.
  const side = kind === Cutin.Left || isRight ? isRight : undefined;
  // Filled by prepare and read by the closing callback; if it is still null then, the callback
  // does nothing.
  let ctrl: bigskillctrl | null = null;
  return behindScreen(
    factory,
    together(
      call(() => factory.playSfx(SOUNDS[kind] ?? GXMusic.BIG_SKILL_PRE)),
      factory.effect(
        name,
        { x: 0, y: 0 },
        {
          key: 'bigskill',
          index: Math.min(2, Math.max(0, kind - 1)),
          clip: isRight ? 'bigskill_03_r' : name,
          noFade: true,
          prepare(node) {
            ctrl = node.getComponent<bigskillctrl>('bigskillctrl');
            const { first, skill, second, position, beautySkin, skin, secondSkin } = cast;
            ctrl?.setData(first, skill, second, side, position, beautySkin, skin, secondSkin);
          },
        },
      ),
    ),
    () => ctrl?.onPlayEnd(),
  );
}

/** Five beauties call the meteors. */
export function createMeteorEmbattleAction(factory: actionfactory, isRight: boolean): Action {
  let ctrl: embattlemeteorctrl | null = null;
  return behindScreen(
    factory,
    together(
      call(() => factory.playSfx(GXMusic.BEAUTY_SKILL_PRE)),
      factory.effect(
        'bigskill_04',
        { x: 0, y: 0 },
        {
          key: 'beatyfieldskill1',
          zIndex: 1000,
          prepare(node) {
            ctrl = node.getComponent<embattlemeteorctrl>('embattlemeteorctrl');
            ctrl?.setIsRight(isRight);
          },
        },
      ),
    ),
    () => ctrl?.onPlayEnd(),
  );
}

/**
 * The order matters: ended runs only after hideBlack has finished, so the controller is still
 * untouched while the stage lightens.
 */
const behindScreen = ({ fightScene }: actionfactory, show: Action, ended: () => void): Action =>
  sequence(fightScene.showBlack(4), show, fightScene.hideBlack(), call(ended));
