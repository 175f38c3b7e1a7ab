import { type Action, sequence, together } from '../../engine';
import {
  ATTACK_ACT_AID,
  ATTACK_ACT_FENSHEN,
  ATTACK_ACT_SHAREDAMAGE,
  ATTACK_ACT_SWAP,
  type TAttackData,
  type TAttackObj,
} from '../../proto';
import type { hero } from '../widgets/hero';
import type { actionfactory } from './actionfactory';
import { createDieAction } from './death';
import type { Side } from './host';
import { createNumberAction } from './numbers';
import { pause } from './steps';
import { headPlace, unitAt } from './units';

/** A record between two units. */
export interface Act {
  readonly attacker: hero;
  readonly target: hero;
  readonly record: TAttackData;
}

/** An attack as its play needs it: who is hit in the end, and how. */
export interface Strike extends Act {
  readonly side: Side;
  readonly hurtSide: Side;
  /** Both stand on one side. */
  readonly same: boolean;
  /** An ally takes the hit. */
  readonly aid: boolean;
  /** Another unit comes in and takes it. */
  readonly swap: boolean;
  /** The wood clone takes it. */
  readonly wood: boolean;
  /** What it costs the target: one entry, or two for two hits in one go. */
  readonly blows: readonly TAttackObj[];
  /** What it costs the unit that shares the damage, blow by blow. */
  readonly shares: readonly TAttackObj[];
  /** In a fight of all at once the target may have fallen before this record is played: then nobody moves. */
  readonly fallen: boolean;
}

/** How a target takes a hit. */
export interface HitOptions {
  readonly bMiss?: boolean;
  readonly isself?: boolean;
  readonly skillid?: number;
  readonly bHelp?: boolean;
  readonly helpskillid?: number;
  readonly bExchange?: boolean;
  readonly exchangeskillid?: number;
  readonly bShareHurt?: boolean;
  readonly shareskillid?: number;
  readonly sharehp?: number;
  readonly bWood?: boolean;
  /** 1 or 2 of a double hit. */
  readonly hitcount?: number;
  /** Stays where it is. */
  readonly notmove?: boolean;
}

/** Finds out who is hit; the record names at least one target. */
export function aim(factory: actionfactory, act: Act): Strike {
  const { attacker, record } = act;
  const [first, second, third, fourth] = record.vpasobj;
  const [side, hurtSide] = [attacker.getIsMe(), act.target.getIsMe()];
  const steppedIn = record.shacttype === ATTACK_ACT_AID || record.shacttype === ATTACK_ACT_SWAP;
  // If nobody stands at that place, the blow hits the one for whom it was meant.
  const other = steppedIn ? unitAt(factory, hurtSide, first.shpos) : null;
  const target = other ?? act.target;
  const double = second !== undefined && second.shpos === first.shpos;
  const shared = record.shacttype === ATTACK_ACT_SHAREDAMAGE;
  const fallen = factory.mutimode && (attacker.getCurrentHp() <= 0 || target.getCurrentHp() <= 0);
  if (fallen) {
    const [who, unit] = attacker.getCurrentHp() <= 0 ? ['attack', attacker] : ['attacked', target];
    console.debug(`${who} hero already die`, unit.getHeroStatus(), unit.getFightIdx(), unit.getHeroId());
  }
  return {
    attacker,
    target,
    record,
    side,
    hurtSide,
    same: side === hurtSide,
    aid: other !== null && record.shacttype === ATTACK_ACT_AID,
    swap: other !== null && record.shacttype === ATTACK_ACT_SWAP,
    wood: record.shacttype === ATTACK_ACT_FENSHEN,
    blows: double ? [first, second] : [first],
    shares: !shared ? [] : double ? (fourth ? [third, fourth] : []) : second ? [second] : [],
    fallen,
  };
}

/** How the target takes that blow of the strike. */
export function hitOptions({ record, same, aid, swap, wood, blows, shares }: Strike, blow = 0): HitOptions {
  const skill = blows[0].ipasskill;
  const shared = record.shacttype === ATTACK_ACT_SHAREDAMAGE;
  return {
    isself: same,
    ...(aid && { bHelp: true, helpskillid: skill }),
    ...(swap && blow === 0 && { bExchange: true, exchangeskillid: skill }),
    ...(shared && { bShareHurt: true, shareskillid: skill, sharehp: shares[blow]?.imodhp }),
    bWood: wood,
  };
}

const sum = (blows: readonly TAttackObj[], what: 'imodhp' | 'imodshield') => blows.reduce((all, blow) => all + blow[what], 0);

/** The number rises while life and shield change; who shares the damage pays his part. */
export function costAction(factory: actionfactory, strike: Strike, blow = 0): Action {
  const { target, hurtSide, aid, wood, blows } = strike;
  const { imodhp, bcritical } = blows[blow];
  return together(
    createNumberAction(factory, target.node, imodhp, hurtSide, bcritical),
    wood ? pause() : changeHp(factory, target, hurtSide, blows, blow, aid),
    shareAction(factory, strike, blow),
  );
}

/** In a duel new values are worked out when the play is built, so a second blow counts the first one again. */
function changeHp(
  factory: actionfactory,
  unit: hero,
  side: Side,
  blows: readonly TAttackObj[],
  blow: number,
  headOnly: boolean,
): Action {
  const place = headOnly ? headPlace(factory, side, unit.getFightIdx()) : undefined;
  const counted = blows.slice(factory.mutimode ? blow : 0, blow + 1);
  const [hp, shield] = [sum(counted, 'imodhp'), sum(counted, 'imodshield')];
  return factory.fightScene.createChangeHpAction(unit.node, hp, side, shield, headOnly, place);
}

function shareAction(factory: actionfactory, { hurtSide, shares }: Strike, blow: number): Action {
  const share = shares[blow];
  const unit = share && unitAt(factory, hurtSide, share.shpos);
  if (!unit) return pause();
  const change = changeHp(factory, unit, hurtSide, shares, blow, true);
  if (!factory.mutimode) return change;
  return sequence(change, createDieAction(factory, unit, hurtSide, share.blive, false, sum(shares.slice(0, blow + 1), 'imodhp')));
}

/** The target falls if that blow was too much. */
export const fallAction = (factory: actionfactory, { target, hurtSide, aid, blows }: Strike, blow = 0): Action =>
  createDieAction(factory, target, hurtSide, blows[blow].blive, aid, sum(blows.slice(0, blow + 1), 'imodhp'));
