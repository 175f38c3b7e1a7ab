/*
 * Builds list entries for the player's generals in the default sort order, each wrapping the
 * general's own record.
 */
import { getItemCF } from '../data/configdata';
import { PET_HEAD_TYPE } from '../data/constants';
import { ownGenerals } from '../data/datamanager';
import { sortfunction } from '../items/sortfunction';
import type { TGeneralDb } from '../proto';
import type { PetHeadData } from './pethead';

/** The heads of the whole company, the best first, as lists take them. */
export function headsOfCompany(): PetHeadData[] {
  // The comparator gets the general's fields and his item row on one object; the untouched record
  // rides along for the result.
  const withRow = (general: TGeneralDb) => ({ general, ...general, itemCF: getItemCF(general.iid) });
  const ordered = ownGenerals()
    .map(withRow)
    .sort((a, b) => sortfunction.generalDefaultSortDec(a as object, b as object));
  return ordered.map(({ general }) => ({
    type: PET_HEAD_TYPE.PET_LIST,
    petid: general.igeneralinsid,
    ispiece: false,
    data: general,
    isEmpty: false,
    isenable: true,
  }));
}
