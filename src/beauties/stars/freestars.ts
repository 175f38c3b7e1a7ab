import { getBeautyDb } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { getSceneSkipIsOpen } from '../../shell/gates';
import { type GridPlace, initGalaxyCfg } from './galaxy';

const GALAXY = 33;
/** Places of a constellation, as their records are numbered. */
const PLACES = 5;

interface FreeStars {
  /** Free places by page for whom the player has somebody fond enough; false when there is none anywhere. */
  readonly emptySlotList: number[][] | false;
  readonly gridFullList: boolean[];
}

/** The first whom the player knows among those who may shine there decides. */
function isEligible({ beauties }: GridPlace): boolean {
  const first = beauties.map((id) => getBeautyDb(id)).find(Boolean);
  return (first?.shfavorlvl ?? 0) >= 1;
}

/** Where the sky still has room, up to the first constellation that is closed; false below the level for it. */
export function getBeautyGalaxyUnequipSoltData(): FreeStars | false {
  if (!getSceneSkipIsOpen(GALAXY)) return false;
  const stars = getUserDb('loginDataOut')?.mbeautystarsinfo ?? {};
  const emptySlotList: number[][] = [];
  const gridFullList: boolean[] = [];
  for (const [page, { layout, grids }] of initGalaxyCfg().entries()) {
    const records = stars[page + 1]?.mbeautystarsgridinfo;
    const empty = grids.flatMap((_, k) => (records?.[PLACES * page + k + 1]?.ibeautyid ? [] : [k]));
    emptySlotList.push(empty.filter((k) => isEligible(grids[k])));
    gridFullList.push(layout > 0 && !empty.length);
    if (!layout) break;
  }
  return { emptySlotList: emptySlotList.some((page) => page.length) && emptySlotList, gridFullList };
}

export function getBeautyGalaxyUnequipSoltList(): number[][] | false {
  const free = getBeautyGalaxyUnequipSoltData();
  return free ? free.emptySlotList : false;
}

/** Somebody can be placed in the constellation that is to be filled now. */
export function isBeautyGalaxyAbleToEquip(): boolean {
  const free = getBeautyGalaxyUnequipSoltData();
  if (!free) return false;
  const page = free.gridFullList.indexOf(false);
  return free.emptySlotList !== false && (free.emptySlotList[page]?.length ?? 0) > 0;
}
