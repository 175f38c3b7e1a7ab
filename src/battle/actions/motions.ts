import { type Action, type Component, call, delay, moveBy, moveTo, on, sequence, together } from '../../engine';
import type { spinectrl } from '../../shell/widgets/spinectrl';
import type { hero } from '../widgets/hero';
import type { actionfactory } from './actionfactory';
import type { BeautyRole, Place } from './host';
import { facing } from './places';
import { later, pause } from './steps';
import { bodyOf, laneOf } from './units';

/** Seconds of battle that a motion takes; a figure that has not come yet takes none. */
const lengthOf = (body: spinectrl, motion: string): number => body.getSpine().data?.animations[motion]?.duration ?? 0;

/** Plays a motion once and lasts as long as it, or `early` seconds less. */
export function motionAction(unit: Component, motion: string, early = 0): Action {
  return later(() => {
    const body = bodyOf(unit);
    if (!body) return pause();
    body.attack(motion);
    return delay(Math.max(0, lengthOf(body, motion) - early));
  });
}

/** Begins a motion that nobody waits for. */
export const gesture = (unit: Component, motion: string): Action =>
  call(() => {
    const body = bodyOf(unit);
    if (body?.getSpine().has(motion)) body.attack(motion);
  });

/** When a blow lands, in seconds from the start of the attacker's motion. */
function blowTime(attacker: hero, big: boolean): number | null {
  const body = attacker.isSpine() ? bodyOf(attacker) : null;
  if (!body) return null;
  return big ? body.getOnEventTime('attack02', 'onBigAttack') : body.getOnEventTime('attack01', 'onAttack');
}
/** From the start of the attack to its effect. */
export const getAttackDurationTime = (attacker: hero, big: boolean, beauty = false): number =>
  (beauty ? null : blowTime(attacker, big)) ?? 0.1;
/** From the start of the attack to the hit. */
export function getHurtDurationTime(attacker: hero, big: boolean, longRange: boolean): number {
  const time = blowTime(attacker, big);
  return time === null ? 0.25 : longRange ? time + 0.1 : time;
}

/** Runs up to the target, or back. Shadow and lasting effects go along, unless somebody else stands in them. */
export function createMoveToAction(
  factory: actionfactory,
  attacker: hero,
  target: hero,
  longRange: boolean,
  forward: boolean,
): Action {
  const [from, to] = [attacker.node.parent, target.node.parent];
  if (longRange || !from || !to) return pause();
  const side = attacker.getIsMe();
  const way = forward ? { x: to.x - from.x + (to.x < 0 ? to.width : -to.width), y: to.y - from.y } : { x: 0, y: 0 };
  const run = on(attacker.node, moveTo(0.1, Math.abs(way.x), way.y));
  if (attacker === factory.fightScene.jointpet) return run;
  return together(
    factory.fightScene.shadowFollowAction(side, way, 0.1, laneOf(attacker.node)),
    factory.buffs.buffFollowAction(side, way),
    run,
  );
}

/** Steps back from a blow, waits, and comes forward again. */
export function createSpecialMoveAction(factory: actionfactory, unit: hero): Action {
  const side = unit.getIsMe();
  const lane = laneOf(unit.node);
  const back = -facing(side);
  const move = (seconds: number, place: Place, shadow: Place, effects: Place) =>
    together(
      on(unit.node, moveTo(seconds, place.x, place.y)),
      factory.fightScene.shadowFollowAction(side, shadow, seconds, lane),
      factory.buffs.buffFollowAction(side, effects, seconds),
    );
  const rest = { x: 0, y: 0 };
  return sequence(
    gesture(unit, 'dodge'),
    move(0.15, { x: -70, y: 10 }, { x: 80 * back, y: 8 }, { x: 70 * back, y: 10 }),
    delay(0.2),
    move(0.3, rest, rest, rest),
  );
}

/** The attacker's own motion. */
export function createAttackShakeAction(unit: hero, big: boolean): Action {
  if (unit.isSpine()) return big ? motionAction(unit, 'attack02', 1) : motionAction(unit, 'attack01');
  const forth = -20 * facing(unit.getIsMe());
  return on(unit.node, sequence(moveBy(0.05, forth, 0), delay(0.05), moveBy(0.05, -forth, 0)));
}
/** The motion of a unit's beauty. */
export function createBeautyShakeAction(unit: hero): Action {
  const beauty = unit.getBeauty<BeautyRole>();
  return beauty ? motionAction(beauty, 'attack') : pause();
}
