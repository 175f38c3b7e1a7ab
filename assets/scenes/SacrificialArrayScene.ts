/*
 * Builds the array scene from two views over one background: the ring of generals with the
 * levelling board, and the pool with its seats and lists. Three helpers each make a part and
 * return its nodes together with the references that the logic needs. The default function hangs
 * them in the tree and passes those references to sacrificialarrayscene. Both views start
 * inactive, so neither is seen until its node is switched on.
 */
import { HEART, LAMPS, lightFlower } from '../../src/art/array';
import { twinkle } from '../../src/art/cells';
import { emblem } from '../../src/art/emblem';
import { nameBoard, panelPicture, signMedal, wellPicture } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { commonawarditem } from '../../src/common/commonawarditem';
import { getTips } from '../../src/data/configdata';
import {
  at,
  button,
  EVERYWHERE,
  group,
  image,
  label,
  listView,
  pictureButton,
  pin,
  row,
  sceneRoot,
  titleSign,
  touchable,
  valueBar,
} from '../../src/kit';
import { sacrificialarrayscene } from '../../src/outings/array/sacrificialarrayscene';
import { scenerybehind } from '../../src/shell/backdrop';
import buildCost from '../prefabs/common/commonawarditem';
import buildWoodwork from '../prefabs/common/woodwork';
import { medal } from '../prefabs/mainscene/medal';
import buildSeat from '../prefabs/pet/petdismissitem';
import buildHead from '../prefabs/pet/pethead';

/** Five generals in a ring, the far ones first, each above his level. */
function ring() {
  // LAMPS measures downwards from the top of a picture 720 high, while nodes count upwards from
  // the middle, hence 360 - foot: a foot at 500 gives y = -140. The scale takes 300 as full
  // height, so a tall of 150 halves the general.
  const petnode = LAMPS.map(({ x, foot, tall }, i) => group({ name: `petnode${i + 1}`, x, y: 360 - foot, scale: tall / 300 }));
  const petlevel = LAMPS.map(() => label({ type: 'number', size: 21, color: '#FFF0CC', width: 76 }));
  // The plates hang below the feet, 44 for the first three lamps and 58 for the rest. They depend
  // on the order of LAMPS, with the far ones first. Each plate holds the level label of the same
  // index, so petlevel[i] belongs to petnode[i].
  const plates = LAMPS.map(({ x, foot }, i) =>
    group({ x, y: 360 - foot - (i < 3 ? 44 : 58) }, image(nameBoard(92, 32), { width: 92, height: 32 }), petlevel[i]),
  );
  const flower = image(lightFlower(), { name: 'flower', x: HEART.x, y: 360 - HEART.y, additive: true, opacity: 120 }).node;
  const light = { x: HEART.x, y: 360 - HEART.y, width: 44, height: 44, additive: true };
  const spark = image(twinkle('#FFF2BC'), { name: 'spark', ...light }).node;
  return { flower, spark, petnode, petlevel, plates };
}

/** The array's level, how near the next one is, and what the next step takes. */
function levelling() {
  const mainlevel = label({ name: 'mainlevel', type: 'number', size: 25, color: '#FFE6A8', x: -290, y: 16, width: 180 });
  const bar = valueBar('gold', { width: 186, height: 20, x: -290, y: -18 });
  // Three cost cells are made once and kept as components, so that they can be filled again for
  // another step. The scale is set on their nodes, before the row takes them in.
  const costs = [0, 1, 2].map(() => buildCost().getComponent(commonawarditem)!);
  for (const cost of costs) cost.node.scale = 1.25;
  const itemlayout = row({ name: 'itemlayout', gap: 12, x: 10, width: 380 }, ...costs);
  const btnUpgrade = button('btnUpgrade', { tip: 'upgradearray', width: 180, height: 74, size: 28, x: 296 }).node;
  const lblStrength = label({ name: 'lblStrength', type: 'scenery', size: 21, width: 250, y: 62 });
  // The strength label stands at y 62 while the board reaches only to 44, so it floats above the
  // board's upper edge.
  const node = group(
    { name: 'levelling', ...at(640, 668), width: 800, height: 88 },
    lblStrength,
    image(nameBoard(800, 88), { width: 800, height: 88 }),
    mainlevel,
    bar,
    itemlayout,
    btnUpgrade,
  );
  return { node, mainlevel, lblStrength, bar, costs, btnUpgrade };
}

/** Lamps on wood, and below them the seats and whoever may take one. */
function pool() {
  const caption = (tip: string, place: { x: number; y: number }) => label({ type: 'heading', size: 24, tip, ...place });
  const cells = { spaceY: 30, cell: buildHead } as const;
  const heads = listView({
    name: 'heads',
    width: 660,
    height: 104,
    ...at(660, 150),
    horizontal: true,
    spaceX: 28,
    cell: buildHead,
  });
  const seats = { width: 590, height: 352, ...at(352, 462) };
  const own = { width: 540, height: 352, ...at(952, 462) };
  const resonancecontentnode = listView({ name: 'seats', ...seats, gridnum: 5, spaceX: 10, spaceY: 18, cell: buildSeat });
  // The order of the spreads matters: spaceY 18 comes after the 30 from cells and replaces it. The
  // generals thus keep the same distance between rows as the seats beside them.
  const petcontentnode = listView({ name: 'generals', ...own, ...cells, gridnum: 4, spaceX: 26, spaceY: 18 });
  const lblShared = caption('resonancepool', at(352, 258));
  const veil = group({ name: 'veil', ...EVERYWHERE });
  // The handler is empty on purpose: the veil is there to take touches around the panel, not to
  // act on them. It is the first child, so the panel and the lists lie above it.
  touchable(veil, () => {});
  const node = group(
    { name: 'mainnode1', active: false },
    veil,
    image(panelPicture(1236, 620), { width: 1236, height: 620, ...at(640, 394) }),
    image(nameBoard(1180, 130), { width: 1180, height: 130, ...at(640, 160) }),
    label({ type: 'board', size: 24, tip: 'sacrificepet', ...at(170, 150) }),
    heads,
    image(wellPicture(612, 374), at(352, 462)),
    image(wellPicture(562, 374), at(952, 462)),
    lblShared,
    caption('optionapet', at(952, 258)),
    resonancecontentnode,
    petcontentnode,
    label({ size: 21, color: '#7A5A38', tip: 'arrayseattip', width: 1100, ...at(640, 671) }),
  );
  return { node, heads, resonancecontentnode, petcontentnode, lblShared };
}

export default () => {
  const [lamps, level, seats] = [ring(), levelling(), pool()];
  const way = { side: 92, size: 23 } as const;
  const enterbtn = medal('enterbtn', { pictures: [emblem('resonance')], tip: 'resonancepool', ...way, ...at(86, 636) });
  const books = medal('unlockbooks', { pictures: [emblem('esoterica')], tip: 'unlockbook', ...way, ...at(1194, 636) });
  const mainnode2 = group(
    { name: 'mainnode2', active: false },
    lamps.flower,
    lamps.spark,
    ...lamps.petnode,
    ...lamps.plates,
    level.node,
    enterbtn,
    books,
  );
  const costnode = group({ name: 'costnode', width: 780, height: 46 });
  const canvas = sceneRoot(
    scenerybehind(sceneryFor('SacrificialArrayScene'), { grows: false }),
    buildWoodwork(),
    mainnode2,
    seats.node,
    pin(titleSign(getTips('sacrificialarray')), { left: 166, top: 6 }),
    pin(costnode, { right: 0, top: 18 }),
    pin(pictureButton('btnHelp', signMedal('help', 58)).node, { left: 90, top: 10 }),
    pin(pictureButton('backbtn', signMedal('left', 58, 'wood')).node, { left: 13, top: 10 }),
  );
  // Both helpers return a field called node. It is taken out here, so that the spreads below carry
  // only references under the component's own field names; the pool's node goes on as mainnode1,
  // while the levelling node is already in the tree.
  const { node: _level, ...upgrade } = level;
  const { node: mainnode1, ...places } = seats;
  return canvas.with(sacrificialarrayscene, {
    ...{ mainnode1, mainnode2, enterbtn, costnode },
    ...{ petnode: lamps.petnode, petlevel: lamps.petlevel, flower: lamps.flower, spark: lamps.spark },
    ...upgrade,
    ...places,
  });
};
