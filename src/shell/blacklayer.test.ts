/*
 * Plays the game and looks at the layer below a panel from two sides: how far its veil reaches,
 * and what becomes of a scene whose panel offers no way out. Both tests go through real panels, so
 * sizes and waiting times are those a player meets.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { play } from '../../tests/game';
import { DESIGN, reporter, stage } from '../engine';
import { commpanelmanager } from './commpanelmanager';

// The stage is shared, and the first test leaves it at 844 by 390.
afterEach(() => stage.resize(DESIGN.width, DESIGN.height));

test('the veil below a panel over another one covers the whole window of a phone', async () => {
  stage.resize(844, 390);
  const game = await play({ level: 20, chapter: 3 });
  const owner = await game.open('mail/mailpanel');
  await game.run(1);
  await commpanelmanager.showHelpPanel(owner, 14);
  await game.run(1);
  const veil = owner.node.find('blacklayer')!.worldBox();
  const { width, height } = stage.size;
  expect(owner.node.scale).not.toBe(1);
  for (const [side, wanted] of Object.entries({ x: -width / 2, y: -height / 2, width, height })) {
    expect(veil[side as keyof typeof veil], side).toBeCloseTo(wanted);
  }
});

test('a panel that closes by a tap beside it may stay as long as it likes; where nothing leads on the scene begins anew', async () => {
  const game = await play({ level: 20, chapter: 3 });
  await game.go('BagScene');
  const panel = await game.open('pve/pveleveluppanel', 19, 20);
  await game.run(25);
  expect(panel.isShowing()).toBe(true);
  // The same run of 25 that left the panel standing must now end in exactly one rescue.
  panel.setEnableClickOutHide(false);
  const rescue = vi.spyOn(reporter, 'rescue').mockReturnValue();
  await game.run(25);
  expect([stage.sceneName, game.node('pveleveluppanel')]).toEqual(['BagScene', null]);
  expect(rescue).toHaveBeenCalledExactlyOnceWith('BagScene');
});
