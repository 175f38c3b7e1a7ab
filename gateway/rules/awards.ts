/*
 * Gives out awards for time spent online and passes other claims on to whoever keeps them. Steps
 * of the online gift are marked in `mscoreaward` by numbers from 1, both when a player collects
 * them and when the day ends, so neither way pays a step that the other has paid.
 */
import { COMMCONF_ONLINE_GIFT, create, SCORE_RANK_HEARTBEAT, TScoreAwardSchema } from '../../src/proto';
import { commands, fail } from '../commands';
import { commonFields } from '../conf/common';
import { countOnline, wasHereToday } from '../doors/online';
import { A_DAY, whenOver } from '../player/endings';
import { collectorOf, scoreAwards } from '../player/scores';
import { collect, recall } from '../player/targets';
import { num } from '../store/tables';

/** Activities with targets add this to their type. */
const TARGETS = 10_000;

whenOver(A_DAY, (player) => {
  const { ionlinetime = 0, mscoreaward = {} } = player.login.stonlinedb ?? {};
  if (wasHereToday(player)) return [];
  return commonFields(COMMCONF_ONLINE_GIFT).flatMap(([seconds, item, count], i) => {
    // Steps not reached or already collected are left out; `i + 1` turns the index into the step's
    // number.
    if (ionlinetime < num(seconds) || mscoreaward[i + 1]?.igettimes) return [];
    // Marked together with being returned, so a later claim finds it taken.
    mscoreaward[i + 1] = create(TScoreAwardSchema, { igettimes: 1 });
    return [[num(item), num(count)] as const];
  });
});

scoreAwards(SCORE_RANK_HEARTBEAT, (player, step) => {
  // Step 1 is the first field; 0 or a step past the last is refused.
  const [seconds, item, count] = commonFields(COMMCONF_ONLINE_GIFT)[step - 1] ?? fail('RET_INVALIDPARAM');
  if (countOnline(player) < num(seconds)) fail('RET_PK_TOURNAMENT_NO_IN_STAKE_AWARD_TIME');
  const online = player.touch('stonlinedb');
  if (online.mscoreaward[step]?.igettimes) fail('ALREADY_TAKEN');
  online.mscoreaward[step] = create(TScoreAwardSchema, { igettimes: 1 });
  player.award(num(item), num(count));
  return online.mscoreaward;
});

commands({
  CMD_GET_SCORE_AWARD(player, { itype, iscore }) {
    const steps = collectorOf(itype);
    if (steps) return { itype, mscoreaward: steps(player, iscore) };
    // An `itype` of 10,007 without a collector of its own means targets of type 7.
    const type = itype - TARGETS;
    // `recall` is tried only when `collect` yields nothing, and the claim is refused when both do.
    if (!collect(player, type, iscore) && !recall(player, type, iscore)) fail('RET_INVALIDPARAM');
    return { itype };
  },
});
