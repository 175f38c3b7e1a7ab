/*
 * Runs one round of the report: the units come on, the opening plays, then the turns follow one
 * another through fightturn. doRoundLogic is called by fightmanager and acts by roundStatus; while
 * that is Preparing it does nothing. prepareOver loads a turn and nextTurn moves to the following
 * one. Once the turns run out, roundOver asks the manager for the next round and shows the score
 * of the finished one.
 */
import { type Action, Component, call, delay, sequence, together } from '../../engine';
import { INBATTLE_BOTH, INBATTLE_SELF, type TOneRoundData } from '../../proto';
import { pause } from '../actions/steps';
import type { fightmanager } from './fightmanager';
import type { fightscene } from './fightscene';
import { fightturn } from './fightturn';
import { State, type StateValue } from './state';

/**
 * Seconds of rest between the opening and the first turn.
 */
const SETTLE = 0.2;

/** Plays a round: a duel between one unit of each side, who may have to come on first. */
export class fightround extends Component {
  roundStatus: StateValue = State.Idle;
  currentStepInRound = 0;
  /** Duels begun so far. */
  fightturnnum = 0;
  roundData: TOneRoundData | null = null;
  lastTimeRoundData: TOneRoundData | null = null;

  private get scene(): fightscene {
    return this.getComponent<fightscene>('fightscene')!;
  }
  private get turn(): fightturn {
    return this.getComponent(fightturn)!;
  }

  initRound(): void {
    this.roundStatus = State.Idle;
    this.currentStepInRound = 0;
    this.fightturnnum = 0;
    this.turn.initTurn();
  }
  setRoundData(round: TOneRoundData): void {
    this.roundData = round;
  }
  setLastTimeRoundData(round: TOneRoundData | null): void {
    this.lastTimeRoundData = round;
  }
  roundBegin(): void {
    this.roundStatus = State.Begin;
  }

  doRoundLogic(): void {
    if (this.roundStatus === State.Begin) this.roundPrepareStart();
    else if (this.roundStatus === State.Running) this.turn.doTurnLogic();
    else if (this.roundStatus === State.Over) this.roundOver();
  }

  roundPrepareStart(): void {
    this.fightturnnum++;
    // Set before the action runs, so that further calls of doRoundLogic don't start the opening
    // again.
    this.roundStatus = State.Preparing;
    const { scene } = this;
    const type = this.roundData?.shentertype;
    // Anything but INBATTLE_BOTH brings on a single side: the left for INBATTLE_SELF, otherwise
    // the right.
    const sides = type === INBATTLE_BOTH ? [true, false] : [type === INBATTLE_SELF];
    const entries = sides.flatMap((isLeft) => this.enter(isLeft));
    if (type === INBATTLE_BOTH && scene.getRound() === 1)
      entries.push(...sides.map((isLeft) => scene.createCareerAction(isLeft)));
    // Comes after the entries, because the comparison of elements reads the units that enter has
    // just made current.
    const opening = together(...entries, scene.createFightTurnAction(this.fightturnnum), scene.createNatureAction());
    this.node.runAction(
      sequence(
        opening,
        delay(SETTLE),
        call(() => this.prepareOver()),
      ),
    );
  }
  /** The side's unit of this round takes the stage; the heads make room. */
  private enter(isLeft: boolean): Action[] {
    const { scene } = this;
    scene.clearDebufferItems(isLeft);
    scene.factory.hideAllBuffAni(isLeft ? 0 : 1);
    const move = isLeft ? scene.createSelfHeadMoveAction() : scene.createOppoHeadMoveAction();
    const position = (isLeft ? this.roundData?.shinipos : this.roundData?.shpaspos) ?? 0;
    // Places in the report count from one: place 1 is index 0, and a missing place becomes -1.
    const unit = scene.setCurrentHeroInfo(isLeft, position - 1);
    return [move, scene.factory.createHeroRoundStartAction(unit, isLeft) ?? pause()];
  }

  prepareOver(): void {
    const turns = this.roundData?.vpksingle ?? [];
    const next = turns[this.currentStepInRound];
    this.roundStatus = next ? State.Running : State.Over;
    if (!next) return;
    this.turn.setTurnData(next);
    this.turn.turnBegin();
  }
  nextTurn(): void {
    this.currentStepInRound++;
    // With three turns, steps 1 and 2 go on. Step 3 ends the round and falls back to 0, where the
    // next round's prepareOver begins to read.
    const more = this.currentStepInRound < (this.roundData?.vpksingle.length ?? 0);
    if (more) this.scene.setRound(this.scene.getRound() + 1);
    else this.currentStepInRound = 0;
    if (more) this.prepareOver();
    else this.roundStatus = State.Over;
  }
  roundOver(): void {
    const { scene } = this;
    // nextRound has to run before the scores are read: it puts the round just played into
    // lastTimeRoundData.
    if (!this.getComponent<fightmanager>('fightmanager')!.nextRound()) scene.setRound(scene.getRound() + 1);
    const { shiniwinscore = 0, shpaswinscore = 0 } = this.lastTimeRoundData ?? {};
    scene.showWinFlag(shiniwinscore, shpaswinscore);
  }
}
