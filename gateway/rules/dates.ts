import { DATING_TYPE_FAVOR, DATING_TYPE_PVE_LVL, ITEMID_REDFLOWER, ITEMID_WITTY } from '../../src/proto';
import { commands, fail } from '../commands';
import { everyMorning, spend } from '../player/daily';
import type { Player } from '../player/player';
import { nextStage } from '../player/progress';
import { strengthenAll } from '../player/roster';
import { Deed, did } from '../player/tasks';
import { dressAfterDates } from '../player/wardrobe';
import { byKey, fields, num } from '../store/tables';

const DATES = 3;
const CHARM_PACK = 1102;

/** What she leaves behind after each date; the second time it is the gift that she likes best. */
const keepsakes: readonly ((nature: number) => readonly [id: number, count: number])[] = [
  () => [ITEMID_REDFLOWER, 5],
  (nature) => [ITEMID_WITTY + nature - 1, 10],
  () => [CHARM_PACK, 5],
];

/** Whether she has time for the next date. */
function isOpen(player: Player, id: number): boolean {
  const { shlvup, ifavor, vglamourdb } = player.beauty(id);
  const base = byKey('t_beauty_base').get(id)!;
  const column = (name: string) => num(base[`dating${shlvup + 1}_${name}`]);
  const needed = column('trig_value');
  switch (column('trig_type')) {
    case DATING_TYPE_FAVOR:
      return ifavor / num(fields(base.favor)[0]![0]) >= needed / 10_000;
    case DATING_TYPE_PVE_LVL: {
      const { chapter, level } = nextStage(player);
      return 100 * chapter + level >= needed;
    }
    default:
      return (vglamourdb[num(base.nature) - 1]?.shlvl ?? 0) >= needed;
  }
}

commands({
  /** A talk has come to its end; after a good one she remembers the date. It tires the player, if he isn't tired already. */
  CMD_UPDATE_BEAUTY_FATE_STATUS(player, { ibeautyid, bpass }) {
    const beauty = player.beauty(ibeautyid);
    if (beauty.shlvup >= DATES || !isOpen(player, ibeautyid)) fail('RET_INVALIDPARAM');
    spend(player, 'ienergy', Math.min(1, player.profile.ienergy));
    did(player, Deed.visit);
    if (bpass) player.award(...keepsakes[beauty.shlvup++]!(num(byKey('t_beauty_base').get(ibeautyid)!.nature)));
    dressAfterDates(player, beauty);
    return { stbeautydb: player.touch('mbeauty', ibeautyid) };
  },
});

// Players who were away while the beauties' part in the troupe's strength changed get it with their next day.
everyMorning(strengthenAll);
