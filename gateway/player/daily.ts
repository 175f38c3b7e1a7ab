import {
  COMMCONF_ENERGY_RESUME_INTERVAL,
  COMMCONF_ENERGY_UP_LIMIT,
  COMMCONF_SECRET_TALLY_RESUME_INTERVAL,
  COMMCONF_SECRET_TALLY_UP_LIMIT,
} from '../../src/proto';
import { fail } from '../commands';
import { commonNumber } from '../conf/common';
import { dayOf, isToday } from '../store/clock';
import { sendLeft } from './endings';
import type { Player } from './player';

/** Strength that comes back with time: vitality for the campaign, energy for visits, tallies for the ghost valley. */
const strengths = {
  ivit: {
    since: 'ilastwritevittime',
    limit: (player: Player) => player.profile.iupvit,
    seconds: () => 360,
    lacks: 'RET_NOTENOUGHITEM',
  },
  ienergy: {
    since: 'ilastwriteenergytime',
    limit: () => commonNumber(COMMCONF_ENERGY_UP_LIMIT),
    seconds: () => commonNumber(COMMCONF_ENERGY_RESUME_INTERVAL),
    lacks: 'TIRED',
  },
  isecrettally: {
    since: 'ilastwritesecrettallytime',
    limit: () => commonNumber(COMMCONF_SECRET_TALLY_UP_LIMIT),
    seconds: () => commonNumber(COMMCONF_SECRET_TALLY_RESUME_INTERVAL),
    lacks: 'RET_SECRET_TALLY_NOT_ENOUGH',
  },
} as const;

export type Strength = keyof typeof strengths;

/** Days back. */
const REMEMBERED = 40;
const morning: ((player: Player) => void)[] = [];

/** Registers what begins anew for a player with each game day. */
export const everyMorning = (begin: (player: Player) => void): void => void morning.push(begin);

const clocks: ((player: Player) => void)[] = [];

/** Registers what goes by a clock of its own, and is brought up to date whenever the player does something. */
export const asTimePasses = (pass: (player: Player) => void): void => void clocks.push(pass);

/** Brings a player up to the present before anything else happens. */
export function passTime(player: Player): void {
  for (const name of Object.keys(strengths) as Strength[]) recover(player, name);
  sendLeft(player);
  for (const pass of clocks) pass(player);
  const { profile, now } = player;
  if (isToday(profile.ilastcheckzerotime, now)) return;
  profile.ilastcheckzerotime = now;
  // A clock that was wrong for a while brings no day twice.
  const begun = player.notes('mornings', { days: [] as number[] });
  if (begun.days.includes(dayOf(now))) return;
  begun.days = [...begun.days, dayOf(now)].slice(-REMEMBERED);
  for (const begin of morning) begin(player);
}

function recover(player: Player, name: Strength): void {
  const { since, limit, seconds } = strengths[name];
  const [held, from, interval] = [player.profile[name], player.profile[since], seconds()];
  const most = limit(player);
  if (from > player.now) player.set(since, player.now);
  const points = Math.floor((player.now - from) / interval);
  if (held >= most || points < 1) return;
  player.set(name, Math.min(most, held + points));
  player.set(since, from + points * interval);
}

/** Spends strength, or refuses the command. Recovery counts from the moment at which it was last full. */
export function spend(player: Player, name: Strength, points: number): void {
  const held = player.profile[name];
  if (!Number.isSafeInteger(points) || points < 0) fail('RET_INVALIDPARAM');
  if (held < points) fail(strengths[name].lacks);
  if (held >= strengths[name].limit(player)) player.set(strengths[name].since, player.now);
  player.set(name, held - points);
}

/** What is bought or used may go beyond the limit of recovery. */
export const refresh = (player: Player, name: Strength, points: number): void => player.set(name, player.profile[name] + points);

/** Full strength for somebody new. */
export function rested(player: Player): void {
  for (const name of Object.keys(strengths) as Strength[]) {
    player.set(name, strengths[name].limit(player));
    player.set(strengths[name].since, player.now);
  }
}
