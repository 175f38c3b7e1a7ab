import { getNumberValue } from '../../data/configdata';
import { heroStatus, petType } from '../../data/constants';
import { getRolePicUrl } from '../../data/datamanager';
import { Component, type Node, type Picture, type Sprite } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import type { progressbar } from '../../shell/widgets/progressbar';
import { elementOf } from './hero';

const GREY = '#646464';
const LIT = '#ffffff';
const PURPLE = 4;
const GOLD = 5;
const FORMS = 3;

/** A fighter's small portrait in his side's column: his life, his element, and whether he is still in the fight. */
export class head extends Component {
  /** Lies over the face of the defeated. */
  failtxt?: Node;
  head!: Sprite;
  progressnode!: Node;
  attributebg!: Sprite;
  /** The rim in the colour of his side; the golden one is his who fights now. */
  ring!: Sprite;
  goldring!: Node;
  /** Rim and life of the left side, then of the right one. */
  rings: readonly Picture[] = [];
  lives: readonly Picture[] = [];
  fightidx = 0;
  status: number = heroStatus.Fighting;

  initHeroHead(generalId: number, slot: number, progress: number, qualityLvl = 0, isLeft = true, monsterId = 0): void {
    this.fightidx = slot;
    this.status = heroStatus.Fighting;
    this.head.picture = this.getPetSpriteFrame(generalId, qualityLvl);
    this.wearColours(isLeft);
    const element = elementOf(generalId, isLeft, monsterId);
    this.attributebg.picture = resmanager.elementPicture(element);
    this.attributebg.node.active = true;
    this.showGray(false);
    this.setProgress(progress);
    if (this.failtxt) this.failtxt.active = false;
  }
  private wearColours(isLeft: boolean): void {
    const side = isLeft ? 0 : 1;
    this.ring.picture = this.rings[side] ?? this.ring.picture;
    this.bar?.setBarSpriteFrame(this.lives[side]);
    this.setDirect(isLeft);
  }

  /** The portrait in the form that the quality has earned; below purple there is only one. */
  getPetSpriteFrame(generalId: number, qualityLvl: number): Picture | null {
    const born = getNumberValue('petbase', generalId, 'quality');
    const steps = qualityLvl - born || 0;
    if (born < PURPLE || steps < 1) return this.getPetSpriteFrameByMode(generalId, 1);
    return this.getPetSpriteFrameByMode(generalId, born === GOLD && steps >= GOLD ? 3 : 2);
  }
  getPetSpriteFrameByMode(generalId: number, tier: number): Picture | null {
    const known = tier >= 1 && tier <= FORMS;
    if (!known) console.debug('something error here~~~', `form ${tier} of general ${generalId}`);
    return resmanager.picture('pethead', getRolePicUrl(generalId, petType.petHead), known ? tier - 1 : 0);
  }

  /** Everybody looks towards the middle, where his element hangs, too. */
  setDirect(isLeft: boolean): void {
    const way = isLeft ? 1 : -1;
    this.head.node.scaleX = way * Math.abs(this.head.node.scaleX);
    this.attributebg.node.x = way * Math.abs(this.attributebg.node.x);
  }

  private get bar(): progressbar | null {
    return this.progressnode.getComponent<progressbar>('progressbar');
  }
  /** The one who fights now has his life written large elsewhere. */
  showProgress(show: boolean): void {
    this.progressnode.active = show;
    this.goldring.active = !show && this.status === heroStatus.Fighting;
  }
  setProgress(ratio: number): void {
    this.bar?.setPercent(ratio, true);
    if (ratio <= 0) this.setDied();
    else this.setAlive();
  }

  setAlive(): void {
    this.become(heroStatus.Fighting, false);
    this.showProgress(true);
  }
  setDied(): void {
    this.become(heroStatus.Dead, true);
    this.showProgress(false);
    if (this.failtxt) this.failtxt.active = true;
  }
  setLeave(): void {
    this.become(heroStatus.Leave, true);
    this.goldring.active = false;
  }
  reRoundIn(): void {
    this.status = heroStatus.Fighting;
    this.showGray(false);
  }
  private become(status: number, gray: boolean): void {
    this.status = status;
    this.showGray(gray);
    if (this.failtxt) this.failtxt.active = false;
  }

  isLeave(): boolean {
    return this.status === heroStatus.Leave;
  }
  isDied(): boolean {
    return this.status === heroStatus.Dead;
  }
  getFightIdx(): number {
    return this.fightidx;
  }
  showGray(gray: boolean): void {
    const color = gray ? GREY : LIT;
    this.head.node.color = color;
    this.node.color = color;
    this.ring.node.color = color;
    if (this.attributebg.node.active) this.attributebg.node.color = color;
  }
}
