import { afterEach, beforeEach, expect, test } from 'vitest';
import { DAY } from '../../../gateway/store/clock';
import { play } from '../../../tests/game';
import { getProfileDb } from '../../data/datamanager';
import { topmost } from '../../engine/driver';
import { ITEMID_SHELL_MONEY as JADE } from '../../proto';
import { doCharge } from '../../shell/charge';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import type { listview } from '../../shell/widgets/listview';
import { openStandIn } from '../../workshop/standin';

let leave: () => void;
beforeEach(async () => {
  leave = await openStandIn(null, async () => 'done');
});
afterEach(() => leave());

const closeAwards = () => panelOf(getCurrentSceneScript(), 'luckdial/dialawardpanel')?.hide();
type Game = Awaited<ReturnType<typeof play>>;

/** Opens the tab of that name in the panel of lasting offers. */
async function openTab(game: Game, name: string): Promise<void> {
  await game.open('goodcharge/goodchargepanel');
  await game.run(1);
  const tabs = topmost('nodeTypeList')!.getComponent<listview>('listview')!;
  // The names are gathered by index, and the place of the wanted one then serves to get its tab.
  const at = Array.from({ length: tabs.getListDataNum() }, (_, i) => tabs.getListData<{ name: string }>(i)!.name).indexOf(name);
  const tab = tabs.getListData<{ onChoose(tab: unknown): void }>(at)!;
  tab.onChoose(tab);
  await game.run(1);
}

test('a charge fund is bought, pays today, and tells which days are taken', async () => {
  const game = await play({ level: 40 });
  await openTab(game, '小额基金');
  expect(game.node('chargefundmodule')!.text).toContain('¥30');
  await game.tap('btnBuy');
  await game.run(4);
  // Taken after the purchase, so that the 40 below count the day's award alone and not what the
  // purchase itself may have brought.
  const before = game.item(JADE);
  await game.tap('btnGet');
  expect(game.item(JADE) - before).toBe(40);
  closeAwards();
  await game.run(0.5);
  expect([game.node('btnGet')!.enabled, game.node('btnGet')!.text]).toEqual([false, '已领取']);

  // Two days later both are there, the earlier one first.
  game.later(2 * DAY);
  doCharge(1);
  await game.run(4);
  await game.tap('btnGet');
  // The second claim took day 2 and left day 3: here 2 marks a day as taken and 1 as waiting.
  expect(getProfileDb()!.stchargedb!.stminfundactivedb!.mrecord).toEqual({ 1: 2, 2: 2, 3: 1 });
  closeAwards();
  await game.run(0.5);
  await game.tap('btnPreview');
  await game.run(0.5);
  expect(game.node('fundawardpanel')!.text).toContain('奖励预览');
  await game.tap('confirmbtn');
  expect(game.node('fundawardpanel')).toBeNull();
});

test('the level fund pays for the levels that are reached, once it is bought', async () => {
  const game = await play({ level: 26 });
  await openTab(game, '等级基金');
  const list = topmost('list')!.getComponent<listview>('listview')!;
  expect(game.node('gradefundmodule')!.text).toContain('600%');
  await game.tap('btnBuy');
  await game.run(4);
  expect(game.node('btnBuy')!.enabled).toBe(false);
  const before = game.item(JADE);
  // Rows 0 and 1 are levels that a player of level 26 has reached; their awards add up to the 700
  // below.
  for (const level of [0, 1]) {
    // All levels have buttons of the same name.
    list.getListItem(level)!.node.find('btnGet')!.name = `btnGet${level}`;
    await game.tap(`btnGet${level}`);
    closeAwards();
    await game.run(0.5);
  }
  expect(game.item(JADE) - before).toBe(700);
});
