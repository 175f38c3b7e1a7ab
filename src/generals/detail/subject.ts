import { OtherTeamDataType } from '../../data/constants';
import { getCurOtherTeamInfo, getCurSearchUin, getGeneralDb } from '../../data/datamanager';
import type { TGeneralDb } from '../../proto';

/** Whom the details are about. */
export interface Subject {
  /** An own general's own number, the place of another player's in his team, or for anybody else the general's id. */
  readonly id: number;
  readonly isOther: boolean;
  /** The general belongs to no player: he is shown as the tables describe him. */
  readonly isExample: boolean;
  /** How the collection shows him; without it he is just somebody whom the player doesn't have. */
  readonly quality?: number;
  readonly form?: number;
}

/** A page of the details. */
export interface DetailPage {
  showPanel(subject: Subject): void;
}

/** The general's record; null when he belongs to no player. */
export function recordOf({ id, isOther, isExample }: Subject): TGeneralDb | null {
  if (isExample) return null;
  return isOther ? getCurOtherTeamInfo(OtherTeamDataType.Other_General, getCurSearchUin(), id) : getGeneralDb(id);
}
/** His id in the tables. */
export const generalIdOf = (subject: Subject): number => recordOf(subject)?.iid ?? subject.id;
