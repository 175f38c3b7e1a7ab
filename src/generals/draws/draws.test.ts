/*
 * Plays the draws as a player would, against a gateway running inside the test. enter() starts a
 * game with given items and walks from the city through a door; taps and passing time do the rest,
 * and the checks read items, the number of generals and the texts on screen. The cases cover the
 * poster walls, the guide's lessons, single introductions and divination. Only the test of the
 * chances leaves the screen aside and calls the lottery's rule directly, as it needs thousands of
 * draws.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest';
import { type Rule, ruleInGame } from '../../../gateway/commands';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import type { Player } from '../../../gateway/player/player';
import { play } from '../../../tests/game';
import { configDb, getLotteryPoolAllCsCF } from '../../data/configdata';
import { getItemName, getLoginDataOut, getProfileDb, getServerTime, mirror, ownGenerals } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { type HttpRequest, input, services, stage } from '../../engine';
import { driver } from '../../engine/driver';
import {
  COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_BEGIN,
  COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_END,
  ParamWrapper_SORP as cmd,
  decodeText,
  ITEMID_ADVANCED_WANTED,
  ITEMID_DIVINE_JADE,
  ITEMID_FRIENDSHIP_LOTTERY,
  ITEMID_PRIMARY_WANTED,
  ITEMID_SHELL_MONEY,
  LOTTERY_ADVANCED_WANTED,
  LOTTERY_OP_LOTTERY,
  LOTTERY_WATER_WANTED,
  RED_DOT_TYPE_NEW_ROLE,
  TClientPackSchema,
  type TCommAward,
  TLookRedDotParamInSchema,
  type TLotteryParamOut,
} from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { drawgeneral1 } from './drawgeneral1';
import { drawgeneralpaper } from './drawgeneralpaper';
import { nextFreeDraw } from './freedraws';
import { makeOddsMap, percent } from './odds';
import type { wantedscene } from './wantedscene';

/**
 * Enough golden posters for several draws, but some stocks are short on purpose: 95 friendship
 * points don't pay for ten draws, and 3 divine jade leave 7 missing for ten.
 */
const wealth = {
  [ITEMID_ADVANCED_WANTED]: 30,
  [ITEMID_PRIMARY_WANTED]: 30,
  [ITEMID_SHELL_MONEY]: 5000,
  [ITEMID_FRIENDSHIP_LOTTERY]: 95,
  [ITEMID_DIVINE_JADE]: 3,
};

/** From the city, through the door. */
async function enter(door: string, items: Record<number, number> = wealth, Server?: typeof Gateway) {
  const game = await play({ level: 60, chapter: 6, items }, Server);
  await game.go('MainScene');
  // Each round makes one tap, either closing a panel of news or trying the door, so up to ten
  // attempts are allowed before the test goes on.
  for (let i = 0; i < 10 && game.scene() === 'MainScene'; i++) {
    // The day's news may hang before the door.
    game.tap(game.node('btnclose') ? 'btnclose' : door);
    await game.run(2);
  }
  return game;
}
const company = () => ownGenerals().length;

/** Closes whatever is revealed until the buttons of the ten are there. */
async function meetAll() {
  let met = 0;
  // btnConfirm is hidden while a general from the ten is shown without a request, so finding it
  // means that the last sheet has landed. The limit of 60 rounds keeps a stuck show from hanging
  // the test.
  for (let i = 0; i < 60 && !driver.node('btnConfirm'); i++) {
    await driver.run(1);
    if (!driver.node('drawgeneral1')) continue;
    met++;
    // The first tap hurries the clip and the second closes the panel. At 60 times the speed, the
    // 0.3 seconds between them cover 18 seconds of the show.
    for (let tap = 0; tap < 2; tap++) {
      driver.tap('drawgeneral1');
      await driver.run(0.3);
    }
  }
  return met;
}

describe('the walls', () => {
  test('without an answer the sheet goes back to its wall', async () => {
    const game = await enter('randompetbtn');
    // The connection is gone only inside this callback; the tap after it must work normally.
    await game.offline(async () => {
      await game.tap('btnAdvanceTear1');
      await game.run(3);
    });
    // The scene has to accept taps again and the poster must still be owned, or the player would
    // be stuck before the wall.
    expect([getCurrentSceneScript()!.isBlocking(), game.item(ITEMID_ADVANCED_WANTED)]).toEqual([false, 30]);
    await game.tap('btnAdvanceTear1');
    await game.run(3);
    expect(game.item(ITEMID_ADVANCED_WANTED)).toBe(29);
  });

  test('a sheet is torn off and paid for once, however hasty the finger, and so is another', async () => {
    const game = await enter('randompetbtn');
    expect(game.scene()).toBe('WantedScene');
    const before = company();
    // Neither tap is awaited, so the second arrives while the first draw is still under way.
    game.tap('btnAdvanceTear1');
    game.tap('btnAdvanceTear1');
    await game.run(6);
    // One poster fewer and one general more: the second tap neither paid nor drew.
    expect([game.item(ITEMID_ADVANCED_WANTED), company() - before]).toEqual([29, 1]);
    game.tap('btnAgain');
    game.tap('btnAgain');
    await game.run(6);
    expect([game.item(ITEMID_ADVANCED_WANTED), company() - before]).toEqual([28, 2]);
    // Beside the buttons.
    await game.tap('drawgeneral1');
    expect(game.node('drawgeneral1')).toBeNull();
    expect(game.toast()).toContain('操练簿');
    game.tap('btnClose');
    await game.run(3);
    expect(game.scene()).toBe('MainScene');
  });

  // Runs once with each of the two servers, which must give the same result.
  test.each([Gateway, PlainServer])('the first ten golden ones bring somebody great, met in person (%o)', async (Server) => {
    const game = await enter('randompetbtn', wealth, Server);
    const before = ownGenerals();
    game.tap('btnAdvanceTear10');
    expect(await meetAll()).toBeGreaterThan(0);
    expect([game.item(ITEMID_ADVANCED_WANTED), company() - before.length]).toEqual([20, 10]);
    const sheets = stage.scene!.getComponentsInChildren(drawgeneralpaper).filter(({ node }) => node.activeInHierarchy);
    // Compares the objects themselves and not their ids, so a second copy of a general already
    // owned counts as new.
    const came = ownGenerals().filter((general) => !before.includes(general));
    // Both lists are sorted, as the sheets lie in the order of the awards and the company need
    // not.
    expect(sheets.map(({ lblName }) => lblName.text).sort()).toEqual(came.map(({ iid }) => getItemName(iid)).sort());
    expect(game.node('btnAgain')?.text).toContain('10');
    await game.tap('btnConfirm');
    // The player's own name in the ticker shows that announce() has put his great find in front.
    expect((getCurrentSceneScript() as wantedscene).news.runhorselab.lab.text).toContain('阿试');
    expect(game.node('nodeBottonGiftTips')).toBeNull();
  });

  test('the missing posters of ten are named with their price before they are bought', async () => {
    const game = await enter('randompetbtn', { ...wealth, [ITEMID_ADVANCED_WANTED]: 3 });
    // Three posters are there and seven are missing; at 90 each in a draw of ten that makes 630.
    expect(game.node('btnAdvanceTear10')?.text).toContain('630');
    await game.tap('btnAdvanceTear10');
    expect(game.node('yesnocommonpanel')?.text).toMatch(/x3.*x630/);
    // Refusing must leave the jade untouched, which the next line checks.
    await game.tap('cancelbtn');
    expect(game.item(ITEMID_SHELL_MONEY)).toBe(5000);
    await game.tap('btnAdvanceTear10');
    // Ticks the box that silences this question; the last check finds the choice in the local
    // settings.
    await game.tap('toggle');
    game.tap('okbtn');
    await meetAll();
    // All three posters are used up first, and jade pays for the rest: 5000 - 630 = 4370.
    expect([game.item(ITEMID_ADVANCED_WANTED), game.item(ITEMID_SHELL_MONEY)]).toEqual([0, 4370]);
    expect(mirror.localSettings.AdvancedNotEnoughDoNotTip).toBe(true);
  });

  test('whoever has read the price of a feast is asked anew when it has ended', async () => {
    const game = await enter('randompetbtn', { ...wealth, [ITEMID_ADVANCED_WANTED]: 0 });
    // Puts a reduced price in force that ends 60 seconds from now, so that it can run out while
    // the question is open.
    Object.assign(configDb.mzonecommcfMap!, {
      [COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_BEGIN]: '1',
      [COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_END]: String(getServerTime() + 60),
    });
    await game.tap('btnAdvanceTear10');
    expect(game.node('yesnocommonpanel')?.text).toContain('x800');
    await game.tap('toggle');
    // The time passes between reading the price and agreeing to it.
    game.later(60);
    await game.tap('okbtn');
    // Agreeing to 800 must not buy for 900. A new question appears although the box was ticked,
    // and no jade has been spent yet.
    expect([game.node('yesnocommonpanel')?.text, game.item(ITEMID_SHELL_MONEY)]).toEqual([expect.stringContaining('x900'), 5000]);
    game.tap('okbtn');
    await meetAll();
    expect(game.item(ITEMID_SHELL_MONEY)).toBe(4100);
  });

  test('the last poster is no reason to tear the next one for jade', async () => {
    // A single poster, so the first draw is paid for and the next one would cost jade.
    const game = await enter('randompetbtn', { ...wealth, [ITEMID_ADVANCED_WANTED]: 1 });
    const jade = () => game.item(ITEMID_SHELL_MONEY);
    game.tap('btnAdvanceTear1');
    await game.run(8);
    await game.tap('btnAgain');
    // The question comes before the purchase, also from the button on the revealed general. One
    // poster costs 100, so agreeing leaves 4900.
    expect(game.node('yesnocommonpanel')?.text).toMatch(/金榜不够了.*x100/);
    await game.tap('cancelbtn');
    expect(jade()).toBe(5000);
    await game.tap('btnAgain');
    await game.tap('okbtn');
    await game.run(8);
    expect(jade()).toBe(4900);
    await game.tap('btnConfirm');
    await game.run(1);
    // The same from the wall, for one and for ten.
    for (const button of ['btnAdvanceTear1', 'btnAdvanceTear10']) {
      await game.tap(button);
      expect(game.node('yesnocommonpanel')?.text).toMatch(/金榜不够了/);
      await game.tap('cancelbtn');
    }
    // Two more questions were refused, so the jade is the same as after the one purchase.
    expect(jade()).toBe(4900);
  });

  test('who lacks the price or the beds is told so, and nothing is torn', async () => {
    const game = await enter('randompetbtn', { ...wealth, [ITEMID_PRIMARY_WANTED]: 0 });
    await game.tap('btnCoinTear10');
    // For ten draws the 95 points are too few.
    expect(game.toast()).toContain('人情不够');
    await game.tap('btnPrimaryTear1');
    // No sheet may leave the wall when the price is lacking.
    expect(game.node('lowWantedPaper')).toBeNull();
    // Takes away all room for generals. The 95 points pay for one draw, so only the lack of beds
    // can stop it.
    getLoginDataOut('stgeneralgridinfo')!.inormalgridnums = 0;
    getLoginDataOut('stgeneralgridinfo')!.ivipgridnums = 0;
    await game.tap('btnCoinTear1');
    expect(game.node('yesnocommonpanel')?.text).toContain('席位');
    expect(game.item(ITEMID_FRIENDSHIP_LOTTERY)).toBe(95);
  });

  test('ten more for whom the beds lack are refused before any jade is asked for', async () => {
    const game = await enter('randompetbtn', { ...wealth, [ITEMID_ADVANCED_WANTED]: 10 });
    game.tap('btnAdvanceTear10');
    await meetAll();
    // Leaves room for exactly nine more, one fewer than the draw would bring.
    Object.assign(getLoginDataOut('stgeneralgridinfo')!, { inormalgridnums: company() + 9, ivipgridnums: 0 });
    await game.tap('btnAgain');
    // The posters are used up as well, so this proves the order of the checks: beds come before
    // the question about jade.
    expect(game.node('yesnocommonpanel')?.text).toContain('还剩9个席位');
  });

  test('the seal on the golden one leads to what many of them bring', async () => {
    const game = await enter('randompetbtn');
    await game.tap('doubletip');
    expect(game.node('mainactivitypanel')?.text).toContain('撕下10张金榜');
  });

  test('a sheet that the server doesn’t give goes back to its wall', async () => {
    const game = await enter('randompetbtn');
    const scene = getCurrentSceneScript() as wantedscene;
    // Spent elsewhere meanwhile.
    for (const player of game.gateway.everyone(1)) player.login.mitemcategory = {};
    // The client still believes it owns 30 posters, so it tears the sheet and only the server's
    // answer refuses it.
    game.tap('btnAdvanceTear1');
    // Long enough for the answer, and early enough to catch the message before it fades.
    await game.run(1.2);
    expect(game.toast()).not.toBe('');
    await game.run(3);
    // Neither the torn sheet nor a general may remain, and the scene must take taps again.
    expect([game.node('highWantedPaper'), game.node('drawgeneral1'), scene.isBlocking()]).toEqual([null, null, false]);
  });

  test('a free sheet costs nothing, and is there again after its time', async () => {
    const game = await enter('randompetbtn');
    expect(game.node('btnAdvanceTear1')?.text).not.toContain('免费');
    game.ahead(nextFreeDraw(LOTTERY_ADVANCED_WANTED)!);
    await game.run(1);
    game.later(1);
    await game.run(1);
    // The whole text is compared, since a free button shows no price beside the word.
    expect(game.node('btnAdvanceTear1')?.text).toBe('免费');
    game.tap('btnAdvanceTear1');
    await game.run(5);
    // All 30 posters are still there after the draw.
    expect(game.item(ITEMID_ADVANCED_WANTED)).toBe(30);
    await game.tap('btnConfirm');
    expect(game.node('btnAdvanceTear1')?.text).toContain('1');
    // The next free draw is an hour away, and the pattern allows for the seconds that the show
    // itself has taken.
    expect(game.node('lblLastFreeTimeAdvance')?.text).toMatch(/01:00:0|00:59/);
  });
});

/**
 * Centre of a node in world coordinates. The node has to exist; otherwise this throws and the test
 * fails there.
 */
const middle = (name: string) => {
  const { x, y, width, height } = stage.scene!.find(name)!.worldBox();
  return { x: x + width / 2, y: y + height / 2 };
};
test('a new player learns to tear on a phone: two golden sheets, a look at each, and back to the city', async () => {
  stage.resize(844, 390);
  // The stage is shared with the other tests, so its size is restored even when this one fails.
  onTestFinished(() => stage.resize(1280, 720));
  const game = await play({ level: 3, items: { [ITEMID_ADVANCED_WANTED]: 2 } });
  await game.go('MainScene');
  // The lesson doesn't wait for a slow line.
  const { http } = services;
  // Requests are collected here and get no answer until they are sent on below.
  const held: HttpRequest[] = [];
  services.http = (request) => {
    held.push(request);
    return { abort() {} };
  };
  await game.go('WantedScene', { type: GuideSceneType.WantedFirstGuide, data: { indeguideid: 29 } });
  // The finger is there although no request has been answered, as there are posters to tear and
  // the lesson needn't wait for a gift.
  expect(game.node('tochArea')).not.toBeNull();
  // Wraps the real connection so that the bodies sent through it can be read afterwards.
  const sent = vi.fn(http);
  services.http = sent;
  for (const request of held) sent(request);
  await game.run(1);
  const before = company();
  const told = sent.mock.calls.map(([{ body }]) => decodeText(TClientPackSchema, String(body)));
  const looks = told.filter(({ shcmd }) => shcmd === cmd.CMD_LOOK_RED_DOT);
  // Compares the whole list, so the newcomer must be reported exactly once.
  expect(looks.map(({ scmdparam }) => decodeText(TLookRedDotParamInSchema, scmdparam))).toEqual([
    expect.objectContaining({ itype: RED_DOT_TYPE_NEW_ROLE, vval: ['1'] }),
  ]);
  // Follows lesson 29 of drawguide: tear a golden sheet, draw again, close the general, go back.
  for (let step = 1; step <= 4; step++) {
    // The guide waits for the result and then three more seconds, so the finger may take a while
    // to return.
    for (let i = 0; i < 20 && !game.node('tochArea'); i++) await game.run(1);
    const [finger, button] = ['tochArea', ['sheetAdvance', 'btnAgain', 'btnConfirm', 'btnClose'][step - 1]].map(middle);
    // The finger must point at the button's middle, within 5 units, also on the narrow screen.
    expect(Math.hypot(finger.x - button.x, finger.y - button.y)).toBeLessThan(5);
    game.tap('tochArea');
    await game.run(2);
  }
  expect([company() - before, game.item(ITEMID_ADVANCED_WANTED), game.scene()]).toEqual([2, 0, 'MainScene']);
});

test.each([
  ['is led back to the city', 0, 'btnClose'],
  ['tears what the server gives newcomers', 1, 'sheetAdvance'],
])('whoever has no poster left %s', async (_, gift, button) => {
  const game = await play({ level: 3, items: { [ITEMID_SHELL_MONEY]: 500 } });
  // With no free draw and no golden poster the lesson's first step is in vain.
  getProfileDb()!.mlotterydb[LOTTERY_ADVANCED_WANTED].ifreetimes = 0;
  const { http } = services;
  services.http = (request) => {
    const { shcmd } = decodeText(TClientPackSchema, String(request.body));
    // Only the second case gives something. In the first, tearing, drawing again and closing are
    // all in vain, which leaves the way back.
    const give = () => game.gateway.everyone(1)[0].award(ITEMID_ADVANCED_WANTED, gift);
    // The poster is given before the request goes on, so the answer finds it already there. The
    // guide begins only after that answer.
    if (gift && shcmd === cmd.CMD_LOOK_RED_DOT) game.gateway.ledger.run(give);
    return http(request);
  };
  await game.go('WantedScene', { type: GuideSceneType.WantedFirstGuide, data: { indeguideid: 29 } });
  await game.run(1);
  const [finger, wanted] = ['tochArea', button].map(middle);
  expect(Math.hypot(finger.x - wanted.x, finger.y - wanted.y)).toBeLessThan(5);
});

/** Ids of results that carry more than a general. */
test.each([
  [2_000_105, undefined, '桑未晚'],
  [200_052, undefined, '岑寂'],
  [20_035, 4, '熊小满'],
])('%i introduces a general without buttons, and a tap closes him', async (id, quality, name) => {
  const game = await play({ level: 20 });
  const panel = (await game.open('wantedscene/drawgeneral1')) as drawgeneral1;
  // No request is passed, which is what leaves the buttons out. The rows cover a quality in the id
  // (2000105), a form in the id (200052) and a quality given separately.
  panel.setGeneralId(id, undefined, quality);
  panel.playDrawGeneralEffect();
  await game.run(8);
  expect(game.node('petnamenode')?.text).toContain(name);
  expect(game.node('lblQuote')?.text.length).toBeGreaterThan(5);
  expect(game.node('btnConfirm')).toBeNull();
  const { x, y } = panel.skills[0].skill.node.toWorld({ x: 0, y: 0 });
  // Touches the place of the first skill directly, by its world coordinates, since the cells are
  // reached through the panel and not by a name.
  for (const kind of ['touchstart', 'touchend'] as const) input.touch(kind, 0, x, y);
  await game.run(0.5);
  expect(game.node('beautyskilldialog')?.text.length).toBeGreaterThan(5);
  await game.run(2);
  expect(game.node('beautyskilldialog')).toBeNull();
  // One tap is enough here, because after this long the clip has ended and there is nothing left
  // to hurry.
  await game.tap('drawgeneral1');
  expect(game.node('drawgeneral1')).toBeNull();
});

describe('divination', () => {
  test('wants an element, names what ten cost, and shows what the oil has brought', async () => {
    const game = await enter('btnDivination');
    expect(game.scene()).toBe('DivinationScene');
    // No element has been chosen yet, so the tap brings only a message.
    await game.tap('btn_one');
    expect(game.toast()).toContain('五行');
    await game.tap('btn_fire');
    game.tap('btn_one');
    await game.run(0.4);
    // The second draw and the change of element come while the first is still shown. Both must be
    // without effect: just one jade is spent, from 3 to 2.
    game.tap('btn_one');
    game.tap('btn_wood');
    await game.run(3);
    expect([game.item(ITEMID_DIVINE_JADE), game.node('dialawardpanel')?.text]).toEqual([2, expect.stringContaining('恭喜获得')]);
    // A tap beside the awards.
    game.tap('btnHelp');
    await game.run(1);
    await game.tap('btn_ten');
    // Two jade are owned and eight are missing, at 60 each: 480. That leaves 5000 - 480 = 4520
    // afterwards.
    expect(game.node('yesnocommonpanel')?.text).toMatch(/x2.*x480/);
    await game.tap('okbtn');
    await game.run(4);
    expect([game.item(ITEMID_DIVINE_JADE), game.item(ITEMID_SHELL_MONEY)]).toEqual([0, 4520]);
  });

  test('happens as often as its list of chances says, and at the latest the fiftieth time it is a great one', async () => {
    const game = await enter('btnDivination');
    await game.tap('btn_water_detail');
    // The same map of chances that the screen uses, flattened to a plain list of prizes, serves as
    // the expectation.
    const prizes = [...makeOddsMap(getLotteryPoolAllCsCF(LOTTERY_WATER_WANTED)!.vpoolcf).values()].flat();
    // Only the first six are looked for on the panel; the counting below covers them all.
    for (const { odds } of prizes.slice(0, 6)) expect(game.node('lotteryprobabilitypanel')?.text).toContain(percent(odds));

    const found = new Map<string, number>();
    const player = game.gateway.everyone(1).find(({ profile }) => profile.snick === '阿试')!;
    const lottery = ruleInGame(cmd.CMD_LOTTERY) as Rule<Player>;
    const draw = (): TCommAward[] => {
      // Ten jade are added before each ten, so the stock never runs out however many draws follow.
      player.award(ITEMID_DIVINE_JADE, 10);
      const request = { ioptype: LOTTERY_OP_LOTTERY, itype: LOTTERY_WATER_WANTED, ilotterynums: 10 };
      // Only the ten drawn prizes count; whatever else the answer lists would distort the shares.
      return (lottery(player, request as never) as TLotteryParamOut).vawardlist.slice(0, 10);
    };
    const record = () => player.profile.mlotterydb[LOTTERY_WATER_WANTED];
    // 1200 tens are 12000 single draws, enough to tell the chances apart.
    const tens = 1200;
    game.gateway.ledger.run(() => {
      for (let i = 0; i < tens; i++) {
        // What patience earns comes on top of the chances.
        if (record()) record().ibasetimes = 0;
        for (const { iawardid, iawardnums } of draw()) {
          // The amount belongs to the key, as one item can be a prize in several amounts with
          // chances of their own.
          const key = `${iawardid}:${iawardnums}`;
          found.set(key, (found.get(key) ?? 0) + 1);
        }
      }
    });
    for (const { id, num, odds } of prizes) {
      // The chances are given in percent, the shares as fractions.
      const share = odds / 100;
      // Five standard deviations of a share over 12000 draws. For a chance of 10 percent that is 5
      // × √(0.09 / 12000), about 0.014, so chance alone hardly ever fails the test.
      const slack = 5 * Math.sqrt((share * (1 - share)) / (tens * 10));
      expect(Math.abs((found.get(`${id}:${num}`) ?? 0) / (tens * 10) - share), `${num} × ${id}`).toBeLessThan(slack);
    }

    // Now the count is left alone, so the guarantee can be seen at work over 3000 draws.
    let [inVain, longest] = [0, 0];
    game.gateway.ledger.run(() => {
      for (let i = 0; i < 300; i++)
        for (const { iawardid, iawardnums } of draw()) {
          const isGreat = iawardid > 80_000 && iawardnums >= 80;
          // Counts the draws since the last great one, across the borders between tens.
          inVain = isGreat ? 0 : inVain + 1;
          longest = Math.max(longest, inVain);
        }
    });
    // 49 in vain and then a great one at the fiftieth. The check is exact: a longer run would
    // break the promise, and a shorter one would mean that the limit was never reached.
    expect(longest).toBe(49);
  });
});
