/*
 * Shows the weddings once there is a champion and sends his choice to the server. Each row gets
 * `clickCallBack`, which either moves the highlight or, for a tap on the row's button, goes on to
 * the request. The reply brings up the awards, has the square load its state again and closes the
 * panel.
 */
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showAwardAction } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { battlemarryselectitem } from './battlemarryselectitem';
import { championOf, isMe } from './phases';
import { type Wedding, weddings } from './weddings';

/** The square, which shows the wedding. */
interface WeddingOwner extends PanelOwner {
  loadInfo(): void;
}

/** The champion says how he wants to marry; everybody else may look. */
export class battlemarryselectpanel extends panelbase<WeddingOwner> {
  override bHideClickOut = true;
  list!: listview;
  private highlighted: battlemarryselectitem | null = null;

  override show(father: WeddingOwner): void {
    super.show(father, true, true);
    if (!championOf()) return;
    this.list.show(weddings().map((wedding) => ({ wedding, choose: this.clickCallBack })));
  }

  /**
   * Kept as an arrow function because the rows call it without the panel as `this`.
   */
  private readonly clickCallBack = (cell: battlemarryselectitem, isChosen: boolean): void => {
    if (isChosen) return this.reqSelectWedding(cell.wedding);
    // One row at most stays lit: the earlier one goes dark before the new one is remembered.
    this.highlighted?.showEffect(false);
    this.highlighted = cell;
    cell.showEffect(true);
  };
  private reqSelectWedding({ level, awards }: Wedding): void {
    if (!isMe(championOf())) return;
    ask(cmd.CMD_PK_TOURNAMENT_SELECT_WEDDING, { iweddinglevel: level }, () => {
      showAwardAction([...awards]);
      this.father!.loadInfo();
      this.hide();
    });
  }
}
