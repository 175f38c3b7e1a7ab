import { getChampionShipsServerCF, getPkTournamentActiveCF, getTips } from '../data/configdata';
import {
  getBeautyCharmActivityOnline,
  getNextActiveUpdateTime,
  getProfileDb,
  getServerTime,
  getSlayerGodEndTime,
} from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { Label, type Node } from '../engine';
import { getCountDownTime } from '../shell/commonutils';
import type { mainscene } from './mainscene';
import { showNote } from './opening';

/** Day from 06:00 to 19:59 by the player's own clock. */
export function isNight(serverTime: number): boolean {
  const hour = new Date(serverTime * 1000).getHours();
  return hour < 6 || hour > 19;
}

/** The next gift to go, among those that have an end; 0 when none has. */
export function endOfLimitedGift(ends: readonly number[]): number {
  const real = ends.filter((end) => end > 0);
  return real.length ? Math.min(...real) : 0;
}

interface CountDownLabel {
  readonly button: (city: mainscene) => Node;
  /** Server time at which the activity ends; null while the label is left alone. */
  readonly end: (city: mainscene) => number | null;
}

const labels: readonly CountDownLabel[] = [
  { button: (city) => city.slayergodBtn, end: (city) => (city.slayerGodIsOnline ? getSlayerGodEndTime() : null) },
  { button: (city) => city.btnMainRankActivity, end: () => (getBeautyCharmActivityOnline() ? getNextActiveUpdateTime(0) : null) },
  {
    button: (city) => city.championshipsBtn.node,
    end: () => getChampionShipsServerCF(getUserDb('championShipsRoleDb')?.igroupid)?.iendtime ?? null,
  },
  {
    button: (city) => city.limitedgiftBtn,
    end: () => {
      const gifts = getProfileDb()?.stlimittimedb?.vlimitgiftdb;
      return gifts ? endOfLimitedGift(gifts.map(({ iovertime }) => iovertime)) : null;
    },
  },
];

/** Phases of the bride tournament that call for the player: until when, and what the way there says. */
const tournament = [
  ['ipkbegintime', 'processname1'],
  ['ipublishtime', 'processname2'],
  ['istakebegintime', 'processname4'],
  ['iweddingbegintime', 'processname3'],
  ['iredpagbegintime', 'processname4'],
] as const;

/** Shows the way to the bride tournament from the choice of the bride until the wedding is over. */
export function updateTournament({ battlemarryBtn: button }: mainscene): void {
  const times = getPkTournamentActiveCF(getProfileDb()?.stpktournamentdb?.iid);
  const now = getServerTime();
  const phase = times && now >= times.ibridebegintime ? tournament.find(([end]) => now < times[end]) : undefined;
  button.active = phase !== undefined;
  if (!times || !phase) return;
  const [end, tip] = phase;
  button.getChild('lblName')!.getComponent(Label)!.text = getTips(tip);
  // Nobody knows how long the judges take.
  showNote(button, end === 'istakebegintime' ? '' : getCountDownTime(times[end]).countdown);
}

/** What is left of the activities, below their buttons. */
export function updateCountDowns(city: mainscene): void {
  for (const { button, end } of labels) {
    const node = button(city);
    const time = node.active ? end(city) : null;
    if (time === null) continue;
    showNote(node, getServerTime() > time ? '' : getCountDownTime(time).countdown);
  }
}
