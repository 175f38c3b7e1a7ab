import {
  CRIT_NO,
  CRIT_YES,
  encodeText,
  ITEMID_FIRECRACKER,
  KPI_ACTIVE_YEAR_MONSTER,
  KpiActiveDbSchema,
  NotifyType_Kpi,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { Deed, did } from '../player/deeds';
import type { Player } from '../player/player';
import { scoreAwards } from '../player/scores';
import { collect, recall } from '../player/targets';
import { pickWeighted } from '../store/random';

/** The year beast fears firecrackers. It leaves something each time, and boxes the more it is frightened; then it comes back. */

const BUNDLES = [1, 10];
/** One string of firecrackers. */
const [LEAST, MOST] = [80, 160];
const CRITICAL = 0.1;

/** What falls out of its mane: things, how many, and how likely. */
const dropped = [
  [1, 8000, 30],
  [16, 200, 25],
  [27, 100, 20],
  [4, 2, 10],
  [35, 1, 10],
  [9, 10, 4],
  [36, 1, 1],
] as const;

function beastOf(player: Player) {
  const record = player.profile.stkpidb?.mstkpiactivedb[KPI_ACTIVE_YEAR_MONSTER];
  const editions = player.conf.mtypekpiactivecf[KPI_ACTIVE_YEAR_MONSTER]?.mkpiactivecf;
  const edition = editions?.[record?.iactiveid ?? 0];
  return record && edition && player.now <= edition.iendtime ? { record, edition } : fail('NOT_NOW');
}

commands({
  CMD_BOMB_YEARMONSTER(player, { itimes }) {
    if (!BUNDLES.includes(itimes)) fail('RET_INVALIDPARAM');
    const { record, edition } = beastOf(player);
    if (record.iround >= edition.itotalround) fail('LIMIT_REACHED');
    if (record.icurcount >= edition.vgift.at(-1)!.itotalcount) fail('BOXES_FIRST');
    player.charge(ITEMID_FIRECRACKER, itimes);
    const { random } = player;
    let [itotalhurt, icrittype] = [0, CRIT_NO as number];
    for (let i = 0; i < itimes; i++) {
      const isCritical = random() < CRITICAL;
      if (isCritical) icrittype = CRIT_YES;
      itotalhurt += Math.round(LEAST + random() * (MOST - LEAST)) * (isCritical ? 2 : 1);
      const [thing, count] = pickWeighted(dropped, ([, , rate]) => rate, random)!;
      player.award(thing, count);
    }
    did(player, Deed.beastHurt, itotalhurt);
    return { itotalhurt, icrittype };
  },
});

/** With the last box of a turn the next one begins; after the last turn everything stays as it is. */
scoreAwards(KPI_ACTIVE_YEAR_MONSTER + 10_000, (player, box) => {
  const { record, edition } = beastOf(player);
  if (!collect(player, KPI_ACTIVE_YEAR_MONSTER, box))
    return recall(player, KPI_ACTIVE_YEAR_MONSTER, box) ? record.mscoreaward : fail('ALREADY_TAKEN');
  if (edition.vgift.every((_, i) => record.mscoreaward[i + 1]?.igettimes)) {
    record.iround++;
    if (record.iround < edition.itotalround) {
      record.icurcount = 0;
      // How often a box has been collected tells the client that it isn't one of the last turn.
      for (const award of Object.values(record.mscoreaward)) award.igettimes = 0;
    }
    player.changes.note(NotifyType_Kpi, KPI_ACTIVE_YEAR_MONSTER, encodeText(KpiActiveDbSchema, record));
  }
  return record.mscoreaward;
});
