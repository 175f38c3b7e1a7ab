/*
 * Plays through what a payment sets off, from first-charge awards and the dragon pass to funds and
 * rebate draws, by sending commands as a client and reading the replies and the player's records.
 * Purchases go through one helper that requests an order and then pays it. The tests move the
 * clock with game.wait and mostly send a refresh or a heartbeat before they look at what a new day
 * has changed. Steps within a test build on each other, so their order matters, even inside the
 * arrays of claims, which are evaluated from left to right.
 */
import { expect, test } from 'vitest';
import { SDK_PLATFORM } from '../../src/data/platforms';
import * as proto from '../../src/proto';
import { codeOf } from '../commands';
import { BOUGHT_GIFTS, FIRST_CHARGES, THIRD_DAY_GIFT } from '../conf/charges';
import { type Client, play } from '../doors/client';
import { lettersOf } from '../player/letters';
import { DAY } from '../store/clock';
import { payOrder } from './payments';

const JADE = proto.ITEMID_SHELL_MONEY;
const POINTS = proto.ITEMID_BLACK_DRAGON_POINTS;
const { AWARD_GET_STATUS_COMPLETED: READY, AWARD_GET_STATUS_OVER: TAKEN, AWARD_GET_STATUS_INIT: LATER } = proto;

/** Pays as a channel does; false for what isn't sold to this player. */
function buy(game: Client, iskuid: number): boolean {
  // The order comes first because its reply carries the sorderid that the payment has to name. A
  // refusal at this point is how a second purchase of a one-time offer turns into false.
  const { code, reply } = game.send('CMD_REQUEST_ORDER_ID', { iskuid });
  if (code !== proto.RET_OK) return false;
  const price = game.player.conf.mskucf[iskuid].ipaymoney;
  // The payment is no command of the client's, so the helper opens the ledger run for it itself.
  return game.gateway.ledger.run(() => payOrder(game.gateway, reply.sorderid, price));
}
const chargesOf = (game: Client) => game.player.profile.stchargedb!;
/** Letters about what somebody has paid for. */
const letters = (game: Client, name: string) =>
  lettersOf(game.player).filter(({ igiftid, stmsgtitle }) =>
    igiftid === THIRD_DAY_GIFT
      ? name === 'third'
      : [FIRST_CHARGES, BOUGHT_GIFTS].includes(igiftid) && stmsgtitle?.mparam.name === name,
  ).length;

test('the first amounts pay for three days; with the last offer everything else comes by letter', () => {
  const game = play({ vip: 0 });
  const stage = (type: number) => chargesOf(game).stsuperfirstchargedb!.msuperfirstchargedetail[type];
  const claim = (itype: number, iidx: number) =>
    game.send('CMD_GET_SUPER_FIRST_CHARGE_AWARD', { itype, iidx }).code === proto.RET_OK;
  // One payment counts for several stages at once: it completes the first, whose first day is
  // ready immediately, while the second stands at 6 with no finish time.
  buy(game, 1); // ¥6
  expect(stage(1).mawardstatus).toEqual({ 1: READY, 2: LATER, 3: LATER });
  expect(stage(2)).toMatchObject({ icurval: 6, ifinishtime: 0 });
  // Only the first claim passes. The others ask for an award already taken, for a day that hasn't
  // come and for a stage that isn't complete.
  expect([claim(1, 1), claim(1, 1), claim(1, 2), claim(2, 1)]).toEqual([true, false, false, false]);

  game.wait(DAY);
  game.do('CMD_REFRESH_CHARGE_INFO', {});
  expect(stage(1).mawardstatus).toEqual({ 1: TAKEN, 2: READY, 3: LATER });
  // Offer 33 is sold once; buying it completes the third stage and brings the first letter.
  expect([buy(game, 33), buy(game, 33)]).toEqual([true, false]);
  expect(stage(3).ifinishtime).toBeGreaterThan(0);
  expect(letters(game, '首充有礼')).toBe(1);
  // The last packet of the first stage, and on the third day the one that was promised.
  for (const expected of [
    [2, 0],
    [2, 1],
  ]) {
    // The counts are running totals: after one more day there are two letters of the first charge
    // and no third-day gift, after another still two and the gift.
    game.wait(DAY);
    game.do('CMD_REFRESH_CHARGE_INFO', {});
    expect(['首充有礼', 'third'].map((name) => letters(game, name))).toEqual(expected);
  }
});

test('where a channel counts in hundredths, its players’ charges and what they have to charge are told so', () => {
  const game = play();
  const iplatformid = 100 * SDK_PLATFORM.CHUANG_KU_ANDROID;
  const saccesstoken = game.gateway.accounts.channelToken(iplatformid, 'lampbearer');
  const { suin, stoken } = game.do('CMD_DO_PLATFORM_LOGIN', { suid: 'lampbearer', iplatformid, saccesstoken });
  // The login answers with another uin and token. The client has to take them over before it
  // enters, or the commands that follow would still be sent as the player that play() made.
  Object.assign(game, { uin: suin, token: stoken });
  game.do('CMD_ENTER_GAME', { suin });
  const { conf, profile, login } = game.player;
  game.do('CMD_REFRESH_CHARGE_INFO', {});
  expect(chargesOf(game).stdailyfirstchargedb).toMatchObject({ icurcount: 0, itotalcount: 1 });
  buy(game, 2); // $30
  const target = profile.stkpidb!.mstkpiactivedb[proto.KPI_ACTIVE_ADD_UP_RECHARGE];
  const totals = conf.mtypekpiactivecf[proto.KPI_ACTIVE_ADD_UP_RECHARGE].mkpiactivecf[target.iactiveid].vgift;
  // Progress and target have to be in the same unit: a payment of 30 counts as 3000 here, against
  // a target of 3000.
  expect([target.icurcount, totals[1].itotalcount]).toEqual([3000, 3000]);
  expect([login.stvipcarddb!.icurcount, conf.mitemcf[proto.ITEMID_MONTH_CARD].iaddvalue]).toEqual([3000, 3000]);
  expect(profile.mfirstchargelvl).toEqual({ 3000: 1 });
  expect(login.stvipcarddb!.iallgetnums).toBeGreaterThan(0);
  // The stages of the first charge go on counting in whole units, so the same payment is 30 here.
  expect(chargesOf(game).stsuperfirstchargedb!.msuperfirstchargedetail[1].icurval).toBe(30);
});

test('the first purchase ever, and the first of each day, are paid once; yesterday waits', () => {
  const game = play({ vip: 0, items: { [JADE]: 0 } });
  const first = () => game.send('CMD_GET_FIRST_CHARGE_AWARD', {}).code === proto.RET_OK;
  const daily = () => game.send('CMD_GET_DAILY_FIRST_CHARGE_AWARD', {}).code === proto.RET_OK;
  expect([first(), daily()]).toEqual([false, false]);
  buy(game, 1);
  // One payment opens both awards, and each of them can be claimed once.
  expect([first(), first(), daily(), daily()]).toEqual([true, false, true, false]);
  game.wait(DAY);
  // This day's award is left unclaimed on purpose, to see whether it outlasts the day.
  buy(game, 1);
  game.wait(DAY);
  game.do('CMD_REFRESH_CHARGE_INFO', {});
  expect(chargesOf(game).stdailyfirstchargedb).toMatchObject({ istatus: LATER, icurcount: 0 });
  // Today's award isn't ready, as nothing has been bought today, so the one claim that passes is
  // for yesterday's purchase.
  expect([daily(), daily()]).toEqual([true, false]);
});

test('the night watch: levels give their awards once, the paid track those of the past as well', () => {
  const game = play({ items: { [POINTS]: 250, [JADE]: 100 } });
  const claim = (ilvl: number) => game.send('CMD_GET_DRAGON_PASS_AWARD', { ilvl }).code === proto.RET_OK;
  // With 250 points level 4 is out of reach, while levels 2 and 0 pay once each.
  expect([claim(4), claim(2), claim(2), claim(0), claim(0)]).toEqual([false, true, false, true, false]);
  expect(buy(game, 31)).toBe(true);
  expect(buy(game, 31)).toBe(false);
  // Level 1 was never claimed before the purchase. The paid track lists it alone, so the earlier
  // claims of 2 and 0 have left no mark there.
  expect(game.do('CMD_GET_DRAGON_PASS_AWARD', { ilvl: 1 }).stdragonpassdb!.mpremiumaward).toEqual({ 1: 1 });

  const levels = (ilvl: number) => game.send('CMD_BUY_DRAGON_PASS_LVL', { ilvl }).code;
  const points = game.player.count(POINTS);
  expect([levels(-1), levels(0)].includes(proto.RET_OK)).toBe(false);
  expect([levels(2), levels(1)]).toEqual([proto.RET_OK, proto.RET_SHELL_MONEY_NO_ENOUGH]);
  expect(game.player.count(POINTS) - points).toBe(200);
  // Enough jade is handed out first, so that the refusal comes from the highest level and not from
  // an empty purse.
  game.player.award(JADE, 99 * 50);
  expect(levels(99)).toBe(codeOf('HIGHEST'));
});

test('a new round of the night watch needs its level and its day; a season ends by itself, and nothing is lost', () => {
  const game = play({ items: { [POINTS]: 5000 } });
  const reset = () => game.send('CMD_RESET_DRAGON_PASS', {}).code === proto.RET_OK;
  const pass = () => game.player.profile.stdragonpassdb!;
  buy(game, 31);
  // The points would do, but the day for a new round hasn't come.
  expect(reset()).toBe(false);
  game.wait(20 * DAY);
  const again = () => {
    game.player.award(POINTS, 5000);
    const isDone = reset();
    // The fresh points are taken away again whatever the outcome, which is why the result is kept
    // before this step.
    game.player.charge(POINTS, game.player.count(POINTS));
    return isDone;
  };
  // The count is read between the two resets: the first leaves no points, and the second fails
  // despite 5000 new ones, since it comes on the same day.
  expect([reset(), game.player.count(POINTS), again()]).toEqual([true, 0, false]);
  expect(pass()).toMatchObject({ maward: {}, bpremium: true });
  expect(letters(game, '这一轮巡夜')).toBe(1);
  game.wait(10 * DAY);
  game.do('CMD_REFRESH_CHARGE_INFO', {});
  expect(pass()).toMatchObject({ bpremium: false });
});

test('the box of the day has points once a day', () => {
  const game = play();
  const take = (itype: number) => game.send('CMD_GET_DAILY_GIFT_TYPE_AWARD', { itype }).code === proto.RET_OK;
  const box = proto.DAILY_GIFT_DRAGON_PASS;
  // These are taken before the clock moves; 99 is no known type.
  const taken = [take(box), take(box), take(99)];
  game.wait(DAY);
  expect([...taken, take(box)]).toEqual([true, false, false, true]);
  expect(game.player.count(POINTS)).toBe(200);
});

test('a charge fund pays each day since its purchase, and what is left at its end comes by letter', () => {
  const game = play();
  const fund = () => chargesOf(game).stminfundactivedb!;
  const claim = (iidx: number) => game.send('CMD_GET_FUND_AWARD', { itype: 0, iidx }).code === proto.RET_OK;
  // Nothing is paid before the purchase, the fund is sold once while it runs, and day 2 can't be
  // claimed on day 1.
  expect([claim(1), buy(game, 57), buy(game, 57), claim(1), claim(1), claim(2)]).toEqual([
    false,
    true,
    false,
    true,
    false,
    false,
  ]);
  game.wait(2 * DAY);
  game.do('CMD_REFRESH_CHARGE_INFO', {});
  // The day of purchase counts as the first, so two days later the fund stands at three.
  expect(fund()).toMatchObject({ iaddupdays: 3, mrecord: { 1: TAKEN, 2: READY, 3: READY } });
  game.wait(28 * DAY);
  game.do('CMD_REFRESH_CHARGE_INFO', {});
  expect([fund().iactivetime, letters(game, '充值基金')]).toEqual([0, 1]);
});

test('the level fund pays whoever has bought it for each level that is reached', () => {
  const game = play({ level: 26, items: { [JADE]: 0 } });
  const claim = (iidx: number) => game.send('CMD_GET_LEVEL_FUND_AWARD', { iidx }).code === proto.RET_OK;
  expect(claim(1)).toBe(false);
  buy(game, 59);
  // Read after the purchase, so that only the claims count towards the difference.
  const before = game.player.count(JADE);
  expect([claim(1), claim(1), claim(2), claim(3), claim(99)]).toEqual([true, false, true, false, false]);
  expect(game.player.count(JADE) - before).toBe(700);
});

test('each amount that is reached brings one draw, and the draw pays what it says', () => {
  const game = play({ items: { [JADE]: 0 } });
  expect(game.send('CMD_REBATE_LOTTERY', {}).code).not.toBe(proto.RET_OK);
  buy(game, 2); // ¥30
  // A single payment of 30 passes two amounts at once, which makes two draws and leaves the third
  // amount as the next.
  expect(game.do('CMD_REBATE_GET_MSG', {}).strebatedb).toMatchObject({ ilefttimes: 2, iamountsum: 30, inextid: 3 });
  const before = game.player.count(JADE);
  const { strebaterecord: first, ilefttimes } = game.do('CMD_REBATE_LOTTERY', {});
  expect(ilefttimes).toBe(1);
  // The first draw is reckoned from 60: a ratio of 50, for example, would pay 30.
  expect(first!.ishellmoneynum).toBe(Math.floor((60 * first!.irebateratio) / 100));
  expect(game.player.count(JADE) - before).toBe(first!.ishellmoneynum);
  game.do('CMD_REBATE_LOTTERY', {});
  expect(game.send('CMD_REBATE_LOTTERY', {}).code).not.toBe(proto.RET_OK);
  expect(game.do('CMD_REBATE_GET_RECORD', {}).vrebaterecord).toHaveLength(2);
});

test('draws that nobody has made by the end of their period come by letter, once', () => {
  const game = play();
  buy(game, 2); // ¥30
  game.do('CMD_REBATE_LOTTERY', {});
  const { iclosetime } = game.player.conf.mrebatecf[1];
  // This lands exactly on the closing time, when the draw that is left doesn't come by letter yet.
  game.wait(iclosetime - game.player.now);
  game.do('CMD_HEARTBEAT');
  expect(letters(game, '充值返利')).toBe(0);
  // Five seconds later the letter is there, and a day later there is still just one.
  for (const time of [5, DAY]) {
    game.wait(time);
    game.do('CMD_HEARTBEAT');
    expect(letters(game, '充值返利')).toBe(1);
  }
  const [{ iid, ivalue }] = lettersOf(game.player).find(({ stmsgtitle }) => stmsgtitle?.mparam.name === '充值返利')!.vaward;
  // The draw of ¥30 brings 30 to 120 percent.
  expect([iid, ivalue >= 90 && ivalue <= 360]).toEqual([JADE, true]);
});
