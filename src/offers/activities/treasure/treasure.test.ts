/*
 * Plays the treasure house from the hub's tab down to its next layer, and over the end of its
 * week. enter starts a game with a given number of maps and date and opens the house, and wish
 * then hides an award in it, which has to be done before boxes can be opened. The tests compare
 * three things: the stored state of the house, the bag, and what the screen shows, which may lag
 * behind the state while something is still playing.
 */
import { expect, test, vi } from 'vitest';
import { PlainServer } from '../../../../gateway/doors/plain';
import { Gateway } from '../../../../gateway/gateway';
import { Deed, did } from '../../../../gateway/player/deeds';
import { season } from '../../../../gateway/store/clock';
import { enterCity } from '../../../../tests/city';
import { play } from '../../../../tests/game';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getProfileDb } from '../../../data/datamanager';
import { momentText } from '../../../data/times';
import {
  ParamWrapper_SORP as cmd,
  decodeText,
  ITEMID_TREASURE_MAP as MAP,
  TClientPackSchema,
  TREASURE_STATUS_FIND,
  TREASURE_STATUS_OPEN,
} from '../../../proto';
import { getCurrentSceneScript } from '../../../shell/navigation';
import { panelOf } from '../../../shell/openpanel';
import type { mainactivitypanel } from '../hub/mainactivitypanel';

/** From the hub's tab to a laid-out house with a wish in it. */
async function enter(maps: number, date = '', Server?: typeof Gateway) {
  const game = await play({ level: 20, items: { [MAP]: maps }, date }, Server);
  // Set before the hub is opened, so that it already holds when the house is first asked for.
  game.gateway.seed = 3;
  const hub = (await game.open('mainactivity/mainactivitypanel', 4)) as mainactivitypanel;
  await game.run(1);
  hub.jumpSubMode(TIME_LIMIT_ACTIVITY_TYPE.TREASURE_HOUSE);
  await game.run(1);
  // A function and not a value: the profile is read anew at each call, so a test sees the house as
  // it is now, even if the record was replaced.
  return { game, hub, house: () => getProfileDb()!.sttreasuredb! };
}
/**
 * Takes the first award of the list, which the tests then find as number 36 in icurawardid.
 */
async function wish(game: Awaited<ReturnType<typeof enter>>['game']) {
  await game.tap('treasurehousemodule/place');
  await game.run(1);
  await game.tap('list/petdismissitem', 0);
  await game.tap('btnok');
  await game.run(1);
}

test('a wish is hidden, boxes open one after the other, and the way down leads on', async () => {
  const { game, house } = await enter(30);
  await wish(game);
  expect(house().icurawardid).toBe(36);
  await game.tap('btnopen');
  await game.run(2);
  expect(house().icurstatus).toBe(TREASURE_STATUS_OPEN);
  await game.tap('treasurehouseitem', 4);
  await game.run(1.5);
  // One box takes one of the 30 maps. More than 29 is allowed because a box may itself give maps.
  expect([game.item(MAP) >= 29, house().vgridinfo[4].bopen]).toEqual([true, true]);
  expect(house().icurstatus).toBe(TREASURE_STATUS_OPEN);
  const [before, maps] = [game.item(36), game.item(MAP)];
  await game.tap('btnonekey');
  // The price is taken from the question on the screen, so the check below compares what was
  // promised with what was really taken.
  const price = Number(game.node('yesnocommonpanel')!.text.match(/x(\d+)/)![1]);
  await game.tap('okbtn');
  expect(maps - game.item(MAP)).toBe(price);
  await game.run(0.5);
  // The house is already found in the stored state, while the awards are still being played out
  // and their panel isn't there yet.
  expect([game.node('dialawardpanel'), house().icurstatus]).toEqual([null, TREASURE_STATUS_FIND]);
  // All at once, since the player can't wait.
  await game.tap('veil');
  expect([game.node('dialawardpanel') !== null, game.item(36) - before]).toEqual([true, 2]);
  // Beside the awards.
  await game.tap('mainactivitypanel/btnclose');
  await game.tap('guigu_light_01');
  await game.tap('okbtn');
  await game.run(1);
  expect([house().icurlayer, game.node('treasurehousemodule')!.text.includes('影匣第2层')]).toEqual([2, true]);
});

test('what was won is told to a player who has turned away meanwhile', async () => {
  const { game, hub } = await enter(30);
  await wish(game);
  await game.tap('btnopen');
  await game.run(2);
  await game.tap('btnonekey');
  await game.tap('okbtn');
  // Closed right after the confirmation, with no time run in between, so the result arrives when
  // the page is no longer there to show it.
  await game.tap('mainactivitypanel/btnclose');
  await game.run(1);
  expect([game.node('mainactivitypanel'), game.toast() !== '']).toEqual([null, true]);
  await game.open('mainactivity/mainactivitypanel', 4);
  await game.run(1);
  hub.jumpSubMode(TIME_LIMIT_ACTIVITY_TYPE.TREASURE_HOUSE);
  await game.run(1);
  // Opened again, the house shows its way down at once and no lids, since its state comes from the
  // profile and not from what was played before.
  expect([game.node('guigu_light_01') !== null, game.node('lid')]).toEqual([true, null]);
});

test.each([Gateway, PlainServer])('a new house opens before the eyes of whoever stands in the old one (%o)', async (Server) => {
  // An hour before the end of the season. The clock later moves on by two hours, which lands one
  // hour past it.
  const lastHour = season(Date.now() / 1000, 7).end - 3600;
  const { game, house } = await enter(30, new Date(1000 * lastHour).toISOString(), Server);
  await wish(game);
  const boxes = () => house().vgridinfo.map(({ iawardid }) => iawardid);
  const old = boxes();
  // Listens only from here on, so the commands that opened the house and hid the wish aren't among
  // those checked below.
  const heard = vi.spyOn(game.gateway, 'answer');
  game.later(7200);
  // The page still shows the old house, and this tap is what meets the new one.
  await game.tap('btnopen');
  expect(game.toast()).toContain('活动已结束');
  await game.run(1);
  // The wish is gone and no map was spent. The last part asks only that the old boxes aren't all
  // found again: single awards may well return in the new house.
  expect([house().icurawardid, game.item(MAP), boxes()]).toEqual([0, 30, expect.not.arrayContaining(old)]);
  // Only a layer whose treasure has been found has a way down.
  const commands = heard.mock.calls.map(([body]) => decodeText(TClientPackSchema, body).shcmd);
  expect(commands).not.toContain(cmd.CMD_TREASURE_NEXT_LAYER);
  await wish(game);
  expect(house().icurawardid).toBe(36);
});

test('whoever stays over the turn of the week stands in the new house, under its dates', async () => {
  // Starts 600 seconds before the end and moves on by 1200, so the test ends up 600 seconds into
  // the next season.
  const { begin, end } = season(Date.now() / 1000, 7);
  const { game, house } = await enter(30, new Date(1000 * (end - 600)).toISOString());
  await wish(game);
  const text = () => game.node('treasurehousemodule')!.text;
  expect(text()).toContain(momentText(begin));
  game.later(1200);
  // Nothing is tapped here: the page has to notice the turn by itself.
  await game.run(4);
  // The next season begins one second after the last one's end, and that is the date the page must
  // show.
  expect(text()).toContain(momentText(end + 1));
  expect(house().icurawardid).toBe(0);
  await game.tap('btnopen');
  expect(game.toast()).not.toContain('活动已结束');
});

test('from the city to the boxes, and from an empty purse to more maps', async () => {
  // No maps are given, so the way to more of them can be tried from nothing.
  const game = await enterCity();
  await game.tap('btn_limittimeactivity');
  await game.run(1);
  const centre = panelOf<mainactivitypanel>(getCurrentSceneScript(), 'mainactivity/mainactivitypanel')!;
  centre.jumpSubMode(TIME_LIMIT_ACTIVITY_TYPE.TREASURE_HOUSE);
  await game.run(1);
  await game.tap(`itemlabel_${MAP}/btnAdd`);
  await game.run(1);
  await game.tap('goshopbtn');
  await game.run(1);
  // The shop has to be there and the panel gone, since both belong to the same tap.
  expect([game.node('activitysinglebuymodule')!.text, game.node('treasureaccesspanel')]).toEqual([
    expect.stringContaining('¥6'),
    null,
  ]);
  const [player] = game.gateway.everyone(1);
  // Five visits fulfil the task of the day, written into the ledger before the panel is opened
  // again and asks for its tasks.
  game.gateway.ledger.run(() => did(player!, Deed.visit, 5));
  centre.jumpSubMode(TIME_LIMIT_ACTIVITY_TYPE.TREASURE_HOUSE);
  await game.tap(`itemlabel_${MAP}/btnAdd`);
  await game.run(1);
  await game.tap('getbtn');
  await game.run(1);
  // One map has come in, and the button stays in sight but can't be tapped twice.
  expect([game.item(MAP), game.node('getbtn')!.enabled]).toEqual([1, false]);
});
