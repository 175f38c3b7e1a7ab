/*
 * Plays both the client and the payment channel, to check what bought goods bring. A purchase goes
 * by way of an order: the client asks for its number, payOrder hears of the money inside
 * gateway.ledger.run, and the test then reads the player's profile, items or letters. One helper,
 * buy, takes all these steps at once, while order and pay keep them apart, so that time, other
 * purchases or a second payment can come between. The clock is moved with game.wait, since many of
 * the limits turn with the day, the week or the month.
 */
import { expect, test } from 'vitest';
import * as proto from '../../src/proto';
import { codeOf } from '../commands';
import { NO_ROOM, PAID_BACK } from '../conf/charges';
import { type Client, play } from '../doors/client';
import { lettersOf, send } from '../player/letters';
import { DAY, HOUR } from '../store/clock';
import { records } from '../store/records';
import { payOrder } from './payments';

const JADE = proto.ITEMID_SHELL_MONEY;
const WELCOME = 1;

/** Pays as a channel does, and looks at what has come of it. */
function buy(game: Client, iskuid: number) {
  // A refused order ends here with its code, a number, while a purchase that went through ends
  // with a reply, an object. Tests tell the two apart by that type.
  const { code, reply } = game.send('CMD_REQUEST_ORDER_ID', { iskuid });
  if (code !== proto.RET_OK) return code;
  // The price comes from the configuration because payOrder answers false to any other amount.
  const price = game.player.conf.mskucf[iskuid].ipaymoney;
  game.gateway.ledger.run(() => payOrder(game.gateway, reply.sorderid, price));
  return game.do('CMD_REFRESH_CHARGE_INFO', { iskuid });
}
const chargesOf = (game: Client) => game.player.profile.stchargedb!;

test('the first purchase of each amount of jade brings twice as much, whatever else of that price was bought; others a little more', () => {
  const game = play({ items: { [JADE]: 0 } });
  const got = [21, 1, 1].map((product) => {
    const before = game.player.count(JADE);
    buy(game, product);
    return game.player.count(JADE) - before;
  });
  // The gift brings no jade, and though it costs as much as product 1, it doesn't use up the
  // doubling: 60 twice is 120. The second purchase of product 1 then brings 60 and one more.
  expect(got).toEqual([0, 120, 61]);
  // Three payments of 6 yuan count ten for each yuan, 3 * 60 = 180; the doubled jade isn't part of
  // that sum.
  expect(game.player.profile.stvipdb).toMatchObject({ ishellmoney: 180, iviplvl: 1 });
});

test('a gift of the day is sold once a day, and nobody pays for one that is gone', () => {
  const game = play();
  buy(game, 21);
  expect(chargesOf(game).stdailygiftactivedb!.mrecord).toEqual({ 21: 1 });
  // The refusal comes when the order is asked for, before any money is on its way.
  expect(buy(game, 21)).toBeTypeOf('number');
  game.wait(DAY);
  expect(buy(game, 21)).toBeTypeOf('object');
});

test('the free gift of the day can be had once each day', () => {
  const game = play();
  const take = () => game.send('CMD_GET_DAILY_GIFT_AWARD', {}).code === proto.RET_OK;
  // The entries are worked out from left to right, so the second take meets the gift already gone.
  const days = [take(), take()];
  game.wait(DAY);
  expect([...days, take()]).toEqual([true, false, true]);
});

test('what is paid counts towards both month cards; a card pays once a day until it is used up', () => {
  const game = play({ vip: 0, items: { [JADE]: 0 } });
  const cards = () => game.player.login.stvipcarddb!;
  const claim = (itype: number) => game.send('CMD_GET_VIPCARD_AWARD', { itype }).code === proto.RET_OK;
  buy(game, 28); // ¥198
  // The 198 yuan count in full towards each card and aren't shared out between them: the counters
  // stand at 30 and at 98, and both cards have their thirty days.
  expect(cards()).toMatchObject({ iallgetnums: 30, icurcount: 30, iallsupremegetnums: 30, isupremecurcount: 98 });
  const before = game.player.count(JADE);
  expect([claim(proto.ITEMID_MONTH_CARD), claim(proto.ITEMID_MONTH_CARD), claim(proto.ITEMID_SUPREME_CARD)]).toEqual([
    true,
    false,
    true,
  ]);
  // The cards' own, and with each what his VIP level adds.
  expect(game.player.count(JADE) - before).toBe(60 + 120 + 2 * 80);
  // Leaves the month card a single day, so that the next claim is its last.
  cards().iallgetnums = 1;
  game.wait(DAY);
  // A claim of type 0 goes to the month card: the second one fails although the supreme card
  // hasn't been claimed on this day. With the last day used up, the count towards the next card is
  // back at 0.
  expect([claim(0), claim(0), cards().icurcount]).toEqual([true, false, 0]);
  game.wait(DAY);
  expect(claim(0)).toBe(false);
});

test('a privilege lasts for the month after which its bag can be bought again', () => {
  const game = play({ items: { [JADE]: 5000 } });
  const mine = () => chargesOf(game).stprivilegemaildb!;
  const order = (iidx: number) => game.send('CMD_PRIVILEGE_MAIL_BY_SHELL_MONEY', { iidx }).code === proto.RET_OK;
  const fights = () => game.player.profile.stquickkilldb!.ibuytime;
  const usual = fights();
  // The bag is refused while its privilege runs, and so are a second bag and a number such as 9.
  expect([order(1), order(1), order(2), order(9)]).toEqual([true, false, false, false]);
  buy(game, 30);
  expect(buy(game, 30)).toBeTypeOf('number');
  expect(fights()).toBeGreaterThan(usual);
  game.wait(29 * DAY);
  // After 29 days the privilege still holds and still bars its bag. One day more ends both, which
  // sets the month at thirty days.
  expect([order(1), fights() > usual]).toEqual([false, true]);
  game.wait(DAY);
  // What follows reads the profile directly, so a command goes first to bring the player to the
  // new day.
  game.do('CMD_HEARTBEAT');
  // The other privilege never ends.
  expect([fights(), mine().mprivilege]).toEqual([usual, { 4: 1 }]);
  expect([order(1), fights() > usual]).toEqual([true, true]);
});

/**
 * Leaves out numbers and times, which differ from letter to letter, so that letters can be
 * compared by gift and contents alone.
 */
const contentsOf = ({ igiftid, vaward }: proto.TTitleRecordDb) => [igiftid, vaward.map(({ iid, ivalue }) => [iid, ivalue])];
/**
 * An order that is refused gives an empty string here, which the tests take as the sign that
 * nothing is left to buy.
 */
const order = (game: Client, iskuid: number) => game.send('CMD_REQUEST_ORDER_ID', { iskuid }).reply.sorderid;
/**
 * Takes yuan, while payOrder reckons in fen: 30 becomes 3000. The result is that of payOrder,
 * false for an unknown order or a wrong price.
 */
const pay = (game: Client, id: string, yuan: number) => game.gateway.ledger.run(() => payOrder(game.gateway, id, 100 * yuan));

// Each row holds a name, a product and its price in yuan. The price must agree with the
// configuration, or payOrder refuses the money and the test fails at the first payment.
test.each([
  ['a fund', 57, 30],
  ['the level fund', 59, 98],
  ['the paid track of the night watch', 31, 98],
  ['the last of the first charges', 33, 68],
  ['a privilege', 29, 30],
  ['a costume', 34, 68],
  ['a bag of the week', 25, 30],
  ['the month card', 7, 30],
])('%s has one order until it is paid, and none afterwards; who pays twice has his money back', (_, product, yuan) => {
  const game = play();
  const [first, again] = [order(game, product), order(game, product)];
  const paidBack = () =>
    lettersOf(game.player)
      .map(contentsOf)
      .filter(([gift]) => gift === PAID_BACK);
  // The order of the entries matters: the product is asked for again after the payment and
  // refused, and up to then no letter has brought money back.
  expect([first, pay(game, first, yuan), order(game, product), paidBack()]).toEqual([again, true, '', []]);
  // The second payment is accepted as well, but comes back as jade, ten for each yuan: 30 yuan
  // give 300.
  expect([pay(game, again, yuan), paidBack()]).toEqual([true, [[PAID_BACK, [[JADE, 10 * yuan]]]]]);
  // Product 1 can be bought without limit, so no open order is handed out again and each request
  // has a number of its own.
  expect(order(game, 1)).not.toBe(order(game, 1));
});

test('a month card whose money comes after other money has brought one lasts longer', () => {
  const game = play();
  // The card's order is open before the other purchase, so its money is still to come when that
  // purchase has already brought a card.
  const card = order(game, 7);
  buy(game, 2);
  const days = () => game.player.login.stvipcarddb!.iallgetnums;
  // The other purchase alone gives 30 days, and the card's own payment adds 30 more instead of
  // being lost.
  expect([days(), pay(game, card, 30), days()]).toEqual([30, true, 60]);
  // This is a second payment for the same order, which must not lengthen the card again.
  pay(game, card, 30);
  expect(days()).toBe(60);
});

test('late news of a payment bring the goods, and take nobody back to the day on which they were due', () => {
  const game = play({ items: { [JADE]: 0 } });
  const { gateway } = game;
  const id = order(game, 1);
  game.wait(3 * DAY);
  // Lets the player be seen on the third day. Without it the clock, once set back, wouldn't lie
  // before his last visit.
  game.do('CMD_HEARTBEAT');
  const { now } = gateway;
  const times = () => [game.player.profile.ilastcheckzerotime, game.player.profile.ilastwritevittime];
  const before = times();
  // The news arrives with a time one day after the order and two days before the player was last
  // seen. For such a time payOrder skips passTime, which is what keeps the daily times where they
  // are.
  gateway.now = () => now() - 2 * DAY;
  pay(game, id, 6);
  gateway.now = now;
  expect([game.player.count(JADE), times()]).toEqual([120, before]);
});

test('an order can be paid for a month; by then nobody pays any more', () => {
  const game = play();
  const [young, old] = [order(game, 1), order(game, 1)];
  // Makes the orders older by changing their stored records, as waiting a whole month would let
  // much else happen to the player.
  for (const [id, days] of [
    [young, 28],
    [old, 30],
  ] as const)
    records<{ since: number }>('orders').get(game.gateway, id)!.since -= days * DAY;
  // A day's wait passes the morning job that removes orders of thirty days. payOrder doesn't look
  // at the age itself: the old order is refused because it is gone, while the young one, 29 days
  // old at most, is still there.
  game.wait(DAY);
  expect([pay(game, young, 6), pay(game, old, 6)]).toEqual([true, false]);
});

test('bought goods for which there is no room wait in a letter until there is', () => {
  const MAP = proto.ITEMID_TREASURE_MAP;
  const game = play({ items: { [MAP]: 997 } });
  // Takes the product from the configuration by what it sends, so the test holds for whatever
  // number and price it has there.
  const { iskuid, ipaymoney, isendnum } = Object.values(game.player.conf.mskucf).findLast(({ isendid }) => isendid === MAP)!;
  pay(game, order(game, iskuid), ipaymoney / 100);
  const [letter, ...others] = lettersOf(game.player);
  // With 997 in hand and room for 999, two of the maps fit and the rest go into one letter.
  expect([game.player.count(MAP), contentsOf(letter!), others]).toEqual([999, [NO_ROOM, [[MAP, isendnum - 2]]], []]);
  const take = (imsgid: number) => game.send('CMD_HANDLE_GIFT_MSG', { imsgid }).code;
  // Neither the letter's own number nor 0, which names no letter, gets round the lack of room.
  expect([take(letter!.ititleid), take(0)]).toEqual(Array(2).fill(codeOf('FULL')));
  game.player.charge(MAP, isendnum);
  // With n maps sent, 999 - n are left after the charge, and the letter adds n - 2, which makes
  // 997 again.
  expect([take(0), game.player.count(MAP)]).toEqual([proto.RET_OK, 997]);
});

test('what has been paid for waits for ever, other gifts until the day that their letters have named', () => {
  const game = play();
  const { gateway, player } = game;
  /** What is left of letters that came so many days ago and were last read on another. */
  const left = (came: number, read?: number) => {
    gateway.ledger.run(() => {
      for (const gift of [PAID_BACK, WELCOME]) send(player, gift, {}, [[JADE, 1]]);
    });
    const box = records<{ read?: number; letters: proto.TTitleRecordDb[] }>('mail').get(gateway, player.key)!;
    // Letters from earlier calls may still lie in the box. They are dated back as well, so that a
    // younger one can't pass for the letter under test.
    for (const letter of box.letters) letter.itimestamp = player.now - came * DAY;
    // Without a second argument the box counts as not yet read. It is set after sending and before
    // the command that reads the box.
    box.read = read && player.now - read * DAY;
    const { vnewmsg } = game.do('CMD_READ_MSG', { nmsgtype: proto.MSG_GIFT, igetnum: 50 });
    return [PAID_BACK, WELCOME].map((gift) => vnewmsg.some(({ igiftid }) => igiftid === gift));
  };
  // The day that they name is at most two months ahead.
  expect(player.conf.mgiftmsginfo[WELCOME].iovertime).toBeLessThanOrEqual(player.now + 60 * DAY);
  // What counts is the last reading, not the arrival: the welcome gift outlasts 100 days unread,
  // is still there 59 days after a reading and gone after 61. The money paid back stays in all
  // three cases.
  expect([left(100), left(100, 59), left(100, 61)]).toEqual([
    [true, true],
    [true, true],
    [true, false],
  ]);
});

test('gifts in letters are pushed out by nobody, and stand before what has been read', () => {
  const game = play();
  const read = () => game.do('CMD_READ_MSG', { nmsgtype: proto.MSG_GIFT, igetnum: 50 });
  game.gateway.ledger.run(() => send(game.player, PAID_BACK, {}, [[JADE, 60]]));
  for (let i = 0; i < 120; i++) {
    game.gateway.ledger.run(() => send(game.player, PAID_BACK, {}, [[JADE, 1]]));
    // The letter just sent must stand first among the new ones. If the older one with 60 jade were
    // taken instead, the final check would miss it.
    game.do('CMD_HANDLE_GIFT_MSG', { imsgid: read().vnewmsg[0]!.ititleid });
  }
  // Fifty letters are asked for: the one still full comes first, and 49 emptied ones fill the
  // rest.
  expect([read().vnewmsg.map(contentsOf), read().voldmsg.length]).toEqual([[[PAID_BACK, [[JADE, 60]]]], 49]);
  // Of 121 letters sent, the box keeps 100. The oldest of all is among them because its gift
  // hasn't been taken.
  expect(lettersOf(game.player)).toHaveLength(100);
});

test('who pays for two of several gifts that come once has one of them, and his money back', () => {
  const game = play({ items: { [JADE]: 0 } });
  // Both orders are given out before either is paid, as the purchase of one would close the other.
  const gifts = [52, 88].map((product) => order(game, product));
  for (const gift of gifts) pay(game, gift, 98);
  expect(lettersOf(game.player).map(contentsOf)).toEqual([[PAID_BACK, [[JADE, 980]]]]);
  // All of it counts as paid.
  expect([game.player.profile.stvipdb!.ishellmoney, chargesOf(game).strebatedb!.iamountsum]).toEqual([2 * 980, 2 * 98]);
});

test('money that comes when the offer is over brings all that was paid for, and counts in the new week', () => {
  const game = play();
  const { conf } = game.player;
  const { iendtime, iconsumeid } = Object.values(conf.mtypekpiactivecf[proto.KPI_ACTIVE_SKY_FALLING].mkpiactivecf)[0];
  const { vmadeaward1, vmadeaward2 } = Object.values(conf.msurprisemadedetailcf)
    .flatMap(({ vaward }) => vaward)
    .find(({ iskuid }) => iskuid === 46)!;
  const choose = (place: number) => {
    // The buyer picks one thing from each of two lists, here from the same place in both.
    const vmade = [vmadeaward1[place], vmadeaward2[place]];
    game.do('CMD_SURPRISE_MADE', { iskuid: 46, vmade });
    return vmade;
  };
  // Stops the clock 10 before the offer ends, so that the orders are made while it still runs; the
  // later wait of 30 takes it 20 past the end.
  game.wait(iendtime - game.player.now - 10);
  const [guest, last] = [order(game, 52), order(game, 33)];
  const chosen = choose(2);
  const made = order(game, 46);
  // Counts what he holds beforehand, since he may own some of the chosen things already.
  const held = chosen.map(({ iawardid }) => game.player.count(iawardid));
  // Chooses anew after the order was made. The order keeps the choice it was given out with, so
  // this one must not show in the goods.
  choose(1);
  game.wait(30);
  expect([pay(game, guest, 98), pay(game, last, 68), pay(game, made, 12)]).toEqual([true, true, true]);
  // Whoever asks for the order hears what it has brought, and not what has been chosen since.
  const open = order(game, 2);
  // An order that is unpaid and one that doesn't exist get the same answer, with nothing but the
  // number filled in.
  const { vorderstate } = game.do('CMD_REFRESH_CHARGE_INFO', { vorderid: [made, open, 'unknown'] });
  const told = vorderstate.map(({ sorderid, bpaid, vawardlist }) => [
    sorderid,
    bpaid,
    vawardlist.map(({ iawardid }) => iawardid),
  ]);
  expect(told).toEqual([
    [made, true, [1004, ...chosen.map(({ iawardid }) => iawardid)]],
    [open, false, []],
    ['unknown', false, []],
  ]);
  const { login, profile } = game.player;
  // The general of the offer still comes, though the money arrives after its end.
  expect(Object.values(login.mallgeneral).map(({ iid }) => iid)).toContain(iconsumeid);
  expect(chosen.map(({ iawardid }, i) => game.player.count(iawardid) - held[i])).toEqual(
    chosen.map(({ iawardnums }) => iawardnums),
  );
  expect(game.player.count(1509)).toBe(1);
  // All three payments fall in the new week, so its sum is 98 + 68 + 12 = 178.
  expect(profile.stkpidb!.mstkpiactivedb[proto.KPI_ACTIVE_ADD_UP_RECHARGE].icurcount).toBe(98 + 68 + 12);
});

test('a costume on sale is over for whoever has it, also in the months after', () => {
  const game = play();
  const isOver = () => chargesOf(game).stbeautyskinactivedb!.ifinishtime > 0;
  const before = isOver();
  buy(game, 34);
  const after = isOver();
  // Thirty days lead past the turn of a month, where a record kept for one month would be lost and
  // the costume offered again.
  game.wait(30 * DAY);
  game.do('CMD_HEARTBEAT');
  expect([before, after, isOver()]).toEqual([false, true, true]);
});

test('the bag of the week and the gift of the day come back in the morning, and not when the clock is set back over it', () => {
  // This is a Monday, half an hour after four in the morning, and the week that follows runs
  // across the new year.
  const game = play({ items: { [JADE]: 5000 }, date: '2026-12-28T04:30:00+08:00' });
  const isThere = () =>
    [game.send('CMD_PRIVILEGE_MAIL_BY_SHELL_MONEY', { iidx: 4 }), game.send('CMD_GET_DAILY_GIFT_AWARD', {})].map(
      ({ code }) => code === proto.RET_OK,
    );
  // The steps add up: 04:30, back to 03:30, 04:30 again, then Sunday and the next Monday. Coming
  // back over four o'clock must not count as a new morning; Sunday renews the gift alone, and
  // Monday the bag as well.
  const after = [0, -HOUR, HOUR, 6 * DAY, DAY].map((time) => {
    game.wait(time);
    return isThere();
  });
  expect(after).toEqual([
    [true, true],
    [false, false],
    [false, false],
    [false, true],
    [true, true],
  ]);
});

test('limited goods come back, and whoever is playing hears of it', () => {
  const game = play({ level: 60, items: { [JADE]: 90_000, [proto.ITEMID_SOUL_STONE]: 90_000 } });
  const goods = Object.values(game.player.conf.msaleitemcf);
  const find = (period: number, type: number) =>
    goods.find((sale) => sale.ilimitbuyperiod === period && sale.ipricetype === type && !sale.stsectprestigelimit)!;
  // One kind is paid in jade and the other in soul stones, and both purses are full, so a refusal
  // comes from the limit and not from the price.
  const [daily, weekly] = [
    find(proto.SHOP_BUYLIMITTYPE_DAY, proto.SHOP_PRICETYPE_SHELL),
    find(proto.SHOP_BUYLIMITTYPE_WEEK, proto.SHOP_PRICETYPE_SOUL_STONE),
  ];
  const buyAll = () =>
    [daily, weekly].map(
      ({ isaleid, ilimitbuynum }) => game.send('CMD_BUY_SALE_ITEM', { isaleid, ibuynum: ilimitbuynum }).code === proto.RET_OK,
    );
  expect([buyAll(), buyAll()]).toEqual([
    [true, true],
    [false, false],
  ]);
  game.wait(DAY);
  const { mdata } = game.do('CMD_HEARTBEAT').stdatanotify!;
  // The weekly goods must be missing from the news, as their week hasn't turned yet.
  expect(Object.keys(mdata[proto.NotifyType_Shop].msubdata)).toEqual([String(daily.isaleid)]);
  // The zone's weeks begin on a day of their own, and what stands on the shelves for a week goes by the calendar's.
  const passing = goods.filter(({ isaleendtime }) => isaleendtime).map(({ isaleid }) => isaleid);
  const bought: number[] = [];
  const returned = Array.from({ length: 7 }, () => {
    const all = buyAll();
    bought.push(...passing.filter((isaleid) => game.send('CMD_BUY_SALE_ITEM', { isaleid, ibuynum: 2 }).code === proto.RET_OK));
    game.wait(DAY);
    return all;
  });
  // The daily goods can be bought on all seven days. The weekly ones return once, since seven days
  // in a row hold one turn of the week.
  expect([0, 1].map((goods) => returned.filter((all) => all[goods]).length)).toEqual([7, 1]);
  // All four passing goods are tried daily; two of them can be had in this time, and neither a
  // second time.
  expect([passing.length, bought.length, new Set(bought).size]).toEqual([4, 2, 2]);
});

test('the bag of a VIP level is sold once to those who have the level', () => {
  const game = play({ vip: 2, items: { [JADE]: 5000 } });
  const order = (iidx: number) => game.send('CMD_ITEM_EXCHANGE', { iidx, itype: proto.KPI_VIP_ODDS_ITEM }).code === proto.RET_OK;
  expect([order(2), order(2), order(3)]).toEqual([true, false, false]);
  // The award of the level is kept apart from the bag: it can still be taken after the bag was
  // bought, but also just once.
  const codes = [2, 2, 3].map((iviplvl) => game.send('CMD_GET_VIP_AWARD', { iviplvl }).code);
  expect(codes).toEqual([proto.RET_OK, codeOf('ALREADY_TAKEN'), codeOf('TERMS_UNMET')]);
});
