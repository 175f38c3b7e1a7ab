/*
 * Takes the server's answers about beauties into the player's local data. Each handler is bound to
 * one or more commands, stores the records that the reply carries and passes on the notifications
 * that come with it. Beauty and star records are replaced whole under their id, while drinking and
 * favour update single fields. Replies that can alter the general's strength do their storing
 * inside withPowerChange.
 */
import { getBeautyDb, getOwnBeauty, getProfileDb, getServerTime, mirror } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { handler, notifyAndAward, parseDataNotifyOnly, storeGeneral, take, withPowerChange } from '../net/reply';
import {
  ParamWrapper_SORP as cmd,
  RET_BEAUTY_HAS_DRUNK,
  RET_GENERAL_HAS_DRUNK,
  RET_MAX_FAVOR_EXP,
  RET_MAX_FAVOR_LVL,
  type TBeautyDb,
  type TBeautyStarsInfo,
  type TDataNotify,
} from '../proto';

function storeBeauty(beauty: TBeautyDb | undefined): void {
  const owned = getOwnBeauty();
  // Before the player's beauties are there, or when the reply has no record, nothing is stored.
  if (owned && beauty) owned[beauty.iid] = beauty;
}

export const parseResponseBeautyChange = handler([cmd.CMD_SET_BEAUTY, cmd.CMD_CANCEL_BEAUTY], (reply) => {
  withPowerChange(() => {
    storeGeneral(reply.stgeneraldb);
    storeBeauty(reply.stbeautydb);
  });
  // She may have left another general for this one: his new values come as notifications.
  parseDataNotifyOnly(reply);
});

export const upgradeFavorLvl = handler(cmd.CMD_UPGRADE_BEAUTY_FAVOR_LVL, (reply) =>
  withPowerChange(() => {
    // Here the notifications are handled inside withPowerChange too, unlike in the change of
    // beauty above.
    storeBeauty(reply.stbeautydb);
    parseDataNotifyOnly(reply);
  }),
);

export const upgradeFavor = handler(cmd.CMD_UPGRADE_BEAUTY_FAVOR, (reply) => {
  take(getBeautyDb(reply.ibeautyid), reply, 'ifavor');
  parseDataNotifyOnly(reply);
});

export const upgradeGlamour = handler(cmd.CMD_UPGRADE_BEAUTY_GLAMOUR, (reply) => {
  storeBeauty(reply.stbeautydb);
  parseDataNotifyOnly(reply);
});

export const updateFate = handler(cmd.CMD_UPDATE_BEAUTY_FATE_STATUS, (reply) => {
  storeBeauty(reply.stbeautydb);
  notifyAndAward(reply);
});

/** A round of guessing fingers over wine. The server also tells how things stand when somebody has had enough. */
export const parseResponseDrinkWithBeauty = handler(
  cmd.CMD_DRINK_WITH_BEAUTY,
  (reply) => {
    parseDataNotifyOnly(reply);
    // Replaced with each round, so it holds the latest result and nothing of earlier ones.
    mirror.cache_FingerGuessResult = { wineResult: reply.shwineresult, continueFavor: reply.icontinuefavor };
    take(getBeautyDb(reply.ibeautyid), reply, 'ifavor');
    take(getProfileDb(), reply, 'stdrinkinfo');
    // Server time, not the device's clock, marks when the news about the cups came.
    mirror.cupsToldAt = getServerTime();
  },
  [RET_MAX_FAVOR_LVL, RET_MAX_FAVOR_EXP, RET_BEAUTY_HAS_DRUNK, RET_GENERAL_HAS_DRUNK],
);

function storeStars(reply: {
  readonly $typeName: string;
  stbeautystarsinfo?: TBeautyStarsInfo;
  stdatanotify?: TDataNotify;
}): void {
  const login = getUserDb('loginDataOut');
  const stars = reply.stbeautystarsinfo;
  // Replaces the whole set under its id; without login data the notifications below still run.
  if (login && stars) login.mbeautystarsinfo[stars.istarsid] = stars;
  parseDataNotifyOnly(reply);
}

export const parseResponseSetBeautyStarsGrid = handler(cmd.CMD_SET_BEAUTY_STARS_GRID, storeStars);
export const parseResponseSetBeautyStarsAttr = handler(cmd.CMD_SET_BEAUTY_STARS_ATTR, storeStars);

export const parseResponseRebuildStar = handler(cmd.CMD_REBUILD_BEAUTY_STARS_GRID, (reply) => {
  const stars = getUserDb('loginDataOut')?.mbeautystarsinfo[reply.istarsid];
  const grid = reply.stbeautystarsgridinfo;
  // One grid is replaced and the others of its set stay. An unknown set is left alone, not
  // created.
  if (stars && grid) stars.mbeautystarsgridinfo[grid.igridid] = grid;
  parseDataNotifyOnly(reply);
});
