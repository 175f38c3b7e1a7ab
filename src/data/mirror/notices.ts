import type { TLuckyTurnTableHighCF, TScrollMsgCF } from '../../proto';
import * as proto from '../../proto';
import * as config from '../configdata';
import { isActiveCFinPutOnZone, isRunning } from './activitywindows';
import { getItemCount } from './items';
import { getKpiActiveCF, getKpiActiveKey } from './kpiactivities';
import { getProfileDb } from './records';
import { getServerTime } from './time';

// The great wheel

/** A wheel and its prizes. */
type LuckDial = readonly [TLuckyTurnTableHighCF, NonNullable<ReturnType<typeof config.getLuckTurnTabelHighDetail>>];

function getDial(id: number | undefined): LuckDial | null {
  const [dial, prizes] = [config.getLuckTurnTabelHighCF(id), config.getLuckTurnTabelHighDetail(id)];
  return dial && prizes && [dial, prizes];
}

/** The player's wheel while it turns. */
export function isLuckDialOnline(): LuckDial | null {
  const dial = getDial(getProfileDb()?.stluckyturntablehighdb?.iactiveid);
  return dial && isActiveCFinPutOnZone(dial[0]) && isRunning(dial[0]) ? dial : null;
}

/** The first wheel that has yet to begin. */
export function getNextLuckTurnTabelHighCFAndDetail(): LuckDial | null {
  const now = getServerTime();
  const next = Object.values(config.getConfDb('mLuckyTurnTableHighCF') ?? {})
    .filter(({ ibegintime }) => ibegintime > now)
    .sort((a, b) => a.ibegintime - b.ibegintime)[0];
  return next ? getDial(next.iactiveid) : null;
}

/** The player holds a ticket for a turn. */
export const isBigLuckDialAbleToPlay = (): boolean => getItemCount(proto.ITEMID_LUCKY_TURNTABLE_HIGH) > 0;

// Notices in force

const gameTypes: readonly number[] = [proto.SCROLL_SHOW_TYPE_GAME, proto.SCROLL_SHOW_TYPE_ACTIVE, proto.SCROLL_SHOW_TYPE_ALL];

/** Both ends belong to the time of a notice. */
const isInForce = ({ ibegintime, iendtime }: { ibegintime: number; iendtime: number }): boolean => {
  const now = getServerTime();
  return ibegintime <= now && now <= iendtime;
};

/** By where they are shown; `gameOnly` leaves out those that have a panel to themselves. */
export function getAllAvailableNoticeMsg(gameOnly = false): Record<number, TScrollMsgCF[]> {
  const notices = config.getNoticeContentCF() ? Object.values(config.getNoticeScrollMsgCF() ?? {}) : [];
  const shown: Record<number, TScrollMsgCF[]> = {};
  for (const notice of notices) {
    if (!isInForce(notice) || (gameOnly && !gameTypes.includes(notice.ishowtype))) continue;
    shown[notice.ishowtype] ??= [];
    shown[notice.ishowtype].push(notice);
  }
  return shown;
}

/** News of a general, which opens by itself. */
export const isShowPetActivityPanel = (): boolean =>
  Object.values(config.getNoticeScrollMsgCF() ?? {}).some(
    (notice) => notice.ishowtype === proto.SCROLL_SHOW_TYPE_SINGLE && isInForce(notice),
  );

/** News of the advanced draws. */
export function isShowDrawhighActivityPanel(): boolean {
  const tab = getKpiActiveKey(proto.KPI_ACTIVE_LOTTERY_ADVANCED_WANTED);
  const draws = config.getNoticeScrollMsgCF() && tab !== null ? getKpiActiveCF(tab) : null;
  return draws !== null && isInForce(draws);
}
