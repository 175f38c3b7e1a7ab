/*
 * Plays the opening story through the whole game: remembering a face, choosing a name, and the
 * market with its poster. The tests drive it with taps, touches and game time, and look nodes up
 * by name to see how far it has come. They share `game`, which each test must set before it uses
 * the helpers, as these read it when called.
 */
import { expect, test, vi } from 'vitest';
import { PlainServer } from '../../gateway/doors/plain';
import { play } from '../../tests/game';
import { getTips } from '../data/configdata';
import { getNick, ownGenerals, setGuideValue } from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { type Figure, input, services, stage } from '../engine';
import { decodeText, ParamWrapper_SORP, TClientPackSchema } from '../proto';
import { resmanager } from '../shell/resmanager';

type Game = Awaited<ReturnType<typeof play>>;
let game: Game;
/** A finger goes this far across the middle of the screen. */
const drag = (x: number, y: number) => {
  input.touch('touchstart', 0, 50, 50);
  input.touch('touchmove', 0, 50 + x, 50 + y);
  input.touch('touchend', 0, 50 + x, 50 + y);
};
/**
 * Waits in steps of half a second, at most 60 of them, so 30 seconds of game time; if the node
 * still isn't there, the failure carries its name.
 */
const until = async (name: string) => {
  for (let i = 0; i < 60 && !game.node(name); i++) await game.run(0.5);
  expect(game.node(name), name).not.toBeNull();
};
/** Reads a story to its end; gives back who spoke the last line. */
async function hearStory(): Promise<string | undefined> {
  await until('conversation');
  let speaker: string | undefined;
  // The speaker is read before each tap, because the last tap takes the node away. The limit of 20
  // taps keeps a story that doesn't end from hanging the test.
  for (let i = 0; i < 20 && game.node('conversation'); i++) {
    speaker = game.node('namelab')?.text;
    game.tap('conversation');
    await game.run(0.2);
  }
  return speaker;
}

test('one face is remembered: wiping brings her colours back, and a tap hurries the words on the dark page', async () => {
  game = await play({ nick: '' });
  // On a slow line the player is there before the beauties.
  resmanager.prefabCache.delete('beauty');
  await game.go('CreateRoleScene');
  await game.run(1);
  // The lines of all three hang beside their windows.
  expect(stage.scene!.find('scroll')).not.toBeNull();
  // Her name stands for her.
  game.tap('plate');
  await game.run(0.3);
  game.tap('okbtn');
  await game.run(4);
  const her = () => stage.scene!.find('beautypos_3')!.find('beautyspine')!;
  // Taken before the wiping, to show later that her colour really was another one at first.
  const dusty = her().color;
  const { x, y } = stage.scene!.find('beautypos_3')!.toWorld({ x: 0, y: 200 });
  input.touch('touchstart', 0, x, y);
  // It takes two seconds, also on a phone that hears of the finger only twelve times in each.
  for (let i = 0; i < 28; i++) {
    // The finger swings between x and x + 20, so that every frame brings a movement. 28 frames of
    // 1/12 second make about 2.3 seconds, just over the two that are needed.
    input.touch('touchmove', 0, x + (i % 2) * 20, y);
    stage.frame(1 / 12);
  }
  input.touch('touchend', 0, x, y);
  await game.run(0.8);
  expect([her().color, her().getComponent<Figure>('Figure')!.skin]).toEqual(['#ffffff', '002']);
  expect(dusty).not.toBe('#ffffff');

  await hearStory();
  await until('blacknode');
  await game.run(0.5);
  const words = getTips('after_select_beauty_tips');
  // Line breaks in the label are left out, so that letters alone are counted and the result can be
  // compared with the tip.
  const written = () => game.node('tipslab')!.text.replaceAll('\n', '');
  // Six letters a second, however long a frame takes.
  const begun = written().length;
  await game.run(1);
  expect(written()).toHaveLength(begun + 6);
  game.tap('blacknode');
  expect(written()).toBe(words);
  game.tap('blacknode');
  await game.run(0.5);
  // Half a second after the words are complete the label isn't there yet. The tap that leads on to
  // the conversation comes 1.1 seconds after them.
  expect(game.node('clicklab')).toBeNull();
  await game.run(0.6);
  game.tap('blacknode');
  await until('conversation');
  expect(game.node('blacknode')).toBeNull();
}, 30_000);

test('whose first answer got lost gets his name all the same, and no second role is asked for', async () => {
  game = await play({ nick: '' }, PlainServer);
  setGuideValue(WAKE_GUIDE_KEY.GUIDE_BEAUTY_NPC_ID, '30022');
  await game.go('CreateRoleScene');
  await until('skipbtn');
  await game.tap('skipbtn');
  await until('btnCreateRole');
  await game.run(1);
  game.type('editBox', '沈青灯');
  // The name is sent, but the answer doesn't get through, so the player still stands before the
  // form and has to press again.
  await game.deaf(() => game.tap('btnCreateRole'));
  // Set up only after the first try, so that the commands gathered below belong to the second one
  // alone.
  const sent = vi.spyOn(services, 'http');
  await game.tap('btnCreateRole');
  await until('conversation');
  const commands = sent.mock.calls.map(([{ body }]) => decodeText(TClientPackSchema, String(body)).shcmd);
  expect([getNick(), commands.includes(ParamWrapper_SORP.CMD_CREATE_ROLE)]).toEqual(['沈青灯', false]);
});

test('the market: a walk past the posters, a tear from corner to corner, and somebody behind the wall', async () => {
  game = await play({ level: 3 });
  await game.go('CreateRoleScene', { data: 12 });
  await hearStory();
  await hearStory();
  await hearStory();
  await until('redArrow');
  // Offsets of the finger, and whether the poster tears. Only the last has both the direction and
  // the length: -44, -45 also goes negative on both axes but is about 63 long, against about 67
  // for -60, -30. It has to stay last, since the poster is gone afterwards.
  const ways: [x: number, y: number, torn: boolean][] = [
    [-63, 0, false],
    [-100, 40, false],
    [100, -100, false],
    [-44, -45, false],
    [-60, -30, true],
  ];
  for (const [x, y, torn] of ways) {
    drag(x, y);
    await game.run(0.4);
    expect(game.node('lblNickname') === null, `${x}, ${y}`).toBe(torn);
    // Whoever pulls another way is told how.
    if (!torn) expect(game.toast()).toBe(getTips('tearalongarrow'));
  }
  await until('petnamenode');
  await game.run(5);
  expect(game.node('petnamenode')?.text).toContain('熊小满');
  await game.tap('drawgeneral1');
  expect(await hearStory()).toBe('熊小满');
  await until('guidance');
  const speakers: (string | undefined)[] = [];
  while (game.node('guidance')) {
    // Read before the tap, which moves on to the next line or closes the guidance.
    speakers.push(game.node('namelab')?.text);
    await game.tap('guidance');
  }
  expect(speakers).toEqual(['熊小满', '阿试', '熊小满']);
  await game.run(2);
  expect(game.scene()).toBe('MainScene');
}, 30_000);

test('whoever skips the market’s stories goes on with what he does himself: tear the poster, and go back to the campaign', async () => {
  game = await play({ level: 3, stage: 3 });
  await game.go('MainScene');
  await until('tochArea');
  await game.tap('tochArea');
  await until('conversation');
  await game.tap('skipbtn');
  await game.run(4);
  // Skipping ends the talk but not the task: the arrow is there, and the poster still has to be
  // torn by hand.
  expect([game.node('conversation'), game.node('redArrow') !== null]).toEqual([null, true]);
  drag(-60, -60);
  await until('petnamenode');
  await game.run(5);
  await game.tap('drawgeneral1');
  await until('conversation');
  await game.tap('skipbtn');
  await game.run(4);
  // One lesson is enough for a visit.
  expect([game.scene(), game.node('conversation'), game.node('newguide')]).toEqual(['MainScene', null, null]);
  // The general from the poster must be owned even though the stories around it were skipped.
  expect(ownGenerals().map(({ iid }) => iid)).toContain(20_035);
}, 30_000);
