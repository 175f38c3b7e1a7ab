import { expect, test } from 'vitest';
import * as proto from '../../src/proto';
import { type Client, play } from '../doors/client';
import { DAY } from '../store/clock';
import { payOrder } from './payments';

const JADE = proto.ITEMID_SHELL_MONEY;

/** Pays as a channel does, and looks at what has come of it. */
function buy(game: Client, iskuid: number) {
  const { code, reply } = game.send('CMD_REQUEST_ORDER_ID', { iskuid });
  if (code !== proto.RET_OK) return code;
  const price = game.gateway.configuration.whole(game.player.now).mskucf[iskuid]!.ipaymoney;
  game.gateway.ledger.run(() => payOrder(game.gateway, reply.sorderid, price));
  return game.do('CMD_REFRESH_CHARGE_INFO', { iskuid });
}
const chargesOf = (game: Client) => game.player.profile.stchargedb!;

test('the first purchase of each amount of jade brings twice as much, whatever else of that price was bought', () => {
  const game = play({ items: { [JADE]: 0 } });
  const got = [21, 1, 1].map((product) => {
    const before = game.player.count(JADE);
    buy(game, product);
    return game.player.count(JADE) - before;
  });
  expect(got).toEqual([0, 120, 60]);
  expect(game.player.profile.stvipdb).toMatchObject({ ishellmoney: 180, iviplvl: 1 });
});

test('a gift of the day is sold once a day, and nobody pays for one that is gone', () => {
  const game = play();
  buy(game, 21);
  expect(chargesOf(game).stdailygiftactivedb!.mrecord).toEqual({ 21: 1 });
  expect(buy(game, 21)).toBeTypeOf('number');
  game.wait(DAY);
  expect(buy(game, 21)).toBeTypeOf('object');
});

test('the free gift of the day can be had once each day', () => {
  const game = play();
  const take = () => game.send('CMD_GET_DAILY_GIFT_AWARD', {}).code === proto.RET_OK;
  const days = [take(), take()];
  game.wait(DAY);
  expect([...days, take()]).toEqual([true, false, true]);
});

test('what is paid counts towards both month cards; a card pays once a day until it is used up', () => {
  const game = play({ vip: 0, items: { [JADE]: 0 } });
  const cards = () => game.player.login.stvipcarddb!;
  const claim = (itype: number) => game.send('CMD_GET_VIPCARD_AWARD', { itype }).code === proto.RET_OK;
  buy(game, 28); // ¥198
  expect(cards()).toMatchObject({ iallgetnums: 30, icurcount: 30, iallsupremegetnums: 30, isupremecurcount: 98 });
  const before = game.player.count(JADE);
  expect([claim(proto.ITEMID_MONTH_CARD), claim(proto.ITEMID_MONTH_CARD), claim(proto.ITEMID_SUPREME_CARD)]).toEqual([
    true,
    false,
    true,
  ]);
  expect(game.player.count(JADE) - before).toBeGreaterThanOrEqual(180);
  cards().iallgetnums = 1;
  game.wait(DAY);
  expect([claim(0), claim(0), cards().icurcount]).toEqual([true, false, 0]);
});

test('a privilege stays; its bag can be bought again when its month is over', () => {
  const game = play({ items: { [JADE]: 5000 } });
  const mine = () => chargesOf(game).stprivilegemaildb!;
  const order = (iidx: number) => game.send('CMD_PRIVILEGE_MAIL_BY_SHELL_MONEY', { iidx }).code === proto.RET_OK;
  const fights = game.player.profile.stquickkilldb!.ibuytime;
  expect([order(0), order(0), order(2), order(9)]).toEqual([true, false, false, false]);
  expect(game.player.profile.stquickkilldb!.ibuytime).toBeGreaterThan(fights);
  buy(game, 29);
  expect(buy(game, 29)).toBeTypeOf('number');
  mine().mmailbuylimitstatusdb[0]!.ilastbuytime -= 28 * DAY;
  game.wait(DAY);
  expect(order(0)).toBe(false);
  game.wait(DAY);
  expect(order(0)).toBe(true);
  expect(mine().mprivilege).toEqual({ 1: 1, 3: 1 });
});

test('the bag of a VIP level is sold once to those who have the level', () => {
  const game = play({ vip: 2, items: { [JADE]: 5000 } });
  const order = (iidx: number) => game.send('CMD_ITEM_EXCHANGE', { iidx, itype: proto.KPI_VIP_ODDS_ITEM }).code === proto.RET_OK;
  expect([order(2), order(2), order(3)]).toEqual([true, false, false]);
});
