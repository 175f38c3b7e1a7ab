import { configDb } from '../data/configdata';
import { getItemCount, getProfileDb } from '../data/datamanager';
import { ITEMID_CAREER_VALUE, type TCareerPrivilegeCF } from '../proto';

/** Where the player stands on the ladder of official classes. */
interface CareerStand {
  readonly classes: readonly TCareerPrivilegeCF[];
  /** 0 before the first class. */
  readonly level: number;
  /** The class that is reached next; the last one stays. */
  readonly next: number;
  /** Merits since the current class, and how many the next one takes. */
  readonly points: number;
  readonly step: number;
  readonly fraction: number;
  readonly isHighest: boolean;
  readonly canRise: boolean;
  /** Whether the salary of a class waits. */
  isPaid(level: number): boolean;
}

export function careerStand(): CareerStand {
  const classes = configDb.vCareerPrivilegeCF ?? [];
  const record = getProfileDb()?.stcareerdb;
  const level = record?.icareerlv ?? 0;
  const threshold = (of: number) => classes[of - 1]?.icareernums ?? 0;
  const next = Math.min(level + 1, classes.length);
  const points = getItemCount(ITEMID_CAREER_VALUE) - threshold(level);
  const step = threshold(next) - threshold(level);
  const isHighest = level >= classes.length;
  return {
    classes,
    level,
    next,
    points,
    step,
    fraction: step > 0 ? points / step : 0,
    isHighest,
    canRise: !isHighest && points >= step,
    isPaid: (of) => record?.mdayaward[of] === 0,
  };
}

/** A salary or a promotion waits. */
export function checkClassLvRedPoint(): boolean {
  const { classes, canRise, isPaid } = careerStand();
  return canRise || classes.some((_, i) => isPaid(i + 1));
}
