/*
 * Presents a promotion bout: show puts the next grade on the badge and deals the opponents out to
 * fixed rows, while the skip toggle is tied to the stored fight setting.
 */
import { GB_FIGHT_SKIP_TYPE } from '../../data/constants';
import { getFightSkipCfg, setFightSkipCfg } from '../../data/datamanager';
import { Component, type Toggle } from '../../engine';
import type { THotDataInfo, TNightPeakRoleInfo } from '../../proto';
import type { nightpeakpromotionitem } from './nightpeakpromotionitem';
import type { nightpeakrankitem } from './nightpeakrankitem';

const { NIGHT_PEAK_BOUT } = GB_FIGHT_SKIP_TYPE;

/** A promotion bout: the grade to be won, and the opponents who stand before it. */
export class nightpeakbout extends Component {
  badge!: nightpeakrankitem;
  rows!: readonly nightpeakpromotionitem[];
  toggleSkip!: Toggle;

  override onLoad(): void {
    this.toggleSkip.checked = getFightSkipCfg(NIGHT_PEAK_BOUT) === 1;
    // Number(checked) stores 1 or 0, which matches the comparison with 1 above. The handler is
    // attached after the saved state is set, so that assignment can't run it.
    this.toggleSkip.onChange = ({ checked }) => setFightSkipCfg(NIGHT_PEAK_BOUT, Number(checked));
  }

  show({ igradelvl }: TNightPeakRoleInfo, foes: readonly THotDataInfo[], fight: (foe: THotDataInfo) => void): void {
    // The badge shows the grade to be won: a player at 4 sees 5.
    this.badge.setData(igradelvl + 1);
    this.badge.setHorizontalShow(true);
    for (const [i, row] of this.rows.entries()) {
      // Rows beyond the last opponent get undefined and are hidden; opponents beyond the last row
      // aren't shown.
      const foe = foes[i];
      row.node.active = foe !== undefined;
      if (foe) row.setData(foe, fight);
    }
  }
}
