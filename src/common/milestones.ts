import { getAllTaskCF, getNightPeakServersCF, getTips, getWorldBossMonsterCF } from '../data/configdata';
import { type AwardEntry, extractIDnum, getProfileDb } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import {
  ParamWrapper_SORP as cmd,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_PVE_PK,
  type TCommAward,
} from '../proto';
import { numbertoChange } from '../shell/numbers';
import { takeAll } from './takeall';

/** An award that waits at a certain count. */
export interface Milestone {
  /** Its task, or its place in the list. */
  readonly taskid: number;
  readonly awardArray: readonly AwardEntry[];
  readonly title: string;
  status: number;
  readonly sortValue: number;
}

/** Milestones of one kind: null while nothing is known of them. */
export interface Milestones {
  list(): Milestone[] | null;
  claim(taskids: readonly number[], onTaken: (awards: TCommAward[]) => void): void;
}

/** States are kept from 1 on: none yet, 0 for one that waits, anything else for one that was taken. */
const statusOf = (state: number | undefined): number => {
  if (state === undefined) return TASK_STATUS_UNCOMPLETED;
  return state === 0 ? TASK_STATUS_COMPLETED : TASK_STATUS_OVER;
};
const ofPlaces = (
  awards: readonly { award: readonly AwardEntry[]; title: string }[],
  states: Readonly<Record<number, number>>,
): Milestone[] =>
  awards.map(({ award, title }, i) => ({
    taskid: i,
    awardArray: award,
    title,
    status: statusOf(states[i + 1]),
    sortValue: i,
  }));

/** Tasks of one type: levels won, floors climbed, beauties wooed. */
export const ofTasks = (type: number): Milestones => ({
  list() {
    const tasks = getUserDb('alltask')?.[type];
    const rows = getAllTaskCF(type);
    if (!tasks || !rows) return null;
    return Object.values(tasks.mtasklist)
      .filter(({ itaskid }) => rows[itaskid])
      .map(({ itaskid, istatus, icurcount, itotalcount }) => {
        const { sname, iawardid, iawardnums } = rows[itaskid];
        const count = type === TASK_TYPE_PVE_PK ? '' : `(${icurcount}/${itotalcount})`;
        return {
          taskid: itaskid,
          awardArray: extractIDnum(iawardid, iawardnums),
          title: sname + count,
          status: istatus,
          sortValue: itotalcount,
        };
      })
      .sort((a, b) => a.sortValue - b.sortValue);
  },
  claim: (taskids, onTaken) =>
    takeAll(
      cmd.CMD_GET_TASK_AWARD,
      taskids.map((itaskid) => ({ itasktype: type, itaskid })),
      onTaken,
    ),
});

/** Damage done to the boss of the world. */
export const ofWorldBoss: Milestones = {
  list() {
    const boss = getUserDb('worldbossinfo')?.ibossid ?? 0;
    const record = getProfileDb()?.stbossintrusiondb?.mbossdb[boss];
    const rows = getWorldBossMonsterCF(boss)?.vreachaward;
    if (!record || !rows) return null;
    const awards = rows.map(({ iawardid, ihurtreach }) => ({
      award: extractIDnum(iawardid, 1),
      title: `${getTips('damagereach')}: ${numbertoChange(ihurtreach)}`,
    }));
    return ofPlaces(awards, record.maward);
  },
  claim: (places, onTaken) =>
    takeAll(
      cmd.CMD_BOSS_INTRUSION_REACH_AWARD_GET,
      places.map((place) => ({ ireachidx: place + 1 })),
      onTaken,
    ),
};

/** Wins of the day on the night's peak. */
export const ofNightPeak: Milestones = {
  list() {
    const role = getUserDb('nightPeakRoleInfo');
    const rows = role && getNightPeakServersCF(role.igroupid)?.vdayaward;
    if (!role || !rows) return null;
    const awards = rows.map(({ iawardid, iawardnums, idaywin }) => ({
      award: extractIDnum(iawardid, iawardnums),
      title: getTips('winxtimes', idaywin),
    }));
    return ofPlaces(awards, role.mdayawardstatus);
  },
  claim: (places, onTaken) =>
    takeAll(
      cmd.CMD_NIGHT_PEAK_GET_DAY_AWARD,
      places.map((place) => ({ iclass: place + 1 })),
      onTaken,
    ),
};

export const isDue = ({ status }: Pick<Milestone, 'status'>): boolean => status === TASK_STATUS_COMPLETED;

/** Those that wait first, those that were taken last. */
export function inOrder(milestones: readonly Milestone[]): Milestone[] {
  const rank = ({ status }: Milestone) => (status === TASK_STATUS_COMPLETED ? 0 : status === TASK_STATUS_OVER ? 2 : 1);
  return milestones.toSorted((a, b) => rank(a) - rank(b));
}
