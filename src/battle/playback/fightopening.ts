/*
 * Builds the actions that open a battle and each of its duels: the start banner with its sound,
 * the banner with the duel's number, and the meeting of the two elements. Each function returns an
 * Action and leaves running it to the caller. Elements are compared as soon as the action is
 * built, so both sides must have their current unit by then.
 */
import { GXMusic } from '../../data/gxmusic';
import { type Action, call, sequence, together } from '../../engine';
import { ATTR_CATEGORY_FIRE, ATTR_CATEGORY_WATER, ATTR_CATEGORY_WOOD } from '../../proto';
import { audiomanager } from '../../shell/music';
import { resmanager } from '../../shell/resmanager';
import type { actionfactory } from '../actions/actionfactory';
import { pause } from '../actions/steps';
import type { turnstart } from '../widgets/turnstart';
import type { fightside } from './fightside';

/** What an element holds down. */
const weaker: Readonly<Record<number, number>> = {
  [ATTR_CATEGORY_WATER]: ATTR_CATEGORY_FIRE,
  [ATTR_CATEGORY_FIRE]: ATTR_CATEGORY_WOOD,
  [ATTR_CATEGORY_WOOD]: ATTR_CATEGORY_WATER,
};

/** The battle's name falls on the stage. */
export const startBanner = (factory: actionfactory): Action =>
  together(
    call(() => audiomanager.playSound(GXMusic.FIGHT_START, false, 1)),
    factory.effect('fightstart', { x: 0, y: 0 }),
  );

/** Tells which duel begins, from the second on. */
export const duelBanner = (factory: actionfactory, duel: number): Action =>
  duel < 2
    ? pause()
    : factory.effect(
        'fightstart_01',
        { x: 0, y: 130 },
        { key: 'fightstart', index: 1, prepare: (node) => node.getComponent<turnstart>('turnstart')?.setData(duel) },
      );

/** The elements of the two on stage meet: the weaker one breaks and greys, the stronger one pulses. */
export function compareElements(factory: actionfactory, left: fightside, right: fightside): Action {
  const sides = [left, right];
  const [l, r] = sides.map((side) => side.heroAt(side.index)?.getType() ?? 0);
  // A beaten element becomes 0. With water left and fire right, weaker[water] is fire, so the
  // right shows 0 and the left keeps water.
  const shown = [weaker[r] === l ? 0 : l, weaker[l] === r ? 0 : r];
  const flashes = sides.map(({ vNature: { node: parent } }, i) =>
    factory.effect(
      resmanager.getNatureAniName(shown[i]),
      { x: -16, y: shown[i] ? 0 : -16 },
      { key: 'naturetype', index: shown[i], parent },
    ),
  );
  return sequence(
    together(...flashes),
    call(() => {
      // The other side's 0 can also mean that it has no unit or no element; the second test keeps
      // the sign of victory off in that case.
      left.vNatureUp.active = shown[1] === 0 && r !== 0;
      right.vNatureUp.active = shown[0] === 0 && l !== 0;
      for (const [i, side] of sides.entries()) side.vNature.setNatureIconShow(shown[i] === 0, l !== r);
    }),
  );
}
