/*
 * Builds the step that halts the battle for a story: it opens the talk for the given plot and
 * waits until the talk calls back or its object is no longer valid.
 */
import type { plottalk } from '../../common/plottalk';
import { type Action, call, sequence } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import type { actionfactory } from './actionfactory';
import { until } from './steps';

const STORY = 2;

/** A story interrupts the battle until the player has heard it. */
export function createPlotTalkAction(factory: actionfactory, plotid: number): Action {
  if (!plotid) return call(() => {});
  let heard = false;
  return sequence(
    call(() => {
      // Kept on the factory for later stories; if none can be made, the wait ends at once.
      factory.plottalk ??= resmanager.instantiate('newguide', 1)?.getComponent<plottalk>('plottalk') ?? null;
      const talk = factory.plottalk;
      if (!talk) {
        heard = true;
        return;
      }
      talk.setCallBack(factory, () => {
        heard = true;
      });
      talk.show(factory.fightScene, { type: STORY, plotid });
      talk.skipbtn.active = false;
    }),
    until(() => heard || !factory.plottalk?.isValid),
  );
}
