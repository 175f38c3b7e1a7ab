import { encodeText, NotifySubType_WolrdMsgZone, NotifyType_WolrdMsgZone, TWorldMsgZoneDbSchema } from '../src/proto';
import { neighbours } from './people';
import type { Player } from './player';
import { pick, type Random, randomFrom, seedOf } from './random';
import { rows } from './tables';

/** What the neighbours are talked about for: the announcement's template, and what stands in its places. */
const deeds: readonly (readonly [template: number, (random: Random) => Record<string, string>])[] = [
  [104, (random) => ({ chapter: pick(rows('t_pve_map'), random).map_name! })],
  [107, (random) => ({ beauty: pick(rows('t_beauty_base'), random).name! })],
  [111, () => ({})],
  [113, () => ({})],
  [114, () => ({})],
  [119, (random) => ({ general: pick(rows('t_general_base'), random).name! })],
];

/** About every third minute something happens in the zone, and everybody in it hears the same. */
export function hearNews(player: Player): void {
  const random = randomFrom(seedOf('news', player.zone, Math.floor(player.now / 60)));
  if (random() > 0.35) return;
  const [ntemplateid, places] = pick(deeds, random);
  const mparam = { nick: pick(neighbours(player.zone), random).nick, ...places(random) };
  const news = encodeText(TWorldMsgZoneDbSchema, { vworldmsg: [{ ntemplateid, mparam }] });
  player.changes.note(NotifyType_WolrdMsgZone, NotifySubType_WolrdMsgZone, news);
}
