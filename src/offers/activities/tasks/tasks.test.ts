/*
 * Plays the task pages of the activity hub against a real gateway, from the tap to what is then in
 * the bag. Each test gets a fresh city with a level 40 player, and open leads to one page of the
 * hub and lets it settle. Deeds are written straight into the gateway's ledger, so a page learns
 * of them only when it is opened or told to refresh. Most checks read the text on the screen,
 * which ties them to the wording of the configuration.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { did } from '../../../../gateway/player/deeds';
import { enterCity } from '../../../../tests/city';
import { TIME_LIMIT_ACTIVITY_TYPE as kind } from '../../../data/activitykinds';
import { getConfigStruct } from '../../../data/configdata';
import { getUin, getZoneID } from '../../../data/datamanager';
import { postEvent } from '../../../data/notification';
import { DAY } from '../../../data/times';
import { userEvent } from '../../../data/userevent';
import { ITEMID_MONEY } from '../../../proto';
import { openStandIn } from '../../../workshop/standin';
import type { mainactivitypanel } from '../hub/mainactivitypanel';
import { activityfatepetmoudle, powerOf } from './activityfatepetmoudle';

let game: Awaited<ReturnType<typeof enterCity>>;
let leave: () => void;
beforeEach(async () => {
  game = await enterCity({ level: 40, chapter: 6, vip: 0, items: { 31: 999, 32: 999, 33: 999, 34: 999 } });
  leave = await openStandIn(null, async () => 'done');
});
afterEach(() => leave());

const text = (name: string) => game.node(name)?.text ?? '';
async function open(activity: number, group?: number, mode?: number): Promise<mainactivitypanel> {
  // Without a group the argument is left out altogether, instead of being passed as undefined.
  const centre = (await game.open(
    'mainactivity/mainactivitypanel',
    ...(group === undefined ? [] : [group]),
  )) as mainactivitypanel;
  centre.shiftMode(mode);
  centre.jumpSubMode(activity);
  // Lets the page get its answer and draw itself before the test looks at it.
  await game.run(1);
  return centre;
}
/**
 * Looks the player up anew at each call, on the gateway's side and not in what the client has
 * stored.
 */
const me = () => game.gateway.player(getZoneID(), getUin())!;

test('a charge counts on the page of the newcomers, and the award is shown there', async () => {
  await open(kind.CHARGE_REACH);
  expect(text('activitynewplayertaskmodule')).toContain('0/60');
  const charge = async (yuan: number) => {
    game.gateway.ledger.run(() => did(me(), 237, yuan));
    // The deed was done behind the client's back, so the page has to be told to ask again.
    postEvent(userEvent.refreshactivitycontent);
    await game.run(1);
  };
  await charge(60);
  await game.tap('newplayertaskactiveitem/btnGet');
  await game.run(1);
  // Who taps once too often isn't sent away.
  expect(text('activitynewplayertaskmodule')).toMatch(/^累计充值60/);
  // What has been collected makes way for the next award.
  await charge(240);
  expect(text('activitynewplayertaskmodule')).toMatch(/^累计充值300/);
});

test('each general who asks for a favour shows himself, and thanks for it', async () => {
  await open(kind.ATTACH_GENERAL_TASK, 3);
  const who = () => text('generalnamelabel');
  const first = who();
  await game.tap('activityfatepetitem/lblDesc', 1);
  await game.run(1);
  // The first name must not be empty, or a label that was late to appear would pass for a change
  // of general.
  expect([first !== '', who() !== first]).toEqual([true, true]);
  // The second case shows the cut: 1001 times 0.67 is 670.67, which gives 670.
  expect([powerOf([1000, 500, 300, 300, 100]), powerOf([1001, 0, 0, 0, 0])]).toEqual([1840, 670]);
});

test('who has slept over the end of a day of favours reads that it is over', async () => {
  const page = (await open(kind.ATTACH_GENERAL_TASK, 3)).node.getComponentInChildren(activityfatepetmoudle)!;
  expect(text('lblTime')).toMatch(/\d\d:\d\d:\d\d/);
  game.later(2 * DAY);
  // Called by hand, so the label is redrawn at once from the moved clock, without the rest of the
  // game running on.
  page.update();
  expect(text('lblTime')).toBe('已结束');
});

test('thanks that got lost on the way are shown at the next tap, and given once', async () => {
  game.gateway.ledger.run(() => did(me(), 2, 10));
  await open(kind.ATTACH_GENERAL_TASK, 3);
  // The gateway hears the tap, but its answer doesn't reach the client. The button therefore still
  // offers the award afterwards.
  await game.deaf(async () => {
    await game.tap('getbtn');
    await game.run(25);
  });
  // Copied in depth, since the gateway goes on changing the same bag and the earlier state would
  // change with it.
  const bag = () => structuredClone(me().login.mitemcategory);
  const before = [text('getbtn'), bag()];
  await game.tap('getbtn');
  expect([text('getbtn'), game.toast()]).toEqual(['已领取', expect.stringContaining('x5')]);
  // The bag is read again after the second tap and must equal the copy taken before it, which
  // shows that the tap gave nothing more. The button still read as collectable at that time.
  expect(before).toEqual(['领取', bag()]);
});

test('a day with a charge opens its packet, which then goes to the end of the list', async () => {
  await open(kind.SEVEN_DAY_CHARGE, undefined, 1);
  // Reads the day numbers in the order of the rows, so the first entry tells which packet stands
  // on top.
  const rows = () => [...text('activitysevendaychargemodule').matchAll(/第 (\d) 天/g)].map(([, day]) => day);
  expect([game.node('receivebtn'), rows()[0]]).toEqual([null, '1']);
  // The way leads to where one charges, over the page.
  await game.tap('goshopbtn', 0);
  await game.run(1);
  await game.tap('chargeitem', 0);
  await game.run(4);
  // The first tap only puts away what has been bought.
  for (let i = 0; i < 3 && game.node('vippanel'); i++) await game.tap('vippanel/btnclose');
  // It holds as much as it shows, which for some grows with the camp.
  const [promised, money] = [text('activitysevendaychargemodule'), game.item(ITEMID_MONEY)];
  await game.tap('receivebtn');
  await game.run(1);
  expect(rows()[0]).toBe('2');
  // The gain is looked for as a whole word among the texts, so 50 wouldn't be found within 500.
  expect(promised.split(' ')).toContain(String(game.item(ITEMID_MONEY) - money));
});

test('the beauty of the day gives what her charms have earned', async () => {
  // Gives the player's own server the opening time of server 5, before the page is opened.
  getConfigStruct('mserverinfoMap', getZoneID())!.iopentime = getConfigStruct('mserverinfoMap', 5)!.iopentime;
  await open(kind.BEAUTY_CHARM_LVL_TASK, 3);
  expect(text('activitybeautycharmkpimodule')).toContain('魅力技能达到5级');
  await game.tap('part2');
  await game.run(1);
  expect(text('activitybeautycharmkpimodule')).toContain('魅力技能达到15级');
  // Her day ends at midnight, and the next one's begins.
  for (const page of [kind.BEAUTY_CHARM_LVL_TASK, kind.SINGLE_DAY_BEAUTY_CHARM_LVL_TASK]) {
    await open(page, 3);
    const her = text('namelab');
    game.later(DAY);
    await game.run(2);
    // The new name may be neither empty nor the one from before, so a page that merely lost its
    // label doesn't pass.
    expect(['', her]).not.toContain(text('namelab'));
  }
});
