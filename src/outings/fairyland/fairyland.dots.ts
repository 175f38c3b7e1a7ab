import { getCommConfInt } from '../../data/configdata';
import { getCurrentLv, getMagicHerb } from '../../data/datamanager';
import { COMMCONF_FAIRYLAND_ONE_KEY_HARVEST_OPEN_LVL } from '../../proto';
import { behind, type DotRules } from '../../shell/dots';
import { getSceneSkipIsOpen } from '../../shell/gates';
import { houses, isles, isStoreFull, storeOf } from './isles';

/** A store holds nothing more until it is emptied. */
export const checkFairylandRedPoint = (): boolean =>
  houses().some((house) => {
    const store = storeOf(house);
    return store !== undefined && isStoreFull(house, store);
  });

/** Somebody has broken in, and the player has the herbs to fight him. */
export const checkFairylandIntruder = (): boolean =>
  getMagicHerb() > 0 && Object.values(isles()?.stfairylandbossdb?.mbossinfo ?? {}).some(({ icurhp }) => icurhp > 0);

/** Nobody can be appointed yet, so nothing waits there. */
const checkFairyLandAppointTask = (_kind: number): boolean => false;

const FAIRYLAND = 28;
const wayThere = behind(
  'FairylandScene',
  () => getSceneSkipIsOpen(FAIRYLAND) && (checkFairylandRedPoint() || checkFairyLandAppointTask(2)),
);
const mayHarvestAll = (): boolean => getCurrentLv() >= getCommConfInt(COMMCONF_FAIRYLAND_ONE_KEY_HARVEST_OPEN_LVL);

export const dots: DotRules = {
  btnFairyland: wayThere,
  yunwushan: wayThere,
  pveenterbtn: behind('FairylandIntruderScene', checkFairylandIntruder),
  buiuldcavebtn: () => checkFairyLandAppointTask(3),
  onekeygetbtn: () => mayHarvestAll() && checkFairylandRedPoint(),
};
