/*
 * Spends books and shards on a formation the player owns, turns them into experience and raises
 * its level as far as that reaches. A book made for this very formation counts double, a shard
 * does not.
 */
import { ITEMTYPE_AURABOOK, ITEMTYPE_AURASHARD } from '../../src/proto';
import { commands, fail } from '../commands';
import { byKey, num, rowsWith } from '../store/tables';

/** A formation learns more from its own book. */
const OWN_BOOK = 2;

commands({
  CMD_UPGRADE_AURA_LVL(player, { iauraid, vusegoods }) {
    if (!player.login.mauradb[iauraid]) fail('RET_INVALIDPARAM');
    const levels = rowsWith('t_aura_lvl', 'aura_id', iauraid);
    const most = Math.max(...levels.map(({ lvl }) => num(lvl)));
    const formation = player.touch('mauradb', iauraid);
    if (formation.shlvl >= most) fail('HIGHEST');
    for (const { iid, inums } of vusegoods) {
      const book = byKey('t_item').get(iid);
      const type = num(book?.shitemtype);
      if (!inums || (type !== ITEMTYPE_AURABOOK && type !== ITEMTYPE_AURASHARD)) fail('RET_INVALIDPARAM');
      player.charge(iid, inums);
      const own = type === ITEMTYPE_AURABOOK && num(book?.shsubitemtype) === iauraid;
      formation.iexp += num(book?.iaddvalue) * inums * (own ? OWN_BOOK : 1);
    }
    const need = () => num(levels.find(({ lvl }) => num(lvl) === formation.shlvl)?.exp);
    // With steps of 100 and 250, 400 experience gives two levels and leaves 50. A step without a
    // cost ends the loop. At the highest level the rest is dropped.
    while (formation.shlvl < most && need() > 0 && formation.iexp >= need()) {
      formation.iexp -= need();
      formation.shlvl++;
    }
    if (formation.shlvl >= most) formation.iexp = 0;
    return {};
  },
});
