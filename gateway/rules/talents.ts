/*
 * Spends a player's free talent points on levels and gives them back. An upgrade request runs
 * through raise once for each talent it names; a reset charges a fee and returns the points of one
 * type. Points only move between the free pool and the type's own count, and both commands end
 * with strengthenAll, after the talents have changed.
 */
import {
  COMMCONF_TALENT_OPEN_LVL,
  COMMCONF_TALENT_POINT_RESET_COST_VAL,
  create,
  ITEMID_SHELL_MONEY,
  type TalentDb,
  TalentInfoSchema,
  type TalentTypeDb,
  TalentTypeDbSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import type { Player } from '../player/player';
import { strengthenAll } from '../player/roster';
import { byKey, num, pairs, type Row } from '../store/tables';

const talentRow = (id: number): Row => byKey('t_talent_base', 'talent_id').get(id) ?? fail('RET_INVALIDPARAM');

/** A talent's highest level; titles of the king's peak raise it. */
function capOf(row: Row, title = Number.POSITIVE_INFINITY): number {
  const raised = pairs(row.unlock_kings_need).filter(([, needed]) => title >= needed);
  // The last pair that the title satisfies wins, so the table has to list them in rising order.
  // Without a title every pair passes, which gives the highest level there can be.
  return raised.at(-1)?.[0] ?? num(row.max_lvl);
}

/** Points that a type has had once count for others for good. */
const isOpen = (talents: TalentDb, row: Row): boolean =>
  pairs(row.unlock_need).every(([type, points]) => {
    const spent = talents.mtalenttypedb[type];
    return Math.max(spent?.ipointnums ?? 0, spent?.ipointmax ?? 0) >= points;
  });

function raise(player: Player, talents: TalentDb, id: number, levels: number): void {
  if (!Number.isInteger(levels) || levels < 1) fail('RET_INVALIDPARAM');
  const row = talentRow(id);
  const kind: TalentTypeDb = (talents.mtalenttypedb[num(row.talent_type)] ??= create(TalentTypeDbSchema));
  const talent = (kind.mtalentinfo[id] ??= create(TalentInfoSchema, { italentid: id }));
  // Tells a finished talent from one that waits for a title: with a cap of 5 now and 10 at the
  // end, level 5 passes here and fails below.
  if (talent.italentlvl >= capOf(row)) fail('HIGHEST');
  const cap = capOf(row, player.profile.stkingspeakdb?.ikingsjuelv ?? 0);
  if (!isOpen(talents, row) || talent.italentlvl + levels > cap) fail('RET_KINGS_PEAK_NO_UPGRADE');
  if (talents.italentnums < levels) fail('RET_NOTENOUGHITEM');
  talents.italentnums -= levels;
  talent.italentlvl += levels;
  kind.ipointnums += levels;
  kind.ipointmax = Math.max(kind.ipointmax, kind.ipointnums);
}

commands({
  CMD_TALENT_UP_LVL(player, { italentid, vtalentup }) {
    if (player.level < commonNumber(COMMCONF_TALENT_OPEN_LVL)) fail('LEVEL_TOO_LOW');
    const talents = player.touch('sttalentdb');
    if (italentid) raise(player, talents, italentid, 1);
    // Here italentlvl is the number of levels to add, not the level to reach.
    for (const { italentid: id, italentlvl } of vtalentup) raise(player, talents, id, italentlvl);
    strengthenAll(player);
    return {};
  },

  CMD_TALENT_RESET(player, { italenttype }) {
    const talents = player.touch('sttalentdb');
    const kind = talents.mtalenttypedb[italenttype];
    if (!kind?.ipointnums) fail('RET_INVALIDPARAM');
    player.charge(ITEMID_SHELL_MONEY, commonNumber(COMMCONF_TALENT_POINT_RESET_COST_VAL));
    talents.italentnums += kind.ipointnums;
    // ipointmax stays as it is, and through it isOpen keeps other types unlocked.
    Object.assign(kind, { ipointnums: 0, mtalentinfo: {} });
    strengthenAll(player);
    return {};
  },
});
