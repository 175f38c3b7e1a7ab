/*
 * Shows one line of a VIP page and handles its button, for a level's award, a bag on offer or an
 * extra for card holders. `setData` stores the line's data and calls `refreshBtn`, which sets
 * captions and buttons and answers the packet whose contents fill the cells. Taps read the same
 * stored data, and their replies show what was acquired.
 */
import { showAcquired } from '../../common/awards';
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getPacketCF, getTips } from '../../data/configdata';
import { getProfileDb, getVip, itemsIn } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Button, type ClickEvent, Component, type Label, type Node } from '../../engine';
import { ask } from '../../net/ask';
import { reqItemVipBuy } from '../../net/requestprotocol';
import { ParamWrapper_SORP as cmd, KPI_VIP_ODDS_ITEM, type TKpiActiveGiftCF } from '../../proto';
import { makeCommAward } from '../../shell/factories';
import { getCurrentSceneScript } from '../../shell/navigation';
import { setButtonStringByCfgTips } from '../../shell/nodes';

/** What a VIP level brings, one of three: its award, the bag that can be bought, or what card holders get more. */
export interface VipAward {
  /**
   * For an award this is the VIP level that the player must have reached, and also the key under
   * which a claim is recorded.
   */
  readonly level: number;
  readonly award?: { readonly id: number };
  /**
   * `isBought` is a snapshot taken when the line was built; a purchase made here doesn't change
   * it.
   */
  readonly offer?: { readonly gift: TKpiActiveGiftCF; readonly place: number; readonly isBought: boolean };
  readonly extra?: { readonly id: number; readonly count: number };
}

export class vipawarditem extends Component {
  bg!: Node;
  lblCaption!: Label;
  cells!: item[];
  receivebtn!: Button;
  offernode!: Node;
  lblOriginal!: Label;
  lblPrice!: Label;
  btnBuy!: Button;
  private data: VipAward | null = null;

  /** `row` counts all lines of the page: every second one is dark. */
  setData(data: VipAward, row: number): void {
    this.data = data;
    this.bg.active = row % 2 === 1;
    // `refreshBtn` reads `data`, so it has to be stored above. The packet's things are sorted into
    // a copy, highest `isortlvl` first. An id that is no packet leads to the single cell of
    // `extra`, or to empty cells.
    const packet = getPacketCF(this.refreshBtn());
    const { extra } = data;
    if (packet)
      fillCells(
        this.cells,
        itemsIn(packet).toSorted((a, b) => b.isortlvl - a.isortlvl),
      );
    else fillCells(this.cells, extra ? [[extra.id, extra.count]] : []);
  }

  /** The button's state; answers the packet that the line is about. */
  refreshBtn(): number {
    // May be called again by itself to update the buttons, but not before `setData` has stored
    // something.
    const { level, award, offer, extra } = this.data!;
    this.receivebtn.node.active = award !== undefined;
    this.offernode.active = offer !== undefined;
    if (award) {
      // The level's presence as a key is what counts, not its value. At VIP 5, level 4 can be
      // claimed if its key is missing, and level 6 is shown but disabled.
      const isTaken = level in (getProfileDb()?.stvipdb?.mvipaward ?? {});
      this.lblCaption.text = getTips('vipawardtip');
      this.receivebtn.interactable = !isTaken && getVip() >= level;
      setButtonStringByCfgTips(this.receivebtn, isTaken ? 'alreadyget' : 'receive_');
      return award.id;
    }
    // An extra has neither button; its id is answered in case it is a packet.
    if (!offer) {
      this.lblCaption.text = getTips('vipcardtip');
      return extra?.id ?? 0;
    }
    this.lblCaption.text = getTips('reachviplevelbuyvipgift');
    this.lblOriginal.text = String(offer.gift.itotalcount);
    this.lblPrice.text = String(offer.gift.ionecount);
    this.btnBuy.interactable = !offer.isBought;
    return offer.gift.igiftid;
  }

  onBtnClick({ target }: ClickEvent): void {
    const { level, offer } = this.data ?? {};
    // Taken before the request, so that the awards appear on the scene where the player tapped,
    // even if the reply comes later.
    const owner = getCurrentSceneScript();
    if (target === this.receivebtn.node)
      ask(cmd.CMD_GET_VIP_AWARD, { iviplvl: level }, ({ vawardlist }) => {
        postEvent(userEvent.getvipaward);
        void showAcquired(owner, vawardlist);
      });
    else if (offer)
      reqItemVipBuy(offer.place, KPI_VIP_ODDS_ITEM, () => {
        // The stored offer still says that it isn't bought, so the button is disabled directly.
        this.btnBuy.interactable = false;
        void showAcquired(owner, [makeCommAward(offer.gift.igiftid, 1)]);
      });
  }
}
