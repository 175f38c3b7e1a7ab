/*
 * Splits a report into lanes and lets them strike in rotation. A call of fightLogic moves the
 * fight on by one step: all lanes begin together, then they are ticked, and a paused lane is woken
 * only when none is running. Finished lanes report back, and once all have done so the following
 * call shows the result. A banner may hold everything up before the last remaining lane goes on.
 */
import { getPetName } from '../../data/datamanager';
import type { TOneRoundData, TPKReport } from '../../proto';
import { reportplayer } from '../playback/reportplayer';
import { State } from '../playback/state';
import { hero } from '../widgets/hero';
import { mutifightround } from './mutifightround';
import type { mutifightscene } from './mutifightscene';

/** The last two fighters get a banner of their own only if at least so many blows are left. */
const SHOWDOWN = 2;

/** Plays a battle report in lanes: each shows two blows, then the next one has its turn. */
export class mutifightmanager extends reportplayer {
  /** From 1; nothing stands at 0. */
  fightRound: mutifightround[] = [];
  fightRoundStatus: boolean[] = [];
  lastresumeidx = 0;
  playingbanneraction = false;
  banneractiondone = false;

  protected get scene(): mutifightscene {
    return this.getComponent<mutifightscene>('mutifightscene')!;
  }
  private get lanes(): readonly mutifightround[] {
    return this.fightRound.slice(1);
  }

  override initManager(report: TPKReport | null): void {
    super.initManager(report);
    this.lastresumeidx = 0;
    this.playingbanneraction = this.banneractiondone = false;
    this.buildLanes(report);
  }
  /** One for each place of the longer side. */
  private buildLanes(report: TPKReport | null): void {
    // The longer side gives the lanes their numbers, and a tie goes to the left. With three on the
    // left against one, duels are grouped by shinipos into lanes 1 to 3, and several duels of one
    // fighter stay in one lane, in report order.
    const byLeft = (report?.vinigenerals.length ?? 0) >= (report?.vpasgenerals.length ?? 0);
    const rounds = new Map<number, TOneRoundData[]>();
    for (const round of report?.vonerounddata ?? []) {
      const key = byLeft ? round.shinipos : round.shpaspos;
      rounds.set(key, [...(rounds.get(key) ?? []), round]);
    }
    // A damaged report may name any place.
    const last = Math.min(Math.max(0, ...rounds.keys()), this.scene.places);
    this.fightRound = [];
    // Numbers without a duel still get a lane, an empty one that is over as soon as it opens. This
    // keeps idx and array index equal, which nextPaused relies on.
    for (let k = 1; k <= last; k++) this.fightRound[k] = new mutifightround(this.scene, this, k, rounds.get(k) ?? []);
    this.fightRoundStatus = this.fightRound.map(() => false);
  }
  notifyRoundOver(lane: number, over: boolean): void {
    this.fightRoundStatus[lane] = over;
    // Finished lanes report again on each tick, which does no harm: the status changes only when
    // the last one is in.
    if (this.lanes.every(({ idx }) => this.fightRoundStatus[idx])) this.fightStatus = State.Over;
  }

  fightLogic(): void {
    if (this.fightStatus === State.Begin) this.fightPrepare();
    else if (this.fightStatus === State.Running) this.doFight();
    else if (this.fightStatus === State.Over) this.scene.showFightResult();
  }
  private fightPrepare(): void {
    this.playingbanneraction = this.banneractiondone = false;
    // Without lanes nobody would ever call notifyRoundOver, so an empty fight is over at once.
    this.fightStatus = this.lanes.length ? State.Running : State.Over;
    for (const lane of this.lanes) lane.roundBegin();
  }
  private doFight(): void {
    if (this.playingbanneraction) return;
    // Only when no lane is running may a paused one go on; after the common opening this keeps it
    // to one striking lane at a time.
    if (!this.lanes.some((lane) => lane.isRounding())) {
      const next = this.nextPaused();
      // The lane stays paused while the banner shows. Since banneractiondone is set by then, the
      // first tick afterwards finds the same lane again and resumes it.
      if (next && !this.banneractiondone && this.startShowdown(next)) return;
      if (next) {
        next.roundResume();
        this.lastresumeidx = next.idx;
      }
    }
    for (const lane of this.lanes) lane.doRoundLogic();
  }
  private nextPaused(): mutifightround | undefined {
    const { lanes, lastresumeidx: last } = this;
    // Lane numbers start at 1 and the array at 0, so slice(last) begins just behind the lane
    // resumed last: with four lanes and last = 2 the order is 3, 4, 1, 2.
    return [...lanes.slice(last), ...lanes.slice(0, last)].find((lane) => lane.isRoundPause());
  }

  /** Only two are left to fight it out, and everybody who still stands has something to say. */
  private startShowdown(lane: mutifightround): boolean {
    const { lanes, scene } = this;
    const last = lanes.length > 1 && lanes.every((each) => each === lane || each.isRoundOver());
    // Only in the lane's final duel, and with three or more blows left.
    if (!last || !lane.isLastTurn() || lane.getLeftAttackCnt() <= SHOWDOWN) return false;
    const round = lane.getCurrentRoundData();
    const watching = (isLeft: boolean, fighting: number | undefined) =>
      scene.getFightHeroList(isLeft).flatMap((node, i) => {
        const unit = node.getComponent(hero);
        // Leaves out the fallen and the one who is fighting; his position counts from 1, the list
        // from 0.
        return unit && unit.getCurrentHp() > 0 && i !== (fighting ?? 0) - 1 ? [getPetName(unit.getHeroId())] : [];
      });
    // Set before the banner is created, as its callback clears the flag again. Until then doFight
    // ticks no lane.
    this.playingbanneraction = true;
    scene.createBannerIn([...watching(true, round?.shinipos), ...watching(false, round?.shpaspos)], () => {
      this.playingbanneraction = false;
      this.banneractiondone = true;
    });
    return true;
  }
}
