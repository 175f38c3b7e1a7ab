/*
 * Lets the player pick a number of levels, shows their price and awards, and buys them. Opening
 * the panel sets up the picker from the pass, and the picker then calls back manageNum, which
 * works out the text, the price and both lists again. The count lives in the picker alone, and the
 * pass is read anew on each call. A purchase that succeeds closes the panel and posts
 * refreshwartoken so that listeners redraw.
 */
import { getCommConfInt, getTips } from '../../data/configdata';
import { getItemCount } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Label, Node } from '../../engine';
import type { Won } from '../../net/ask';
import { ask } from '../../net/ask';
import { COMMCONF_BLACK_DRAGON_LVL_PRICE, ParamWrapper_SORP as cmd, ITEMID_SHELL_MONEY } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import type { selectcountctrl } from '../../shell/widgets/selectcountctrl';
import { showCells } from './cells';
import { announcePoints, between, freeAwards, premiumAwards, readPass, totalOf } from './pass';

/** Levels of the night watch for jade, and what they bring. */
export class wartokenbuylvpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  picker!: selectcountctrl;
  lblTip!: Label;
  lblPrice!: Label;
  free!: listview;
  premium!: listview;
  /** The way to the paid track, while it is closed. */
  nodeLock!: Node;
  jinjiebtn!: Node;

  override onLoad(): void {
    super.onLoad();
    this.picker.setCallBack(this, this.manageNum);
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.loadInfo();
  }
  private loadInfo(): void {
    const { isPremium, level, top } = readPass();
    this.nodeLock.active = !isPremium;
    this.jinjiebtn.active = !isPremium;
    // The limit is what is left up to the top, 3 for level 57 of 60, but at least 1 even when no
    // level is left.
    this.picker.setData(Math.max(1, top - level), 1);
    this.manageNum();
  }

  private manageNum(): void {
    const { rows, isPremium, level } = readPass();
    const { current: count } = this.picker;
    this.picker.refreshLblNumString();
    this.lblTip.text = getTips('upgradelevelgetrewards', count);
    // At 50 a level, 3 levels cost 150; a missing price counts as 0. The text turns red if the
    // price exceeds the jade in hand, so an exact match stays white.
    const price = count * (getCommConfInt(COMMCONF_BLACK_DRAGON_LVL_PRICE) || 0);
    this.lblPrice.text = String(price);
    this.lblPrice.node.color = price > getItemCount(ITEMID_SHELL_MONEY) ? '#FF6A4A' : '#FFFFFF';
    // From level 12 a count of 3 gives 15. The free list then runs from 12 to 15; the premium list
    // does the same once the track is paid, but starts from 0 before that.
    const to = level + count;
    showCells(this.free, totalOf(between(rows, level, to), freeAwards));
    // If the paid track is opened later, it also gives the awards of all levels passed before.
    showCells(this.premium, totalOf(between(rows, isPremium ? level : 0, to), premiumAwards), !isPremium);
  }

  protected override readonly taps: Taps = {
    buybtn: () => this.buy(),
    jinjiebtn: () => {
      this.hide();
      void commpanelmanager.showWarTokenUpgradeLvPanel(getCurrentSceneScript());
    },
  };
  private buy(): void {
    const bought = (won: Won) => {
      announcePoints(won);
      this.hide();
      postEvent(userEvent.refreshwartoken);
    };
    ask(cmd.CMD_BUY_DRAGON_PASS_LVL, { ilvl: this.picker.current }, bought, { waiting: false });
  }
}
