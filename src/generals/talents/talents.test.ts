import { expect, it } from 'vitest';
import { play } from '../../../tests/game';
import { ownGenerals } from '../../data/datamanager';
import { ITEMID_SHELL_MONEY, ITEMID_TALENT_POINT } from '../../proto';
import type { pettalentitem } from './pettalentitem';
import type { pettalentpanel } from './pettalentpanel';
import { freePoints, pointsIn } from './talentrules';

const PANEL = 'petmainscene/pettalentpanel';

it('raises a talent at once, keeps the rest only when it is saved, and takes all back for a price', async () => {
  const game = await play({ level: 40, items: { [ITEMID_TALENT_POINT]: 8, [ITEMID_SHELL_MONEY]: 500 } });
  const panel = (await game.open(PANEL)) as pettalentpanel;
  const points = freePoints();
  /** Of his attack, by which the promises of his next steps go. */
  const share = () => ownGenerals()[0].stbasepkattrrate!.iattack;
  const untaught = share();
  // The lowest in sight waits for points in others.
  await game.tap('addbtn');
  expect([freePoints(), game.toast()]).toEqual([points, expect.stringContaining('条件')]);

  await game.tap('addbtn', 0);
  expect([freePoints(), pointsIn(1), share() - untaught]).toEqual([points - 1, 1, 150]);

  // Four more on the slider, which are gone with the panel unless they are saved.
  const [row, next] = panel.node.find('talentlist')!.getComponentsInChildren<pettalentitem>('pettalentitem');
  row.onSliderEvent(4);
  expect([panel.leftlab.text, row.numlab.text]).toEqual([String(points - 5), '4/9']);
  await game.tap('btnclose');
  await game.tap('cancelbtn');
  await game.tap('btnsave');
  expect([freePoints(), pointsIn(1)]).toEqual([points - 5, 5]);

  // Another kind begins with nothing chosen.
  row.onSliderEvent(2);
  await game.tap('toggle2');
  await game.tap('toggle1');
  await game.tap('btnsave');
  expect([freePoints(), pointsIn(1)]).toEqual([points - 5, 5]);

  // A plus may take a point that was chosen on a slider: what is left can still be saved.
  row.onSliderEvent(5);
  next.onSliderEvent(points - 10);
  await game.tap('addbtn', 0);
  await game.tap('btnsave');
  expect([freePoints(), pointsIn(1)]).toEqual([0, points]);
  await game.tap('addbtn', 1);
  expect(game.toast()).toContain('还差一些');

  await game.tap('btnreset');
  await game.tap('okbtn');
  expect([freePoints(), pointsIn(1), share()]).toEqual([points, 0, untaught]);
});
