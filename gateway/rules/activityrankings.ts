import * as proto from '../../src/proto';
import { PLACE_LETTER, rankings } from '../conf/activities';
import { zoneIds } from '../conf/zones';
import type { Gateway } from '../gateway';
import { grown } from '../player/camp';
import { send } from '../player/letters';
import { contentsOf } from '../player/packets';
import { DAY } from '../store/clock';
import { records } from '../store/records';
import { everyDay } from '../store/schedule';
import { byKey } from '../store/tables';
import { forgetScores, ordered, ranked, standingsIn } from '../world/standings';
import { dailyGifts } from './dailygifts';

/** Rankings that count the same as a target does: who has done it most often since the activity began. */
const counted = [
  [proto.SCORE_RANK_DOT_MORE_HAND, proto.KPI_ACTIVE_DOT_MORE_HAND, 0.4],
  [proto.SCORE_RANK_QUICK_KILL, proto.KPI_ACTIVE_QUICK_KILL, 0.2],
  [proto.SCORE_RANK_REWARD_SYSTEM, proto.KPI_ACTIVE_REWARD_SYSTEM, 0.3],
  [proto.SCORE_RANK_LUCKY_TURNTABLE, proto.KPI_ACTIVE_LUCKY_TURNTABLE, 0.8],
  [proto.SCORE_RANK_LUCKY_TURNTABLE_HIGH, proto.KPI_ACTIVE_LUCKY_TURNTABLE_HIGH, 0.6],
] as const;

for (const [list, target, zeal] of counted)
  ranked({
    lists: [list],
    player: ({ profile }) => profile.stkpidb?.mstkpiactivedb[target]?.icurcount ?? 0,
    neighbour: ({ progress }, talent) => Math.floor(progress * zeal * talent),
  });

/** Each ranking has a small daily gift for those who look at it. */
for (const gift of [
  proto.DAILY_GIFT_DOT_MORE_HAND,
  proto.DAILY_GIFT_FLYING_KITE_INCREASE,
  proto.DAILY_GIFT_GHOST_VALLEY,
  proto.DAILY_GIFT_CAVE_SPRING_LEAGUE,
])
  dailyGifts.set(gift, (player) => player.award(proto.ITEMID_MONEY, grown(player, proto.ITEMID_MONEY, 5000)));

const editionsOf = ({ configuration, now }: Gateway, type: number, moment = now()) =>
  Object.values(configuration.rankings(moment)[type]?.mrankactivecf ?? {});

/** Lists that begin at nothing with each activity. */
const fromNothing = [...counted.map(([list]) => list), proto.SCORE_RANK_FLYING_KITE_INCREASE];
everyDay('04:00', 'rankings/begin', (gateway, moment) => {
  const begun = fromNothing.filter((type) => editionsOf(gateway, type).some(({ ibegintime }) => ibegintime === moment));
  // Where paying has failed until now, it goes by how the last ones have ended.
  for (const ranking of rankings.filter(({ type }) => begun.includes(type)))
    for (const { iendtime } of editionsOf(gateway, ranking.type, moment - 1))
      for (const zone of zoneIds) resultOf(gateway, zone, ranking, iendtime + 1);
  if (begun.length) forgetScores(gateway, begun);
});

// How they have ended

interface Result {
  /** When. */
  readonly moment: number;
  readonly order: readonly { who: string; score: number }[];
}
/** By zone and list. */
const results = records<Result>('ranking-results');

const orderIn = (gateway: Gateway, zone: number, list: number): Result['order'] =>
  standingsIn(gateway, zone, list).map((entry) => ({ who: `${entry.zone}_${entry.uin}`, score: entry.score }));

/** How a ranking has ended at a moment; whoever asks first writes it down. */
function resultOf(gateway: Gateway, zone: number, { live, ended }: { live: number; ended: number }, moment: number): Result {
  const id = `${zone}/${ended}`;
  const known = results.get(gateway, id);
  return known?.moment === moment ? known : results.put(gateway, id, { moment, order: orderIn(gateway, zone, live) });
}

for (const { type, live, ended } of rankings)
  ordered(ended, (gateway, zone) => {
    const known = results.get(gateway, `${zone}/${ended}`);
    const isLast = editionsOf(gateway, type).some(({ iendtime }) => iendtime + 1 === known?.moment);
    // Without a result from the end of the round, the present order is shown.
    return known && isLast ? known.order : orderIn(gateway, zone, live);
  });

// The beauties' ends with the day of the last one, and is paid in the morning like all others.
everyDay('00:00', 'rankings/midnight', (gateway, moment) => {
  for (const ranking of rankings)
    if (editionsOf(gateway, ranking.type).some(({ iendtime }) => iendtime + 1 === moment))
      for (const zone of zoneIds) resultOf(gateway, zone, ranking, moment);
});

/** Players among the best get what their places are worth. */
everyDay('04:00', 'rankings/end', (gateway, moment) => {
  for (const { type, live, ended, about } of rankings) {
    const edition = editionsOf(gateway, type).find(({ iendtime }) => moment - DAY <= iendtime && iendtime < moment);
    for (const zone of edition ? zoneIds.filter((id) => edition.mzoneid[id]) : []) {
      const { order } = resultOf(gateway, zone, { live, ended }, edition!.iendtime + 1);
      for (const [i, { who }] of order.entries()) {
        const row = edition!.vgift.find(({ irankmin, irankmax }) => irankmin <= i + 1 && i + 1 <= irankmax);
        if (!row) break;
        const name = byKey('t_active_desc').get(about)!.active_titlename;
        const player = gateway.playerByKey(who);
        if (player) send(player, PLACE_LETTER, { name, rank: String(i + 1) }, contentsOf(row.igiftid));
      }
    }
  }
});
