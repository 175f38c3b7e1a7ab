/*
 * Plays the welfare panels through a game with a server behind it: tests tap nodes by name, let
 * time run and compare texts, items or scenes. Most steps need game.run after a tap, so that
 * replies and panels can arrive before the next one. game.later moves the clock to another day.
 * Some tests change the loaded settings or the profile directly to reach a case that play alone
 * would not give.
 */
import { expect, onTestFinished, test } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { enterCity } from '../../../tests/city';
import { play } from '../../../tests/game';
import { configCSV, configDb, getCommConfInt } from '../../data/configdata';
import { getLoginDataOut, getProfileDb, getServerTime } from '../../data/datamanager';
import { DAY } from '../../data/times';
import { ask } from '../../net/ask';
import {
  COMMCONF_DAY_SIGN_SUPPLEMENT_MONEY,
  COMMCONF_SEVEN_DAY_LOGIN_ACTIVE_TITLE_NUMBER,
  ParamWrapper_SORP as cmd,
  create,
  ITEMID_ADVANCED_WANTED,
  ITEMID_SHELL_MONEY as JADE,
  SHOP_PRICETYPE_CARNIVAL,
  TSaleItemCFSchema,
  type TSevenDayLoginActiveCF,
} from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import { getBargains } from './carnivaltaskpanel';
import { signindayitem } from './signindayitem';

/**
 * Does nothing when no award panel is open, so it can follow any claim.
 */
const closeAwards = () => panelOf(getCurrentSceneScript(), 'luckdial/dialawardpanel')?.hide();

test('sign-in: today is free, a missed day costs jade and asks for VIP, and nothing is signed twice', async () => {
  const game = await enterCity({ level: 8, chapter: 2, vip: 2, items: { [JADE]: 500 } });
  const leaf = async (day: number) => {
    await game.tap('signindayitem', day - 1);
    await game.run(1);
  };
  const signed = () => game.node('lblSigned')!.text;
  await game.tap('btn_signin');
  // On the first day the second leaf is still to come, so this tap must change nothing.
  await leaf(2);
  expect(signed()).toBe('0');
  await leaf(1);
  closeAwards();
  await game.run(1);
  // Read after the first signing, so that what the gift brought doesn't blur the later sums.
  const jade = game.item(JADE);
  await leaf(1);
  expect([signed(), game.item(JADE)]).toEqual(['1', jade]);
  await game.tap('btnclose');

  // Two days on, day 1 is signed, day 2 is missed and day 3 is today.
  game.later(2 * DAY);
  await game.run(1);
  // Meanwhile somebody has left an offer.
  if (game.node('levelreachchargepanel')) await game.tap('levelreachchargepanel/btnclose');
  await game.tap('btn_signin');
  // A question without its price isn't asked.
  const { tabledata } = configCSV.tipsdata!;
  const question = tabledata.resignintips;
  // Without a '|' the split leaves no second part, and the panel gives up before it opens the
  // question.
  tabledata.resignintips = '补签';
  await leaf(2);
  expect(game.node('okbtn')).toBeNull();
  tabledata.resignintips = question;
  await leaf(2);
  // The question alone signs nothing; the day and the price follow only after okbtn.
  expect(signed()).toBe('1');
  await game.tap('okbtn');
  await game.run(1);
  const price = getCommConfInt(COMMCONF_DAY_SIGN_SUPPLEMENT_MONEY);
  expect([signed(), game.item(JADE)]).toEqual(['2', jade - price]);

  // What was today's leaf a moment ago asks, too.
  closeAwards();
  await game.run(1);
  // The panel stays open over the change of day. Leaf 3 was drawn as today's, but the panel
  // compares day 3 with the present count of 3 days over and asks for the price.
  game.later(DAY);
  await leaf(3);
  await game.tap('okbtn');
  await game.run(1);
  expect([signed(), game.item(JADE)]).toEqual(['3', jade - 2 * price]);

  // A VIP of the second level makes up for two days of a calendar, and isn't asked for the price of a third.
  closeAwards();
  await game.run(1);
  game.later(DAY);
  // Days 2 and 3 were made up for, so the limit is reached: a toast appears and no question.
  await leaf(4);
  expect([game.toast(), game.node('okbtn')]).toEqual([expect.stringContaining('用完'), null]);
});

test('coins in the calendar: more for whoever has come further, where the server pays more, and otherwise as many as it lists', async () => {
  const coins = async (Server?: typeof PlainServer) => {
    const game = await play({ level: 40, chapter: 10 }, Server);
    const panel = await game.open('signin/signinpanel');
    return panel.node.getComponentsInChildren(signindayitem)[1].cell.numlab.text;
  };
  // The same second leaf is read from both servers, so only the server makes the difference
  // between the numbers.
  expect([await coins(PlainServer), await coins()]).toEqual(['5000', '50833']);
});

test('seven days: each gift stays from its day on', async () => {
  const game = await enterCity({ level: 8, chapter: 2 });
  await game.tap('btn_sevendaylogin');
  expect(game.node('sevendayloginpanel')!.text).toContain('第 一 天');
  await game.tap('btnGet');
  await game.run(1);
  closeAwards();
  // After the claim the panel moves on by itself to day 2, which the next check relies on.
  await game.run(1);
  // Tomorrow's can be looked at.
  expect(game.node('sevendayloginpanel')!.text).toContain('第 二 天');
  const troupe = () => Object.keys(getLoginDataOut('mallgeneral') ?? {}).length;
  const before = troupe();
  await game.tap('btnGet');
  // The button is off for tomorrow's gift, so the troupe stays the same. The same reading straight
  // after the tap shows one more on the next day, so this check isn't merely too early.
  expect(troupe()).toBe(before);
  await game.tap('btnclose');
  game.later(DAY);
  await game.tap('btn_sevendaylogin');
  await game.tap('btnGet');
  expect(troupe()).toBe(before + 1);
  // He presents himself.
  await game.run(1);
  closeAwards();
  await game.run(5);
  expect(game.node('drawgeneral1')!.text).toContain('高处寒');
});

test('in an older zone each of the seven days has its own title, or none', async () => {
  const game = await play({ level: 40, chapter: 10 });
  const now = getServerTime();
  const weeks = Object.values(configDb.mSevenDayLoginActiveCF!) as TSevenDayLoginActiveCF[];
  // An event running now is needed, since the profile is about to be tied to its id.
  const week = weeks.find(({ iputontime, iputofftime }) => iputontime < now && now < iputofftime)!;
  // With bnewzone set, every day would have title 4 and the setting below would never be read.
  Object.assign(getProfileDb()!.stsevendayloginactivedb!, { bnewzone: false, iactiveid: week.iactiveid, mpkt: {} });
  configDb.mzonecommcfMap![COMMCONF_SEVEN_DAY_LOGIN_ACTIVE_TITLE_NUMBER] = '2|0|3';
  await game.open('charge/sevendayloginpanel');
  const titles: string[] = [];
  for (const day of [0, 1, 2]) {
    await game.tap('sevendayloginitem', day);
    // Collects the numbers of the title nodes that can be found; a day without a title gives an
    // empty text.
    titles.push([1, 2, 3, 4].filter((title) => game.node(`artlabel_${title}`)).join());
  }
  expect(titles).toEqual(['2', '', '3']);
});

test.each([
  [0, 'MainScene'],
  [1, 'WantedScene'],
])('whoever saves his posters stays at home; with %i more from these gifts he is led to %s', async (more, scene) => {
  const game = await enterCity({ level: 8, chapter: 2, items: { [ITEMID_ADVANCED_WANTED]: 10 } });
  await game.tap('btn_sevendaylogin');
  // Awarded after the panel has opened with its count of 10, so that 11 is seen as a gain. With 0
  // more the count stays 10 and the player stays in MainScene.
  if (more) game.gateway.ledger.run(() => game.gateway.everyone(1)[0].award(ITEMID_ADVANCED_WANTED, more));
  ask(cmd.CMD_HEARTBEAT, {});
  await game.run(0.5);
  await game.tap('btnclose');
  await game.run(3);
  expect(game.scene()).toBe(scene);
});

test('goods of the carnival belong to its days by their ids as texts', () => {
  const before = configDb.msaleitemcfMap;
  // Registered before the goods are replaced, so the old ones come back even if the check fails.
  onTestFinished(() => void (configDb.msaleitemcfMap = before));
  const goods = [99, 100, 101, 1000].map((isaleid) =>
    create(TSaleItemCFSchema, { isaleid, ipricetype: SHOP_PRICETYPE_CARNIVAL }),
  );
  configDb.msaleitemcfMap = Object.fromEntries(goods.map((each) => [each.isaleid, each]));
  // As texts the ids run 100, 1000, 101, 99, and each day takes two of them. Sorted as numbers,
  // day 1 would hold 99 and 100 instead.
  expect([1, 2].map((day) => getBargains(day).map(({ isaleid }) => isaleid))).toEqual([
    [100, 1000],
    [101, 99],
  ]);
});

test('carnival: gifts of today, a look at tomorrow, and a bargain', async () => {
  const game = await enterCity({ level: 9, chapter: 2, items: { [JADE]: 1000 } });
  await game.tap('btn_carnivaltask');
  await game.run(1);
  const jade = game.item(JADE);
  await game.tap('btnget', 0);
  await game.run(1);
  closeAwards();
  await game.run(1);
  expect(game.item(JADE)).toBe(jade + 20);
  // Index 1 is the lantern of day 2, still locked on the first day, so the tap opens the view of
  // its awards and day 1 stays chosen.
  await game.tap('carnivaltaskdaycontentitem', 1);
  await game.run(1);
  expect(game.node('carnivaltaskawardpanel')!.text).toContain('任务奖励');
  await game.tap('carnivaltaskawardpanel/btnclose');
  await game.run(1);
  await game.tap('toggle_buy3');
  const coin = () => game.node('btnBuy/coin') !== null;
  expect([game.node('btnBuy')!.text, coin()]).toEqual(['60', true]);
  await game.tap('btnBuy');
  await game.run(1);
  // The gift brought 20 and the bargain cost 60, so the player ends 40 below the first reading.
  expect(game.item(JADE)).toBe(jade + 20 - 60);
  // One purchase uses up the limit, so the redrawn button shows the sold-out words and no coin.
  expect([game.node('btnBuy')!.text, coin()]).toEqual(['已售罄', false]);
});
