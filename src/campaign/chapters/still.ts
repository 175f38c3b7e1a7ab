import { CITY, LAND } from '../../art/lands';
import type { Node, Point } from '../../engine';
import { openPanel } from '../../shell/openpanel';
import type { pvelevelinfopanel } from '../level/pvelevelinfopanel';
import { controls } from '../map/controls';
import { landmap } from '../map/landmap';
import { player } from '../map/player';
import { pvemapcameractrl } from '../map/pvemapcameractrl';
import { rivals } from '../map/rivals';

/** What stands in for the map where the campaign is a list of chapters: nobody walks, and whatever happens, happens on the spot. */

const SPOT = { x: CITY[0] - LAND.width / 2, y: LAND.height / 2 - CITY[1] };
/** Cities have numbers below; what else the map has is reached by other ways. */
const FIRST_SPECIAL = 1000;
const AWAY = { x: 0, y: 9999 };

/** One land at a time: events, boxes and the next level's marker are found at its city. */
export class stillland extends landmap {
  /** The land in the background. */
  ground!: Node;

  override onLoad(): void {}
  override update(): void {
    this.node.scale = this.ground.scale;
  }
  override placeOf(place: number): Point {
    return place < FIRST_SPECIAL ? SPOT : AWAY;
  }
  override cityOf(): Point {
    return SPOT;
  }
  override clampPos(): Point {
    return SPOT;
  }
  override get arrival(): Point {
    return SPOT;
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

/** Who has beaten the player can be paid back; otherwise nobody else is about. */
export class alone extends rivals {
  override reqPveRandPlayer(): void {}
  override makePlayerNormalMove(): void {}
  override createNormalPKAction_2(): void {}
}
