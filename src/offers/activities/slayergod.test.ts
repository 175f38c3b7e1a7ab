/*
 * Plays the offer of a great general in a running city, from its entrance through the three tasks
 * to collecting him, after which panel and entrance are gone. A second test switches an open panel
 * from one general to the other and checks that name and award change together.
 */
import { expect, test } from 'vitest';
import { Deed, did } from '../../../gateway/player/deeds';
import { enterCity } from '../../../tests/city';
import { TASK_TYPE_KILL_GOD, TASK_TYPE_SWORD_GOD } from '../../proto';
import type { slayergodpanel } from './slayergodpanel';

test('the city leads to him, three small things call him, and then the button has done its work', async () => {
  const game = await enterCity();
  const player = game.gateway.everyone(1)[0];
  // The entrance is at the far end of the bar, behind the button for more.
  await game.tap('btnMore');
  await game.run(1);
  await game.tap('btn_slayergod');
  await game.run(1);
  expect([game.node('btnget')!.text, game.node('btnget')!.enabled]).toEqual(['未领取', false]);
  await game.tap('btnGoto3');
  await game.run(1);
  expect([game.node('slayergodpanel'), game.node('pvequickkillpanel') !== null]).toEqual([null, true]);
  await game.tap('pvequickkillpanel/btnclose');
  await game.tap('btn_slayergod');
  await game.run(1);
  game.gateway.ledger.run(() => {
    did(player, Deed.travelEvent, 30);
    did(player, Deed.visit, 15);
    did(player, Deed.quickKill, 5);
  });
  // The panel asks for its tasks when it is shown, so it is closed and opened again to learn of
  // the deeds just entered.
  await game.tap('slayergodpanel/btnclose');
  await game.tap('btn_slayergod');
  await game.run(1);
  // With its task done, this button collects the award instead of leading away.
  await game.tap('btnGoto2');
  await game.run(1);
  expect(game.node('dialawardpanel')!.text).toContain('2');
  // Beside the awards.
  await game.tap('slayergodpanel/btnclose');
  await game.run(1);
  expect(game.node('btnGoto2')!.text).toBe('已领取');
  await game.tap('btnget');
  await game.run(1);
  expect(Object.values(player.login.mallgeneral).some(({ iid }) => iid === 20_005)).toBe(true);
  await game.run(2);
  expect([game.node('slayergodpanel'), game.node('btn_slayergod')]).toEqual([null, null]);
});

test('the award of one great general doesn’t stand under the other one’s name', async () => {
  const game = await enterCity({ level: 60, chapter: 12 });
  const panel = (await game.open('charge/slayergodpanel', TASK_TYPE_SWORD_GOD)) as slayergodpanel;
  const names = [panel.petname.text];
  panel.show(panel.father, TASK_TYPE_KILL_GOD);
  // No answer has come yet.
  names.push(panel.petname.text);
  // The set holds two names only if the switch changed the label, and the award must bear the
  // second.
  expect([new Set(names).size, panel.nodeTopItem.namelab.text]).toEqual([2, names[1]]);
});
