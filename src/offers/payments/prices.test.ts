/*
 * Opens the pages and panels that name sums of money, on a channel that counts in dollars, and
 * collects their texts by name. At the end each text has to mention dollars and must not mention
 * yuan.
 */
import { expect, onTestFinished, test } from 'vitest';
import { enterCity } from '../../../tests/city';
import { TIME_LIMIT_ACTIVITY_TYPE as ACTIVITY, GOOD_CHARGE_TYPE } from '../../data/activitykinds';
import { getConfigStruct } from '../../data/configdata';
import { getServerTime, getZoneID } from '../../data/datamanager';
import { evnconf } from '../../data/evnconf';
import { SDK_PLATFORM } from '../../data/platforms';
import type { Component } from '../../engine';
import { create, TRebateRecordSchema } from '../../proto';
import { loadPrefab } from '../../resources';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { mainactivitypanel } from '../activities/hub/mainactivitypanel';

test('where a channel counts in dollars, nothing that names a sum speaks of yuan', async () => {
  const game = await enterCity({ level: 40, chapter: 6 });
  evnconf.platformid = SDK_PLATFORM.CHUANG_KU_ANDROID;
  // The platform is shared state of the module, so it is put back when the test ends.
  onTestFinished(() => void (evnconf.platformid = 0));
  // The zone counts as opened just now, as befits the sale for new zones that is read below.
  getConfigStruct('mserverinfoMap', getZoneID())!.iopentime = getServerTime();
  const read: Record<string, string> = {};

  const centre = (await game.open('mainactivity/mainactivitypanel')) as mainactivitypanel;
  for (const page of [ACTIVITY.CHARGE_REACH, ACTIVITY.ADD_UP_RECHARGE, GOOD_CHARGE_TYPE.MONTH_CARD_SMALL]) {
    centre.jumpSubMode(page);
    await game.run(1);
    read[page] = game.node('nodeRight')!.text;
  }
  centre.hide();
  const draw = create(TRebateRecordSchema, { imoney: 30, irebateratio: 50, ishellmoneynum: 150 });
  for (const [panel, ...values] of [
    ['chargereturnpanel'],
    ['chargereturnlogpanel', [draw]],
    ['newzonelimittimepanel'],
    ['beautyskinsalepanel'],
  ] as const) {
    await game.open(`charge/${panel}`, ...values);
    await game.run(1);
    read[panel] = game.node(panel)!.text;
    await game.tap(`${panel}/btnclose`);
  }
  // This one is a bare prefab and not a panel, so the test attaches it to the scene and calls
  // `show` itself.
  const sale = (await loadPrefab('prefabs/goodcharge/limittimegiftbag'))();
  getCurrentSceneScript()!.node.addChild(sale);
  sale.getComponent<Component & { show(): void }>('limittimegiftbag')!.show();
  await game.run(1);
  read.sale = game.node('limittimegiftbag')!.text;

  // A text is wrong if it has neither 美元 nor $, or if it has ¥ or a 元 without 美 before it. So
  // "30美元" passes, "30元" fails, and an empty text fails as well, which catches a page that didn't
  // load.
  const wrong = Object.entries(read).filter(([, text]) => !/美元|\$/.test(text) || /¥|(?<!美)元/.test(text));
  // Comparing the list itself, not its length, makes a failure print the names and texts at fault.
  expect(wrong).toEqual([]);
});
