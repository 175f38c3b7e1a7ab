import { DATING_TYPE_FAVOR, DATING_TYPE_PVE_LVL, ITEMID_REDFLOWER, ITEMID_WITTY, type TBeautyDb } from '../../src/proto';
import { commands, fail } from '../commands';
import { everyMorning, spend } from '../player/daily';
import { Deed, did } from '../player/deeds';
import type { Player } from '../player/player';
import { nextStage } from '../player/progress';
import { strengthenAll } from '../player/roster';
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

/** What the next date waits for. */
function trigger({ iid, shlvup }: TBeautyDb): { kind: number; needed: number } {
  const column = (name: string) => num(byKey('t_beauty_base').get(iid)?.[`dating${shlvup + 1}_trig_${name}`]);
  return { kind: column('type'), needed: column('value') };
}
/** Favour without which the next date doesn't come about. */
export function favourForDate(beauty: TBeautyDb): number {
  const { kind, needed } = trigger(beauty);
  const full = num(fields(byKey('t_beauty_base').get(beauty.iid)?.favor)[0][0]);
  return kind === DATING_TYPE_FAVOR ? Math.ceil((full * needed) / 10_000) : 0;
}

/** Whether she has time for the next date. */
function isOpen(player: Player, id: number): boolean {
  const beauty = player.beauty(id);
  const { kind, needed } = trigger(beauty);
  switch (kind) {
    case DATING_TYPE_FAVOR:
      return beauty.ifavor >= favourForDate(beauty);
    case DATING_TYPE_PVE_LVL: {
      const { chapter, level } = nextStage(player);
      return 100 * chapter + level >= needed;
    }
    default:
      return (beauty.vglamourdb[num(byKey('t_beauty_base').get(id)!.nature) - 1]?.shlvl ?? 0) >= needed;
  }
}

commands({
  /** A talk has come to its end; after a good one she remembers the date. It tires the player, if he isn't tired already. */
  CMD_UPDATE_BEAUTY_FATE_STATUS(player, { ibeautyid, bpass }) {
    const beauty = player.beauty(ibeautyid);
    if (beauty.shlvup >= DATES || !isOpen(player, ibeautyid)) fail('RET_INVALIDPARAM');
    spend(player, 'ienergy', Math.min(1, player.profile.ienergy));
    did(player, Deed.visit);
    if (bpass) did(player, Deed.date);
    if (bpass) player.award(...keepsakes[beauty.shlvup++](num(byKey('t_beauty_base').get(ibeautyid)!.nature)));
    dressAfterDates(player, beauty);
    return { stbeautydb: player.touch('mbeauty', ibeautyid) };
  },
});

// Players who were away while the beauties' part in the troupe's strength changed get it with their next day.
everyMorning(strengthenAll);
