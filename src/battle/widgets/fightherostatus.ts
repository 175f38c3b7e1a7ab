/*
 * Fills and moves the life, shield and anger bars over one fighter. initHero sets up his half and
 * initBeauty hers; after that, changes come in through setHpProgress, setCurrentAngry and
 * updateShield. New anger goes to the base class first, then its share of a full bar is read back
 * with getAngryProgress and drives both the bar and the flame.
 */
import { petType } from '../../data/constants';
import { getBeautyPicUrl } from '../../data/datamanager';
import { ClipPlayer, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { type Prefab, resmanager } from '../../shell/resmanager';
import type { progressbar } from '../../shell/widgets/progressbar';
import { angerkeeper } from './anger';
import { elementOf } from './hero';
import { showShield } from './shieldbars';

/** Where the bar of life begins. */
const BAR_START = -86;
const FLAME_Y = -15;

/** Floats over a fighter where all fight at once: his life, shield, element and level, and his beauty with her anger. */
export class fightherostatus extends angerkeeper {
  headroot!: Node;
  beautyhead!: Sprite;
  hpbar!: progressbar;
  angrybar!: progressbar;
  attribute!: Sprite;
  buffnode!: Node;
  lvlbl!: Label;
  shieldBar!: progressbar[];
  /** Burns round the beauty's head while her anger is full. */
  BurningEffect?: Prefab;
  /** The rim round the beauty's head. */
  ring!: Sprite;
  /** Bars of life and rims of the left side, then of the right one. */
  lives: readonly Picture[] = [];
  rings: readonly Picture[] = [];
  fightidx = 0;
  heroid = 0;
  hp = 0;
  maxhp = 0;
  private flame: Node | null = null;

  protected get lamp(): Node {
    return this.beautyhead.node;
  }

  /**
   * The hp given counts as both current and full life, so a fighter who enters with 800 starts at
   * 800 / 800 = 1, a full bar. A monster id matters only on the right side, where elementOf looks
   * for an element of its own.
   */
  initHero(slot: number, generalId: number, hp: number, level: number, isLeft = true, monsterId = 0): void {
    Object.assign(this, { fightidx: slot, heroid: generalId, hp, maxhp: hp });
    this.lvlbl.text = `Lv.${level}`;
    const side = isLeft ? 0 : 1;
    this.hpbar.setBarSpriteFrame(this.lives[side]);
    this.ring.picture = this.rings[side] ?? null;
    this.hpbar.setPercent(hp / this.maxhp);
    this.buffnode.destroyAllChildren();
    const element = elementOf(generalId, isLeft, monsterId);
    this.attribute.picture = resmanager.elementPicture(element);
    for (const bar of this.shieldBar) bar.node.active = false;
  }

  initBeauty(beautyId: number, anger = 0): void {
    const isThere = beautyId > 0;
    this.headroot.active = isThere;
    this.angrybar.node.active = isThere;
    // Without a beauty her head and bar are hidden, and beautyid and angry keep what they held
    // before.
    if (!isThere) return;
    this.beautyid = beautyId;
    this.angry = anger;
    this.angrybar.setPercent(this.getAngryProgress());
    this.updateAngryAni(this.getAngryProgress() >= 1);
    const name = getBeautyPicUrl(beautyId, petType.petHead, 0);
    this.beautyhead.picture = resmanager.picture('beautyhead', name);
  }

  // ---- bars

  setHpProgress(share: number): void {
    // Moves the bar alone; hp and maxhp keep their values from initHero.
    this.hpbar.setPercent(share, true);
  }
  setAngryProgress(share: number): void {
    this.angrybar.setPercent(share, true);
    this.updateAngryAni(share >= 1);
  }
  override setCurrentAngry(angry: number): void {
    super.setCurrentAngry(angry);
    this.setAngryProgress(this.getAngryProgress());
  }
  /**
   * The flame is made once, the first time the share reaches 1, and is afterwards only shown or
   * hidden: 0.8 makes none, 1 lights it, a later 0.2 hides it. Without a BurningEffect nothing
   * burns.
   */
  updateAngryAni(isFull: boolean): void {
    if (isFull && !this.flame && this.BurningEffect) {
      this.flame = this.BurningEffect().setPosition(0, FLAME_Y);
      this.headroot.insertChild(this.flame, 0);
      this.flame.getComponent(ClipPlayer)?.play('property');
    }
    if (this.flame) this.flame.active = isFull;
  }

  updateShield(_isLeft: boolean, maxHp: number, shield: number, animate: boolean, hp: number, _slot?: number): void {
    showShield(this.shieldBar, BAR_START, maxHp, shield, animate, hp);
  }

  // ---- who it belongs to

  getFightIdx(): number {
    return this.fightidx;
  }
  updateBuff(): void {}
  getSkin(): string {
    return '';
  }
}
