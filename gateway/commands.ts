import type { MessageInitShape } from '@bufbuild/protobuf';
import type { GenMessage } from '@bufbuild/protobuf/codegenv2';
import { overtaken } from '../src/net/overtaken';
import { type CommandName, ParamWrapper_SORP, type ReplyOf, type RequestOf, SORPDef_SORP } from '../src/proto';
import type { Visit } from './gateway';
import type { Player } from './player/player';

type Numbers = typeof ParamWrapper_SORP;
type Answer<N extends CommandName> = MessageInitShape<GenMessage<ReplyOf<Numbers[N]>>>;
type Rules<Who> = { [N in CommandName]?: (who: Who, request: RequestOf<Numbers[N]>) => Answer<N> };
export type Rule<Who> = (who: Who, request: never) => object;

/**
 * Refusals beside those that the client knows by name, in the order of their numbers; assets/csv/errorCodeString.csv
 * holds what the player reads.
 */
const others = {
  ...overtaken,
  WRONG_PASSWORD: 101,
  ACCOUNT_TAKEN: 102,
  ACCOUNT_INVALID: 103,
  NAME_TAKEN: 104,
  NOT_BUILT: 105,
  UNKNOWN_CODE: 106,
  ALREADY_TAKEN: 107,
  LIMIT_REACHED: 108,
  LEVEL_TOO_LOW: 109,
  NAME_INVALID: 110,
  ROSTER_FULL: 111,
  TOO_OFTEN: 112,
  FULL: 113,
  UNPROVEN: 114,
  HIGHEST: 115,
  GENERAL_BUSY: 116,
  TASK_GONE: 117,
  EQUIP_WORN: 118,
  TOO_FEW_FRIENDS: 119,
  STAR_DARK: 120,
  IN_LEAGUE: 121,
  NO_OFFICE: 122,
  NOTHING_LEARNT: 123,
  NAMELESS: 124,
  TIRED: 125,
  COINS_SHORT: 126,
  OWN_MATCH: 128,
  OWN_CANDLE: 129,
  NOT_NOW: 131,
  NOT_BOUGHT: 132,
  OWNED: 133,
  NAME_RESERVED: 134,
  TERMS_UNMET: 135,
  LEAGUE_FULL: 136,
  OWN_LEAGUE_FULL: 137,
  FRIENDS_FULL: 138,
  CLASS_FIRST: 139,
  SCHOOLS_FULL: 140,
  SEAT_TAKEN: 141,
  KITE_LANDED: 142,
  NOT_INVITED: 143,
  IN_THE_AIR: 144,
  LAST_GENERAL: 145,
  PAY_NOT_DUE: 146,
  NOTHING_WORN: 147,
  LEARNT_ALL: 148,
  THEIRS_FULL: 149,
  TOWER_BEGUN_ANEW: 151,
  ISLES_MAIN_LOW: 161,
  ISLES_OTHERS_LOW: 162,
  ISLES_ENOUGH: 163,
  ISLES_UNRIPE: 164,
  NO_HERBS: 165,
  NOBODY_CHOSEN: 166,
  ARRAY_CAPPED: 167,
  CHOOSE_FIRST: 181,
  BOXES_FIRST: 182,
  EVENT_OVER: 183,
  GOODS_CHANGED: 184,
  SIGN_IN_STALE: 185,
  SHELVES_FULL: 186,
} as const;

type Reason = Extract<keyof typeof SORPDef_SORP, `RET_${string}`> | keyof typeof others;

export const codeOf = (reason: Reason): number =>
  reason in others ? others[reason as keyof typeof others] : (SORPDef_SORP as unknown as Record<Reason, number>)[reason];

/** What a result code of the server's own means, for people. */
export const reasonOf = (code: number): string =>
  Object.entries(others).find(([, number]) => number === code)?.[0] ?? `code ${code}`;

/** A request that the rules turn down; whatever it had changed is undone. A few refusals still tell how things stand. */
export class Refusal extends Error {
  readonly code: number;
  constructor(
    readonly reason: Reason,
    readonly reply?: object,
  ) {
    super(reason);
    this.code = codeOf(reason);
  }
}

export function fail(reason: Reason, reply?: object): never {
  throw new Refusal(reason, reply);
}

const inGame = new Map<number, Rule<Player>>();
const atTheDoor = new Map<number, Rule<Visit>>();

function add<Who>(to: Map<number, Rule<Who>>, rules: Rules<Who>): void {
  for (const [name, rule] of Object.entries(rules)) to.set(ParamWrapper_SORP[name as CommandName], rule as Rule<Who>);
}

/**
 * The rules of a feature: what the server does when a player sends a command. A rule checks, charges, awards and gives
 * the fields of its reply. Changes and awards that the player's helpers have made get into the reply by themselves.
 */
export const commands = (rules: Rules<Player>): void => add(inGame, rules);

/** Rules of commands that come before a player is in the game. */
export const doorCommands = (rules: Rules<Visit>): void => add(atTheDoor, rules);

export const ruleInGame = (command: number) => inGame.get(command);
export const ruleAtTheDoor = (command: number) => atTheDoor.get(command);
