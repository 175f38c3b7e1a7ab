import { getStringValue, getTips } from '../../data/configdata';
import { getBeautyDb } from '../../data/datamanager';
import { call, delay, fadeIn, fadeOut, moveBy, type Node, sequence, stage } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import { showToast } from '../../shell/toasts';
import { spinectrl } from '../../shell/widgets/spinectrl';
import type { beautygame_fingerguess } from './beautygame_fingerguess';
import { houseconcern } from './houseconcern';

const GAME = 'beauty/beautygame_fingerguess';
/** She moves into the middle, and the room with her. */
export const OFFSET = 214;
const [FADE, MOVE] = [0.3, 0.5];
/** She has to finish her cup before the guide speaks. */
const SOBER = 3.6;

/** The room makes way for a game of guessing fingers, and comes back after it. */
export class housegame extends houseconcern {
  /** The window and all that is behind it. */
  room!: Node;
  inMiniGameMode = false;
  private isMoving = false;
  private speed = 1;
  gameLayer: beautygame_fingerguess | null = null;

  /** False when she is fond enough of the player already, or a stranger. */
  changeToInteract(): boolean {
    const { house } = this;
    const own = getBeautyDb(house.beautyid);
    if (!own || this.inMiniGameMode) return false;
    const needed = Number.parseInt(getStringValue('beautybase', house.beautyid, 'favor'), 10) || 0;
    // A friend's favour grows anew, but no longer by games.
    if (own.shfavorlvl > 0 || own.ifavor >= needed) {
      showToast(getTips(own.shfavorlvl === 1 ? 'favoralreadymax' : 'favortips'));
      return false;
    }
    house.beginBlock();
    house.talk.enableAutoTalk = false;
    house.talk.clearTalkBoard();
    this.inMiniGameMode = true;
    house.infototal.playActionOut(false);
    if (house.bOut) house.showBeautyList();
    for (const node of this.aside) node.runAction(fadeOut(FADE));
    for (const node of this.moved) node.runAction(sequence(delay(FADE), moveBy(MOVE, -OFFSET, 0, 'sineInOut')));
    this.scheduleOnce(() => this.gotoMiniGameMode(), FADE + MOVE);
    return true;
  }
  private get aside(): Node[] {
    return [this.house.nodeControlLayer, this.house.nodeBeautyList, this.house.arrowbtn];
  }
  private get moved(): Node[] {
    return [this.house.beautynode, this.room];
  }

  private gotoMiniGameMode(): void {
    const prefab = resmanager.loadPrefab(GAME, () => this.isValid && this.gotoMiniGameMode());
    if (!prefab) return;
    if (!this.gameLayer?.isValid) {
      this.gameLayer = prefab().getComponent<beautygame_fingerguess>('beautygame_fingerguess')!;
      this.gameLayer.setDrunkCallback(() => this.beautyStun());
      this.node.addChild(this.gameLayer.node);
    }
    const { gameLayer, house } = this;
    gameLayer.node.active = true;
    gameLayer.beautyID = house.beautyid;
    gameLayer.isNewGuide = house.isNewGuide;
    gameLayer.offerTurn();
    house.endBlock();
  }
  /** The beauty is drunk, and sways. */
  private beautyStun(): void {
    this.house.beautyicon?.getComponent(spinectrl)?.playAnimation('drink', true);
    this.house.touch.distract();
    this.scheduleOnce(() => this.house.guide.goOn(), SOBER);
  }

  /** Ends the game as its cross would. */
  leave(): void {
    this.gameLayer?.onBtnClose();
  }
  /** The player has had enough of it, and with it of the lesson that has led him here. */
  giveUp(): void {
    this.house.guide.giveUp();
    this.leave();
  }
  exitMiniGameMode_animation(): void {
    if (this.isMoving || !this.inMiniGameMode) return;
    this.isMoving = true;
    const { house } = this;
    house.beginBlock();
    if (this.gameLayer) this.gameLayer.node.active = false;
    for (const node of this.moved) node.runAction(moveBy(MOVE, OFFSET, 0, 'sineInOut'));
    for (const node of this.aside) node.runAction(sequence(delay(MOVE), fadeIn(FADE)));
    this.node.runAction(
      sequence(
        delay(FADE + MOVE),
        call(() => {
          house.manageFavor(true);
          house.infototal.playActionIn();
          house.endBlock();
          this.isMoving = this.inMiniGameMode = false;
          house.beautyicon?.getComponent(spinectrl)?.idle();
          house.talk.checkBeautyAutoTalk();
          house.checkBeautyFavorAndShowTouchTip();
        }),
      ),
    );
  }

  // ---- pace

  /** A tap hurries the drinking. */
  drinkSpeedUp(): void {
    if (this.gameLayer?.isValid && this.gameLayer.isPlayingDrinkAnim) this.setSchedulerSpeed(2);
  }
  setSchedulerSpeed(speed: number): void {
    if (speed === this.speed) return;
    this.speed = speed;
    stage.timeScale = speed;
  }
  override onDestroy(): void {
    stage.timeScale = 1;
  }
}
