import { getTips } from '../../data/configdata';
import { getUserDb } from '../../data/userdata';
import type { Label } from '../../engine';
import { SCORE_RANK_WINNING_STREAK } from '../../proto';
import { rankpanel } from './rankpanel';

/** Who has won most fights of the night peak in a row. */
export class nightpeakcombopanel extends rankpanel {
  protected readonly type = SCORE_RANK_WINNING_STREAK;
  lblBest!: Label;

  protected build(): void {
    const role = getUserDb('nightPeakRoleInfo');
    if (role) this.lblBest.text = getTips('winningstreak', role.iwinmax);
  }
}
