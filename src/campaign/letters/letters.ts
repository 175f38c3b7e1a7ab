import { getAllTaskCF, getDataBy1Key } from '../../data/configdata';
import { getProfileDb, getTaskInfoByType, sessionState } from '../../data/datamanager';
import {
  RED_DOT_INIT,
  RED_DOT_NO_LOOK,
  TASK_STATUS_COMPLETED,
  TASK_TYPE_GEN,
  type TTaskDetail,
  type TTaskInfoCF,
} from '../../proto';

/** What the pages of the book show: two kinds of letters, and what is given for having them. */
export const Page = { Ordinary: 0, Secret: 1, Awards: 2 } as const;

/** The schools' letters, the lands', and three sources that stand alone: the first source of each. */
export const CHAPTERS = [0, 8, 15, 16, 17] as const;
const SOURCES = 18;
/** -1 for a source that the book doesn't know. */
export const chapterOf = (source: number): number => (source < SOURCES ? CHAPTERS.findLastIndex((first) => first <= source) : -1);

/** The book opens on the killers' house. */
export const FIRST_SOURCE = 16;

/** Each source has a group of ordinary letters and, right after it, one of secret ones. */
const FIRST_GROUP = 10_001;
const groupOf = (source: number, kind: number): number => FIRST_GROUP + 2 * source + kind;
const kindOf = (group: number): number => (group - FIRST_GROUP) % 2;

export interface Letter {
  readonly group: number;
  readonly index: number;
  readonly isSecret: boolean;
  /** A row of the journey's table: title, text, and what stands below it. */
  readonly row: Readonly<Record<string, string>>;
  readonly status: number;
}

const held = () => getProfileDb()?.stgentypedb?.mgendb ?? {};
const statusOf = (group: number, index: number): number => held()[group]?.mgenevent[index]?.istatus ?? RED_DOT_INIT;

const lettersIn = (group: number): Letter[] =>
  getDataBy1Key('travelRandomGrid', group).map((row) => {
    const index = Number(row.idx);
    return { group, index, isSecret: kindOf(group) === Page.Secret, row, status: statusOf(group, index) };
  });

/** All letters that a source writes, also those the player has never had. */
export const lettersOf = (source: number, kind: number): Letter[] => lettersIn(groupOf(source, kind));

/** What the player has yet to read: first the ordinary letters of all sources, then the secret ones. */
export const unreadLetters = (): Letter[] =>
  [Page.Ordinary, Page.Secret].flatMap((kind) =>
    Array.from({ length: SOURCES }, (_, source) => lettersOf(source, kind)).flatMap((letters) =>
      letters.filter(({ status }) => status === RED_DOT_NO_LOOK),
    ),
  );

/** The letter that has last written itself before the player's eyes. */
const latest = sessionState(() => ({ group: 0, index: 0 }));
export const noteArrival = ({ type, idx }: Letter['row']): void =>
  void Object.assign(latest, { group: Number(type), index: Number(idx) });

/** The secret letter that newcomers are shown, unless they have just seen it: the first that they hold of the source. */
export function firstToShow(source: number): Letter | null {
  const first = lettersOf(source, Page.Secret).find(({ status }) => status !== RED_DOT_INIT);
  const isKnown = first?.group === latest.group && first.index === latest.index;
  return first && !isKnown ? first : null;
}

/** How many secret letters the player has had. */
export const countSecretLetters = (): number =>
  Object.entries(held())
    .filter(([group]) => kindOf(Number(group)) === Page.Secret)
    .reduce((sum, [, { mgenevent }]) => sum + Object.keys(mgenevent).length, 0);

/** A task that is done by having letters, and how far it has come. */
export interface LetterTask {
  readonly task: TTaskDetail;
  readonly info: TTaskInfoCF;
}

export function letterTasks(): LetterTask[] {
  const all = getAllTaskCF(TASK_TYPE_GEN);
  return Object.values(getTaskInfoByType(TASK_TYPE_GEN)?.mtasklist ?? {}).flatMap((task) => {
    const info = all?.[task.itaskid];
    return info ? [{ task, info }] : [];
  });
}
/** Tasks whose award waits. */
export const dueTasks = (): LetterTask[] => letterTasks().filter(({ task }) => task.istatus === TASK_STATUS_COMPLETED);

/** Sources that stand alone are told by the chapter only. */
export const sourceOf = ({ igrade, isongrade }: TTaskInfoCF): number =>
  igrade <= 2 ? isongrade : (CHAPTERS[igrade - 1] ?? isongrade);

/** Sources with something new on a page. */
export function newsOn(page: number): Set<number> {
  if (page === Page.Awards) {
    return new Set(dueTasks().map(({ info }) => sourceOf(info)));
  }
  const groups = Object.entries(held()).filter(
    ([group, { mgenevent }]) =>
      kindOf(Number(group)) === page && Object.values(mgenevent).some(({ istatus }) => istatus === RED_DOT_NO_LOOK),
  );
  return new Set(groups.map(([group]) => (Number(group) - FIRST_GROUP - page) / 2));
}
