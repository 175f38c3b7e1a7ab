/*
 * Offers a player up to three rivals at a time, lets him spend tries on fighting them, and adds up
 * a score that grows with an unbroken run of victories. Entering draws his group and fills
 * `vplayer`; refreshing and fighting then change that same tournament record, which `fighting`
 * hands out only during the fighting hours. The run is kept apart, in the player's notes, and
 * `tellWorth` copies its value onto the rivals. When the hours end, a timed step writes to the
 * best of each group.
 */
import {
  create,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  ITEMID_TOURNAMENT_BRIDE_SCORE,
  PK_RET_NOTOVER,
  PK_RET_WIN,
  PK_TOURNAMENT_PK_TIMES,
  PK_TOURNAMENT_REFRESH_TIMES,
  SCORE_RANK_PK_TOURNAMENT,
  TItemChangeLogSchema,
  type TPkTournamentDb,
} from '../../src/proto';
import { battle } from '../battle/battle';
import { commands, fail } from '../commands';
import { priceOfMore } from '../conf/shops';
import { meleeLetter, tournament } from '../conf/tournament';
import {
  bestOfGroup,
  enterLists,
  joinedTournament,
  LANTERNS,
  openSteps,
  portraitOf,
  suitorsOf,
  TEAMS,
  teamOfSuitor,
  worthAfter,
} from '../contests/suitors';
import { atMoment } from '../contests/tournament';
import { hasWon } from '../player/deeds';
import { send } from '../player/letters';
import type { Player } from '../player/player';
import { powerOf } from '../player/roster';
import { pick } from '../store/random';
import { apart, firstTeam, seedFor } from '../world/duels';

/** The melee: everybody against everybody, for a score among those who drew the same lantern. */

/** How strong the suitors on offer are beside the player: one easy, one even, one hard. */
const RANGES = [
  [0.5, 0.8],
  [0.8, 0.95],
  [0.95, 1.1],
] as const;
/** Victories pay in wedding paper and coins, defeats in a little of the one. */
const WON = [
  [ITEMID_TOURNAMENT_BRIDE_SCORE, 8],
  [ITEMID_MONEY, 2000],
] as const;
const LOST = [[ITEMID_TOURNAMENT_BRIDE_SCORE, 3]] as const;
/** Panels offer as many as the player can pay. */
const MOST_AT_ONCE = 99_999;

/** The player's record while the melee lasts. */
function fighting(player: Player): TPkTournamentDb {
  // The first moment counts and the last does not: at exactly `ipkendtime` a command is refused,
  // and the letters fall due.
  const { ipkbegintime, ipkendtime } = tournament(player.now);
  if (player.now < ipkbegintime || ipkendtime <= player.now) fail('NOT_NOW');
  return joinedTournament(player);
}

/** Victories in a row. */
function runOf(player: Player, { iid }: TPkTournamentDb): { streak: number } {
  // A note from another tournament is reset in place. The fight writes `streak` straight onto the
  // returned object, so this must hand back the note itself and not a copy.
  const run = player.notes('melee', { iid, streak: 0 });
  return run.iid === iid ? run : Object.assign(run, { iid, streak: 0 });
}

function offer(player: Player, mine: TPkTournamentDb): void {
  const { gateway, key, random } = player;
  const power = powerOf(player);
  // Only rivals of the offer being replaced are kept out; somebody from an earlier one can come
  // back.
  const met = new Set(mine.vplayer.map(({ izoneid, suid }) => `${izoneid}_${suid}`));
  const left = suitorsOf(gateway)
    .filter((suitor) => suitor.group && suitor.key !== key && !met.has(suitor.key))
    .sort((a, b) => apart(a.power, power) - apart(b.power, power));
  // For a power of 1000 the bands are 500 to below 800, 800 to below 950, and 950 to below 1100.
  // If nobody fits a band, the first in `left` steps in. `splice` takes the chosen one out, so
  // nobody is offered twice, and with too few suitors the offer is simply shorter.
  const chosen = RANGES.flatMap(([from, to]) => {
    const fitting = left.filter((suitor) => from * power <= suitor.power && suitor.power < to * power);
    const suitor = fitting.length ? pick(fitting, random) : left[0];
    return suitor ? left.splice(left.indexOf(suitor), 1) : [];
  });
  mine.vplayer = chosen.map((suitor) => portraitOf(gateway, suitor));
  tellWorth(player, mine);
}

/** A run of victories makes the next one worth more. */
function tellWorth(player: Player, mine: TPkTournamentDb): void {
  const { streak } = runOf(player, mine);
  // This is the same `worthAfter(streak)` that the next victory adds to the score, so it has to be
  // told anew whenever the run changes.
  for (const rival of mine.vplayer) rival.iwinscore = worthAfter(streak);
}

/** Pays for more tries; the reply tells what is left. */
function buy(player: Player, kind: number, bought: number, times: number) {
  if (!Number.isInteger(times) || times < 1 || times > MOST_AT_ONCE) fail('RET_INVALIDPARAM');
  // The price depends on what was bought before, so callers add `itimes` to their counters only
  // after this has returned.
  const price = priceOfMore(kind, bought, times);
  player.charge(ITEMID_SHELL_MONEY, price);
  const iitemtotalnum = player.count(ITEMID_SHELL_MONEY);
  return [create(TItemChangeLogSchema, { iitemid: ITEMID_SHELL_MONEY, iitemnum: -price, iitemtotalnum })];
}

atMoment(
  ({ ipkendtime }) => ipkendtime,
  (gateway) => {
    // Groups count from 1, since an `igroupid` of 0 means that no lantern has been drawn yet.
    for (const [group, lantern] of LANTERNS.entries()) {
      for (const [i, { key }] of bestOfGroup(gateway, group + 1).entries()) {
        const letter = meleeLetter(i + 1);
        const player = letter && gateway.playerByKey(key);
        if (player) send(player, letter, { group: lantern, rank: String(i + 1) });
      }
    }
  },
);

commands({
  /** Nobody enters the melee without a gift for the bride. Who comes for the first time draws his lantern. */
  CMD_PK_TOURNAMENT_GET_MATCH_PLAYERS(player) {
    const mine = fighting(player);
    if (!mine.imybridescore) fail('RET_PK_TOURNAMENT_STATE_BRIDE_RANK');
    // Drawn once and then kept, because `||=` leaves any group but 0 alone.
    mine.igroupid ||= 1 + Math.floor(LANTERNS.length * player.random());
    if (!mine.vplayer.length) offer(player, mine);
    enterLists(player);
    return { vplayers: mine.vplayer };
  },

  CMD_PK_TOURNAMENT_REFRESH_PLAYER(player) {
    const mine = fighting(player);
    if (!mine.igroupid) fail('RET_PK_TOURNAMENT_STATE_BRIDE_RANK');
    if (mine.irefreshtimes < 1) fail('LIMIT_REACHED');
    // A refresh costs one try and replaces beaten rivals too, but the run of victories goes on.
    mine.irefreshtimes--;
    offer(player, mine);
    return { vplayers: mine.vplayer };
  },

  CMD_PK_TOURNAMENT_PK_PLAYER(player, { ipaszoneid, spasuin }) {
    const mine = fighting(player);
    const { gateway, key } = player;
    const rival = mine.vplayer.find(({ izoneid, suid }) => izoneid === ipaszoneid && suid === spasuin);
    // A beaten rival can't be fought again; one who won can, as long as tries are left.
    if (!rival || rival.ipkret === PK_RET_WIN) fail('RET_INVALIDPARAM');
    if (mine.ipktimes < 1) fail('RET_PK_TOURNAMENT_NO_ENOUGH_PK');

    const suitor = suitorsOf(gateway).find((each) => each.key === `${ipaszoneid}_${spasuin}`);
    const theirs = (suitor && teamOfSuitor(gateway, suitor, TEAMS.melee)) ?? fail('RET_INVALIDPARAM');
    // Checked before `ours` is built, which takes for granted that there is a team. All refusals
    // come before `ipktimes` is lowered, so a refused fight uses up no try.
    if (!firstTeam(player, TEAMS.melee)) fail('RET_INIPKTEAMEMPTY');
    const ours = teamOfSuitor(gateway, { key, vattr: mine.vattr }, TEAMS.melee)!;
    const stpkreport = battle(ours, theirs, seedFor(player));
    const won = hasWon(player, stpkreport);

    mine.ipktimes--;
    const run = runOf(player, mine);
    // The score is added before the run grows: with two victories behind him the player earns
    // `worthAfter(2)`, and only then does the run become 3. A defeat adds nothing and sets it to
    // 0.
    if (won) mine.imyscore += worthAfter(run.streak);
    run.streak = won ? run.streak + 1 : 0;
    rival.ipkret = won ? PK_RET_WIN : PK_RET_NOTOVER;
    openSteps(mine.mscoreaward, SCORE_RANK_PK_TOURNAMENT, mine.imyscore);
    // With all rivals beaten new ones come at once, without using up a refresh. The reply then
    // already shows the new offer, not the rival just fought.
    if (mine.vplayer.every(({ ipkret }) => ipkret === PK_RET_WIN)) offer(player, mine);
    else tellWorth(player, mine);
    enterLists(player);
    player.awardAll(won ? WON : LOST);
    return { stpkreport, vplayers: mine.vplayer, mscoreaward: mine.mscoreaward };
  },

  CMD_PK_TOURNAMENT_BUY_REFRESH_TIMES(player, { itimes }) {
    const mine = fighting(player);
    const vitemchangelog = buy(player, PK_TOURNAMENT_REFRESH_TIMES, mine.ibuyrefreshtimes, itimes);
    mine.ibuyrefreshtimes += itimes;
    mine.irefreshtimes += itimes;
    return { vitemchangelog };
  },

  CMD_PK_TOURNAMENT_BUY_PK_TIMES(player, { itimes }) {
    const mine = fighting(player);
    const vitemchangelog = buy(player, PK_TOURNAMENT_PK_TIMES, mine.ibuypktimes, itimes);
    mine.ibuypktimes += itimes;
    mine.ipktimes += itimes;
    return { vitemchangelog };
  },
});
