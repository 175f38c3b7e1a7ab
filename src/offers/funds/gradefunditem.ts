/*
 * Shows a level of the fund with its progress, awards and button, and claims it on a tap.
 * `updateItem` keeps the target it gets, because the tap needs its index and callback. After the
 * answer the cell draws itself again from the fund's current record and then calls `onClaim`, so
 * that the owner can update the rest.
 */
import { fillCells, type item } from '../../common/item';
import { extractIDnum } from '../../data/datamanager';
import { type Button, Component, type Label } from '../../engine';
import { ask } from '../../net/ask';
import { AWARD_GET_STATUS_COMPLETED, AWARD_GET_STATUS_INIT, AWARD_GET_STATUS_OVER, ParamWrapper_SORP as cmd } from '../../proto';
import { showCommAwardPanel } from '../../shell/factories';
import { setButtonStringByCfgTips } from '../../shell/nodes';
import type { progressbar } from '../../shell/widgets/progressbar';
import { getLevelFund, type LevelTarget } from './levels';

const tips: Readonly<Record<number, string>> = {
  [AWARD_GET_STATUS_INIT]: 'notreach',
  [AWARD_GET_STATUS_COMPLETED]: 'receive_2',
  [AWARD_GET_STATUS_OVER]: 'alreadyreceive',
};

/** A level of the level fund: how near the player is, and what it pays. */
export class gradefunditem extends Component {
  index = 0;
  lblLevel!: Label;
  bar!: progressbar;
  cells!: readonly item[];
  btnGet!: Button;
  private target: LevelTarget | null = null;

  updateItem(index: number, target: LevelTarget | null): void {
    this.index = index;
    this.target = target;
    if (!target) return;
    const { icurcount, itotalcount, iawardid, iawardnums, istatus } = target.detail;
    this.bar.setMaxAndCurrent(itotalcount, icurcount);
    this.lblLevel.text = String(itotalcount);
    fillCells(this.cells, extractIDnum(iawardid, iawardnums));
    this.showStatus(istatus);
  }
  private showStatus(status: number): void {
    // A status without a text leaves the button as it was.
    const tip = tips[status];
    if (!tip) return;
    this.btnGet.interactable = status === AWARD_GET_STATUS_COMPLETED;
    setButtonStringByCfgTips(this.btnGet, tip);
  }

  onBtnClick(): void {
    // Held for the answer, where comparing it with `this.target` shows whether the cell has been
    // given other data.
    const { target } = this;
    if (!target) return;
    ask(cmd.CMD_GET_LEVEL_FUND_AWARD, { iidx: target.index }, ({ vawardlist }) => {
      void showCommAwardPanel(vawardlist);
      // Meanwhile the cell may have got another level.
      const detail = getLevelFund()?.mstatus[target.index];
      // The copy keeps the index and the callback and replaces only the detail.
      if (detail && this.target === target) this.updateItem(this.index, { ...target, detail });
      // Runs even when the cell now shows another level, since the owner still has to hear of the
      // claim.
      target.onClaim?.();
    });
  }
}
