/*
 * Lets the player open a number of packs of one kind, with the same gift taken from each. `onLoad`
 * fills the choices from the pack's contents, `choose` keeps one of them marked, and `open` sends
 * the gift and the count. The counter is set anew after a success here, and from outside after a
 * purchase.
 */
import type { commonawardpanelitem } from '../../common/commonawardpanelitem';
import type { item } from '../../common/item';
import { getConfigStruct, getPacketCF, getTips } from '../../data/configdata';
import { getItemCount } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { Component, type Label } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { selectcountctrl } from '../../shell/widgets/selectcountctrl';

export const CHARM_PACK = 1102;

/** The player's charm packs: each holds one of four gifts, and he says which. */
export class beautycharmpackageuse extends Component {
  lblTitle!: Label;
  lblTips!: Label;
  lblNum!: Label;
  pack!: item;
  choices!: commonawardpanelitem[];
  nodeCountSelecter!: selectcountctrl;
  private chosen: item | null = null;

  override onLoad(): void {
    const config = getConfigStruct('mitemcfMap', CHARM_PACK);
    this.lblTitle.text = config?.sitemname ?? '';
    this.lblTips.text = config?.sdesc ?? '';
    this.pack.setItem(CHARM_PACK, 1);
    this.pack.setBgVisible(true);
    const inside = getPacketCF(CHARM_PACK)?.vitemlist ?? [];
    for (const [i, choice] of this.choices.entries()) {
      // Spare cells are hidden and left unfilled: with three gifts inside, a fourth cell doesn't
      // show.
      choice.node.active = i < inside.length;
      if (choice.node.active) choice.updateItem(i, { award: inside[i], tells: false, onChosen: (cell) => this.choose(cell) });
    }
    this.nodeCountSelecter.setFastMode(true);
    this.initSelectCountCtrl();
  }

  private choose(cell: item): void {
    // Off before on: when the same cell is tapped again, the other order would leave it unmarked.
    this.chosen?.showEffect(false);
    this.chosen = cell;
    cell.showEffect(true);
  }
  selectItemBuyID(id: number): void {
    // An id that no choice holds leaves the earlier choice as it is.
    const found = this.choices.find(({ icon }) => icon.getItemId() === id);
    if (found) this.choose(found.icon);
  }
  initSelectCountCtrl(): void {
    const owned = getItemCount(CHARM_PACK);
    this.nodeCountSelecter.setData(owned, 1);
    this.lblNum.text = `${getTips('amount')}:${owned}`;
  }

  readonly taps: Taps = {
    btnOpen: () => this.open(),
  };
  private open(): void {
    const igiftnum = this.nodeCountSelecter.current;
    if (!this.chosen) return showToast(getTips('noitem'));
    if (!igiftnum) return showToast(getTips('noenoughres'));
    // Built at the tap, so a choice made while the answer is awaited changes nothing in it.
    const request = { igiftid: CHARM_PACK, iitemid: this.chosen.getItemId(), igiftnum };
    ask(cmd.CMD_GIFT_MULTISELECT_ONE, request, () => {
      const title = getTips('congratulationsacquire');
      void commpanelmanager.showDialAwardPanel(getCurrentSceneScript(), getUserDb('awardList'), { title });
      // The counter may only be touched while this node lives. The event goes out either way, for
      // others that show item counts, such as the panel where gifts are given.
      if (this.isValid) this.initSelectCountCtrl();
      postEvent(userEvent.upgradeBeautyCharmItemAmount);
    });
  }
}
