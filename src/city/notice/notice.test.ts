/*
 * Follows a player through the posters that greet him and on to the notice board. The first test
 * closes the greetings one by one, then puts its own notices into the configuration and checks
 * their order, their marks and the two tabs. The second opens the board again and again, changing
 * conditions in between, and compares the titles that it finds.
 */
import { expect, onTestFinished, test } from 'vitest';
import { play } from '../../../tests/game';
import { configDb, getConfigStruct } from '../../data/configdata';
import { getProfileDb, getServerTime, getZoneID, mirror } from '../../data/datamanager';
import { nodeAt, services } from '../../engine';
import { topmost } from '../../engine/driver';
import {
  create,
  LOTTERY_ADVANCED_WANTED,
  SCROLL_SHOW_TYPE_ACTIVE,
  SCROLL_SHOW_TYPE_ALL,
  type TScrollMsgCF,
  TScrollMsgCFSchema,
} from '../../proto';
import { openStandIn } from '../../workshop/standin';
import { noticepanel } from './noticepanel';
import { noticetitleitem } from './noticetitleitem';

test('the board lists notices by weight, marks new ones and drops old ones', async () => {
  const game = await play({ level: 22, chapter: 4 });
  // Clears what is kept locally, so that nothing counts as seen or greeted from before.
  services.storage.remove('localuserdata');
  Object.assign(mirror, { hadOffer: false, showDrawhighActive: false });
  const press = async (name: string) => {
    game.tap(name);
    await game.run(1);
  };
  await game.go('MainScene');
  await game.run(3);
  // One piece of news is enough for a visit.
  expect(game.node('noticecontentdrawhigh')?.text).toContain('第3期');
  // The tap lays the general's sheet over the poster. Its backbtn leads back there, and only then
  // does btnclose close the poster itself.
  await press('figure1');
  // Nothing of the poster lies on his sheet.
  expect(topmost('commongeneralinfopanel')!.contains(nodeAt({ x: 0, y: 0 })!)).toBe(true);
  await press('commongeneralinfopanel/backbtn');
  await press('btnclose');
  expect(game.node('noticecontentpet')).toBeNull();
  // What else greets the player.
  while (game.node('btnclose')) await press('btnclose');

  const now = getServerTime();
  // By default a notice began 100 ago and runs for another 1000. The changes are spread last, so
  // they win over these values.
  const notice = (
    iscrollid: number,
    ishowtype: number,
    isortright: number,
    changes: Partial<Pick<TScrollMsgCF, 'iendtime' | 'inewlabelbegintime' | 'inewlabelendtime'>> = {},
  ) =>
    create(TScrollMsgCFSchema, {
      iscrollid,
      ishowtype,
      isortright,
      stitle: `告示${iscrollid}`,
      ibegintime: now - 100,
      iendtime: now + 1000,
      vextraid: [3, 999],
      ...changes,
    });
  // The weights are 5, 9, 7 and 8. Notice 4 has already ended, so the others come as 2, 3, 1. Only
  // the label of 1 covers the present; that of 2 ended just before. Numbers 2 and 3 have audiences
  // of their own, which this player has to belong to.
  configDb.mScrollMsgCF = {
    1: notice(1, SCROLL_SHOW_TYPE_ACTIVE, 5, { inewlabelbegintime: now, inewlabelendtime: now + 1000 }),
    2: notice(2, SCROLL_SHOW_TYPE_ACTIVE, 9, { inewlabelendtime: now - 1 }),
    3: notice(3, SCROLL_SHOW_TYPE_ALL, 7),
    4: notice(4, SCROLL_SHOW_TYPE_ACTIVE, 8, { iendtime: now - 1 }),
  };
  await press('pai_0');
  const panel = topmost('noticepanel')!.getComponent(noticepanel)!;
  const titles = () => panel.node.getComponentsInChildren(noticetitleitem).map((title) => title.lblTitle.text);
  expect(titles()).toEqual(['告示2', '告示3', '告示1']);
  expect(panel.node.getComponentsInChildren(noticetitleitem).map((title) => title.badge.node.active)).toEqual([
    false,
    false,
    true,
  ]);
  await press('btnGameNotice');
  // None of the four is of the game tab's own type, so only the one for all tabs remains.
  expect(titles()).toEqual(['告示3']);
});

test('everybody finds what is for him: the new zone’s bags, the first posters, the tournament', async () => {
  const game = await play({ level: 30, chapter: 5 });
  await game.go('MainScene');
  const opened = getServerTime();
  const titles = async () => {
    // The board gathers its notices when it is shown, so an open one is closed first to make it
    // read the changed state.
    if (game.node('noticepanel')) await game.tap('btnclose');
    const panel = await game.open('notice/noticepanel');
    return panel.node.getComponentsInChildren(noticetitleitem).map((title) => title.lblTitle.text);
  };
  // Ten draws in a lifetime end the notice of the first posters, while nine still leave it on the
  // board.
  const draws = getProfileDb()!.mlotterydb[LOTTERY_ADVANCED_WANTED];
  draws.ilifetimes = 10;
  expect(await titles()).toEqual(expect.arrayContaining(['一周好戏']));
  expect(await titles()).not.toEqual(expect.arrayContaining(['金榜换新']));
  draws.ilifetimes = 9;
  // Makes the zone as young as can be, the first of the two conditions for the bags.
  getConfigStruct('mserverinfoMap', getZoneID())!.iopentime = opened;
  // Where nothing is sold for money, nobody praises the bags.
  expect((await titles())[0]).toBe('金榜换新');
  // Now there is a way to pay, so the notice of the bags passes its audience check and takes the
  // first place.
  onTestFinished(await openStandIn(null, async () => 'done'));
  expect((await titles()).slice(0, 2)).toEqual(['开张大吉', '金榜换新']);
  // The board opens with its first title chosen, so this button belongs to the notice of the bags.
  await game.tap('btnJump');
  expect(game.node('newzonelimittimepanel')).not.toBeNull();
});
