import type { Action, Component, Node } from '../../engine';
import type { PanelOwner } from '../../shell/panelbase';
import type { hero } from '../widgets/hero';

/** A side is true for the left one, the player's own. */
export type Side = boolean;

export interface Place {
  readonly x: number;
  readonly y: number;
}

/** Who keeps a general's anger: the beauty behind him (`beautyfight`), or his status bar where all fight at once (`fightherostatus`). */
export interface BeautyRole extends Component {
  getBeautyId(): number;
  getCurrentAngry(): number;
  getMaxAngry(): number;
  setCurrentAngry(angry: number): void;
  getAngryProgress(): number;
  /** Flashes; an action for any node. */
  tintAction(): Action;
  getSkin(): string;
}

/** A small head or a status bar: it belongs to the unit at that place of its side, from 0. */
export interface HeadRole extends Component {
  getFightIdx(): number;
}

/**
 * What the battle's actions need of the scene that they play in.
 * Units are nodes that carry a `hero`. Every answered action may be run by any node: wrap what drives a node of your own in `on(node, action)`.
 * It need not be run at once, and a piece that has nothing to show is a pause of 0.01 s.
 */
export interface fighthost extends PanelOwner {
  /** The unit at a place of the side's list, from 0; without a place the one that fights now. */
  getFightHero(isLeft: Side, index?: number): Node | null;
  getFightHeroList(isLeft: Side): readonly Node[];
  getFightHeroIdx(isLeft: Side): number;
  /** Heads with a `head`; none where all fight at once. */
  getFightHeadList(isLeft: Side): readonly Node[];
  /** Makes a unit the one that fights now. */
  setCurrentHeroInfo(isLeft: Side, index: number): Node | null;

  /** The new values are worked out when the action is built. `headIndex` is a place in the head column, not a unit's. */
  createChangeHpAction(
    unit: Node | null,
    hpChange: number,
    isLeft: Side,
    shieldChange?: number,
    headOnly?: boolean,
    headIndex?: number,
  ): Action;
  createChangeAngryAction(beauty: BeautyRole | null, change: number, isLeft: Side, withoutBar?: boolean): Action;
  updateShield(isLeft: Side, maxHp: number, shield: number, animate: boolean, hp: number, lane?: number): void;

  /** Puts the side's units in front. */
  resetPetZOrder(isLeft: Side): void;
  showShadow(isLeft: Side, beauty: boolean, lane?: number): void;
  /** Moves the side's shadow by the offset, from where it stands when the action is built; 0.1 s when no duration is given. */
  shadowFollowAction(isLeft: Side, offset: Place, duration?: number, lane?: number): Action;

  /** The general who joins an attack: one figure, placed at the side's joint node and still transparent. */
  createJointPet(generalId: number, isLeft: Side): hero | null;
  jointpet: hero | null;
  removeJointAction(isLeft: Side): Action;

  showBlack(zIndex: number): Action;
  hideBlack(): Action;
  createCameraShakeAction(): Action;

  helpHeadAction(isLeft: Side, current: number, helper: number): Action;
  exchangeHeadMoveAction(isLeft: Side, outgoing: number, incoming: number): Action;
  shareHeadAction(isLeft: Side, sharedHp: number): Action;
  recoverhpHeadAction(isLeft: Side, index: number, help?: boolean, revival?: boolean): Action;

  createBuffItem(isLeft: Side, skill: number, buff: number, turns: number, valueKind: number, value: number): void;
  /** The name of a side's beauty battlefield fades in, stays and fades out, a third of the duration each. */
  showEmbattle(isLeft: Side, show: boolean, text: string, duration: number): void;
}

/** The scene `fightscene`: one unit of each side fights. */
export interface duelhost extends fighthost {
  hideShadow(isLeft: Side, beauty?: boolean): void;
}

/** The scene `mutifightscene`: all fight at once, each in a lane of its own. */
export interface lanehost extends fighthost {
  isBossMode: boolean;
  /** Bars with a `fightherostatus`. */
  getFightStatusList(isLeft: Side): readonly Node[];
  /** Where effects on that side's unit of the lane are placed. */
  getPetPos(isLeft: Side, leftLane: number, rightLane: number): Place;
  hideShadow(body: hero, isLeft: Side): void;
}
