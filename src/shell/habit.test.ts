/*
 * Plays whole games against a gateway and checks that quick or habitual taps don't spend anything
 * when a button with a price appears where a free one was. Two tables lead the game into such
 * places: `places` names a button to go on tapping, `covers` a sheet to close and the paid button
 * below it. The tests compare the player's items before and after, and let `LOOK` seconds pass
 * before a tap that is to pay. Further tests delay the replies of the server, to see what happens
 * while a free try is still under way.
 */
import { describe, expect, test } from 'vitest';
import { DAY } from '../../gateway/store/clock';
import { play } from '../../tests/game';
import type { pverewardsyspanel } from '../campaign/bounties/pverewardsyspanel';
import { FightType } from '../data/constants';
import { getFBInfo, getUin, ownGenerals } from '../data/datamanager';
import { MINUTE } from '../data/times';
import { input, LOOK, services, stage } from '../engine';
import { topmost } from '../engine/driver';
import { ask } from '../net/ask';
import { reqLineUpGeneralTeam } from '../net/requestprotocol';
import {
  ParamWrapper_SORP as cmd,
  INSTANCE_LUBAN_A,
  INSTANCE_LUBAN_B,
  ITEMID_ADVANCED_WANTED,
  ITEMID_SHELL_MONEY,
  LEAGUE_INSTANCE_BIG,
  LINEUP_GENERAL_TEAM_LEAGUE_INSTANCE,
  PK_RET_WIN,
  REWARD_SYSTEM_TASK_GRADE_EPIC,
} from '../proto';

type Game = Awaited<ReturnType<typeof play>>;

/** The day's free tries are used, and the last result is still to be seen. */
const climbed =
  <T>(next: T) =>
  async (game: Game): Promise<T> => {
    // One start through the line-up and two repeats make three fights, as many as the day has
    // free. The last result stays open, and `next` is handed back untouched for the table to say
    // what is tapped then.
    await game.open('pvefb/pvechallengepanel', false, INSTANCE_LUBAN_A);
    for (const button of ['btnFight', 'okbtn', 'fightagainbtn', 'fightagainbtn']) {
      await game.tap(button, 0);
      await game.run(5);
    }
    return next;
  };
const places: [string, (game: Game) => Promise<string>][] = [
  [
    'a trial is swept',
    async (game) => {
      // Asks the server directly for the first level and gives it a second to answer, so that the
      // panel opens with that level already on record.
      ask(cmd.CMD_INSTANCE_CHALLENGE, { itype: INSTANCE_LUBAN_A, ilvl: 1 });
      await game.run(1);
      await game.open('pvefb/pvechallengepanel', false, INSTANCE_LUBAN_A);
      return 'btnGetAward';
    },
  ],
  ['a trial is fought', climbed('btnGetAward_pay')],
  [
    'the lucky wheel gets other prizes',
    async (game) => {
      await game.open('luckdial/luckdialcirclepanel');
      return 'btnRefresh';
    },
  ],
  [
    'a poster is torn off',
    async (game) => {
      await game.go('WantedScene');
      game.later(DAY);
      await game.run(4);
      return 'btnAdvanceTear1';
    },
  ],
  [
    'a guardian is fought',
    async (game) => {
      const [first] = ownGenerals();
      // The guardian can't be fought without a line-up, so the first general is put in position 1
      // beforehand.
      reqLineUpGeneralTeam(LINEUP_GENERAL_TEAM_LEAGUE_INSTANCE, { 1: first!.igeneralinsid }, 0);
      await game.go('LeagueMainScene');
      ask(cmd.CMD_LEAGUE_INSTANCE_PK, { iinstancetype: LEAGUE_INSTANCE_BIG, ipknums: 1 });
      await game.tap('copybtn');
      await game.run(1);
      return 'challengebtn';
    },
  ],
];

test.each(places)('whoever goes on tapping where %s for nothing pays only after a look at the price', async (_, enter) => {
  // Some of the places take shell money and others posters, so the purse watches both.
  const items = { [ITEMID_SHELL_MONEY]: 500, [ITEMID_ADVANCED_WANTED]: 5 };
  const game = await play({ date: '2026-03-02T06:00:00+08:00', level: 40, chapter: 6, vip: 4, league: '慢慢来', items });
  // Measured once, before the first tap. From then on the finger stays on this spot and hits
  // whatever comes to lie there, which is how it gets from the free button to the paid one.
  const { x, y, width, height } = topmost(await enter(game))!.worldBox();
  const purse = () => Object.keys(items).map((id) => game.item(Number(id)));
  // The finger's own clock: a fight may turn the stage's faster.
  let now = 1000 * stage.time;
  // Moves the finger's clock and the game on together; if only the game ran, the touches would
  // carry stale times.
  const wait = async (seconds: number) => {
    now += 1000 * seconds;
    await game.run(seconds);
  };
  const tapOn = async (taps: number) => {
    for (let i = 0; i < taps; i++) {
      // Goes in as raw touches and not through `game.tap`, which looks for a button by its name
      // and would not notice a change on the spot.
      for (const kind of ['touchstart', 'touchend'] as const) input.touch(kind, 0, x + width / 2, y + height / 2, now);
      await wait(0.8);
    }
    return purse();
  };
  const before = purse();
  // 60 taps with 0.8 seconds each are 48 seconds of tapping, and still nothing is paid: time
  // doesn't count as looking while the finger goes on hitting the button.
  expect(await tapOn(60)).toEqual(before);
  await wait(LOOK);
  // After a rest of `LOOK` seconds a single tap on the same spot has to pay; otherwise the line
  // above would also pass with a dead button.
  expect(await tapOn(1)).not.toEqual(before);
});

/**
 * Each entry leaves the cover open and returns first what closes it and then the paid button that
 * comes to light.
 */
const covers: [string, (game: Game) => Promise<[close: string, on: string]>][] = [
  [
    'awards of a sweep',
    async (game) => {
      ask(cmd.CMD_INSTANCE_CHALLENGE, { itype: INSTANCE_LUBAN_A, ilvl: 1 });
      // Both requests are answered before the panel opens, so it shows awards that are waiting to
      // be taken.
      ask(cmd.CMD_INSTANCE_SWEEP, { itype: INSTANCE_LUBAN_A, ilvl: 1 });
      await game.run(1);
      await game.open('pvefb/pvechallengepanel', false, INSTANCE_LUBAN_A);
      await game.tap('btnGetAward');
      return ['lblCost', 'btnGetAward_pay'];
    },
  ],
  ['result of a trial', climbed(['clickarea', 'btnGetAward_pay'])],
  ['result of a trial that goes on', climbed(['clickarea', 'btnFight_pay'])],
  [
    'question about great bounties',
    async (game) => {
      const board = (await game.open('pve/pverewardsyspanel')) as pverewardsyspanel;
      // Written straight into the server's record, so that the refresh is free this once and the
      // next one has a price.
      game.gateway.player(1, getUin())!.profile.strewardsystemdb!.ifreetime = 1;
      // A great bounty on the board makes the refresh ask first. The grade is changed only in the
      // client, which is where the question comes from.
      Object.assign(board.itemlist[0], { iGrade: REWARD_SYSTEM_TASK_GRADE_EPIC });
      await game.tap('freerefreshbtn');
      return ['okbtn', 'refreshbtn'];
    },
  ],
  [
    'words of somebody found',
    async (game) => {
      await game.go('WantedScene');
      game.later(DAY);
      await game.run(4);
      await game.tap('btnAdvanceTear1');
      await game.run(5);
      return ['btnConfirm', 'btnAdvanceTear1'];
    },
  ],
];
/**
 * A spot away from the buttons, for touches that should hit none of them.
 */
const tapBeside = () => {
  for (const kind of ['touchstart', 'touchend'] as const) input.touch(kind, 0, 0, -290);
};
test.each(covers)('whoever has read the %s and taps on pays only after a look at the price below', async (_, cover) => {
  const items = { [ITEMID_SHELL_MONEY]: 500, [ITEMID_ADVANCED_WANTED]: 5 };
  const game = await play({ date: '2026-03-02T06:00:00+08:00', level: 40, chapter: 6, vip: 4, items });
  const purse = () => Object.keys(items).map((id) => game.item(Number(id)));
  const before = purse();
  const [close, on] = await cover(game);
  // Time enough to read the cover; it must not count as a look at the price that lies below.
  await game.run(5);
  await game.tap(close);
  // The pause is run before and after each tap, so the paid button is tapped 0.1 seconds after the
  // closing and then 0.8 and 1.7 seconds after the tap before.
  for (const pause of [0.1, 0.7, 1]) {
    await game.run(pause);
    await game.tap(on, 0);
    // Not paying is only half of it: each refused tap also has to say why.
    expect([purse(), game.toast()]).toEqual([before, expect.stringContaining('看清价钱')]);
    // Every other tap goes beside the button, as if there were a sheet again.
    await game.run(pause);
    tapBeside();
  }
  // No touch falls into this time, so the next tap on the price counts as meant.
  await game.run(LOOK);
  await game.tap(on, 0);
  // The line-up of a fight.
  if (game.node('okbtn')) await game.tap('okbtn');
  await game.run(3);
  expect(purse()).not.toEqual(before);
});

test('whoever has had a price before him for five seconds pays with the first tap, though he has tapped on beside it', async () => {
  const game = await play({ date: '2026-03-02T06:00:00+08:00', level: 40, chapter: 6, items: { [ITEMID_SHELL_MONEY]: 500 } });
  await game.open('luckdial/luckdialcirclepanel');
  const { http } = services;
  // Holds every reply back for 6 seconds of the stage's time and then hands it on unchanged.
  services.http = (request) => http({ ...request, onDone: (...reply) => stage.after(6).then(() => request.onDone(...reply)) });
  await game.tap('btnRefresh');
  // Only the request of the free refresh has gone through the slow way; the paid one below is
  // answered as usual.
  services.http = http;
  // Taps beside the button once a second, to show that such taps don't begin the wait anew as
  // those on the price do.
  const tapOn = async (seconds: number) => {
    for (let i = 0; i < seconds; i++) {
      tapBeside();
      await game.run(1);
    }
    await game.tap('btnRefreshPay');
    return game.item(ITEMID_SHELL_MONEY);
  };
  // The price comes late.
  expect([await tapOn(7), game.toast()]).toEqual([500, expect.stringContaining('停一停')]);
  // The first try came after 7 seconds, of which the price had been there for about one. Five more
  // are enough, and the refresh takes 20 of the 500.
  expect(await tapOn(5)).toBe(480);
});

describe('whoever has had his last free try', () => {
  const enter = async () => {
    const game = await play({
      date: '2026-03-02T06:00:00+08:00',
      level: 40,
      chapter: 6,
      vip: 4,
      items: { [ITEMID_SHELL_MONEY]: 500 },
    });
    const player = game.gateway.player(1, getUin())!;
    // Two of three tries are used and one is free, so the next fight or sweep is the last for
    // nothing. The other trial has none left and shows its price from the start.
    Object.assign(player.touch('minstancedb', INSTANCE_LUBAN_A), { imaxlv: 3, ipktimes: 2, istillfreetimes: 1 });
    Object.assign(player.touch('minstancedb', INSTANCE_LUBAN_B), { imaxlv: 3, ipktimes: 3, istillfreetimes: 0 });
    await game.go('PveMainScene');
    await game.open('pvefb/pvechallengepanel', false, INSTANCE_LUBAN_A);
    return game;
  };

  test('pays for none while it is on its way', async () => {
    const game = await enter();
    const { http } = services;
    // Two seconds for each reply: the line-up and the fight are sent one after the other, so the
    // slow way stays in place until both are through.
    services.http = (request) => http({ ...request, onDone: (...reply) => stage.after(2).then(() => request.onDone(...reply)) });
    await game.tap('btnFight', 0);
    await game.tap('okbtn');
    // The line-up is saved first.
    await game.run(1);
    // Falls into the time when the free try is used up but not yet answered for.
    await game.tap('btnGetAward', 0);
    await game.run(10);
    services.http = http;
    // Three tries and a full purse mean that only the fight was counted; a sweep on top would have
    // made it four or cost shells.
    expect([game.item(ITEMID_SHELL_MONEY), getFBInfo(INSTANCE_LUBAN_A)?.ipktimes]).toEqual([500, 3]);
  });

  test('nor when he has been elsewhere meanwhile, and sees why nothing happens', async () => {
    const game = await enter();
    const { http } = services;
    services.http = (request) => http({ ...request, onDone: (...reply) => stage.after(9).then(() => request.onDone(...reply)) });
    await game.tap('btnGetAward', 0);
    // Only the sweep is slow. The visits to the scenes that follow get their replies at once and
    // so overtake it.
    services.http = http;
    await game.go('MainScene');
    await game.go('PveMainScene');
    // The panel is a new one and must still know of the sweep that the former one sent off.
    await game.open('pvefb/pvechallengepanel', false, INSTANCE_LUBAN_A);
    let isSeen = false;
    for (let taps = 0; taps < 12; taps++) {
      // The reply may come between two taps and put the paid button in place of the free one, so
      // the finger takes whichever is there.
      await game.tap(game.node('btnGetAward') ? 'btnGetAward' : 'btnGetAward_pay', 0);
      // Noted after every tap, because the sign is gone again once the reply has come.
      isSeen ||= game.node('waiting') !== null;
    }
    expect([isSeen, game.item(ITEMID_SHELL_MONEY), game.toast()]).toEqual([true, 500, expect.stringContaining('看清价钱')]);
  });

  test('pays for none in the next trial, whose price stands where the other was free', async () => {
    const game = await enter();
    await game.tap('btnGetAward', 0);
    await game.run(1);
    // Closes the awards of the sweep, so that the list of trials can be reached.
    await game.tap('lblCost');
    await game.run(1);
    await game.tap('mainactivitytypeitem', 2);
    // The price of this trial has been before him for a second only, and the tap before it was on
    // a free button in the same spot.
    await game.tap('btnGetAward_pay', 0);
    await game.run(1);
    expect([game.item(ITEMID_SHELL_MONEY), game.toast()]).toEqual([500, expect.stringContaining('看清价钱')]);
  });

  test('pays for the next one at once after a fight of another kind', async () => {
    const game = await enter();
    await game.tap('btnGetAward', 0);
    await game.run(5);
    await game.tap('lblCost');
    game.later(10 * MINUTE);
    // Longer than the look that is asked for, so the price counts as seen before anything covers
    // it again.
    await game.run(LOOK + 5);
    // A result that doesn't come from these trials, laid over the panel.
    await game.open('pve/pveresult', FightType.Pve, PK_RET_WIN);
    await game.run(5);
    await game.tap('clickarea');
    await game.tap('btnGetAward_pay', 0);
    await game.run(2);
    // The tap right after closing pays 20 of the 500. A cover that has nothing to do with the free
    // try doesn't ask for a second look, unlike those in `covers`.
    expect(game.item(ITEMID_SHELL_MONEY)).toBe(480);
  });
});
