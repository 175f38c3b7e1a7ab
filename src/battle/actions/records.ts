/*
 * Turns one battle record into the action that plays it. The record's kind picks a composer from a
 * table, and small wrappers around the composers answer an empty target list with a short rest or
 * add that rest at the end. A general's strike is then sent on by its skill number, as a skill or
 * as a plain hit.
 */
import { type Action, call, delay, sequence } from '../../engine';
import {
  AO_BEAUTY,
  AO_BEAUTY_BATTLE_FIELD,
  AO_BUFF,
  AO_CHASE,
  AO_FORCE_DEAD,
  AO_GENERAL,
  AO_HEALS,
  AO_HEALS_MULTI,
  AO_LEAVE,
  AO_PLOT,
  AO_REBOUND,
  AO_RESURRECT_MULTI,
} from '../../proto';
import type { actionfactory } from './actionfactory';
import { createChaseAttackAction, createHeroNormalAttackAction } from './attack';
import { createBeautyEmbattleAction } from './battlefield';
import { createBeautyAttackAction } from './beautyattack';
import { createDebuffAttackAction } from './bufftick';
import { createDieAction, createLeaveAction } from './death';
import { createGroupReviveAction, createGroupReviveHpAction, createReviveHpAction } from './healing';
import type { Act } from './hits';
import { createPlotTalkAction } from './plot';
import { createHeroSkillAttackAction, createSkillNormalAttackAction } from './skill';

/** From the end of what is seen to the next record. */
const REST = 0.05;

type Compose = (factory: actionfactory, act: Act) => Action;
/** Nothing is hit without a target. */
const aimed =
  (compose: Compose): Compose =>
  (factory, act) =>
    act.record.vpasobj.length ? compose(factory, act) : delay(REST);
const rested =
  (compose: Compose): Compose =>
  (factory, act) =>
    sequence(compose(factory, act), delay(REST));

/**
 * For a rebound the target check stands outermost: with no target the composer is not called at
 * all, and the rest is played once, not twice.
 */
const KINDS: Record<number, Compose> = {
  [AO_GENERAL]: aimed(createHeroAttackAction),
  [AO_BEAUTY]: aimed(createBeautyAttackAction),
  [AO_CHASE]: aimed(createChaseAttackAction),
  [AO_REBOUND]: aimed(rested((factory, act) => createSkillNormalAttackAction(factory, act, { rebound: true }))),
  [AO_BUFF]: rested(createDebuffAttackAction),
  [AO_HEALS]: rested(createReviveHpAction),
  [AO_HEALS_MULTI]: rested(createGroupReviveHpAction),
  [AO_RESURRECT_MULTI]: rested(createGroupReviveAction),
  [AO_FORCE_DEAD]: rested((factory, { attacker }) => createDieAction(factory, attacker, attacker.getIsMe(), false, false)),
  [AO_LEAVE]: rested(createLeaveAction),
  [AO_PLOT]: rested((factory, { record }) => createPlotTalkAction(factory, record.iskillid)),
  [AO_BEAUTY_BATTLE_FIELD]: createBeautyEmbattleAction,
};

/** All that is seen and heard of one record; records of other kinds take no time. */
export const composeRecord = (factory: actionfactory, act: Act): Action =>
  KINDS[act.record.shinitype]?.(factory, act) ?? call(() => {});

/**
 * The clone is swapped while the action is being composed, before any step of the strike is built,
 * and not when the returned action starts to play.
 */
function createHeroAttackAction(factory: actionfactory, act: Act): Action {
  const side = act.attacker.getIsMe();
  // Whoever acts comes out from behind his wood clone.
  if (factory.buffs.isShowWoodAni(side)) factory.buffs.swapWood(act.attacker, side, false);
  // A skill number of 0 or less means a plain hit.
  return act.record.iskillid > 0 ? createHeroSkillAttackAction(factory, act) : createHeroNormalAttackAction(factory, act);
}
