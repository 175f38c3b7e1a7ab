/*
 * Stages the entrance of a beauty who has just been won. setInfo writes her name and nature,
 * builds her figure out of sight and darkens the screen; when that is done the ink is loaded or
 * reused and poured, and she appears halfway through its clip. Subclasses join in through ground,
 * onNamed and onStanding. canhide decides whether a touch closes the scene; the code here only
 * lowers it, so closing by touch waits until a subclass raises it.
 */
import { petType } from '../../data/constants';
import { getBeautyCharacter, getBeautyName, getBeautyNatureInt, getItemLight } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import {
  ClipPlayer,
  Component,
  call,
  DESIGN,
  delay,
  Figure,
  fadeIn,
  fadeTo,
  type Label,
  type Node,
  type Picture,
  type Sprite,
  scaleTo,
  sequence,
  services,
  stage,
  type TouchEvent,
  together,
} from '../../engine';
import type { blackinkbg } from '../../shell/blackinkbg';
import { getFitViewInfo } from '../../shell/navigation';
import { makeStringVertical } from '../../shell/nodes';
import { resmanager } from '../../shell/resmanager';
import type { beauty } from '../beauty';

const INK = 'effect/inkclearing';
const [VEIL, PATIENCE] = [0.2, 0.6];
/**
 * Seconds before the ink falls, for her own fading in, and for the fading in of her name.
 */
const [FALLS, APPEARS, NAMED] = [0.1, 0.3, 0.6];
const LARGE = 1.2;

/** Ink draws back from paper, and in the light stands she whom the player has just won. */
export abstract class reveal extends Component {
  blackbg!: Node;
  beautybg!: Node;
  beautynode!: Node;
  namebg!: Node;
  namelab!: Label;
  natureicon!: Sprite;
  beautyid = 0;
  protected canhide = false;
  private ink: Node | null = null;
  private figure: beauty | null = null;
  /**
   * The opacity that blackbg had at the first setInfo, which is what the screen darkens to. It is
   * kept because setInfo then sets the node to 0.
   */
  private veil = 0;

  override onLoad(): void {
    const { isneedfit, otherfitscale } = getFitViewInfo();
    if (isneedfit) this.blackbg.scale = otherfitscale;
    // On a low screen she is smaller, so that none of her is cut off.
    this.node.scale = Math.min(1, stage.size.height / DESIGN.height);
    // Touches stop here, so that nothing beneath the veil answers while she is being shown.
    for (const kind of ['touchstart', 'touchmove', 'touchcancel'])
      this.blackbg.listen(kind, (event: TouchEvent) => event.stopPropagation());
    this.blackbg.listen('touchend', (event: TouchEvent) => {
      event.stopPropagation();
      if (this.canhide) this.close();
    });
  }
  protected close(): void {
    // Lowered first, so that a second touch can't close it again and post the event twice.
    this.canhide = false;
    this.node.active = false;
    postEvent(userEvent.gotbeautyhide);
    this.node.destroy();
  }

  setInfo(id: number): void {
    this.beautyid = id;
    this.canhide = false;
    this.setBeautyName();
    this.createFigure();
    // The ground is painted while the screen behind it darkens.
    const ground = this.ground();
    if (ground) void services.prepare([ground]);
    const { blackbg } = this;
    blackbg.stopAllActions();
    // Only the first nonzero opacity is kept; a later call could find the node halfway through its
    // fade and would darken too little.
    this.veil ||= blackbg.opacity;
    blackbg.opacity = 0;
    this.namebg.opacity = 0;
    // Put off until the veil is down and the pause is over, 0.2 + 0.6 = 0.8 seconds after setInfo.
    const appear = call(() => this.withInk((ink) => this.pour(ink)));
    blackbg.runAction(sequence(fadeTo(VEIL, this.veil), delay(PATIENCE), appear));
  }
  setBeautyName(name = ''): void {
    const { beautyid } = this;
    // A name that is passed in is shown as it stands; only the one looked up is turned vertical.
    this.namelab.text = name || makeStringVertical(getBeautyName(beautyid));
    this.namelab.node.color = getItemLight(beautyid);
    const nature = `beautynature${getBeautyNatureInt(beautyid)}`;
    this.natureicon.picture = resmanager.picture('smallicon', nature);
  }
  setSkin(skin: string): void {
    this.figure?.setSkin(skin);
  }
  /** What the ink lays bare; paper unless somebody knows better. */
  protected ground(): Picture | null {
    return null;
  }
  protected get actor(): Figure | null {
    return this.figure?.getComponent(Figure) ?? null;
  }
  private createFigure(): void {
    // The figure is made once; later calls just give it the new id.
    if (!this.figure) {
      const node = getBeautyCharacter(this.beautyid, petType.petBody);
      if (!node) return;
      this.beautynode.addChild(node);
      this.figure = node.getComponent<beauty>('beauty');
    }
    this.beautynode.active = false;
    this.figure?.setData(this.beautyid);
  }

  private withInk(run: (ink: Node) => void): void {
    if (this.ink) return run(this.ink);
    resmanager.loadPrefabAsyn(INK, (prefab) => {
      // The prefab may arrive after the player has closed the scene.
      if (!this.isValid) return;
      this.ink ??= prefab();
      this.beautybg.addChild(this.ink);
      this.ink.opacity = 0;
      const ground = this.ground();
      if (ground) this.ink.getComponent<blackinkbg>('blackinkbg')?.setFrames([ground]);
      run(this.ink);
    });
  }
  private pour(ink: Node): void {
    const player = ink.getComponent(ClipPlayer);
    // With a clip of 2 seconds the ink starts at 0.1, she appears at 1.1 and onStanding runs at
    // 2.1. Without a clip half is 0, and all three follow each other at once.
    const half = (player?.clips[0]?.seconds ?? 0) / 2;
    const pour = call(() => {
      ink.opacity = 255;
      player?.play('blackinkbg');
    });
    const appear = call(() => this.showFigure());
    const speak = call(() => this.onStanding());
    this.node.runAction(sequence(delay(FALLS), pour, delay(half), appear, delay(half), speak));
    // Runs beside the ink, not after it; onNamed is called as this fade begins.
    this.namebg.runAction(fadeTo(NAMED, 255));
    this.onNamed();
  }
  private showFigure(): void {
    const { beautynode } = this;
    beautynode.active = true;
    beautynode.opacity = 0;
    beautynode.scale = LARGE;
    beautynode.runAction(together(fadeIn(APPEARS), scaleTo(APPEARS, 1)));
  }
  /** Her name comes in. */
  protected abstract onNamed(): void;
  /** She is there. */
  protected onStanding(): void {}
}
