/*
 * Runs a player's side of the battlefield: signing up, drawing opponents, fighting them, choosing
 * a card and reading past fights. Opponents and cards are kept in the player's own record, while
 * points and fights belong to the contest shared by all. A fight is accepted only against somebody
 * from the last draw or, for revenge, from the recorded enemies; it then settles points, hands out
 * spoils and lays out new cards. The rankings registered here show players, leagues and the
 * members of one league.
 */
import {
  CAVE_SPRING_ENEMY_RECORD,
  CAVE_SPRING_REVENGE_PK,
  COMMCONF_CAVE_SPRING_OPEN_LV,
  create,
  HOT_DATA_ALL_HEAD_PIC,
  HOT_DATA_FIGHT_SCORE,
  HOT_DATA_HEAD_FRAME,
  HOT_DATA_LVL,
  HOT_DATA_NICK,
  ITEMID_CAVE_SPRING_PK,
  ITEMID_MONEY,
  ITEMID_SCORE_CAVE_SPRING,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_PVE,
  SCORE_RANK_CAVE_SPRING,
  SCORE_RANK_CAVE_SPRING_LEAGUE,
  SCORE_RANK_CAVE_SPRING_LEAGUE_INNER,
  type TCaveSpringDb,
  TCaveSpringDbSchema,
  TCaveSpringMatchInfoSchema,
  TCommAwardSchema,
} from '../../src/proto';
import { teamOf } from '../battle/fighter';
import { commands, fail } from '../commands';
import { GROUP } from '../conf/battlefield';
import { commonNumber } from '../conf/common';
import { conclude, DARK_GUARDS, fightsOf, forget, isDark, leaguesInTheDark, live, standings } from '../contests/battlefield';
import { everyMorning } from '../player/daily';
import { Deed, did, hasWon } from '../player/deeds';
import type { Player } from '../player/player';
import { powerOf } from '../player/roster';
import { pickWeighted } from '../store/random';
import { num } from '../store/tables';
import { board, keyOfOwnLeague, placeOf, placeOfLeague } from '../world/boards';
import { duel, equalsOf } from '../world/duels';
import { ownLeague } from '../world/leagues';
import { cardByKey, keyOf } from '../world/people';
import { standingsIn } from '../world/standings';

/**
 * Serves both a new record and the morning's refill, so the two always agree.
 */
const FREE_FIGHTS = 5;
/** What every fight brings: tallies of the dark, and some coppers. */
const SPOILS = { won: [30, 3000], lost: [10, 1000] } as const;

/** What may lie under the three cards after a fight. */
const HIDDEN = [
  { id: ITEMID_MONEY, count: 5000, weight: 30 },
  { id: ITEMID_SCORE_CAVE_SPRING, count: 20, weight: 25 },
  { id: 16, count: 200, weight: 25 },
  { id: 9, count: 10, weight: 12 },
  { id: ITEMID_CAVE_SPRING_PK, count: 1, weight: 8 },
  { id: 9, count: 50, weight: 2 },
];
/**
 * Must not exceed the number of entries in `HIDDEN`, since each card takes one away.
 */
const CARDS = 3;

/** Besides the two who stand next to him, a player is offered some whose strength suits his, as parts of it. */
const SUITED = [0.78, 0.85, 0.92];
/** Opponents stand no further above or below the player than this part of the ranking. */
const REACH = 0.4;

const isOpen = ({ level }: Player): boolean => level >= commonNumber(COMMCONF_CAVE_SPRING_OPEN_LV);
/**
 * Created on first use and kept in the profile, so every caller changes the same record.
 */
const recordOf = ({ profile }: Player): TCaveSpringDb =>
  (profile.stcavespringdb ??= create(TCaveSpringDbSchema, { igroupid: GROUP, ifreepknums: FREE_FIGHTS }));

everyMorning((player) => {
  // Set and not added: free fights left over from yesterday are lost.
  recordOf(player).ifreepknums = FREE_FIGHTS;
});

/** The player's own record, with the best place that he has ever had. */
function mine(player: Player, place = 1 + standings(player.gateway).findIndex(({ who }) => who === player.key)): TCaveSpringDb {
  const record = recordOf(player);
  // Place 0 means that he is not in the ranking, and a stored 0 that he has no best place yet.
  // Smaller is better: after 12, place 8 is kept and place 15 changes nothing.
  if (place && (!record.ihistorymaxrank || place < record.ihistorymaxrank)) record.ihistorymaxrank = place;
  return record;
}

/** Whom the player meets next: nobody whom he has just been offered. */
function draw(player: Player): void {
  const { gateway, key, now, random } = player;
  const all = standings(gateway);
  const place = all.findIndex(({ who }) => who === key);
  // Whoever has no place yet is treated as standing just behind the last.
  const at = place < 0 ? all.length : place;
  const reach = Math.ceil(REACH * all.length);
  // Kept at 0 or above, because `slice` would count a negative start from the end. With 100 in the
  // ranking the reach is 40: from index 50 it covers 10 to 90, from index 20 it covers 0 to 60.
  const first = Math.max(0, at - reach);
  const record = recordOf(player);
  // The player himself and his previous offers are left out, which is why this is read before the
  // list is replaced.
  const known = new Set([key, ...record.vplayer.map(keyOf)]);
  const near = all.slice(first, at + reach + 1).flatMap(({ who, score }, i) => {
    const card = known.has(who) ? undefined : cardByKey(gateway, who);
    // `i` counts within the slice, so `first` is added to get the true place; skipped entries do
    // not shift it.
    return card ? { card, score, place: first + i, power: num(card.mhotdata[HOT_DATA_FIGHT_SCORE]) } : [];
  });
  // The two nearest by distance in places, on whichever side. With the same distance the better
  // placed comes first, as sorting is stable.
  const beside = near.toSorted((a, b) => Math.abs(a.place - at) - Math.abs(b.place - at)).slice(0, 2);
  // Taken out before matching by strength, so nobody is offered twice.
  const others = near.filter((one) => !beside.includes(one));
  record.ilastrefreshtime = now;
  record.vplayer = [...beside, ...equalsOf(powerOf(player), others, SUITED, random)]
    .sort((a, b) => a.place - b.place)
    .map(({ card: { izoneid, suin, mhotdata }, score, power }) =>
      create(TCaveSpringMatchInfoSchema, {
        ...{ izoneid, suin, snick: mhotdata[HOT_DATA_NICK], ipkscore: power, iscore: score },
        ...{ ivisualid: num(mhotdata[HOT_DATA_ALL_HEAD_PIC]), iheadframe: num(mhotdata[HOT_DATA_HEAD_FRAME]) },
        shlvl: num(mhotdata[HOT_DATA_LVL]),
      }),
    );
}

function hide(player: Player): void {
  // A copy, since drawn entries are removed from it and the table must stay whole for the next
  // fight.
  const left = [...HIDDEN];
  recordOf(player).vrandawardlist = Array.from({ length: CARDS }, () => {
    // Three draws meet six, five and four entries, so there is always one to pick. The weights
    // need no fixed sum: they start at 102, and once the 30 is drawn, 72 remain for the next card.
    const card = pickWeighted(left, ({ weight }) => weight, player.random)!;
    left.splice(left.indexOf(card), 1);
    return create(TCommAwardSchema, { iawardid: card.id, iawardnums: card.count });
  });
}

// Looking at the ranking also updates the best place, as `mine` records the place it is given.
board(SCORE_RANK_CAVE_SPRING, { about: (player, _own, place) => ({ sval: String(mine(player, place).ihistorymaxrank) }) });
board(SCORE_RANK_CAVE_SPRING_LEAGUE, {
  places: ({ gateway }) => leaguesInTheDark(gateway).map(({ league, score }) => placeOfLeague(gateway, league, score)),
  mine: keyOfOwnLeague,
  about: (player) => ({
    sval: player.profile.stleagueselfdatadb?.stleaguedata?.ileagueid ? ownLeague(player).data.sleaguename : '',
  }),
});
board(SCORE_RANK_CAVE_SPRING_LEAGUE_INNER, {
  places(player) {
    // Without a league there is nobody to list, and `ownLeague` is not asked at all.
    if (!player.profile.stleagueselfdatadb?.stleaguedata?.ileagueid) return [];
    const members = new Set(ownLeague(player).data.vplayers.map(keyOf));
    // Filtering the ranking of all players keeps its order, so members appear by their points.
    return standingsIn(player.gateway, player.zone, SCORE_RANK_CAVE_SPRING)
      .map(placeOf)
      .filter(({ key }) => members.has(key));
  },
});

commands({
  CMD_CAVE_SPRING_SIGN_UP(player) {
    if (!isOpen(player)) fail('RET_CAVE_SPRING_NO_LV_OPEN');
    if (!teamOf(player, LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND).fighters.length) fail('RET_INIPKTEAMEMPTY');
    // Signing up again keeps the points already won; only a newcomer starts at 0.
    live(player.gateway).scores[player.key] ??= 0;
    return {};
  },

  CMD_CAVE_SPRING_REFRESH(player) {
    if (!isOpen(player)) fail('RET_CAVE_SPRING_NO_LV_OPEN');
    draw(player);
    return { stcavespringdb: mine(player) };
  },

  CMD_CAVE_SPRING_PK(player, { ipktype, ipkzoneid, spkuin }) {
    const { gateway, key, now } = player;
    if (!isOpen(player)) fail('RET_CAVE_SPRING_NO_LV_OPEN');
    if (!isDark(now)) fail('NOT_NOW');
    const record = recordOf(player);
    // Built in the same form as `player.key`, zone and number joined by an underscore, so the two
    // can be compared.
    const other = `${ipkzoneid}_${spkuin}`;
    const offered = ipktype === CAVE_SPRING_REVENGE_PK ? fightsOf(gateway, key, CAVE_SPRING_ENEMY_RECORD) : record.vplayer;
    // The client names its opponent freely, so the name has to be on the list that belongs to this
    // kind of fight, and may not be the player's own.
    if (other === key || !offered.some((who) => keyOf(who) === other)) fail('RET_INVALIDPARAM');
    // Paid only after all the checks above: a free fight first, then a ticket.
    if (record.ifreepknums > 0) record.ifreepknums--;
    else player.charge(ITEMID_CAVE_SPRING_PK);
    did(player, Deed.darkNight);

    const attackers = [LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK, LINEUP_GENERAL_TEAM_PVE];
    const report = duel(player, attackers, { zone: ipkzoneid, uin: spkuin, lineUps: DARK_GUARDS });
    // The attacker comes first in the pair; his points are the `iini` fields and the opponent's
    // the `ipas` ones.
    const stpkinfo = conclude(gateway, live(gateway), [key, other], report, now);
    stpkinfo.ipktype = ipktype;
    const won = hasWon(player, report);
    const [tallies, coppers] = won ? SPOILS.won : SPOILS.lost;
    player.awardAll([
      [ITEMID_SCORE_CAVE_SPRING, tallies],
      [ITEMID_MONEY, coppers],
    ]);
    // Copied at this point, so the list shown for the fight is not the player's own running one.
    stpkinfo.vawardlist = [...player.awards];
    if (won) {
      did(player, Deed.darkNightScore, stpkinfo.iiniscore);
      // A defeat leaves the enemy on record, so revenge can be tried again.
      if (ipktype === CAVE_SPRING_REVENGE_PK) forget(gateway, key, other);
      draw(player);
    } else {
      // After a defeat the offers stay, and only this opponent's points are brought up to date. In
      // a revenge he may not be among them, hence the check.
      const met = record.vplayer.find((who) => keyOf(who) === other);
      if (met) met.iscore = stpkinfo.ipascurscore;
    }
    // Replaces cards from an earlier fight even if none of them was chosen.
    hide(player);
    // Asked for after the points have moved, so a better place just won is already counted.
    return { stpkinfo, stcavespringdb: mine(player) };
  },

  /** One of the three cards is the player's; what lay under the others is gone. */
  CMD_CAVE_SPRING_PK_RAND_AWARD_SELECT(player, { iidx }) {
    const record = recordOf(player);
    // The list is empty before the first fight and after each choice.
    if (!record.vrandawardlist.length) fail('ALREADY_TAKEN');
    // Counted from 0. A wrong index is refused before the cards are cleared, so the choice is not
    // lost.
    const card = record.vrandawardlist[iidx] ?? fail('RET_INVALIDPARAM');
    record.vrandawardlist = [];
    player.award(card.iawardid, card.iawardnums);
    return { stcavespringdb: record };
  },

  CMD_CAVE_SPRING_INFO({ gateway, key }, { igettype }) {
    // Called for its effect alone, before the fights are read.
    live(gateway);
    return { vinfolist: fightsOf(gateway, key, igettype) };
  },
});
