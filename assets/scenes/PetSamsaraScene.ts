/*
 * Builds the scene where pets are composed, dismissed or reborn: tabs, a sheet of paper with two
 * lists on the left, and one view for each of the three trades on the right. Each view has its own
 * builder, which puts up the nodes, attaches the component and returns that component instead of
 * the node. The default export joins the views to the root and hands them, with the tabs, lists
 * and filter, to `petsamsarascene`. That component comes last, when the tree it refers to is
 * complete.
 */
import { glow } from '../../src/art/effect/pieces';
import { closeMedal, currencyBar, elementDisc, panelPicture, shade, signMedal, tabPicture } from '../../src/art/kit';
import { filterDisc, floorRing, lacquerBoard, lampLight } from '../../src/art/limelight';
import { hall } from '../../src/art/scenery';
import { getItemSpriteFrame } from '../../src/data/datamanager';
import type { Label, Node, Toggle } from '../../src/engine';
import { pethead } from '../../src/generals/pethead';
import { composeview } from '../../src/generals/samsara/composeview';
import { dismissview } from '../../src/generals/samsara/dismissview';
import { petdismissitem } from '../../src/generals/samsara/petdismissitem';
import { petsamsarascene } from '../../src/generals/samsara/petsamsarascene';
import { rebirthview } from '../../src/generals/samsara/rebirthview';
import { petactor } from '../../src/generals/scene/petactor';
import {
  add,
  at,
  button,
  EVERYWHERE,
  group,
  image,
  label,
  listView,
  oneOf,
  type Place,
  pictureButton,
  put,
  sceneRoot,
  toggle,
  touchable,
} from '../../src/kit';
import { ITEMID_MONEY, ITEMID_SOUL_STONE } from '../../src/proto';
import { scenerybehind } from '../../src/shell/backdrop';
import buildPlace from '../prefabs/pet/petdismissitem';
import buildPetHead from '../prefabs/pet/pethead';
import buildMaterial from '../prefabs/pet/upgradeitem';

/**
 * With its centre at 251 and a width of 470 the paper runs from 16 to 486 across, and from 90 to
 * 706 down.
 */
const PAPER = { ...at(251, 398), width: 470, height: 616 };
/**
 * Serves both as the space between heads in a row and as the padding at the sides, so the columns
 * stay evenly spread.
 */
const GAP = 23;

/** The list shows heads small: what is written on them grows. */
function smallHead(): Node {
  // The shared head prefab is built first and then altered on this one copy, so heads elsewhere
  // keep their sizes.
  const cell = buildPetHead();
  const { lvlab, attributebg } = cell.getComponent(pethead)!;
  lvlab.setStyle({ size: 27 });
  put(lvlab, { width: 60, height: 32, x: 17 });
  put(attributebg, { width: 50, height: 50 });
  return cell;
}
/**
 * Whatever the height, the upper edge stays at 148, since the centre moves with it. 456 gives a
 * centre of 376 and an end at 604, which leaves room for the element discs round 654; 540 reaches
 * down to 688.
 */
const heads = (name: string, height: number) =>
  listView({
    name,
    ...at(251, 148 + height / 2),
    width: 434,
    height,
    gridnum: 4,
    spaceX: GAP,
    paddingX: GAP,
    spaceY: 28,
    paddingY: 8,
    cell: smallHead,
  });

/** Tabs of paper: the chosen one is white, the others lie in the shade. */
function tab(name: string, tip: string, x: number): Toggle {
  // Builds the look for one state. Both states use the same picture, and the one not chosen is
  // merely tinted darker, with a greyer text.
  const face = (chosen: boolean) => {
    const sheet = image(tabPicture(true, 132), { width: 132, height: 54 });
    if (!chosen) sheet.node.color = '#B4A68C';
    return add(
      group(),
      sheet,
      label({ type: 'heading', tip, size: 25, y: 2, width: 110, color: chosen ? '#0A2E42' : '#3E424A' }),
    );
  };
  return toggle({ name, ...at(x, 64), width: 136, height: 60 }, face);
}

/**
 * The lit discs are gathered in the same order as the elements, so `elementlights[i]` belongs to
 * the disc with index i. A new element must keep the two in step. With steps of 82 the four
 * centres fall at 127, 209, 291 and 373.
 */
function elementFilter() {
  const lights: Node[] = [];
  const discs = (['fire', 'wood', 'water', 'other'] as const).map((element, i) => {
    const light = image(filterDisc(true), { width: 68, height: 68 }).node;
    lights.push(light);
    // The light lies between the dark disc and the element's sign, so switching it changes the
    // ground and leaves the sign visible.
    const disc = group(
      { name: `${element}btn`, ...at(127 + i * 82, 654), width: 76, height: 76 },
      image(filterDisc(false), { width: 68, height: 68 }),
      light,
      image(elementDisc(element, 46)),
    );
    touchable(disc);
    return disc;
  });
  return { elements: group({ name: 'composeelements' }, ...discs), elementlights: lights };
}

/** What a cure costs: a picture and a number on a dark pill. */
function price(item: number, place: Place): { node: Node; lblConsume: Label } {
  // Returns the label beside the node because the view has to write the amount into it later; the
  // icon is fixed by `item` here.
  const lblConsume = label({ name: 'lblConsume', type: 'number', size: 25, x: 12, width: 96 });
  const icon = image(getItemSpriteFrame(item), { x: -56, width: 40, height: 40 });
  return { node: group(place, image(currencyBar(150, 38), { width: 150, height: 38 }), icon, lblConsume), lblConsume };
}

const title = (tip: string, x: number, y: number) => label({ type: 'title', tip, size: 30, ...at(x, y) });
/**
 * Spread first into a button's options, so anything named after it would win over these shared
 * values.
 */
const action = { height: 66, size: 27 } as const;

function composing(): composeview {
  const board = image(lacquerBoard(358, 420), at(1087, 300));
  const holder = (x: number, y: number, side: number) => group({ ...at(x, y), width: side, height: side });
  // The order is part of the contract with `composeview`: index 0 is the large place of 132, and 1
  // to 3 are the small ones of 92, from left to right.
  const places = [holder(1087, 218, 132), ...[972, 1087, 1202].map((x) => holder(x, 402, 92))];
  // Both costs start inactive. Their icons and labels go to the view as two lists, in which equal
  // indexes mean the same cost.
  const costs = [1018, 1156].map((x) => {
    const icon = image(null, { x: -54, width: 38, height: 38 });
    const text = label({ type: 'number', size: 24, x: 10, width: 78 });
    return { icon, text, node: group({ ...at(x, 530), active: false }, image(currencyBar(128, 36)), icon, text) };
  });
  // Whoever isn't made yet is seen against the light.
  const lamp = image(lampLight('steppe'), { y: 262, scale: 0.96, opacity: 210 });
  const actor = group({ name: 'figure', ...at(704, 578), scale: 0.92 }, lamp, image(floorRing()));
  const petnamenode = group({ name: 'petnamenode', ...at(704, 632), scale: 1.1 });
  const btnmore = pictureButton('btnmore', signMedal('help', 46), { ...at(866, 560), width: 74, height: 74 }).node;
  // The button keeps its 74 by 74 for the finger, while the sign within it is set to 46 so that it
  // isn't drawn at the full size.
  put(btnmore.getChild('bg')!, { width: 46, height: 46 });
  // Sleeps until it is switched on; its zIndex of 5 lifts it over the other children of
  // `composenode`.
  const composeblackbg = image(shade(1), { name: 'composeblackbg', ...EVERYWHERE, zIndex: 5, active: false }).node;
  // `actor.with(petactor)` runs while these arguments are evaluated, hence before
  // `getComponent(petactor)` further down asks for it.
  return group(
    { name: 'composenode' },
    actor.with(petactor),
    petnamenode,
    btnmore,
    board,
    label({ type: 'board', tip: 'consume', size: 24, ...at(1087, 122) }),
    ...places,
    ...costs.map(({ node }) => node),
    button('composebtn', { text: '合 成', ...at(1087, 595), width: 250, height: 76, size: 32 }),
    composeblackbg,
  )
    .with(composeview, {
      places,
      itemPrefab: buildMaterial,
      actor: actor.getComponent(petactor)!,
      petnamenode,
      btnmore,
      costicons: costs.map(({ icon }) => icon),
      costlabels: costs.map(({ text }) => text),
      composeblackbg,
    })
    .getComponent(composeview)!;
}

function dismissing(): dismissview {
  // Fills rows of four from the upper left: index 5 falls in column 1 of row 1, so at 810, 334.
  // The twelve keep this order in the `places` of `dismissview`.
  const cells = Array.from({ length: 12 }, (_, i) =>
    put(buildPlace(), { ...at(670 + (i % 4) * 140, 212 + Math.floor(i / 4) * 122), scale: 1.06 }),
  );
  const cost = price(ITEMID_MONEY, { name: 'dismisscost', ...at(1070, 547) });
  return group(
    { name: 'dismissnode' },
    image(lacquerBoard(600, 444), at(880, 310)),
    title('petdismisstitle', 880, 128),
    ...cells,
    cost.node,
    button('quicklyputbtn', { ...action, kind: 'wood', tip: 'quicklput', ...at(690, 604), width: 178 }),
    button('previewbtn', { ...action, kind: 'jade', tip: 'preview', ...at(880, 604), width: 160 }),
    button('dismissbtn', { ...action, tip: 'dismiss', ...at(1070, 604), width: 178 }),
  )
    .with(dismissview, { places: cells.map((cell) => cell.getComponent(petdismissitem)!), lblConsume: cost.lblConsume })
    .getComponent(dismissview)!;
}

function rebirthing(): rebirthview {
  // The same cell as for dismissing, but a single one and at 1.8 instead of 1.06. It is still
  // passed as a list of one, because `places` is a list.
  const cell = put(buildPlace(), { ...at(880, 308), scale: 1.8 });
  const cost = price(ITEMID_SOUL_STONE, { name: 'rebirthcost', ...at(980, 547) });
  return group(
    { name: 'rebirthnode' },
    image(lacquerBoard(360, 444), at(880, 310)),
    label({ type: 'title', text: '刺客重生', size: 30, ...at(880, 134) }),
    image(glow('gold', 420), { ...at(880, 308), additive: true, opacity: 90 }),
    cell,
    cost.node,
    button('rebirthpreviewbtn', { ...action, kind: 'jade', tip: 'preview', ...at(780, 604), width: 178 }),
    button('rebirthbtn', { ...action, text: '重生', ...at(980, 604), width: 178 }),
  )
    .with(rebirthview, { places: [cell.getComponent(petdismissitem)!], lblConsume: cost.lblConsume })
    .getComponent(rebirthview)!;
}

export default () => {
  // The order is relied on at the end, where the tabs are handed over by index: 0 composes, 1
  // decomposes, 2 is rebirth.
  const tabs = [
    tab('composeselectbtn', 'petsamsarabtntip0', 96),
    tab('decomposeselectbtn', 'petsamsarabtntip1', 236),
    tab('rebirthselectbtn', 'rebirth', 376),
  ];
  const tabrow = oneOf({ name: 'tabs' }, ...tabs);
  const lbltitle = label({ name: 'lbltitle', type: 'heading', size: 24, ...at(251, 122) });
  // Both lists begin at the same upper edge and lie over one another, so they can't sensibly be
  // shown together.
  const [recipelist, petlist] = [heads('recipelist', 456), heads('petlist', 540)];
  const costnodes = [790, 1010].map((x, i) => group({ name: `costnode${i}`, ...at(x, 54) }));
  const { elements, elementlights } = elementFilter();
  const room = put(scenerybehind(hall('clinic')), { name: 'clinic' });
  // The row of tabs comes before the paper, whose edge at 90 therefore covers the last bit of the
  // tab pictures, which reach down to 91.
  const node = sceneRoot(
    room,
    tabrow,
    image(panelPicture(PAPER.width, PAPER.height), PAPER),
    lbltitle,
    recipelist,
    petlist,
    elements,
    ...costnodes,
  );
  // The keys matter, for the object is spread into `petsamsarascene` as its fields, while its
  // values are added to the tree after the lists.
  const views = { composing: composing(), dismissing: dismissing(), rebirthing: rebirthing() };
  add(
    node,
    ...Object.values(views),
    button('exchangebtn', { kind: 'wood', tip: 'exchangemarket', ...at(1087, 684), width: 200, height: 62, size: 24 }),
    pictureButton('btnHelp', signMedal('help', 50), at(1164, 50)),
    pictureButton('backbtn', closeMedal(), at(1240, 50)),
  );
  return node.with(petsamsarascene, {
    ...views,
    room,
    recipelist,
    petlist,
    lbltitle,
    composeselectbtn: tabs[0],
    decomposeselectbtn: tabs[1],
    rebirthselectbtn: tabs[2],
    elements,
    elementlights,
    costnodes,
  });
};
