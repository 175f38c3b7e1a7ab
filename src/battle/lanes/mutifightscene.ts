/*
 * Provides the common stage for all lanes, and answers the factory when it asks for nodes, places
 * and actions. Most requests name a side and a lane and go on to the matching laneside. Changes of
 * life, shield and anger are returned as actions and take effect only when these run. Where there
 * is nothing to do, a pause is returned, so that callers can chain the result all the same.
 */
import { FightType } from '../../data/constants';
import { type Action, call, delay, type Node, sequence, together } from '../../engine';
import { sceneData } from '../../shell/shell';
import type { BeautyRole, lanehost, Place, Side } from '../actions/host';
import { facing } from '../actions/places';
import { pause, shift } from '../actions/steps';
import { battlestage, type FightRecord } from '../playback/battlestage';
import { fightskipnode } from '../playback/fightskipnode';
import { hero } from '../widgets/hero';
import type { lanelight } from './lanelight';
import type { laneside } from './laneside';
import { mutifightmanager } from './mutifightmanager';
import type { showdown } from './showdown';

/** In these a single foe is a boss. */
const bosses: readonly number[] = [
  FightType.PveLeagueInstance,
  FightType.PveWorldBoss,
  FightType.PveChaseKill,
  FightType.PvpIntruder,
  FightType.PvpIntruderBoss,
  FightType.PveBOSS,
];
/** These fights have scenery of their own only in duels; here they get the common one. */
const onPlainGround: readonly unknown[] = [FightType.PveWarTemple, FightType.PvpHighLadder];
const FRONT = 4;

/** A battle where all stand on the stage from the start, and strike by turns. */
export class mutifightscene extends battlestage<laneside> implements lanehost {
  banner!: showdown;
  light!: lanelight;
  isBossMode = false;

  protected get manager(): mutifightmanager {
    return this.getComponent(mutifightmanager)!;
  }
  /** Of each side. */
  get places(): number {
    return this.left.holders.length;
  }
  override start(): void {
    this.skipnode.getComponent(fightskipnode)!.setMutiMode(true);
    super.start();
  }
  protected override init(): void {
    // The type alone isn't enough: with two or more foes such a fight is shown like any other.
    this.isBossMode = bosses.includes(this.fighttype) && this.report?.vpasgenerals.length === 1;
    // Marked before the base class sets up the stage; shadowFollowAction reads it later, too.
    this.right.isBoss = this.isBossMode;
    super.init();
  }
  override getFightSceneBgIdx(): number {
    return onPlainGround.includes(sceneData<FightRecord>()?.fighttype) ? -1 : super.getFightSceneBgIdx();
  }
  protected createUIMoveIn(): void {
    // Everybody is in place already, so there is no entrance to wait for.
    this.fightstart();
  }
  addRound(): void {
    // The round number counts real blows over all lanes here, as each attack calls this when it
    // strikes.
    this.setRound(this.getRound() + 1);
  }
  override resetFight(): void {
    super.resetFight();
    // Whoever was lit for the last blow before the reset would otherwise keep that light.
    this.light.rest(this.everybody);
  }
  private get everybody(): readonly Node[] {
    return this.sides.flatMap((side) => side.units());
  }
  shineOn(...acting: (Node | null)[]): void {
    this.light.shine(acting, this.everybody);
  }
  override showFightResult(): void {
    // The band switches itself off when it has run to its end; this covers a result that comes
    // earlier.
    this.banner.node.active = false;
    super.showFightResult();
  }
  createBannerIn(names: readonly string[], onDone: () => void): void {
    // The band runs at plain speed, whatever speed the fight has. The fight's own speed is
    // restored before onDone lets the lanes go on.
    this.setPlaySpeed(1);
    this.node.runAction(
      sequence(
        this.banner.play(names),
        call(() => {
          this.setPlaySpeed(this.getSpeedByStauts());
          onDone();
        }),
      ),
    );
  }

  // ---- what the factory asks for

  getFightHeadList(): readonly Node[] {
    return [];
  }
  getFightStatusList(isLeft: Side): readonly Node[] {
    return this.side(isLeft).getStatuses();
  }
  setCurrentHeroInfo(isLeft: Side, index: number): Node | null {
    const unit = this.side(isLeft).units()[index];
    // For an empty place the side keeps its former index.
    if (!unit) return null;
    this.side(isLeft).index = index;
    return unit;
  }
  getPetPos(isLeft: Side, leftLane: number, rightLane: number): Place {
    const { holders } = this.side(isLeft);
    // Each side looks at its own lane number, and a number without a holder falls back to the
    // first one, so there must be at least one. The place lies half the holder's height above its
    // y: y 100 and height 80 give 140.
    const { x, y, height } = holders[isLeft ? leftLane : rightLane] ?? holders[0];
    return { x, y: y + height / 2 };
  }
  resetPetZOrder(isLeft: Side): void {
    // The whole side is raised, not just the one who acts, and the other side is put back to 1 in
    // the same pass.
    for (const side of this.sides) for (const holder of side.holders) holder.zIndex = side.isLeft === isLeft ? FRONT : 1;
  }

  updateShield(isLeft: Side, max: number, shield: number, animate: boolean, hp: number, lane = 0): void {
    this.side(isLeft).statusAt(lane)?.updateShield(isLeft, max, shield, animate, hp, lane);
  }
  createChangeHpAction(node: Node | null, hp: number, isLeft: Side, shield = 0, barOnly = false): Action {
    const unit = node?.getComponent(hero);
    // Here hp is a change and not a total, so only two zeros mean that nothing happens.
    if (!unit || (!hp && !shield)) return pause();
    const side = this.side(isLeft);
    return sequence(
      delay(0.05),
      call(() => {
        // Values are read when the action runs, not when it is built, so several changes queued
        // for one unit add up. The bar comes after changeLife because it shows the life that is
        // left.
        unit.setHudunValue(unit.getHudunValue() + shield);
        side.changeLife(unit, hp);
        const place = side.placeOf(unit.node);
        side.statusAt(place)?.setHpProgress(unit.getCurrentHp() / unit.getMaxHp());
        if (!barOnly) this.factory.showHudunAni(unit.node, isLeft, unit.getHudunValue() > 0, unit, place);
      }),
    );
  }
  createChangeAngryAction(beauty: BeautyRole | null, change: number, isLeft: Side): Action {
    if (!beauty || !change) return pause();
    return sequence(
      delay(0.05),
      call(() => this.side(isLeft).changeAnger(beauty, change)),
    );
  }

  showShadow(isLeft: Side, _beauty: boolean, lane = 0): void {
    this.side(isLeft).showShadow(lane);
  }
  hideShadow(body: hero, isLeft: Side): void {
    const place = this.side(isLeft).placeOf(body.node);
    // A body that stands in no place of this side has neither shadow nor buffs to clear.
    if (place < 0) return;
    this.side(isLeft).hideShadow(place);
    this.factory.hideAllBuffAni(isLeft ? 0 : 1, place);
  }
  shadowFollowAction(isLeft: Side, offset: Place, duration = 0.1, lane = 0): Action {
    // Moves the shadow and the status bar together, so that both stay with a fighter who leaves
    // his place.
    const side = this.side(isLeft);
    const shadow = side.shadows[lane];
    if (!shadow) return pause();
    const moves = [shift(shadow, offset, duration)];
    const status = side.getStatuses()[lane];
    // The status bar hangs in a container that may be mirrored, so its way is mirrored, too.
    if (status && !side.isBoss) moves.push(shift(status, { x: offset.x * facing(isLeft), y: offset.y }, duration));
    return together(...moves);
  }

  // This stage has neither heads nor rows of buffs that could move.
  helpHeadAction = (): Action => pause();
  exchangeHeadMoveAction = (): Action => pause();
  shareHeadAction = (): Action => pause();
  recoverhpHeadAction = (): Action => pause();
  createBuffItem(): void {}
}
