import { cityScenery, type Drift, joined, type Scenery, type SceneryLayer } from '../art/scenery';
import { getServerTime } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { dateOf } from '../data/times';
import { userEvent } from '../data/userevent';
import { Component, DESIGN, Node, type Picture, type Point, Sprite, services, stage } from '../engine';
import { finenessAt } from '../shell/backdrop';
import { passerby } from './passerby';

/** All houses lie within this width; less of the city is never shown. */
const HOUSES_WIDTH = 1232;
/** The bottom bar covers so much of the lower bank. */
const DROP = 10;
const TILT = 100;
/** Layers leave room between each other for people in the streets. */
const LAYER_STEP = 10;
/** More of the shore is never seen below the city. */
const SHORE = 60;
/** What the streets are painted on. */
const GROUND = 'ground';
/** People above this height walk behind the given layer. */
const walkBehind = [
  [-30, 'grove1'],
  [-160, 'grove2'],
  [Number.NEGATIVE_INFINITY, 'reeds'],
] as const;

/** People in the streets are seen by the moon and a thousand lamps. */
const MOONLIGHT = '#a9a4c6';

/** On tall screens the sky grows and the far layers rise; people walk between the near ones. */
const isApart = (sheet: SceneryLayer, below: SceneryLayer): boolean =>
  isGrowing(sheet.name) ||
  isGrowing(below.name) ||
  riseOf(sheet) !== riseOf(below) ||
  walkBehind.some(([, name]) => name === sheet.name);
const isGrowing = (name: string): boolean => name === 'sky' || name.endsWith('paper');
const riseOf = ({ depth }: SceneryLayer): number => (depth < 1 ? (1 - depth) / 2 : 0);

/** Day from 06:00 to 19:59 by the game's clock. */
export function isNight(serverTime: number): boolean {
  const hour = dateOf(serverTime).hours;
  return hour < 6 || hour > 19;
}

/** The same ground once more, upside down below its lower edge. */
function reflection(picture: Picture): Node {
  const node = new Node('shore').setPosition(0, -picture.height);
  node.scaleY = -1;
  node.addComponent(Sprite).picture = picture;
  return node;
}

interface Layer {
  readonly node: Node;
  readonly x: number;
  readonly y: number;
  /** Where it stands on this screen. */
  height: number;
  /** Share of the free sky above the city by which it rises on tall screens, and by which it lags behind the device's tilt. */
  readonly rise: number;
  readonly drift?: Drift;
}

/**
 * The painted city. All its houses fit on every screen: on a tall one the sky goes on above them, on a wide one the
 * country beside them. What else lies in the city (`signs`, people) moves and grows with it.
 */
export class cityview extends Component {
  /** What lies in the city and can be tapped. */
  houses!: Node;
  /** The picture of the hour. */
  paint: (night: boolean) => Scenery = cityScenery;
  /**
   * The chat covers none of the lower houses on a low screen: the city rises by this share of the height that is missing.
   * What it leaves bare lies behind the bottom bar; where that is away, the ground goes on.
   */
  rise = 0.28;
  private layers: Layer[] = [];
  private time = 0;
  private shown = '';

  override onLoad(): void {
    this.manageDayAndNight();
    registeNotificationCenter(userEvent.pulse, this.manageDayAndNight, this);
  }
  manageDayAndNight(): void {
    void this.show(isNight(getServerTime()));
  }

  /** Changes between day and night, once the new pictures are painted. */
  private async show(night: boolean): Promise<void> {
    const scenery = this.paint(night);
    if (scenery.key === this.shown) return;
    const first = !this.shown;
    this.shown = scenery.key;
    const sheets = joined(scenery, isApart);
    if (!first)
      await services.prepare(
        sheets.map(({ picture }) => picture),
        finenessAt(this.node.scale),
      );
    if (!this.isValid || this.shown !== scenery.key) return;
    for (const { node } of this.layers) node.destroy();
    this.layers = sheets.map((sheet, i) => {
      const { name, picture, x, y, drift } = sheet;
      const node = new Node(name).setPosition(x, y);
      node.addComponent(Sprite).picture = picture;
      this.node.addChild(node, i * LAYER_STEP);
      if (name === GROUND) node.addChild(reflection(picture));
      return { node, x, y, height: y, drift, rise: riseOf(sheet) };
    });
    for (const { node } of this.node.getComponentsInChildren(passerby)) node.color = night ? MOONLIGHT : '#ffffff';
    this.onResize();
  }

  /** Draw order of somebody whose feet are at this height. */
  readonly orderAt = (y: number): number => {
    const layer = walkBehind.find(([height]) => y > height)![1];
    return (this.node.getChild(layer)?.zIndex ?? 0) - 1;
  };

  override onResize(): void {
    const { width, height } = stage.size;
    const scenery = this.paint(false);
    const scale = Math.max(width / scenery.width, Math.min(width / HOUSES_WIDTH, height / DESIGN.height));
    const risen = Math.max(0, DESIGN.height - height) * this.rise - DROP;
    this.node.scale = scale;
    this.node.setPosition(0, (DESIGN.height * scale - height) / 2 + risen);
    const shore = this.node.getChild(GROUND)?.getChild('shore');
    if (shore) shore.active = risen > 0;
    // Their boards can be read all the same.
    for (const house of this.houses.children) house.scale = Math.max(1, 1 / scale);
    const top = (height / 2 - this.node.y) / scale;
    const free = Math.max(0, top - DESIGN.height / 2);
    // The device's tilt may pull the city down.
    const above = free + TILT;
    for (const layer of this.layers) {
      const { node } = layer;
      const picture = node.getComponent(Sprite)!.picture!;
      for (const sprite of node.getComponentsInChildren(Sprite)) sprite.fineness = finenessAt(scale);
      if (isGrowing(node.name)) {
        // The paper lies on the shore, too.
        const below = node.name === 'sky' ? 0 : SHORE;
        const foot = layer.y - picture.height / 2 - below;
        node.height = picture.height + above + below;
        layer.height = foot + node.height / 2;
      } else layer.height = layer.y + free * layer.rise;
      node.y = layer.height;
    }
    this.rest = { x: this.node.x, y: this.node.y };
    this.tilt = { x: 0, y: 0 };
  }
  /** Where the city lies while the device is held still, and how far it has been tilted from there. */
  private rest: Point = { x: 0, y: 0 };
  private tilt: Point = { x: 0, y: 0 };

  override update(dt: number): void {
    this.time += dt;
    const { node: city, rest, tilt } = this;
    const [left, down] = [(rest.x - city.x) / city.scale, (rest.y - city.y) / city.scale];
    const isTilting = left !== tilt.x || down !== tilt.y;
    if (isTilting) this.tilt = { x: left, y: down };
    for (const { node, x, height, rise, drift } of this.layers) {
      if (!drift && !isTilting) continue;
      const away = drift ? Math.sin((this.time / drift.seconds) * Math.PI * 2) : 0;
      node.setPosition(x + (drift?.x ?? 0) * away + left * rise, height + (drift?.y ?? 0) * away + down * rise);
    }
  }
}
