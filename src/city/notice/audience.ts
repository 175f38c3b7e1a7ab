import { awaitsFirstGift } from '../../data/datamanager';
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
