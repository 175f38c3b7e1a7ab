import { getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import { getFBInfo, getVip } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { getUserDb, setUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { ask, isAsking, type Won } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { showCommAwardPanel } from '../../shell/factories';
import { showFight } from '../../shell/fights';
import { hasForNothing, paysByHabit, uncoverPrice } from '../../shell/habit';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { PanelOwner } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import { showWaiting, waiting } from '../../shell/waiting';
import { hasNext, isUsedUp, paidTries, triesLeft, triesOf } from './ladder';

const MAP = 'PveMainScene';
/** The map opens the trial again for whoever comes back from a fight of this kind. */
const FROM_TRIAL = 1;
/** One habit for all of them: their buttons lie at the same places. */
const TRIAL = 'trial';

/** A try is on its way: whether the next one is free shows when it has been answered. */
const isTrying = (): boolean => isAsking(cmd.CMD_INSTANCE_CHALLENGE, cmd.CMD_INSTANCE_SWEEP);

/** Whether there is no try now, and says why: the day's are used up, or a finger that only taps on would pay. */
export function isRefused(type: number): boolean {
  if (isTrying()) {
    if (triesLeft(type)) hasForNothing(TRIAL);
    // Whoever has left meanwhile sees no sign of it any more.
    if (!waiting.WaitingIsShow) showWaiting();
    return true;
  }
  const refused = !triesLeft(type) && isUsedUp(type);
  if (refused) showToast(getTips('vipbuytips', getVip(), paidTries(type)));
  return refused || paysByHabit(TRIAL, triesLeft(type) > 0);
}

interface ChallengeOptions {
  /** Whoever shows the result. */
  readonly owner?: PanelOwner | null;
  /** The player wants another fight after a won one. */
  readonly again: () => void;
}
/** What is on the screen may be out of date: a new day, or another device. */
const lookAgain = { onFail: () => postEvent(userEvent.refreshactivitycontent) };

/** Fights a level of a trial: on the stage, or with `skip` only for the result. */
export function challenge(type: number, level: number, skip: boolean, { owner, again }: ChallengeOptions): void {
  const fought = () => {
    const record = getFBInfo(type);
    if (record) setUserDb('fbremaintimes', triesOf(record));
    setUserDb('fbhasnext', hasNext(type, level));
    const data = { fighttype: FightType.PveFB, fbType: type, curLevel: level };
    const outcome = { on: owner ?? getCurrentSceneScript(), result: getUserDb('pkReport')?.shpkret, again };
    showFight({ fromscene: MAP, type: FROM_TRIAL, result: type, data }, skip && outcome);
  };
  // Whoever taps its result away may tap on where the next try has a price.
  if (triesLeft(type)) hasForNothing(TRIAL);
  ask(cmd.CMD_INSTANCE_CHALLENGE, { itype: type, ilvl: level }, fought, lookAgain);
}

/** Takes what a level gives that has been won before. */
export function sweep(type: number, level: number): void {
  if (isRefused(type)) return;
  const swept = ({ vawardlist }: Won) => showCommAwardPanel(vawardlist, uncoverPrice);
  ask(cmd.CMD_INSTANCE_SWEEP, { itype: type, ilvl: level }, swept, lookAgain);
}

/** Fights on from a level: after each victory the next one, and when none is left for today, `from` is swept. */
export function climb(type: number, from: number, skip: boolean, level = from): void {
  if (isRefused(type)) return;
  const again = () => {
    if (hasNext(type, level)) climb(type, from, true, level + 1);
    else sweep(type, from);
  };
  challenge(type, level, skip, { again });
}
