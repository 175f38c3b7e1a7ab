import { getTips } from '../data/configdata';
import { getGeneralDb, isInSacrificeMatrix, ownGenerals } from '../data/datamanager';
import { ask } from '../net/ask';
import {
  ParamWrapper_SORP as cmd,
  GENERAL_LOCK_CAVE_SPRING_DEFEND,
  GENERAL_LOCK_NIGTH_PEAK,
  GENERAL_LOCK_OP,
  GENERAL_LOCK_PK_TOURNAMENT,
  GENERAL_LOCK_SECT,
  GENERAL_LOCK_SEND_SECT,
  type TGeneralDb,
} from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import type { PanelOwner } from '../shell/panelbase';
import { showToast } from '../shell/toasts';

/** What keeps a general, in the order in which the player is told. */
const LOCKS = [
  GENERAL_LOCK_OP,
  GENERAL_LOCK_SEND_SECT,
  GENERAL_LOCK_PK_TOURNAMENT,
  GENERAL_LOCK_SECT,
  GENERAL_LOCK_CAVE_SPRING_DEFEND,
  GENERAL_LOCK_NIGTH_PEAK,
];

/** Where he is, when he can't be called from there; empty when he can. */
export function whereabouts({ igeneralinsid, bfly, brewardsystem }: TGeneralDb): string {
  if (isInSacrificeMatrix(igeneralinsid)) return getTips('leavearrayfirst');
  return bfly || brewardsystem ? getTips('pethasbeendispatched') : '';
}
/** Kites land by themselves: before somebody is called, a sign of life brings who of the travellers has come home. */
export function hearOfTravellers(then?: () => void): void {
  const isOut = ownGenerals().some(({ bfly }) => bfly);
  if (isOut) ask(cmd.CMD_HEARTBEAT, {}, then, { waiting: false });
}
/** Why a general with these lock flags can't leave; empty when he can. */
export const reasonsToStay = (flags: number): string =>
  LOCKS.flatMap((lock, i) => (flags & lock ? [getTips(`teamonlinetip${i}`)] : [])).join('、');

/** Asks whether somebody may be called from behind his lock and out of his line-ups. Whatever else keeps him is told. */
export function callAway(owner: PanelOwner, { igeneralinsid, ilockflag }: TGeneralDb, onFree: () => void): void {
  const call = () =>
    ask(cmd.CMD_LOCK_GENERAL, { igeneralinsid, blockup: false, blineupalldown: true }, () => {
      const reasons = reasonsToStay(getGeneralDb(igeneralinsid)?.ilockflag ?? 0);
      if (reasons) showToast(getTips('teamonlinetips', reasons));
      else onFree();
    });
  const question = getTips(ilockflag ? 'allunlockpet' : 'leavelineupfirst');
  void commpanelmanager.showOkCancelPanel(owner, question, call);
}
