import { ENERGY_FOR_FAVOUR, HIGHEST_FAVOUR } from '../../src/beauties/house/favour';
import { COMMCONF_BEAUTY_GLAMOUR_LVL_BEAUTY, ITEMID_REDFLOWER, ITEMID_WITTY, type TBeautyDb } from '../../src/proto';
import { commands, fail } from '../commands';
import { commonText } from '../conf/common';
import { spend } from '../player/daily';
import { Deed, did } from '../player/deeds';
import type { Player } from '../player/player';
import { strengthen, strengthenAll } from '../player/roster';
import { widenCharms } from '../player/wardrobe';
import { dayOf, MIDNIGHT } from '../store/clock';
import { byKey, fields, list, num } from '../store/tables';
import { favourForDate } from './dates';

/** Favour for the next level, then the highest levels of the four charms. */
const favourOf = (id: number): number[] => fields(byKey('t_beauty_base').get(id)?.favor)[0].map(num);

/** The value of a charm at a level, on a straight line from the first to the highest. */
const along = (from: number, to: number, highest: number, level: number): number =>
  Math.floor(((to - from) / Math.max(1, highest - 1)) * (level - 1) + from);

function part(player: Player, beauty: TBeautyDb): void {
  const general = player.login.mallgeneral[beauty.igeneralinsid];
  Object.assign(beauty, { igeneralid: 0, igeneralinsid: 0 });
  player.touch('mbeauty', beauty.iid);
  if (!general) return;
  general.ibeautyid = 0;
  strengthen(player, general);
  player.touch('mallgeneral', general.igeneralinsid);
}

/**
 * Her heart opens a little further, and her favour has to grow anew; there is nothing beyond the last time. A date that it
 * had opened stays open.
 */
function befriend(player: Player, beauty: TBeautyDb): void {
  beauty.shfavorlvl++;
  beauty.ifavor = beauty.shfavorlvl < HIGHEST_FAVOUR ? favourForDate(beauty) : favourOf(beauty.iid)[0];
  widenCharms(player, beauty.iid);
  strengthenAll(player);
}

/** A beauty who has joined the player grows fonder of him, as far as her next level asks; undefined for any other. */
export function please(player: Player, ibeautyid: number, points: number) {
  const beauty = player.login.mbeauty[ibeautyid];
  if (!beauty || beauty.shfavorlvl >= HIGHEST_FAVOUR) return undefined;
  const [imaxfavor = 0] = favourOf(ibeautyid);
  const iaddfavor = Math.max(0, Math.min(points, imaxfavor - beauty.ifavor));
  beauty.ifavor += iaddfavor;
  player.touch('mbeauty', ibeautyid);
  return { ibeautyid, iaddfavor, ifavor: beauty.ifavor, imaxfavor };
}

/** In a zone's first days the whole town talks of one of them each day. */
function beautyOfTheDay({ opened, now }: Player): number | undefined {
  return list(commonText(COMMCONF_BEAUTY_GLAMOUR_LVL_BEAUTY))[dayOf(now, MIDNIGHT) - dayOf(opened, MIDNIGHT)];
}

commands({
  /** Red flowers raise her favour, up to what the next level asks for. */
  CMD_UPGRADE_BEAUTY_FAVOR(player, { ibeautyid, iflowernum }) {
    const beauty = player.beauty(ibeautyid);
    const [needed] = favourOf(ibeautyid);
    if (iflowernum < 1) fail('RET_INVALIDPARAM');
    if (beauty.shfavorlvl >= HIGHEST_FAVOUR) fail('RET_MAX_FAVOR_LVL');
    if (beauty.ifavor >= needed!) fail('RET_MAX_FAVOR_EXP');
    player.charge(ITEMID_REDFLOWER, iflowernum);
    beauty.ifavor = Math.min(needed!, beauty.ifavor + iflowernum * num(byKey('t_item').get(ITEMID_REDFLOWER)!.iaddvalue));
    player.touch('mbeauty', ibeautyid);
    // A stranger becomes a friend only by a visit; for the next levels flowers are enough.
    if (beauty.shfavorlvl > 0 && beauty.ifavor >= needed!) befriend(player, beauty);
    did(player, Deed.gift, iflowernum);
    did(player, Deed.visit);
    return { ibeautyid, ifavor: beauty.ifavor };
  },

  CMD_UPGRADE_BEAUTY_FAVOR_LVL(player, { ibeautyid }) {
    const beauty = player.beauty(ibeautyid);
    if (beauty.shfavorlvl >= HIGHEST_FAVOUR) fail('RET_MAX_FAVOR_LVL');
    if (player.profile.ienergy < ENERGY_FOR_FAVOUR) fail('RET_BEAUTYNOTENOUGHENGRY_THREE');
    if (beauty.ifavor < favourOf(ibeautyid)[0]) fail('RET_NOTENOUGHITEM');
    spend(player, 'ienergy', ENERGY_FOR_FAVOUR);
    befriend(player, beauty);
    return { stbeautydb: player.touch('mbeauty', ibeautyid) };
  },

  CMD_UPGRADE_BEAUTY_GLAMOUR(player, { ibeautyid, shtype, iitemnum }) {
    const beauty = player.beauty(ibeautyid);
    const charm = beauty.vglamourdb[shtype - 1] ?? fail('RET_INVALIDPARAM');
    if (iitemnum < 1) fail('RET_INVALIDPARAM');
    const base = favourOf(ibeautyid)[shtype];
    const highest = base + charm.iskinupmaxlvl;
    if (charm.shlvl >= highest) fail('HIGHEST');
    const gift = ITEMID_WITTY + shtype - 1;
    player.charge(gift, iitemnum);
    charm.iexp += iitemnum * num(byKey('t_item').get(gift)!.iaddvalue);
    const needed = () => num(byKey('t_glamour_level').get(charm.shlvl)?.exp);
    const before = charm.shlvl;
    while (charm.shlvl < highest && needed() && charm.iexp >= needed()) {
      charm.iexp -= needed();
      charm.shlvl++;
    }
    const [, team, teamMost, first, most] = fields(byKey('t_beauty_base').get(ibeautyid)!.glamour)[shtype - 1].map(num);
    charm.ipkattr = along(team!, teamMost!, base, charm.shlvl);
    charm.iglamour = along(first!, most!, base, charm.shlvl);
    strengthenAll(player);
    did(player, Deed.gift, iitemnum);
    did(player, Deed.visit);
    if (ibeautyid === beautyOfTheDay(player)) did(player, Deed.charmOfTheDay, charm.shlvl - before);
    return { stbeautydb: player.touch('mbeauty', ibeautyid) };
  },

  CMD_SET_BEAUTY(player, { igeneralinsid, ibeautyid }) {
    const general = player.general(igeneralinsid);
    const beauty = player.beauty(ibeautyid);
    part(player, beauty);
    const before = player.login.mbeauty[general.ibeautyid];
    if (before) part(player, before);
    general.ibeautyid = ibeautyid;
    Object.assign(beauty, { igeneralid: general.iid, igeneralinsid });
    strengthen(player, general);
    return { stgeneraldb: player.touch('mallgeneral', igeneralinsid), stbeautydb: player.touch('mbeauty', ibeautyid) };
  },

  CMD_CANCEL_BEAUTY(player, { igeneralinsid, ibeautyid }) {
    const general = player.general(igeneralinsid);
    const beauty = player.beauty(ibeautyid || general.ibeautyid);
    part(player, beauty);
    return { stgeneraldb: general, stbeautydb: beauty };
  },
});
