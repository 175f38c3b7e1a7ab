import {
  create,
  encodeText,
  NotifySubType_WolrdMsgZone,
  NotifyType_WolrdMsgZone,
  SCORE_RANK_PVE_PK,
  type TMsgTitleDb,
  TMsgTitleDbSchema,
  TWorldMsgZoneDbSchema,
  WORLD_MSG_LOTTERY,
} from '../../src/proto';
import type { Gateway } from '../gateway';
import type { Player } from '../player/player';
import { MINUTE } from '../store/clock';
import { pick, type Random, randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { byKey, rows, rowsWith } from '../store/tables';
import { type Neighbour, neighbours } from './people';
import { scoreOfNeighbour } from './standings';

/** Somebody great has followed a poster; the announcement calls the finder `name`. */
export const GENERAL_CAME = 119;
const GOLDEN_WALL = 2;

const greatOnes = () => rowsWith('t_lottery_pool', 'pool_id', GOLDEN_WALL).filter((row) => row.gold === '1');

const greatOne = (random: Random) => ({
  general: byKey('t_general_base').get(Number(pick(greatOnes(), random).award_id))!.name,
});

/** The last chapter that somebody has passed. */
function chapterOf(person: Neighbour) {
  const passed = Math.floor(scoreOfNeighbour(person, SCORE_RANK_PVE_PK) / 1000) - 1;
  return passed > 0 ? { chapter: rows('t_pve_map')[passed - 1].map_name } : undefined;
}

/**
 * What the neighbours are talked about for: the announcement's template, and what stands in its places. Nothing here may
 * send a player somewhere in vain.
 */
const deeds: readonly (readonly [template: number, (random: Random, who: Neighbour) => Record<string, string> | undefined])[] = [
  [101, () => ({})],
  [104, (_, who) => chapterOf(who)],
  [107, (random) => ({ beauty: pick(rows('t_beauty_base'), random).name })],
  [114, () => ({})],
  [GENERAL_CAME, greatOne],
  [120, greatOne],
];

/** How far back, and how many of the players' own deeds, the town remembers. */
const MEMORY = { minutes: 720, deeds: 50 };

/** About every third minute something happens in the zone, and everybody in it hears the same. */
function newsOf(zone: number, minute: number): TMsgTitleDb | undefined {
  const random = randomFrom(seedOf('news', zone, minute));
  if (random() > 0.35) return undefined;
  const [ntemplateid, placesOf] = pick(deeds, random);
  const person = pick(neighbours(zone), random);
  const places = placesOf(random, person);
  const { nick } = person;
  return places && create(TMsgTitleDbSchema, { ntemplateid, mparam: { nick, name: nick, ...places } });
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

const told = records<{ news: News[] }>('news');

/** Has a zone talk about somebody. */
export function tellOf(
  gateway: Gateway,
  zone: number,
  nick: string,
  ntemplateid: number,
  places: Record<string, string> = {},
): void {
  const known = told.get(gateway, zone) ?? told.put(gateway, zone, { news: [] });
  const message = create(TMsgTitleDbSchema, { ntemplateid, mparam: { nick, name: nick, ...places } });
  known.news = [{ time: gateway.now(), message }, ...known.news].slice(0, MEMORY.deeds);
}
/** Has the zone talk about a player. */
export const tellZone = ({ gateway, zone, profile }: Player, ntemplateid: number, places: Record<string, string>): void =>
  tellOf(gateway, zone, profile.snick, ntemplateid, places);

interface News {
  readonly time: number;
  readonly message: TMsgTitleDb;
}
/** What the neighbours in a zone have been talked about for in the last minutes, the newest first. */
function heardOf(zone: number, now: number, minutes: number): News[] {
  const last = Math.floor(now / MINUTE);
  return Array.from({ length: minutes }, (_, ago) => last - ago).flatMap((minute) => {
    const message = newsOf(zone, minute);
    return message ? { time: minute * MINUTE, message } : [];
  });
}

/** What the zone has talked about lately, the newest first. */
export const recentNews = ({ gateway, zone, now }: Player, type: number, most: number): TMsgTitleDb[] =>
  [...(told.get(gateway, zone)?.news ?? []), ...heardOf(zone, now, MEMORY.minutes)]
    .sort((a, b) => b.time - a.time)
    .map(({ message }) => message)
    .filter(({ ntemplateid }) => type !== WORLD_MSG_LOTTERY || ntemplateid === GENERAL_CAME)
    .slice(0, Math.max(0, most));

/** What is called out among those who chat: deeds of players, and who has found somebody great. */
export function calledOut({ gateway, zone, now }: Player, minutes: number): { time: number; text: string }[] {
  const deeds = (told.get(gateway, zone)?.news ?? []).filter(({ time }) => now - time < minutes * MINUTE);
  const finds = heardOf(zone, now, minutes).filter(({ message }) => message.ntemplateid === GENERAL_CAME);
  return [...deeds, ...finds].map(({ time, message }) => ({ time, text: textOf(message.ntemplateid, message.mparam) }));
}
/** An announcement with its places filled. */
export const textOf = (template: number, places: Record<string, string> = {}): string =>
  byKey('t_title_template')
    .get(template)!
    .smsgcont.replace(/\{(\w+)\}/g, (_, place: string) => places[place] ?? '');
