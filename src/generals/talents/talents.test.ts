import { expect, it } from 'vitest';
import { play } from '../../../tests/game';
import { ownGenerals } from '../../data/datamanager';
import { ITEMID_SHELL_MONEY, ITEMID_TALENT_POINT } from '../../proto';
import type { pettalentitem } from './pettalentitem';
import type { pettalentpanel } from './pettalentpanel';
import { freePoints, pointsIn } from './talentrules';

const PANEL = 'petmainscene/pettalentpanel';

it('spreads points, keeps them only when they are saved, and takes them back for a price', async () => {
  const game = await play({ level: 40, items: { [ITEMID_TALENT_POINT]: 8, [ITEMID_SHELL_MONEY]: 500 } });
  const panel = (await game.open(PANEL)) as pettalentpanel;
  const points = freePoints();
  /** Of his attack, by which the promises of his next steps go. */
  const share = () => ownGenerals()[0].stbasepkattrrate!.iattack;
  const untaught = share();
  // The lowest in sight waits for points in others.
  await game.tap('addbtn');
  expect([freePoints(), game.toast()]).toEqual([points, expect.stringContaining('条件')]);

  const [row, next] = panel.node.find('talentlist')!.getComponentsInChildren<pettalentitem>('pettalentitem');
  row.addbtn.click();
  await game.tap('btnsave');
  expect([freePoints(), pointsIn(1), share() - untaught]).toEqual([points - 1, 1, 150]);

  // Four more on the slider, which are gone with the panel unless they are saved.
  row.slider.slider.progress = 1;
  row.onSliderEvent(4);
  expect(game.node('pettalentpanel')!.text).toContain(String(points - 5));
  // They are just enough to open the next talent.
  expect(game.node('pettalentpanel')!.text).toContain('保存后解锁');
  await game.tap('btnclose');
  await game.tap('cancelbtn');
  await game.tap('btnsave');
  expect([freePoints(), pointsIn(1)]).toEqual([points - 5, 5]);
  next.addbtn.click();
  await game.tap('btnsave');
  expect([freePoints(), pointsIn(1)]).toEqual([points - 6, 6]);

  // The plus adds to what the slider holds, up to the talent's end; a look at another kind changes nothing.
  row.onSliderEvent(4);
  row.addbtn.click();
  row.addbtn.click();
  panel.loadInfo(2);
  panel.loadInfo(1);
  await game.tap('btnsave');
  expect([freePoints(), pointsIn(1)]).toEqual([points - 11, 11]);
  await game.tap('addbtn');
  expect([row.addbtn.interactable, game.toast()]).toEqual([false, expect.stringContaining('条件')]);

  await game.tap('btnreset');
  await game.tap('okbtn');
  expect([freePoints(), pointsIn(1), share()]).toEqual([points, 0, untaught]);
});
