import * as proto from '../../src/proto';
import { reached } from '../player/activities';
import { everyMorning } from '../player/daily';
import { ranked } from '../world/standings';
import { dailyGifts } from './dailygifts';

/** Rankings that count the same as a target does: who has done it most often since the activity began. */
const rankings = [
  [proto.SCORE_RANK_DOT_MORE_HAND, proto.SCORE_RANK_DOT_MORE_HAND_ACTIVE, proto.KPI_ACTIVE_DOT_MORE_HAND, 0.4],
  [proto.SCORE_RANK_QUICK_KILL, proto.SCORE_RANK_QUICK_KILL_ACTIVE, proto.KPI_ACTIVE_QUICK_KILL, 0.2],
  [proto.SCORE_RANK_REWARD_SYSTEM, proto.SCORE_RANK_REWARD_SYSTEM_ACTIVE, proto.KPI_ACTIVE_REWARD_SYSTEM, 0.3],
  [proto.SCORE_RANK_LUCKY_TURNTABLE, proto.SCORE_RANK_LUCKY_TURNTABLE_ACTIVE, proto.KPI_ACTIVE_LUCKY_TURNTABLE, 0.8],
  [
    proto.SCORE_RANK_LUCKY_TURNTABLE_HIGH,
    proto.SCORE_RANK_LUCKY_TURNTABLE_HIGH_ACTIVE,
    proto.KPI_ACTIVE_LUCKY_TURNTABLE_HIGH,
    0.6,
  ],
] as const;

for (const [running, ended, target, zeal] of rankings)
  ranked({
    lists: [running, ended],
    player: ({ profile }) => profile.stkpidb?.mstkpiactivedb[target]?.icurcount ?? 0,
    neighbour: ({ progress }, talent) => Math.floor(progress * zeal * talent),
  });

/** Whoever looks at a ranking finds a little something there each day. */
for (const gift of [
  proto.DAILY_GIFT_DOT_MORE_HAND,
  proto.DAILY_GIFT_FLYING_KITE_INCREASE,
  proto.DAILY_GIFT_GHOST_VALLEY,
  proto.DAILY_GIFT_CAVE_SPRING_LEAGUE,
])
  dailyGifts.set(gift, (player) => player.award(proto.ITEMID_MONEY, 5000));

everyMorning((player) => reached(player, proto.KPI_ACTIVE_CONTINUE_LOGIN, 1));
