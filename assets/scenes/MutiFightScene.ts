/*
 * Builds the stage for a fight in which five places a side are on view together. buildSide() makes
 * one half, mirrored for the right, and returns its laneside component with the nodes that must be
 * layered elsewhere; buildBanner() makes the silk band for the showdown. The default export
 * interleaves both halves into one stage, so that depth is right across the sides, and stacks the
 * layers by zIndex. Finally the fight components go on the canvas and mutifightscene receives the
 * references.
 */
import { FONT_BRUSH } from '../../src/art/brush';
import { duskSheet, footShadow, veil } from '../../src/art/fight';
import { lampPool, placeRing, stageFoot } from '../../src/art/fight/lanes';
import { nameBoard, signMedal } from '../../src/art/kit';
import { battlefield } from '../../src/art/scenery';
import { actionfactory } from '../../src/battle/actions/actionfactory';
import { lanelight } from '../../src/battle/lanes/lanelight';
import { laneside } from '../../src/battle/lanes/laneside';
import { mutifightmanager } from '../../src/battle/lanes/mutifightmanager';
import { mutifightscene } from '../../src/battle/lanes/mutifightscene';
import { showdown } from '../../src/battle/lanes/showdown';
import { fightstory } from '../../src/battle/playback/fightstory';
import { cameractrl } from '../../src/battle/widgets/cameractrl';
import { getTips } from '../../src/data/configdata';
import { add, EVERYWHERE, group, image, label, type Place, pictureButton, sceneRoot } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import buildWoodwork from '../prefabs/common/woodwork';
import buildFlame from '../prefabs/effect/property';
import buildStatus from '../prefabs/pve/fightherostatus';
import buildSpeeds from '../prefabs/pve/fightskipnode';

/**
 * Indexes of the places, counted from 0, while the node names count from 1: index 0 is heroL1 on
 * the left and heroR1 on the right.
 */
const PLACES = [0, 1, 2, 3, 4];
/** The first place is the farthest; each next stands nearer and further out. */
const placeOf = (i: number) => ({ x: -104 - 108 * i, y: 8 - 70 * i });
/**
 * Serves as the height of the band and also as the distance between its letters.
 */
const SILK = 168;

/**
 * Everything is laid out for the left; `way` turns the sign of x for the right. Index 0 lands at x
 * -104, y 8 on the left and at x 104 on the right, index 4 at x -536 or 536, y -272.
 */
function buildSide(isLeft: boolean) {
  const way = isLeft ? 1 : -1;
  const letter = isLeft ? 'L' : 'R';
  const at = ({ x, y }: { x: number; y: number }): Place => ({ x: way * x, y });
  const holders = PLACES.map((i) =>
    group({ name: `hero${letter}${i + 1}`, ...at(placeOf(i)), width: 165, height: 250, anchor: [0.5, 0], zIndex: 1 }),
  );
  // at() mirrors only the position. The flip of the holder is what turns its content round on the
  // right side.
  for (const holder of holders) holder.scaleX = way;
  const shadows = PLACES.map(
    (i) => image(footShadow(), { name: `shadow${letter}${i + 1}`, ...at(placeOf(i)), scale: 0.62, active: false }).node,
  );
  // Starts without a picture and hidden; laneside gets the two ring pictures in ringPictures.
  // Unlike the shadows, these stay image components and not nodes, so that their picture can be
  // set.
  const rings = PLACES.map((i) => image(null, { name: `place${letter}${i + 1}`, ...at(placeOf(i)), active: false }));
  const jointnode = group({ name: `heroJointNode${letter}`, ...at({ x: -443, y: -270 }), scale: 0.6, zIndex: 10 });
  // Multiplied and not assigned, so that the scale of 0.6 survives: the right side ends at -0.6.
  jointnode.scaleX *= way;
  const lineicon = image(null, { name: 'icon', width: 56, height: 56 });
  // The button needs a picture, but only the icon on it should be seen, so it gets a fully
  // transparent one.
  const clear = veil('rgba(0,0,0,0)');
  const line = pictureButton(
    isLeft ? 'line_l' : 'line_r',
    clear,
    { ...at({ x: -592, y: 316 }), width: 60, height: 60 },
    lineicon,
  );
  const fields = group({ name: 'fields', ...at({ x: -534, y: 316 }) });
  const lblEmbattleName = label({ type: 'title', size: 30 });
  const embattlename = group(
    { name: 'embattle', ...at({ x: -185, y: 190 }), opacity: 0, zIndex: 5 },
    image(nameBoard(210, 60)),
    lblEmbattleName,
  );
  const node = group({ name: `side${letter}` });
  const parts = {
    isLeft,
    holders,
    shadows,
    rings,
    ringPictures: [placeRing(isLeft ? 'ours' : 'theirs'), placeRing('fallen')] as const,
    jointnode,
    lineicon,
    embattlename,
    lblEmbattleName,
    fieldicons: { node: fields, prefab: 'effect/embattlebuffitem', most: 2 },
    statusPrefab: buildStatus,
  };
  // with() returns the node, hence the lookup of the component in the next statement.
  node.with(laneside, parts);
  return { side: node.getComponent(laneside)!, node, holders, shadows, rings, jointnode, line, fields, embattlename };
}

/** Dark red silk with four burning letters. */
function buildBanner() {
  // Spreading the string gives one label for each character, so the letters can be handled one by
  // one.
  const letters = [...'巅峰对决'].map((text) =>
    label({ text, size: 132, color: '#FFE6A8', style: { font: FONT_BRUSH, outline: { color: '#5A0E0A', width: 8 } } }),
  );
  // The rims are children of the silk at y 84 and -84, its upper and lower edge, and follow it
  // when it moves or scales.
  const rim = (y: number) => image(veil('#E0AA4A'), { y, width: 2600, height: 2.5 });
  const comments = [110, 66, -62, -106].map((y) => label({ type: 'scenery', size: 23, y }));
  const silk = image(veil('rgba(90,14,16,0.88)'), { name: 'midbg', width: 2600, height: SILK });
  const midbg = add(silk, rim(SILK / 2), rim(-SILK / 2)).node;
  // The group holds the place, at x -252, -84, 84 and 252, and the letter stands at 0, 0 inside
  // it. So the letter can be moved or scaled without losing its place in the row.
  const places = letters.map((letter, i) => group({ name: 'letter', x: SILK * (i - 1.5) }, letter));
  const node = group({ name: 'midnode', y: 14, zIndex: -1, active: false }, midbg, ...places, ...comments);
  const parts = { midbg, midBiglab: letters, toastlab: comments, BurningEffect: buildFlame };
  return node.with(showdown, parts).getComponent(showdown)!;
}

/** Everybody on the stage at once, far to near, and light on whoever strikes. */
export default () => {
  const background = scenerybehind(battlefield('plain'));
  const sides = [buildSide(true), buildSide(false)];
  const roundLab = label({ type: 'board', size: 21, y: 2, text: getTips('roundtips', 1) });
  const round = group({ name: 'round', y: 324 }, image(nameBoard(158, 50)), roundLab);
  const help = pictureButton('help', signMedal('help', 28), { x: 112, y: 324 });
  // Taken out of the sides, because the line buttons and fields belong to the interface layer
  // above the stage.
  const uinode = group({ name: 'uinode', zIndex: -4 }, ...sides.flatMap(({ line, fields }) => [line, fields]), round, help);
  // Among the children of the stage, zIndex 3 puts it over the heroes at 1, yet under the embattle
  // names at 5 and the joint nodes at 10. Those stay visible when the black is shown.
  const blackbg = image(veil('#000000'), { name: 'blackbg', ...EVERYWHERE, active: false, zIndex: 3 }).node;
  const root = group({ name: 'root', zIndex: -3 });
  const factory = root.addComponent(actionfactory);
  const topmost = group({ name: 'topmost', zIndex: -1 });
  const skipnode = buildSpeeds();
  const banner = buildBanner();
  // Dusk and lamps start at opacity 0, so the stage opens without them until lanelight, which
  // receives both, raises it.
  const dusk = image(veil('#A892C4'), { name: 'dusk', ...EVERYWHERE, shading: true, opacity: 0 }).node;
  const lamps = [0, 1].map(() => image(lampPool(), { name: 'lamp', width: 520, height: 520, additive: true, opacity: 0 }).node);
  // Children without a zIndex are layered by their order here: scenery, light, woodwork, then
  // rings and shadows. The holders come place by place, left and right in turn, so the far pair is
  // finished before the next nearer one begins.
  const stage = group(
    { name: 'stage', zIndex: -5 },
    background,
    image(duskSheet('rest'), { name: 'evening', width: 1664, height: 720, shading: true }),
    dusk,
    ...lamps,
    image(stageFoot(), { name: 'foot', y: -315 }),
    buildWoodwork(),
    ...sides.flatMap(({ rings, shadows }) => [...rings, ...shadows]),
    // Near ones cover far ones.
    ...PLACES.flatMap((i) => sides.map(({ holders }) => holders[i])),
    ...sides.flatMap(({ node, jointnode, embattlename }) => [node, jointnode, embattlename]),
    blackbg,
  );
  // The zIndex values set the layers: stage -5, uinode -4, root -3, then banner and topmost at -1,
  // with topmost added later.
  const canvas = sceneRoot(stage, uinode, root, skipnode, banner, topmost);
  // fightstory has to be attached before mutifightscene, because the parts of the latter look it
  // up on this same canvas. lanelight is attached to the stage while those parts are being put
  // together.
  return canvas
    .with(mutifightmanager)
    .with(fightstory)
    .with(mutifightscene, {
      factory,
      left: sides[0].side,
      right: sides[1].side,
      story: canvas.getComponent(fightstory)!,
      uinode,
      skipnode,
      topmost,
      background,
      blackbg,
      roundLab,
      banner,
      light: stage.with(lanelight, { dusk, lamps }).getComponent(lanelight)!,
    })
    .with(cameractrl, { root: canvas });
};
