/*
 * Plays simulated players against the server's own rules, day after day, and prints how they get
 * on. `balance` first weighs the offers, then calls `live` for each kind of player. There a
 * `Visitor` plays the visits of a day, `possessions` tells what is new since the days before, and
 * once a week `hoard` and the tallies of the visitor are printed. Those tallies are cleared after
 * each report, so they have to be read before that, while the list of known things lasts for the
 * whole run.
 */
import { join } from 'node:path';
import type { ViteDevServer } from 'vite';
import { KEEPSAKE } from '../gateway/conf/items';
import type { Client } from '../gateway/doors/client';
import { play } from '../gateway/doors/client';
import { nextStage } from '../gateway/player/progress';
import { deliver } from '../gateway/player/purchases';
import { powerOf } from '../gateway/player/roster';
import { HOUR } from '../gateway/store/clock';
import { byKey, num, pairs, rows } from '../gateway/store/tables';
import { ITEMTYPE_DESIGNATION } from '../src/proto';
import { STOCKS, Visitor } from './visitor';
import { offers, worthOf } from './worth';

export { Visitor };

/** Three kinds of players: when they come, and what they buy on which day. */
const KINDS: Readonly<Record<string, { visits: readonly number[]; buys: Readonly<Record<number, number>> }>> = {
  free: { visits: [8, 21], buys: {} },
  often: { visits: [8, 11, 14, 18, 22], buys: {} },
  pays: { visits: [8, 13, 21], buys: { 1: 1, 4: 7, 12: 13, 20: 2, 35: 7, 50: 14 } },
};
const WEEK = 7;
/** Leftovers are only reported if they are worth this much jade, about what a day brings. */
const WORTH_MENTIONING = 1000;

/** Whatever a player may call new: what opens, whom he meets and in which form, what he wears, and what he is called. */
function possessions({ player }: Client): string[] {
  const { login, profile } = player;
  const { chapter, level } = nextStage(player);
  // Compares chapter and level as one number, which holds while levels stay below 100. For the map
  // `3|5` that is 305: a player whose next stage is 3-6 has 306 and is beyond it, but with 3-5
  // still before him he is not. Without a map the chapter is 0, and the answer is no.
  const isBeyond = (map = '') => {
    const [c = 0, l = 0] = map.split('|').map(Number);
    return c > 0 && 100 * chapter + level > 100 * c + l;
  };
  // A row that names a level above 1 is judged by the level alone; the map only decides for the
  // others.
  const opened = rows('t_sys_open').filter((row) =>
    num(row.open_lvl) > 1 ? player.level >= num(row.open_lvl) : isBeyond(row.open_map),
  );
  const reached = rows('t_user_level').filter((row) => num(row.lvl) <= player.level && !['', '0'].includes(row.sys_title ?? ''));
  const trials = rows('t_instance').filter(
    (row) => num(row.instance_type) <= 5 && num(row.open_lv) <= player.level && num(row.open_fight_score) <= powerOf(player),
  );
  // Counts the pieces of each suit for each general. One piece gives the suit's name, and four add
  // a second entry: four of one suit and two of another make three entries.
  const worn = Object.values(login.mallgeneral).flatMap((general) => {
    const suits = new Map<string, number>();
    for (const { iequipmentid } of Object.values(general.mequipgrid)) {
      const suit = byKey('t_equip').get(iequipmentid)?.suit_id ?? '';
      suits.set(suit, (suits.get(suit) ?? 0) + 1);
    }
    return [...suits].flatMap(([suit, pieces]) => {
      const name = num(suit) > 1 && byKey('t_equip_suit').get(num(suit))?.name;
      return name ? [name, ...(pieces >= 4 ? [`四件${name}`] : [])] : [];
    });
  });
  const called = Object.values(login.mitemcategory[ITEMTYPE_DESIGNATION]?.mitem ?? {}).filter(({ iitemcount }) => iitemcount > 0);
  const nameOf = (id: number) => byKey('t_item').get(id)?.sitemname;
  // `live` compares these texts from day to day, so the text is what makes a thing new, and a suit
  // worn by two generals counts once. In the collected generals the last digit is the form and
  // must be at least 1: 123 is general 12 with two stars.
  return [
    ...new Set([
      ...opened.map((row) => row.sys_name ?? ''),
      ...reached.map((row) => row.sys_title ?? ''),
      ...rows('t_pve_map')
        .slice(0, chapter)
        .map((row) => `[${row.map_name}]`),
      ...trials.map((row) => row.lvl_desc ?? ''),
      ...Object.values(login.mbeauty).map(({ iid }) => `♀${byKey('t_beauty_base').get(iid)?.name}`),
      // By general and form.
      ...Object.keys(login.mcollectgeneral).map(
        (form) => `${byKey('t_general_base').get(Math.floor(+form / 10))?.name}${'☆'.repeat((+form % 10) - 1)}`,
      ),
      ...[...Object.keys(login.mgeneralskin), ...Object.keys(login.mbeautyskin)].map((id) => `〈${nameOf(Number(id))}〉`),
      ...worn,
      ...Object.keys(login.mauradb).map((id) => `${byKey('t_aura_base').get(Number(id))?.name}`),
      ...called.map(({ iitemid }) => `“${nameOf(iitemid)}”`),
      ...rows('t_career')
        .slice(0, profile.stcareerdb?.icareerlv ?? 0)
        .map((row) => `“${row.scareerdesc}”`),
      ...rows('t_kings_jue')
        .slice(0, profile.stkingspeakdb?.ikingsjuelv ?? 0)
        .map((row) => `“${row.ijuename}”`),
    ]),
  ];
}

/**
 * 9999 stays as it is, 12345 becomes 1.2万, and from a million on the decimal is dropped: 2500000
 * is 250万.
 */
const short = (count: number): string => (count < 10_000 ? String(count) : `${(count / 10_000).toFixed(count < 1e6 ? 1 : 0)}万`);

/**
 * `spent` holds an amount for each item; `gained` holds, for each item, the amounts by the command
 * that brought them.
 */
type Flow = Pick<Visitor, 'spent' | 'gained'>;

/** What lies in the bag beyond a week's use and is worth something, the most valuable first, and what brought most of it. */
const hoard = ({ player }: Client, { spent, gained }: Flow, days: number): string[] =>
  Object.values(player.login.mitemcategory)
    .flatMap(({ mitem }) => Object.values(mitem))
    .map(({ iitemid: id, iitemcount: count }) => {
      // Brings a shorter stretch up to a week: 30 spent in 2 days count as 105. `days` must not be
      // 0.
      const used = Math.round(((spent.get(id) ?? 0) * WEEK) / days);
      // Keepsakes and pieces are gathered until they make something.
      const recipe = byKey('t_item_compose').get(num(byKey('t_item').get(id)?.icomposeid));
      // The greatest of the needs counts, not their sum: with 50 in the bag, 7 used in a week and
      // 40 needed for a general, 10 are left over.
      const needed = Math.max(
        used,
        num(byKey('t_general_base').get(id - KEEPSAKE)?.chip_need),
        pairs(recipe?.use_goods)[0]?.[1] ?? 0,
      );
      // `over` is a worth and not a count. A shortage counts as nothing left over.
      return { id, count, used, over: worthOf(id, Math.max(0, count - needed)) };
    })
    .filter(({ over }) => over >= WORTH_MENTIONING)
    .sort((a, b) => b.over - a.over)
    .map(({ id, count, used }) => {
      // The tally starts anew each week, so an item that came earlier has no source and is printed
      // without one.
      const [source] = [...(gained.get(id) ?? [])].toSorted(([, a], [, b]) => b - a);
      const from = source ? ` (${source[0].slice('CMD_'.length)} ${short(source[1])})` : '';
      return `${byKey('t_item').get(id)?.sitemname} ${short(count)}/${short(used)}${from}`;
    });

/** Plays so many days as somebody of a kind, and tells how they went; "free:2" is the same player with other luck. */
function live(who: string, days: number): void {
  const [name, luck = '1'] = who.split(':');
  // An unknown name plays as `free`, though the heading shows the name as it was given.
  const { visits, buys } = KINDS[name] ?? KINDS.free;
  const folder = process.env.GAME_DATA ? join(process.env.GAME_DATA, name) : null;
  // If the player is saved, his last day is today, so that `npm start` can go on with him.
  const game = play({ folder, date: folder ? new Date(Date.now() - days * 24 * HOUR * 1000).toISOString() : '2026-03-02' });
  game.gateway.seed = Number(luck);
  const visitor = new Visitor(game);
  const known = new Set<string>();
  const dull: number[] = [];
  console.log(`\n${who}\nday  level  stage   power  new; what was waited for`);
  for (let day = 1; day <= days; day++) {
    const product = game.player.conf.mskucf[buys[day] ?? 0];
    if (product) game.gateway.ledger.run(() => deliver(game.player, product));
    for (const [i, hour] of visits.entries()) {
      visitor.visit();
      // After the last visit the wait goes on to the first of the next day. For 8 and 21 that is
      // 13 and then 11 hours, so that every day has 24.
      game.wait(((visits[i + 1] ?? visits[0] + 24) - hour) * HOUR);
    }
    const fresh = possessions(game).filter((thing) => !known.has(thing));
    for (const thing of fresh) known.add(thing);
    if (!fresh.length) dull.push(day);
    const { chapter, level } = nextStage(game.player);
    const columns = [String(day).padStart(3), String(game.player.level).padStart(6), `${chapter}-${level}`.padStart(6)];
    const more = fresh.length > 6 ? ` +${fresh.length - 6}` : '';
    console.log(
      `${columns.join(' ')} ${String(powerOf(game.player)).padStart(7)}  ${fresh.slice(0, 6).join(' ')}${more}; ${visitor.waits}`,
    );
    // The rest is for each seventh day and for the last one, even if its week is not full.
    if (day % WEEK && day < days) continue;
    const stocks = Object.entries(STOCKS).map(
      ([stock, id]) => `${stock} ${short(game.player.count(id))}/${short(visitor.spent.get(id) ?? 0)}`,
    );
    const fights = [...visitor.fights].map(([where, { won, lost }]) => `${where} ${won}:${lost}`);
    console.log(`     left / spent in a week: ${stocks.join('  ')}\n     won : lost: ${fights.join('  ')}`);
    // The tallies cover only the days since the last report: 7 on day 14, but 2 on day 30.
    console.log(`     beyond a week's use: ${hoard(game, visitor, day % WEEK || WEEK).join('  ')}`);
    for (const tally of [visitor.fights, visitor.spent, visitor.gained]) tally.clear();
  }
  console.log(`days with nothing new: ${dull.join(' ') || 'none'}`);
  for (const line of visitor.road.summary()) console.log(line);
}

/** `balance 60`, `balance 30 free often:2`, `balance offers`: plays weeks against the server's rules, and weighs what is sold. */
export default async function balance(_server: ViteDevServer, [first = '30', ...kinds]: string[]): Promise<void> {
  console.log('worth of what is sold, as a part of its price');
  for (const { name, price, worth } of offers()) console.log(`${(worth / price).toFixed(2).padStart(6)}  ${name}`);
  // A word such as `offers` is not a number, so nobody plays and only the list above is printed.
  // Without kinds, all of them play, one after the other.
  if (Number(first)) for (const kind of kinds.length ? kinds : Object.keys(KINDS)) live(kind, Number(first));
}
