/*
 * Plays games through the gateway's commands and checks that what players do is counted for their
 * tasks and targets, and that rankings pay out as they ended. The first test plays nothing: it
 * reads the gateway's sources as text and compares the deeds named there with the tables. The
 * others start a game of their own, act through its commands or directly inside a ledger run, and
 * move its clock by waiting. They then read the state that the server keeps, through two small
 * helpers for tasks and targets, or the letters that have arrived.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { expect, it, vi } from 'vitest';
import * as proto from '../../src/proto';
import { Configuration } from '../conf';
import { play } from '../doors/client';
import { DAY, HOUR } from '../store/clock';
import { num, rows } from '../store/tables';
import { Deed, did } from './deeds';
import { lettersOf } from './letters';
import { deliver } from './purchases';
import { deedsFor } from './targets';
import { isState, tasksOf } from './tasks';

const { ITEMID_SHELL_MONEY: JADE, ITEMID_ADVANCED_WANTED: POSTER, TASK_TYPE_HONOR: HONOURS } = proto;

/** Targets in which things are sold or exchanged count what they have sold. */
const SALES: readonly number[] = [
  proto.KPI_ACTIVE_ITEM_EXCHANGE,
  proto.KPI_ACTIVE_LUCKY_EXCHANGE,
  proto.KPI_ACTIVE_VIP_BUY_ITEM,
  proto.KPI_ACTIVE_DIVINE_VIP_BUY_ITEM,
  proto.KPI_ACTIVE_VIP_ODDS_ITEM,
  proto.KPI_ACTIVE_LIMIT_ODDS_ITEM,
  proto.KPI_ACTIVE_SKY_FALLING,
  proto.KPI_ACTIVE_YEAR_MONSTER,
];
/** Kinds of tasks whose rules count by themselves. */
const OWN = [proto.TASK_TYPE_LEAGUE, proto.TASK_TYPE_REWARD_SYSTEM, proto.TASK_TYPE_FAIRYLAND, proto.TASK_TYPE_GEN];

it('whatever tasks and targets ask for is counted where players do it', () => {
  // Paths are relative to the working directory, so this has to run from the project root. Test
  // files are left out, since a deed named only in a test is not counted for any player.
  const files = readdirSync('gateway', { recursive: true, encoding: 'utf8' }).filter((file) =>
    /^(rules|player).*(?<!test)\.ts$/.test(file),
  );
  const code = files.map((file) => readFileSync(`gateway/${file}`, 'utf8')).join('\n');
  // Only three spellings are seen: a call of did with a plain name as its first argument, a deed
  // property, and an entry keyed by an ATTR_CATEGORY constant. A call such as did(game.player,
  // Deed.compose) is missed because of the dot, so a new way of counting needs its form added
  // here.
  const said = /(?:did\(\w+, |deed: |\[ATTR_CATEGORY_\w+\]: )Deed\.(\w+)/g;
  const counted = new Set([...code.matchAll(said)].map(([, name]) => Deed[name as keyof typeof Deed] as number));
  const tasks = rows('t_task').filter(({ type }) => !OWN.includes(num(type)));
  expect(tasks.filter(({ icategory }) => !counted.has(num(icategory)) && !isState(num(icategory)))).toEqual([]);
  const types = Object.keys(new Configuration(0).whole(0).mtypekpiactivecf).map(Number);
  // One counted deed is enough for a target type. The silent types are compared with an empty list
  // so that a failure prints which they are.
  const silent = types.filter((type) => !SALES.includes(type) && !deedsFor(type).some((deed) => counted.has(deed)));
  expect(silent).toEqual([]);
});

/**
 * The highest count among the player's tasks of this type whose table row has the deed as its
 * category. Without such a task the result is -Infinity, not 0.
 */
const countOf = (game: ReturnType<typeof play>, type: number, deed: number): number =>
  Math.max(
    ...Object.values(tasksOf(game.player, type)!.mtasklist)
      .filter(({ itaskid }) =>
        rows('t_task').some((row) => num(row.type) === type && num(row.iid) === itaskid && num(row.icategory) === deed),
      )
      .map(({ icurcount }) => icurcount),
  );
const target = (game: ReturnType<typeof play>, type: number) => game.player.profile.stkpidb!.mstkpiactivedb[type];

it('counts the days on which somebody comes, and those in a row', () => {
  const game = play({ level: 20 });
  const days: number[][] = [];
  // The visits fall on days 1, 2, 3 and 5. The total therefore ends at 4, while the skipped day
  // puts the run back to 1. The second heartbeat of each day must add nothing.
  for (const away of [0, 1, 1, 2]) {
    game.wait(away * DAY);
    game.do('CMD_HEARTBEAT');
    game.do('CMD_HEARTBEAT');
    days.push([countOf(game, HONOURS, Deed.logIn), target(game, proto.KPI_ACTIVE_CONTINUE_LOGIN).icurcount]);
  }
  expect(days.map(([all]) => all)).toEqual([1, 2, 3, 4]);
  expect(days.at(-1)![1]).toBe(1);
});

it('counts jade at the purse, posters at the wall and charges when they are paid', () => {
  const game = play({ level: 30, chapter: 6, items: { [JADE]: 2000, [POSTER]: 10 } });
  const draw = { itype: proto.LOTTERY_ADVANCED_WANTED, ilotterynums: 10, ioptype: proto.LOTTERY_OP_LOTTERY };
  game.do('CMD_LOTTERY', draw);
  game.do('CMD_LOTTERY', draw);
  expect(target(game, proto.KPI_ACTIVE_LOTTERY_ADVANCED_WANTED).icurcount).toBe(20);
  // The spent jade is worked out from what is left in the purse, so the test holds whatever a draw
  // costs.
  expect(target(game, proto.KPI_ACTIVE_ADD_UP_CONSUME).icurcount).toBe(2000 - game.player.count(JADE));
  // The first ten bring somebody great.
  expect(target(game, proto.KPI_ACTIVE_SSR).icurcount).toBeGreaterThan(0);
  const called = target(game, proto.KPI_ACTIVE_GENERAL_CALL);
  expect(Object.values(called.mcurcount).length).toBeGreaterThan(1);
  const sku = game.gateway.conf.mskucf[1];
  game.gateway.ledger.run(() => deliver(game.player, sku));
  // Both counts are the price divided by 100: a price of 600 would count as 6.
  expect(target(game, proto.KPI_ACTIVE_ADD_UP_RECHARGE).icurcount).toBe(sku.ipaymoney / 100);
  expect(countOf(game, proto.TASK_TYPE_WELCOME_CARNIVAL, Deed.charged)).toBe(sku.ipaymoney / 100);
});

it('gifts for several generals made of others come again and again, up to their limit', () => {
  const game = play({ level: 30 });
  const type = proto.KPI_ACTIVE_GENERAL_COMPOSE;
  // Who claims once too often hears how things stand, and gains nothing.
  const collect = () => game.do('CMD_GET_SCORE_AWARD', { itype: type + 10_000, iscore: 1 }).vawardlist.length > 0;
  const compose = () => game.gateway.ledger.run(() => did(game.player, Deed.compose));
  // Each round composes once and claims twice. In the first three rounds the first claim pays and
  // the second finds nothing left; in the fourth even the first gets nothing, because the limit is
  // three.
  const got = [1, 2, 3, 4].map(() => {
    compose();
    return [collect(), collect()];
  });
  expect(got).toEqual([...Array(3).fill([true, false]), [false, false]]);
});

it('bonds tie as soon as all of their people are there, and make them stronger', () => {
  const game = play({ level: 5, items: { 20008: 1 } });
  // Looks a general up by his kind, since the map is keyed by the number of the single general.
  const powerOf = (id: number) => Object.values(game.player.login.mallgeneral).find(({ iid }) => iid === id)!.iscore;
  const before = [countOf(game, HONOURS, Deed.fate), powerOf(20_008)];
  game.gateway.ledger.run(() => game.player.award(20_037));
  expect(countOf(game, HONOURS, Deed.fate)).toBeGreaterThan(before[0]);
  expect(powerOf(20_008)).toBeGreaterThan(before[1]);
});

it('what is for the first of a zone goes to one player, and the others see who it was', () => {
  const game = play({ level: 50 });
  const friend = game.another('阿月');
  // The friend reaches level 50 only after the first player has, so the title is already taken by
  // then.
  friend.gateway.ledger.run(() => friend.player.set('shlvl', 50));
  const title = (who: typeof game) => tasksOf(who.player, HONOURS)!.mtasklist[10_006];
  expect(title(game).istatus).toBe(proto.TASK_STATUS_COMPLETED);
  expect(title(friend)).toMatchObject({ istatus: proto.TASK_STATUS_UNCOMPLETED, snick: '阿试' });
});

it('the rankings of the hub pay those in front by letter, and show for a day how they have ended', () => {
  const game = play({ level: 60, chapter: 12, items: { [proto.ITEMID_CAREER_VALUE]: 500_000 } });
  game.do('CMD_HEARTBEAT');
  // Finds the edition running at the moment of the call, both ends included. The wait below reads
  // its end before the clock moves.
  const edition = () => {
    const { mrankactivecf } = game.gateway.conf.mtyperankactivecf[proto.SCORE_RANK_CAREER];
    return Object.values(mrankactivecf).find(
      ({ iputontime, iputofftime }) => iputontime <= game.gateway.now() && game.gateway.now() <= iputofftime,
    )!;
  };
  game.wait(edition().iendtime - game.gateway.now() + 60);
  const letter = lettersOf(game.player).find(({ stmsgtitle }) => stmsgtitle!.mparam.name === '龙虎官榜')!;
  expect(letter.stmsgtitle!.mparam.rank).toBe('1');
  expect(letter.vaward.find(({ iid }) => iid === JADE)!.ivalue).toBe(400);
  const ended = { itype: proto.SCORE_RANK_CAREER_ACTIVE, istart: 1, istop: 10 };
  const first = () => game.do('CMD_GET_SCORE_RANK', ended).imyscore;
  const [score] = [first()];
  // Value gained after the end must not move the score shown for the ended ranking.
  game.gateway.ledger.run(() => game.player.award(proto.ITEMID_CAREER_VALUE, 1000));
  game.do('CMD_HEARTBEAT');
  expect(first()).toBe(score);
});

it('a ranking whose end has failed pays by how it ended, also once the next one has begun', () => {
  const game = play({ level: 60, chapter: 12 });
  const { gateway } = game;
  // The original is kept to be put back later, and is called with the gateway as its receiver
  // because it has been taken off its object.
  const { playerByKey } = gateway;
  game.do('CMD_HEARTBEAT');
  game.player.profile.stflyingkitedb = proto.create(proto.TFlyingKiteDbSchema, { igamegrade: 100_000 });
  game.do('CMD_HEARTBEAT');
  const [{ iendtime }] = Object.values(gateway.conf.mtyperankactivecf[proto.SCORE_RANK_FLYING_KITE_INCREASE].mrankactivecf);
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  gateway.playerByKey = (key) => {
    // Lookups fail only while the clock stands one second after the end. The long wait passes
    // through that moment, so the payout breaks there and no letter has come a day and an hour
    // later.
    if (gateway.now() === iendtime + 1) throw new Error('too dark');
    return playerByKey.call(gateway, key);
  };
  game.wait(iendtime + DAY + HOUR - gateway.now());
  const letters = () => lettersOf(game.player).filter(({ stmsgtitle }) => stmsgtitle!.mparam.name === '乘风榜');
  expect([error.mock.calls.length > 0, letters()]).toEqual([true, []]);
  error.mockRestore();
  gateway.playerByKey = playerByKey;
  game.wait(HOUR);
  // With the lookup restored, one more hour brings exactly one letter, with the rank from the
  // ended edition.
  expect(letters().map(({ stmsgtitle }) => stmsgtitle!.mparam.rank)).toEqual(['1']);
});

it('every victory counts, over people and over bosses, but for a friendly one', () => {
  // A Monday, when the lamp of the water wakes.
  const items = { 20035: 1, [proto.ITEMID_MONEY]: 1e7 };
  const game = play({ level: 40, chapter: 5, league: '慢慢来', date: '2026-03-02T12:00:00+08:00', items });
  const { player } = game;
  const teams = player.login.mtypegeneralteam;
  // Both line-ups are now the same object, so a change to one shows in the other.
  teams[proto.LINEUP_GENERAL_TEAM_LEAGUE_INSTANCE] = teams[proto.LINEUP_GENERAL_TEAM_PVE];
  // Attributes this high make the fights sure to be won, which the counts below rely on.
  for (const general of Object.values(player.login.mallgeneral))
    Object.assign(general.stpkattr!, { ihp: 1e9, iattack: 1e8, imaxdamage: 1e8 });
  const won = () => countOf(game, proto.TASK_TYPE_DAILY, Deed.win);

  const { icurrankid, vhotdata } = game.do('CMD_GET_RANKPK_VIEW');
  const places = vhotdata.map(({ mhotdata }) => Number(mhotdata[proto.HOT_DATA_SECT_RANK]));
  // Challenges whoever is listed just before the player. His own place must be in the list and not
  // come first, or the index finds nobody.
  game.do('CMD_PK_SECT', { ipkrankid: places[places.indexOf(icurrankid) - 1] });
  expect(won()).toBe(1);
  const [zone, uin] = Object.values(vhotdata).map(({ izoneid, suin }) => [izoneid, suin] as const)[0]!;
  game.do('CMD_FRIEND_PK', { ipkzoneid: zone, spkuin: uin });
  // The friendly fight leaves the count at 1; the league boss then brings it to 2.
  expect(won()).toBe(1);
  game.do('CMD_LEAGUE_INSTANCE_OPEN', { iinstancetype: 1, iinstancelv: 1 });
  game.do('CMD_LEAGUE_INSTANCE_PK', { iinstancetype: 1, ipknums: 1, ipktype: 0 });
  expect(won()).toBe(2);
});
