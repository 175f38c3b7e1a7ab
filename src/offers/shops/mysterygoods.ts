import { getShopAttr, getTips } from '../../data/configdata';
import { getItemName, getProfileDb } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { getCountDownTime } from '../../data/times';
import { userEvent } from '../../data/userevent';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  type MYSTERY_SHOP_OP_PEEK,
  type MYSTERY_SHOP_OP_REFRESH,
  type MYSTERY_SHOP_OP_UPDATE,
  type TMysteryShopDB,
  type TMysteryShopItemDB,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { makeCommAward } from '../../shell/factories';
import type { PanelOwner } from '../../shell/panelbase';

/** Shops of goods that are there once: whatever is bought leaves an empty place until others come. */

/** Scene data by which the league's own stall is asked for. */
export const LEAGUE_STALL = 50_002;

export const mysteryShop = (type: number): TMysteryShopDB | undefined => getProfileDb()?.mstmysteryshopdb[type];

type Refresh = typeof MYSTERY_SHOP_OP_PEEK | typeof MYSTERY_SHOP_OP_REFRESH | typeof MYSTERY_SHOP_OP_UPDATE;
export const refreshGoods = (op: Refresh, type: number, onDone: () => void): void =>
  void ask(cmd.CMD_REFRESH_MYSTERY_SHOP_ITEM_LIST, { ioptype: op, itype: type }, onDone);

/** A place on the shelves and what stands there. */
export type Goods = readonly [place: number, goods: TMysteryShopItemDB];

export function buyGoods(type: number, [place, { iitemid, iitemnum }]: Goods, onBought: () => void): void {
  ask(cmd.CMD_BUY_MYSTERY_SHOP_ITEM, { itype: type, iitemindex: place, iitemid, iitemnum }, () => {
    onBought();
    postEvent(userEvent.showCommAwardArray, [makeCommAward(iitemid, iitemnum)]);
  });
}
/** Asks whether the player means it. */
export function askToBuy(owner: PanelOwner, [, { ipricetype, iprice, iitemid, iitemnum }]: Goods, onOk: () => void) {
  const ware = getItemName(iitemid) + (iitemnum > 1 ? `x${iitemnum}` : '');
  const question = { title: getTips('buyconfirm'), content: getTips('buythisthing', ware) };
  return commpanelmanager.showBuyComfirmPanel(owner, [getShopAttr(ipricetype)?.moneyID ?? 0, iprice], onOk, question);
}

/** How long the player has to wait for others; empty when they are here, or when none will come. */
export function waitFor(moment: number | null): string {
  const { isend, countdown } = getCountDownTime(moment ?? 0, true);
  return isend ? '' : getTips('refreshcountdown', countdown);
}
