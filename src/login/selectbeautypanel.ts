import { getCommConfInt, getTips } from '../data/configdata';
import { Direction } from '../data/constants';
import { getServerTime, setGuideValue } from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import {
  ClipPlayer,
  call,
  fadeIn,
  fadeOut,
  fadeTo,
  type Label,
  moveTo,
  type Node,
  type Point,
  repeat,
  scaleTo,
  sequence,
  stage,
  type TouchEvent,
  together,
} from '../engine';
import { COMMCONF_BEAUTY_UNDRESSING_MAX_STATUS } from '../proto';
import { getBeautyTouchFlag } from '../shell/gates';
import { getDirection, pointMinus } from '../shell/nodes';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { resmanager } from '../shell/resmanager';
import { simpleani } from '../shell/widgets/simpleani';
import type { lastwords } from './lastwords';
import { selectbeautyitem } from './selectbeautyitem';

/** From left to right. */
const BEAUTIES = ['30020', '30022', '30012'];
const MIDDLE = 2;

/** Ticks of wiping until the last dress is there, and the seconds between two. */
const maxInteractProgress = 36;
const TICK = 0.06;
/** A finger that has paused no longer than this still wipes; slow phones tell of it a few times a second. */
const PAUSE = 0.35;
/** Seconds between two movements of hers while she is being wiped. */
const STIR = 3;
/** Height of the pointing hand above the beauty's feet: in front of her sleeves. */
const HINT_HEIGHT = 240;
const HEARTS = 10;
const HEART_DISTANCE = 30;
const ZOOM = 1.13;
const AFTER_CHOICE = 2;

interface Storyteller extends PanelOwner {
  doStepPlotTalk?(step: number): void;
}

/** The first thing a player remembers: one of three faces. Wiping the dust off brings her colours back. */
export class selectbeautypanel extends panelbase<Storyteller> {
  beautypos!: Node[];
  titlelab!: Label;
  /** Tells the player to wipe the dust off. */
  wipelab!: Label;
  lightnode!: Node;
  bgnode!: Node;
  fullblackbg!: Node;
  selectnode!: Node;
  blacknode!: lastwords;
  itemprefab!: { build: (beauty: string) => Node };

  private items: selectbeautyitem[] = [];
  private chosen = 0;
  private skin: number | null = null;
  private beautymaxskin = 0;
  private thresholds: number[] = [];
  private progress = 0;
  private cleaned = 0;
  /** When the finger has last moved over her. */
  private rubbedAt = Number.NEGATIVE_INFINITY;
  private lastStir = 0;
  private ended = false;

  private hint: Node | null = null;
  private stamp: Node | null = null;
  private readonly hearts: Node[] = [];
  private heartCursor = 0;
  private lastHeart: Point | null = null;

  override show(father: PanelOwner | null): void {
    super.show(father, false, true);
  }

  override onLoad(): void {
    super.onLoad();
    this.beautymaxskin = (getCommConfInt(COMMCONF_BEAUTY_UNDRESSING_MAX_STATUS) || 1) - 1;
    this.titlelab.text = getTips('selectbeautytitle');
    this.bgnode.opacity = 0;
    this.fullblackbg.active = false;
    this.lightnode.x = (this.lightnode.width - stage.size.width) / 2;
    // The light is shown only once there is a beauty on whom it can fall.
    this.lightnode.active = false;
    this.lightnode.runAction(repeat(sequence(fadeTo(2, 100), fadeTo(2, 255))));
    this.items = BEAUTIES.slice(0, this.beautypos.length).map((id, i) => {
      const item = this.itemprefab.build(id).getComponent(selectbeautyitem)!;
      this.beautypos[i].addChild(item.node);
      item.setCallBack(this, this.selectOne);
      item.setData(i + 1, id);
      return item;
    });
  }

  private get item(): selectbeautyitem {
    return this.items[this.chosen - 1];
  }

  // ---- the choice

  selectOne(idx: number, confirmed: boolean): void {
    this.chosen = idx;
    if (confirmed) return this.confirm();
    this.beautypos.forEach((node, i) => {
      node.zIndex = i === idx - 1 ? 50 : 0;
    });
    this.lightnode.active = true;
    this.lightnode.x = this.beautypos[idx - 1].x + 75;
    for (const [i, item] of this.items.entries()) item.setActive(i === idx - 1);
  }

  private confirm(): void {
    setGuideValue(WAKE_GUIDE_KEY.GUIDE_BEAUTY_NPC_ID, this.item.getBeautyId());
    for (const item of this.items) item.setFinish();
    this.item.stepOut();
    const { x, y } = this.beautypos[MIDDLE - 1];
    this.bgnode.runAction(fadeIn(1));
    this.titlelab.node.parent!.runAction(fadeOut(1));
    // The middle window comes into the middle of the screen, between the point of a spear and the words below her name.
    this.selectnode.runAction(together(scaleTo(2.5, ZOOM), moveTo(2.5, -x * ZOOM, -18)));
    this.beautypos[this.chosen - 1].runAction(moveTo(2.5, x, y));
    this.lightnode.runAction(moveTo(2.5, x + 75, y));
    if (!getBeautyTouchFlag()) return this.scheduleOnce(this.forceEnd, 1);
    this.scheduleOnce(() => this.startInteraction(), 3);
    this.scheduleOnce(this.forceEnd, 10);
  }
  private readonly forceEnd = (): void => {
    this.skin = Math.max(3, this.beautymaxskin);
    this.cleaned = 1;
    this.item.clean(1);
  };

  // ---- wiping the dust off

  private startInteraction(): void {
    const last = this.beautymaxskin;
    this.skin = 0;
    this.progress = 0;
    this.thresholds = last ? Array.from({ length: last + 1 }, (_, i) => Math.floor((maxInteractProgress * i) / last)) : [];
    this.schedule(this.wipe, TICK);
    this.wipelab.node.runAction(fadeIn(0.5));
    const target = this.item.beautypos;
    target.listen('touchmove', this.onRubbed, this);
    target.listen('touchend', this.onTouchEnd, this);
    resmanager.loadPrefabAsyn('effect/scene/slide', (prefab) => {
      if (!this.isValid || this.hint) return;
      this.hint = prefab();
      this.hint.active = false;
      const effect = this.hint.getComponent(simpleani);
      if (effect) effect.bEndHide = true;
      this.beautypos[this.chosen - 1].addChild(this.hint.setPosition(0, HINT_HEIGHT), 1);
    });
  }

  private get isRubbing(): boolean {
    return stage.time - this.rubbedAt < PAUSE;
  }
  private readonly wipe = (): void => {
    const { isRubbing } = this;
    this.progress = Math.max(0, Math.min(maxInteractProgress, this.progress + (isRubbing ? 1 : -1)));
    // Dust that has been wiped off stays away.
    this.cleaned = Math.max(this.cleaned, this.progress / maxInteractProgress);
    this.item.clean(this.cleaned);
    this.showHint(!isRubbing && (this.skin ?? 0) < this.beautymaxskin);
    const reached = this.thresholds.indexOf(this.progress);
    if (reached > 0 && (this.skin ?? 0) < reached) this.reach(reached);
  };
  private showHint(visible: boolean): void {
    if (!this.hint || this.hint.active === visible) return;
    this.hint.active = visible;
    if (visible) this.hint.getComponent(ClipPlayer)?.play('slide');
  }

  private reach(stageOfDress: number): void {
    this.skin = stageOfDress;
    const dress = `0${String(stageOfDress + 1).padStart(2, '0')}`;
    if (!this.isRubbing) return this.item.wear(dress);
    resmanager.loadPrefabAsyn('effect/scene/stampred', (prefab) => {
      if (!this.isValid) return;
      this.stamp?.destroy();
      this.stamp = prefab();
      this.node.addChild(this.stamp);
      this.stamp.getComponent(ClipPlayer)?.play('stampred');
      this.scheduleOnce(() => this.item.wear(dress), 0.7);
    });
  }

  private onRubbed(event: TouchEvent): void {
    event.stopPropagation();
    if (event.isTap) return;
    this.rubbedAt = stage.time;
    const far = !this.lastHeart || getDirection(pointMinus(event.point, this.lastHeart), HEART_DISTANCE) !== Direction.None;
    if (far) this.showHeart(event.point);
    const now = getServerTime();
    if (now - this.lastStir <= STIR) return;
    this.lastStir = now;
    this.item.ctrl?.playAni('putoff01', false, true);
  }
  private onTouchEnd(event: TouchEvent): void {
    event.stopPropagation();
    if (!event.isTap) return;
    this.showHeart(event.point);
    this.item.react(event);
  }

  /** Shows a heart under the finger. There are ten at most; after that the oldest is used again. */
  private showHeart(point: Point): void {
    this.lastHeart = point;
    const known = this.hearts[this.heartCursor];
    if (known) {
      this.heartCursor = (this.heartCursor + 1) % HEARTS;
      return this.playHeart(known, point);
    }
    resmanager.loadPrefabAsyn('effect/love_01', (prefab) => {
      if (!this.isValid) return;
      const heart = prefab();
      this.hearts.push(heart);
      this.playHeart(heart, point);
    });
  }
  private playHeart(heart: Node, point: Point): void {
    if (heart.parent !== this.node) this.node.addChild(heart, 60);
    const { x, y } = this.node.toNode(point);
    heart.setPosition(x, y);
    heart.active = true;
    heart.getComponent(ClipPlayer)?.play('love_01');
  }

  // ---- the end

  override update(): void {
    if (this.ended || this.skin === null || this.skin < this.beautymaxskin) return;
    this.ended = true;
    this.wipelab.node.stopAllActions();
    this.wipelab.node.opacity = 0;
    this.unschedule(this.forceEnd);
    this.scheduleOnce(() => {
      for (const item of this.items) if (item !== this.item) item.node.opacity = 0;
      this.fullblackbg.active = true;
      this.fullblackbg.opacity = 0;
      this.fullblackbg.runAction(fadeIn(3));
      this.scheduleOnce(() => this.father?.doStepPlotTalk?.(AFTER_CHOICE), 1);
    }, 1);
  }

  /** The story has been told: what remains of the dream. */
  afterSelect(): void {
    this.unschedule(this.wipe);
    this.selectnode.active = false;
    const close = call(() => {
      for (const item of this.items) item.node.opacity = 0;
      this.hide(true);
    });
    this.blacknode.show(() => this.node.runAction(sequence(fadeOut(1), close)));
  }
}
