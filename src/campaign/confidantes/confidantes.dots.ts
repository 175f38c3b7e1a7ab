/*
 * Lights the dots by what can be claimed: the map's preview button also counts finished requests
 * of unwon confidantes who are early or next, the others only the shared gift.
 */
import { findFirstNotOwnBeautyIn7KingdenTask, getConfidantes } from '../../data/datamanager';
import type { DotRules } from '../../shell/dots';
import { isGiftDue, isGrateful, isWon } from './confidantes';

/** Those who may be won now. */
function courted(): number[] {
  const next = findFirstNotOwnBeautyIn7KingdenTask();
  return getConfidantes().flatMap(({ id, early }) => (!isWon(id) && (early || id === next) ? [id] : []));
}

export const dots: DotRules = {
  btnAwardPreview: () => courted().some(isGrateful) || isGiftDue(),
  confidantebtn: isGiftDue,
  'pveconfidantepreviewpanel/boxbtn': isGiftDue,
};
