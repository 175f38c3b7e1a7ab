import { getCommConf, getCommConfInt, getDataBy1Key, getNumberValue } from '../../data/configdata';
import { ATT_TYPE, FightType, GB_FIGHT_SKIP_TYPE, GHOST_VALLEY_MODE, GHOST_VALLEY_SKIP_NEED_LAYER } from '../../data/constants';
import { getFBInfo, getFightSkipCfg, ownGenerals } from '../../data/datamanager';
import { getWeekendDay } from '../../data/times';
import * as proto from '../../proto';

/** The valley and its towers of fire, wood and water. */
export interface Tower {
  /** One of `ATT_TYPE`. */
  readonly kind: number;
  readonly ranking: number;
  readonly instance: number;
  readonly lineUp: number;
  /** Type of the tasks that are its milestones. */
  readonly milestones: number;
  /** Only generals of this one may enter. */
  readonly element: number;
  readonly fight: number;
  readonly help: number;
}

const ofElement = (kind: number, tower: Pick<Tower, 'ranking' | 'instance' | 'lineUp' | 'milestones' | 'element'>): Tower => ({
  ...tower,
  kind,
  fight: FightType.PvpAttGV,
  help: 47,
});
const { ATT_ALL, ATT_FIRE, ATT_WOOD, ATT_WATER } = ATT_TYPE;

export const towers: Readonly<Record<number, Tower>> = {
  [ATT_ALL]: {
    kind: ATT_ALL,
    ranking: proto.SCORE_RANK_GHOST_VALLEY,
    instance: proto.INSTANCE_GHOST_VALLEY,
    lineUp: proto.LINEUP_GENERAL_TEAM_GHOST_VALLEY,
    milestones: proto.TASK_TYPE_GHOST_VALLEY_PK,
    element: proto.ATTR_CATEGORY_ALL,
    fight: FightType.PveGV,
    help: 7,
  },
  [ATT_FIRE]: ofElement(ATT_FIRE, {
    ranking: proto.SCORE_RANK_FIVE_ELE_FIRE,
    instance: proto.INSTANCE_FIVE_ELEMENTS_FIRE,
    lineUp: proto.LINEUP_GENERAL_FIVE_ELEMENTS_FIRE_ATTACK,
    milestones: proto.TASK_TYPE_FIVE_ELE_FIRE_PK,
    element: proto.ATTR_CATEGORY_FIRE,
  }),
  [ATT_WOOD]: ofElement(ATT_WOOD, {
    ranking: proto.SCORE_RANK_FIVE_ELE_WOOD,
    instance: proto.INSTANCE_FIVE_ELEMENTS_WOOD,
    lineUp: proto.LINEUP_GENERAL_FIVE_ELEMENTS_WOOD_ATTACK,
    milestones: proto.TASK_TYPE_FIVE_ELE_WOOD_PK,
    element: proto.ATTR_CATEGORY_WOOD,
  }),
  [ATT_WATER]: ofElement(ATT_WATER, {
    ranking: proto.SCORE_RANK_FIVE_ELE_WATER,
    instance: proto.INSTANCE_FIVE_ELEMENTS_WATER,
    lineUp: proto.LINEUP_GENERAL_FIVE_ELEMENTS_WATER_ATTACK,
    milestones: proto.TASK_TYPE_FIVE_ELE_WATER_PK,
    element: proto.ATTR_CATEGORY_WATER,
  }),
};

const days: Readonly<Record<number, string>> = {
  [ATT_WATER]: proto.COMMCONF_INSTANCE_FIVE_ELEMENTS_WATER,
  [ATT_FIRE]: proto.COMMCONF_INSTANCE_FIVE_ELEMENTS_FIRE,
  [ATT_WOOD]: proto.COMMCONF_INSTANCE_FIVE_ELEMENTS_WOOD,
};
/** Days of the week on which the tower of an element opens. */
export const daysOf = (kind: number): number[] => getCommConf(days[kind]).split('|').map(Number);
/** A tower of an element is open today, and lets in one of the player's people. */
export const isForClimber = (kind: number): boolean =>
  daysOf(kind).includes(getWeekendDay()) &&
  ownGenerals().some(({ iid }) => getNumberValue('petbase', iid, 'attr_category') === towers[kind].element);

/** Layers that have to be passed before a battle may be skipped. */
export const skipsFrom = ({ kind }: Tower): number =>
  kind === ATT_ALL ? GHOST_VALLEY_SKIP_NEED_LAYER : getCommConfInt(proto.COMMCONF_INSTANCE_FIVE_ELEMENTS_LAYER_NO_SKIP_PK);

export const passedLayers = ({ instance }: Tower): number => getFBInfo(instance)?.icurlv ?? 0;
export const maySkip = (tower: Tower): boolean => passedLayers(tower) >= skipsFrom(tower);
/** The schools' battles share the player's choice; the tower's own record may say so, too. */
export const isSkipping = (tower: Tower): boolean =>
  maySkip(tower) &&
  (getFBInfo(tower.instance)?.iifskip === proto.LEAGUE_FATWA_SKIP_PK || (getFightSkipCfg(GB_FIGHT_SKIP_TYPE.SCHOOL) ?? 1) === 1);

/** A row of the table of instances. */
export type LayerRow = Readonly<Record<string, string>>;

export interface Layer {
  readonly row: LayerRow;
  /** One of `GHOST_VALLEY_MODE`. */
  readonly mode: number;
}

const BELOW = 5;
const ABOVE = 7;
/** Layers above the current one that can be seen; further up are clouds. */
const SEEN = 5;

/** The layers around the current one, the highest first, and which of them is the current one; null for a tower without them. */
export function layersAround(tower: Tower): { layers: Layer[]; at: number } | null {
  const rows: readonly LayerRow[] = getDataBy1Key('pvefb', tower.instance);
  const passed = passedLayers(tower);
  if (!rows.length || rows.length < passed) return null;
  const current = passed + 1;
  const below = Math.min(BELOW, passed);
  // -1 when the whole tower has been passed.
  const above = Math.min(ABOVE, rows.length - current);
  const { PASSED, CURRENT, LOCK, CLOUD } = GHOST_VALLEY_MODE;
  const modeOf = (ahead: number): number => {
    if (ahead < 0) return PASSED;
    if (ahead === 0) return CURRENT;
    return ahead <= SEEN ? LOCK : CLOUD;
  };
  const layers = Array.from({ length: below + 1 + above }, (_, i) => {
    const ahead = above - i;
    return { row: rows[current + ahead - 1], mode: modeOf(ahead) };
  });
  return { layers, at: above };
}
