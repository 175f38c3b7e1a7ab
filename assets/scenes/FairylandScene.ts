/*
 * Assembles a map of two isles over a scenery backdrop, with a main house that can be tapped,
 * lamps, walking people and two named entrances. The tables LAMPS and PEOPLE are cut by position,
 * so their order decides which isle an entry stands on. Depth inside an isle follows from height:
 * what stands lower gets a higher zIndex. The finished nodes go to two components on the canvas,
 * devicemotion with the layers and fairylandscene with the parts it works on.
 */
import { housePicture, houseSize, lotusLamp, scaffold } from '../../src/art/fairyland/houses';
import { floatingIsland, sanctum, sanctumIsland } from '../../src/art/fairyland/scenery';
import { raiderBoat } from '../../src/art/fairyland/ships';
import { currencyBar, nameBoard } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import type { Sprite } from '../../src/engine';
import {
  add,
  answersAt,
  button,
  group,
  image,
  label,
  type Part,
  type Place,
  pin,
  put,
  sceneRoot,
  touchable,
} from '../../src/kit';
import { fairylandscene } from '../../src/outings/fairyland/fairylandscene';
import { islanderOf } from '../../src/outings/fairyland/islander';
import { scenerybehind } from '../../src/shell/backdrop';
import { devicemotion } from '../../src/shell/widgets/devicemotion';
import { corners } from '../prefabs/fairyland/corners';
import buildTile from '../prefabs/fairyland/fairylandbuilditem';

/** Lamps beside the houses that stand away from the sanctum, by their places from the eighth on. */
const LAMPS = [
  [-566, -82],
  [-336, 4],
  [206, -190],
  [478, -64],
  [488, -176],
  [166, -274],
  [306, 116],
  [616, 188],
] as const;

/** Who walks the ways: three in the sanctum, two on the floating isle. */
const PEOPLE = [
  [
    20065,
    [
      [0, -16],
      [-60, -44],
      [-170, -78],
    ],
  ],
  [
    30014,
    [
      [-180, -10],
      [-20, -64],
      [96, -102],
    ],
  ],
  [
    20070,
    [
      [-90, -156],
      [-220, -204],
      [-330, -214],
    ],
  ],
  [
    30005,
    [
      [280, -180],
      [200, -212],
      [130, -246],
    ],
  ],
  [
    20061,
    [
      [430, -80],
      [500, -122],
      [540, -150],
    ],
  ],
] as const;

/** A wooden plate with the name of a place. */
const plate = (name: string, tip: string, x: number, y: number): Sprite =>
  add(
    image(nameBoard(142, 40), { name, x, y, width: 142, height: 40 }),
    label({ name: 'lblName', type: 'board', size: 21, tip, y: 2, width: 128, height: 34 }),
  );

export default () => {
  const back = scenerybehind(sceneryFor('FairylandScene'));
  // The array keeps the order of LAMPS and goes whole to fairylandscene, though its lamps are
  // shared out between two isles. A new entry at the front would shift the index of each lamp
  // after it and push one across the cut at two.
  const lampstand: Sprite[] = LAMPS.map(([x, y]) =>
    image(lotusLamp(false), { name: 'lampstand', anchor: [0.5, 0.09], x, y, scale: 0.74 }),
  );
  // Object.assign returns the node it changed, so the map yields nodes ready for the group. A lamp
  // at y -190 gets zIndex 190 and one at y 188 gets -188; the ground at -1000 stays behind both.
  const isle = (name: string, picture: ReturnType<typeof sanctum>, lamps: readonly Sprite[]) =>
    group(
      { name },
      image(picture, { name: 'ground', zIndex: -1000 }),
      ...lamps.map((lamp) => Object.assign(lamp.node, { zIndex: -Math.round(lamp.node.y) })),
    );
  const sanctumislandnode = isle('sanctumislandnode', sanctumIsland(), lampstand.slice(0, 2));
  const sanctumnode = isle('sanctumnode', sanctum(), []);
  const floatingislandnode = isle('floatingislandnode', floatingIsland(), lampstand.slice(2));

  add(sanctumnode, ...PEOPLE.slice(0, 3).map(([id, way]) => islanderOf(id, way)));
  add(floatingislandnode, ...PEOPLE.slice(3).map(([id, way]) => islanderOf(id, way)));

  // The anchor is the foot's share of the picture's height, so y -118 places the foot of the house
  // and not its middle.
  const main = houseSize(true);
  const mainsprite = image(housePicture(11), { name: 'mainsprite', anchor: [0.5, main.foot / main.height], y: -118 });
  const timelabel = label({ name: 'timelabel', type: 'number', size: 21, color: '#FFF0CC', width: 104, height: 30 });
  const pill = add(image(currencyBar(120, 34), { name: 'timenode', y: -84, width: 120, height: 34 }), timelabel);
  const buildingnode = group({ name: 'buildingnode', active: false }, image(scaffold(), { x: 74, y: -68, scale: 0.8 }), pill);
  // The foot stands at 162 - 118 = 44 in sanctumnode, hence zIndex -44, the same rule as for the
  // lamps. Move the house and this number has to follow; the plate takes -43 to lie just before
  // it.
  const build1btn = group({ name: 'build1btn', x: 72, y: 162, width: 190, height: 230, zIndex: -44 }, mainsprite, buildingnode);
  const namelab = put(plate('namelab', 'fairylandname1', 90, 24), { zIndex: -43 });
  answersAt(touchable(build1btn), namelab);
  add(sanctumnode, build1btn, namelab);

  /** A place with a plate below it, which also bears its red point. */
  const entrance = (name: string, tip: string, place: Place, ...things: Part[]) => {
    const board = plate(name, tip, 0, -74);
    const node = group({ ...place, width: 170, height: 160 }, ...things, board);
    touchable(node).sprite = board;
    return node;
  };
  const buiuldcavebtn = entrance('appointnamebg', 'penglaisecret', { name: 'buiuldcavebtn', x: -528, y: 180 });
  const boat = image(raiderBoat(), { y: 14, scale: 0.92 });
  const pveenterbtn = entrance('intrudernamebg', 'intruder', { name: 'pveenterbtn', x: -548, y: -240 }, boat);
  pin(pveenterbtn, { left: 8 });

  const onekeygetbtn = button('onekeygetbtn', { kind: 'jade', text: '一键收取', width: 200, height: 64, size: 25 });
  pin(onekeygetbtn.node, { right: 20, bottom: 22 });
  const { costnode, ways } = corners();
  // devicemotion receives near and the floating isle, so the cave entrance belongs to a layer it
  // works on, while the pinned boat entrance stays outside.
  const near = group({ name: 'near' }, sanctumislandnode, buiuldcavebtn, sanctumnode);
  const canvas = sceneRoot(...[back, near, floatingislandnode, pveenterbtn, onekeygetbtn, costnode, ...ways]);
  Object.assign(canvas.addComponent(devicemotion), { target: back, othernode: [near, floatingislandnode] });
  return canvas.with(fairylandscene, {
    ...{ sanctumnode, sanctumislandnode, floatingislandnode, tilePrefab: buildTile, lampstand, litLamp: lotusLamp(true) },
    ...{ mainsprite, buildingnode, timelabel, onekeygetbtn, costnode },
  });
};
