import {
  create,
  HOT_DATA_CORNUCOPIA_WANTED_NUMS,
  HOT_DATA_CORNUCOPIA_WANTED_TIME,
  HOT_DATA_LEAGUE_BUILDING_NUMS,
  HOT_DATA_LEAGUE_FATE_VAL,
  HOT_DATA_LEAGUE_LVL,
  HOT_DATA_LEAGUE_MEMBER_CNT,
  HOT_DATA_LEAGUE_NAME,
  HOT_DATA_LEAGUE_NOTE,
  HOT_DATA_LEAGUE_POSITION,
  HOT_DATA_LEAGUE_QUICK_APPLY,
  LEAGUE_KING_PLAYER,
  LEAGUE_KINGASSIST_PLAYER,
  LEAGUE_MAINCITY_BUILDING,
  LEAGUE_NORMAL_PLAYER,
  LEAGUE_SKILL_BUILDING,
  LEAGUE_TASK_BUILDING,
  type THotDataInfo,
  THotDataInfoSchema,
  TLeagueApplyDbSchema,
  type TLeagueData,
  type TLeagueDataDb,
  TLeagueDataDbSchema,
  TLeagueDataSchema,
  type TLeaguePlayersDb,
  TLeaguePlayersDbSchema,
  type TLeagueSelfDataDb,
  TLeagueSelfDataDbSchema,
} from '../../src/proto';
import { fail } from '../commands';
import type { Gateway } from '../gateway';
import { sendLeft } from '../player/endings';
import type { Player } from '../player/player';
import { DAY, dayOf, dayStart, HOUR, isToday } from '../store/clock';
import { pick, type Random, randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { alarm } from '../store/schedule';
import { byKey, num, rowsWith } from '../store/tables';
import { housesOf } from './houses';
import { findNeighbour, keyOf, type Neighbour, neighbours } from './people';

/** Leagues: who belongs to them, and how they grow while nobody looks. What members do there is up to the rules. */

/** What a member has done for the league, by their key. */
interface Merits {
  /** Construction degree brought in. */
  building: number;
  /** Luck added to the shared bowl. */
  fate: number;
  /** When they last drew from the bowl. */
  drawn?: number;
}

export interface League {
  readonly zone: number;
  readonly data: TLeagueDataDb;
  readonly merits: Record<string, Merits>;
  /** The day up to which its neighbours have lived. */
  day: number;
  /** The hour up to which they have been out together. */
  hour?: number;
}

const leagues = records<League>('leagues');
const idOf = (zone: number, league: number) => `${zone}/${league}`;

const buildings = [LEAGUE_MAINCITY_BUILDING, LEAGUE_TASK_BUILDING, LEAGUE_SKILL_BUILDING];
export const levelOf = ({ data }: League, building: number): number => data.mbuildings[building]?.icurrlevel ?? 1;
export const roomOf = ({ data }: League): number => num(byKey('t_league_base').get(data.ileaguelevel)?.member_max);
const isFull = (league: League): boolean => league.data.vplayers.length >= roomOf(league);
export const memberOf = ({ data }: League, key: string): TLeaguePlayersDb | undefined =>
  data.vplayers.find((member) => keyOf(member) === key);
export const meritsOf = (league: League, key: string): Merits => (league.merits[key] ??= { building: 0, fate: 0 });
/** The last draw of a player, also from the bowl of another league, or of this one before he left it. */
export const lastDraw = (player: Player, merits: Partial<Merits>) => player.notes('bowl', { drawn: merits.drawn ?? 0 });

// Founding, joining, leaving

function newLeague(gateway: Gateway, zone: number, name: string): League {
  const ileagueid = gateway.nextNumber(`league/${zone}`);
  const data = create(TLeagueDataDbSchema, {
    ileagueid,
    sleaguename: name,
    ileaguecreatetime: gateway.now(),
    ileaguelevel: 1,
    ibuildingnums: 0,
    idismisstime: 0,
    mbuildings: Object.fromEntries(
      buildings.map((ibuildingtype) => [ibuildingtype, { ibuildingtype, icurrlevel: 1, ilastupgradetime: 0 }]),
    ),
    stqasetting: { busequickapply: false, iminlv: 0, iminscore: 0, iminviplv: 0 },
    stcornucopiainfo: { ifateval: 0, ifaterate: 0 },
  });
  return leagues.put(gateway, idOf(zone, ileagueid), { zone, data, merits: {}, day: dayOf(gateway.now()) });
}

export function found(player: Player, name: string): League {
  const league = newLeague(player.gateway, player.zone, name);
  join(league, player, LEAGUE_KING_PLAYER);
  return league;
}

/** The same with some weeks behind it, in which neighbours have joined and asked; or a free place in a league that is there. */
export function foundedBefore(player: Player, name: string): void {
  const known = leaguesOf(player.gateway, player.zone).find((league) => league.data.sleaguename === name && !isFull(league));
  if (known) return join(known, player);
  const league = found(player, name);
  Object.assign(league.data.stqasetting!, { busequickapply: true, iminlv: 15 });
  league.day -= 14;
}

export const isLeagueName = (gateway: Gateway, zone: number, name: string): boolean =>
  leaguesOf(gateway, zone).some(({ data }) => data.sleaguename === name);

/** A player's own records of leagues. */
export function selfOf({ profile }: Player): TLeagueSelfDataDb {
  profile.stleagueselfdatadb ??= create(TLeagueSelfDataDbSchema, { isignnum: 0, ilastquittime: 0, iretskilllifenums: 0 });
  profile.stleagueselfdatadb.stleaguedata ??= create(TLeagueDataSchema, { izoneid: 0, ileagueid: 0 });
  return profile.stleagueselfdatadb;
}

function enrol(league: League, zone: number, uin: string, post: number, now: number): void {
  const member = { izoneid: zone, suin: uin, itype: post, ientertime: now };
  league.data.vplayers.push(create(TLeaguePlayersDbSchema, member));
  if (post === LEAGUE_KING_PLAYER) league.data.sleaguechief = keyOf(member);
}

/** Whoever finds a league is asked for no more by the others, in whatever zone. */
function withdraw(gateway: Gateway, key: string): void {
  for (const [, { data }] of leagues.all(gateway))
    if (data.vapplyplayers.some((applicant) => keyOf(applicant) === key))
      data.vapplyplayers = data.vapplyplayers.filter((applicant) => keyOf(applicant) !== key);
}

export const hasLeague = (player: Player): boolean => Boolean(selfOf(player).stleaguedata?.ileagueid);

export function join(league: League, player: Player, post: number = LEAGUE_NORMAL_PLAYER): void {
  const self = selfOf(player);
  if (hasLeague(player)) fail('IN_LEAGUE');
  if (isFull(league)) fail('LEAGUE_FULL');
  withdraw(player.gateway, player.key);
  self.vapplyrealleagues = [];
  self.stleaguedata = keyOfLeague(league);
  enrol(league, player.zone, player.uin, post, player.now);
}

const keyOfLeague = ({ zone, data }: League): TLeagueData =>
  create(TLeagueDataSchema, { izoneid: zone, ileagueid: data.ileagueid });
/** Each zone counts its leagues from 1. */
const isKeyOf =
  ({ zone, data }: League) =>
  ({ izoneid, ileagueid }: TLeagueData): boolean =>
    izoneid === zone && ileagueid === data.ileagueid;

export function apply(league: League, player: Player): void {
  const self = selfOf(player);
  if (self.vapplyrealleagues.some(isKeyOf(league))) return;
  self.vapplyrealleagues.push(keyOfLeague(league));
  const application = { izoneid: player.zone, suin: player.uin, iapplytime: player.now };
  league.data.vapplyplayers.push(create(TLeagueApplyDbSchema, application));
  decide.set(player.gateway, player.now + DECIDES, `${league.zone}/${league.data.ileagueid}>${player.key}`);
}

/** Takes somebody off the list; a league without members is gone. */
export function part(gateway: Gateway, league: League, key: string): void {
  const { data } = league;
  data.vplayers = data.vplayers.filter((member) => keyOf(member) !== key);
  delete league.merits[key];
  const player = gateway.playerByKey(key);
  if (player) {
    selfOf(player).stleaguedata = create(TLeagueDataSchema, { izoneid: 0, ileagueid: 0 });
    sendLeft(player, league);
  }
  if (!data.vplayers.length) leagues.remove(gateway, idOf(league.zone, data.ileagueid));
}

/** Gives an office. There is one chief: whoever was it before becomes a deputy. */
export function appoint(league: League, member: TLeaguePlayersDb, post: number): void {
  const { data } = league;
  if (post === LEAGUE_KING_PLAYER) {
    for (const other of data.vplayers) if (other.itype === LEAGUE_KING_PLAYER) other.itype = LEAGUE_KINGASSIST_PLAYER;
    data.sleaguechief = keyOf(member);
  }
  member.itype = post;
}

/** Ends a league at the moment that its chief has set. */
export const dissolution = alarm('leagues/dissolve', (gateway, id: string) => {
  const league = leagues.get(gateway, id);
  if (!league) return;
  for (const member of [...league.data.vplayers]) part(gateway, league, keyOf(member));
});

// Finding

export function leagueById(gateway: Gateway, zone: number, league: number): League | undefined {
  settle(gateway, zone);
  const found = leagues.get(gateway, idOf(zone, league));
  return found && goOut(gateway, live(gateway, found));
}

/** All leagues of a zone. */
export function leaguesOf(gateway: Gateway, zone: number): League[] {
  settle(gateway, zone);
  return leagues.all(gateway, `${zone}/`).map(([, league]) => live(gateway, league));
}

/** The league that a player belongs to, or a refusal. */
export function ownLeague(player: Player): League {
  const { izoneid = 0, ileagueid = 0 } = selfOf(player).stleaguedata ?? {};
  if (!ileagueid) fail('RET_USER_NOT_IN_LEAGUE');
  const league = leagueById(player.gateway, izoneid, ileagueid);
  return league ?? fail('RET_LEAGUE_NOT_EXIST');
}

/** Whether somebody is in the player's league. */
export function isMate({ gateway, profile }: Player, key: string): boolean {
  const { izoneid = 0, ileagueid = 0 } = profile.stleagueselfdatadb?.stleaguedata ?? {};
  const league = ileagueid ? leagueById(gateway, izoneid, ileagueid) : undefined;
  return league !== undefined && memberOf(league, key) !== undefined;
}

/** The same for what only the chief and his deputies may do, or the chief alone. */
export function ruledLeague(player: Player, by: readonly number[] = [LEAGUE_KING_PLAYER, LEAGUE_KINGASSIST_PLAYER]): League {
  const league = ownLeague(player);
  if (!by.includes(memberOf(league, player.key)!.itype)) fail('NO_OFFICE');
  return league;
}

// Cards

/** A league as the lists show it to somebody. */
export function cardOfLeague(league: League, { profile }: Player): THotDataInfo {
  const { ileagueid, sleaguename, ileaguelevel, vplayers, sdeclaration, stqasetting } = league.data;
  const { busequickapply = false, iminlv = 0, iminscore = 0, iminviplv = 0 } = stqasetting ?? {};
  // The card has no place for the VIP level: whoever lacks it finds the door closed.
  const isOpen = busequickapply && (profile.stvipdb?.iviplvl ?? 0) >= iminviplv;
  return create(THotDataInfoSchema, {
    suin: String(ileagueid),
    izoneid: league.zone,
    mhotdata: {
      [HOT_DATA_LEAGUE_NAME]: sleaguename,
      [HOT_DATA_LEAGUE_LVL]: String(ileaguelevel),
      [HOT_DATA_LEAGUE_MEMBER_CNT]: String(vplayers.length),
      [HOT_DATA_LEAGUE_NOTE]: sdeclaration,
      [HOT_DATA_LEAGUE_QUICK_APPLY]: [Number(isOpen), iminlv, iminscore].join('_'),
    },
  });
}

/** Adds to somebody's card what they are in the league of whoever asks. */
export function withLeague(asking: Player, card: THotDataInfo): THotDataInfo {
  const { izoneid = 0, ileagueid = 0 } = asking.profile.stleagueselfdatadb?.stleaguedata ?? {};
  const own = ileagueid ? leagueById(asking.gateway, izoneid, ileagueid) : undefined;
  const key = keyOf(card);
  const league = own && memberOf(own, key) ? own : leaguesOf(asking.gateway, card.izoneid).find((each) => memberOf(each, key));
  const member = league && memberOf(league, key);
  if (!member) return card;
  const merits = league.merits[key] ?? { building: 0, fate: 0 };
  const { building, fate } = merits;
  const drawn = key === asking.key ? lastDraw(asking, merits).drawn : (merits.drawn ?? 0);
  Object.assign(card.mhotdata, {
    [HOT_DATA_LEAGUE_NAME]: league.data.sleaguename,
    [HOT_DATA_LEAGUE_POSITION]: String(member.itype),
    [HOT_DATA_LEAGUE_BUILDING_NUMS]: String(building),
    [HOT_DATA_LEAGUE_FATE_VAL]: String(fate),
    [HOT_DATA_CORNUCOPIA_WANTED_NUMS]: isToday(drawn, asking.now) ? '0' : '1',
    [HOT_DATA_CORNUCOPIA_WANTED_TIME]: String(drawn),
  });
  return card;
}

// The neighbours' leagues

/** The level from which each of a zone's leagues lets in whoever comes; 0 when they want to be asked. */
const doors = [0, 40, 0, 15, 25, 15, 0] as const;
const greetings = [
  '今天谁来晚了，谁讲故事。',
  '灯油见底了，路过的添一勺。',
  '昨晚赢了，碗还没洗。',
  '新来的先坐，椅子挑稳的那张。',
  '灯冢门口别吹口哨，它们会跟着哼。',
] as const;

/** Of all neighbours so many stay free, for the leagues of players. */
const FREE = 16;
/** Seconds that neighbours think about an application. */
const DECIDES = 90;
/** What a neighbour brings in on a day. */
const oilOf = (random: Random): number => 12 + Math.floor(25 * random());
const LONGEST_CATCH_UP = 400;

const settled = records<{ since: number }>('leagues-settled');

/** The leagues that were there before the first player came. */
function settle(gateway: Gateway, zone: number): void {
  if (settled.get(gateway, zone)) return;
  settled.put(gateway, zone, { since: gateway.now() });
  const people = neighbours(zone, gateway.day);
  if (!people.length) return;
  const random = randomFrom(seedOf('leagues', zone));
  const made = housesOf(zone).map(([name, declaration], i) => {
    const level = doors[i];
    const league = newLeague(gateway, zone, name);
    league.data.sdeclaration = declaration;
    league.data.sannouncement = pick(greetings, random);
    Object.assign(league.data.stqasetting!, { busequickapply: level > 0, iminlv: level });
    // They have been at it for some weeks.
    league.day -= 4 + Math.floor(56 * random());
    return league;
  });
  for (const [i, person] of people.slice(0, people.length - FREE).entries()) {
    const league = made[i < made.length ? i : Math.floor(made.length * random() ** 1.4)];
    const post = i < made.length ? LEAGUE_KING_PLAYER : i < 2 * made.length ? LEAGUE_KINGASSIST_PLAYER : LEAGUE_NORMAL_PLAYER;
    if (!isFull(league)) enrol(league, zone, person.uin, post, gateway.now() - DAY * Math.floor(30 * random()));
  }
}

/** Lets the neighbours in a league live up to today: they bring oil, build where one of them rules, and knock at its door. */
function live(gateway: Gateway, league: League): League {
  const today = dayOf(gateway.now());
  if (league.day >= today) return league;
  const random = randomFrom(seedOf(league.zone, league.data.ileagueid, league.day));
  for (let day = Math.max(league.day, today - LONGEST_CATCH_UP) + 1; day <= today; day++) {
    for (const member of league.data.vplayers)
      if (findNeighbour(gateway, member.izoneid, member.suin)) bring(league, keyOf(member), oilOf(random));
    if (isRuledByNeighbours(gateway, league)) build(league);
    else knock(gateway, league, random, dayStart(day));
  }
  league.day = today;
  return league;
}

/** `hours` are the full hours since somebody last looked at the league. */
type Outing = (gateway: Gateway, league: League, hours: readonly number[]) => void;
const outings: Outing[] = [];
/** In hours: beyond a week the neighbours' hunts aren't made up for. */
const LONGEST_OUTING = 7 * 24;

/** Registers what a league lives through by the hour: what appears there, and what the neighbours in it do about it. */
export const everyHour = (outing: Outing): void => void outings.push(outing);

function goOut(gateway: Gateway, league: League): League {
  const now = Math.floor(gateway.now() / HOUR);
  const { hour = 0 } = league;
  // What comes late finds the league further on.
  if (now < hour) return league;
  const from = Math.max(hour, now - LONGEST_OUTING);
  const hours = Array.from({ length: now - from }, (_, i) => (from + 1 + i) * HOUR);
  league.hour = now;
  for (const outing of outings) outing(gateway, league, hours);
  return league;
}

/** Somebody adds to the oil from which a league builds. */
export function bring(league: League, key: string, oil: number): void {
  meritsOf(league, key).building += oil;
  league.data.ibuildingnums += oil;
}

export const isRuledByNeighbours = (gateway: Gateway, { data }: League): boolean =>
  data.vplayers.every(
    ({ itype, izoneid, suin }) => itype === LEAGUE_NORMAL_PLAYER || findNeighbour(gateway, izoneid, suin) !== undefined,
  );

/** What the next level of a building costs; 0 at the highest. */
export const priceOf = (building: number, level: number): number =>
  byKey('t_league_base').has(level + 1)
    ? num(
        rowsWith('t_league_building', 'building_type', building).find((row) => num(row.building_lv) === level)
          ?.cost_building_nums,
      )
    : 0;

/** A building rises by one level; the league is as high as its hall. */
export function raise(league: League, building: number): void {
  const built = league.data.mbuildings[building];
  built.icurrlevel++;
  built.ilastupgradetime = 0;
  if (building === LEAGUE_MAINCITY_BUILDING) league.data.ileaguelevel = built.icurrlevel;
}

/** Neighbours in office build the lowest building as soon as there is oil for it. */
function build(league: League): void {
  const lowest = buildings.toSorted((a, b) => levelOf(league, a) - levelOf(league, b))[0];
  const price = priceOf(lowest, levelOf(league, lowest));
  if (!price || price > league.data.ibuildingnums) return;
  league.data.ibuildingnums -= price;
  raise(league, lowest);
}

const isHoused = (gateway: Gateway, person: Neighbour): boolean =>
  leagues
    .all(gateway, `${person.zone}/`)
    .some(([, league]) => memberOf(league, keyOf({ izoneid: person.zone, suin: person.uin })));

const WAITING = 6;

/** Neighbours without a league ask a player's, or walk in where the door stands open. */
function knock(gateway: Gateway, league: League, random: Random, moment: number): void {
  const { data, zone } = league;
  if (isFull(league) || data.idismisstime) return;
  const asked = new Set(data.vapplyplayers.map(keyOf));
  const free = neighbours(zone, gateway.day).filter(
    (person) => !asked.has(keyOf({ izoneid: zone, suin: person.uin })) && !isHoused(gateway, person),
  );
  for (let i = 0; i < 2 && free.length; i++) {
    const [person] = free.splice(Math.floor(free.length * random()), 1);
    const application = { izoneid: zone, suin: person!.uin, iapplytime: Math.min(gateway.now(), moment + 5 * HOUR) };
    if (meets(league, person!.level, person!.power))
      enrol(league, zone, person!.uin, LEAGUE_NORMAL_PLAYER, application.iapplytime);
    else if (data.vapplyplayers.length < WAITING) data.vapplyplayers.push(create(TLeagueApplyDbSchema, application));
  }
}

/** Whether somebody may walk in without asking. */
export function meets({ data }: League, level: number, power: number, vip = 0): boolean {
  const { busequickapply = false, iminlv = 0, iminscore = 0, iminviplv = 0 } = data.stqasetting ?? {};
  return busequickapply && level >= iminlv && power >= iminscore && vip >= iminviplv;
}

/** Neighbours in office take in whoever asked, when there is room. */
const decide = alarm('leagues/decide', (gateway, value: string) => {
  const [id = '', key = ''] = value.split('>');
  const league = leagues.get(gateway, id);
  const player = gateway.playerByKey(key);
  if (!league || !player || !isRuledByNeighbours(gateway, league)) return;
  if (!league.data.vapplyplayers.some((applicant) => keyOf(applicant) === key)) return;
  if (hasLeague(player) || isFull(league)) return;
  join(league, player);
});

/** An officer's word on an application. Whoever isn't on the list any more has found a league, this one or another. */
export function answer(gateway: Gateway, league: League, key: string, agree: boolean): void {
  const { data } = league;
  const applicant =
    data.vapplyplayers.find((each) => keyOf(each) === key) ??
    fail('RET_LEAGUE_APPLYER_IN_OTHER', { vapplyplayers: data.vapplyplayers, vleagueplayers: data.vplayers });
  if (agree && isFull(league)) fail('OWN_LEAGUE_FULL');
  data.vapplyplayers = data.vapplyplayers.filter((each) => each !== applicant);
  const player = gateway.playerByKey(key);
  if (player) {
    const self = selfOf(player);
    const isThis = isKeyOf(league);
    self.vapplyrealleagues = self.vapplyrealleagues.filter((each) => !isThis(each));
    if (agree) join(league, player);
  } else if (agree) {
    withdraw(gateway, key);
    enrol(league, applicant.izoneid, applicant.suin, LEAGUE_NORMAL_PLAYER, gateway.now());
  }
}
