import {
  CAVE_SPRING_ENEMY_RECORD,
  CHAMPION_CHG_TYPE_INHERIT_RANK,
  CHAMPION_CHG_TYPE_RANK_CHG,
  CHAMPION_CHG_TYPE_SCORE_CHG,
  CHAMPIONSHIPS_PK_BUY_TIMES,
  COMMCONF_CHAMPIONSHIPS_BUY_CHALLENGE_TIMES,
  COMMCONF_CHAMPIONSHIPS_OPEN_LVL,
  clone,
  create,
  HOT_DATA_CHAMPIONSHIPS_DEFEND_SCORE,
  HOT_DATA_FIGHT_SCORE,
  HOT_DATA_NICK,
  ITEMID_CHAMPIONSHIPS_PK,
  ITEMID_SHELL_MONEY,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK,
  PK_RET_FAIL,
  PK_RET_WIN,
  TChampionShipsExtDbSchema,
  TChampionShipsExtInfoSchema,
  type TChampionShipsOpponent,
  TChampionShipsOpponentSchema,
  type TChampionShipsPkParamIn,
  type TChampionShipsRoleDb,
  TChampionShipsRoleDbSchema,
  type THotDataInfo,
} from '../../src/proto';
import { battle } from '../battle/battle';
import { teamOfNeighbour } from '../battle/fighter';
import { commands, fail } from '../commands';
import { CHAMPIONSHIP_DAYS, grades, LEGENDARY } from '../conf/championships';
import { commonNumber } from '../conf/common';
import { risingPrice } from '../conf/shops';
import {
  champion,
  closeSeason,
  entrants,
  GUARDS,
  gradeFor,
  keepScore,
  LEGEND,
  LEGENDS,
  leastScore,
  legendsOf,
  live,
  MASTER,
  REACH,
  seasonAt,
  takePlace,
} from '../contests/championships';
import type { Gateway } from '../gateway';
import { everyMorning } from '../player/daily';
import { Deed, did, hasWon } from '../player/deeds';
import { whenOver } from '../player/endings';
import { send } from '../player/letters';
import type { Player } from '../player/player';
import { powerOf as strengthOf } from '../player/roster';
import { DAY, HOUR, SEASONS_BEGAN } from '../store/clock';
import { everyDay } from '../store/schedule';
import { num } from '../store/tables';
import { duel, equalsOf, guardsFor, seedFor } from '../world/duels';
import { cardByKey, keyOf, type Neighbour } from '../world/people';

const FIGHTS = 5;
const MOST_TICKETS = 20;
/** How strong the three are whom a player is offered, as parts of his own strength. */
const EQUALS = [1.05, 0.99, 0.94];
/** Opponents are drawn from so many who stand nearest, and those who come at night from so many. */
const [NEAR, NEXT] = [120, 14];
/** By strength of the three, from the hardest: what a victory brings and a defeat costs. Beginners lose nothing. */
const stakes = [
  [50, 5],
  [40, 10],
  [30, 15],
] as const;
/** How many points of difference change the stake by one; by how much it changes at most; and the least stake. */
const [STEP, MOST, LEAST] = [12, 25, 5];
const BEGINNERS = 3;
/** For whoever was attacked. */
const [HELD, LOST] = [10, 10];
const ATTACKERS = 2;
const REMEMBERED = 20;

// The player's part in it

const isSignedIn = (role: TChampionShipsRoleDb, now: number): boolean => role.iseasonendtime === seasonAt(now).end;

/** A new season begins a few grades below where the last one has ended. */
function signIn(role: TChampionShipsRoleDb, now: number): void {
  const grade = grades[role.igradelvl - 1]?.iinheritgradelvl ?? 1;
  Object.assign(role, { igradelvl: grade, igradelvlold: grade, itotalscore: leastScore(grade) });
  Object.assign(role, { ifreetimes: FIGHTS, ipaytimes: 0, irankidx: 0, vmatchinfo: [], iseasonendtime: seasonAt(now).end });
  // The awards of the grades below count as collected.
  role.mgradeawardstatus = Object.fromEntries(grades.slice(0, grade).map(({ igradelvl }) => [igradelvl, now]));
  role.mgradeawardstatus[grade] = 0;
}

/** The player's record as things stand now: legends may have lost their place since he looked. */
function roleOf(player: Player): TChampionShipsRoleDb {
  const { gateway, key, now } = player;
  const role = player.record(TChampionShipsRoleDbSchema);
  if (!isSignedIn(role, now)) signIn(role, now);
  role.igroupid = seasonAt(now).id;
  keepScore(gateway, key, role.itotalscore);
  role.irankidx = legendsOf(gateway).indexOf(key) + 1;
  const grade = role.irankidx ? LEGEND : gradeFor(role.itotalscore);
  if (grade === role.igradelvl) return role;
  // `igradelvlold` stays the grade that the client knows, however many changes it hasn't been told of.
  role.igradelvl = grade;
  for (const { igradelvl } of grades.slice(0, grade)) role.mgradeawardstatus[igradelvl] ??= 0;
  return role;
}

/** The record as it travels; a change of grade is told once. */
function told(player: Player): TChampionShipsRoleDb {
  const role = roleOf(player);
  const copy = clone(TChampionShipsRoleDbSchema, role);
  role.igradelvlold = role.igradelvl;
  return copy;
}

function enter(player: Player): TChampionShipsRoleDb {
  if (player.level < commonNumber(COMMCONF_CHAMPIONSHIPS_OPEN_LVL)) fail('LEVEL_TOO_LOW');
  return roleOf(player);
}
/** The same where fights are about to begin: some grades wait until enough have signed in. */
function ready(player: Player): TChampionShipsRoleDb {
  const role = enter(player);
  if (entrants(player.gateway).length < grades[role.igradelvl - 1].iunlocknum) fail('RET_CHAMPIONSHIPS_MIN_PLAYER_LIMIT');
  return role;
}

// Opponents

function cardOf(gateway: Gateway, key: string): THotDataInfo | undefined {
  const card = cardByKey(gateway, key);
  if (card) card.mhotdata[HOT_DATA_CHAMPIONSHIPS_DEFEND_SCORE] ??= card.mhotdata[HOT_DATA_FIGHT_SCORE] ?? '';
  return card;
}
const powerOf = (card: THotDataInfo): number => num(card.mhotdata[HOT_DATA_CHAMPIONSHIPS_DEFEND_SCORE]);

/**
 * Three who stand about where the player does and whom he hasn't just been offered, the strongest first; for a master, one of
 * the last legends is among them.
 */
function match(player: Player, role: TChampionShipsRoleDb): { card: THotDataInfo; opponent: TChampionShipsOpponent }[] {
  const { gateway, key, random } = player;
  const order = legendsOf(gateway);
  const others = new Set([key, ...order, ...role.vmatchinfo.map(keyOf)]);
  const near = entrants(gateway)
    .filter((entrant) => !others.has(entrant.key))
    .map((entrant) => ({ ...entrant, distance: Math.abs(entrant.score - role.itotalscore) }))
    .sort((a, b) => a.distance - b.distance)
    .slice(0, NEAR);
  const drawn = near.flatMap(({ key, score }) => {
    const card = cardOf(gateway, key);
    return card ? { card, power: powerOf(card), score } : [];
  });
  const found = equalsOf(strengthOf(player), drawn, EQUALS, random).sort((a, b) => b.power - a.power);
  const place = order.length - Math.floor(random() * Math.min(EQUALS.length, order.length));
  const legend = role.igradelvl === MASTER && order[place - 1] ? cardOf(gateway, order[place - 1]) : undefined;
  if (legend) found[0] = { card: legend, power: 0, score: role.itotalscore };
  return found.map(({ card, score }, i) => {
    const [win, fail] = stakes[i];
    const above = Math.max(-MOST, Math.min(MOST, Math.round((score - role.itotalscore) / STEP)));
    const [iwinscore, ifailscore] = [Math.max(LEAST, win + above), Math.max(LEAST, fail - above)];
    const rank = card === legend ? { igradelvl: LEGEND, irankidx: place } : { igradelvl: Math.min(MASTER, role.igradelvl) };
    const { izoneid, suin } = card;
    return { card, opponent: create(TChampionShipsOpponentSchema, { izoneid, suin, iwinscore, ifailscore, ...rank }) };
  });
}

// Fights

interface Outcome {
  readonly won: boolean;
  readonly change: number;
  readonly type: number;
  /** The grade before it. */
  readonly before: number;
}
function note(
  player: Player,
  list: 'vpkinfo' | 'venemyinfo',
  other: string,
  { won, change, type, before }: Outcome,
  time: number,
) {
  const [zone, suin] = other.split('_');
  const fight = create(TChampionShipsExtInfoSchema, {
    ...{ izoneid: num(zone), suin, itime: time, ichgscore: change, ichgtype: type, shpkret: won ? PK_RET_WIN : PK_RET_FAIL },
    ...{ igradelvlold: before, igradelvlnew: player.record(TChampionShipsRoleDbSchema).igradelvl },
  });
  const history = player.record(TChampionShipsExtDbSchema);
  history[list] = [fight, ...history[list]].slice(0, REMEMBERED);
}

const addScore = (role: TChampionShipsRoleDb, change: number): number => {
  const before = role.itotalscore;
  role.itotalscore = Math.max(role.igradelvl > BEGINNERS ? 0 : leastScore(role.igradelvl), before + change);
  return role.itotalscore - before;
};

/** Somebody has been attacked while he was away, over his score or his place among the legends. */
function defend(player: Player, attacker: string, held: boolean, lostPlaces: number | null, time: number): void {
  const role = player.record(TChampionShipsRoleDbSchema);
  if (!isSignedIn(role, time)) return;
  const before = role.igradelvl;
  const change = lostPlaces === null ? addScore(role, held ? HELD : -LOST) : held ? 0 : -lostPlaces;
  const type = lostPlaces === null ? CHAMPION_CHG_TYPE_SCORE_CHG : CHAMPION_CHG_TYPE_RANK_CHG;
  roleOf(player);
  note(player, 'venemyinfo', attacker, { won: held, change, type, before }, time);
}

/** Whether a neighbour beats those whom a player has left behind. */
function beats(person: Neighbour, player: Player): boolean {
  return battle(guardsFor(player, GUARDS), teamOfNeighbour(person), seedFor(player)).shpkret !== PK_RET_WIN;
}

/** The neighbours among the legends live up to now, and some meet players there. */
function liveOn(gateway: Gateway): void {
  const attacked: (() => void)[] = [];
  live(gateway, ({ challenger, key, time, distance }) => {
    const player = gateway.playerByKey(key);
    if (!player) return true;
    const won = beats(challenger, player);
    attacked.push(() => defend(player, `${challenger.zone}_${challenger.uin}`, !won, distance, time));
    return won;
  });
  // Those who were attacked get their records only now, when all places are final.
  for (const tell of attacked) tell();
}

everyMorning((player) => {
  const { gateway, now, key, random } = player;
  const role = player.record(TChampionShipsRoleDbSchema);
  if (!isSignedIn(role, now)) return;
  Object.assign(role, { ifreetimes: Math.max(role.ifreetimes, FIGHTS), ipaytimes: 0, ilastrefreshtime: now });
  if (roleOf(player).igradelvl === LEGEND) return;
  const near = entrants(gateway)
    .flatMap(({ person, score }) => (person ? { person, distance: Math.abs(score - role.itotalscore) } : []))
    .sort((a, b) => a.distance - b.distance);
  for (let i = 1; i <= ATTACKERS; i++) {
    const { person } = near[Math.floor(random() * Math.min(NEXT, near.length))] ?? {};
    if (person && `${person.zone}_${person.uin}` !== key)
      defend(player, `${person.zone}_${person.uin}`, !beats(person, player), null, now - Math.floor(random() * 6 * HOUR));
  }
});

everyDay('03:59', 'championships/night', liveOn);

/** Awards for the grades that the player has reached. */
whenOver('七国会演', (player) => {
  const role = player.record(TChampionShipsRoleDbSchema);
  if (isSignedIn(role, player.now)) return [];
  const left = grades.filter(({ igradelvl }) => role.mgradeawardstatus[igradelvl] === 0);
  for (const { igradelvl } of left) role.mgradeawardstatus[igradelvl] = player.now;
  return left.flatMap(({ vgradeaward }) => vgradeaward.map(({ iawardid, iawardnums }) => [iawardid, iawardnums] as const));
});

/** Whom the player may fight: somebody who was offered to him, or, by his place, a legend in his reach. */
function rivalOf(
  player: Player,
  role: TChampionShipsRoleDb,
  { ipkzoneid, spkuin, imyrankidx, ipkrankidx }: TChampionShipsPkParamIn,
): { other: string; place: number; offered: TChampionShipsOpponent | undefined } {
  const other = `${ipkzoneid}_${spkuin}`;
  const offered = role.vmatchinfo.find((opponent) => keyOf(opponent) === other);
  const place = ipkrankidx || (offered?.irankidx ?? 0);
  // Somebody has moved since the player looked.
  const hasMoved = legendsOf(player.gateway)[place - 1] !== other || (ipkrankidx && role.irankidx !== imyrankidx);
  if (place && hasMoved) fail('RET_CHAMPIONSHIPS_RANK_CHG');
  const isInReach = place < role.irankidx && place >= role.irankidx - REACH;
  if (ipkrankidx ? !isInReach : !offered) fail('RET_INVALIDPARAM');
  return { other, place, offered };
}

/** Whoever has signed in gets what his grade is worth, the legends something on top. */
everyDay('04:00', 'championships/season', (gateway, moment) => {
  if (seasonAt(moment).begin !== moment) return;
  for (const { key, grade } of closeSeason(gateway, seasonAt(moment - 1))) {
    const player = gateway.playerByKey(key);
    if (!player) continue;
    const values = { grade: grades[grade - 1].igradename };
    send(player, LEGENDARY + grade, values);
    if (grade === LEGEND) send(player, LEGENDARY, values);
    player.record(TChampionShipsRoleDbSchema).igradelvl = grade;
  }
});

commands({
  CMD_CHAMPIONSHIPS_INFO(player) {
    enter(player);
    liveOn(player.gateway);
    return { stchampionshipsroledb: told(player), igradenums: entrants(player.gateway).length, bopengrade: true };
  },

  CMD_CHAMPIONSHIPS_REFRESH(player) {
    const role = ready(player);
    const matched = match(player, role);
    role.vmatchinfo = matched.map(({ opponent }) => opponent);
    const vstmatchinfo = matched.map(({ card, opponent: { iwinscore, igradelvl, irankidx } }) => ({
      ...{ stpashotdatainfo: card, iscore: iwinscore, igradelvl, irankidx },
    }));
    return { vstmatchinfo, stchampionshipsroledb: told(player) };
  },

  CMD_CHAMPIONSHIPS_PK(player, request) {
    const role = ready(player);
    const { gateway, key, now } = player;
    const { ipktype, ipkzoneid: zone, spkuin: uin } = request;
    const { other, place, offered } = rivalOf(player, role, request);
    if (role.ifreetimes > 0) role.ifreetimes--;
    else player.charge(ITEMID_CHAMPIONSHIPS_PK);
    const attackers = [LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK];
    const stpkreport = duel(player, attackers, { zone, uin, lineUps: GUARDS });
    const won = hasWon(player, stpkreport);
    if (won) did(player, Deed.championship);
    const before = role.igradelvl;
    let change = 0;
    if (!place) change = addScore(role, won ? offered!.iwinscore : -(before > BEGINNERS ? offered!.ifailscore : 0));
    else if (won) {
      change = (role.irankidx || LEGENDS + 1) - place;
      takePlace(legendsOf(gateway), key, place);
    }
    role.vmatchinfo = [];
    const igradelvlnew = roleOf(player).igradelvl;
    const asMaster = place > 0 && before < LEGEND;
    const type = place ? (asMaster ? CHAMPION_CHG_TYPE_INHERIT_RANK : CHAMPION_CHG_TYPE_RANK_CHG) : CHAMPION_CHG_TYPE_SCORE_CHG;
    note(player, 'vpkinfo', other, { won, change, type, before }, now);
    const defender = gateway.playerByKey(other);
    if (defender) defend(defender, key, !won, place ? (asMaster ? 1 : change) : null, now);
    const cards = { stinihotdatainfo: cardOf(gateway, key), stpashotdatainfo: cardOf(gateway, other) };
    const iiniscore = place ? 0 : change;
    return {
      stpkinfo: { ipktype, stpkreport, iiniscore, iinicurscore: role.itotalscore, ...cards, igradelvlold: before, igradelvlnew },
      stchampionshipsroledb: told(player),
    };
  },

  CMD_CHAMPIONSHIPS_RECORD(player, { igettype }) {
    enter(player);
    const { vpkinfo, venemyinfo } = player.record(TChampionShipsExtDbSchema);
    const fights = igettype === CAVE_SPRING_ENEMY_RECORD ? venemyinfo : vpkinfo;
    return {
      vinfolist: fights.map(({ itime, ichgscore, shpkret, igradelvlold, igradelvlnew, ichgtype, ...who }) => {
        const stpashotdatainfo = cardOf(player.gateway, keyOf(who));
        return { stpashotdatainfo, itime, ichgscore, shpkret, igradelvlold, igradelvlnew, ichgtype };
      }),
    };
  },

  CMD_CHAMPIONSHIPS_BUY_PK(player, { itimes }) {
    const role = enter(player);
    if (itimes < 1) fail('RET_INVALIDPARAM');
    if (player.count(ITEMID_CHAMPIONSHIPS_PK) + itimes > MOST_TICKETS) fail('FULL');
    if (role.ipaytimes + itimes > commonNumber(COMMCONF_CHAMPIONSHIPS_BUY_CHALLENGE_TIMES)) fail('LIMIT_REACHED');
    for (let i = 0; i < itimes; i++)
      player.charge(ITEMID_SHELL_MONEY, risingPrice(CHAMPIONSHIPS_PK_BUY_TIMES, role.ipaytimes++) ?? fail('LIMIT_REACHED'));
    player.award(ITEMID_CHAMPIONSHIPS_PK, itimes);
    return { stchampionshipsroledb: told(player) };
  },

  CMD_CHAMPIONSHIPS_GET_GRADE_AWARD(player, { igradelvl }) {
    const { mgradeawardstatus: taken } = enter(player);
    const status = taken[igradelvl] ?? fail('RET_INVALIDPARAM');
    if (status) fail('ALREADY_TAKEN');
    taken[igradelvl] = player.now;
    for (const { iawardid, iawardnums } of grades[igradelvl - 1].vgradeaward) player.award(iawardid, iawardnums);
    return { stchampionshipsroledb: told(player) };
  },

  CMD_CHAMPION_GET_SEASON({ gateway }) {
    const { begin, end } = seasonAt(gateway.now());
    const best = champion(gateway);
    return {
      iseasonno: Math.floor((begin - SEASONS_BEGAN) / (CHAMPIONSHIP_DAYS * DAY)) + 1,
      istarttime: begin,
      iendtime: end,
      inextstarttime: end + 1,
      slasttop: best && cardByKey(gateway, best)?.mhotdata[HOT_DATA_NICK],
      igamers: entrants(gateway).length,
    };
  },
});
