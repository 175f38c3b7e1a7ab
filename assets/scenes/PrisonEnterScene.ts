/*
 * Builds the scene before the prison tower: a moonlit gate with people waiting on its steps, and
 * at its foot a button to enter or a clock. The gate's parts are shared out by reference:
 * `prisondoor` gets the leaves, the lock and the light, `prisonshadows` the flight and those who
 * wait. `cameractrl` goes on the root before `prisonenterscene`, which is given it together with
 * the door and the foot's parts.
 */
import { currencyBar, noticeBand, sealPicture, signMedal } from '../../src/art/kit';
import { DOOR, doorLeaf, doorLight, doorLock, doorway, flight, gateScenery, MOON, waiting } from '../../src/art/prison/gate';
import { cameractrl } from '../../src/battle/widgets/cameractrl';
import { getTips } from '../../src/data/configdata';
import {
  add,
  answersAt,
  atFoot,
  button,
  group,
  image,
  label,
  pictureButton,
  pin,
  sceneRoot,
  titleSign,
  wayBack,
  window,
} from '../../src/kit';
import { prisondoor } from '../../src/outings/prison/prisondoor';
import { prisonenterscene } from '../../src/outings/prison/prisonenterscene';
import { prisonshadows } from '../../src/outings/prison/prisonshadows';
import { scenerybehind } from '../../src/shell/backdrop';

/** From the top of the stage to its middle line. */
const high = (y: number): number => 360 - y;
/** Those who wait on the steps: hat, place, height, and where they look. */
const WAITING = [
  [0, -8, 330, 36, 1],
  [2, -96, 392, 58, 1],
  [1, 34, 452, 66, -1],
  [2, -130, 530, 84, 1],
  [0, 62, 566, 90, -1],
] as const;

export default () => {
  const sill = high(DOOR.sill);
  // Hangs down from the sill, as its anchor is the upper edge, and starts fully transparent. It is
  // handed to `prisondoor` although it isn't a child of `doorspine`.
  const light = image(doorLight(), { name: 'light', x: DOOR.x, y: sill, anchor: [0.5, 1], opacity: 0 }).node;
  const shadows = WAITING.map(([hat, x, y, tall, side]) => {
    const node = image(waiting(hat), { name: 'waiting', x, y: high(y), anchor: [0.5, 0.04] }).node;
    // Sizes are hundredths of the drawing, and the scale must be set before the mirroring, or it
    // would undo it. The third entry, 66 tall and looking the other way, ends with scale 0.66 and
    // scaleX -0.66 at y -92.
    node.scale = tall / 100;
    node.scaleX *= side;
    return node;
  });
  const flying = image(flight(), { name: 'flight' }).node;
  // The flight is a child of this elliptical window, so it is seen within the moon's disc.
  const moon = window(
    { name: 'moon', x: MOON.x, y: high(MOON.y), width: 2 * MOON.r, height: 2 * MOON.r, shape: 'ellipse' },
    flying,
  );
  // A leaf is anchored at its outer edge, 61 from the middle of the door, and reaches inwards:
  // side -1 keeps scaleX 1, side 1 is mirrored. Changing scaleX thus narrows it towards the hinge.
  const leaf = (side: -1 | 1) => {
    const node = image(doorLeaf(), { name: 'leaf', anchor: [0, 0], x: DOOR.x + side * 61, y: sill - 2 }).node;
    node.scaleX = -side;
    return node;
  };
  const leaves = [leaf(-1), leaf(1)] as const;
  const lock = image(doorLock(), { name: 'lock', x: DOOR.x, y: high(DOOR.y + 6) }).node;
  const doorspine = group(
    { name: 'doorspine' },
    image(doorway(), { name: 'doorway', x: DOOR.x, y: sill - 4, anchor: [0.5, 0] }),
    ...leaves,
    lock,
  ).with(prisondoor, { leaves, lock, light });
  // The order puts the light behind the waiting figures, and the door with its leaves after them.
  const prisonenterbg = group(
    { name: 'prisonenterbg', width: 1280, height: 720 },
    add(scenerybehind(gateScenery()), moon, light, ...shadows, doorspine),
  ).with(prisonshadows, { flight: flying, waiting: shadows });

  const enterbtn = button('enterbtn', { tip: 'enter_', width: 260, height: 78, size: 34, y: 20 }).node;
  answersAt(enterbtn, ...leaves);
  const timelbl = label({ name: 'timelbl', type: 'number', size: 28, color: '#FFE6A8', y: -12 });
  // Shares y 20 with `enterbtn`, so the two would cover one another if both were active.
  const timebtn = group(
    { name: 'timebtn', width: 300, height: 84, y: 20 },
    image(currencyBar(300, 84), { width: 300, height: 84 }),
    label({ type: 'board', size: 20, text: '距下次开塔', y: 20 }),
    timelbl,
  );
  // Seals of 58 centred 172 to either side overlap the clock's plate, whose edge is at 150, by 7.
  const addSprite = [-1, 1].map((side) => image(sealPicture('倍', 58), { name: 'add', x: side * 172, y: 20 }).node);
  const lblTips = group(
    { name: 'lblTips', y: 86 },
    image(noticeBand(330, 36), { width: 330, height: 36 }),
    label({ type: 'board', size: 21, text: '双倍时段，塔中奖励翻倍' }),
  );
  const foot = group({ name: 'foot', x: DOOR.x, y: -300 }, enterbtn, timebtn, ...addSprite, lblTips);
  const title = titleSign(getTips('prison'), { x: DOOR.x });
  const back = wayBack('closebtn');
  const help = pictureButton('btnHelp', signMedal('help', 58)).node;
  pin(title, { top: 6 });
  pin(help, { left: 88, top: 13 });
  // The camera's root is the background alone; foot, title, back and help are its siblings and
  // don't belong to it.
  const canvas = sceneRoot(prisonenterbg, atFoot(foot), title, back, help).with(cameractrl, {
    root: prisonenterbg,
  });
  return canvas.with(prisonenterscene, {
    ...{ enterbtn, timebtn, timelbl, prisonenterbg, addSprite, lblTips },
    doorspine: doorspine.getComponent(prisondoor)!,
    camera: canvas.getComponent(cameractrl)!,
  });
};
