import type { Scenery } from '../art/scenery';
import { getItemCF, getNumberValue, getRowObject, getStringValue, getTips } from '../data/configdata';
import { getNick, getPlatformID } from '../data/datamanager';
import {
  Align,
  type ClickEvent,
  ClipPlayer,
  type Label,
  type Node,
  type RichText,
  type Sprite,
  stage,
  type TouchEvent,
} from '../engine';
import { ask, type Won } from '../net/ask';
import { ParamWrapper_SORP } from '../proto';
import { backdrop } from '../shell/backdrop';
import { postEffect } from '../shell/music';
import { speechScale } from '../shell/navigation';
import { strFormat } from '../shell/numbers';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { resmanager } from '../shell/resmanager';
import { showGetAwardToast } from '../shell/toasts';
import type { spinectrl } from '../shell/widgets/spinectrl';
import { beckon } from './beckon';
import { figureOf } from './storyfigure';

/** Seconds from letter to letter. */
const LETTER = 0.08;
/** From this length on a touch is no tap: the story may come up while somebody is still wiping or dragging. */
const STROKE = 60;
const NARRATION = '#BFB894';
/** Where the words begin on the left, or end on the right; and the middle of their room. */
const WORDS = { edge: 556, y: -14 };
/** Of the veil below the story, and below its own scenery. */
const [DIM, DARK] = [150, 255];
/** Kinds of lines, beside those that a character speaks. */
const Speaker = { Reply: 0, Narrator: -1, Player: 1 } as const;
/** A plot that ends with a question to the player: to fight, or not. */
const SELECT_FIGHT = 4;
const SINGLE_LINE = 1;

/** Lines with something of their own. */
const NAMED_LINE = 10_011_001;
const BLADE_LINE = 10_010_001;
/** The clouds over the campaign's next chapter open after this plot. */
const CLOUD_PLOT = 51;

const JAILER = 20_067;
/** The prologue's two jailers keep at what they do; whoever is bound stays so. */
const LOOPING = [JAILER, 20_068];
const BOUND = 'bind';
const WHIP_BEAT = 0.5;
const SMOKE = ['smoke01', 'smoke02', 'smoke02', 'smoke03'];

/** What is to be told: a plot, or with `type` 1 a single line of somebody. */
export interface Story {
  type?: number;
  plotid?: number;
  /** The campaign level that the plot belongs to; one that was passed before gives no awards. */
  mapid?: number;
  levelid?: number;
  pass?: boolean;
  plottype?: number;
  /** The skip button ends the plot at once. */
  forceskip?: boolean;
  /** The guide that the owner goes on with afterwards. */
  guideid?: number;
  npcid?: number;
  name?: string;
  content?: string;
}
interface StoryOwner extends PanelOwner {
  playCloudUnlockAni?(): void;
  showNewGuiPanel?(guideId: number): void;
}

interface Line {
  role: number;
  name: string;
  text: string;
  left: number;
  middle: number;
  right: number;
  motions: string;
  background: string;
  sound: string;
  award: boolean;
}
type Side = 'a' | 'b';

/** A story between the player and up to three characters on the stage: lines to read, and now and then a choice. */
export class plottalk extends panelbase<StoryOwner> {
  aninode!: Node;
  /** Places of the characters: left, middle, right. */
  posnodes!: Node[];
  leftbtn!: Node;
  rightbtn!: Node;
  skipbtn!: Node;
  leftanswerlab!: Label;
  rightanswerlab!: Label;
  namelab!: Label;
  contentlab!: RichText;
  bottomcontent!: Node;
  aSprite!: Sprite;
  bSprite!: Sprite;
  bg!: Node;
  nexttipsnode!: Node;
  fullblackbg!: Node;
  /** Pictures of the answer buttons: an ordinary one, and one that brings an award. */
  btnFrames: Sprite['picture'][] = [];
  /** Colours of what is written on them. */
  btnInks: string[] = [];
  /** The sceneries that lines ask for by number. */
  bgFrame: (() => Scenery)[] = [];

  protected override readonly appearsWhole = true;
  /** The player wanted to hear no more; what only tells further stories may pass them, too. */
  isSkipped = false;
  private story: Story = {};
  private veil = DIM;
  private target: unknown;
  private callback: ((answer?: number) => void) | undefined;
  private guideid = 0;
  private currentStep = 0;
  private bEnd = false;
  private ended = false;
  private choosing = false;
  private hasAward = false;
  private ownBackground = false;
  private shownScenery = '';
  private bladeShown = false;
  private letters: string[] = [];
  private shownLetters = 0;
  private readonly cast: { id: number; node: Node | null }[] = [0, 1, 2].map(() => ({ id: 0, node: null }));

  override onLoad(): void {
    super.onLoad();
    this.node.listen('touchend', ({ begin, point }: TouchEvent) => {
      if (Math.hypot(point.x - begin.x, point.y - begin.y) < STROKE) this.onTapped();
    });
    beckon(this.nexttipsnode);
  }

  // ---- opening and closing

  override show(father: PanelOwner | null, story: Story = {}, shadow = true): void {
    super.show(father, shadow, true);
    this.veil = shadow ? DIM : 0;
    this.story = story;
    this.bEnd = false;
    this.ended = false;
    this.isSkipped = false;
    this.choosing = false;
    this.ownBackground = false;
    this.fullblackbg.active = false;
    this.aninode.destroyAllChildren();
    this.bg.active = false;
    if (story.type === SINGLE_LINE) return this.showSingleLine(story);
    if (story.guideid) this.guideid = story.guideid;
    const platform = getPlatformID();
    // On these platforms a button of the page around the game covers the corner.
    if (platform >= 3000 && platform <= 3999) this.skipbtn.getComponent(Align)?.set({ top: 100, right: 0 });
    this.skipbtn.active = true;
    this.nextStep(1);
  }
  override onResize(): void {
    for (const part of [this.bottomcontent.parent!, this.skipbtn]) part.scale = speechScale();
  }

  setCallBack(target: unknown, callback: (answer?: number) => void): void {
    this.target = target;
    this.callback = callback;
  }

  /** Keeps one scenery behind the whole plot. */
  showBackGround(scenery: Scenery): void {
    this.ownBackground = true;
    this.setBackground(scenery);
  }
  private setBackground(scenery: Scenery): void {
    this.shownScenery = scenery.key;
    // While it is still being painted, nobody sees what lies below.
    this.blackbg?.addShadow(DARK);
    this.bg.active = true;
    this.bg.getComponent(backdrop)?.setScenery(scenery);
  }

  override hide(): void {
    const owner = this.father;
    super.hide();
    if (this.story.plotid === CLOUD_PLOT && stage.sceneName === 'PveMainScene') owner?.playCloudUnlockAni?.();
    else if (this.guideid) owner?.showNewGuiPanel?.(this.guideid);
  }

  private endPlot(answer?: number): void {
    if (this.ended) return;
    this.ended = true;
    this.callback?.call(this.target, answer);
    // Unless another story has begun here by now.
    if (this.ended) this.hide();
  }

  // ---- steps

  private get key(): number {
    return this.keyOf(this.currentStep);
  }
  private keyOf(step: number): number {
    return 1000 * (this.story.plotid ?? 0) + step;
  }
  private text(column: string, key = this.key): string {
    return getStringValue('plottalk', key, column);
  }
  private link(side: Side, key = this.key): number {
    return getNumberValue('plottalk', key, `${side}_answer`) || 0;
  }
  /** The way that an answer leads; a line with one link has it for both. */
  private way(side: Side, key = this.key): number {
    return this.link(side, key) || this.link(side === 'a' ? 'b' : 'a', key);
  }
  private isFork(key = this.key): boolean {
    return this.link('a', key) > 0 && this.link('b', key) > 0;
  }

  nextStep(step: number): void {
    if (this.bEnd) return this.endPlot();
    // If the next step is missing in the table, the story ends.
    if (!getRowObject('plottalk', this.keyOf(step))) return this.endPlot();
    this.currentStep = step;
    this.bEnd = this.text('c_answer') === '1';
    this.showCurrentLine();
  }
  private showCurrentLine(): void {
    const content = this.text('content');
    this.showLine({
      role: Number(this.text('role')),
      name: this.text('role_name'),
      text: this.key === NAMED_LINE ? strFormat(content, getNick()) : content,
      left: Number(this.text('role_l')),
      middle: Number(this.text('role_m')),
      right: Number(this.text('role_r')),
      motions: this.text('npc_ani'),
      background: this.text('bg'),
      sound: this.text('sound'),
      award: this.text('award') !== '0',
    });
    if (this.key === BLADE_LINE) this.flashBlade();
  }
  private showSingleLine({ npcid = 0, name = '', content = '' }: Story): void {
    this.skipbtn.active = false;
    const silent = { motions: '0', background: '', sound: '', award: false };
    this.showLine({ role: npcid, name, text: content, left: 0, middle: npcid, right: 0, ...silent });
  }

  /** Goes on from the present line. Behind a choice, the line that was the answer itself is passed. */
  private follow(side: Side, passAnswer = false): void {
    const first = this.way(side);
    const step = passAnswer && first ? this.link('a', this.keyOf(first)) : first;
    if (this.bEnd || !step) this.endPlot();
    else this.nextStep(step);
  }

  // ---- a line

  private showLine(line: Line): void {
    this.choosing = false;
    this.stopTyping();
    this.bottomcontent.active = false;
    this.leftbtn.active = false;
    this.rightbtn.active = false;
    this.nexttipsnode.active = true;
    for (const [i, id] of [line.left, line.middle, line.right].entries()) this.putOnStage(i, id);
    // A figure that has just been sent for needs a moment to arrive.
    if (line.motions && line.motions !== '0') this.scheduleOnce(() => this.move(line.motions), 0.05);
    if (!this.ownBackground) this.showNumberedBackground(line.background);
    this.namelab.node.parent!.active = line.role !== Speaker.Reply && this.nameOf(line) !== '';
    this.namelab.text = this.nameOf(line);
    this.hangName(line);
    this.hasAward = line.award;
    const look = line.award ? 1 : 0;
    for (const sprite of [this.aSprite, this.bSprite]) sprite.picture = this.btnFrames[look] ?? sprite.picture;
    for (const { node } of [this.leftanswerlab, this.rightanswerlab]) node.color = this.btnInks[look] ?? node.color;
    this.say(line);
    if (line.sound) postEffect(line.sound);
  }
  private nameOf({ role, name }: Line): string {
    return role === Speaker.Player && !name.trim() ? getTips('myname') : name;
  }
  /** Below whoever speaks: of two, the one on the left is known by his name. */
  private hangName({ role, name, left, right }: Line): void {
    const isOnTheLeft = !left || !right || role === Speaker.Player || name === getItemCF(left)?.sitemname;
    const board = this.namelab.node.parent!;
    board.x = (isOnTheLeft ? -1 : 1) * Math.abs(board.x);
  }
  private showNumberedBackground(number: string): void {
    const scenery = number && this.bgFrame[Math.min(Number(number), this.bgFrame.length - 1)]?.();
    if (!scenery) this.showOwner();
    else if (!this.bg.active || scenery.key !== this.shownScenery) this.setBackground(scenery);
  }
  /** Without a scenery of its own, the story is told before the scene that it began on. */
  private showOwner(): void {
    this.bg.active = false;
    this.blackbg?.addShadow(this.veil);
  }

  private say({ role, text }: Line): void {
    if (role === Speaker.Reply) {
      this.leftanswerlab.text = text;
      this.leftbtn.active = true;
      return;
    }
    this.bottomcontent.active = true;
    this.contentlab.text = role === Speaker.Narrator ? `<color=${NARRATION}>${text}</color>` : text;
    this.placeWords();
    if (role === Speaker.Narrator || text.includes('<color')) return this.offerAnswers();
    this.letters = [...text];
    this.shownLetters = 0;
    this.contentlab.text = '';
    this.schedule(this.type, LETTER);
  }
  /** All of them, below the name of whoever speaks; a narrator's in the middle. */
  private placeWords(): void {
    const { node } = this.contentlab;
    const board = this.namelab.node.parent!;
    const below = board.x < 0 ? -WORDS.edge : WORDS.edge - node.width;
    node.setPosition(board.active ? below : -node.width / 2, WORDS.y + node.height / 2);
  }
  private readonly type = (): void => {
    if (!this.node.inSight) return;
    this.contentlab.text = this.letters.slice(0, ++this.shownLetters).join('');
    if (this.shownLetters >= this.letters.length) this.finishTyping();
  };
  private get typing(): boolean {
    return this.letters.length > 0;
  }
  private stopTyping(): void {
    this.unschedule(this.type);
    this.letters = [];
  }
  private finishTyping(): void {
    if (!this.typing) return;
    this.contentlab.text = this.letters.join('');
    this.stopTyping();
    this.offerAnswers();
  }

  private offerAnswers(): void {
    if (this.story.type === SINGLE_LINE || !this.isFork()) return;
    this.choosing = true;
    for (const [side, button, label] of [
      ['a', this.leftbtn, this.leftanswerlab],
      ['b', this.rightbtn, this.rightanswerlab],
    ] as const) {
      const answer = this.keyOf(this.link(side));
      button.active = Number(this.text('role', answer)) === Speaker.Reply;
      label.text = this.text('content', answer);
    }
    this.nexttipsnode.active = !this.leftbtn.active;
  }

  // ---- the characters

  private putOnStage(index: number, id: number): void {
    const place = this.cast[index];
    if (place.id === id) return;
    place.node?.destroy();
    // The whip is heard for as long as the jailer is on the stage.
    if (place.id === JAILER) this.unschedule(this.whip);
    place.id = id;
    place.node = id ? figureOf(id) : null;
    if (place.node) this.posnodes[index].addChild(place.node);
  }

  /** Smoke rises before them; where it clears, nobody stands any more. */
  vanish(): void {
    resmanager.loadPrefabAsyn('effect/scene/smoke', (prefab) => {
      if (!this.isValid) return;
      const smoke = prefab();
      const player = smoke.getComponent(ClipPlayer)!;
      const [rise, ...others] = SMOKE;
      this.aninode.addChild(smoke);
      player.play(rise);
      player.onFinished = (clip) => {
        if (clip === rise) for (const place of this.cast.keys()) this.putOnStage(place, 0);
        const next = others.shift();
        if (next) player.play(next);
        else smoke.destroy();
      };
    });
  }

  /** Motions are written "id:animation", one after another with "|" between them. */
  private move(motions: string): void {
    for (const entry of motions.split('|')) {
      const [id, animation] = entry.split(':');
      const figure = this.cast.find((place) => place.id === Number(id))?.node?.getComponent<spinectrl>('spinectrl');
      if (!figure) continue;
      if (!LOOPING.includes(Number(id)) && animation !== BOUND) {
        figure.attack(animation);
        continue;
      }
      figure.setPlaySpeed();
      figure.playAnimation(animation, true);
      if (Number(id) !== JAILER) continue;
      this.unschedule(this.whip);
      if (animation !== 'attack01') continue;
      this.schedule(this.whip, figure.getAniDurationTime(animation) || WHIP_BEAT, Number.POSITIVE_INFINITY, WHIP_BEAT);
    }
  }
  private readonly whip = (): void => postEffect('whip', true);

  /** A blade cuts through the dark, once. */
  private flashBlade(): void {
    if (this.bladeShown) return;
    this.bladeShown = true;
    resmanager.loadPrefabAsyn('effect/scene/knife_light', (prefab) => {
      if (!this.isValid) return;
      const blade = prefab();
      const player = blade.getComponent(ClipPlayer);
      this.fullblackbg.addChild(blade);
      this.fullblackbg.active = true;
      player?.play('knife_light');
      this.scheduleOnce(() => {
        this.fullblackbg.active = false;
        blade.destroy();
      }, 0.5);
    });
  }

  // ---- the player

  private onTapped(): void {
    if (this.ended) return;
    if (this.typing) return this.finishTyping();
    if (this.leftbtn.active) return;
    if (this.bEnd && this.story.plottype !== SELECT_FIGHT) return this.endPlot();
    this.scheduleOnce(this.goOn);
  }
  /** The same function each time, so that two taps within a frame count once. */
  private readonly goOn = (): void => {
    if (this.story.type === SINGLE_LINE) this.hide();
    else this.follow('a');
  };

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target === this.leftbtn) this.answer('a');
    else if (event.target === this.rightbtn) this.answer('b');
    else if (event.target === this.skipbtn) this.skip();
  }

  private answer(side: Side): void {
    const choice = side === 'a' ? 0 : 1;
    if (this.bEnd) {
      if (this.story.plottype === SELECT_FIGHT) this.endPlot(choice + 1);
      else if (side === 'a') this.endPlot(0);
      return;
    }
    if (this.choosing) return this.follow(side, true);
    if (this.hasAward && !this.story.pass) return this.reqAward(side, choice);
    if (this.isFork()) this.offerAnswers();
    else this.follow(side);
  }

  private reqAward(side: Side, ichoice: number): void {
    const { mapid = 0, levelid = 0 } = this.story;
    const choice = { imapid: mapid, ilvl: levelid, istepid: this.currentStep, ichoice };
    const toast = ({ vawardlist }: Won) => {
      const award = vawardlist[0];
      if (award) showGetAwardToast(award.iawardid, award.iawardnums);
    };
    // Without an answer from the server the choice stays open.
    const onDone = (isAnswered: boolean) => isAnswered && this.isValid && this.follow(side);
    ask(ParamWrapper_SORP.CMD_GET_PVE_PLOT_AWARD, choice, toast, { onDone });
  }

  /** Runs ahead to the next thing that the player has to decide, or out of the story. */
  private skip(): void {
    this.finishTyping();
    this.isSkipped = true;
    if (this.story.forceskip) {
      this.ended = true;
      return this.hide();
    }
    const from = this.currentStep;
    while (!this.bEnd && !this.isFork()) {
      const step = this.way('a');
      if (!step || !getRowObject('plottalk', this.keyOf(step))) return this.endPlot();
      this.currentStep = step;
      this.bEnd = this.text('c_answer') === '1';
    }
    const isQuestion = this.isFork() || this.story.plottype === SELECT_FIGHT;
    if (!isQuestion || (this.bEnd && this.currentStep === from)) return this.endPlot();
    if (this.currentStep !== from) this.showCurrentLine();
  }
}
