/*
 * Plays whole visits to the beauty house through taps, touches and the passing of game time,
 * against a gateway that keeps its own copy of the player. Most tests start with visit(), which
 * writes the same state to the gateway and to the client and then walks in by way of
 * BeautyOwnScene. After that they move time with run() and read the nodes, the house and her
 * record. The tests about the first evening call play() themselves, because visit() marks that
 * evening as begun.
 */
import { expect, it, vi } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { play } from '../../../tests/game';
import { configDb, getStringValue, getTips } from '../../data/configdata';
import { getBeautyDb, getCurrentEnergy, getProfileDb, getServerTime, getUin, setGuideValue } from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { getMidNightTimeOfTomorrow } from '../../data/times';
import { Figure, services, stage } from '../../engine';
import { topmost } from '../../engine/driver';
import { input } from '../../engine/input';
import { COMMCONF_ENERGY_RESUME_INTERVAL, COMMCONF_ENERGY_UP_LIMIT, ITEMID_ENERGY, ITEMID_SHELL_MONEY } from '../../proto';
import { backScene, getCurrentSceneScript, showScene } from '../../shell/navigation';
import { shell } from '../../shell/shell';
import type { beautyhousescene } from './beautyhousescene';

const [HOSTESS, SINGER, PAINTER] = [30_005, 30_008, 30_022];
/**
 * Index in the guide record that visit() sets on both sides.
 */
const EVENING_BEGAN = 501;

/** At her door, as somebody who has been there before. */
async function visit(beauty: number, own: { shfavorlvl?: number; ifavor?: number } = {}, items = {}, Server = Gateway) {
  const game = await play({ level: 30, chapter: 4, stage: 5, items: { [SINGER]: 1, [PAINTER]: 1, ...items } }, Server);
  const player = () => game.gateway.player(1, getUin())!;
  player().profile.stsysguiderecorddb!.msysguiderecord[EVENING_BEGAN] = 1;
  Object.assign(player().login.mbeauty[beauty], own);
  Object.assign(getBeautyDb(beauty)!, own);
  getProfileDb()!.stsysguiderecorddb!.msysguiderecord[EVENING_BEGAN] = 1;
  // Coming from here gives the way out a scene to lead back to.
  await game.go('BeautyOwnScene');
  await game.go('BeautyHouseScene', { type: beauty, fromscene: 'BeautyOwnScene' });
  await game.run(1.5);
  const house = getCurrentSceneScript() as beautyhousescene;
  const skin = () => house.beautyicon!.getComponent(Figure)!.skin;
  return { ...game, house, player, skin, own: () => getBeautyDb(beauty)! };
}
/**
 * A point above her feet in world coordinates, as input.touch wants it.
 */
const at = (house: beautyhousescene, high: number) => house.beautynode.toWorld({ x: 0, y: high });

it('she answers a touch with a line of her own', async () => {
  const { house, run, node } = await visit(SINGER);
  const { x, y } = at(house, 400);
  input.touch('touchstart', 0, x, y);
  input.touch('touchend', 0, x, y);
  await run(0.3);
  // Which of her lines she picks isn't fixed, so any from her row will do.
  const lines = getStringValue('beautybase', SINGER, 'talk_id')
    .split('|')
    .map((line) => getStringValue('beautytalk', line, 'dialogue'));
  expect(lines).toContain(node('talk')!.text);
  await run(4);
  expect(node('talk')).toBeNull();
});

it('three rounds of guessing fill her cups; she says so, and the board stays away', async () => {
  const game = await visit(HOSTESS, { ifavor: 0, shfavorlvl: 0 });
  const { house, run, tap, node } = game;
  await tap('btnFingerGuess');
  await run(1);
  // The label comes and goes within a round, so it is read every second. A Set keeps the order of
  // first sight, which makes the check below also prove that +10 came before +20; undefined stands
  // for the seconds without a label.
  const extra = new Set<string | undefined>();
  for (let turn = 0; turn < 3; turn++) {
    expect(node('toggle_Fist')).not.toBeNull();
    await tap('toggle_Scissors');
    for (let second = 0; second < 7; second++) {
      await run(1);
      extra.add(node('lblContinue')?.text);
    }
  }
  // Each victory after the first pleases her a little more.
  expect([...extra]).toEqual([undefined, '+10', '+20']);
  expect(node('toggle_Fist')).toBeNull();
  // Either her level has already risen, or her favour has reached the 300 at which a stranger can
  // go no further.
  expect(house.touch.bBeautyDBlvup || game.own().ifavor >= 300).toBe(true);
  expect(node('nodeEnough')!.text).toContain('明天再来');
  await tap('btnLeave');
  await run(1.5);
  // A game that ended must also give back the normal speed of time.
  expect([house.game.inMiniGameMode, stage.timeScale]).toEqual([false, 1]);
  // The way is free for what the lanterns promise.
  expect(house.favorEffectList.every(({ active }) => active)).toBe(true);
});

// One is a stranger with a full favour of 300, the other already at favour level 1; each gets a
// reason of her own.
it.each([
  ['is as fond of the player as a stranger can be', { ifavor: 300, shfavorlvl: 0 }, 'favortips'],
  ['has become a friend', { ifavor: 150, shfavorlvl: 1 }, 'favoralreadymax'],
])('who %s says why she doesn’t play', async (_, own, reason) => {
  const { house, run, tap, toast } = await visit(SINGER, own);
  await tap('btnFingerGuess');
  expect(toast()).toBe(getTips(reason));
  await run(1);
  // A refusal must not leave the house blocked, or nothing could be tapped afterwards.
  expect([house.game.inMiniGameMode, house.isBlocking()]).toEqual([false, false]);
});

// Runs against both servers, since the new day has to be noticed whichever of them answers.
it.each([Gateway, PlainServer])('whoever has had enough is sober with the new date (%o)', async (Server) => {
  const { run, tap, node, later } = await visit(HOSTESS, { ifavor: 0, shfavorlvl: 0 }, {}, Server);
  await tap('btnFingerGuess');
  await run(1);
  for (let turn = 0; turn < 3; turn++) {
    await tap('toggle_Scissors');
    await run(7);
  }
  expect([node('toggle_Fist'), node('nodeEnough') !== null]).toEqual([null, true]);
  // Jumps by exactly what is left of the day; the two seconds after it give the house time to
  // notice.
  later(getMidNightTimeOfTomorrow() - getServerTime());
  await run(2);
  expect([node('toggle_Fist') !== null, node('nodeEnough')]).toEqual([true, null]);
});

it('a game that got lost on the way begins when it comes; whoever gets no answer may leave', async () => {
  const { house, run, tap, node, lose, offline } = await visit(HOSTESS, { ifavor: 0, shfavorlvl: 0 });
  // Makes the board's prefab fail to load until found() is called.
  const found = lose('beauty/beautygame_fingerguess');
  await tap('btnFingerGuess');
  await run(5);
  // While the board is missing, the house stays blocked and waits for it.
  expect([node('toggle_Fist'), house.isBlocking()]).toEqual([null, true]);
  found();
  await run(3);
  // The choice gets no reply, and btnClose must still lead out of the game.
  await offline(() => tap('toggle_Scissors'));
  await tap('btnClose');
  await run(1.5);
  expect([house.game.inMiniGameMode, house.isBlocking()]).toEqual([false, false]);
});

// Both a smooth and a slow machine must fill the glass in the same time: 4.4 seconds are at most
// 132 frames at 30 a second and 36 at 8.
it.each([30, 8])(
  'strokes fill the glass at %i frames a second, she dresses for the stage, and they are friends',
  async (frames) => {
    const { house, run, own, skin } = await visit(SINGER, { ifavor: 100, shfavorlvl: 0 });
    const energy = getCurrentEnergy();
    const { x, y } = at(house, 300);
    input.touch('touchstart', 0, x, y);
    const dresses = new Set<string>();
    for (let i = 0; i < 4.4 * frames && own().shfavorlvl === 0; i++) {
      // Swings 40 units to and fro, so that each touch is a real movement.
      input.touch('touchmove', 0, x + (i % 2) * 40, y);
      // One frame of exactly the length under test; run(0) adds no game time to it.
      stage.frame(1 / frames);
      await run(0);
      dresses.add(skin());
    }
    input.touch('touchend', 0, x, y);
    await run(1.4);
    expect(own().shfavorlvl).toBe(1);
    // The price of becoming friends, as in ENERGY_FOR_FAVOUR.
    expect(energy - getCurrentEnergy()).toBe(3);
    await run(2);
    // If the next scene has already come, that counts as one change, so a single dress seen during
    // the strokes is enough then.
    expect(dresses.size + (stage.sceneName === 'BeautyLingeringScene' ? 1 : 0)).toBeGreaterThan(1);
  },
);

it('whoever turns round on the doorstep gets out', async () => {
  const { go, run, tap } = await visit(SINGER);
  await go('BeautyOwnScene');
  showScene('BeautyHouseScene', { type: SINGER, fromscene: 'BeautyOwnScene' });
  // Goes in small steps, for 2 seconds at most, to catch the moment when the house has only just
  // appeared; a longer run would miss the doorstep.
  for (let i = 0; i < 60 && stage.sceneName !== 'BeautyHouseScene'; i++) await run(1 / 30);
  await run(0.1);
  await tap('closebtn');
  await run(3);
  expect(stage.sceneName).toBe('BeautyOwnScene');
});

it('whoever goes out of the door is gone, whatever he touches on the way', async () => {
  const { run, tap } = await visit(SINGER, { ifavor: 0, shfavorlvl: 0 });
  await run(1);
  // Neither tap is awaited, so the second one falls while she is being left.
  void tap('closebtn');
  await run(0.1);
  void tap('btnFingerGuess');
  await run(3);
  expect(stage.sceneName).not.toBe('BeautyHouseScene');
});

it('a lost line hurries nothing on, and she waits for the next strokes', async () => {
  const { house, run, tap, own, offline } = await visit(SINGER, { ifavor: 0, shfavorlvl: 0 });
  await tap('btnFingerGuess');
  await run(1);
  await offline(async () => {
    await tap('toggle_Fist');
    // Without an answer there is no result to hurry towards, so time keeps its normal pace.
    expect(stage.timeScale).toBe(1);
    await tap('closebtn');
    await run(2);
    own().ifavor = 100;
    house.checkBeautyFavorAndShowTouchTip();
    // Called directly in place of several seconds of strokes. Offline it can't succeed, and that
    // failure must not stop the next attempt.
    house.touch.whenInteractProgressFull();
    await run(1.5);
  });
  // The spy is set only now, so that it counts no call made while the line was down.
  const asked = vi.spyOn(services, 'http');
  house.touch.whenInteractProgressFull();
  await run(1.5);
  expect(asked).toHaveBeenCalled();
});

it('without energy her favour waits, and jade brings some back', async () => {
  const game = await visit(SINGER, { ifavor: 100, shfavorlvl: 0 }, { [ITEMID_SHELL_MONEY]: 100 });
  const { house, run, tap, node, player } = game;
  // Lowered on both sides, to 1 where 3 are needed.
  player().set('ienergy', 1);
  getProfileDb()!.ienergy = 1;
  const { x, y } = at(house, 300);
  input.touch('touchstart', 0, x, y);
  input.touch('touchmove', 0, x + 50, y);
  await run(0.2);
  expect(game.toast()).toContain('精力');
  input.touch('touchend', 0, x, y);
  await run(1.5);
  expect(game.item(ITEMID_ENERGY)).toBe(0);
  const jade = game.item(ITEMID_SHELL_MONEY);
  await tap('btnConfirm');
  await run(0.5);
  // One purchase gives 5 energy for 20 jade: 1 + 5 = 6.
  expect([node('beautyenergyexchangepanel'), getCurrentEnergy(), jade - game.item(ITEMID_SHELL_MONEY)]).toEqual([null, 6, 20]);
  // The countdown label is back in the house, after the panel had borrowed it.
  expect(house.energy.lblCountdown.node.active).toBe(true);
  // Not every server tells how fast it comes back, and up to where.
  const settings = configDb.mzonecommcfMap!;
  // Takes away one setting at a time. A missing one makes the comparison in regainEnergy false, so
  // it returns null before it writes: the energy stays 6 instead of turning into NaN, and the
  // countdown hides.
  for (const key of [COMMCONF_ENERGY_RESUME_INTERVAL, COMMCONF_ENERGY_UP_LIMIT]) {
    const { [key]: value } = settings;
    delete settings[key];
    house.energy.tickCallback();
    expect([getCurrentEnergy(), house.energy.lblCountdown.node.active]).toEqual([6, false]);
    // The settings are shared, so each is put back before the next is taken.
    settings[key] = value;
  }
});

it('the list leads to another, and the way out leads back', async () => {
  const { house, run, tap, node } = await visit(PAINTER, { shfavorlvl: 1 });
  await tap('arrowbtn');
  expect(house.bOut).toBe(true);
  await tap('beautylistglamouritem');
  await run(1);
  expect(house.beautyid).not.toBe(PAINTER);
  expect(house.lblName.text).toBe(getStringValue('beautybase', house.beautyid, 'name'));
  // With the list out, the first closebtn only puts it away; bExit shows that the house is not
  // being left. The one further down really leads out.
  await tap('closebtn');
  expect([house.bOut, house.bExit]).toEqual([false, false]);
  await tap('toggle2');
  expect(node('beautydestinytemplate')).not.toBeNull();
  await tap('closebtn');
  await run(3);
  expect(stage.sceneName).toBe('BeautyOwnScene');
});

it('what she has only tried on stays in the wardrobe, and the next one comes in her own colours', async () => {
  const { house, run, tap } = await visit(PAINTER, { shfavorlvl: 1 });
  // Who she is, the tint of her figure and the dress it wears, read afresh at each call.
  const look = () => [house.beautyid, house.beautyicon!.node.color, house.beautyicon!.getSkin()];
  await tap('toggle3');
  await run(1);
  await tap('beautyskintemplateitem', 1);
  await run(1.5);
  const [, shadow, dress] = look();
  expect([shadow, dress]).not.toEqual(['#ffffff', '01']);
  // Leaving the wardrobe makes the info panel send the picture of the dress on her record, which
  // undoes the trying on.
  await tap('toggle2');
  expect(look()).toEqual([PAINTER, '#ffffff', '01']);
  await tap('arrowbtn');
  await tap('beautylistglamouritem');
  await run(1);
  // The id only has to be somebody else's; colour and dress must be the plain ones again.
  expect(look()).toEqual([expect.not.toSatisfy((id) => id === PAINTER), '#ffffff', '01']);
});

it('whoever goes to the dress shop from her wardrobe comes back to her, and not to the one he came for', async () => {
  const { house, run, tap } = await visit(PAINTER, { shfavorlvl: 1 });
  await tap('arrowbtn');
  await tap('beautylistglamouritem');
  await run(1);
  const { beautyid } = house;
  showScene('SkinShopScene', { fromscene: 'BeautyHouseScene' });
  await run(3);
  expect(stage.sceneName).toBe('SkinShopScene');
  backScene();
  await run(3);
  // The house was entered for PAINTER, so coming back to the one chosen from the list shows that
  // the later choice was remembered. The first value makes sure the two differ at all.
  expect([beautyid === PAINTER, (getCurrentSceneScript() as beautyhousescene).beautyid]).toEqual([false, beautyid]);
});

it('whoever gets up before the answer comes has his lanterns, and a fresh table the next time', async () => {
  const { house, run, tap, node, own } = await visit(SINGER, { ifavor: 0, shfavorlvl: 0 });
  const lit = () => house.favorEffectList.filter(({ active }) => active).length;
  await tap('btnFingerGuess');
  await run(1);
  const { http } = services;
  // Holds each request back for a second, long enough to get up from the table first. Its abort
  // does nothing, so the answer still comes after the game was left.
  services.http = (request) => {
    house.scheduleOnce(() => http(request), 1);
    return { abort() {} };
  };
  void tap('toggle_Fist');
  await run(0.1);
  await tap('btnClose');
  // Later requests go out directly again; the one held back keeps its own reference to the old
  // function.
  services.http = http;
  await run(2);
  // One lantern burns for every full 10 of favour: with 20 there are two, with 9 none.
  expect([house.game.inMiniGameMode, lit()]).toEqual([false, Math.floor(own().ifavor / 10)]);
  await tap('btnFingerGuess');
  await run(4);
  expect(node('toggle_Fist')).not.toBeNull();
  await tap('toggle_Fist');
  await run(8);
  await tap('btnClose');
  await run(2);
  expect(lit()).toBe(Math.floor(own().ifavor / 10));
});

it('a full glass counts for her who was stroked, also when he looks at another one meanwhile', async () => {
  const { house, run, tap, own } = await visit(SINGER, { ifavor: 100, shfavorlvl: 0 });
  await tap('arrowbtn');
  // Fills the glass while SINGER is there, and the next tap turns to another before the answer can
  // come.
  house.touch.whenInteractProgressFull();
  await tap('beautylistglamouritem', 0);
  expect(house.beautyid).not.toBe(SINGER);
  await run(3);
  // Both the favour and the scene that follows must belong to her who was stroked.
  expect([own().shfavorlvl, stage.sceneName, shell.SceneData.type]).toEqual([1, 'BeautyLingeringScene', SINGER]);
});

it('a newcomer’s finger points at the game only where she plays, and only a game takes it away', async () => {
  const { house, run, tap } = await visit(PAINTER, { shfavorlvl: 1 });
  setGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_BEAUTY_GUESS, '');
  // Moves the house to the beauty before looking, so each question also changes who is there.
  const isPointing = async (beauty: number) => {
    house.visit(beauty);
    await run(1);
    return topmost('btnFingerGuess')!.getChild('click') !== null;
  };
  // The values are worked out from left to right, which leaves the house at PAINTER. She is a
  // friend already, so the tap that follows starts no game and must not use up the finger.
  expect([await isPointing(SINGER), await isPointing(PAINTER)]).toEqual([true, false]);
  await tap('btnFingerGuess');
  expect([house.game.inMiniGameMode, await isPointing(SINGER)]).toEqual([false, true]);
  await tap('btnFingerGuess');
  await run(1.5);
  await tap('btnClose');
  await run(3);
  expect(await isPointing(SINGER)).toBe(false);
});

it('the arrow to the others has a point while one of them longs to talk', async () => {
  const { run } = await visit(PAINTER, { shfavorlvl: 1 });
  const singer = getBeautyDb(SINGER)!;
  const answers: boolean[] = [];
  // Takes the leading number of the column's text.
  const opensAt = Number.parseInt(getStringValue('beautybase', SINGER, 'favor'), 10);
  // One point short, exactly enough, and enough but already a friend: only the middle case longs
  // to talk.
  for (const [ifavor, shfavorlvl] of [
    [opensAt - 1, 0],
    [opensAt, 0],
    [opensAt, 1],
  ]) {
    Object.assign(singer, { ifavor, shfavorlvl });
    // Long enough for the red points to be looked at again.
    await run(1.3);
    answers.push(topmost('arrowbtn')!.getChild('redpoint')?.active ?? false);
  }
  expect(answers).toEqual([false, true, false]);
});

it.each(['btnClose', 'closebtn'])(
  'a newcomer may get up from the game at any time (%s), and is led there no more',
  async (way) => {
    const game = await play({ level: 8, chapter: 2, stage: 2 });
    // Begins her as a stranger, so that the game isn't refused.
    Object.assign(getBeautyDb(HOSTESS)!, { ifavor: 0, shfavorlvl: 0 });
    await game.go('BeautyHouseScene', { fromscene: 'PveMainScene', data: { indeguideid: 5, guideStep: 1 } });
    await game.run(1.5);
    await game.tap('btnFingerGuess');
    await game.run(1.5);
    await game.tap(way);
    await game.run(6);
    // Six seconds are left for a guide that might wrongly reopen the board or point back to it.
    expect([game.node('toggle_Cloth'), game.node('newguide')]).toEqual([null, null]);
    await game.go('MainScene');
    await game.run(2);
    expect([game.node('newguide'), game.node('petbtn') !== null]).toEqual([null, true]);
  },
);

it('leads a newcomer through the first evening: cups, strokes, a play for him alone, and home', async () => {
  const game = await play({ level: 8, chapter: 2, stage: 2 });
  await game.go('BeautyHouseScene', { fromscene: 'PveMainScene', data: { indeguideid: 5, guideStep: 1 } });
  await game.run(1.5);
  // Asks for the scene each time, since it changes in the course of the evening.
  const house = () => getCurrentSceneScript() as beautyhousescene;
  expect(house().isNewGuide).toBe(true);
  // Where she teaches, she doesn't chat besides.
  for (let second = 0; second < 6; second++) {
    await game.run(1);
    expect(game.node('talk')).toBeNull();
  }
  await game.tap('btnFingerGuess');
  await game.run(1.5);
  for (let turn = 0; turn < 3; turn++) {
    await game.tap('toggle_Cloth');
    await game.run(7);
  }
  expect(game.node('newguide')).not.toBeNull();
  await game.tap('btnClose');
  await game.run(2);
  // After the cups the guide stands at step 3, the one at which the tabs refuse to open.
  expect([house().game.inMiniGameMode, house().guideStep]).toEqual([false, 3]);

  const { x, y } = at(house(), 300);
  input.touch('touchstart', 0, x, y);
  // At most 140 steps, about 4.7 seconds; it stops as soon as the next scene has taken over.
  for (let i = 0; i < 140 && stage.sceneName === 'BeautyHouseScene'; i++) {
    input.touch('touchmove', 0, x + (i % 2) * 40, y);
    await game.run(1 / 30);
  }
  input.touch('touchend', 0, x, y);
  await game.run(3);
  expect(getBeautyDb(HOSTESS)!.shfavorlvl).toBe(1);
  expect(stage.sceneName).toBe('BeautyLingeringScene');
  input.touch('touchstart', 0, 0, 0);
  input.touch('touchend', 0, 0, 0);
  await game.run(11);
  expect(game.node('newguide')).not.toBeNull();
  await game.tap('tochArea');
  await game.run(3);
  expect(stage.sceneName).toBe('MainScene');
});

it('who is too tired for another round may buy energy over the game, or go home in the middle of the first evening', async () => {
  const game = await play({ level: 45, chapter: 6, stage: 3, items: { [ITEMID_SHELL_MONEY]: 100 } });
  // Nothing left on either side, so the first choice at the table is refused.
  game.gateway.player(1, getUin())!.set('ienergy', 0);
  getProfileDb()!.ienergy = 0;
  await game.go('BeautyOwnScene');
  await game.go('BeautyHouseScene', { type: HOSTESS, fromscene: 'BeautyOwnScene' });
  await game.run(1.5);
  await game.tap('btnFingerGuess');
  await game.run(1.5);
  await game.tap('toggle_Cloth');
  expect(game.toast()).toContain('精力');
  await game.run(1);
  await game.tap('btnConfirm');
  // The purchase adds 5 to nothing and is made with the game still open beneath it.
  expect(getCurrentEnergy()).toBe(5);
  await game.run(1);
  // The first closebtn gets up from the game, the second leaves the house.
  await game.tap('closebtn');
  await game.run(2);
  await game.tap('closebtn');
  await game.run(3);
  expect(game.scene()).toBe('BeautyOwnScene');
});

it('a date that has gone well says so, and shows what she left behind', async () => {
  const game = await visit(SINGER, { ifavor: 100, shfavorlvl: 0 });
  await game.tap('btnDating');
  await game.run(3);
  await game.tap('leftbtn');
  await game.run(4);
  await game.tap('rightbtn');
  // Looks every 0.3 seconds, for 3.6 at most, and stops as soon as her record shows the success,
  // so that the banner is checked while it is still up.
  for (let i = 0; i < 12 && !game.own().shlvup; i++) await game.run(0.3);
  expect([game.own().shlvup, game.house.panels.bannerSuccess.active]).toEqual([1, true]);
  await game.run(2);
  expect(game.node('dialawardpanel')?.text).toContain('5');
});
