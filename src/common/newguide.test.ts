/*
 * Drives the guide panel through a running game to check when a step counts as done and where its
 * words and hand come to stand. Most tests open one inner step, and some call show on the same
 * panel again to begin another, then touch it or measure world boxes. A finished step closes on
 * the server's replies or after half a second, whichever is first, hence the runs of 0.6 s before
 * isShowing is read.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { play } from '../../tests/game';
import { configCSV } from '../data/configdata';
import { GuideSceneType } from '../data/guidekeys';
import { input, Label, Node, services, stage } from '../engine';
import { topmost } from '../engine/driver';
import { ITEMID_ADVANCED_WANTED } from '../proto';
import { componentAbove } from '../shell/nodes';
import type { panelbase } from '../shell/panelbase';
import { showPowerUpTips } from '../shell/toasts';
import { newguide } from './newguide';

// Puts back services.http, which the first test replaces.
afterEach(() => vi.restoreAllMocks());

const GUIDE = 2;

type Box = ReturnType<Node['worldBox']>;
/** Whether one lies on the middle of the other. */
const lies = (on: Box, { x, y, width, height }: Box): boolean =>
  Math.abs(on.x + on.width / 2 - x - width / 2) < on.width / 2 && Math.abs(on.y + on.height / 2 - y - height / 2) < on.height / 2;

test('an answer that comes late leaves the next step alone', async () => {
  const game = await play();
  const panel = (await game.open('common/newguide', GUIDE, { insideStep: 1 })) as newguide;
  const { father } = panel;
  // Taken before the spy is set, so that the held request can still go out the real way.
  const { http } = services;
  let answer = () => {};
  vi.spyOn(services, 'http').mockImplementation((request) => {
    answer = () => void http(request);
    return { abort() {} };
  });
  game.tap('tochArea');
  await game.run(0.6);
  expect(panel.isShowing()).toBe(false);
  // The record is now 202 instead of 201, and a close acts only while the record it was made for
  // is still the current one.
  panel.show(father, GUIDE, { insideStep: 2 });
  await game.run(0.1);
  answer();
  await game.run(0.3);
  expect(panel.isShowing()).toBe(true);
});

test('a lesson goes on at once while the player reads what its last step has gained him', async () => {
  const game = await play();
  await game.go('PveMainScene');
  const gain = showPowerUpTips()!;
  await game.run(0.5);
  await game.open('common/newguide', GUIDE, { insideStep: 1 });
  const [hand, told] = [game.node('newguide/click'), gain.node.activeInHierarchy && gain.node.opacity > 0];
  // Being visible isn't enough: the gain must also be drawn above the guide that opened after it.
  expect([hand !== null, told, gain.node.zIndex > topmost('newguide')!.zIndex]).toEqual([true, true, true]);
});

test.each([
  [1280, 720],
  [844, 390],
])(
  'at %i × %i neither her words nor the hand lie on what the posters say and cost',
  async (width, height) => {
    stage.resize(width, height);
    const game = await play({ level: 3, stage: 4, items: { [ITEMID_ADVANCED_WANTED]: 3 } });
    await game.go('WantedScene', { type: GuideSceneType.WantedFirstGuide, data: { indeguideid: 29 } });
    const covered: string[] = [];
    for (let step = 1; step <= 3; step++) {
      // Waits up to ten seconds for the next step, then one more second, because the guide
      // arranges itself again once its panel has had 0.6 s to show everything.
      for (let i = 0; i < 20 && !game.node('tochArea'); i++) await game.run(0.5);
      await game.run(1);
      const guide = topmost('newguide')!;
      const target = guide.getComponent(newguide)!.father!.insideTarget!(29, step)!;
      // The same choice as in the guide's own arrange: the target's panel if it has one, else the
      // scene. The guide's own labels are left out below, or the bubble would count as covering
      // its words.
      const seen = componentAbove<panelbase>(target, 'panelbase')?.node ?? stage.scene!;
      const texts = seen.getComponentsInChildren(Label).filter(({ node, text }) => text && !guide.contains(node));
      for (const name of ['tipbg', 'click_02']) {
        const box = guide.find(name)!.worldBox();
        // A label counts as covered when its middle lies within the box; one that is merely
        // touched at its edge does not.
        for (const { node, text } of texts) if (lies(box, node.worldBox())) covered.push(`${step} ${name} ${text}`);
      }
      await game.tap('tochArea');
    }
    expect(covered).toEqual([]);
  },
  30_000,
);

test('a swipe counts when it is long enough, also where it leaves the strip', async () => {
  const game = await play();
  const { tablekey, tabledata } = configCSV.insidenewguide!;
  // A copy of a real row under an unused number, with the marker set to the swipe; the real row
  // keeps its finger.
  tabledata[9001] = [tabledata[GUIDE][0].with(tablekey.finger_show, '2')];
  const panel = (await game.open('common/newguide', 9001, { insideStep: 1 })) as newguide;
  const { x, y, width, height } = panel.tochArea.worldBox();
  const swipe = async (by: number) => {
    const from = { x: x + width / 2, y: y + height / 2 };
    input.touch('touchstart', 0, from.x, from.y);
    // The strip reaches half its height from its middle, so a touch that ends a whole height away
    // has left it.
    input.touch('touchend', 0, from.x - by, from.y + height);
    await game.run(0.6);
    return !panel.isShowing();
  };
  // The limit is 120 and must be exceeded. The long swipe comes last, since it closes the panel
  // that all three share.
  expect([await swipe(0), await swipe(120), await swipe(121)]).toEqual([false, false, true]);
  // The next test walks all rows of this table.
  delete tabledata[9001];
});

test('on a phone everything that she says is on the screen, and she hides nothing that she points at', async () => {
  stage.resize(844, 390);
  const game = await play();
  const panel = (await game.open('common/newguide', GUIDE)) as newguide;
  const cut: string[] = [];
  const main = Object.keys(configCSV.newguide!.tabledata).map((id) => [Number(id), 0] as const);
  // Inner steps count from 1, for show takes the row at insideStep - 1; step 0 stands for a main
  // step here.
  const inner = Object.entries(configCSV.insidenewguide!.tabledata).flatMap(([id, rows]) =>
    (rows as unknown[]).map((_, i) => [Number(id), i + 1] as const),
  );
  for (const [id, step] of [...main, ...inner]) {
    panel.show(panel.father, id, step ? { insideStep: step } : {});
    // The stage's origin is its middle: at a width of 844, a bubble 400 wide may stand at most 222
    // to either side.
    const { x, y, width, height } = panel.tipbg.node.worldBox();
    const isIn =
      Math.abs(x + width / 2) + width / 2 <= stage.size.width / 2 &&
      Math.abs(y + height / 2) + height / 2 <= stage.size.height / 2;
    const [{ x: her }, finger] = [panel.posnode, panel.tochArea];
    // Without a marker the touch area has no width, and there is nothing to hide. Both limits lie
    // within the 130 and 200 at which she changes sides.
    const isHidden = panel.posnode.active && finger.width > 0 && finger.y < 150 && Math.abs(her - finger.x) < 100;
    if (!isIn || isHidden) cut.push(`${id}/${step}`);
  }
  expect(cut).toEqual([]);
});

test('all that a lesson points at answers, also what has moved meanwhile', async () => {
  const game = await play({ level: 3, stage: 4, items: { [ITEMID_ADVANCED_WANTED]: 3 } });
  const panel = (await game.open('common/newguide', GUIDE, { insideStep: 1 })) as newguide;
  const target = new Node('target').setSize(300, 60);
  const { father } = panel;
  father!.node.addChild(target);
  // The guide asks its owner first, so this node replaces the place given in the table.
  Object.assign(father!, { insideTarget: () => target });
  const tapAt = async (x: number, y: number) => {
    for (const kind of ['touchstart', 'touchend'] as const) input.touch(kind, 0, x, y);
    await game.run(0.6);
    return !panel.isShowing();
  };
  const done = [];
  for (const [x, beside] of [
    [-200, 0],
    [200, 0],
    [200, 160],
  ]) {
    panel.show(father, GUIDE, { insideStep: 1 });
    await game.run(0.2);
    target.setPosition(x, -100);
    // The target reaches 150 from its middle, the touch area only 60. A tap at 140 must therefore
    // be answered by the target itself, while one at 300 misses both.
    done.push(await tapAt(x + 140 + beside, -100));
  }
  expect(done).toEqual([true, true, false]);
});
