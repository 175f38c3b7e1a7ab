import { afterEach, beforeEach, expect, onTestFinished, test } from 'vitest';
import { enterCity } from '../../../../tests/city';
import { play } from '../../../../tests/game';
import { getConfigStruct } from '../../../data/configdata';
import { getLoginDataOut, getProfileDb, getServerTime, getZoneID } from '../../../data/datamanager';
import { getHowLongSunday } from '../../../data/times';
import { setUserDb } from '../../../data/userdata';
import { Button, type Component, Label, stage } from '../../../engine';
import { ITEMID_SHELL_MONEY as JADE, KPI_ACTIVE_LIMIT_ODDS_ITEM as SALE } from '../../../proto';
import { loadPrefab } from '../../../resources';
import { getCurrentSceneScript } from '../../../shell/navigation';
import { openStandIn } from '../../../workshop/standin';
import { goodchargetypeitem } from '../goodchargetypeitem';

const GIFTS = 'charge/levelreachchargepanel';

let game: Awaited<ReturnType<typeof play>>;
let leave: () => void;
beforeEach(async () => {
  // The jade is for the first test, whose gift is paid from it.
  game = await play({ level: 30, chapter: 5, items: { [JADE]: 1000 } });
  leave = await openStandIn(null, async () => 'done');
});
// One case below has already called this by itself, so a second call must do no harm.
afterEach(() => leave());

const giftOf = (id: number) => getProfileDb()!.stlimittimedb!.vlimitgiftdb.find(({ ilimitid }) => ilimitid === id)!;

/** Pays, and waits until the scene has heard of it. */
const pay = async (button: string) => {
  await game.tap(button);
  await game.run(4);
};
const text = (name: string) => game.node(name)?.text ?? '';

test('a gift for jade is bought once and then stands behind the others; what is left comes first', async () => {
  await game.open(GIFTS);
  await game.run(1);
  expect(text('arts')).toContain('30');
  // This is a plain number only while the price is in jade; with a currency sign it would be NaN
  // and the comparison below would fail.
  const price = Number(text('btnBuy'));
  const jade = game.item(JADE);
  await game.tap('btnBuy');
  // The purchase for jade is confirmed in a second step, unlike those for money, which `pay` does
  // with a single tap.
  await game.tap('okbtn');
  await game.run(1);
  expect([jade - game.item(JADE), game.item(1006)]).toEqual([price, 1]);
  // The sign shows that a gift for money has moved to the front in place of the one just bought.
  expect(text('btnBuy')).toContain('¥');
  // Positions in the joined text stand for the order of the tabs, so a greater index means further
  // back.
  const tabs = game.node('nodeTypeList')!.text;
  expect(tabs.indexOf('凭栏助力')).toBeGreaterThan(tabs.indexOf('登楼助力'));
});

test('one gift alone is paid with money; when its time is over the next one takes its place', async () => {
  await game.open(GIFTS, 2);
  await game.run(1);
  expect([game.node('nodeTypeList'), text('arts')]).toEqual([null, expect.stringContaining('20')]);
  await pay('btnBuy');
  expect(game.item(1023)).toBeGreaterThan(0);
  expect(giftOf(2).icurcount).toBe(1);
  // 7300 seconds are a little over two hours, enough for the gift's time to end.
  game.later(7300);
  await game.run(2);
  expect(game.node('btnBuy')!.enabled).toBe(false);
});

test('a costume on sale is paid once, and then nobody is asked for money again', async () => {
  await game.open('charge/beautyskinsalepanel');
  await pay('btnBuy');
  // The panel has closed by itself after the payment, and the costume is the only one the player
  // owns.
  expect([game.node('beautyskinsalepanel'), Object.keys(getLoginDataOut('mbeautyskin')!)]).toEqual([null, ['3000501']]);
  await game.open('charge/beautyskinsalepanel');
  expect(game.node('btnBuy')).toBeNull();
});

test('a zone’s first days sell three bags each, up to their limits', async () => {
  const opened = getServerTime();
  const conf = game.gateway.configuration.whole(opened).mserverinfo[getZoneID()];
  const { iopentime } = conf;
  // Registered before the change, so that the old opening time comes back even if an expectation
  // fails.
  onTestFinished(() => void (conf.iopentime = iopentime));
  // The gateway and the game each have their own opening time; both are set to now, so that they
  // agree on this being the zone's first day.
  conf.iopentime = getConfigStruct('mserverinfoMap', getZoneID())!.iopentime = opened;
  await game.open('charge/newzonelimittimepanel');
  await game.run(1);
  expect(text('slot_1')).toContain('0/1');
  await pay('btnGet_1');
  expect(game.item(1013)).toBe(2);
  // The panel is opened anew to show that the count and the locked button come from the player's
  // record and not from the tap.
  await game.tap('btnclose');
  await game.open('charge/newzonelimittimepanel');
  await game.run(1);
  expect([text('slot_1'), game.node('btnGet_1')!.enabled]).toEqual([expect.stringContaining('1/1'), false]);
  // The next day comes while one looks on, just when the panel has said.
  const [hours, minutes, seconds] = text('lblCountDown').split(':').map(Number);
  // A countdown of 05:30:10 makes (60 * 5 + 30) * 60 + 10 = 19810 seconds. Stopping 2 short of it
  // shows that the old day's bag still stands before the next step crosses over.
  game.later((60 * hours + minutes) * 60 + seconds - 2);
  await game.run(1);
  expect(text('slot_1')).toContain('1/1');
  game.later(2);
  await game.run(1);
  expect([text('slot_1'), game.node('btnGet_1')!.enabled]).toEqual([expect.stringContaining('0/1'), true]);
});

test('a bag of the sale counts in its place, and goes when its last piece is sold', async () => {
  await game.open('mail/mailpanel');
  await game.tap('btnclose');
  // The page is built straight from its prefab, so the test has to add it to the scene and call
  // `show` itself.
  const page = (await loadPrefab('prefabs/goodcharge/limittimegiftbag'))();
  getCurrentSceneScript()!.node.addChild(page);
  page.getComponent<Component & { show(): void }>('limittimegiftbag')!.show();
  await game.run(1);
  // The `s` flag lets the dots match line breaks, as the text of a node can run over several
  // labels.
  expect(text('limittimegiftbagitem')).toMatch(/原价：¥128.*限购：1.*¥68/s);
  await pay('btnbuy');
  expect(game.item(1103)).toBeGreaterThan(0);
  // The purchase is counted as one piece under the key 4, and no other bag has an entry.
  expect(getProfileDb()!.stkpidb!.mstkpiactivedb[SALE].mrecord).toEqual({ 4: 1 });
  expect([text('limittimegiftbagitem'), game.node('btnbuy')!.enabled]).toEqual([expect.stringContaining('限购：0'), false]);
});

test('bags of the week are sold on their page among the lasting offers', async () => {
  await game.open('goodcharge/goodchargepanel');
  await game.run(1);
  // The tabs are told apart by their title, since they all carry the same component.
  const tab = [...stage.scene!.getComponentsInChildren(goodchargetypeitem)].find(
    ({ node }) => node.find('lblTitle')?.getComponent(Label)?.text === '每周礼包',
  );
  tab!.getComponent(Button)!.click();
  await game.run(1);
  expect(text('salegiftbagitem')).toContain('5折');
  await pay('btnBuy');
  expect(game.item(1017)).toBeGreaterThan(0);
  expect(game.node('btnBuy')!.enabled).toBe(false);
  // At midnight, long before the game day turns, the next week's stand there.
  game.later(getHowLongSunday() - getServerTime() - 3);
  await game.run(2);
  // The clock was stopped 3 seconds before the week ends, so the bag is still sold out; the 5
  // seconds that follow carry it over the edge.
  expect([game.node('btnBuy')!.enabled, text('lblCountDown')]).toEqual([false, '00:00:03']);
  game.later(5);
  await game.run(2);
  expect([game.node('btnBuy')!.enabled, text('lblCountDown')]).toEqual([true, expect.stringContaining('7天')]);
});

// The changes are functions so that they run inside the test, when the game and its gifts exist.
test.each([
  ['is offered by itself in the city', () => {}, true],
  ['is not where nobody can pay for it', () => leave(), false],
  ['is not when it has run out', () => game.later(7300), false],
  ['is not when it has been bought', () => Object.assign(giftOf(2), { icurcount: 1 }), false],
])('a new gift %s', async (_, change, isOffered) => {
  // Replaces the game from `beforeEach`, so that `change` and the checks below work on the one in
  // the city.
  game = await enterCity({ level: 30, chapter: 5 });
  setUserDb('subLimitGiftID', 2);
  change();
  // Going away and coming back enters the city again, this time with the new gift and the change
  // in place.
  await game.go('BagScene');
  await game.go('MainScene');
  await game.run(2);
  expect(game.node('levelreachchargepanel') !== null).toBe(isOffered);
});
