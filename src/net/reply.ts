import { getOwnPet, getTotalBattlePower, mirror, setUpdateTotalPower, updateNotifyInfo } from '../data/datamanager';
import { setUserDb, type UserDb } from '../data/userdata';
import {
  type Command,
  PK_RET_FAIL,
  PK_RET_WIN,
  type ReplyOf,
  type TCommAward,
  type TDataNotify,
  type TGeneralDb,
  type TPKReport,
  type TServerPack,
} from '../proto';

/**
 * What a reply does to the player's data. A file `*.replies.ts` that exports handlers, alone or in lists, is found by
 * itself; a command without one has the changes of its reply applied and nothing else.
 */
export interface ReplyHandler {
  readonly commands: readonly Command[];
  /** Refusals on which it runs too. */
  readonly accepted: readonly number[];
  readonly run: (reply: never, code: number, pack: TServerPack) => void;
}

export function handler<C extends Command>(
  command: C | readonly C[],
  run: (reply: ReplyOf<C>, code: number, pack: TServerPack) => void,
  accepted: readonly number[] = [],
): ReplyHandler {
  return { commands: [command].flat() as C[], accepted, run };
}

/** Any reply; most carry changes of the player's data. */
type Notifying = { readonly $typeName: string; stdatanotify?: TDataNotify };
type Awarding = Notifying & { vawardlist: TCommAward[] };

/** Applies the changes of the player's data that a reply carries. */
export function parseDataNotifyOnly(reply: Notifying): void {
  if (!reply.stdatanotify) return;
  mirror.dataNotify = reply.stdatanotify.mdata;
  updateNotifyInfo();
}

export const keepAwards = (reply: { vawardlist: TCommAward[] }): void => setUserDb('commawardList', reply.vawardlist);

export function notifyAndAward(reply: Awarding): void {
  parseDataNotifyOnly(reply);
  keepAwards(reply);
}

/** Keeps the report for the battle scene to play. */
export const keepReport = (report: TPKReport | undefined): void => setUserDb('pkReport', report);

/** Keeps how a fight ended, for screens whose report alone doesn't tell. */
export const keepOutcome = (won: boolean): void => setUserDb('pkRet', won ? PK_RET_WIN : PK_RET_FAIL);
export const keepReportOutcome = (report: TPKReport | undefined): void => keepOutcome(report?.shpkret === PK_RET_WIN);

/** Keeps how much `change` has changed the battle power, for the scene to announce. */
export function withPowerChange(change: () => void): void {
  const before = getTotalBattlePower();
  change();
  setUpdateTotalPower(getTotalBattlePower() - before);
}

export function storeGeneral(general: TGeneralDb | undefined): void {
  const owned = getOwnPet();
  if (general && owned) owned[general.igeneralinsid] = general;
}

/**
 * Puts fields of a reply in the place of those of the same name in `record`. A number that the reply leaves out is 0; a
 * record that it leaves out stays as it was.
 */
export function take<K extends string, T extends { [P in K]?: unknown }>(
  record: T | null | undefined,
  reply: { [P in K]?: T[P] },
  ...fields: K[]
): void {
  if (!record) return;
  for (const field of fields) {
    if (reply[field] !== undefined) record[field] = reply[field] as T[K];
  }
}

/** The fields of a reply that a session slot can hold, 'reply' being the whole. */
type Fitting<R, Slot> =
  { [F in keyof R]: R[F] extends Slot | undefined ? F : never }[keyof R] | (R extends Slot ? 'reply' : never);

/** Keeps fields of a reply in session slots, where the sender reads them, and applies the reply's changes. */
export function keeps<C extends Command>(
  command: C,
  slots: { readonly [S in keyof UserDb]?: Fitting<ReplyOf<C>, UserDb[S]> },
): ReplyHandler {
  return handler(command, (reply) => {
    for (const [slot, field] of Object.entries<keyof ReplyOf<C> | 'reply'>(slots)) {
      setUserDb(slot as string, field === 'reply' ? reply : reply[field as keyof ReplyOf<C>]);
    }
    parseDataNotifyOnly(reply);
  });
}
