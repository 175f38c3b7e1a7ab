/*
 * Takes in the server's replies for several activities. Handlers pass the profile and the name of
 * a record in the reply to take, put loose values into user data under string keys, and hand the
 * reply to notifyAndAward or parseDataNotifyOnly. Outside the surprise gifts, the handlers written
 * out here store first, so that whatever the hand-over sets off finds the new values in place. The
 * two wheels and the jackpot entry in slots share some user data keys, where the latest reply
 * wins.
 */
import { getProfileDb } from '../../data/datamanager';
import { setUserDb } from '../../data/userdata';
import { handler, keepAwards, keeps, notifyAndAward, parseDataNotifyOnly, take } from '../../net/reply';
import { ParamWrapper_SORP as cmd, type TDataNotify, type TLuckyTurnTableDb, type TreasureDb } from '../../proto';

export const parsePesponseDaySignActiveAward = handler(cmd.CMD_GET_DAY_SIGN_ACTIVE_AWARD, (reply) => {
  take(getProfileDb(), reply, 'stdaysignactivedb');
  notifyAndAward(reply);
});

export const parsePesponseSevenDayLoginGetAward = handler(cmd.CMD_GET_SEVEN_DAY_LOGIN_ACTIVE_AWARD, (reply) => {
  take(getProfileDb(), reply, 'stsevendayloginactivedb');
  notifyAndAward(reply);
});

export const parsePesponseGetSevenBeautyAward = handler(cmd.CMD_GET_SEVEN_BEAUTY_AWARD, (reply) => {
  take(getProfileDb(), reply, 'isevenbeautystatus');
  notifyAndAward(reply);
});

export const parseResponseDotmoreHand = handler(cmd.CMD_DOTMORE_HAND, (reply) => {
  take(getProfileDb(), reply, 'stdotmorehanddb');
  notifyAndAward(reply);
});

// Treasure house

export const parsePesponseTreasureClickGrid = handler(cmd.CMD_TREASURE_CLICK_GRID, (reply) => {
  take(getProfileDb(), reply, 'sttreasuredb');
  setUserDb('treasureGridInfoList', reply.vgridinfo);
  notifyAndAward(reply);
});

/**
 * Shared by three treasure commands: the parameter names just the two fields it needs, both
 * optional, so their different reply types fit. It ends with parseDataNotifyOnly, unlike the grid
 * click, which goes through notifyAndAward.
 */
function storeTreasure(reply: { readonly $typeName: string; sttreasuredb?: TreasureDb; stdatanotify?: TDataNotify }): void {
  take(getProfileDb(), reply, 'sttreasuredb');
  parseDataNotifyOnly(reply);
}

export const treasureSelect = handler(cmd.CMD_TREASURE_SELECT_FINAL, storeTreasure);
export const treasureLayer = handler([cmd.CMD_TREASURE_OPEN, cmd.CMD_TREASURE_NEXT_LAYER], storeTreasure);

// Lucky wheels

export const parseResponseLuckyTurnTableHigh = handler(cmd.CMD_LUCKY_TURNTABLE_HIGH, (reply) => {
  setUserDb('luckdialhighendindex', reply.iendidx);
  setUserDb('luckdialawardpool', reply.stpool);
  // The ordinary wheel writes this same key, while the two end indexes have keys of their own.
  setUserDb('luckdialwinrecord', reply.vwinrecord);
  setUserDb('luckdialpoolrecord', reply.vpoolrecord);
  take(getProfileDb(), reply, 'stluckyturntablehighdb');
  notifyAndAward(reply);
});

export const parsePesponseGetLuckTableHighAward = handler(cmd.CMD_GET_LUCKY_TURN_TABLE_HIGH_AWARD, (reply) => {
  take(getProfileDb(), reply, 'stluckyturntablehighdb');
  notifyAndAward(reply);
});

/**
 * Wheels are kept by itype: a reply with itype 2 replaces entry 2 and leaves the others alone.
 * Without a profile, or without a wheel in the reply, nothing changes.
 */
function storeWheel(wheel: TLuckyTurnTableDb | undefined): void {
  const profile = getProfileDb();
  if (profile && wheel) profile.mluckyturntabledb[wheel.itype] = wheel;
}

export const refreshWheel = handler(cmd.CMD_REFRESH_LUCKY_TURNTABLE_LIST, (reply) => {
  storeWheel(reply.stluckyturntabledb);
  parseDataNotifyOnly(reply);
});

export const parseResponseLuckyTurn = handler(cmd.CMD_LUCKY_TURNTABLE, (reply) => {
  setUserDb('luckdialendindex', reply.iendidx);
  setUserDb('luckdialwinrecord', reply.vwinrecord);
  storeWheel(reply.stluckyturntabledb);
  notifyAndAward(reply);
});

// Surprise gifts. The changes come first: where both carry a record, the reply's own is the newer one.

export const parsePesponseSurpriseGiftLottery = handler(cmd.CMD_SURPRISE_GIFT_LOTTERY, (reply) => {
  parseDataNotifyOnly(reply);
  take(getProfileDb(), reply, 'stsurprisegiftdb');
  keepAwards(reply);
  // Set last: until here user data still holds the gridIdx of the draw before.
  setUserDb('gridIdx', reply.igrididx);
});

export const parsePesponseSurpriseGiftRefresh = handler(cmd.CMD_SURPRISE_GIFT_REFRESH, (reply) => {
  notifyAndAward(reply);
  take(getProfileDb(), reply, 'stsurprisegiftdb');
});

export const parsePesponseSurpriseMade = handler(cmd.CMD_SURPRISE_MADE, (reply) => {
  parseDataNotifyOnly(reply);
  take(getProfileDb(), reply, 'stsurprisegiftdb', 'stsurprisemadedb');
});

/**
 * On the left is the key in user data, on the right the field of the reply. The beast's page reads
 * totalHurt and critType by these names when the crackers go off, so renaming one here means
 * renaming it there.
 */
export const slots = [
  keeps(cmd.CMD_LUCKY_TURNTABLE_HIGH_JACKPOT, {
    luckdialawardpool: 'stpool',
    luckdialwinrecord: 'vwinrecord',
    luckdialpoolrecord: 'vpoolrecord',
  }),

  keeps(cmd.CMD_BOMB_YEARMONSTER, { totalHurt: 'itotalhurt', critType: 'icrittype', commawardList: 'vawardlist' }),
];
