import {
  COMMCONF_GENERAL_DISMISS_MONEY,
  COMMCONF_GENERAL_DISMISS_RETURN_RATE,
  COMMCONF_GENERAL_DISPLACE_SR_COST,
  COMMCONF_GENERAL_DISPLACE_SSR_COST,
  COMMCONF_GENERAL_REBORN_CONSUME,
  clone,
  create,
  GENERAL_GOLD_LVL,
  GENERAL_PURPLE_LVL,
  ITEMID_FIVE_ELE_STONE,
  ITEMID_MONEY,
  ITEMID_SOUL_STONE,
  OP_CANCEL,
  OP_SET,
  TCommAwardSchema,
  type TGeneralDb,
  TGeneralDbSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber, commonText } from '../conf/common';
import { isAtHome, isFree, release } from '../player/duties';
import { formOf, newGeneral } from '../player/goods';
import { learn, regrow } from '../player/growth';
import type { Player } from '../player/player';
import { type Costs, forgetCosts, share, starsOf, trainingOf, worthOf } from '../player/refunds';
import { openSkills, strengthen } from '../player/roster';
import { pick } from '../store/random';
import { byKey, list, num, rows } from '../store/tables';
import { leaveSchools } from '../world/schools';

/** The clinic: generals go home, begin anew, or turn out to be somebody else. */

const MOST_AT_ONCE = 12;

/** Those whom the player has chosen, if all of them have the time for it. */
function patients(player: Player, numbers: readonly number[]): TGeneralDb[] {
  const generals = [...new Set(numbers)].map((number) => player.general(number));
  if (!generals.length || generals.length > MOST_AT_ONCE) fail('RET_INVALIDPARAM');
  if (!generals.every((general) => isFree(player, general))) fail('GENERAL_BUSY');
  return generals;
}
const chosen = ({ igeneralinsid, vgeneralinsid }: { igeneralinsid: number; vgeneralinsid: number[] }): number[] =>
  vgeneralinsid.length ? vgeneralinsid : [igeneralinsid];

/** Everything that comes back, things before keepsakes. */
const awardsOf = (costs: Costs) => {
  const counts = new Map<number, number>();
  for (const [item, count] of costs) counts.set(item, (counts.get(item) ?? 0) + count);
  return [...counts]
    .sort(([a], [b]) => a - b)
    .map(([iawardid, iawardnums]) => create(TCommAwardSchema, { iawardid, iawardnums, itargetid: iawardid }));
};
/** Gives all of it, or refuses when the player couldn't keep it. */
function giveBack(player: Player, costs: Costs): Costs {
  for (const [item, count] of costs) player.deliver(item, count);
  return costs;
}

// ---- going home

/** Stones that a dismissed general leaves behind: as many as his rebirth would cost. */
const shadowOf = ({ shqualitylvl }: TGeneralDb): number =>
  list(commonText(COMMCONF_GENERAL_REBORN_CONSUME))[shqualitylvl - 1] ?? 0;

function leftBy(player: Player, general: TGeneralDb): Costs {
  const spent = [...worthOf(player, general), ...trainingOf(player, general)];
  const rate = commonNumber(COMMCONF_GENERAL_DISMISS_RETURN_RATE);
  const stones = shadowOf(general);
  return [...share(spent, rate), ...(stones ? ([[ITEMID_SOUL_STONE, stones]] as const) : [])];
}

// ---- beginning anew

const spentOn = (player: Player, general: TGeneralDb): Costs => [...trainingOf(player, general), ...starsOf(general)];

/** Stars go as far as it is known what they cost. */
function firstQuality({ shqualitylvl, vqualityconsume }: TGeneralDb): number {
  let quality = shqualitylvl;
  while (vqualityconsume[quality]) quality--;
  return quality;
}

/** Puts a general back to the beginning of his training; he keeps his equipment and his companion. */
function beginAnew(player: Player, general: TGeneralDb): void {
  const { iid, igeneralinsid } = general;
  const quality = firstQuality(general);
  const isWashed = general.iwashingcount + general.ihighwashingcount > 0;
  const fresh = newGeneral(iid, igeneralinsid, player.random, quality)!;
  regrow(general, () => Object.assign(general, { shclasslvl: 0, shqualitylvl: quality }));
  if (isWashed) general.stabilily = fresh.stabilily;
  const { shlvl, iexp, shstarlvl, shshape, mskill, stsectstudydb } = fresh;
  Object.assign(general, { shlvl, iexp, shstarlvl, shshape, mskill, stsectstudydb });
  Object.assign(general, { iwashingcount: 0, ihighwashingcount: 0, ignosisdancount: 0, vqualityconsume: {} });
  for (let reached = num(byKey('t_general_base').get(iid)?.quality) + 1; reached <= quality; reached++) {
    learn(general, num(byKey('t_general_quality', 'general_id', 'quality_lvl').get(1000 * iid + reached)?.skill_id));
  }
  forgetCosts(player, general, 'training');
  leaveSchools(player, general);
  strengthen(player, general);
  player.touch('mallgeneral', igeneralinsid);
}

// ---- being somebody else

const stonesFor: Readonly<Record<number, string>> = {
  [GENERAL_PURPLE_LVL]: COMMCONF_GENERAL_DISPLACE_SR_COST,
  [GENERAL_GOLD_LVL]: COMMCONF_GENERAL_DISPLACE_SSR_COST,
};

/** Turns a general into another one of the same birth, who keeps everything that was learned and worn. */
function turnInto(general: TGeneralDb, iid: number): TGeneralDb {
  const other = clone(TGeneralDbSchema, general);
  regrow(other, () => Object.assign(other, { iid, shshape: formOf(iid, general.shqualitylvl), shskinid: 0, vfate: [] }));
  const own = newGeneral(iid, general.igeneralinsid, () => 0)!.mskill;
  for (const [position, skill] of Object.entries(other.mskill)) {
    Object.assign(skill, { igeneralid: iid, iesotericaid: own[Number(position)]?.iesotericaid ?? skill.iesotericaid });
  }
  openSkills(other);
  return other;
}

/** What he carries and who stands by him know him by his new name. */
function rename(player: Player, { iid, igeneralinsid, ibeautyid, mesoterica }: TGeneralDb): void {
  for (const piece of player.equipment().filter((worn) => worn.igeneralinsid === igeneralinsid)) {
    player.putEquipment(Object.assign(piece, { igeneral: iid }));
  }
  for (const book of Object.values(mesoterica)) if (book) player.touch('mesotericadb', book).igeneralid = iid;
  if (ibeautyid) player.touch('mbeauty', ibeautyid).igeneralid = iid;
}

commands({
  CMD_GENERAL_DISMISS_UI(player, request) {
    return { vawardlist: awardsOf(patients(player, chosen(request)).flatMap((general) => leftBy(player, general))) };
  },

  /** Everybody gets his travel money. */
  CMD_GENERAL_DISMISS(player, request) {
    const generals = patients(player, chosen(request));
    if (generals.length === Object.keys(player.login.mallgeneral).length) fail('LAST_GENERAL');
    player.charge(ITEMID_MONEY, commonNumber(COMMCONF_GENERAL_DISMISS_MONEY) * generals.length);
    const back = generals.flatMap((general) => {
      const left = giveBack(player, leftBy(player, general));
      release(player, general);
      return left;
    });
    return { vawardlist: awardsOf(back) };
  },

  CMD_GENERAL_REBORN_UI(player, { vgeneralinsid }) {
    return { vawardlist: awardsOf(patients(player, vgeneralinsid).flatMap((general) => spentOn(player, general))) };
  },

  CMD_GENERAL_REBORN(player, { vgeneralinsid }) {
    const back = patients(player, vgeneralinsid).flatMap((general) => {
      const spent = spentOn(player, general);
      if (!spent.length) fail('RET_INVALIDPARAM');
      player.charge(ITEMID_SOUL_STONE, shadowOf(general));
      beginAnew(player, general);
      return giveBack(player, spent);
    });
    return { vawardlist: awardsOf(back) };
  },

  /** Who comes is up to fate; he waits until the player has made up his mind. */
  CMD_GENERAL_DISPLACE(player, { igeneralinsid }) {
    const general = player.general(igeneralinsid);
    // He stays in his line-ups, whoever he turns out to be.
    if (!isAtHome(player, general)) fail('GENERAL_BUSY');
    player.charge(ITEMID_FIVE_ELE_STONE, commonNumber(stonesFor[general.shqualitylvl] ?? fail('RET_INVALIDPARAM')));
    const born = byKey('t_general_base').get(general.iid)?.quality;
    const others = rows('t_general_base').filter((row) => row.quality === born && num(row.general_id) !== general.iid);
    const stgeneraldb = turnInto(general, num(pick(others, player.random).general_id));
    strengthen(player, stgeneraldb);
    player.login.mallcachegeneral = { [igeneralinsid]: stgeneraldb };
    return { stgeneraldb };
  },

  CMD_SET_GENERAL_DISPLACE(player, { igeneralinsid, ioptype }) {
    if (ioptype !== OP_SET && ioptype !== OP_CANCEL) fail('RET_INVALIDPARAM');
    const offer = player.login.mallcachegeneral[igeneralinsid] ?? fail('RET_NO_GENERAL');
    const general = player.general(igeneralinsid);
    player.login.mallcachegeneral = {};
    if (ioptype === OP_CANCEL) return { ioptype, stgeneraldb: general };
    // He may have been trained since the offer was made.
    const other = turnInto(general, offer.iid);
    player.login.mallgeneral[igeneralinsid] = other;
    rename(player, other);
    player.collect(other);
    strengthen(player, other);
    return { ioptype, stgeneraldb: other };
  },
});
