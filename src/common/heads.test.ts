/*
 * Plays through the places where heads of other players and foes can be tapped, and checks what
 * opens. `enter` starts a game, goes to a scene and presses the buttons that lead to the head. The
 * tests then tap it by its node path and look at the card or sheet that follows.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { pvelinehead } from '../battle/lineup/pvelinehead';
import { topmost } from '../engine/driver';
import { backScene } from '../shell/navigation';

const CARD = 'rankinglistpersonalinfopanel';
const SHEET = 'commongeneralinfopanel';
const veteran = { level: 60, chapter: 12, date: '2026-03-02T15:00' };

/**
 * Settings given by a test override those of the veteran, for instance chapter 5 in place of 12.
 */
async function enter(scene: string, taps: readonly string[], settings = {}) {
  const game = await play({ ...veteran, ...settings });
  await game.go(scene);
  for (const button of taps) {
    // Time passes before each tap so that what the last one opened is there to be pressed.
    await game.run(1);
    await game.tap(button);
  }
  await game.run(1);
  return game;
}

test.each([
  ['leagueapplylistpanel/head', 'LeagueMainScene', ['affairsbtn', 'applylistbtn'], { league: '慢慢来' }],
  ['leaguewarrankpanel/place1/playerhead', 'LeagueMainScene', ['fightbtn', 'detailsbtn'], { league: '借伞铺' }],
  ['templechallenge/playerhead', 'WarTempleScene', ['btnClick'], {}],
  ['pveopponentinfopanel/playerhead', 'PveMainScene', ['playerother'], { chapter: 5, stage: 3 }],
])('%s opens the card of whom it shows, and the way from there leads back', async (head, scene, taps, settings) => {
  const game = await enter(scene, taps, settings);
  const from = game.scene();
  // The first part of the path is the panel around the head; its text is read before the card
  // opens.
  const told = game.node(head.split('/')[0])!.text;
  await game.tap(head);
  await game.run(1);
  const name = game.node(`${CARD}/lblName`)?.text;
  // The name must not be empty, since an empty one would be contained in any text.
  expect([name, told]).toEqual([expect.stringMatching(/./), expect.stringContaining(name!)]);
  await game.tap(`${CARD}/pethead`);
  await game.run(3);
  backScene();
  await game.run(3);
  expect(game.scene()).toBe(from);
});

test('a foe who stands before the player tells who he is, but not once he is beaten', async () => {
  const game = await enter('PveMainScene', ['playerother'], { chapter: 5, stage: 3 });
  const look = async (foe: string) => {
    await game.tap(foe);
    await game.run(1);
    const isTold = game.node(SHEET) !== null;
    // Closed again, so that the next look doesn't find this sheet still open.
    if (isTold) await game.tap(`${SHEET}/backbtn`);
    return isTold;
  };
  expect(await look('pveopponentinfopanel/pvelinehead')).toBe(true);
  // Greyed by hand, which spares the test a battle.
  topmost('pveopponentinfopanel/pvelinehead')!.getComponent(pvelinehead)!.setGray();
  expect(await look('pveopponentinfopanel/pvelinehead')).toBe(false);
  // Above the player's own places, where his generals are still chosen.
  await game.tap('linebtn');
  await game.run(1);
  expect(await look('foeline/pvelinehead')).toBe(true);
});
