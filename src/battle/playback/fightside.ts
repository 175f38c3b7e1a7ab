/*
 * Holds what belongs to one side of a duel and keeps its display in step with its units. build
 * makes the figures and heads from the profiles and ends in restore, which sets everybody to his
 * starting values. During the fight, setCurrent chooses who is on stage, and changeHp and
 * changeAngry build the actions that alter a unit and then its bars. The index set by setCurrent
 * decides whose anger the great bar shows. clear empties the stage but keeps the units, so that
 * restore can bring them back.
 */
import type { careerclassboard } from '../../career/careerclassboard';
import { petType } from '../../data/constants';
import { getBeautyCharacter, getLvString, getPetCharacter, getPetName } from '../../data/datamanager';
import { type Action, type Component, call, delay, type Label, type Node, type Point, Sprite, sequence } from '../../engine';
import type { TPkUserProfile } from '../../proto';
import type { Prefab } from '../../shell/resmanager';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { BeautyRole } from '../actions/host';
import { pause } from '../actions/steps';
import { beautyfight } from '../widgets/beautyfight';
import { head } from '../widgets/head';
import { hero } from '../widgets/hero';
import type { naturetype } from '../widgets/naturetype';
import { showShield } from '../widgets/shieldbars';
import type { headcolumn } from './headcolumn';
import { type IconRow, stageside } from './stageside';

/** Where the shield over the great bar of life begins. */
const BAR_START = -203;
/**
 * More wins than this light no further flag.
 */
const WIN_FLAGS = 3;
/** Seconds for which fresh losses stay in the bar. */
const LOSS_SEEN = 0.4;
/** Fighters are a little larger than everybody else. */
const SIZE = 1.16;

/** One side of a duel: its units and their beauties, its heads, bars and icons. It sits on the node that holds the units. */
export class fightside extends stageside {
  column!: headcolumn;
  beautynode!: Node;
  shadow!: Node;
  beautyshadow!: Node;
  vName!: Label;
  vPower!: Label;
  vLevel!: Label;
  vNature!: naturetype;
  vNatureUp!: Node;
  vHpBar!: progressbar;
  /** Beneath the life: what the last blow has taken. */
  vLossBar!: progressbar;
  vShieldBar!: progressbar[];
  vAngerBar!: progressbar;
  vAngerVal!: Label;
  vAngerFull!: Node;
  winflags!: Node;
  careerboard!: careerclassboard;
  bufficons!: IconRow;
  headPrefab!: Prefab;

  /**
   * Share of life that the great bar shows, from 0 to 1; forgetLoss brings the loss bar down to
   * it.
   */
  private shownLife = 1;
  /**
   * Where the shadow lies at the start; actions move it away and hideShadows needs the way back.
   */
  private shadowPlace: Point = { x: 0, y: 0 };

  override onLoad(): void {
    this.shadowPlace = { x: this.shadow.x, y: this.shadow.y };
    // Lets the column look up the unit that belongs to a head without knowing the side itself.
    this.column.unitAt = (index) => this.heroAt(index);
  }
  override onDestroy(): void {
    super.onDestroy();
    const { node } = this.careerboard;
    // A board that hangs on the stage goes with its parent. One that has not been hung up, or that
    // clear has taken off, belongs to nobody and has to be destroyed here.
    if (node.isValid && !node.parent) node.destroy();
  }

  // ---- units

  build(profiles: readonly TPkUserProfile[]): void {
    profiles.forEach((profile, i) => {
      const unit = getPetCharacter(profile.igeneralid, petType.petFightBody);
      if (!unit) return;
      this.node.addChild(unit);
      this.fighters[i] = unit;
      const face = this.headPrefab();
      this.column.add(face);
      if (profile.ibeautyid) this.addBeauty(unit, profile);
    });
    // The same values are set for a new side and for a replay; false marks the first time.
    this.restore(profiles, false);
  }
  private addBeauty(unit: Node, { ibeautyid, shbeautyshape, shiniangry }: TPkUserProfile): void {
    const figure = getBeautyCharacter(ibeautyid, petType.petFightBody);
    const role = figure?.getComponent(beautyfight);
    // Without a figure the unit simply fights without a beauty, and getBeauty users such as
    // setCurrent allow for that.
    if (!figure || !role) return;
    this.beautynode.addChild(figure);
    // Shapes count from 0 and skins from 01: shape 0 wears '01' and shape 9 wears '10'.
    role.setSkin(String(shbeautyshape + 1).padStart(2, '0'));
    role.setData(ibeautyid, shiniangry);
    // From here on the beauty is reached through her unit, by restore, setCurrent and changeAngry
    // alike.
    unit.getComponent(hero)!.setBeauty(role);
  }

  /** Everybody as he enters the fight, whatever has happened since. */
  restore(profiles: readonly TPkUserProfile[], keepBodies = true): void {
    this.index = 0;
    profiles.forEach((profile, i) => {
      const unit = this.heroAt(i);
      if (!unit) return;
      // clear takes units off the node, so a returning one has to be added again.
      if (!unit.node.parent) this.node.addChild(unit.node);
      unit.node.setPosition(0, 0);
      unit.node.scale = SIZE;
      unit.node.color = '#ffffff';
      unit.node.opacity = 255;
      // Everybody starts hidden. setCurrent hides the others but doesn't show the chosen one; that
      // is left to the action that fightround builds with his node.
      unit.node.active = false;
      const { igeneralid, ihp, iscore, shqualitylvl, shlvl, imonsterid, shskinid, smonstername } = profile;
      unit.initHero(i, igeneralid, ihp, iscore, shqualitylvl, shlvl, this.isLeft, imonsterid, keepBodies, shskinid);
      unit.setName(smonstername);
      const beauty = unit.getBeauty<beautyfight>();
      if (beauty) {
        if (!beauty.node.parent) this.beautynode.addChild(beauty.node);
        beauty.setData(profile.ibeautyid, profile.shiniangry, keepBodies);
        beauty.node.active = false;
      }
      const face = this.column.all()[i];
      // Heads may have moved up or changed places during the fight, so each goes back to the slot
      // of its index.
      this.column.place(face, i);
      face.getComponent(head)?.initHeroHead(igeneralid, i, 1, shqualitylvl, this.isLeft, imonsterid);
      face.getComponent(head)?.showProgress(i > 0);
    });
    this.present(this.heroAt(0));
  }
  /** On the plate below the bars. */
  private present(unit: hero | null): void {
    if (!unit) return;
    // A name of his own comes first; if it is empty, the name that belongs to the hero's id is
    // shown.
    this.vName.text = unit.getName() || getPetName(unit.getHeroId());
    this.vPower.text = String(unit.getPower());
    this.vLevel.text = `${getLvString(true)}${unit.getLevel()}`;
    this.vNature.setNatureType(unit.getType());
  }
  clear(): void {
    this.careerboard.node.removeFromParent();
    // Units leave the node before its children are destroyed. In the other order they would be
    // destroyed too, and restore would have nobody to put back.
    for (const unit of this.fighters) unit.removeFromParent();
    this.node.destroyAllChildren();
    // Goes through a copy, because removing a child changes the list that is being walked.
    for (const node of [this.beautynode, this.jointnode]) for (const child of node.children.slice()) child.removeFromParent();
    this.clearIcons(this.bufficons);
  }
  /** Steps on: the others and their beauties leave the stage to him. */
  setCurrent(index: number): Node | null {
    const unit = this.heroAt(index);
    // An index without a unit changes nothing, so the side stays as it was.
    if (!unit) return null;
    this.index = index;
    this.vNatureUp.active = false;
    for (const [i, other] of this.fighters.entries()) {
      if (i === index) continue;
      other.active = false;
      other.getComponent(hero)?.showBeauty(false);
    }
    unit.node.setPosition(0, 0);
    // A unit that isn't found in the column has a negative slot, which becomes the first one.
    const slot = Math.max(0, this.column.slotOf(index));
    this.updateHp(unit.getMaxHp(), unit.getCurrentHp(), true, slot);
    // The bar of recent losses still shows those of the fighter before him.
    this.vLossBar.setPercent(0);
    this.updateShield(unit.getMaxHp(), unit.getHudunValue(), false, unit.getCurrentHp());
    this.present(unit);
    this.updateAngry(unit.getBeauty<beautyfight>()?.getAngryProgress() ?? 0, false);
    return unit.node;
  }

  // ---- life, shield and anger

  updateHp(max: number, current: number, animate: boolean, slot = 0): void {
    this.vHpBar.setMaxAndCurrent(max, current, animate);
    // A unit without a maximum counts as empty, which avoids dividing by zero.
    this.shownLife = max ? current / max : 0;
    this.updateHeadHp(slot, this.shownLife);
    // The life falls at once and the loss bar follows 0.4 seconds later. From 100 to 70 of 100,
    // the strip between 0.7 and 1 shows the blow for that time.
    this.scheduleOnce(this.forgetLoss, LOSS_SEEN);
  }
  /**
   * Reads shownLife when it runs and not when it is scheduled, so after two quick blows the bar
   * goes to the latest value.
   */
  private readonly forgetLoss = (): void => this.vLossBar.setPercent(this.shownLife, true);
  updateHeadHp(slot: number, ratio: number): void {
    this.column.setProgress(slot, ratio);
  }
  updateShield(max: number, shield: number, animate: boolean, hp: number): void {
    showShield(this.vShieldBar, BAR_START, max, shield, animate, hp);
  }
  updateAngry(ratio: number, animate: boolean): void {
    // The label may pass 100 while the bar stops at full: a ratio of 1.2 reads 120. Rounding also
    // lights the full sign a little early, as 0.996 already gives 100.
    const value = Math.round(100 * ratio);
    this.vAngerBar.setPercent(Math.min(1, ratio), animate);
    this.vAngerVal.text = String(value);
    this.vAngerFull.active = value >= 100;
  }
  /** The new values are those of the moment at which the action is built. */
  changeHp(unit: hero, hp: number, shield: number, headOnly: boolean, slot: number | undefined, told: () => void): Action {
    // Life stops at 0: 30 left and a change of -50 gives 0 and not -20. An action should be built
    // after the one before it has run, because it sets finished values and would undo a change
    // made in between.
    const [newHp, newShield] = [Math.max(0, unit.getCurrentHp() + hp), unit.getHudunValue() + shield];
    return sequence(
      delay(0.05),
      call(() => {
        // The unit gets its values before the bars do, since told asks the unit itself for its
        // shield.
        unit.setHudunValue(newShield);
        unit.setCurrentHp(newHp);
        // For a unit that isn't the one on the great bar: his head alone shows the new life, and
        // bars and shield effect are left out. Without a slot only his values change.
        if (headOnly) {
          if (slot !== undefined) this.updateHeadHp(slot, newHp / unit.getMaxHp());
          return;
        }
        this.updateHp(unit.getMaxHp(), newHp, true, slot);
        this.updateShield(unit.getMaxHp(), newShield, true, newHp);
        told();
      }),
    );
  }
  changeAngry(beauty: BeautyRole | null, change: number, withoutBar = false): Action {
    if (!beauty || !change) return pause();
    return sequence(
      delay(0.05),
      call(() => {
        // Unlike changeHp, this adds to the anger at the moment it runs, so several changes built
        // together add up. It doesn't fall below 0.
        beauty.setCurrentAngry(Math.max(0, beauty.getCurrentAngry() + change));
        // The bar belongs to the one who fights now, not to an ally who has stepped in for him.
        if (!withoutBar && beauty === this.heroAt(this.index)?.getBeauty<Component & BeautyRole>())
          this.updateAngry(beauty.getAngryProgress(), true);
      }),
    );
  }

  // ---- shadows, flags and names

  showShadow(beauty: boolean): void {
    this.shadow.active = true;
    // False leaves the beauty's shadow as it is; hideShadows is what turns it off.
    if (beauty) this.beautyshadow.active = true;
  }
  hideShadows(): void {
    this.shadow.active = false;
    // shadowFollowAction may have carried it away with the unit, and the next fighter needs it at
    // its old place.
    this.shadow.setPosition(this.shadowPlace.x, this.shadowPlace.y);
    this.beautyshadow.active = false;
  }
  showWins(count: number, lit: Sprite['picture'], dark: Sprite['picture']): void {
    this.winflags.children.forEach((node, i) => {
      // With a count of 2 the first two flags are lit and the others dark; 0 puts out all of them.
      node.getComponent(Sprite)!.picture = i < Math.min(count, WIN_FLAGS) ? lit : dark;
    });
  }
}
