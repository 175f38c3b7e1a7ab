/*
 * Plays the beauty scenes and panels through a running game, with taps, typed words and elapsed
 * time, and checks what the player would see and what the records hold. The letters have their own
 * helper, which puts the panel straight on the stage; the other tests open a panel, a prefab or a
 * scene themselves. The waits matter, because talks, the play and the effects run on timers, and a
 * tap that comes too early is ignored.
 */
import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { getBeautyDb, getProfileDb, getUin } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { stage } from '../../engine';
import { topmost } from '../../engine/driver';
import { ITEMID_REDFLOWER } from '../../proto';
import { loadPrefab } from '../../resources';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { giveflowerpanel } from '../gifts/giveflowerpanel';
import type { reveal } from '../gifts/reveal';
import type { fetterpanel } from './fetterpanel';

const BEAUTY = 30005;

/** Her letters, without the house around them. */
async function openLetters(game: Awaited<ReturnType<typeof play>>, ifavor: number) {
  // Her favour is set on the gateway's side and in the local record, so that both agree on whether
  // a date has opened.
  Object.assign(game.gateway.player(1, getUin())!.beauty(BEAUTY), { ifavor });
  getBeautyDb(BEAUTY)!.ifavor = ifavor;
  await game.open('beauty/interactresultpanel', BEAUTY);
  await game.tap('okbtn');
  const node = (await loadPrefab('prefabs/beauty/fetterpanel'))();
  stage.scene!.addChild(node);
  const panel = node.getComponent<fetterpanel>('fetterpanel')!;
  panel.showPanel(getCurrentSceneScript() as never, BEAUTY);
  await game.run(2);
  return panel;
}

test('the right answers win a date, the wrong ones can be taken back', async () => {
  const game = await play({ items: { [BEAUTY]: 1 } });
  const heard: string[] = [];
  registeNotificationCenter(userEvent.fetterConversationFinish, () => heard.push('won'));
  registeNotificationCenter(userEvent.fetterConversationFailed, () => heard.push('lost'));
  const panel = await openLetters(game, 300);
  // No date is held and the first has opened, so the panel starts on tab 1 and not on her story.
  expect(panel.tabtype).toBe(1);
  const answer = async (side: string) => {
    await game.tap(side);
    // Leaves time for her bubble to be written and for the steps she takes by herself; until then
    // the next answer would be dropped.
    await game.run(4);
  };
  await answer('leftbtn');
  await answer('rightbtn');
  // A lost talk is reported but leaves the number of dates at 0, which is why it can be played
  // again.
  expect([heard, getBeautyDb(BEAUTY)!.shlvup]).toEqual([['lost'], 0]);
  await game.tap('btnReplay');
  await game.run(2);
  // She won't be interrupted, and what he writes is answered like a button.
  await answer('rightbtn');
  await answer('leftbtn');
  // The same two answers in the other order win, and the count goes up by one.
  expect([heard, getBeautyDb(BEAUTY)!.shlvup]).toEqual([['lost', 'won'], 1]);
});

test('before its time a date only tells what it waits for, and words of his own go on with the talk', async () => {
  const game = await play({ items: { [BEAUTY]: 1 } });
  const panel = await openLetters(game, 0);
  expect(panel.tabtype).toBe(0);
  await game.tap('toggle2');
  // The refused tap leaves tab 0 open, and the percent sign shows that this date waits for favour.
  expect([panel.tabtype, game.toast()]).toEqual([0, expect.stringContaining('%')]);
  getBeautyDb(BEAUTY)!.ifavor = 300;
  panel.showPanel(null, BEAUTY);
  await game.run(2);
  // Without energy an answer button is refused, so the talk is still at step 1 afterwards.
  getProfileDb()!.ienergy = 0;
  await game.tap('leftbtn');
  expect(panel.currentStep).toBe(1);
  game.type('inputedit', '我来看灯');
  await game.tap('sendbtn');
  // Typed words pick one of the two answers by chance, so either step is right here; both lead on
  // to step 4.
  expect([2, 3]).toContain(panel.currentStep);
  await game.run(3);
  expect(panel.currentStep).toBe(4);
});

test('flowers please her up to her fill', async () => {
  const game = await play({ items: { [BEAUTY]: 1, [ITEMID_REDFLOWER]: 40 } });
  const panel = (await game.open('beauty/giveflowerpanel', BEAUTY)) as giveflowerpanel;
  const before = getBeautyDb(BEAUTY)!.ifavor;
  expect([panel.max, panel.current, panel.lblCost.text]).toEqual([30, 1, '1/40']);
  await game.tap('giveflowerbtn');
  // One flower is worth 10 favour, and it also takes one off the number she will still accept.
  expect([getBeautyDb(BEAUTY)!.ifavor, panel.max, game.node('opiniongrade')]).toEqual([before + 10, 29, expect.anything()]);
  await game.run(4);
  // From 1 flower, 28 taps make 29, just what she still accepts.
  for (let i = 0; i < 28; i++) await game.tap('btnright');
  await game.tap('giveflowerbtn');
  await game.run(4);
  // 1 and 29 flowers at 10 each bring her to 300, where nothing more can be given.
  expect([getBeautyDb(BEAUTY)!.ifavor, panel.max]).toEqual([300, 0]);
  await game.tap('giveflowerbtn');
  // The third attempt only brings a toast: of 40 flowers 30 are spent, and the last 10 stay.
  expect([game.toast(), game.item(ITEMID_REDFLOWER)]).toEqual([expect.stringContaining('好感'), 10]);
});

test('a play for one guest: she changes, bows, and he may go when it is over', async () => {
  const game = await play({ items: { [BEAUTY]: 1 } });
  await game.go('BeautyLingeringScene', { type: BEAUTY, data: { showpanel: true, skinname: '01' } } as never);
  // With showpanel set, the way out stays hidden until the play is over.
  expect(game.node('closebtn')).toBeNull();
  await game.tap('beautypos');
  // The steps of the play add up to 9.2 seconds, so this ends just after it.
  await game.run(9.5);
  // What her favour brings is told at the end.
  expect(game.node('interactresultpanel')).toBeTruthy();
  await game.tap('okbtn');
  await game.run(0.5);
  // The play has had its turn, so this touch makes her talk instead.
  await game.tap('beautypos');
  expect(game.node('touchtalkbox')?.text).toBeTruthy();
  await game.tap('closebtn');
  await game.run(2);
  expect(game.scene()).toBe('BeautyHouseScene');
});

test('a new beauty stays until she has been seen', async () => {
  const game = await play({ items: { [BEAUTY]: 1 } });
  await game.open('beauty/interactresultpanel', BEAUTY);
  const node = (await loadPrefab('prefabs/effect/scene/petals'))();
  stage.scene!.addChild(node, 999);
  node.getComponent<reveal>('petals')!.setInfo(30010);
  let closed = false;
  registeNotificationCenter(userEvent.gotbeautyhide, () => (closed = true));
  await game.run(3);
  await game.tap('blackbg');
  // A tap after 3 seconds is still too early and must not close her; one after 4.5 seconds does.
  expect(closed).toBe(false);
  await game.run(1.5);
  await game.tap('blackbg');
  expect([closed, topmost('petals')]).toEqual([true, null]);
});

test('the first beauty introduces herself in the bare city, and leads to her house', async () => {
  const game = await play({ level: 8, chapter: 2, stage: 2, items: { [BEAUTY]: 1 } });
  getBeautyDb(BEAUTY)!.ifavor = 0;
  await game.go('MainScene');
  await game.run(5);
  // Her name is written downwards, one character to a line.
  expect(game.node('petals')?.text).toContain('阿盏'.split('').join('\n'));
  await game.tap('blackbg');
  await game.run(1);
  // Taps until the conversation is gone, so the test doesn't depend on how many lines it has.
  while (game.node('conversation')) await game.tap('conversation');
  await game.run(1);
  await game.tap('tochArea');
  await game.run(3);
  expect(game.scene()).toBe('BeautyOwnScene');
});
