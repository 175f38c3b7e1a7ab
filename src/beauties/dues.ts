import { getStringValue } from '../data/configdata';
import { ownBeauties } from '../data/datamanager';
import type { TBeautyDb } from '../proto';

/** She likes the player well enough for the talk that opens her heart, and it hasn't been held. */
export function longsToTalk({ iid, ifavor, shfavorlvl }: TBeautyDb): boolean {
  return shfavorlvl === 0 && ifavor >= (Number.parseInt(getStringValue('beautybase', iid, 'favor'), 10) || 0);
}

export const somebodyLongsToTalk = (): boolean => ownBeauties().some(longsToTalk);
