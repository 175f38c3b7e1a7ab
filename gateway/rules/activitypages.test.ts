/*
 * Plays the activity pages from the player's side: each test starts a game of its own, sends
 * commands through a client, moves the clock by hand and compares replies, profile and letters
 * with what is due. Purchases go through an order that is then paid, as money would come in.
 * Waiting is followed by another command or a look at the letters, where the effects of the time
 * passed show. Deeds and levels that would take long to earn are set directly.
 */
import { expect, onTestFinished, test } from 'vitest';
import * as proto from '../../src/proto';
import { charmDays, PLACE_LETTER } from '../conf/activities';
import { BOUGHT_GIFTS, FORGOTTEN_GIFTS } from '../conf/charges';
import { commonText } from '../conf/common';
import { type Client, play } from '../doors/client';
import { did } from '../player/deeds';
import { lettersOf } from '../player/letters';
import { contentsOf } from '../player/packets';
import { DAY, dayOf, HOUR, MIDNIGHT } from '../store/clock';
import { list } from '../store/tables';
import { payOrder } from './payments';

const { ITEMID_SANDERS_FAN: FAN, RET_OK } = proto;
const { TASK_TYPE_ATTACH_GENERAL: FAVOURS, TASK_TYPE_BEAUTY_GLAMOUR_LVL: CHARMS } = proto;

/** Pays as a channel does; false for what isn't sold to this player. */
function buy(game: Client, iskuid: number): boolean {
  // The order has to exist before it can be paid. A product that isn't offered is refused here
  // already, so nothing reaches the payment.
  const { code, reply } = game.send('CMD_REQUEST_ORDER_ID', { iskuid });
  if (code !== RET_OK) return false;
  const price = game.player.conf.mskucf[iskuid].ipaymoney;
  return game.gateway.ledger.run(() => payOrder(game.gateway, reply.sorderid, price));
}
const letters = (game: Client, name: string) =>
  lettersOf(game.player).filter(
    ({ igiftid, stmsgtitle }) => [FORGOTTEN_GIFTS, BOUGHT_GIFTS].includes(igiftid) && stmsgtitle?.mparam.name === name,
  );
/**
 * Tasks come in ascending order of their numbers, as integer keys do; callers that take the first
 * or a slice rely on it.
 */
const tasks = (game: Client, itasktype: number) =>
  Object.values(game.do('CMD_GET_TASK_LIST', { itasktype }).sttasklist!.mtasklist);
const nextDay = (game: Client) => {
  game.wait(DAY);
  game.do('CMD_REFRESH_CHARGE_INFO', {});
};

test('things are swapped for the activity’s currency, up to their limits', () => {
  const game = play({ items: { [FAN]: 300 } });
  const { vgift } = Object.values(game.player.conf.mtypekpiactivecf[proto.KPI_ACTIVE_ITEM_EXCHANGE].mkpiactivecf)[0];
  const swap = (iidx: number, icopies: number) =>
    game.send('CMD_ITEM_EXCHANGE', { iidx, icopies, itype: proto.KPI_ITEM_EXCHAGE }).code === RET_OK;
  // A row with a total of 10 has a limit, one with 0 has none.
  const limited = vgift.findIndex(({ itotalcount }) => itotalcount === 10);
  const endless = vgift.findIndex(({ itotalcount }) => itotalcount === 0);
  const { igiftid, ionecount } = vgift[limited];
  const before = game.player.count(igiftid);
  // The order matters, as all swaps share one player: 11 exceeds the limit of 10 at once, while 7
  // fails only because 4 have gone before. The 1000 of the endless row fail for want of fans, not
  // because of a limit.
  const cases = [
    [limited, 0],
    [limited, -1],
    [limited, 11],
    [99, 1],
    [limited, 4],
    [limited, 7],
    [endless, 20],
    [endless, 1000],
  ] as const;
  expect(cases.map(([row, copies]) => swap(row, copies))).toEqual([false, false, false, false, true, false, true, false]);
  // One copy can hold several pieces, so the 4 copies are multiplied. This and the next check also
  // show that refused swaps neither give nor cost anything.
  expect(game.player.count(igiftid) - before).toBe(4 * vgift[limited].imsggiftid);
  expect(game.player.count(FAN)).toBe(300 - 4 * ionecount - 20 * vgift[endless].ionecount);
});

test('each day with a charge earns one packet; what is left when the month ends comes by letter', () => {
  const game = play();
  const claim = (iawardindex: number) => game.send('CMD_GET_SEVEN_CHARGE_AWARD', { iawardindex });
  const states = () => game.player.profile.stchargedb!.stsevenchargeactivedb!.msevenstatus;
  buy(game, 1);
  buy(game, 2);
  // Two charges on one day still open a single packet.
  expect(Object.keys(states())).toEqual(['1']);
  const first = claim(1);
  expect([first.code === RET_OK, first.reply.vawardlist.length > 0, claim(1).code === RET_OK, claim(2).code === RET_OK]).toEqual([
    true,
    true,
    false,
    false,
  ]);
  nextDay(game);
  buy(game, 1);
  expect(states()).toEqual({ 1: proto.AWARD_GET_STATUS_OVER, 2: proto.AWARD_GET_STATUS_COMPLETED });
  // The second packet was never collected, so it alone is left for a letter, and the record is
  // empty again.
  game.wait(28 * DAY);
  game.do('CMD_REFRESH_CHARGE_INFO', {});
  expect([states(), letters(game, '七日充值').length]).toEqual([{}, 1]);
});

test('newcomers buy each of their products once, and only while they are new', () => {
  const game = play();
  expect([buy(game, 41), buy(game, 41), buy(game, 42)]).toEqual([true, false, true]);
  expect(game.player.profile.stchargedb!.stsproutnewactivedb!.mrecord).toEqual({ 41: 1, 42: 1 });
  // Product 85 hasn't been bought before, so its refusal comes from the time passed and not from
  // the limit of one.
  game.wait(7 * DAY);
  expect(buy(game, 85)).toBe(false);
});

test('who falls from the sky does so once, with the gift that was chosen', () => {
  const game = play();
  const { vgift, iconsumeid } = Object.values(game.player.conf.mtypekpiactivecf[proto.KPI_ACTIVE_SKY_FALLING].mkpiactivecf)[0];
  const has = () => Object.values(game.player.login.mallgeneral).filter(({ iid }) => iid === iconsumeid).length;
  const [first, second] = vgift;
  const before = [has(), game.player.count(second!.igiftid)];
  // In these rows itotalcount holds the number of the product to buy, not an amount. Buying the
  // second gift closes the first as well.
  expect([buy(game, second!.itotalcount), buy(game, first!.itotalcount)]).toEqual([true, false]);
  expect([has(), game.player.count(second!.igiftid)]).toEqual([before[0] + 1, before[1] + second!.imsggiftid]);
});

test('generals ask for favours of one day, and thank by letter whoever didn’t come for it', () => {
  const game = play();
  const states = () => tasks(game, FAVOURS).map(({ istatus }) => istatus);
  const today = tasks(game, FAVOURS)[0];
  expect(today.itotalcount).toBe(10);
  // Ten times in one go reaches the target of 10 exactly, and only the task that asks for this
  // deed may complete.
  game.gateway.ledger.run(() => did(game.player, 2, 10));
  expect(states().filter((status) => status === proto.TASK_STATUS_COMPLETED)).toHaveLength(1);
  nextDay(game);
  expect([states()[0], letters(game, '刺客心愿').length]).toEqual([proto.TASK_STATUS_OVER, 1]);
  game.gateway.ledger.run(() => did(game.player, 3, 5));
  const { vawardlist } = game.do('CMD_GET_TASK_AWARD', { itasktype: FAVOURS, itaskid: 4 });
  expect(vawardlist.some(({ iawardid }) => iawardid > 80_000)).toBe(true);
});

test('a new zone talks of one beauty a day, and whoever raises her charms is paid that day', () => {
  const gifts = [31, 32, 33, 34];
  const game = play({ items: Object.fromEntries(gifts.map((gift) => [gift, 9999])) });
  const { mserverinfo } = game.player.conf;
  const [zone, newest] = [mserverinfo[1], mserverinfo[5]];
  const { iopentime } = zone;
  // The configuration is changed in place, so the old opening time is put back even when an
  // expectation fails.
  onTestFinished(() => void (zone.iopentime = iopentime));
  zone.iopentime = newest.iopentime;
  // Days are counted from midnight to midnight here; the day of opening is 0, which is also the
  // first place in the list of beauties.
  const day = dayOf(game.player.now, MIDNIGHT) - dayOf(newest.iopentime, MIDNIGHT);
  const beauty = list(commonText(proto.COMMCONF_BEAUTY_GLAMOUR_LVL_BEAUTY))[day];
  if (!game.player.login.mbeauty[beauty]) game.gateway.ledger.run(() => game.player.award(beauty));
  const raise = (shtype: number) => game.do('CMD_UPGRADE_BEAUTY_GLAMOUR', { ibeautyid: beauty, shtype, iitemnum: 100 });
  // Each day has nine tasks in a row, of which the first three are watched: on day 2 those at 18,
  // 19 and 20.
  const mine = () => tasks(game, CHARMS).slice(9 * day, 9 * day + 3);
  const states = () => mine().map(({ icurcount, istatus }) => [icurcount, istatus]);
  const { TASK_STATUS_UNCOMPLETED: OPEN, TASK_STATUS_COMPLETED: DONE } = proto;
  raise(1);
  expect(states()).toEqual([
    [0, OPEN],
    [0, OPEN],
    [1, OPEN],
  ]);
  raise(2);
  expect(states()).toEqual([
    [1, DONE],
    [1, DONE],
    [2, OPEN],
  ]);
  // The activity counts the same two raises in finer steps than the tasks do, hence more than 8
  // here against 1 or 2 there.
  expect(game.player.profile.stkpidb!.mstkpiactivedb[charmDays[day]].icurcount).toBeGreaterThan(8);
  // Two tasks are completed, but only one is collected; the other is left unpaid for the end of
  // the day.
  const { vawardlist } = game.do('CMD_GET_TASK_AWARD', { itasktype: CHARMS, itaskid: mine()[0].itaskid });
  expect(vawardlist).not.toHaveLength(0);
  game.wait(DAY);
  game.do('CMD_REFRESH_CHARGE_INFO', {});
  // The task for the first was still there; her steps come from the activity itself.
  expect([letters(game, '美人心事').length, letters(game, '这一轮活动').length]).toEqual([1, 1]);
});

test.each(['00:30', '03:59', '04:00', '23:59'])('a world that begins at %s begins with the first beauty', (hour) => {
  const { conf, now } = play({ date: `2026-03-05T${hour}` }).player;
  const { ibegintime, iendtime } = Object.values(conf.mtypekpiactivecf[charmDays[0]].mkpiactivecf)[0];
  expect([ibegintime <= now && now <= iendtime, conf.mserverinfo[5].iopentime <= now]).toEqual([true, true]);
});

test('at midnight the game hears whose day begins, and that the last one’s is over', () => {
  const game = play({ date: '2026-03-05T23:59' });
  // Two minutes from 23:59 lead to 00:01, just past the change of day.
  game.wait(120);
  const { msubdata } = game.do('CMD_HEARTBEAT').stdatanotify!.mdata[proto.NotifyType_Kpi];
  // The second beauty's record may be any text that isn't empty; the third mustn't be mentioned
  // before her day.
  expect(charmDays.slice(0, 3).map((type) => msubdata[type])).toEqual(['', expect.stringMatching(/./), undefined]);
});

test('who is best at the midnight that ends the first week is paid, also where the world began in the small hours', () => {
  const game = play({ date: '2026-03-05T00:30', level: 40, items: { 30011: 1 } });
  // The player has to enter again after the change of zone, so that what follows happens in zone
  // 5.
  game.zone = 5;
  game.do('CMD_ENTER_GAME', { suin: game.uin });
  const charm = (level: number) => {
    // Levels are written straight into the profile, without gifts or deeds; the heartbeat after
    // them gives the game an occasion to take notice.
    for (const { vglamourdb } of Object.values(game.player.login.mbeauty)) for (const each of vglamourdb) each.shlvl = level;
    game.do('CMD_HEARTBEAT');
  };
  charm(900);
  // From 00:30, seven days less half an hour end at 00:00 sharp, the very midnight that closes the
  // week.
  game.wait(7 * DAY - HOUR / 2);
  // What comes after it doesn't count any more.
  charm(1);
  game.wait(DAY + 5 * HOUR);
  const prizes = lettersOf(game.player).filter(({ igiftid }) => igiftid === PLACE_LETTER);
  const won = prizes.map(({ stmsgtitle }) => stmsgtitle!.mparam).filter(({ name }) => name === '美人总榜');
  expect(won.map(({ rank }) => rank)).toEqual(['1']);
});

test('each beauty of the first week gives pieces of her own costume', () => {
  const game = play();
  const { mtypekpiactivecf } = game.player.conf;
  const owners = charmDays.map((type) => {
    const last = Object.values(mtypekpiactivecf[type].mkpiactivecf)[0].vgift.at(-1)!;
    const piece = contentsOf(last.igiftid).find(([id]) => id > 9_000_000)![0];
    // A piece's number less 6,000,000 is that of the costume, 100 times the beauty plus her own
    // count. So 9,001,201 gives 3,001,201, and without the last two digits beauty 30012.
    return Math.floor((piece - 6_000_000) / 100);
  });
  // The order is compared too: the costume of each day must belong to the beauty of that same day.
  expect(owners).toEqual(list(commonText(proto.COMMCONF_BEAUTY_GLAMOUR_LVL_BEAUTY)));
});
