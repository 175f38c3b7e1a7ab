import { awaitsFirstGift, getAllAvailableNoticeMsg } from '../../data/datamanager';
import { getLocalUserList, saveLocalUserData } from '../../data/localrecords';
import type { TScrollMsgCF } from '../../proto';
import { canPay } from '../../shell/charge';
import { getSceneSkipIsOpen, isChargeOpen } from '../../shell/gates';

/** Notices that aren't for everybody, by their numbers. */
const audiences: Readonly<Record<number, () => boolean>> = {
  2: () => getSceneSkipIsOpen(514),
  3: awaitsFirstGift,
  8: () => canPay() && isChargeOpen() && getSceneSkipIsOpen(519),
  9: () => getSceneSkipIsOpen(10),
  10: () => getSceneSkipIsOpen(504),
};

/** Whether a notice still has something for this player. */
export const concernsPlayer = ({ iscrollid }: TScrollMsgCF): boolean => audiences[iscrollid]?.() ?? true;

/** What the player has seen on the board, and what hung there when it last greeted him. */
const [SEEN, GREETED] = ['notices', 'greetednotices'];
/** The same number may tell of something else another time. */
const nameOf = ({ iscrollid, ibegintime }: TScrollMsgCF): string => `${iscrollid} ${ibegintime}`;
const onBoard = (): string[] => Object.values(getAllAvailableNoticeMsg(true)).flat().filter(concernsPlayer).map(nameOf);

/** What he left unread when the board last greeted him gives way once. */
export function hasNewNotice(): boolean {
  const known = [SEEN, GREETED].flatMap((place) => getLocalUserList<string>(place));
  return onBoard().some((notice) => !known.includes(notice));
}
/** Whether the board was the last thing that greeted him. */
export const hasBoardGreeted = (): boolean => getLocalUserList(GREETED).length > 0;
export const noteGreeting = (byBoard: boolean): void => saveLocalUserData(GREETED, byBoard ? onBoard() : []);
/** Each tab shows notices of its own. */
export function noteSeen(shown: readonly TScrollMsgCF[]): void {
  const seen = [...getLocalUserList<string>(SEEN), ...shown.map(nameOf)];
  saveLocalUserData(
    SEEN,
    onBoard().filter((notice) => seen.includes(notice)),
  );
}
