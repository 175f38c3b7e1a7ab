/*
 * Stages a short play in which a beauty changes her costume behind a curtain, and lets the player
 * touch her. Loading picks who she is and listens for touches; two timers then read the visit's
 * data and build her figure from it. The first lifted touch starts the play, and later ones make
 * her talk. At the end the close button appears and, if the visit asked for it, the result panel
 * with its guide. Closing leads to her house and takes the guide's place along.
 */
import { innerguide, inPanel } from '../../common/innerguide';
import { getStringValue } from '../../data/configdata';
import { petType } from '../../data/constants';
import { getBeautyCharacter, getBeautyName, getBeautyNatureInt, getItemLight } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import {
  type ClickEvent,
  type ClipPlayer,
  call,
  delay,
  fadeIn,
  fadeOut,
  type Label,
  type Node,
  type Point,
  type Sprite,
  sequence,
  type TouchEvent,
} from '../../engine';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { getBeautyTouchFlag } from '../../shell/gates';
import { postEffect } from '../../shell/music';
import { showScene } from '../../shell/navigation';
import { checkIsMove } from '../../shell/nodes';
import { openPanel } from '../../shell/openpanel';
import { resmanager } from '../../shell/resmanager';
import { scenebase } from '../../shell/scenebase';
import { sceneData, shell } from '../../shell/shell';
import type { simpleani } from '../../shell/widgets/simpleani';
import type { spinectrl } from '../../shell/widgets/spinectrl';
import type { talkitem } from '../../shell/widgets/talkitem';
import type { beauty } from '../beauty';
import type { interactresultpanel } from '../gifts/interactresultpanel';

const SOMEBODY = 30005;
const SCALE = 1.6;
/** The small curtain stays below the lintel. */
const STAMP = 0.8;
/** What she puts on for the play. */
const STAGE_COSTUME = '003';
const [HEARTS, HEART_DISTANCE] = [10, 30];
/**
 * A bubble stays 3 seconds before it fades, but a new line is allowed after 1, so a new bubble may
 * replace one still in view.
 */
const TALK = { x: 190, y: 230, stays: 3, rest: 1 } as const;
const RESULT = 'beauty/interactresultpanel';
const EVENING = 5;
const PAUSE = 0.2;

interface Visit {
  /** Her favour has just grown, which is told at the end. */
  readonly showpanel?: boolean;
  readonly indeguideid?: number;
  readonly guideStep?: number;
  readonly skinname?: string;
}

/** A play for the player alone, on a stage in the lake: she changes behind the curtain, bows, and is herself again. */
export class beautylingeringscene extends scenebase {
  override isfitView = false;
  beautypos!: Node;
  namelab!: Label;
  natureicon!: Sprite;
  btnClose!: Node;
  /** The curtain. */
  spineNode!: ClipPlayer;
  /** Covers everything while it is dark. */
  layer!: Node;
  /**
   * Set from outside; makes a fresh bubble for each line she says.
   */
  make!: { talk: () => talkitem };

  beautyid = SOMEBODY;
  showpanel = false;
  indeguideid = 0;
  guideStep = 0;
  beautyskinname = '';
  /**
   * Set by the first lifted touch and not reset, so the play runs once for each visit to the
   * scene.
   */
  private showChuanglian = false;
  private talkend = true;
  private currentTalkItem: Node | null = null;
  private figure: beauty | null = null;
  /**
   * Filled as prefabs arrive and kept for reuse; nextHeart is the index that the next touch looks
   * up.
   */
  private readonly hearts: Node[] = [];
  private nextHeart = 0;
  private lastHeart: Point | null = null;
  private stamp: Node | null = null;

  /**
   * Null until loadInfo has built the figure, so touches before that move nothing on her.
   */
  private get ctrl(): spinectrl | null {
    return this.figure?.getComponent<spinectrl>('spinectrl') ?? null;
  }

  // ---- life

  override onLoad(): void {
    super.onLoad();
    const { enable, type } = shell.SceneData;
    // A missing or non-numeric type becomes NaN or 0, and both fall through to SOMEBODY.
    this.beautyid = (enable && Number(type)) || SOMEBODY;
    this.btnClose.active = false;
    if (getBeautyTouchFlag()) this.addTouchListen();
  }
  override start(): void {
    super.start();
    // The visit has to be read before loadInfo runs, which needs the skin and showpanel; hence 0.2
    // seconds against 0.3.
    this.scheduleOnce(() => this.readVisit(), 0.2);
    this.scheduleOnce(() => this.loadInfo(), 0.3);
  }
  private readVisit(): void {
    const data = sceneData<Visit>();
    if (!data) return;
    this.showpanel = data.showpanel ?? false;
    this.indeguideid = data.indeguideid ?? 0;
    this.guideStep = data.guideStep ?? 0;
    this.beautyskinname = data.skinname ?? '';
  }
  private loadInfo(): void {
    const { beautyid } = this;
    // There may be no figure for her; the name and the nature are filled in all the same.
    const node = getBeautyCharacter(beautyid, petType.petBody);
    this.figure = node?.getComponent<beauty>('beauty') ?? null;
    if (node && this.figure) {
      node.scale = SCALE;
      this.beautypos.addChild(node);
      if (this.beautyskinname) this.figure.setSkin(this.beautyskinname, true);
      this.figure.setData(beautyid);
    }
    this.namelab.text = getBeautyName(beautyid);
    this.namelab.node.color = getItemLight(beautyid);
    const nature = `beautynature${getBeautyNatureInt(beautyid)}`;
    this.natureicon.picture = resmanager.picture('smallicon', nature);
    // Without touches there would be no play, and no way back after it.
    this.btnClose.active = !this.showpanel || !getBeautyTouchFlag();
    // If the player hasn't touched her after 3 seconds, a click guide shows the way;
    // showChangeSkinEff removes it when the play begins.
    this.scheduleOnce(() => {
      if (this.showpanel && !this.showChuanglian) commonprefabmanager.createClickGuide(this.node, 0, 0, 1, true);
    }, 3);
  }

  // ---- touches

  private addTouchListen(): void {
    const on = (kind: string, react: (event: TouchEvent) => void) =>
      this.beautypos.listen(kind, (event: TouchEvent) => {
        event.stopPropagation();
        react(event);
      });
    on('touchmove', ({ isTap, point }) => {
      // While the finger has hardly moved the touch still counts as a tap, and endTouch deals with
      // it.
      if (isTap) return;
      // The first move leaves a heart at once; later ones have to get away from the last heart, so
      // a slow drag doesn't cover her with them.
      if (!this.lastHeart || checkIsMove(HEART_DISTANCE, this.lastHeart, point)) this.showClickEffect(point);
      this.ctrl?.playAni('putoff01', false, true);
    });
    // The finger may have left her before it is lifted.
    for (const kind of ['touchend', 'touchcancel']) on(kind, ({ point }) => this.endTouch(point));
  }
  private endTouch(point: Point): void {
    this.showClickEffect(point);
    this.ctrl?.playAni('putoff03', true);
    if (this.showChuanglian) return this.playBeautyTalk();
    // Set before the play starts, so that a touch during it brings a line of talk and not a second
    // play.
    this.showChuanglian = true;
    this.playBeautyBodyAni();
  }
  /** Ten hearts at most; then the first ones rise again. */
  private showClickEffect(point: Point): void {
    this.lastHeart = point;
    const known = this.hearts[this.nextHeart];
    if (known) {
      // After index 9 comes 0, so a full set is gone through in a circle.
      this.nextHeart = (this.nextHeart + 1) % HEARTS;
      return this.playHeart(known, point);
    }
    resmanager.loadPrefabAsyn('effect/love_01', (prefab) => {
      // A fast drag can start several loads before the first one arrives; those that would exceed
      // ten are dropped here.
      if (!this.isValid || this.hearts.length >= HEARTS) return;
      const heart = prefab();
      this.hearts.push(heart);
      this.node.addChild(heart, 60);
      this.playHeart(heart, point);
    });
  }
  private playHeart(heart: Node, point: Point): void {
    // The touch comes in the coordinates of the stage, while the heart is a child of this node.
    const { x, y } = this.node.toNode(point);
    heart.setPosition(x, y).active = true;
    heart.getComponent<simpleani>('simpleani')?.playAni('love_01');
  }

  private playBeautyTalk(): void {
    const lines = getStringValue('beautybase', this.beautyid, 'talk_id').split('|').filter(Boolean);
    // With three lines a random 0.7 gives floor(2.1) = 2, the last one. With none the index is -1,
    // the line is undefined and she stays silent.
    const line = lines[Math.min(lines.length - 1, Math.floor(Math.random() * lines.length))];
    if (!this.talkend || !line) return;
    postEffect(`beautysound_${getStringValue('beautytalk', line, 'sound')}`);
    this.showTalkBoard(getStringValue('beautytalk', line, 'dialogue'));
    this.talkend = false;
    this.scheduleOnce(() => {
      this.talkend = true;
    }, TALK.rest);
  }
  private showTalkBoard(words: string): void {
    // Only one bubble is up at a time; the old one may already have destroyed itself after its
    // fade, hence the check.
    if (this.currentTalkItem?.isValid) this.currentTalkItem.destroy();
    const bubble = this.make.talk();
    bubble.setData(false, 0, words);
    const { node } = bubble;
    this.currentTalkItem = node;
    this.node.addChild(node.setPosition(TALK.x, TALK.y), 50);
    node.runAction(
      sequence(
        delay(TALK.stays),
        fadeOut(0.3),
        call(() => node.destroy()),
      ),
    );
  }

  // ---- the play

  private playBeautyBodyAni(): void {
    // Remembered before the first change, since afterwards getSkin would give the stage costume.
    const own = this.figure?.getSkin() ?? '01';
    // Makes a step for the sequence below. It runs seconds later, when the figure may be gone, so
    // it checks again.
    const wear = (skin: string) => call(() => this.figure?.isValid && this.figure.setSkin(skin));
    const voice = `beautysound_${getStringValue('beautybase', this.beautyid, 'lvup_sound')}`;
    this.spineNode.play('change');
    this.showChangeSkinEff();
    // The layer carries the whole sequence because its own fades make the dark. Costume at 0.8
    // seconds, curtain at 2.8, voice and seal at 3.3, dark from 5.2, her own skin at 6.2 while
    // nobody sees it, light again at 8.2, and the end at 9.2. Moving her last change out of the
    // dark would show it.
    this.layer.runAction(
      sequence(
        delay(0.8),
        wear(STAGE_COSTUME),
        delay(2),
        call(() => this.spineNode.play('chuanglian')),
        delay(0.5),
        call(() => {
          postEffect(voice);
          this.showChangeSkinEff();
        }),
        delay(0.9),
        fadeIn(1),
        delay(1),
        wear(own),
        delay(1),
        fadeOut(1),
        delay(1),
        call(() => this.endPlay()),
      ),
    );
  }
  /**
   * Called twice in a play: the first call builds the stamp, the second replays the same node.
   */
  private showChangeSkinEff(): void {
    commonprefabmanager.removeClickGuide(this.node);
    resmanager.loadPrefabAsyn('effect/scene/stampred', (prefab) => {
      if (!this.isValid) return;
      if (!this.stamp) {
        this.stamp = prefab();
        this.node.addChild(this.stamp.setPosition(0, 20), 20);
        // This scene has curtains of its own: of the stamp only the seal is shown.
        for (const half of ['left', 'right']) this.stamp.getChild(half)!.active = false;
      }
      this.stamp.scale = STAMP;
      this.stamp.active = true;
      this.stamp.getComponent<simpleani>('simpleani')?.playAni('stampred');
    });
  }
  private endPlay(): void {
    // Shown whatever the visit was, since loadInfo may have hidden it for the time of the play.
    this.btnClose.active = true;
    if (this.showpanel) this.showInteractResultPanel();
  }

  private showInteractResultPanel(): void {
    if (this.currentTalkItem?.isValid) this.currentTalkItem.destroy();
    void openPanel<interactresultpanel>(this, RESULT, this.beautyid);
    // The guide points at a button in the panel just asked for, so it starts a little later. An id
    // of 0 means there is no guide.
    if (this.indeguideid) this.scheduleOnce(() => this.guide.begin(this.indeguideid, this.guideStep), PAUSE);
  }

  // ---- guide

  /** The evening that has begun in her house ends here. */
  readonly guide = new innerguide(this, {
    [EVENING]: [
      {},
      {},
      {
        at: 'interactresultpanel/okbtn',
        // Closes the panel before leaving and hands the number of this guide on to the main scene.
        run: () => {
          inPanel(RESULT, (panel) => panel.hide())(this);
          showScene('MainScene', { type: GuideSceneType.PveOpenLvGuide, data: EVENING }, true);
        },
      },
    ],
  });

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target !== this.btnClose) return;
    const { beautyid: type, indeguideid, guideStep } = this;
    // Spreading 0 adds nothing, so without a guide only showpanel is sent; with guide 5 at step 2
    // both numbers go along.
    const data = { showpanel: false, ...(indeguideid && { indeguideid, guideStep }) };
    showScene('BeautyHouseScene', { type, fromscene: 'BeautyLingeringScene', data }, true);
  }
}
