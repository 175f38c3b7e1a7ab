import { CITY, closedLand, LAND, lampPicture, lampsOf, landOnMap } from '../../art/lands';
import { getLocalUserData, saveLocalUserData } from '../../data/localrecords';
import {
  Component,
  call,
  fadeOut,
  moveBy,
  Node,
  type Point,
  Sprite,
  scaleTo,
  sequence,
  services,
  stage,
  together,
} from '../../engine';
import type { Prefab } from '../../shell/resmanager';
import type { beautycangetitem } from './beautycangetitem';
import { BESIDE_CITY, landNow } from './places';
import type { pvebuilding } from './pvebuilding';

/** The journey runs like a curl: from the south-east round the seven lands, and ends in the middle. Rows from the south. */
const GRID = [
  [4, 3, 2, 1],
  [5, 12, 11, 10],
  [6, 7, 8, 9],
];
const LANDS = 12;
/** The camera never shows the first units. */
const LEFT = 80;
/** Places that are no cities, in the third land. */
const SPECIAL: Readonly<Record<number, readonly [x: number, y: number]>> = {
  1000: [640, 430],
  1001: [250, 440],
  1002: [1000, 440],
};
const SPECIAL_LAND = 3;
const ARRIVAL = [1185, 460] as const;
/** Events keep away from the edges of the map. */
const FIELD = { right: 4480, bottom: 360, top: 1800 };
const BOARD = -80;
/** The name of the puppets' town hangs in its gate. */
const IN_GATE = { place: 1001, x: -24, y: 58 };
const BEAUTY = { scale: 0.6, y: 130 };
/** From there the beauty floats above the marker of the next level, and a boss keeps his horns. */
const TITLE = -40;
const PART = { seconds: 1.2, way: 760 };
/** The light in which the lands lie: as each was painted, in the evening, by night, and on an old scroll. */
const LIGHTS = ['#FFFFFF', '#FFCFA6', '#A2AEEC', '#E4CC9C'];
/** Lands this near to the screen are painted. */
const AHEAD = 160;

/** The lands in one great picture, with their cities, lamps and clouds. Places are counted from its lower left corner. */
export class landmap extends Component {
  make!: { board: Prefab; beauty: Prefab };
  /** Where a finger means the lamp of the next level. */
  nextlamp?: Node;
  private readonly lands = new Map<number, Node>();
  private readonly lamps = new Map<number, readonly Sprite[]>();
  private readonly names = new Map<number, Node>();
  private openLands = 0;
  private light = 0;

  protected origin(chapter: number): Point {
    const row = GRID.findIndex((lands) => lands.includes(chapter));
    const column = GRID[Math.max(0, row)].indexOf(chapter);
    return { x: LEFT + Math.max(0, column) * LAND.width, y: Math.max(0, row) * LAND.height };
  }
  private at(chapter: number, [x, y]: readonly [number, number]): Point {
    const { x: left, y: bottom } = this.origin(chapter);
    return { x: left + x, y: bottom + LAND.height - y };
  }
  /** A city, or one of the places that are none. */
  placeOf(place: number): Point {
    const special = SPECIAL[place];
    return special ? this.at(SPECIAL_LAND, special) : this.at(Math.min(LANDS, Math.max(1, place)), CITY);
  }
  /** Where the avatar stands beside a city. */
  cityOf(chapter: number): Point {
    const { x, y } = this.placeOf(chapter);
    return { x: x + BESIDE_CITY.x, y: y + BESIDE_CITY.y };
  }
  /** Where the player sets foot on the map for the first time. */
  get arrival(): Point {
    return this.at(1, ARRIVAL);
  }
  /** The nearest place where an event can take place. */
  clampPos({ x, y }: Point): Point {
    return { x: Math.min(FIELD.right, Math.max(0, x)), y: Math.min(FIELD.top, Math.max(FIELD.bottom, y)) };
  }
  /** The ten lamps of a land: whoever strolls there keeps to the road. */
  strollOf(chapter: number): Point[] {
    return lampsOf(Math.min(LANDS, Math.max(1, chapter))).map((lamp) => this.at(chapter, lamp));
  }

  // ---- what is open

  override onLoad(): void {
    for (let chapter = 1; chapter <= LANDS; chapter++) {
      const { x, y } = this.origin(chapter);
      const land = new Node(`map${chapter}`).setSize(LAND.width, LAND.height).setAnchor(0, 0).setPosition(x, y);
      land.addComponent(Sprite);
      this.node.addChild(land, -10);
      this.lands.set(chapter, land);
    }
    this.light = Number(getLocalUserData('mapcolor')) || 0;
    this.showLight();
  }
  /** Each time the next light; the player finds it so when he comes back. */
  changeMapColor(): void {
    this.light = (this.light + 1) % LIGHTS.length;
    saveLocalUserData('mapcolor', this.light);
    this.showLight();
  }
  private showLight(): void {
    const ground = this.node.children.filter(({ name }) => /^(map|seam)/.test(name));
    for (const node of ground) node.color = LIGHTS[this.light] ?? LIGHTS[0];
  }
  /** Lands beyond lie under clouds. */
  showOpen(chapters: number): void {
    this.openLands = Math.min(LANDS, chapters);
    this.showSigns();
    this.paint();
  }
  /** Signs are shown only on lands that are open. */
  private showSigns(): void {
    for (const [place, board] of this.names) board.active = place > LANDS || place <= this.openLands;
    // The beauty of the next land is seen above the clouds, but not before the first land is open.
    for (const holder of this.beauties) holder.active = this.openLands > 0;
  }
  /** The clouds over a land part. */
  open(chapter: number): void {
    if (chapter <= this.openLands) return;
    this.openLands = Math.min(LANDS, chapter);
    this.showSigns();
    const { x, y } = this.origin(this.openLands);
    for (const side of [-1, 1]) {
      const half = new Node('cloud')
        .setSize(LAND.width / 2, LAND.height)
        .setPosition(x + LAND.width * (side < 0 ? 0.25 : 0.75), y + LAND.height / 2);
      half.addComponent(Sprite).picture = closedLand();
      half.color = this.lands.get(this.openLands)!.color;
      this.node.addChild(half, 70);
      const part = sequence(
        together(moveBy(PART.seconds, side * PART.way, 0, 'quadIn'), fadeOut(PART.seconds)),
        call(() => half.destroy()),
      );
      // The clouds part only when the land below them has been painted.
      void services.prepare([landOnMap(this.openLands)]).then(() => half.isValid && half.runAction(part));
    }
    this.paint();
  }
  /** Clouds still lie over the land that opens. */
  get isOpening(): boolean {
    return this.node.getChild('cloud') !== null;
  }
  override update(): void {
    this.paint();
  }
  /** Only what can be seen, or soon will be, has a picture. */
  private paint(): void {
    const { width, height } = stage.size;
    for (const [chapter, land] of this.lands) {
      const box = land.worldBox();
      const isNear =
        box.x < width / 2 + AHEAD &&
        box.x + box.width > -width / 2 - AHEAD &&
        box.y < height / 2 + AHEAD &&
        box.y + box.height > -height / 2 - AHEAD;
      land.active = isNear;
      const sprite = land.getComponent(Sprite)!;
      if (!isNear) sprite.picture = null;
      else sprite.picture = chapter <= this.openLands ? landOnMap(landNow(chapter)) : closedLand();
    }
  }

  // ---- lamps

  /** Lamps tell which levels of the land have been won. */
  showLevel(chapter: number, level: number): void {
    const lamps = this.lamps.get(chapter) ?? this.putLamps(chapter);
    for (const [i, lamp] of lamps.entries()) {
      lamp.picture = lampPicture(i + 1 < level ? 'won' : i + 1 === level ? 'next' : 'locked');
      if (i + 1 === level) this.nextlamp?.setPosition(lamp.node.x, lamp.node.y);
    }
    for (let before = 1; before < chapter; before++)
      if (!this.lamps.has(before)) this.showLevel(before, Number.POSITIVE_INFINITY);
  }
  private putLamps(chapter: number): readonly Sprite[] {
    const lamps = this.strollOf(chapter).map(({ x, y }) => {
      const node = new Node('lamp').setAnchor(0.5, 0.06).setPosition(x, y);
      this.node.addChild(node, 10);
      return node.addComponent(Sprite);
    });
    this.lamps.set(chapter, lamps);
    return lamps;
  }
  /** The light runs on to the next lamp. */
  lightLamp(chapter: number, level: number): void {
    this.showLevel(chapter, level);
    const lamp = this.lamps.get(chapter)?.[level - 1]?.node;
    lamp?.runAction(sequence(scaleTo(0.2, 1.5), scaleTo(0.4, 1, 1, 'backOut')));
  }

  // ---- names and beauties

  showName(place: number): void {
    if (this.names.has(place)) return;
    const board = this.make.board();
    const { x, y } = this.placeOf(place);
    const inGate = place === IN_GATE.place;
    this.node.addChild(board.setPosition(inGate ? x + IN_GATE.x : x, y + (inGate ? IN_GATE.y : BOARD)), 30);
    board.getComponent<pvebuilding>('pvebuilding')!.setData(place);
    this.names.set(place, board);
    this.showSigns();
  }
  hideName(place: number): void {
    this.names.get(place)?.destroy();
    this.names.delete(place);
  }
  private readonly beauties: Node[] = [];
  clearBeauties(): void {
    for (const node of this.beauties.splice(0)) node.destroy();
  }
  showBeauty(chapter: number, id: number): void {
    const holder = new Node('titlepos');
    const { x, y } = this.placeOf(chapter);
    const marker = this.make.beauty();
    marker.scale = BEAUTY.scale;
    marker.y = BEAUTY.y;
    holder.addChild(marker);
    this.node.addChild(holder.setPosition(x, y + TITLE), 45);
    marker.getComponent<beautycangetitem>('beautycangetitem')!.setItem(id, true);
    this.beauties.push(holder);
    this.showSigns();
  }
}
