import { getNumberValue } from '../../data/configdata';
import { getGeneralDb } from '../../data/datamanager';
import {
  GENERAL_GOLD_ADD_ONE_LVL,
  GENERAL_GOLD_LVL,
  REWARD_SYSTEM_TASK_CONDITION_1,
  REWARD_SYSTEM_TASK_CONDITION_2,
  REWARD_SYSTEM_TASK_CONDITION_3,
  type TaskNeed,
  type TGeneralDb,
} from '../../proto';

/** What a bounty asks of the generals who are sent: an element, a quality, or one beyond gold. */
export type Condition = Pick<TaskNeed, 'itype' | 'ixval' | 'iyval'>;
export const Kind = {
  element: REWARD_SYSTEM_TASK_CONDITION_1,
  quality: REWARD_SYSTEM_TASK_CONDITION_2,
  beyondGold: REWARD_SYSTEM_TASK_CONDITION_3,
} as const;

/** Generals go by the number of the player's own record of them. */
type General = number;

/** Beyond gold no higher quality is asked for: another condition does that. */
export const cappedQuality = (quality: number): number => Math.min(quality, GENERAL_GOLD_LVL);

const rules: Readonly<Record<number, (general: TGeneralDb, value: number) => boolean>> = {
  [Kind.element]: ({ iid }, element) => getNumberValue('petbase', iid, 'attr_category') === element,
  [Kind.quality]: ({ shqualitylvl }, quality) => cappedQuality(shqualitylvl) >= cappedQuality(quality),
  [Kind.beyondGold]: ({ shqualitylvl }) => shqualitylvl >= GENERAL_GOLD_ADD_ONE_LVL,
};

function meets(general: General, { itype, iyval }: Condition): boolean {
  const record = getGeneralDb(general);
  return Boolean(record && rules[itype]?.(record, iyval));
}
/** One who fits is enough, however many signs the condition is drawn with. */
export const isMet = (condition: Condition, team: readonly General[]): boolean => team.some((each) => meets(each, condition));

/**
 * Chooses who is to go, of `candidates` from the weakest on: one who has the quality, then somebody for each element that is
 * still missing. Null when nobody fits.
 */
export function chooseTeam(conditions: readonly Condition[], candidates: readonly General[]): General[] | null {
  const of = (kind: number) => conditions.filter(({ itype }) => itype === kind);
  const fitting = (kind: number, generals: readonly General[]) =>
    generals.filter((general) => of(kind).every((condition) => meets(general, condition)));
  /** Whoever brings a wanted element along saves somebody else the way. */
  const best = (generals: readonly General[]) => {
    const wanted = of(Kind.element).find((condition) => isMet(condition, generals));
    return (wanted && generals.find((general) => meets(general, wanted))) ?? generals[0];
  };

  const great = of(Kind.beyondGold).length ? fitting(Kind.beyondGold, candidates) : [];
  if (of(Kind.beyondGold).length && !great.length) return null;
  let able = great;
  if (of(Kind.quality).length) {
    able = fitting(Kind.quality, great);
    if (!able.length)
      able = fitting(
        Kind.quality,
        candidates.filter((general) => !great.includes(general)),
      );
    if (!able.length) return null;
  }
  const team = able.length ? [best(able)] : [];
  for (const condition of of(Kind.element)) {
    if (isMet(condition, team)) continue;
    const general = candidates.find((each) => !team.includes(each) && meets(each, condition));
    if (!general) return null;
    team.push(general);
  }
  return team.length ? team : null;
}
