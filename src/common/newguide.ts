import type { beauty } from '../beauties/beauty';
import { type Box, PICTURE, type Thing, thingsOn, WORDS } from '../city/clearing';
import { getDataBy1Key, getRowObject } from '../data/configdata';
import { petType } from '../data/constants';
import { getBeautyCharacter, getBeautyDb, getProfileDb } from '../data/datamanager';
import { GXMusic } from '../data/gxmusic';
import {
  belongings,
  fadeTo,
  type Node,
  type Point,
  type RichText,
  type Sprite,
  scaleTo,
  sequence,
  stage,
  type TouchEvent,
} from '../engine';
import { ask } from '../net/ask';
import { ParamWrapper_SORP } from '../proto';
import { postEffect } from '../shell/music';
import { getFitViewInfo, speechScale } from '../shell/navigation';
import { componentAbove } from '../shell/nodes';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { uploadPlayInfo } from '../shell/reports';
import { lowerShield, raiseShield } from '../shell/shield';
import { bestPlace, bestPose, handParts, type Pose } from './guideplaces';

/** She shows new players around. */
const GUIDE_BEAUTY = 30005;
/** Puppets are cut for the battlefield; here she comes close. */
const BEAUTY_SCALE = 0.8 * 2.4;
const TARGET = 120;
const STRIP = { width: 500, height: 130 };
/** A swipe to the left must be longer than this. */
const SWIPE = 120;
const DIM = 1;
/** How dark it gets around the target, of 255; less where somebody is there to be looked at. */
const [DUSK, TWILIGHT] = [255, 90];
/** The hand grows so much when a tap has missed what it points at. */
const BECKON = 1.6;
/** The guide goes on without the server's answer after this time. */
const PATIENCE = 0.5;
/** The market notes the visit itself, once the poster is torn: whoever leaves before comes again. */
const MARKET = 12;
/** Who has seen the end of this inner guide counts as an active player with the channel. */
const REPORTED_GUIDE = 5;
const SIDE_MARGIN = 20;
const HEIGHT_MARGIN = 24;
/** Words float above her hands, or they would cover what she holds. */
const ABOVE_HANDS = 105;
/** The letters of what she says. */
const LETTERS = { size: 21, lineHeight: 30, maxWidth: 380 };
/** Characters that a line of the bubble holds. */
const LINE = 18;
/** How far below the bubble it says how to go on. */
const HINT = 16;
/** The bubble's tail hangs below its paper. */
const TAIL = 18;

/** How much of the stage she takes, from her middle and up to her hair. */
const BODY = { half: 130, top: 200 };
/** Her face and what she holds up, from her middle and from her feet. */
const FACE = { half: 75, from: 470, height: 130 };
/** Her puppet and her lamp, held out to the side to which she looks. */
const HELD = { from: 60, width: 200, foot: 400, height: 150 };
/** Words beside what they are about are better than words on it, and the hand is never below them. */
const [TARGET_WORTH, HAND_WORTH] = [100, 300];
/** Seconds for which she waits to be painted; the hand points meanwhile. */
const PAINTING = 4;
/** Seconds in which a panel has shown everything. */
const COMPLETE = 0.6;

const Marker = { None: 0, Finger: 1, Swipe: 2 } as const;

/** A row of the tables of guides. */
type Step = Readonly<Record<string, string>>;

export interface GuideOptions {
  /** One step of an inner guide, counted from 1; without it the guide's main step is shown. */
  readonly insideStep?: number;
  /** The inner guide that follows a main step, in place of the table's. */
  readonly innerGuide?: number;
}

/** Owners may know better than the table where the thing to touch is now. */
interface GuideOwner extends PanelOwner {
  guideTarget?(guideId: number): Node | null;
  /** The same for a step of an inner guide. */
  insideTarget?(guideId: number, step: number): Node | null;
  /** Where her words stand when the guide beauty is there already, in person. */
  speechPlace?(): Point | null;
}

const point = (text = ''): Point => {
  const [x, y] = text.split('|').map((part) => Number.parseInt(part, 10) || 0);
  return { x, y: y || 0 };
};

const around = ({ x, y }: Point, size = TARGET): Box => ({ x: x - size / 2, y: y - size / 2, width: size, height: size });
const middleOf = ({ x, y, width, height }: Box): Point => ({ x: x + width / 2, y: y + height / 2 });

/** What doesn't fit a line of the bubble breaks near its middle, best where a sentence ends. */
function inLines(words: string): string {
  if (words.length <= LINE) return words;
  const effort = (at: number) => Math.abs(at - words.length / 2) + (words[at - 1] === '，' ? LINE / 4 : 0);
  const [best] = [...words.matchAll(/[，。！？；：](?=.)/g)]
    .map(({ index }) => index + 1)
    .filter((at) => Math.max(at, words.length - at) <= LINE)
    .sort((a, b) => effort(a) - effort(b));
  return best ? `${words.slice(0, best)}\n${words.slice(best)}` : words;
}

/** Leads a new player to one control: everything else is dim, and only a touch there goes on. */
export class newguide extends panelbase<GuideOwner> {
  /** Where the guide beauty stands. */
  posnode!: Node;
  tipbg!: Sprite;
  tiplab!: RichText;
  /** Leaves a light round the target. */
  mask!: Node;
  tochArea!: Node;
  /** Takes the whole screen where nothing special is to be touched, and says so. */
  nomaskclicknode!: Node;
  hint!: Node;
  /** The hand that taps, and the one that swipes. */
  finger!: Node;
  palm!: Node;

  guideid = 0;
  isInside = false;
  insideStep = 0;
  insideGuideId = 0;

  private marker: number = Marker.Finger;
  /** What is to be touched, where the owner knows it: the finger follows it. */
  private target: Node | null = null;
  private swipeFrom: Point | null = null;
  private guide: beauty | null = null;
  /** What it points at, and how the hand lies there. */
  private pointed: Box = { x: 0, y: 0, width: 0, height: 0 };
  private pose: Pose | null = null;
  private isSettled = false;
  /** Panels fade their words in: by then they are there. */
  private completeAt = 0;
  /** Whether she and her words still wait for their pictures; null once they are there. */
  private waits: (() => boolean) | null = null;

  override onLoad(): void {
    super.onLoad();
    this.tochArea.listen('touchstart', ({ point }: TouchEvent) => {
      this.swipeFrom = point;
    });
    // A swipe may end beside the strip, where the touch counts as taken back.
    for (const end of ['touchend', 'touchcancel']) this.tochArea.listen(end, (event: TouchEvent) => this.onTarget(event));
    this.tiplab.node.listen('resize', this.fitTip);
    this.node.listen('touchend', () => this.beckon());
    this.nomaskclicknode.listen('touchend', (event: TouchEvent) => {
      event.stopPropagation();
      if (!this.waits) this.complete();
    });
  }

  override show(father: PanelOwner | null, guideId: number, { insideStep, innerGuide }: GuideOptions = {}): void {
    super.show(father, false, true);
    this.guideid = guideId;
    this.isInside = insideStep !== undefined;
    this.insideStep = insideStep ?? 0;
    const step = this.isInside
      ? getDataBy1Key('insidenewguide', guideId)[this.insideStep - 1]
      : getRowObject('newguide', guideId);
    if (!this.isInside) this.insideGuideId = innerGuide || Number(step?.inside_guideid) || 0;
    // The owner goes on as if the step had been done.
    if (!step || (!this.isInside && !step.sys_id)) this.scheduleOnce(() => this.hide());
    else this.showStep(step);
  }

  private showStep(step: Step): void {
    const speaks = !this.isInside || step.beauty_show !== '0';
    this.marker = this.isInside ? Number(step.finger_show) || Marker.None : Marker.Finger;
    const owner = this.father;
    const here = owner?.speechPlace?.() ?? null;
    this.tipbg.node.active = speaks;
    // Without her words the hint isn't shown: the panel below has one of its own.
    this.hint.active = speaks;
    this.posnode.active = speaks && !here;
    if (speaks && here) this.showTip(step.sys_quote ?? '', { x: here.x, y: here.y - ABOVE_HANDS }, true);
    else if (speaks) {
      this.showBeauty(point(step.beauty_coo));
      this.showTip(step.sys_quote ?? '', point(step.log_pos_coo), step.log_direction === '1');
    }
    this.waits = stage.awaitPictures(PAINTING);
    this.appearPainted();
    this.findTarget();
    this.showMarker(this.targetBox() ?? around(this.placeOf(step)));
  }
  /** No words stand there before their paper; the hand points meanwhile, since the guide takes all taps from now on. */
  private appearPainted(): void {
    const isPainted = !this.waits?.();
    if (isPainted) this.waits = null;
    for (const node of [this.posnode, this.tipbg.node, this.hint]) node.opacity = isPainted ? 255 : 0;
  }

  /** All that it points at answers. */
  private findTarget(): void {
    const { father: owner, guideid, insideStep } = this;
    const target = (this.isInside ? owner?.insideTarget?.(guideid, insideStep) : owner?.guideTarget?.(guideid)) ?? null;
    this.target = target;
    belongings.set(this.tochArea, target ? [target, ...(belongings.get(target) ?? [])] : []);
  }
  private targetBox(): Box | null {
    if (!this.target?.activeInHierarchy) return null;
    const { x, y, width, height } = this.target.worldBox();
    return { ...this.node.toNode({ x, y }), width, height };
  }
  /** Bars are still being laid out when the guide comes up, lists may still be on their way, or are shown anew. */
  override update(): void {
    if (this.bExit) return;
    if (this.waits) this.appearPainted();
    if (this.isInside && !this.target?.activeInHierarchy) this.findTarget();
    const { pointed: last, pose } = this;
    const box = this.targetBox() ?? last;
    const rests = box.x === last.x && box.y === last.y && box.width === last.width && box.height === last.height;
    const isComplete = stage.time >= this.completeAt;
    if (rests && this.isSettled && !isComplete) return;
    this.isSettled = rests;
    if (isComplete) this.completeAt = Number.POSITIVE_INFINITY;
    const [dx, dy] = [middleOf(box).x - middleOf(last).x, middleOf(box).y - middleOf(last).y];
    if (pose) this.pose = { ...pose, x: pose.x + dx, y: pose.y + dy };
    this.pointed = box;
    if (rests) this.arrange();
    this.point();
  }

  /** On screens of another shape the target keeps its distance from an edge. */
  private placeOf(step: Step): Point {
    const at = point(step.fin_coo);
    if (!getFitViewInfo().isneedfit) return at;
    const { width, height } = stage.size;
    const edge = (side: string) => (step[`fin_coo_${side}`]?.trim() ? Number.parseInt(step[`fin_coo_${side}`], 10) : null);
    const [left, right, top, bottom] = ['l', 'r', 't', 'b'].map(edge);
    if (left !== null) at.x = left - width / 2;
    else if (right !== null) at.x = width / 2 - right;
    if (top !== null) at.y = height / 2 - top;
    else if (bottom !== null) at.y = bottom - height / 2;
    return at;
  }

  private showBeauty({ x, y }: Point): void {
    this.posnode.setPosition(x, y);
    // She looks at what she speaks of.
    this.posnode.scaleX = x > 0 ? -1 : 1;
    if (this.guide) return;
    const node = getBeautyCharacter(GUIDE_BEAUTY, petType.petBody);
    this.guide = node?.getComponent<beauty>('beauty') ?? null;
    if (!node || !this.guide) return;
    node.scale = BEAUTY_SCALE;
    this.posnode.addChild(node);
    this.guide.setData(GUIDE_BEAUTY);
    const own = getBeautyDb(GUIDE_BEAUTY);
    if (own) this.guide.setSkin(String(own.shskinid + 1).padStart(2, '0'));
  }

  private showTip(words: string, { x, y }: Point, facesRight: boolean): void {
    const { tipbg, tiplab } = this;
    tiplab.text = inLines(words);
    // The tail points to who speaks; the words stay readable.
    tipbg.node.scaleX = tiplab.node.scaleX = facesRight ? 1 : -1;
    this.tipAt = { x, y: y + ABOVE_HANDS };
    this.fitTip();
  }
  override onResize(): void {
    for (const key of ['size', 'lineHeight', 'maxWidth'] as const) this.tiplab[key] = LETTERS[key] * speechScale();
    this.tiplab.arrange();
  }
  private tipAt: Point = { x: 0, y: 0 };
  /** The bubble grows with its words, away from her, also when their letters arrive late. */
  private readonly fitTip = (): void => {
    const paper = this.tipbg.picture!;
    const { width, height } = this.tiplab.node;
    this.tipbg.node.setSize(
      Math.max(paper.width, width + SIDE_MARGIN * 2),
      Math.max(paper.height, height + HEIGHT_MARGIN + TAIL),
    );
    this.placeTip();
  };

  private showMarker(box: Box): void {
    const { tochArea, mask, marker } = this;
    const isMarked = marker === Marker.Finger || marker === Marker.Swipe;
    this.pointed = box;
    this.isSettled = false;
    this.completeAt = stage.time + COMPLETE;
    mask.stopAllActions();
    mask.opacity = 0;
    this.nomaskclicknode.active = !isMarked;
    this.finger.active = marker === Marker.Finger;
    this.palm.active = marker === Marker.Swipe;
    if (marker === Marker.Swipe) tochArea.setSize(STRIP.width, STRIP.height);
    else tochArea.setSize(isMarked ? TARGET : 0, isMarked ? TARGET : 0);
    if (isMarked) mask.runAction(fadeTo(DIM, this.father?.speechPlace?.() ? TWILIGHT : DUSK));
    this.arrange();
    this.point();
  }
  /** The light, the hand and what is touched keep to the target. */
  private point(): void {
    const { x, y } = middleOf(this.pointed);
    for (const node of [this.tochArea, this.mask, this.palm]) node.setPosition(x, y);
    if (!this.pose) return;
    const { angle, way } = this.pose;
    this.finger.setPosition(this.pose.x, this.pose.y);
    this.finger.scaleX = way * Math.abs(this.finger.scaleX);
    this.finger.angle = way * angle;
  }

  /** What is seen where the target is: on its panel, or on the scene. */
  private things: readonly Thing[] = [];
  /** She, her words and the hand find their places round the target. */
  private arrange(): void {
    const { father, target, node } = this;
    const panel = componentAbove<panelbase>(target, 'panelbase')?.node;
    const seen = panel ? [panel] : (father?.node.children.filter((child) => child !== node) ?? []);
    // Only the target is to be tapped now: the others' buttons are no more than their pictures.
    this.things = thingsOn(seen).map((thing) => ({ ...thing, worth: thing.isRead ? WORDS : PICTURE }));
    const words = this.things.filter(({ isRead }) => isRead);
    this.pose = this.marker === Marker.Finger ? bestPose(this.pointed, words) : null;
    this.makeWay(middleOf(this.pointed));
    this.placeTip();
  }
  /** She goes to the other side when she would stand before what the finger points at, or before the list of chapters. */
  private makeWay({ x, y }: Point): void {
    const { posnode, tipbg, tiplab, marker } = this;
    const hidesTarget = marker === Marker.Finger && Math.abs(posnode.x - x) <= BODY.half && y <= BODY.top;
    const hidesList = marker === Marker.None && posnode.x < 0 && stage.sceneName === 'PveMainTarqScene';
    if (!posnode.active || !(hidesTarget || hidesList)) return;
    for (const node of [posnode, tipbg.node]) {
      node.x *= -1;
      node.scaleX *= -1;
    }
    tiplab.node.scaleX = tipbg.node.scaleX;
    this.tipAt = { ...this.tipAt, x: -this.tipAt.x };
  }
  /** Her words stand beside her, where they cover neither others, nor what they are about, nor herself. */
  private placeTip(): void {
    const { posnode, marker, pose, pointed, tipAt } = this;
    const { node, picture } = this.tipbg;
    const { width, height } = node;
    const things = [...this.things];
    const keepFree = (box: Box, worth: number) => things.push({ ...box, worth, isRead: false });
    if (marker !== Marker.None) keepFree(pointed, TARGET_WORTH);
    if (pose) for (const part of handParts(pose)) keepFree(around(part, part.size), HAND_WORTH);
    if (posnode.active) {
      const { x, y, scaleX: way } = posnode;
      const held = x + (way > 0 ? HELD.from : -HELD.from - HELD.width);
      keepFree({ x: x - FACE.half, y: y + FACE.from, width: 2 * FACE.half, height: FACE.height }, TARGET_WORTH);
      keepFree({ x: held, y: y + HELD.foot, width: HELD.width, height: HELD.height }, TARGET_WORTH);
    }
    // The bubble grows away from her.
    const home = { x: tipAt.x + (node.scaleX * (width - (picture?.width ?? width))) / 2, y: tipAt.y };
    const foot = marker === Marker.None ? 2 * HINT : 0;
    const at = bestPlace({ x: home.x, y: home.y - foot / 2 }, width, height + foot, things);
    node.setPosition(at.x, at.y + foot / 2);
    this.hint.setPosition(at.x, node.y - height / 2 - HINT);
  }

  /** A tap beside the target: the hand shows once more where to touch. */
  private beckon(): void {
    for (const hand of [this.finger, this.palm]) {
      hand.stopAllActions();
      const way = Math.sign(hand.scaleX);
      hand.runAction(sequence(scaleTo(0.12, way * BECKON, BECKON), scaleTo(0.3, way, 1, 'backOut')));
    }
  }

  // ---- the player does it

  private onTarget(event: TouchEvent): void {
    event.stopPropagation();
    const isDone =
      this.marker === Marker.Swipe
        ? this.swipeFrom !== null && this.swipeFrom.x - event.point.x > SWIPE
        : event.type === 'touchend';
    if (isDone) this.complete();
  }
  private complete(): void {
    if (this.bExit) return;
    postEffect(GXMusic.Tap);
    if (!this.isInside && this.guideid === MARKET) this.giveWay();
    else this.reqGuide();
  }

  /** To what the player has begun here; the next step may take a moment. */
  private giveWay(): void {
    if (this.father) raiseShield(this.father.node);
    this.hide();
  }

  /** The number under which the server notes the step. */
  private get record(): number {
    return this.isInside ? 100 * this.guideid + this.insideStep : this.guideid;
  }
  /** Notes the step with the server and closes. */
  reqGuide(): void {
    const isysguideid = this.record;
    // A late answer must not close the step that has followed.
    const close = () => {
      if (!this.bExit && this.record === isysguideid) this.giveWay();
    };
    // What the lesson takes comes with it, and the record's reply can't tell of it. Another scene would not ask any more.
    const look = () => ask(ParamWrapper_SORP.CMD_HEARTBEAT, {}, undefined, { waiting: false, onDone: close });
    ask(ParamWrapper_SORP.CMD_SYS_GUIDE_RECORD, { isysguideid }, undefined, { waiting: false, onDone: look });
    this.scheduleOnce(close, PATIENCE);
  }

  override playActionIn(noAction?: boolean): void {
    super.playActionIn(noAction);
    if (this.father) lowerShield(this.father.node);
  }
  override hide(): void {
    const steps = this.isInside ? getDataBy1Key('insidenewguide', this.guideid).length : 0;
    if (getProfileDb() && steps && this.guideid === REPORTED_GUIDE && this.insideStep === steps) uploadPlayInfo(2);
    super.hide();
  }
}
