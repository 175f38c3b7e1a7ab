import {
  COMMCONF_FLYING_KITE_LUXURY_PEOPLE_NUMS,
  COMMCONF_FLYING_KITE_NORMAL_PEOPLE_NUMS,
  COMMCONF_FLYING_KITE_OPEN_LV,
  COMMCONF_FLYING_KITE_SEAT_GENERAL_ADD_SCORE,
  COMMCONF_FLYING_KITE_SEAT_GENERAL_FLY_SHOP_NUMS,
  create,
  FLYING_KITE_CAN_REVENGE,
  FLYING_KITE_CLOSE,
  FLYING_KITE_LUXURY,
  FLYING_KITE_NORMAL,
  FLYING_KITE_OPEN,
  FLYING_KITE_PUBLIC,
  GENERAL_GOLD_LVL,
  GENERAL_PURPLE_LVL,
  TFlyingKiteEnemySchema,
  type TFlyingKiteInfo,
  TFlyingKiteInfoSchema,
  type TFlyingKitePlayer,
  TFlyingKitePlayerSchema,
} from '../../src/proto';
import { commonNumber, commonText } from '../conf/common';
import type { Gateway } from '../gateway';
import { isFriend } from '../player/friends';
import { HOUR } from '../store/clock';
import { pick, randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { byKey, num } from '../store/tables';
import { isMate } from './leagues';
import { findNeighbour, keyOf, type Neighbour, neighbours } from './people';

/** Kites in the air, those of players and those of neighbours, and who comes aboard while nobody looks. */

export interface Kite {
  readonly info: TFlyingKiteInfo;
  readonly launched: number;
  /** How many neighbours have come by until now, seated or not. */
  came: number;
  /** Neighbours who were asked to come, by their keys, and when they will. */
  invited: Record<string, number>;
  /** What troublemakers took, by the moment. */
  readonly loot: Record<number, number>;
}

/** By the keys of their owners; a neighbour's kite is one of them as soon as a player is aboard. */
const kites = records<Kite>('kites');

const kinds = {
  [FLYING_KITE_NORMAL]: { seats: COMMCONF_FLYING_KITE_NORMAL_PEOPLE_NUMS, hours: 2, quality: GENERAL_PURPLE_LVL, each: 3 },
  [FLYING_KITE_LUXURY]: { seats: COMMCONF_FLYING_KITE_LUXURY_PEOPLE_NUMS, hours: 4, quality: GENERAL_GOLD_LVL, each: 6 },
} as const;

/** What a kind of kite asks for: seats, the least quality of a general, and how many somebody may send. */
export const kindOf = ({ itype }: Pick<TFlyingKiteInfo, 'itype'>) => {
  const kind = itype === FLYING_KITE_LUXURY ? kinds[FLYING_KITE_LUXURY] : kinds[FLYING_KITE_NORMAL];
  return { ...kind, seats: commonNumber(kind.seats) };
};

export const isFull = (info: TFlyingKiteInfo): boolean => Object.keys(info.mplayer).length >= kindOf(info).seats;
export const seatsOf = ({ info }: Kite, key: string): TFlyingKitePlayer[] =>
  Object.values(info.mplayer).filter((seat) => keyOf(seat) === key);

/** What a general of a quality adds to the score. */
function scoreOf(quality: number): number {
  const entries = commonText(COMMCONF_FLYING_KITE_SEAT_GENERAL_ADD_SCORE).split('|');
  const row = entries.map((entry) => entry.split(':').map(Number)).findLast(([level]) => level === quality);
  return row?.[2] ?? 0;
}

// Launching

const newKite = (izoneid: number, suin: string, snick: string, itype: number, ipublictype: number, launched: number): Kite => ({
  info: create(TFlyingKiteInfoSchema, {
    ...{ iid: launched, iifopen: FLYING_KITE_OPEN, izoneid, suin, snick, itype, ipublictype },
    iovertime: launched + kindOf({ itype }).hours * HOUR,
  }),
  ...{ launched, came: 0, invited: {}, loot: {} },
});

export const launch = (
  gateway: Gateway,
  owner: { zone: number; uin: string; nick: string },
  type: number,
  publicType: number,
): Kite => {
  const kite = newKite(owner.zone, owner.uin, owner.nick, type, publicType, gateway.now());
  return kites.put(gateway, keyOf(kite.info), kite);
};

/** Neighbours fly every so often, each at hours of his own. */
const PERIOD = 6 * HOUR;
const FLIES = 0.55;
const IN_LUXURY = 0.3;

/** The kite that a neighbour has in the air, with nobody aboard yet. */
function flightOf({ zone, uin, nick, level }: Neighbour, now: number): Kite | undefined {
  if (level < commonNumber(COMMCONF_FLYING_KITE_OPEN_LV)) return undefined;
  const ahead = seedOf('kite', zone, uin) % PERIOD;
  const number = Math.floor((now - ahead) / PERIOD);
  const random = randomFrom(seedOf('kite', zone, uin, number));
  if (random() > FLIES) return undefined;
  const type = random() < IN_LUXURY ? FLYING_KITE_LUXURY : FLYING_KITE_NORMAL;
  const kite = newKite(zone, uin, nick, type, FLYING_KITE_PUBLIC, ahead + number * PERIOD);
  return kite.info.iovertime > now ? kite : undefined;
}

// Coming aboard

/** Nobody comes sooner than so many seconds after the launch. */
const FIRST = 40;
/** Of those who come by, some are up to no good. */
const TROUBLE = 0.07;
const LOOT = 0.15;
const LEAST_LOOT = 5;
const PLAIN_FRAME = 70_001;

/** Takes a seat for a general and adds what he brings. */
export function seat(kite: Kite, place: number, who: Omit<TFlyingKitePlayer, '$typeName' | '$unknown' | 'iaddscore'>): number {
  const { info } = kite;
  const iaddscore = scoreOf(who.shqualitylvl);
  info.mplayer[place] = create(TFlyingKitePlayerSchema, { ...who, iaddscore });
  info.itotalscore += iaddscore;
  info.igamegrade += iaddscore;
  info.igamescore += commonNumber(COMMCONF_FLYING_KITE_SEAT_GENERAL_FLY_SHOP_NUMS);
  return iaddscore;
}

/** A neighbour seats his next general, if he has one and there is room. */
function board(kite: Kite, person: Neighbour, place: number): void {
  const { each, quality } = kindOf(kite.info);
  const { zone, uin, nick, level, generals } = person;
  const aboard = seatsOf(kite, `${zone}_${uin}`).length;
  const general = generals[aboard];
  if (!general || aboard >= each) return;
  seat(kite, place, {
    ...{ izoneid: zone, suin: uin, snick: nick, ivisualid: general, icostyb: 0, iseattype: place, shlvl: level },
    iheadframe: PLAIN_FRAME,
    // What a guest brings goes by his birth, or old neighbours alone would fill a kite's hold.
    shqualitylvl: Math.max(quality, num(byKey('t_general_base').get(general)?.quality)),
    ...{ igeneralvisualid: general, igeneralid: general, igeneralinsid: aboard + 1 },
    sgeneralnick: byKey('t_item').get(general)?.sitemname ?? '',
  });
}

function trouble({ info, loot }: Kite, { zone, uin, nick, level, power }: Neighbour, moment: number): void {
  if (!info.igamescore) return;
  const taken = Math.min(info.igamescore, Math.max(LEAST_LOOT, Math.round(info.igamescore * LOOT)));
  info.igamescore -= taken;
  loot[moment] = taken;
  info.itroublenums++;
  info.ilastenemytime = moment;
  info.menemy[`${zone}_${uin}`] = (info.menemy[`${zone}_${uin}`] ?? 0) + 1;
  const enemy = { izoneid: zone, suin: uin, snick: nick, shlvl: level, ipkscore: power };
  info.vnewenemy.push(create(TFlyingKiteEnemySchema, { ...enemy, itroubletime: moment, istatus: FLYING_KITE_CAN_REVENGE }));
}

/** While a kite isn't open to everybody, only friends and the league come aboard. */
export function welcomes(gateway: Gateway, { info }: Kite, guest: string): boolean {
  if (info.ipublictype === FLYING_KITE_PUBLIC) return true;
  const owner = gateway.player(info.izoneid, info.suin);
  return !owner || isFriend(owner, guest) || isMate(owner, guest);
}

const freeSeats = ({ info }: Kite): number[] =>
  Array.from({ length: kindOf(info).seats }, (_, i) => i + 1).filter((place) => !info.mplayer[place]);

/** Lets everybody come who has come by until now. The same people come at the same moments whenever one looks. */
function passTime(gateway: Gateway, kite: Kite): Kite {
  const { info, launched, invited } = kite;
  const owner = keyOf(info);
  const now = Math.min(gateway.now(), info.iovertime);
  const visitors = Math.round(kindOf(info).seats * (0.7 + 0.7 * randomFrom(seedOf(owner, launched))()));
  const people = neighbours(info.izoneid, gateway.day)
    .filter(({ uin }) => uin !== info.suin)
    .sort((a, b) => num(a.uin) - num(b.uin));
  for (const [key, moment] of Object.entries(invited)) {
    const guest = people.find(({ zone, uin }) => `${zone}_${uin}` === key);
    if (moment > now) continue;
    const [free] = freeSeats(kite);
    if (guest && free) board(kite, guest, free);
    delete invited[key];
  }
  for (; kite.came < visitors; kite.came++) {
    const random = randomFrom(seedOf(owner, launched, kite.came));
    // The first ones come soon, and the last ones before it lands.
    const share = ((kite.came + random()) / visitors) ** 1.25;
    const moment = launched + FIRST + Math.round(share * 0.92 * (info.iovertime - launched));
    if (moment > now) break;
    const [person, luck, place] = [pick(people, random), random(), random()];
    const free = freeSeats(kite);
    if (luck < TROUBLE) trouble(kite, person, moment);
    else if (free.length && welcomes(gateway, kite, `${person.zone}_${person.uin}`))
      board(kite, person, free[Math.floor(place * free.length)]);
  }
  return kite;
}

/** Somebody's kite: the one in the air, or the one that a player has had last. */
export function kiteOf(gateway: Gateway, key: string): Kite | undefined {
  const [zone = '', uin = ''] = key.split('_');
  const known = kites.get(gateway, key);
  const person = findNeighbour(gateway, Number(zone), uin);
  if (!person) return known && passTime(gateway, known);
  const flight = flightOf(person, gateway.now());
  return flight && passTime(gateway, known?.launched === flight.launched ? known : flight);
}

/** A neighbour's kite is remembered from now on, since a player has to do with it. */
export function keep(gateway: Gateway, kite: Kite): void {
  const key = keyOf(kite.info);
  if (kites.get(gateway, key) !== kite) kites.put(gateway, key, kite);
}

/** Brings a kite home that is remembered, with whoever has still come aboard. */
export function land(gateway: Gateway, key: string): Kite | undefined {
  const kite = kites.get(gateway, key);
  if (kite) passTime(gateway, kite).info.iifopen = FLYING_KITE_CLOSE;
  return kite;
}

/** All kites of a zone that are in the air, whoever launched them. */
export function flying(gateway: Gateway, zone: number): Kite[] {
  const now = gateway.now();
  const own = kites.all(gateway, `${zone}_`).map(([key]) => key);
  const keys = new Set([...own, ...neighbours(zone, gateway.day).map(({ uin }) => `${zone}_${uin}`)]);
  return [...keys]
    .map((key) => kiteOf(gateway, key))
    .filter((kite) => kite !== undefined)
    .filter(({ info }) => info.iovertime > now);
}
