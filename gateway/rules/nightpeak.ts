/*
 * Runs the night peak: choosing a champion, fighting, buying fights, collecting awards and closing
 * the season. A command first calls enter, which creates the record or brings it up to date and
 * draws foes if their number is wrong, and most end with told, which turns the record into a
 * reply. A fight looks up the foe with champion, lets battle decide, and passes the result to
 * climb or, within a bout, to fightBout. State lives in entrants, shared with the contest's
 * module, and in fame, which keeps the best of finished seasons. The task at 04:00 ranks and pays
 * everybody before it replaces their roles.
 */
import {
  AWARD_GET_STATUS_COMPLETED,
  AWARD_GET_STATUS_INIT,
  AWARD_GET_STATUS_OVER,
  COMMCONF_NIGHT_PEAK_OPEN_LVL,
  COMMCONF_NIGHT_PEAK_SEASON_ATTR,
  COMMCONF_NIGHT_PEAK_WORSHIP_AWARD,
  create,
  HOT_DATA_BEAUTY_HEAD_PIC,
  HOT_DATA_GRADE_LVL,
  HOT_DATA_HEAD_PIC,
  HOT_DATA_NIGHT_PEAK_WIN_STATUS,
  ITEMID_NIGHT_PEAK,
  ITEMID_SHELL_MONEY,
  NIGHT_PEAK_PK_TIMES,
  NIGHT_PEAK_WIN_STATUS_FAIL,
  NIGHT_PEAK_WIN_STATUS_INIT,
  NIGHT_PEAK_WIN_STATUS_WIN,
  PK_RET_FAIL,
  PK_RET_NOTOVER,
  PK_RET_WIN,
  SCORE_RANK_ALTAR,
  SCORE_RANK_WINNING_STREAK,
  type THotDataInfo,
  type TNightPeakRoleInfo,
  TNightPeakRoleInfoSchema,
} from '../../src/proto';
import { battle } from '../battle/battle';
import { type Fighter, fighterOf, type Team, teamOfNeighbour } from '../battle/fighter';
import { commands, fail } from '../commands';
import { commonFields, commonNumber, commonText } from '../conf/common';
import { nightPeak, nightPeakGift, nightPeakGrades } from '../conf/nightpeak';
import { priceOfMore } from '../conf/shops';
import {
  ALTAR,
  climb,
  countStreak,
  type Entrant,
  entrants,
  isInBout,
  rivalsIn,
  seasonAt,
  settleBout,
} from '../contests/nightpeak';
import type { Gateway } from '../gateway';
import { Deed, did, hasWon } from '../player/deeds';
import { A_DAY, sendLeft, whenOver } from '../player/endings';
import { send } from '../player/letters';
import type { Player } from '../player/player';
import { inForm } from '../player/roster';
import { type Bonus, raised } from '../player/strength';
import { DAY, isToday, midnightAfter } from '../store/clock';
import { randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { everyDay } from '../store/schedule';
import { list } from '../store/tables';
import { apart, seedFor } from '../world/duels';
import { beautyOfNeighbour, cardByKey, findNeighbour } from '../world/people';
import { ordered } from '../world/standings';

/** The night peak: one against one by lantern light, up the grades to the altar. */

const FREE_FIGHTS = 8;
/** The most fights in a bout, and how many won or lost fights decide it. */
const [BOUT, DECIDED] = [5, 3];
/** How strong the opponent should be, compared with the player: stronger after wins in a row, and at higher grades. */
const want = ({ icurwinmax: streak, igradelvl }: TNightPeakRoleInfo): number =>
  (0.8 + 0.05 * Math.min(5, streak)) * (1 + (0.05 * igradelvl) / ALTAR);

/** The first three of each altar, by season. */
const fame = records<{ cards: THotDataInfo[] }>('nightpeakfame');

const season = ({ gateway }: Player): number => seasonAt(gateway.now());
/**
 * Counts from 1 and starts over at the end: with three entries, number 4 takes the first again.
 * The number must be at least 1 and the list must not be empty.
 */
const inTurn = <T>(from: readonly T[], number: number): T => from[(number - 1) % from.length]!;

// Who stands where

interface Standing {
  readonly who: string;
  readonly score: number;
}

/** Everybody who has reached the altar, the best first. */
function altarOf(gateway: Gateway, number: number, players = entrants.all(gateway)): Standing[] {
  // Neighbours are asked for by season, but players are taken as they stand now, whatever the
  // number says. A finished season must therefore be ranked before its roles are replaced. An
  // empty list of players leaves the neighbours alone.
  const people = [
    ...rivalsIn(gateway, number).map((rival) => [rival.key, rival] as const),
    ...players.map(([key, { role }]) => [key, role] as const),
  ];
  // The sort is stable, so with equal scores neighbours stay ahead of players.
  return people
    .filter(([, { igradelvl }]) => igradelvl >= ALTAR)
    .map(([who, { ialtarscore }]) => ({ who, score: ialtarscore }))
    .sort((a, b) => b.score - a.score);
}
ordered(SCORE_RANK_ALTAR, (gateway) => altarOf(gateway, seasonAt(gateway.now())));
// Unlike the altar, this ranking asks for no grade. It leaves out those whose longest streak is 0.
ordered(SCORE_RANK_WINNING_STREAK, (gateway) =>
  [
    ...rivalsIn(gateway, seasonAt(gateway.now())).map(({ key, iwinmax }) => ({ who: key, score: iwinmax })),
    ...entrants.all(gateway).map(([who, { role }]) => ({ who, score: role.iwinmax })),
  ]
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score),
);

/**
 * Somebody who isn't on the altar gets 0, because findIndex gives -1.
 */
const placeOf = (player: Player): number =>
  1 + altarOf(player.gateway, season(player)).findIndex(({ who }) => who === player.key);

// The player's own state

const newRole = ({ zone, uin }: { zone: number; uin: string }, igradelvl = 1) =>
  create(TNightPeakRoleInfoSchema, {
    ...{ izoneid: zone, suin: uin, igroupid: nightPeak.igroupid, igradelvl, iseasonawardstatus: AWARD_GET_STATUS_INIT },
    ifreetimes: FREE_FIGHTS,
  });

/** The player's record as it is today. */
function enter(player: Player): Entrant {
  const { gateway, key, now, profile } = player;
  const known = entrants.get(gateway, key);
  const entrant = known ?? entrants.put(gateway, key, { role: newRole(player), general: 0, beauty: 0, fights: 0 });
  const { role } = entrant;
  // The day changes on the first command after it, not by a timer. Code that reads a record
  // without enter may still see yesterday's numbers.
  if (!isToday(role.iclearlasttime, now)) {
    const fresh = { ifreetimes: FREE_FIGHTS, ipaytimes: 0, idaywinnums: 0, idayscore: 0, idaycontinuewinnums: 0 };
    Object.assign(role, { ...fresh, iclearlasttime: now, mdayawardstatus: {} });
    entrant.met = [];
  }
  // An igeneralinsid of 0 finds nothing and stands for no champion. Strength and picture are
  // copied from the general on every visit, so they follow his growth.
  const general = player.login.mallgeneral[role.igeneralinsid];
  // Whoever has sent his champion away chooses another one.
  if (!general) Object.assign(role, { igeneralinsid: 0, ilastselgeneraltime: 0 });
  Object.assign(role, { snick: profile.snick, ipower: general?.iscore ?? 0 });
  Object.assign(entrant, { general: general ? inForm(general.iid, general.shshape) : 0, beauty: general?.ibeautyid ?? 0 });
  // A new record has no foe yet, and a role that has come into a bout needs five instead of one.
  // This must follow the lines above, because draw measures foes against ipower.
  if (role.vmatchinfo.length !== (isInBout(role) ? BOUT : 1)) draw(player, entrant);
  return entrant;
}

/** Boxes of the day, which the season's end closes, too. */
whenOver(A_DAY, ({ gateway, key, now }) => {
  // Reads the record without enter, which would wipe the boxes of the finished day before they
  // could be paid.
  const role = entrants.get(gateway, key)?.role;
  if (!role || isToday(role.iclearlasttime, now)) return [];
  // A 0 marks a box that was earned but not opened, a 1 one that was collected, and a missing
  // entry one that was not earned. Boxes count from 1, hence i + 1.
  const left = nightPeak.vdayaward.filter((_, i) => role.mdayawardstatus[i + 1] === 0);
  // With the map emptied, a second call finds nothing, so no box is paid twice.
  role.mdayawardstatus = {};
  return left.map(({ iawardid, iawardnums }) => [iawardid, iawardnums]);
});

/**
 * The 1 keeps an empty roster from giving minus infinity, which is what Math.max returns without
 * arguments.
 */
const strongest = ({ login }: Player): number => Math.max(1, ...Object.values(login.mallgeneral).map(({ iscore }) => iscore));

/** Finds who comes next: somebody of about the same grade and strength, and rather a player than a neighbour. */
function draw(player: Player, entrant: Entrant): void {
  const { gateway, key: own } = player;
  const { role } = entrant;
  // The seed depends on the player, the season and the fights so far, so drawing again without a
  // fight in between repeats the same random numbers.
  const random = randomFrom(seedOf('nightpeak', own, season(player), entrant.fights));
  // Before a champion is chosen, ipower is 0 and the best general counts instead. For a power of
  // 1000, a streak of five at grade ALTAR asks for 1000 × 1.05 × 1.05 = 1102.5.
  const power = (role.ipower || strongest(player)) * want(role);
  // Smaller is better. One grade of difference weighs 0.05, and chance adds less than 0.1, that
  // is, less than two grades.
  const distance = (grade: number, theirs: number) =>
    Math.abs(grade - role.igradelvl) / 20 + apart(theirs, power) + 0.1 * random();
  // The 0.5 taken off for players is worth ten grades, which is why they are preferred to
  // neighbours. Players without a champion and the player himself are left out.
  const found = [
    ...rivalsIn(gateway, season(player)).map(({ key, igradelvl }) => ({
      key,
      far: distance(igradelvl, champion(gateway, key)?.score ?? 0),
    })),
    ...entrants
      .all(gateway)
      .filter(([key, { general }]) => key !== own && general)
      .map(([key, { role }]) => ({ key, far: distance(role.igradelvl, role.ipower) - 0.5 })),
  ];
  // The foes who are leaving are noted before the candidates are filtered, so they can't be drawn
  // again today. This includes those of a decided bout who were never fought.
  entrant.met = [...(entrant.met ?? []), ...role.vmatchinfo];
  const met = new Set(entrant.met);
  const next = found.filter(({ key }) => !met.has(key)).sort((a, b) => a.far - b.far);
  role.vmatchinfo = next.slice(0, isInBout(role) ? BOUT : 1).map(({ key }) => key);
  // Both lists belong together by position: the status at i is that of the foe at i. They must
  // always be replaced together.
  role.vmatchwinstatus = role.vmatchinfo.map(() => NIGHT_PEAK_WIN_STATUS_INIT);
}

/** A card with the one who fights for them here, and the beauty beside. */
function cardOf(gateway: Gateway, key: string, grade: number, status = NIGHT_PEAK_WIN_STATUS_INIT): THotDataInfo | undefined {
  const card = cardByKey(gateway, key);
  if (!card) return undefined;
  const person = findNeighbour(gateway, card.izoneid, card.suin);
  const entrant = entrants.get(gateway, key);
  // A player without a champion has general 0, and the || then keeps the picture that the card
  // came with.
  Object.assign(card.mhotdata, {
    [HOT_DATA_HEAD_PIC]: String(entrant?.general || card.mhotdata[HOT_DATA_HEAD_PIC]),
    [HOT_DATA_BEAUTY_HEAD_PIC]: String(person ? beautyOfNeighbour(person) : (entrant?.beauty ?? 0)),
    [HOT_DATA_GRADE_LVL]: String(grade),
    [HOT_DATA_NIGHT_PEAK_WIN_STATUS]: String(status),
  });
  return card;
}

/** How things stand, for every reply. */
function told(player: Player, entrant: Entrant) {
  const { gateway } = player;
  const { role } = entrant;
  // Written into the record before it goes out, so irankno is only up to date after told has run.
  role.irankno = role.igradelvl >= ALTAR ? placeOf(player) : 0;
  const grades = new Map(rivalsIn(gateway, season(player)).map(({ key, igradelvl }) => [key, igradelvl]));
  // The grade comes from the neighbours, then from a player's record, and is otherwise 1. Foes
  // without a card are skipped, so the reply can be shorter than role.vmatchinfo and positions in
  // it needn't match.
  const vmatchinfo = role.vmatchinfo.flatMap((key, i) => {
    const grade = grades.get(key) ?? entrants.get(gateway, key)?.role.igradelvl ?? 1;
    return cardOf(gateway, key, grade, role.vmatchwinstatus[i]) ?? [];
  });
  return { stroleinfo: role, vmatchinfo };
}

// Fights

/** What the season gives to generals of its element. */
function favoured(fighter: Fighter, number: number): Fighter {
  // The fields are the element followed by two pairs for the bonuses. An element of 0 favours
  // everybody.
  const [element = 0, ...rest] = inTurn(commonFields(COMMCONF_NIGHT_PEAK_SEASON_ATTR), number).map(Number);
  if (element && fighter.element !== element) return fighter;
  const [first = 0, rate = 0, second = 0, more = 0] = rest;
  const bonuses: Bonus[] = [
    [first, rate],
    [second, more],
  ];
  // A new fighter is returned instead of changing the given one, so the season's bonus doesn't
  // reach the player's own generals.
  return { ...fighter, attributes: raised(fighter.attributes, bonuses) };
}

/**
 * Finds who fights for a key, both to measure strength in draw and to stand on the stage. The
 * result is undefined if nobody has the key or the player owns no general.
 */
function champion(gateway: Gateway, key: string): Fighter | undefined {
  const [zone = '', uin = ''] = key.split('_');
  const person = findNeighbour(gateway, Number(zone), uin);
  if (person) return teamOfNeighbour(person).fighters[0];
  const player = gateway.playerByKey(key);
  if (!player) return undefined;
  const { mallgeneral } = player.login;
  // If the chosen champion has left the player, his best general fights instead.
  const [best] = Object.values(mallgeneral).sort((a, b) => b.iscore - a.iscore);
  const general = mallgeneral[entrants.get(gateway, key)?.role.igeneralinsid ?? 0] ?? best;
  return general && fighterOf(player, general);
}

/** The hours at which lanterns are lit. */
function isOpen(now: number): boolean {
  // The midnight after now, less a day, is the one before it, so this is the time since midnight.
  // Each opening includes its first moment and excludes its last.
  const second = now - midnightAfter(now) + DAY;
  const { ifirstbegintime, ifirstendtime, isecondbegintime, isecondendtime } = nightPeak;
  return (ifirstbegintime <= second && second < ifirstendtime) || (isecondbegintime <= second && second < isecondendtime);
}

/** Counts a victory for everything that is paid by victories. */
function countWin({ role }: Entrant): void {
  role.iwinnums++;
  role.idaywinnums++;
  // Every box within reach is opened, but ??= leaves an existing entry alone, so a collected box
  // doesn't become collectable again.
  for (const [i, { idaywin }] of nightPeak.vdayaward.entries()) {
    if (role.idaywinnums >= idaywin) role.mdayawardstatus[i + 1] ??= 0;
  }
}
/**
 * Only the initial status can become completed, so an award that was already collected isn't
 * earned a second time in the season.
 */
function countSeason({ role }: Entrant): void {
  const { iseasoncondition1, iseasoncondition2 } = nightPeak;
  const isEarned = role.igradelvl >= iseasoncondition1 && role.iwinnums >= iseasoncondition2;
  if (isEarned && role.iseasonawardstatus === AWARD_GET_STATUS_INIT) role.iseasonawardstatus = AWARD_GET_STATUS_COMPLETED;
}

/** Notes a fight of the bout, and ends it once it is decided. */
function fightBout(role: TNightPeakRoleInfo, at: number, won: boolean): number {
  // A bout doesn't go through climb, so the streak has to be counted here.
  countStreak(role, won);
  role.vmatchwinstatus[at] = won ? NIGHT_PEAK_WIN_STATUS_WIN : NIGHT_PEAK_WIN_STATUS_FAIL;
  // Counts the results equal to this one. After win, loss, win the count is 2 and the bout goes
  // on; another win makes 3 and ends it. Five fights always give one side three.
  if (role.vmatchwinstatus.filter((status) => status === role.vmatchwinstatus[at]).length < DECIDED) return PK_RET_NOTOVER;
  settleBout(role, won);
  return won ? PK_RET_WIN : PK_RET_FAIL;
}

const alone = (fighter: Fighter): Team => ({ fighters: [fighter], formation: { id: 0, level: 1 } });

// The end of a season

const gradeName = (grade: number): string => nightPeakGrades[grade].igradename;

/**
 * Keeps finished cards instead of keys, so later changes to a champion or a grade don't alter the
 * hall of fame. Returns the stored record, from which fameOf reads the cards.
 */
const honour = (gateway: Gateway, number: number, altar: readonly Standing[]) =>
  fame.put(gateway, number, { cards: altar.slice(0, 3).flatMap(({ who }) => cardOf(gateway, who, ALTAR) ?? []) });
/** The best of a finished season. Before anybody here has seen one, the neighbours had their own. */
const fameOf = (gateway: Gateway, number: number): THotDataInfo[] =>
  (fame.get(gateway, number) ?? honour(gateway, number, altarOf(gateway, number, []))).cards;

everyDay('04:00', 'nightpeak/season', (gateway, moment) => {
  // Compares the moment just before the task with the task's own, so the rest runs only on the day
  // when the season number changes.
  const over = seasonAt(moment - 1);
  if (over === seasonAt(moment)) return;
  // Ranked once for everybody before the loop, because the loop replaces the roles and with them
  // the scores.
  const altar = altarOf(gateway, over);
  honour(gateway, over, altar);
  const award = inTurn(nightPeak.vseasonaward, over).iawardid;
  for (const [key, entrant] of entrants.all(gateway)) {
    const { role } = entrant;
    const player = gateway.playerByKey(key);
    // The day's unopened boxes are in the role that is replaced below, so they must be sent first.
    if (player) sendLeft(player);
    const grade = gradeName(role.igradelvl);
    // Those who didn't reach the altar get place 0, which lies below the first rank.
    const place = 1 + altar.findIndex(({ who }) => who === key);
    const band = nightPeak.valtarrankawardcf.find(({ irankmin, irankmax }) => irankmin <= place && place <= irankmax);
    if (player && band) send(player, band.imsggiftid, { grade });
    // An award that was earned and not collected comes by letter.
    if (player && role.iseasonawardstatus === AWARD_GET_STATUS_COMPLETED) send(player, nightPeakGift(award), { grade });
    // The champion and the times of choosing and worshipping carry over, so a new season doesn't
    // allow either twice on one day. Foes don't, so the next visit draws new ones for the
    // inherited grade.
    const { izoneid: zone, suin: uin, igeneralinsid, ilastselgeneraltime, imblasttime } = role;
    const fresh = newRole({ zone, uin }, nightPeakGrades[role.igradelvl].iinheritgradelvl);
    entrant.role = Object.assign(fresh, { igeneralinsid, ilastselgeneraltime, imblasttime });
  }
});

commands({
  CMD_NIGHT_PEAK_GET_ROLE_INFO: (player) => told(player, enter(player)),

  CMD_NIGHT_PEAK_SEL_GENERAL(player, { igeneralinsid }) {
    if (player.level < commonNumber(COMMCONF_NIGHT_PEAK_OPEN_LVL)) fail('LEVEL_TOO_LOW');
    player.general(igeneralinsid);
    const { role } = enter(player);
    // Once a day, except that enter clears this time when the champion has left, so a replacement
    // can be chosen at once.
    if (isToday(role.ilastselgeneraltime, player.now)) fail('ALREADY_TAKEN');
    Object.assign(role, { igeneralinsid, ilastselgeneraltime: player.now });
    // The second enter takes over the strength and picture of the new champion, which the first
    // one couldn't know. The foe already drawn stays.
    return told(player, enter(player));
  },

  CMD_NIGHT_PEAK_PK(player, { ipaszoneid, spasuin }) {
    const { gateway, now } = player;
    const entrant = enter(player);
    const { role } = entrant;
    if (!role.igeneralinsid) fail('RET_INIPKTEAMEMPTY');
    const key = `${ipaszoneid}_${spasuin}`;
    const at = role.vmatchinfo.indexOf(key);
    const foe = at >= 0 ? champion(gateway, key) : undefined;
    // An unknown key gives position -1 and thus no foe, and a status other than 0 means that this
    // foe was already fought in the bout. The refusal carries the current state for the client.
    if (!isOpen(now) || !foe || role.vmatchwinstatus[at]) fail('RET_PK_OVER', told(player, entrant));
    // Kept from before the fight, since its result can open or close a bout and the steps below
    // must treat this fight as what it was.
    const isBout = isInBout(role);
    // A bout that has begun goes on, even if no fights are left today.
    if (!isBout && role.ifreetimes-- < 1) fail('LIMIT_REACHED');

    const number = season(player);
    const own = fighterOf(player, player.general(role.igeneralinsid));
    const stpkreport = battle(alone(favoured(own, number)), alone(favoured(foe, number)), seedFor(player));
    const won = hasWon(player, stpkreport);
    // Grade and stars are noted before climb or settleBout changes them, both for the report and
    // because the old grade sets the score.
    const { igradelvl: igradelvlold, istarnum: ioldlvlstar } = role;
    const { iwinscore, ifailscore } = nightPeakGrades[igradelvlold];
    const score = won ? iwinscore : ifailscore;
    role.idayscore += score;
    role.itotalscore += score;
    player.award(ITEMID_NIGHT_PEAK, score);
    if (won) {
      countWin(entrant);
      did(player, Deed.nightPeakWin);
    }
    const ipkret = isBout ? fightBout(role, at, won) : PK_RET_NOTOVER;
    const istarnum = isBout ? 0 : climb(role, won);
    // Follows the climb, so a grade reached by this very fight counts towards the season's award.
    countSeason(entrant);
    // Raised before draw, whose seed includes it, so each fight brings fresh random numbers. An
    // undecided bout keeps its five foes.
    entrant.fights++;
    if (!isBout || ipkret !== PK_RET_NOTOVER) draw(player, entrant);
    const reply = told(player, entrant);
    // Read after told, which has just set irankno.
    const { igradelvl: igradelvlnew, istarnum: inewlvlstar, ialtarscore, irankno } = role;
    const report = { igradelvlold, ioldlvlstar, igradelvlnew, inewlvlstar, istarnum, ipkret, stpkreport };
    const scores = { iwinnum: role.iwinnums, iaddaltarscore: score, iscore: ialtarscore, ialtarscore, ialtarrank: irankno };
    return { ...reply, streport: { ...report, ...scores } };
  },

  CMD_NIGHT_PEAK_BUY_PK_TIMES(player, { itimes }) {
    const entrant = enter(player);
    const { role } = entrant;
    if (itimes !== 1) fail('RET_INVALIDPARAM');
    // The price depends on how many were bought today, so it is worked out before ipaytimes goes
    // up. A new day sets that count back to 0.
    player.charge(ITEMID_SHELL_MONEY, priceOfMore(NIGHT_PEAK_PK_TIMES, role.ipaytimes, 1));
    role.ipaytimes++;
    role.ifreetimes++;
    return { stroleinfo: told(player, entrant).stroleinfo };
  },

  CMD_NIGHT_PEAK_GET_DAY_AWARD(player, { iclass }) {
    const entrant = enter(player);
    const { role } = entrant;
    // Class 1 is the first entry, so class 0 finds no award. A missing status means that the
    // victories for this box haven't been won yet.
    const award = nightPeak.vdayaward[iclass - 1];
    const status = role.mdayawardstatus[iclass];
    if (!award || status === undefined) fail('RET_INVALIDPARAM');
    if (status) fail('ALREADY_TAKEN');
    role.mdayawardstatus[iclass] = 1;
    player.award(award.iawardid, award.iawardnums);
    return { stroleinfo: told(player, entrant).stroleinfo };
  },

  CMD_NIGHT_PEAK_GET_SEASON_AWARD(player) {
    const entrant = enter(player);
    const { role } = entrant;
    // Checked first so that a collected award gets its own answer, while one that isn't earned yet
    // counts as an invalid request.
    if (role.iseasonawardstatus === AWARD_GET_STATUS_OVER) fail('ALREADY_TAKEN');
    if (role.iseasonawardstatus !== AWARD_GET_STATUS_COMPLETED) fail('RET_INVALIDPARAM');
    role.iseasonawardstatus = AWARD_GET_STATUS_OVER;
    const { iawardid, iawardnums } = inTurn(nightPeak.vseasonaward, season(player));
    player.award(iawardid, iawardnums);
    return { stroleinfo: told(player, entrant).stroleinfo };
  },

  CMD_NIGHT_PEAK_HALL_OF_FAME: (player) => ({ vhotdata: fameOf(player.gateway, season(player) - 1) }),

  CMD_NIGHT_PEAK_WORSHIP(player) {
    const entrant = enter(player);
    const { role } = entrant;
    if (isToday(role.imblasttime, player.now)) fail('ALREADY_TAKEN');
    role.imblasttime = player.now;
    const [item = 0, count = 0] = list(commonText(COMMCONF_NIGHT_PEAK_WORSHIP_AWARD));
    player.award(item, count);
    return { stroleinfo: told(player, entrant).stroleinfo };
  },
});
