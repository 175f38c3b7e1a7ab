/*
 * Plays one attack record for a lane and tells the turn when it is through. The turn stores a
 * record and marks it as begun, a later tick starts the factory's animation, the factory's
 * callback ends it, and the tick after that asks the turn for the next record. While the animation
 * plays, ticks do nothing, so a lane can't run ahead of what is seen.
 */
import { getNumberValue } from '../../data/configdata';
import { AO_BEAUTY, AO_BUFF, AO_GENERAL, ATTACK_ACT_SELF, DIRECT_SELF, type TAttackData } from '../../proto';
import { tickedBuff } from '../actions/bufftick';
import type { mutifightscene } from './mutifightscene';
import type { mutifightturn } from './mutifightturn';

const Status = { Idle: -1, Started: 1, Playing: 2, Ended: 3 } as const;

/** Somebody really strikes; a word to oneself doesn't count. */
export const isRealAttack = ({ shinitype, shacttype }: TAttackData): boolean =>
  shinitype === AO_GENERAL && shacttype !== ATTACK_ACT_SELF;

/** Hands a lane's attack record to the factory, and waits until it has been seen. */
export class mutifightattack {
  attackStatus: number = Status.Idle;
  attackData: TAttackData | null = null;
  private iniPos = 0;
  private pasPos = 0;

  constructor(
    private readonly scene: mutifightscene,
    private readonly turn: mutifightturn,
  ) {
    scene.factory.setCallBackFunc(this, this.attackEnd);
  }
  /** Positions count from 1. */
  setAttackData(record: TAttackData, iniPos: number, pasPos: number): void {
    this.attackData = record;
    this.iniPos = iniPos - 1;
    this.pasPos = pasPos - 1;
  }
  attackBegin(): void {
    this.attackStatus = Status.Started;
  }
  getIsMe(which: 0 | 1): boolean {
    // Without a record neither side counts as one's own.
    return (which ? this.attackData?.shpasside : this.attackData?.shiniside) === DIRECT_SELF;
  }
  doAttackLogic(): void {
    if (this.attackStatus === Status.Started) this.doAttack();
    else if (this.attackStatus === Status.Ended) this.turn.nextAttack();
  }
  private doAttack(): void {
    const { scene, attackData: record, iniPos, pasPos } = this;
    // Playing is set before the factory is called, so that a callback coming at once isn't
    // overwritten. With no record the status goes straight to Ended, and the next tick moves on.
    this.attackStatus = record ? Status.Playing : Status.Ended;
    if (!record) return;
    // Positions belong to the sides, not to the roles: with iniPos 0 and pasPos 2, an actor on the
    // right is unit 2 of the right side.
    const unit = (isLeft: boolean) => scene.getFightHero(isLeft, isLeft ? iniPos : pasPos);
    if (isRealAttack(record)) scene.addRound();
    scene.setCurrentHeroInfo(true, iniPos);
    scene.setCurrentHeroInfo(false, pasPos);
    const [actor, target] = [unit(this.getIsMe(0)), unit(this.getIsMe(1))];
    if (isRealAttack(record) || record.shinitype === AO_BEAUTY) scene.shineOn(actor, target);
    scene.factory.createCompleteAttackAction(actor, target, record, this, this.attackEnd, iniPos, pasPos);
  }
  attackEnd(): void {
    if (this.attackData?.shinitype === AO_BUFF) this.countBuff(this.attackData);
    this.attackStatus = Status.Ended;
  }
  private countBuff(record: TAttackData): void {
    const buff = tickedBuff(record);
    // A buff with turns left keeps its animation; it goes only when the count has come down to 0.
    if (!buff || record.shturn > 0) return;
    this.scene.factory.hideBuffAni(getNumberValue('buff', buff, 'buffeff'), this.getIsMe(1), this.iniPos, this.pasPos);
  }
}
