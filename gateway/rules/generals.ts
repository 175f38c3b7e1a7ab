/*
 * Turns keepsakes into generals and deals a general's aptitudes anew. Both commands check their
 * conditions, charge the player and only then change the roster.
 */
import {
  COMMCONF_GENERAL_PULP_WASHING_OPEN_LV,
  create,
  ITEMID_GENERAL_PULP_WASHING,
  ITEMID_GENERAL_PULP_WASHING_HIGH,
  TAbilitySchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { KEEPSAKE } from '../conf/items';
import type { Player } from '../player/player';
import { recruited } from '../player/recruits';
import { strengthen } from '../player/roster';
import { aptitudesOf } from '../player/strength';
import { byKey, num } from '../store/tables';

/** Keepsakes bring the one they tell of, as often as there are enough of them. */
function call(player: Player, id: number, times: number): void {
  // A general without a chip_need can't be called. The negated comparison also refuses NaN, which
  // times < 1 would let through.
  const each = num(byKey('t_general_base').get(id)?.chip_need);
  if (!each || !(times >= 1)) fail('RET_INVALIDPARAM');
  // Each general needs a free grid, so room is checked before any keepsakes are charged.
  if (player.freeGrids() < times) fail('ROSTER_FULL');
  player.charge(id + KEEPSAKE, each * times);
  player.award(id, times);
  recruited(player, id, times);
}

commands({
  /** His gifts are dealt anew; the better wash keeps whatever was higher. */
  CMD_GENERAL_PULP_WASHING(player, { igeneralinsid, bhigh }) {
    const general = player.general(igeneralinsid);
    if (player.level < commonNumber(COMMCONF_GENERAL_PULP_WASHING_OPEN_LV)) fail('LEVEL_TOO_LOW');
    player.charge(ITEMID_GENERAL_PULP_WASHING);
    // If this charge fails, the one above must not stick either; the tests expect the common wash
    // to be kept.
    if (bhigh) player.charge(ITEMID_GENERAL_PULP_WASHING_HIGH);
    general[bhigh ? 'ihighwashingcount' : 'iwashingcount']++;
    const { random } = player;
    const before = general.stabilily;
    const [low, high] = [aptitudesOf(general, 0), aptitudesOf(general, 1)];
    const dealt = create(TAbilitySchema);
    for (const name of Object.keys(low) as (keyof typeof low)[]) {
      // Between 80 and 120, a random 0.25 gives 90; with bhigh and an earlier 95, the 95 stays.
      const value = Math.round(low[name] + (high[name] - low[name]) * random());
      dealt[name] = bhigh ? Math.max(value, before?.[name] ?? 0) : value;
    }
    general.stabilily = dealt;
    strengthen(player, general);
    return { stgeneraldb: player.touch('mallgeneral', igeneralinsid) };
  },

  CMD_COMPOSE_GENERAL(player, { igeneralid, icomposenums }) {
    // Zero or a missing number means one; a negative number passes through and is refused by call.
    call(player, igeneralid, icomposenums || 1);
    return {};
  },
});
