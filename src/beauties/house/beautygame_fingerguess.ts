/*
 * Plays guessing fingers one turn at a time. offerTurn shows the choice or the end for today;
 * guess sends the request, showHands plays the hands and the verdict, pour runs two drinking
 * clips, and showTipsy or praise leads through nextTurn back to offerTurn. The answer brings only
 * the outcome, and her sign is worked out from it to fit the player's. Timers and clip callbacks
 * link the steps, so leaving has to cancel both.
 */
import { womanOf } from '../../art/puppet/women';
import { armPicture, type Gesture, PLAYER } from '../../art/visits';
import { getStringValue } from '../../data/configdata';
import * as countdownmanager from '../../data/countdownmanager';
import { getBeautyDb, getBeautyName, getCurrentEnergy, getProfileDb, mirror } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { getMidNightTimeOfTomorrow, isInToday } from '../../data/times';
import { userEvent } from '../../data/userevent';
import {
  type ClickEvent,
  type ClipPlayer,
  Component,
  type Label,
  type Node,
  type Picture,
  type Sprite,
  type TouchEvent,
} from '../../engine';
import { ask } from '../../net/ask';
import {
  BEAUTY_WINE_CON_DRAW,
  BEAUTY_WINE_DRAW,
  BEAUTY_WINE_FAIL,
  BEAUTY_WINE_WIN,
  ParamWrapper_SORP as cmd,
  RET_BEAUTY_HAS_DRUNK,
  RET_GENERAL_HAS_DRUNK,
  RET_MAX_FAVOR_EXP,
} from '../../proto';
import { resmanager } from '../../shell/resmanager';
import type { simpleani } from '../../shell/widgets/simpleani';
import { spinectrl } from '../../shell/widgets/spinectrl';
import type { beautyhousescene } from './beautyhousescene';
import type { tipsywords } from './tipsywords';

const MIDNIGHT = 'cdTagMidNight';
/**
 * Cups after which she is drunk, as showTipsy and nextTurn see it. refreshData goes by the number
 * of her pips, so the two have to agree.
 */
const HAD_ENOUGH = 3;
/** The last of the panels. */
const ENOUGH = 3;
/** Seconds for each part of a turn. */
const [HANDS, BOARD, TIPSY, PRAISE] = [1.5, 1.5, 2, 1.2];

/** What is drunk after a turn, and whether she is among those who drink. */
const cups: Readonly<Record<number, readonly [first: string, second: string, hers: boolean]>> = {
  [BEAUTY_WINE_DRAW]: ['drink_01', 'drink_02', true],
  [BEAUTY_WINE_WIN]: ['drink_03', 'drink_05', true],
  [BEAUTY_WINE_FAIL]: ['drink_03', 'drink_04', false],
};
/** The same outcome in a row has a code of its own. */
const plain = (outcome: number): number => outcome % BEAUTY_WINE_CON_DRAW;

/** A hand in its sleeve, that shows fist, scissors or cloth after three shakes. */
export interface Hand {
  readonly player: ClipPlayer;
  /**
   * In the order of Gesture: dressHands gives each sprite the picture of its own index.
   */
  readonly signs: readonly Sprite[];
}

/** Guessing fingers over plum juice: whoever loses drinks a cup, and with each of hers she grows fonder. */
export class beautygame_fingerguess extends Component {
  /** The choice, the two hands, the verdict, and the end for today: one at a time. */
  node_Panels!: readonly Node[];
  lblEnough!: Label;
  winBoardBG!: Node;
  failBoardBG!: Node;
  hands!: { readonly beauty: Hand; readonly player: Hand };
  drink!: ClipPlayer;
  nodeTipsyEffect!: Node;
  nodeDrinkAnimation!: Node;
  lblPlayerName!: Label;
  lblBeautyName!: Label;
  playerPips!: readonly Sprite[];
  beautyPips!: readonly Sprite[];
  /** Empty, then the filled pip of each place. */
  playerTipsyFrames!: readonly Picture[];
  beautyTipsyFrames!: readonly Picture[];

  beautyID = 0;
  isNewGuide = false;
  isPlayingDrinkAnim = false;
  /**
   * 0 is fist, 1 scissors, 2 cloth, after the order of the buttons in onBtnClick.
   */
  private gesture: Gesture = 0;
  /**
   * Her favour before the request; praise subtracts it to learn what the turn has added.
   */
  private favorBefore = 0;
  private isSomeoneDrunk = false;
  private onDrunk: (() => void) | null = null;

  private get house(): beautyhousescene | null {
    return this.node.parent?.getComponent<beautyhousescene>('beautyhousescene') ?? null;
  }
  private get maxFavor(): number {
    return Number.parseInt(getStringValue('beautybase', this.beautyID, 'favor'), 10) || 0;
  }
  /** Everybody is sober with the new date. */
  private get wine() {
    // Cups told on an earlier day give undefined, which the readers count as 0.
    return isInToday(mirror.cupsToldAt) ? getProfileDb()?.stdrinkinfo?.mdrink[this.beautyID] : undefined;
  }

  override onLoad(): void {
    const swallow = (event: TouchEvent) => {
      event.stopPropagation();
      // A tap anywhere on the table hurries the drinking.
      if (event.type === 'touchend') this.house?.game.drinkSpeedUp();
    };
    for (const type of ['touchstart', 'touchmove', 'touchend', 'touchcancel'] as const) this.node.listen(type, swallow);
    this.awaitMidnight();
  }
  setDrunkCallback(onDrunk: () => void): void {
    this.onDrunk = onDrunk;
  }

  // ---- how things stand

  refreshData(): void {
    // Cleared before the profile is looked at, so that a missing profile leaves both sober.
    this.isSomeoneDrunk = false;
    const profile = getProfileDb();
    if (!profile) return;
    this.lblPlayerName.text = profile.snick;
    this.lblBeautyName.text = getBeautyName(this.beautyID);
    const [his, hers] = [this.wine?.icurwine ?? 0, this.wine?.icurbeautywine ?? 0];
    const isSheDrunk = hers >= this.beautyPips.length;
    this.isSomeoneDrunk = isSheDrunk || his >= this.playerPips.length;
    // If both have had enough, the text names her.
    this.lblEnough.text = `${isSheDrunk ? getBeautyName(this.beautyID) : '你'}喝迷糊了，今天就猜到这儿，明天再来`;
    const fill = (pips: readonly Sprite[], frames: readonly Picture[], count: number) => {
      // With 2 cups and 3 pips the frames are 1, 2 and 0: two places filled, each with its own
      // picture, and the last one empty.
      for (const [k, pip] of pips.entries()) pip.picture = frames[k < count ? k + 1 : 0];
    };
    fill(this.playerPips, this.playerTipsyFrames, his);
    fill(this.beautyPips, this.beautyTipsyFrames, hers);
    this.dressHands();
  }
  private dressHands(): void {
    const { main, trim } = womanOf(this.beautyID).wardrobe[0].silks;
    const hers = { silk: main, trim, skin: womanOf(this.beautyID).skin };
    for (const [hand, sleeve] of [
      [this.hands.beauty, hers],
      [this.hands.player, PLAYER],
    ] as const)
      for (const [i, sign] of hand.signs.entries()) sign.picture = armPicture(i as Gesture, sleeve);
  }
  /** The next choice, unless one of them has had enough. */
  offerTurn(): void {
    // Comes first, because the choice of panel depends on isSomeoneDrunk, which is set in there.
    this.refreshData();
    this.showPanel(this.isSomeoneDrunk ? ENOUGH : 0);
    const figure = this.house?.beautyicon?.getComponent(spinectrl);
    // She has swayed until midnight.
    if (!this.isSomeoneDrunk && figure?.getPlayingName() === 'drink') figure.idle();
  }
  private showPanel(shown: number): void {
    for (const [i, panel] of this.node_Panels.entries()) panel.active = i === shown;
  }

  // ---- a turn

  onBtnClick(event: ClickEvent): void {
    const { name } = event.target;
    if (name === 'btnClose' || name === 'btnLeave') return this.house?.game.giveUp();
    // The position in this list is the gesture itself and also picks the clip in showHands, so the
    // order must stay. Other names give -1 and do nothing.
    const gesture = ['toggle_Fist', 'toggle_Scissors', 'toggle_Cloth'].indexOf(name);
    if (gesture >= 0) this.guess(gesture as Gesture);
  }
  private guess(gesture: Gesture): void {
    // The turn runs at double speed. praise and onBtnClose set it back, and onDone does so when no
    // turn came of the request.
    this.house?.setSchedulerSpeed(2);
    // Below one point the player is led to the energy after a second; the request goes out all the
    // same.
    if (getCurrentEnergy() < 1) this.scheduleOnce(() => this.house?.onEnergyAdd(), 1);
    this.gesture = gesture;
    this.favorBefore = getBeautyDb(this.beautyID)?.ifavor ?? 0;
    ask(cmd.CMD_DRINK_WITH_BEAUTY, { ibeautyid: this.beautyID }, () => this.showHands(), {
      onFail: ({ shresultid }) => this.onRefused(shresultid),
      onDone: () => {
        // Refused, or never answered: only the cups are hurried.
        if (!this.isPlayingDrinkAnim) this.house?.setSchedulerSpeed(1);
      },
    });
  }
  private onRefused(code: number): void {
    // Only these refusals end the lesson; after another failure the newcomer can simply try again.
    if ([RET_MAX_FAVOR_EXP, RET_BEAUTY_HAS_DRUNK, RET_GENERAL_HAS_DRUNK].includes(code)) this.endGuide();
  }
  /** The lesson leads newcomers on, whoever has had enough. */
  private endGuide(): void {
    if (!this.isNewGuide) return;
    // Cleared before the callback, so that the lesson ends once even if both a refusal and
    // nextTurn come here.
    this.isNewGuide = false;
    this.onDrunk?.();
  }

  private showHands(): void {
    // The player may have left the table before the answer came.
    if (!this.node.active) return this.house?.manageFavor(true);
    const outcome = mirror.cache_FingerGuessResult?.wineResult;
    // Without an outcome the choice stays open for another try.
    if (typeof outcome !== 'number') return;
    const { beauty, player } = this.hands;
    this.winBoardBG.active = plain(outcome) === BEAUTY_WINE_WIN;
    this.failBoardBG.active = plain(outcome) === BEAUTY_WINE_FAIL;
    this.showPanel(1);
    // Her sign follows from the player's: with cloth (2) and an outcome that leaves 1 when divided
    // by 3, (2 + 1) % 3 + 1 is 1, the clip for fist, which cloth beats.
    beauty.player.play(`caiquan_0${((this.gesture + outcome) % 3) + 1}`);
    player.player.play(`caiquan_0${this.gesture + 1}`);
    // Tells onDone that a turn is running, so that it leaves the speed alone.
    this.isPlayingDrinkAnim = true;
    this.scheduleOnce(() => {
      this.showPanel(2);
      this.drink.node.active = true;
    }, HANDS);
    // Counted from the same moment as the timer above: the verdict comes at 1.5 seconds and makes
    // way for the cups at 3.
    this.scheduleOnce(() => {
      this.node_Panels[2].active = false;
      this.pour(outcome);
    }, HANDS + BOARD);
  }
  private pour(outcome: number): void {
    const { drink } = this;
    const [first, second, hers] = cups[plain(outcome)];
    drink.onFinished = () => {
      // The handler is exchanged before the second clip starts; otherwise its end would start that
      // clip over and over.
      drink.onFinished = () => {
        drink.onFinished = null;
        this.isPlayingDrinkAnim = false;
        if (hers) this.showTipsy();
        else this.praise();
      };
      drink.play(second);
    };
    drink.play(first);
  }

  /** The juice goes to her head; after the third cup, for good. */
  private showTipsy(): void {
    this.nodeTipsyEffect.active = true;
    // The answer has already updated the cups, so the one just drunk is included here.
    const isDrunk = this.wine?.icurbeautywine === HAD_ENOUGH;
    if (isDrunk) this.onDrunk?.();
    resmanager.loadPrefabAsyn(`effect/scene/${isDrunk ? 'drink01' : 'red_drink'}`, (prefab) => {
      if (!this.isValid) return;
      const effect = prefab();
      this.nodeDrinkAnimation.addChild(effect);
      effect.getComponent<tipsywords>('tipsywords')?.say(this.beautyID);
      effect.getComponent<simpleani>('simpleani')?.playAni(effect.name);
    });
    // Doesn't wait for the effect to load; the turn goes on after 2 seconds in either case.
    this.scheduleOnce(() => this.praise(), TIPSY);
  }
  private praise(): void {
    this.nodeTipsyEffect.active = this.drink.node.active = false;
    const now = getBeautyDb(this.beautyID)?.ifavor ?? 0;
    const addValue = now - this.favorBefore;
    // A turn that added nothing goes straight to the next one, without the event and its pause.
    if (addValue > 0) {
      const result = mirror.cache_FingerGuessResult;
      postEvent(userEvent.favorRaise, { addValue, curValue: now, maxValue: this.maxFavor, result });
      this.scheduleOnce(() => this.nextTurn(), PRAISE);
    } else this.nextTurn();
    this.house?.setSchedulerSpeed(1);
  }
  private nextTurn(): void {
    this.offerTurn();
    // The player had enough before her: the lesson ends all the same.
    if (this.isSomeoneDrunk && this.wine?.icurbeautywine !== HAD_ENOUGH) this.endGuide();
  }

  onBtnClose(): void {
    // Stops the steps that are still waiting. The drinking clips report through onFinished and not
    // through a timer, so that has to be cleared as well, or an abandoned turn would go on.
    this.unscheduleAll();
    this.drink.onFinished = null;
    this.isPlayingDrinkAnim = false;
    this.nodeTipsyEffect.active = this.drink.node.active = false;
    postEvent(userEvent.refresh, this.beautyID);
    this.house?.exitMiniGameMode_animation();
    this.house?.setSchedulerSpeed(1);
  }

  private awaitMidnight(): void {
    countdownmanager.addCountDown(MIDNIGHT, getMidNightTimeOfTomorrow(), () => {
      if (!this.isValid) return;
      // The end for today gives way to a new choice; a turn in progress keeps its panel and only
      // gets fresh numbers.
      if (this.node_Panels[ENOUGH].active) this.offerTurn();
      else this.refreshData();
      // A countdown serves one midnight, so the next is set here.
      this.awaitMidnight();
    });
  }
}
