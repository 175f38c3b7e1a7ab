/*
 * Turns gifts into a score, and the score into awards. Using a gift raises the score, opens the
 * steps it has reached and enters the player in the lists; fetching a step marks it, unpacks its
 * packet and, for gifts, renews the lent strength. When the time for gifts ends, the most generous
 * get letters by their place.
 */
import {
  ITEMID_TOURNAMENT_HIGH,
  ITEMID_TOURNAMENT_LOW,
  ITEMID_TOURNAMENT_MID,
  SCORE_RANK_BRIDE_PRICE,
  SCORE_RANK_PK_TOURNAMENT,
  type TPkTournamentDb,
} from '../../src/proto';
import { fail } from '../commands';
import { giftsLetter, stepsOf, tournament } from '../conf/tournament';
import { branchesFor, enterLists, generousOnes, joinedTournament, openSteps, renewTries } from '../contests/suitors';
import { atMoment } from '../contests/tournament';
import { everyMorning } from '../player/daily';
import { send } from '../player/letters';
import { unpack } from '../player/packets';
import { scoreAwards } from '../player/scores';
import { whenUsed } from '../player/uses';
import { byKey, num } from '../store/tables';

/** The bride price: what suitors bring, and what she gives back for it. */

/** How often she has wished for just this gift, which then counts twice. */
const WISHED = 0.1;

everyMorning(renewTries);

for (const gift of [ITEMID_TOURNAMENT_LOW, ITEMID_TOURNAMENT_MID, ITEMID_TOURNAMENT_HIGH]) {
  whenUsed(gift, (player, count) => {
    const mine = joinedTournament(player);
    const { ibridebegintime, ibrideendtime } = tournament(player.now);
    // The first moment counts and the last doesn't. Failing here comes before anything is added to
    // the score.
    if (player.now < ibridebegintime || ibrideendtime <= player.now) fail('RET_PK_TOURNAMENT_STATE_BRIDE');
    const { random } = player;
    // Each gift is drawn for by itself: of ten, one wished for makes eleven.
    const counted = Array.from({ length: count }, () => (random() < WISHED ? 2 : 1)).reduce<number>((sum, each) => sum + each, 0);
    mine.imybridescore += counted * num(byKey('t_item').get(gift)?.iaddvalue);
    openSteps(mine.mbridescoreaward, SCORE_RANK_BRIDE_PRICE, mine.imybridescore);
    enterLists(player);
  });
}

atMoment(
  ({ ibrideendtime }) => ibrideendtime,
  (gateway) => {
    // Places without a letter and entries without a player behind them are passed over.
    for (const [i, { key }] of generousOnes(gateway).entries()) {
      const letter = giftsLetter(i + 1);
      const player = letter && gateway.playerByKey(key);
      if (player) send(player, letter, { name: '聘礼榜单', rank: String(i + 1) });
    }
  },
);

/** Takes what a step is worth, once. */
function collect(mine: TPkTournamentDb, ranking: number, score: number): number {
  const awards = ranking === SCORE_RANK_BRIDE_PRICE ? mine.mbridescoreaward : mine.mscoreaward;
  // A step has an entry only once the score has reached it.
  const award = awards[score] ?? fail('RET_INVALIDPARAM');
  if (award.igettimes) fail('ALREADY_TAKEN');
  // Marked before anything is unpacked, so a second request finds it taken.
  award.igettimes = 1;
  return stepsOf(ranking).find(({ iscore }) => iscore === score)!.ipktid;
}

scoreAwards(SCORE_RANK_PK_TOURNAMENT, (player, score) => {
  const mine = joinedTournament(player);
  unpack(player, collect(mine, SCORE_RANK_PK_TOURNAMENT, score));
  return mine.mscoreaward;
});

/** A gift is answered with a packet and a branch that lends strength for as long as the tournament lasts. */
scoreAwards(SCORE_RANK_BRIDE_PRICE, (player, score) => {
  const mine = joinedTournament(player);
  unpack(player, collect(mine, SCORE_RANK_BRIDE_PRICE, score));
  // Includes the step just marked, so the strength is worked out afresh from all that were
  // fetched, not added up.
  const collected = stepsOf(SCORE_RANK_BRIDE_PRICE).flatMap(({ iscore }) =>
    mine.mbridescoreaward[iscore]?.igettimes ? iscore : [],
  );
  mine.vattr = branchesFor(collected);
  enterLists(player);
  return mine.mbridescoreaward;
});
