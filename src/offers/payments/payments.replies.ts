/*
 * Writes the server's replies about payments, gifts and shops into the player's data. Most
 * handlers follow one pattern: they pass the changed record to `take`, then announce the reply,
 * with its awards or without. The record goes first, so that whatever the announcement sets off
 * finds the new state. Some records belong to the charge record and others to the profile itself,
 * so the target handed to `take` matters.
 */
import { getOrderInfo, getProfileDb } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { handler, keeps, notifyAndAward, parseDataNotifyOnly, take } from '../../net/reply';
import { ParamWrapper_SORP as cmd, TYPE_MIN_FUND_CHARGE } from '../../proto';

/**
 * Looked up at each reply instead of being kept, because `CMD_REFRESH_CHARGE_INFO` brings a new
 * charge record. It is undefined while there is no profile.
 */
const charge = () => getProfileDb()?.stchargedb;

export const parsePesponseRefreshCharge = handler(cmd.CMD_REFRESH_CHARGE_INFO, (reply) => {
  const profile = getProfileDb();
  // `bonusOf` looks up price levels in this map to tell a first purchase from a later one, so a
  // stale map would promise the wrong bonus.
  if (profile) profile.mfirstchargelvl = reply.mfirstchargelvl;
  take(profile, reply, 'stchargedb');
  parseDataNotifyOnly(reply);
});

export const parseGetSevenChargeAwards = handler(cmd.CMD_GET_SEVEN_CHARGE_AWARD, (reply) => {
  take(charge(), reply, 'stsevenchargeactivedb');
  notifyAndAward(reply);
});

export const parseResponseGetLevelFundAward = handler(cmd.CMD_GET_LEVEL_FUND_AWARD, (reply) => {
  take(charge(), reply, 'stlevelfundactivedb');
  notifyAndAward(reply);
});

export const parseResponseGetChargeFundAward = handler(cmd.CMD_GET_FUND_AWARD, (reply) => {
  // The reply has one field for either fund, and `itype` tells which it is. The fund is wrapped
  // under the name of its own record, since `take` is given the same name for source and target.
  const fund = reply.stfundactivedb;
  if (reply.itype === TYPE_MIN_FUND_CHARGE) take(charge(), { stminfundactivedb: fund }, 'stminfundactivedb');
  else take(charge(), { stmaxfundactivedb: fund }, 'stmaxfundactivedb');
  notifyAndAward(reply);
});

export const parsePesponseDailyFirstChargeGetAward = handler(cmd.CMD_GET_DAILY_FIRST_CHARGE_AWARD, (reply) => {
  take(charge(), reply, 'stdailyfirstchargedb');
  notifyAndAward(reply);
});

export const parsePesponseGetDailyGiftAward = handler(cmd.CMD_GET_DAILY_GIFT_AWARD, (reply) => {
  take(charge(), reply, 'stdailygiftactivedb');
  notifyAndAward(reply);
});

export const parsePesponseGetDailyGiftTypeAward = handler(cmd.CMD_GET_DAILY_GIFT_TYPE_AWARD, (reply) => {
  // Unlike the daily gift above, this record sits on the profile and not in the charge record.
  take(getProfileDb(), reply, 'stdailygifttypedb');
  notifyAndAward(reply);
});

export const parsePesponsePrivilegeMailByShellMoney = handler(cmd.CMD_PRIVILEGE_MAIL_BY_SHELL_MONEY, (reply) => {
  take(charge(), reply, 'stprivilegemaildb');
  notifyAndAward(reply);
});

export const parsePesponseSuperFirstChargeGetAward = handler(cmd.CMD_GET_SUPER_FIRST_CHARGE_AWARD, (reply) => {
  take(charge(), reply, 'stsuperfirstchargedb');
  notifyAndAward(reply);
});

export const parsePesponseGetDragonPassAward = handler(cmd.CMD_GET_DRAGON_PASS_AWARD, (reply) => {
  take(getProfileDb(), reply, 'stdragonpassdb');
  notifyAndAward(reply);
});

export const resetDragonPass = handler(cmd.CMD_RESET_DRAGON_PASS, (reply) => {
  take(getProfileDb(), reply, 'stdragonpassdb');
  parseDataNotifyOnly(reply);
});

export const vipAward = handler(cmd.CMD_GET_VIP_AWARD, (reply) => {
  take(getProfileDb(), reply, 'stvipdb');
  notifyAndAward(reply);
});

/** The order that a payment is about to pay. */
export const orderId = handler(cmd.CMD_REQUEST_ORDER_ID, (reply) => {
  // Both values are written into the existing order info, whose other fields stay as they are.
  Object.assign(getOrderInfo(), { orderid: reply.sorderid, url: reply.spaycallbackurl });
});

export const parsePesponseGiftBuyShellMoney = handler(cmd.CMD_LIMIT_TIME_GIFT_BUY_SHELL_MONEY, (reply) => {
  take(getProfileDb(), reply, 'stlimittimedb');
  notifyAndAward(reply);
});

export const parsePesponseResetShopTypeBuyLimit = handler(cmd.CMD_RESET_SHOP_TYPE_BUY_LIMIT, (reply) => {
  const login = getUserDb('loginDataOut');
  // A reset brings the whole map of buy limits, so the old one is replaced and limits that are
  // gone from the reply vanish.
  if (login) login.mbuylimitstatusdb = reply.mbuylimitstatusdb;
  parseDataNotifyOnly(reply);
});

export const buySaleItem = handler(cmd.CMD_BUY_SALE_ITEM, (reply) => {
  const login = getUserDb('loginDataOut');
  const bought = reply.stbuylimitstatusdb;
  // A purchase brings the status of one sale, so just that entry changes. If the reply has none,
  // the map is left alone and the notice still goes out.
  if (login && bought) login.mbuylimitstatusdb[bought.isaleid] = bought;
  parseDataNotifyOnly(reply);
});

/**
 * Refreshing and buying both answer with the shop's new state, so one handler serves the two
 * commands. The shop is stored under its own type and shops of other types are untouched.
 */
export const mysteryShop = handler([cmd.CMD_REFRESH_MYSTERY_SHOP_ITEM_LIST, cmd.CMD_BUY_MYSTERY_SHOP_ITEM], (reply) => {
  const profile = getProfileDb();
  const shop = reply.stmysteryshopdb;
  if (profile && shop) profile.mstmysteryshopdb[shop.itype] = shop;
  parseDataNotifyOnly(reply);
});

/**
 * Each entry pairs a name with the field of the reply that belongs under it. Four commands share
 * the name `commawardList`, while the three rebate commands have names of their own.
 */
export const slots = [
  keeps(cmd.CMD_SKU_FREE, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_GET_VIPCARD_AWARD, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_GET_FIRST_CHARGE_AWARD, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_BUY_DRAGON_PASS_LVL, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_REBATE_GET_MSG, { chargeReturnPanelInfoData: 'reply' }),
  keeps(cmd.CMD_REBATE_LOTTERY, { chargeReturnGachaData: 'reply' }),
  keeps(cmd.CMD_REBATE_GET_RECORD, { chargeReturnRecordList: 'vrebaterecord' }),
];
