/*
 * Assembles the battle screen. buildSide runs once per side, mirrors its places through way, and
 * puts a fightside on the holder with the bars, labels and nodes it needs. It returns the pieces
 * separately because they belong to different layers: the default export deals the bars to
 * topnode, the columns to uinode, and the shadows, beauties and holders to the stage. Both head
 * columns and fightscene share one actionfactory, which sits on root. The playback components go
 * onto the canvas before fightscene, which is given the fightstory found there.
 */
import {
  type Dusk,
  duskSheet,
  footShadow,
  headSilk,
  nextFrame,
  nextTag,
  shieldBar,
  terrace,
  theatreFrame,
  veil,
  winLantern,
} from '../../src/art/fight';
import { barPicture, charDisc, nameBoard, signMedal } from '../../src/art/kit';
import { battlefield } from '../../src/art/scenery';
import { actionfactory } from '../../src/battle/actions/actionfactory';
import { fightattack } from '../../src/battle/playback/fightattack';
import { fightmanager } from '../../src/battle/playback/fightmanager';
import { fightround } from '../../src/battle/playback/fightround';
import { fightscene } from '../../src/battle/playback/fightscene';
import { fightside } from '../../src/battle/playback/fightside';
import { fightstory } from '../../src/battle/playback/fightstory';
import { fightturn } from '../../src/battle/playback/fightturn';
import { headcolumn } from '../../src/battle/playback/headcolumn';
import { stagelight } from '../../src/battle/playback/stagelight';
import { cameractrl } from '../../src/battle/widgets/cameractrl';
import { naturetype } from '../../src/battle/widgets/naturetype';
import { careerclassboard } from '../../src/career/careerclassboard';
import { getTips } from '../../src/data/configdata';
import { Button, type Picture, ProgressBar } from '../../src/engine';
import { EVERYWHERE, group, image, label, type Place, pictureButton, put, sceneRoot, toOwner, valueBar } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import { progressbar } from '../../src/shell/widgets/progressbar';
import buildCareerBoard from '../prefabs/careerclassboard';
import buildWoodwork from '../prefabs/common/woodwork';
import buildHead from '../prefabs/pve/fighthead';
import buildSpeeds from '../prefabs/pve/fightskipnode';

/** Places are given for the left side; the right one is its mirror. */
const BAR = { x: -287, y: 348, width: 406, height: 26 };
const NUMBER = { type: 'number', color: '#FFF6DC', style: { outline: { color: '#2A120A', width: 3 } } } as const;

/** Lies in the great bar of life. */
function layer(name: string, picture: Picture): progressbar {
  const { width, height } = BAR;
  const bar = image(picture, { width, height, anchor: [0, 0.5], mode: 'fill' });
  // The anchor is at the left edge, so x -406 / 2 = -203 lays the layer exactly over the bar it
  // becomes a child of, whose own origin is in the middle.
  const node = group({ name, x: -width / 2, width, height, anchor: [0, 0.5] }, bar);
  const result = node.addComponent(progressbar);
  // Two components work on this node: the lower-case widget holds the engine's ProgressBar, which
  // in turn holds the picture to fill.
  result.progressBar = node.addComponent(ProgressBar);
  result.progressBar.bar = bar;
  return result;
}

/**
 * Three sheets of the same size lie on each other, told apart by opacity: rest starts at 255, the
 * other two at 0 and so unseen.
 */
const dusk = (kind: Dusk) =>
  image(duskSheet(kind), { name: kind, width: 1664, height: 720, shading: true, opacity: kind === 'rest' ? 255 : 0 }).node;

/** All that belongs to one side, by the layer it lies in. */
function buildSide(isLeft: boolean, factory: actionfactory) {
  // Only x is mirrored: at(-350, 323) gives 350 on the right side.
  const way = isLeft ? 1 : -1;
  const letter = isLeft ? 'L' : 'R';
  const at = (x: number, y: number): Place => ({ x: way * x, y });
  // Text with the outer anchor is held at its end near the screen's edge, with the inner one at
  // its end near the middle. So a longer name grows towards the middle, and a longer power towards
  // the edge.
  const outer = (isLeft ? [0, 0.5] : [1, 0.5]) as [number, number];
  const inner = (isLeft ? [1, 0.5] : [0, 0.5]) as [number, number];

  // The mirrored x has to stand after the spread of BAR, or BAR.x would win and both bars would
  // lie on the left.
  const vHpBar = valueBar(isLeft ? 'jade' : 'red', { name: `hp${letter}`, ...BAR, x: way * BAR.x, text: true });
  const vLossBar = layer('loss', barPicture('cream', 'fill', BAR.width, BAR.height));
  // Index 0 puts the loss behind the bar's other children, so it shows only where they leave it
  // uncovered.
  vHpBar.node.insertChild(vLossBar.node, 0);
  const vShieldBar = ['shield1', 'shield2'].map((name) => layer(name, shieldBar(BAR.width, BAR.height)));
  for (const { node } of vShieldBar) {
    node.active = false;
    vHpBar.node.addChild(node);
  }
  vHpBar.lab?.setStyle({ size: 18 });
  // The number is added again after the shields so that it comes to lie over them.
  if (vHpBar.lab) vHpBar.node.addChild(vHpBar.lab.node);
  const vAngerBar = valueBar('gold', { name: `anger${letter}`, ...at(-350, 323), width: 230, height: 13 });
  // Both empty towards the edge.
  for (const bar of [vHpBar, vAngerBar]) bar.node.scaleX = way;
  // The bar is flipped on the right side, which would mirror its digits; a second flip undoes it,
  // as -1 * -1 = 1.
  if (vHpBar.lab) vHpBar.lab.node.scaleX = way;
  const vAngerVal = label({ ...NUMBER, ...at(-214, 323), size: 15, text: '0' });
  const vAngerFull = image(charDisc('满', '#F5A23C', '#B8200F', 26), { name: 'full', ...at(-186, 323), active: false }).node;
  const vLevel = label({ ...NUMBER, ...at(-484, 371), anchor: outer, size: 16 });
  const vName = label({ ...at(-414, 371), type: 'board', anchor: outer, size: 24, outline: true });
  const vPower = label({ ...NUMBER, ...at(-86, 371), anchor: inner, size: 15 });
  const nature = image(null, { name: 'nature', ...at(-450, 286), width: 38, height: 38 }).node;
  const vNature = nature.addComponent(naturetype);
  nature.addComponent(Button).onClick(toOwner);
  const vNatureUp = label({ ...NUMBER, ...at(-400, 286), color: '#B4FBA7', size: 17, text: '↑25%' }).node;
  vNatureUp.active = false;
  const lineicon = image(null, { name: 'icon', width: 40, height: 40 });
  const line = pictureButton(
    isLeft ? 'line_l' : 'line_r',
    veil('rgba(0,0,0,0)'),
    { ...at(-450, 240), width: 44, height: 44 },
    lineicon,
  );
  const buffs = group({ name: 'buffs', ...at(-74, 300) });
  const fields = group({ name: 'fields', ...at(-450, 194) });
  // Lanterns run from the middle outwards: 0, -26, -52 on the left and 0, 26, 52 on the right.
  // They start unlit.
  const lanterns = [0, 1, 2].map((i) => image(winLantern(false), { ...at(-26 * i, 0) }));
  const winflags = group({ name: 'winflags', ...at(-114, 323) }, ...lanterns);
  const bars = group(
    { name: `bars${letter}` },
    vHpBar,
    vAngerBar,
    image(charDisc('怒', '#E88FA0', '#8A2030', 24), at(-480, 323)),
    vAngerVal,
    vAngerFull,
    vLevel,
    vName,
    vPower,
    nature,
    vNatureUp,
    line,
    buffs,
    fields,
    winflags,
  );

  const next = group({ name: 'next' }, image(nextFrame(), { x: 2, y: 173 }), image(nextTag(), { x: 2 + way * 64, y: 176 }));
  const column = group(
    { name: `heroHeadBG${letter}`, ...at(-760, isLeft ? 0 : -3) },
    image(headSilk(isLeft ? 'ours' : 'theirs'), { x: 2, y: 74 }),
    next,
  );
  const lblEmbattleName = label({ type: 'title', size: 30 });
  const embattlename = group({ name: 'embattle', ...at(-185, 150), opacity: 0 }, image(nameBoard(210, 60)), lblEmbattleName);
  const shadow = image(footShadow(), { name: 'shadow', ...at(-330, -225), active: false }).node;
  const beautyshadow = image(footShadow(), { name: 'beautyshadow', ...at(-155, -48), scale: 0.6, active: false }).node;
  const beautynode = group({ name: `beautyNode${letter}`, ...at(-155, -48), scale: 0.7 });
  const jointnode = group({ name: `heroJointNode${letter}`, ...at(-443, -270), scale: 0.75, zIndex: 10 });
  const holder = group({ name: `heroNode${letter}`, ...at(-330, -225), width: 300, height: 350, zIndex: 1 });
  // Multiplying keeps the size: on the right beautynode goes from 0.7 to -0.7, where plain
  // assignment would make it -1.
  for (const node of [beautynode, jointnode, holder]) node.scaleX *= way;

  const careerboard = buildCareerBoard()
    .setPosition(way * -180, 94)
    .getComponent(careerclassboard)!;

  // The headcolumn is attached while this object is built, so fightside receives the finished
  // component rather than the bare node.
  const parts = {
    isLeft,
    careerboard,
    column: column.with(headcolumn, { isLeft, factory, next }).getComponent(headcolumn)!,
    beautynode,
    jointnode,
    shadow,
    beautyshadow,
    vName,
    vPower,
    vLevel,
    vNature,
    vNatureUp,
    vHpBar,
    vLossBar,
    vShieldBar,
    vAngerBar,
    vAngerVal,
    vAngerFull,
    lineicon,
    winflags,
    bufficons: { node: buffs, prefab: 'effect/buffitem', most: 5 },
    fieldicons: { node: fields, prefab: 'effect/embattlebuffitem', most: 2 },
    embattlename,
    lblEmbattleName,
    headPrefab: buildHead,
  };
  holder.with(fightside, parts);
  return {
    side: holder.getComponent(fightside)!,
    bars,
    column,
    embattlename,
    shadow,
    beautyshadow,
    beautynode,
    jointnode,
    holder,
  };
}

/** Two fighters in lamplight, everybody else in dusk. */
export default () => {
  const background = scenerybehind(battlefield('plain'));
  // Negative zIndex values order the layers of the canvas whatever their place in the list: stage
  // -5, uinode -4, root -3, topmost -1.
  const root = group({ name: 'root', zIndex: -3 });
  const factory = root.addComponent(actionfactory);
  const [left, right] = [buildSide(true, factory), buildSide(false, factory)];
  const roundLab = label({ type: 'board', size: 21, y: 2, text: getTips('roundtips', 1) });
  const round = group({ name: 'round', y: 360 }, image(nameBoard(158, 50)), roundLab);
  const help = pictureButton('help', signMedal('help', 28), { y: 318 });
  const topnode = group({ name: 'topnode', y: 140 }, left.bars, right.bars, round, help);
  const uinode = group({ name: 'uinode', zIndex: -4 }, left.column, right.column, topnode);
  // Within the stage, zIndex 3 lays the black veil over the holders at 1 but under the joint nodes
  // at 10 and the frame at 12.
  const blackbg = image(veil('#000000'), { name: 'blackbg', ...EVERYWHERE, active: false, zIndex: 3 }).node;
  const topmost = group({ name: 'topmost', zIndex: -1 });
  const skipnode = buildSpeeds();
  const beauties = image(terrace(), { name: 'terrace', y: -72, opacity: 0 }).node;
  const light = { rest: dusk('rest'), skill: dusk('skill'), song: dusk('song') };
  // Order counts among children of equal zIndex: the beauties come before the dusk sheets and are
  // dimmed by them, the fighters come after and stay lit.
  const stage = group(
    { name: 'stage', zIndex: -5 },
    background,
    beauties,
    ...[left, right].flatMap(({ beautyshadow, beautynode }) => [beautyshadow, beautynode]),
    ...Object.values(light),
    ...[left, right].flatMap(({ shadow, holder, jointnode, embattlename }) => [shadow, holder, jointnode, embattlename]),
    image(theatreFrame(), { name: 'frame', zIndex: 12 }),
    put(buildWoodwork(), { zIndex: 12 }),
    blackbg,
  );
  // Panels lie above all of it.
  const canvas = sceneRoot(stage, uinode, root, skipnode, topmost);
  // fightstory has to be on the canvas before the next statement, whose getComponent result is
  // taken as present without a check.
  canvas.with(fightmanager).with(fightround).with(fightturn).with(fightattack).with(fightstory);
  return canvas
    .with(fightscene, {
      factory,
      left: left.side,
      right: right.side,
      story: canvas.getComponent(fightstory)!,
      uinode,
      skipnode,
      topnode,
      topmost,
      light: stage.with(stagelight, light).getComponent(stagelight)!,
      background,
      terrace: beauties,
      blackbg,
      roundLab,
      flagPictures: [winLantern(true), winLantern(false)],
    })
    .with(cameractrl, { root: canvas });
};
