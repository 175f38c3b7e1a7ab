/*
 * Checks the programmes from their arithmetic up to the panel where one is chosen. The table tests
 * call the pure functions with a made-up programme, so they don't depend on the configured
 * numbers. The other two play a whole game: one learns programmes and switches between them, the
 * other follows the guide that leads a new player there and back.
 */
import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { getBeautyDb, getCurBeautyEmbattle, getUin } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { type Node, stage } from '../../engine';
import type { beautyembattlepanel } from './beautyembattlepanel';
import { fillText, getSkillIncrease, valuesOf } from './programme';

/**
 * Every friend beyond the third adds 40, up to 200; a ratio of 0 leaves the strength as it is.
 */
const plain = { study_condition: 3, external_value: 40, max_value: 200, pvp_damage_ratio: 0 };

// Ten friends are 7 beyond the condition, 7 * 40 = 280, which the cap cuts to 200; a cap of 0
// means that there is none.
test.each([
  ['as many as it takes', 3, plain, 0],
  ['capped', 10, plain, 200],
  ['no cap', 10, { ...plain, max_value: 0 }, 280],
  ['too few', 0, plain, 0],
])('increase: %s', (_case, courted, programme, increase) => {
  expect(getSkillIncrease(programme, courted)).toBe(increase);
});

// With nobody courted the first value goes down to -3 while the increase stops at 0. At half
// strength 41 * 5000 / 10000 = 20.5 is cut to 20, whereas for the lotus 250 / 100 = 2.5 is rounded
// up to 3.
test.each([
  ['meteors, nobody courted', 1, 0, plain, { value1: -3, value2: 0 }],
  ['meteors at half strength', 1, 4, { ...plain, external_value: 41, pvp_damage_ratio: 5000 }, { value1: 1, value2: 20 }],
  ['lotus, a half rounds up', 3, 4, { ...plain, external_value: 250, max_value: 0 }, { value1: 3 }],
  ['lotus, less than a half', 3, 4, { ...plain, external_value: 240, max_value: 0 }, { value1: 2 }],
])('values: %s', (_case, id, courted, programme, values) => {
  expect(valuesOf(id, programme, courted)).toEqual(values);
});

// Groups without a value vanish, closing ones included; a brace that is never closed matches
// nothing, which has to end the loop and not hang it.
test.each([
  ['{value1} of {value2}, {value1} again', '5 of 7, 5 again'],
  ['{colour}red{/colour} {value1}', 'red 5'],
  ['an open { stays', 'an open { stays'],
])('text: %s', (text, filled) => {
  expect(fillText(text, { value1: 5, value2: 7 })).toBe(filled);
});

// Owning the eight isn't enough: the first attempt fails until their favour is raised.
test('a programme is learned with enough friends, and only one is on', async () => {
  const friends = Array.from({ length: 8 }, (_, i) => 30001 + i);
  const game = await play({ level: 40, items: Object.fromEntries(friends.map((id) => [id, 1])) });
  const panel = (await game.open('beauty/beautyembattlepanel')) as beautyembattlepanel;
  panel.useFirstEmbattle();
  await game.run(0.5);
  expect([game.toast(), getCurBeautyEmbattle()]).toEqual([expect.stringContaining('相知'), 0]);
  await game.tap('btnclose');

  const { mbeauty } = game.gateway.player(1, getUin())!.login;
  // The client and the gateway each hold a record of her, so both are raised; otherwise the two
  // would disagree about who is a friend.
  for (const id of friends) getBeautyDb(id)!.shfavorlvl = mbeauty[id].shfavorlvl = 1;
  panel.node.destroy();
  await game.open('beauty/beautyembattlepanel');
  const card = (i: number): Node => stage.scene!.find('nodeEmbattleList')!.find('content')!.children[i];
  const shown = (i: number, name: string) => card(i).getChild(name)?.active;
  const tap = async (i: number, name: string) => {
    // Every card has a button of the same name, and taps go by name, so this one gets a name of
    // its own while it is tapped.
    const node = card(i).getChild(name)!;
    node.name = 'thisone';
    await game.tap('thisone');
    node.name = name;
  };
  await tap(0, 'btnUse');
  expect([getCurBeautyEmbattle(), shown(0, 'btnUse'), shown(0, 'nodeActived')]).toEqual([1, false, true]);
  await tap(1, 'btnUse');
  expect([getCurBeautyEmbattle(), shown(0, 'btnUse'), shown(1, 'nodeActived')]).toEqual([2, true, true]);
  expect(game.node('nodeContentArea')?.text).toContain('需要相知的美人『8』');
  // Not learned yet: a tap there only tells why.
  await tap(2, 'btnUse');
  // The third programme asks for 15 friends and there are 8, so the second stays on.
  expect([getCurBeautyEmbattle(), game.node('nodeContentArea')?.text]).toEqual([2, expect.stringContaining('『15』')]);
});

test('a new player is led to the first programme, and back to the road', async () => {
  const game = await play({ level: 12, chapter: 2, stage: 8, items: { 30005: 1 } });
  getBeautyDb(30005)!.shfavorlvl = game.gateway.player(1, getUin())!.login.mbeauty[30005].shfavorlvl = 1;
  await game.go('BeautyOwnScene', { type: GuideSceneType.BeautyFirstGuide, data: { indeguideid: 37 } });
  await game.run(1);
  await game.tap('tochArea');
  await game.run(1.5);
  expect(game.node('beautyembattlepanel')?.text).toContain('流星满幕');
  await game.tap('tochArea');
  await game.run(1);
  expect(getCurBeautyEmbattle()).toBe(1);
  await game.tap('btnclose');
  await game.run(3);
  expect(stage.sceneName).toBe('PveMainScene');
});
