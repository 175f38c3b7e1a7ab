import {
  BEAUTY_WINE_CON_DRAW,
  BEAUTY_WINE_DRAW,
  BEAUTY_WINE_FAIL,
  BEAUTY_WINE_WIN,
  create,
  TDrinkInfoSchema,
  TWineSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { spend } from '../player/daily';
import { Deed, did } from '../player/deeds';
import type { Player } from '../player/player';
import { isToday, MIDNIGHT } from '../store/clock';
import { byKey, fields, num } from '../store/tables';
import { please } from './beauties';

/** After so many cups they have had enough for today. */
const CUPS = { beauty: 3, player: 4 };
/** What a turn does for her favour, in shares of what her first level asks. Three cups with her open her heart. */
const FONDER = { [BEAUTY_WINE_WIN]: 1 / 3, [BEAUTY_WINE_DRAW]: 1 / 5, [BEAUTY_WINE_FAIL]: 1 / 10 };
const outcomes = [BEAUTY_WINE_WIN, BEAUTY_WINE_DRAW, BEAUTY_WINE_FAIL] as const;
/** One lets him win while they get to know each other; the other wins everywhere else. */
const [HOSTESS, LUCKY] = [30_005, 30_026];

/** Everybody is sober again with the new date, hours before the game's own day turns. */
export function drinks(player: Player) {
  const { profile, now } = player;
  profile.stdrinkinfo ??= create(TDrinkInfoSchema);
  const info = profile.stdrinkinfo;
  if (!isToday(info.ilastrefreshtime, now, MIDNIGHT)) {
    info.ilastrefreshtime = now;
    for (const wine of Object.values(info.mdrink)) Object.assign(wine, { icurwine: 0, icurbeautywine: 0 });
  }
  return info;
}

commands({
  /** A turn of guessing fingers over plum juice: who loses drinks, after a draw both do. */
  CMD_DRINK_WITH_BEAUTY(player, { ibeautyid }) {
    const beauty = player.beauty(ibeautyid);
    const stdrinkinfo = drinks(player);
    stdrinkinfo.mdrink[ibeautyid] ??= create(TWineSchema);
    const wine = stdrinkinfo.mdrink[ibeautyid];
    const needed = num(fields(byKey('t_beauty_base').get(ibeautyid)?.favor)[0][0]);
    const stand = { ibeautyid, ifavor: beauty.ifavor, stdrinkinfo };
    if (beauty.shfavorlvl > 0) fail('RET_MAX_FAVOR_LVL', stand);
    if (beauty.ifavor >= needed) fail('RET_MAX_FAVOR_EXP', stand);
    if (wine.icurbeautywine >= CUPS.beauty) fail('RET_BEAUTY_HAS_DRUNK', stand);
    if (wine.icurwine >= CUPS.player) fail('RET_GENERAL_HAS_DRUNK', stand);
    spend(player, 'ienergy', 1);
    did(player, Deed.visit);

    const lets = ibeautyid === HOSTESS || ibeautyid === LUCKY;
    const outcome = lets ? BEAUTY_WINE_WIN : outcomes[Math.floor(player.random() * outcomes.length)];
    if (outcome === BEAUTY_WINE_WIN) did(player, Deed.drink);
    if (outcome !== BEAUTY_WINE_FAIL) wine.icurbeautywine++;
    if (outcome !== BEAUTY_WINE_WIN) wine.icurwine++;
    const again = wine.iwinenum > 0 && wine.icontinuetype === outcome;
    wine.iwinenum++;
    wine.icontinuetype = outcome;
    wine.icontinuenums = again ? wine.icontinuenums + 1 : 1;
    // The same again amuses her: a little more each time.
    const icontinuefavor = again ? Math.ceil((needed / 30) * Math.min(3, wine.icontinuenums - 1)) : 0;
    please(player, ibeautyid, Math.ceil(needed * FONDER[outcome]) + icontinuefavor);
    const shwineresult = again ? outcome + BEAUTY_WINE_CON_DRAW : outcome;
    return { ibeautyid, shwineresult, ifavor: beauty.ifavor, icontinuefavor, stdrinkinfo };
  },
});
