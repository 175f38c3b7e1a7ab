/*
 * Lets the player pick one of two wheels, and skips to the chosen one only if it's open; otherwise
 * a toast says so. Without a profile a tap does nothing.
 */
import { getLastLuckTurnTabelHighCFAndDetail, getTips } from '../../data/configdata';
import { getProfileDb, isLuckDialOnline } from '../../data/datamanager';
import { LUCKY_TURNTABLE_MYSELF } from '../../proto';
import { CommSkipScene } from '../../shell/gates';
import { panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';

const [SMALL, GREAT] = [507, 510];

/** Which of the two lucky wheels it shall be. */
export class luckdialselectmodel extends panelbase {
  override bHideClickOut = true;

  protected override readonly taps: Taps = {
    btnLeft: () => {
      const profile = getProfileDb();
      if (!profile) return;
      if (!profile.mluckyturntabledb[LUCKY_TURNTABLE_MYSELF]) return showToast(getTips('notopen'));
      this.hide();
      CommSkipScene(this.father, SMALL, true);
    },
    btnRight: () => {
      if (!getProfileDb()) return;
      // The last wheel is looked up only if none is online; a first entry there is enough to go
      // on.
      if (isLuckDialOnline() || getLastLuckTurnTabelHighCFAndDetail()[0]) CommSkipScene(this.father, GREAT, true);
      else showToast(getTips('notopen'));
    },
  };
}
