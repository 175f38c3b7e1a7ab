/*
 * Builds a screen with a paged view of stars on the left and a paper for washing attributes on the
 * right. The pages start empty: the scene component receives the page builder along with the view.
 * The paper carries its own starwash component, which gets the attribute rows, the costs of both
 * modes and the replace button. The sky sits in a larger group that devicemotion moves, apart from
 * the pages and the paper.
 */
import { currencyBar, dividerPicture, panelPicture, rowPicture, signMedal } from '../../src/art/kit';
import { growthArrow } from '../../src/art/limelight';
import { sceneryFor } from '../../src/art/scenery';
import { beautygalaxyscene } from '../../src/beauties/stars/beautygalaxyscene';
import { starwash, type WashCost, type WashRow } from '../../src/beauties/stars/starwash';
import { getTips } from '../../src/data/configdata';
import { Align, Label, type Node } from '../../src/engine';
import {
  atFoot,
  button,
  checkBox,
  group,
  image,
  label,
  oneOf,
  pageView,
  pictureButton,
  sceneRoot,
  titleSign,
  toggle,
  toOwner,
  touchable,
  valueBar,
} from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import { devicemotion } from '../../src/shell/widgets/devicemotion';
import buildPage, { PAGE } from '../prefabs/beauty/beautygalaxystars';

/**
 * Middle of the left half; nodeSky, the pages and the title share it, so they stay in one column.
 */
const SKY_X = -230;
const PAPER = { x: 388, width: 470, height: 584 } as const;
/**
 * Usable width inside the paper: 470 - 396 leaves a margin of 37 on both sides. Labels that start
 * at -INNER / 2 line up with the left end of the bars.
 */
const INNER = 396;
const MODE = { width: 192, height: 148 } as const;
const PILL = { width: 86, height: 34 } as const;
/** Keeps its distance from the upper edge on every screen. */
const AT_TOP = { top: 360, toScreen: true } as const;
/** The sky is larger than the screen, as the device tilts it. */
const ROOM = 1.14;

/**
 * Builds one attribute's line with its bar below and returns the parts, so starwash can fill them
 * without looking them up by name. Apart from the node's name and height, nothing differs between
 * rows.
 */
function washRow(n: number, y: number): WashRow {
  const lblAttrType = label({
    name: 'lblAttrType',
    type: 'heading',
    size: 25,
    x: -INNER / 2,
    anchor: [0, 0.5],
    align: 'left',
    width: 100,
  });
  const lblPercent = label({ name: 'lblPercent', type: 'number', size: 23, x: 20, width: 160 });
  const sprUpDown = image(growthArrow(true), { name: 'sprUpDown', x: 116, width: 22, height: 24 });
  const lblAttrChange = label({
    name: 'lblAttrChange',
    type: 'number',
    size: 23,
    x: 132,
    anchor: [0, 0.5],
    align: 'left',
    width: 66,
  });
  const ProgressBarAttr = valueBar('gold', { name: 'ProgressBarAttr', y: -27, width: INNER, height: 18 });
  const node = group({ name: `nodeAttr${n}`, y }, lblAttrType, lblPercent, sprUpDown, lblAttrChange, ProgressBarAttr);
  return { node, lblAttrType, ProgressBarAttr, lblPercent, lblAttrChange, sprUpDown };
}

/** An item and how many of it; the whole of it tells what the item is. */
function cost(name: string, x: number): WashCost & { node: Node } {
  // Has no picture yet; its size is fixed here, and the icon is handed out so that one can be set
  // for the actual item.
  const icon = image(null, { name: 'icon', y: 18, width: 48, height: 48 });
  const amount = label({ name: 'amount', type: 'number', size: 22, y: -24, width: PILL.width - 12 });
  const node = group(
    { name, x, y: -20, width: PILL.width, height: 92 },
    image(currencyBar(PILL.width, PILL.height), { y: -24 }),
    icon,
    amount,
  );
  // The whole node is made touchable, 86 by 92, and not just the icon or the number.
  return { icon, button: touchable(node), amount, node };
}

/** A way to wash, with what it takes; the chosen one is golden. */
function mode(name: string, tip: string, x: number) {
  // The centres are 90 apart and a pill is 86 wide, which leaves 4 between the two costs. They fit
  // in the mode's width of 192.
  const costs = [-45, 45].map((at, j) => cost(`cost${j}`, at));
  // The picture is given as a function of the chosen state, since the toggle needs one look for
  // each of its two states.
  const choice = toggle(
    { name, x, y: -92, ...MODE },
    (chosen) => image(rowPicture(chosen, MODE.width, MODE.height), MODE),
    label({ type: 'heading', tip, size: 24, y: 50, width: MODE.width - 20 }),
    ...costs.map(({ node: shown }) => shown),
  );
  return { toggle: choice, costs };
}

function washPaper() {
  const rows = [washRow(1, 238), washRow(2, 168)];
  const normal = mode('toggleNormal', 'normalwashpolish', -101);
  const best = mode('toggleAdvance', 'elaboratelywashpolish', 101);
  const modes = oneOf({ name: 'modes' }, normal.toggle, best.toggle);
  // Exactly one mode is checked from the start, and it is set after oneOf has joined the two
  // toggles into a group.
  normal.toggle.checked = true;
  const multi = checkBox('toggleMulti', { x: -104, y: -216, text: getTips('washpolishDtimes', 10) });
  multi.node.getChild('Label')!.getComponent(Label)!.setStyle({ size: 23 });
  // The click is passed on to the owner, so the check box needs no handler of its own here.
  multi.onClick(toOwner);
  const btnReplace = button('btnReplace', { kind: 'jade', tip: 'replace', size: 24, x: 108, y: 94, width: 178, height: 56 });
  return group(
    { name: 'wash', ...PAPER },
    image(panelPicture(PAPER.width, PAPER.height), { width: PAPER.width, height: PAPER.height }),
    label({ type: 'heading', tip: 'attributereplace', size: 27, x: -INNER / 2, y: 94, anchor: [0, 0.5] }),
    ...rows.map(({ node }) => node),
    btnReplace,
    image(dividerPicture(INNER), { y: 48 }),
    label({ type: 'heading', tip: 'attributewashpolish', size: 27, y: 14 }),
    modes,
    multi,
    button('btnWash', { tip: 'washpolish', size: 25, x: 104, y: -216, width: 186, height: 62 }),
  ).with(starwash, {
    rows,
    normalCosts: normal.costs,
    bestCosts: best.costs,
    btnReplace,
    sprfArrow: [growthArrow(true), growthArrow(false)],
  });
}

export default () => {
  const nodeSky = group({ name: 'nodeSky', x: SKY_X });
  // The enlarged group wraps the scenery, and devicemotion sits on that group and also targets it.
  // Lowering ROOM leaves less spare picture around the screen when the sky is shifted.
  const sky = group({ name: 'sky', scale: ROOM }, scenerybehind(sceneryFor('BeautyGalaxyScene')));
  sky.with(devicemotion, { target: sky, othernode: [] });
  const pages = pageView({ name: 'pages', x: SKY_X, y: -22, ...PAGE });
  const title = titleSign('提灯座', { y: 244 });
  const nodePurse = group({ name: 'nodePurse', y: 310 });
  // The purse stays at the middle of the head while the title is moved over the sky column by a
  // group of its own. The head as a whole is aligned to the top, so both keep their distance from
  // it.
  const head = group({ name: 'head' }, nodePurse, group({ x: SKY_X }, title));
  head.addComponent(Align).set(AT_TOP);
  const btnClose = pictureButton('btnClose', signMedal('left', 58, 'wood')).node;
  btnClose.addComponent(Align).set({ left: 13, top: 13 });
  const btnAttr = button('btnAttr', { kind: 'wood', tip: 'attribute', size: 24, x: -528, y: -300, width: 150, height: 58 }).node;
  const wash = washPaper();
  // The root takes btnAttr inside atFoot, but the component gets the bare node. The page entry is
  // the builder function itself and not a built page.
  return sceneRoot(sky, nodeSky, pages, head, wash, atFoot(btnAttr), btnClose).with(beautygalaxyscene, {
    pages,
    wash: wash.getComponent(starwash)!,
    lblTitle: title.getChild('lblTitle')!.getComponent(Label)!,
    btnAttr,
    nodePurse,
    nodeSky,
    tilting: sky.getComponent(devicemotion)!,
    page: buildPage,
  });
};
