/*
 * Plays the gift lottery and the package that the player fills himself by taps, while game.run
 * lets time pass. The first test needs no game and moves a Roll frame by frame. The others act
 * first, let the light or the request finish, and then compare the screen with the profile or the
 * gateway's own count.
 */
import { expect, test } from 'vitest';
import { play } from '../../../../tests/game';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getProfileDb } from '../../../data/datamanager';
import { topmost } from '../../../engine/driver';
import { ITEMID_SANDERS_FAN as FAN } from '../../../proto';
import type { mainactivitypanel } from '../hub/mainactivitypanel';
import { Roll } from './roll';

/** Frames between the steps of the light. */
function paces(places: number, target: number): number[] {
  const roll = new Roll(places, target);
  const steps: number[] = [];
  for (let [frames, last, done] = [1, 0, false]; !done; frames++) {
    const before = roll.position;
    done = roll.frame();
    // A step is known by a change of position, which a single place cannot show. There the two
    // steps fall on frames 3 and 4, and the second is also the end, so both are let through by
    // hand.
    if (roll.position === before && !(places === 1 && (frames === 3 || done))) continue;
    steps.push(frames - last);
    last = frames;
  }
  expect(roll.position).toBe(target);
  return steps;
}

test('the light passes everything once, slows down and stops at what was won', () => {
  const steps = paces(16, 3);
  // 16 steps bring the light round to 0, 4 more to where it slows down (3 - 15 + 16), and 15 to
  // the target: 35. The first 20 take 3 + 1 + 18 times 3 = 58 frames, the last 15 take 92.
  expect([steps.length, steps.reduce((sum, frames) => sum + frames, 0)]).toEqual([35, 150]);
  expect(steps.slice(-15)).toEqual([3, 3, 4, 4, 5, 5, 6, 6, 7, 7, 8, 8, 8, 9, 9]);
  expect(paces(1, 0)).toHaveLength(2);
  // With 15 places the braking place (4 - 15 + 15) is the target itself, so the light stops there
  // without having slowed.
  expect(
    paces(15, 4)
      .slice(2)
      .every((frames) => frames === 3),
  ).toBe(true);
});

test('a gift is drawn for fans, shown when the light has stopped, and the next round has others', async () => {
  const game = await play({ level: 20, items: { [FAN]: 20 } });
  const hub = (await game.open('mainactivity/mainactivitypanel', 4)) as mainactivitypanel;
  hub.jumpSubMode(TIME_LIMIT_ACTIVITY_TYPE.SURPRISE_GIFT);
  await game.run(1);
  await game.tap('btnExtract');
  // The price, 2 of the 20 fans, is gone as soon as the answer is there, while the award still
  // waits for the light.
  expect([game.node('dialawardpanel'), game.item(FAN)]).toEqual([null, 18]);
  await game.run(4);
  expect(game.node('dialawardpanel')).not.toBeNull();
  const beside = () => game.tap('mainactivitypanel/btnclose');
  await beside();
  await game.tap('btnExtract');
  // A tap on the veil skips the run, so one second is enough for what took up to four before.
  await game.tap('veil');
  await game.run(1);
  expect(game.node('dialawardpanel')).not.toBeNull();
  await beside();
  await game.tap('btnExtract');
  // The panel closes while the light is still running: the gift is then told by a toast.
  await game.tap('mainactivitypanel/btnclose');
  await game.run(0.5);
  expect([game.node('mainactivitypanel'), game.toast() !== '']).toEqual([null, true]);
  expect(getProfileDb()!.stsurprisegiftdb!.itimes).toBe(3);
});

test('a gift whose answer got lost is told by the next tap, and no other is drawn', async () => {
  const game = await play({ level: 20, items: { [FAN]: 20 } });
  const hub = (await game.open('mainactivity/mainactivitypanel', 4)) as mainactivitypanel;
  hub.jumpSubMode(TIME_LIMIT_ACTIVITY_TYPE.SURPRISE_GIFT);
  await game.run(1);
  await game.deaf(() => game.tap('btnExtract'));
  await game.tap('btnExtract');
  await game.run(4);
  expect(topmost('dialawardpanel')!.getComponentsInChildren('item')).toHaveLength(1);
  // 18 and not 16: two taps, but one payment.
  expect(game.gateway.everyone(1)[0].count(FAN)).toBe(18);
});

test('a package takes one thing of each list', async () => {
  const game = await play({ level: 20 });
  const hub = (await game.open('mainactivity/mainactivitypanel', 4)) as mainactivitypanel;
  const { msurprisemadedetailcf } = game.gateway.conf;
  const offer = msurprisemadedetailcf[1].vaward[1];
  expect(hub).toBeTruthy();
  await game.open('goodcharge/surprisemade', offer);
  await game.tap('content/petdismissitem', 1);
  await game.tap('btnclose');
  // Refused, because two lists have no choice yet; the panel stays and turns to the first of them.
  await game.tap('btnconfirm');
  // Two lists are still untouched: the first of them is shown.
  await game.tap('content/petdismissitem', 0);
  await game.tap('btnclose');
  await game.tap('itemNode/petdismissitem', 2);
  await game.tap('content/petdismissitem', 2);
  await game.tap('btnclose');
  await game.tap('btnconfirm');
  await game.run(0.5);
  expect(game.node('surprisemade')).toBeNull();
  const { vmadeaward1, vmadeaward2, vmadeaward3 } = offer;
  expect(getProfileDb()!.stsurprisegiftdb!.mgiftmade[offer.iskuid].vmadeaward.map(({ iawardid }) => iawardid)).toEqual(
    [vmadeaward1[1], vmadeaward2[0], vmadeaward3[2]].map((award) => award!.iawardid),
  );
});
