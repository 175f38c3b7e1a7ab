import { LAND } from '../../art/lands';
import type { Node, Point } from '../../engine';
import { openPanel } from '../../shell/openpanel';
import type { pvelevelinfopanel } from '../level/pvelevelinfopanel';
import { controls } from '../map/controls';
import { landmap } from '../map/landmap';
import { player } from '../map/player';
import { pvemapcameractrl } from '../map/pvemapcameractrl';
import { rivals } from '../map/rivals';

/** What stands in for the map where the campaign is a list of chapters: nobody walks, and whatever happens, happens on the spot. */

/** Cities have numbers below; what else the map has is reached by other ways. */
const FIRST_SPECIAL = 1000;
const AWAY = { x: 0, y: 9999 };
/** Where the list, the buttons and what is met at the city leave room for people, on phones, too. */
const HOMES = [
  [1015, 300],
  [1085, 262],
  [755, 190],
  [838, 160],
  [918, 190],
] as const;

/** One land at a time: events, boxes and the next level's marker are found at its city. */
export class stillland extends landmap {
  /** The land in the background. */
  ground!: Node;

  override onLoad(): void {}
  override update(): void {
    const { scale } = this.ground;
    this.node.scale = scale;
    this.node.setPosition((-LAND.width / 2) * scale, (-LAND.height / 2) * scale);
  }
  protected override origin(): Point {
    return { x: 0, y: 0 };
  }
  override placeOf(place: number): Point {
    return place < FIRST_SPECIAL ? super.placeOf(1) : AWAY;
  }
  override cityOf(): Point {
    return this.placeOf(1);
  }
  override clampPos(): Point {
    return this.placeOf(1);
  }
  override get arrival(): Point {
    return this.placeOf(1);
  }
  override showOpen(): void {}
  override open(): void {}
  override showLevel(): void {}
  override lightLamp(): void {}
  override showName(): void {}
  override showBeauty(): void {}
}

/** The avatar, whom nobody sees: he is where he is sent to. */
export class homebody extends player {
  override moveToDest(points: readonly Point[] | null, auto: boolean): void {
    if (!auto) super.moveToDest(points && [], auto);
  }
  override stopMove(): void {}
  override doAttackList(): void {}
}

export class stillcamera extends pvemapcameractrl {
  override setPos(): void {}
  override moveOffsetAni(_place: Point, done: () => void): void {
    this.scheduleOnce(done);
  }
  override refollow(done: () => void): void {
    done();
  }
}

/** Levels are entered from their rows, or from the marker over the city. */
export class chaptercontrols extends controls {
  protected override readonly sheets = ['pve/pvelevelinfopanel', 'pve/pvemaintarqpanel'];

  override onLoad(): void {}
  override buildList(): void {}
  override setBeautyCanGetItem(): void {}
  protected override openLevel(): void {
    void openPanel<pvelevelinfopanel>(this.scene, 'pve/pvelevelinfopanel', this.wakeguidetonext);
  }
}

/** Others stand about, each at a place of his own. The bandit has one, too, and fences alone: no dust hides a fight without the avatar. */
export class bystanders extends rivals {
  protected override roadOf(place: number, before?: Point): readonly Point[] {
    const [x, y] = HOMES[place];
    return [before ?? { x, y }];
  }
  protected override spot(): Point {
    return { x: 880, y: 296 };
  }
  protected override createNormalPKAction(): Promise<void> {
    return this.startSkirmish();
  }
}
