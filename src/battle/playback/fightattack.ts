/*
 * Plays one attack record at a time as a small state machine. attackBegin makes it Preparing, the
 * next doAttackLogic hands the record to the factory and makes it Running, and the factory's
 * callback attackEnd makes it Over. One more doAttackLogic then passes control to fightturn for
 * the next attack. The record has to be set before that first doAttackLogic.
 */
import { getNumberValue } from '../../data/configdata';
import { Component } from '../../engine';
import { AO_BUFF, DIRECT_SELF, type TAttackData } from '../../proto';
import { tickedBuff } from '../actions/bufftick';
import type { fightscene } from './fightscene';
import type { fightturn } from './fightturn';
import { State, type StateValue } from './state';

/** Hands an attack record to the factory, and waits until it has been seen. */
export class fightattack extends Component {
  attackStatus: StateValue = State.Idle;
  attackData: TAttackData | null = null;

  private get scene(): fightscene {
    return this.getComponent<fightscene>('fightscene')!;
  }

  initAttack(): void {
    this.attackStatus = State.Idle;
    this.attackData = null;
    this.scene.factory.setCallBackFunc(this, this.attackEnd);
  }
  setAttackData(record: TAttackData | null): void {
    this.attackData = record;
  }
  attackBegin(): void {
    this.attackStatus = State.Preparing;
  }
  /** Whether the left side acts (0), or is acted upon (1). */
  getIsMe(which: 0 | 1): boolean {
    return (which ? this.attackData?.shpasside : this.attackData?.shiniside) === DIRECT_SELF;
  }

  /**
   * Idle and Running do nothing here, so repeated calls can't start a record twice while it is
   * being shown.
   */
  doAttackLogic(): void {
    if (this.attackStatus === State.Preparing) this.doAttack();
    else if (this.attackStatus === State.Over) this.attackOver();
  }
  doAttack(): void {
    const { scene, attackData: record } = this;
    // Set before the factory is called, so that an attackEnd during that call isn't overwritten
    // with Running. Without a record there is nothing to wait for, and it is Over at once.
    this.attackStatus = record ? State.Running : State.Over;
    if (!record) return;
    const [actor, target] = [scene.getFightHero(this.getIsMe(0)), scene.getFightHero(this.getIsMe(1))];
    scene.light.follow(record, this.getIsMe(0), actor);
    scene.factory.createCompleteAttackAction(actor, target, record, this, this.attackEnd);
  }
  attackEnd(): void {
    // Only records of the kind AO_BUFF count down a buff.
    if (this.attackData?.shinitype === AO_BUFF) this.countBuff(this.attackData);
    this.attackStatus = State.Over;
    this.scene.light.follow(null);
  }
  /** A buff has acted: its icon tells the turns that are left, and its effect goes with the last. */
  private countBuff(record: TAttackData): void {
    const buff = tickedBuff(record);
    if (!buff) return;
    const { iskillid, shturn } = record;
    this.scene.updateBuffItems(this.getIsMe(1), iskillid, buff, shturn);
    // With shturn 2 only the icon is updated; with 0 the effect is hidden as well, on the side
    // acted upon.
    if (shturn <= 0) this.scene.factory.hideBuffAni(getNumberValue('buff', buff, 'buffeff'), this.getIsMe(1));
  }
  attackOver(): void {
    this.getComponent<fightturn>('fightturn')!.nextAttack();
  }
}
