/*
 * Points held as an item make a level, and each level reached yields one item packet, plus a
 * second one when the pass is premium. The pass record on the profile keeps the begin time, the
 * premium flag and the marks of what was taken, while the points stay in the player's item count.
 * Taking marks and collects in one go, so whoever calls it must hand out the result. At the end of
 * a season the leftovers have to be gathered before the morning's clearing, since that removes the
 * points and marks they are worked out from.
 */
import {
  COMMCONF_BLACK_DRAGON_EXP,
  COMMCONF_BLACK_DRAGON_LAST_DAY,
  COMMCONF_BLACK_DRAGON_LVL_PRICE,
  COMMCONF_BLACK_DRAGON_RESET_DAY,
  COMMCONF_BLACK_DRAGON_RESET_LVL,
  COMMCONF_BLACK_DRAGON_SKU,
  create,
  DAILY_GIFT_DRAGON_PASS,
  ITEMID_BLACK_DRAGON_POINTS,
  ITEMID_SHELL_MONEY,
  TASK_TYPE_DRAGON_ULTIMATE,
  TDragonPassDbSchema,
  TTaskSystemDbSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { BOUGHT_GIFTS } from '../conf/charges';
import { commonNumber } from '../conf/common';
import { everyMorning } from '../player/daily';
import { sendForgotten, whenOver } from '../player/endings';
import type { Player } from '../player/player';
import { onlyOnce, whenPaid } from '../player/purchases';
import { takeLeft } from '../player/tasks';
import { dayOf } from '../store/clock';
import { num, rowsWith } from '../store/tables';
import { dailyGifts } from './dailygifts';

/** The night watch: points make levels, each level has an award for everybody and one for those who have paid. */

const DAILY_POINTS = 100;

const levelsOf = (player: Player) => player.conf.vdragonpasscf;

function passOf(player: Player) {
  const { profile, now } = player;
  // The record is made on first use, and that moment becomes the start of the season.
  return (profile.stdragonpassdb ??= create(TDragonPassDbSchema, { ibegintime: now, bpremium: false }));
}
/**
 * 0 on the day the pass began, 1 on the next.
 */
const dayOfSeason = (player: Player): number => dayOf(player.now) - dayOf(passOf(player).ibegintime);

function levelOf(player: Player, more = 0): number {
  const points = player.count(ITEMID_BLACK_DRAGON_POINTS) + more;
  // If a level took 1000 points, 0 to 999 would be level 1 and 2500 level 3. The cap holds extra
  // points at the last level of the table.
  return Math.min(levelsOf(player).length, Math.floor(points / commonNumber(COMMCONF_BLACK_DRAGON_EXP)) + 1);
}

/** Marks what a player can have as taken; `only` one level, or 0 for all. Gives what was in it. */
function take(player: Player, only = 0, level = levelOf(player)): [id: number, count: number][] {
  const { maward, mpremiumaward, bpremium } = passOf(player);
  const packets: number[] = [];
  for (const { ilvl, iaward, ipremiumaward } of levelsOf(player)) {
    // Levels not reached are left unmarked, so they can still be taken later.
    if (ilvl > level || (only && ilvl !== only)) continue;
    if (!(ilvl in maward)) packets.push(iaward);
    // The two tracks have separate marks: whoever buys the pass late still gets the premium
    // packets of levels whose free ones are gone.
    maward[ilvl] = 1;
    if (!bpremium) continue;
    if (!(ilvl in mpremiumaward)) packets.push(ipremiumaward);
    mpremiumaward[ilvl] = 1;
  }
  // An item found in several packets is summed: 3 and 5 of it become one entry of 8.
  const contents = new Map<number, number>();
  for (const { item_id, item_num } of packets.flatMap((packet) => rowsWith('t_item_packet', 'packet_id', packet))) {
    contents.set(num(item_id), (contents.get(num(item_id)) ?? 0) + num(item_num));
  }
  return [...contents];
}

const NAME = '这一轮巡夜';
const isOver = (player: Player): boolean => dayOfSeason(player) >= commonNumber(COMMCONF_BLACK_DRAGON_LAST_DAY);

whenOver(
  NAME,
  (player) => {
    // The record is looked for first because isOver would create one through passOf.
    if (!player.profile.stdragonpassdb || !isOver(player)) return [];
    // The points of the great tasks count, also when nobody has fetched them.
    const points = takeLeft(player, TASK_TYPE_DRAGON_ULTIMATE).reduce((sum, [, count]) => sum + count, 0);
    // The unfetched points are not in the item count, so they are passed on as extra and can lift
    // the level.
    return take(player, 0, levelOf(player, points));
  },
  BOUGHT_GIFTS,
);

/** Back to the first level. */
function startOver(player: Player): void {
  player.charge(ITEMID_BLACK_DRAGON_POINTS, player.count(ITEMID_BLACK_DRAGON_POINTS));
  // Only the marks are replaced; the begin time and the premium flag stay.
  Object.assign(passOf(player), { maward: {}, mpremiumaward: {} });
}

everyMorning((player) => {
  if (!isOver(player)) return;
  startOver(player);
  // Dropping the record and asking for it again gives a season that begins now and is not premium.
  player.profile.stdragonpassdb = undefined;
  passOf(player);
  delete player.record(TTaskSystemDbSchema).mtaskinfo[TASK_TYPE_DRAGON_ULTIMATE];
});
dailyGifts.set(DAILY_GIFT_DRAGON_PASS, (player) => player.award(ITEMID_BLACK_DRAGON_POINTS, DAILY_POINTS));

const isPremium = (product: number): boolean => product === commonNumber(COMMCONF_BLACK_DRAGON_SKU);
// Other products give undefined, as distinct from false for a pass not bought yet.
onlyOnce((player, product) => (isPremium(product) ? passOf(player).bpremium : undefined));
whenPaid((player, { iskuid }) => {
  if (isPremium(iskuid)) passOf(player).bpremium = true;
});

commands({
  CMD_GET_DRAGON_PASS_AWARD(player, { ilvl }) {
    // Level 0 asks for all levels at once. A level not reached yet gives an empty list and so the
    // same refusal as one already taken.
    const awards = take(player, ilvl);
    if (!awards.length) fail('ALREADY_TAKEN');
    player.awardAll(awards);
    return { stdragonpassdb: passOf(player) };
  },

  /** Begins the pass anew, once in a season; the paid track stays open. */
  CMD_RESET_DRAGON_PASS(player) {
    const last = player.notes('nightwatch', { season: 0 });
    const { ibegintime } = passOf(player);
    // A season is known by its begin time, which startOver keeps, so a second reset in it is
    // refused.
    if (last.season === ibegintime) fail('LIMIT_REACHED');
    const isEarly = dayOfSeason(player) < commonNumber(COMMCONF_BLACK_DRAGON_RESET_DAY);
    if (isEarly || levelOf(player) < commonNumber(COMMCONF_BLACK_DRAGON_RESET_LVL)) fail('TERMS_UNMET');
    last.season = ibegintime;
    // This must come before startOver, which clears the points and marks that take reads.
    sendForgotten(player, NAME, take(player), BOUGHT_GIFTS);
    startOver(player);
    return { stdragonpassdb: passOf(player) };
  },

  CMD_BUY_DRAGON_PASS_LVL(player, { ilvl: count }) {
    if (count < 1) fail('RET_INVALIDPARAM');
    if (levelOf(player) + count > levelsOf(player).length) fail('HIGHEST');
    player.charge(ITEMID_SHELL_MONEY, count * commonNumber(COMMCONF_BLACK_DRAGON_LVL_PRICE));
    // Levels are bought as points, so the progress within the current level is kept.
    player.award(ITEMID_BLACK_DRAGON_POINTS, count * commonNumber(COMMCONF_BLACK_DRAGON_EXP));
    return {};
  },
});
