import {
  create,
  encodeText,
  NotifySubType_WolrdMsgZone,
  NotifyType_WolrdMsgZone,
  type TMsgTitleDb,
  TMsgTitleDbSchema,
  TWorldMsgZoneDbSchema,
  WORLD_MSG_LOTTERY,
} from '../../src/proto';
import type { Player } from '../player/player';
import { MINUTE } from '../store/clock';
import { pick, type Random, randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { byKey, rows, rowsWith } from '../store/tables';
import { neighbours } from './people';

/** Somebody great has followed a poster; the announcement calls the finder `name`. */
export const GENERAL_CAME = 119;
const GOLDEN_WALL = 2;

const greatOnes = () => rowsWith('t_lottery_pool', 'pool_id', GOLDEN_WALL).filter((row) => row.gold === '1');

/** What the neighbours are talked about for: the announcement's template, and what stands in its places. */
const deeds: readonly (readonly [template: number, (random: Random) => Record<string, string>])[] = [
  [104, (random) => ({ chapter: pick(rows('t_pve_map'), random).map_name })],
  [107, (random) => ({ beauty: pick(rows('t_beauty_base'), random).name })],
  [111, () => ({})],
  [113, () => ({})],
  [114, () => ({})],
  [GENERAL_CAME, (random) => ({ general: byKey('t_general_base').get(Number(pick(greatOnes(), random).award_id))!.name })],
];

/** How far back, and how many of the players' own deeds, the town remembers. */
const MEMORY = { minutes: 720, deeds: 50 };

/** About every third minute something happens in the zone, and everybody in it hears the same. */
function newsOf(zone: number, minute: number): TMsgTitleDb | undefined {
  const random = randomFrom(seedOf('news', zone, minute));
  if (random() > 0.35) return undefined;
  const [ntemplateid, places] = pick(deeds, random);
  const { nick } = pick(neighbours(zone), random);
  return create(TMsgTitleDbSchema, { ntemplateid, mparam: { nick, name: nick, ...places(random) } });
}

/** What is new in the zone; each minute's news once, however often the player asks. */
export function hearNews(player: Player): void {
  const minute = Math.floor(player.now / MINUTE);
  const heard = player.notes('news', { minute: 0 });
  if (heard.minute === minute) return;
  heard.minute = minute;
  // The minute that has just ended: nobody can add to it any more.
  const deeds = told.get(player.gateway, player.zone)?.news.filter(({ time }) => Math.floor(time / MINUTE) === minute - 1);
  const vworldmsg = [...(deeds ?? []).map(({ message }) => message), newsOf(player.zone, minute) ?? []].flat();
  if (!vworldmsg.length) return;
  const news = encodeText(TWorldMsgZoneDbSchema, { vworldmsg });
  player.changes.note(NotifyType_WolrdMsgZone, NotifySubType_WolrdMsgZone, news);
}

const told = records<{ news: { time: number; message: TMsgTitleDb }[] }>('news');

/** Has the zone talk about a player. */
export function tellZone({ gateway, zone, profile, now }: Player, ntemplateid: number, places: Record<string, string>): void {
  const known = told.get(gateway, zone) ?? told.put(gateway, zone, { news: [] });
  const mparam = { nick: profile.snick, name: profile.snick, ...places };
  known.news = [{ time: now, message: create(TMsgTitleDbSchema, { ntemplateid, mparam }) }, ...known.news].slice(0, MEMORY.deeds);
}

/** What the zone has talked about lately, the newest first. */
export function recentNews({ gateway, zone, now }: Player, type: number, most: number): TMsgTitleDb[] {
  const minute = Math.floor(now / MINUTE);
  const heard = Array.from({ length: MEMORY.minutes }, (_, ago) => ({
    time: (minute - ago) * MINUTE,
    message: newsOf(zone, minute - ago),
  }));
  return [...(told.get(gateway, zone)?.news ?? []), ...heard]
    .sort((a, b) => b.time - a.time)
    .flatMap(({ message }) => message ?? [])
    .filter(({ ntemplateid }) => type !== WORLD_MSG_LOTTERY || ntemplateid === GENERAL_CAME)
    .slice(0, Math.max(0, most));
}
