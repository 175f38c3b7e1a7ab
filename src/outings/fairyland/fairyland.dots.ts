import { getFairyLandCf, getSpecialStringMap } from '../../data/configdata';
import { getMagicHerb, getProfileDb, getServerTime } from '../../data/datamanager';
import * as proto from '../../proto';
import { behind, type DotRules } from '../../shell/dots';
import { getSceneSkipIsOpen } from '../../shell/gates';

const DAY = 86400;
const TEN_THOUSANDTHS = 10000;

/** Buildings that produce something, with their effects: how much the store holds, and how fast it fills. */
const stores: Readonly<Record<number, readonly [capacity: number, rate: number]>> = {
  [proto.FAIRYLAND_MONEY_BUILDING]: [
    proto.FAIRYLAND_BUILDING_MONEY_CAPACITY_UPPER_LIMIT,
    proto.FAIRYLAND_BUILDING_MONEY_DAY_UPPER_LIMIT,
  ],
  [proto.FAIRYLAND_JADE_BUILDING]: [
    proto.FAIRYLAND_BUILDING_JADE_CAPACITY_UPPER_LIMIT,
    proto.FAIRYLAND_BUILDING_JADE_DAY_UPPER_LIMIT,
  ],
  [proto.FAIRYLAND_PK_TIMES_PRODUCE_BUILDING]: [
    proto.FAIRYLAND_BUILDING_MAGIC_HERB_CAPACITY_UPPER_LIMIT,
    proto.FAIRYLAND_BUILDING_MAGIC_HERB_MIN_UPPER_LIMIT,
  ],
};

/** The effects of a building at its level, by their kinds; null when there is no such level. */
function effectsOf({ ibuildingtype, icurrlevel }: proto.TFairyLandBuildingDb): ((kind: number) => number) | null {
  const row = getFairyLandCf(ibuildingtype, icurrlevel);
  const effects = getSpecialStringMap(row?.can_type_val);
  return row ? (kind) => Number.parseInt(effects[kind], 10) || 0 : null;
}

/** What the workshop adds to the production of money and jade, as a share. */
function bonusOf(buildings: readonly proto.TFairyLandBuildingDb[]): number {
  const workshop = buildings.find(({ ibuildingtype }) => ibuildingtype === proto.FAIRYLAND_PRODUCE_BUILDING);
  const effect = workshop?.icurrlevel ? effectsOf(workshop) : null;
  return (effect?.(proto.FAIRYLAND_BUILDING_PRODUCE_ADD_UPPER_LIMIT) ?? 0) / TEN_THOUSANDTHS;
}

function isFull(building: proto.TFairyLandBuildingDb, bonus: number): boolean {
  const store = stores[building.ibuildingtype];
  const effect = store && effectsOf(building);
  if (!effect) return false;
  const [capacity, rate] = store.map(effect);
  const now = getServerTime() + 1;
  const time = now - (building.iidletime || now);
  // Herbs grow one by one, each in so many minutes.
  const isHerbs = building.ibuildingtype === proto.FAIRYLAND_PK_TIMES_PRODUCE_BUILDING;
  if (isHerbs) return rate > 0 && Math.trunc(time / (60 * rate)) >= capacity;
  return Math.trunc(building.icurawardval + ((rate * (1 + bonus)) / DAY) * Math.max(0, time)) >= capacity;
}

/** A store holds nothing more until it is emptied. */
export function checkFairylandRedPoint(): boolean {
  const buildings = Object.values(getProfileDb()?.stfairylanddb?.mbuildings ?? {});
  const bonus = bonusOf(buildings);
  return buildings.some((building) => isFull(building, bonus));
}

/** Somebody has broken in, and the player has the herbs to fight him. */
export const checkFairylandIntruder = (): boolean =>
  getMagicHerb() > 0 &&
  Object.values(getProfileDb()?.stfairylanddb?.stfairylandbossdb?.mbossinfo ?? {}).some(({ icurhp }) => icurhp > 0);

/** Nobody can be appointed yet, so nothing waits there. */
export const checkFairyLandAppointTask = (_kind: number): boolean => false;

const FAIRYLAND = 28;
const wayThere = behind(
  'FairylandScene',
  () => getSceneSkipIsOpen(FAIRYLAND) && (checkFairylandRedPoint() || checkFairyLandAppointTask(2)),
);

export const dots: DotRules = {
  btnFairyland: wayThere,
  yunwushan: wayThere,
  pveenterbtn: behind('FairylandIntruderScene', checkFairylandIntruder),
};
