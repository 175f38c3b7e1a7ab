/*
 * Builds the node tree of the pet scene bottom up: land, boards and curtains first, then what lies
 * on `uinode`, then the root with the components that run it. Parts are made once and reach the
 * components as references, so `petnode`, for instance, is a child of `uinode`, the `spot` of
 * `limelight` and the carrier of the `actor`. Pictures made from null, such as the sky or the
 * companion's head, start blank. The order at the end matters: `petslide` and `limelight` must sit
 * on the root before `petmainscene` is given them.
 */
import { heartPicture } from '../../src/art/cells';
import { emblem } from '../../src/art/emblem';
import { closeMedal, medalPicture, signMedal } from '../../src/art/kit';
import { BOARDS, CURTAIN, floorRing, LAMP, LAND, silkBanner, stageBoards } from '../../src/art/limelight';
import { getTips } from '../../src/data/configdata';
import { Button, Particles } from '../../src/engine';
import { esotericapicker } from '../../src/generals/detail/esotericapicker';
import { sidesheet } from '../../src/generals/detail/sidesheet';
import { petlist } from '../../src/generals/petlist';
import { limelight } from '../../src/generals/scene/limelight';
import { petactor } from '../../src/generals/scene/petactor';
import { petcompanion } from '../../src/generals/scene/petcompanion';
import { petdeeds } from '../../src/generals/scene/petdeeds';
import { petmainscene } from '../../src/generals/scene/petmainscene';
import { petplate } from '../../src/generals/scene/petplate';
import { petslide } from '../../src/generals/scene/petslide';
import { weather } from '../../src/generals/scene/weather';
import { answersAt, group, image, label, type Part, pictureButton, sceneRoot, toOwner } from '../../src/kit';
import buildWoodwork from '../prefabs/common/woodwork';
import buildList from '../prefabs/petmainscene/petlistui';
import buildSheets from '../prefabs/petmainscene/sidesheets';

/** Where something is seen while the list is open, from the upper left corner of the screen. */
const at = (x: number, y: number) => ({ x, y: 360 - y });

/** A large medal on the curtain, its name below. */
function medal(name: string, side: number, place: { x: number; y: number }, tip: string, ...face: Part[]) {
  const plate = image(medalPicture('teal', side));
  // An empty `tip` makes no label, and the falsy value simply travels on as a part. Otherwise the
  // text hangs 8 under the plate's edge: for a side of 92 at y -54.
  const text = tip && label({ type: 'scenery', tip, size: 22, y: -side / 2 - 8 });
  // The touched square never falls below 74, so a medal with a side of 68 still gets 74 by 74,
  // while one of 92 keeps its own size.
  const node = group({ name, ...place, width: Math.max(74, side), height: Math.max(74, side) }, plate, ...face, text);
  node.addComponent(Button).onClick(toOwner).sprite = plate;
  return answersAt(node, text);
}
/**
 * `at` turns y but leaves x as counted from the left, so 1220, 497 becomes x 1220, y -137 within
 * `uinode`.
 */
const banner = (name: string, text: string, kind: 'red' | 'jade') =>
  pictureButton(name, silkBanner(text, kind), at(1220, 497)).node;
/**
 * Arrows start inactive and stay unseen until something switches them on.
 */
const arrow = (name: string, sign: 'left' | 'right', x: number) =>
  pictureButton(name, signMedal(sign, 56, 'gold'), { ...at(x, 662), active: false }).node;

/** The land with its sky, and the lamp between the two. */
function land() {
  // The names are matched to the variables by position, so both lists must keep the same order.
  const [sky, lamp, marks] = ['sky', 'lamp', 'marks'].map((name) => image(null, { name }));
  // Puts the left edge of the land at x 0 and its upper edge at y 360, whatever size LAND has.
  const top = { x: LAND.width / 2, y: 360 - LAND.height / 2 };
  for (const sprite of [sky, marks]) sprite.node.setSize(LAND.width, LAND.height).setPosition(top.x, top.y);
  lamp.node.setSize(LAMP.side, LAMP.side).setPosition(0, 360 - 306);
  const air = group({ name: 'air', x: LAND.width / 2 });
  air.addComponent(Particles);
  const node = group({ name: 'bgNode' }, sky, lamp, marks, air.with(weather));
  // The component exists only because `air.with(weather)` ran while `bgNode` was put together;
  // looked up earlier, it would not be there.
  return { node, sky, lamp, marks, weather: air.getComponent(weather)! };
}
/** Its inner edge stands at the node's place. */
const curtain = () =>
  image(null, { name: 'curtain', width: CURTAIN.width, height: CURTAIN.height, anchor: [0, 0.5], y: 360 - CURTAIN.height / 2 });

export default () => {
  const far = land();
  const boards = image(stageBoards(), { name: 'boards', anchor: [0, 0.5], y: 360 - (BOARDS.top + BOARDS.foot) / 2 });
  const curtains = [curtain(), curtain()];
  const righthouse = group({ name: 'righthouse' }, curtains[0]);
  curtains[0].node.x = -212;
  const lefthouse = group({ name: 'lefthouse', x: -598 }, curtains[1]);
  // Mirrored about its anchor at the left edge, this curtain spreads leftwards from the house's x
  // of -598, while the other spreads rightwards from -212.
  curtains[1].node.scaleX = -1;

  const petnode = group({ name: 'petnode', ...at(960, 578) }, image(floorRing(), { name: 'ring' })).with(petactor);
  const petnamenode = group({ name: 'petnamenode', ...at(230, 717) });
  const starnode = group({ name: 'starnode', scale: 1.4, ...at(755, 686) });
  const powerlab = label({ name: 'powerlab', type: 'number', size: 36, color: '#FFE9B4', ...at(925, 686), anchor: [0, 0.5] });
  const power = group({ name: 'powerbg' }, label({ type: 'board', text: '战力', size: 22, ...at(888, 688) }), powerlab);
  const plate = group({ name: 'plate' }, petnamenode, starnode, power).with(petplate, { petnamenode, starnode, powerlab });

  const beautyheadicon = image(null, { name: 'beautyheadicon', width: 62, height: 62, y: 3 });
  const plusicon = image(signMedal('plus', 44)).node;
  const fetternode = image(heartPicture(), { name: 'fetternode', x: -34, y: 30 }).node;
  // The three faces lie over one another in this order, the heart on top, and `petcompanion` gets
  // the same three to work with.
  const beautyiconbtn = medal('beautyiconbtn', 92, at(1220, 218), '', beautyheadicon, plusicon, fetternode);
  beautyiconbtn.with(petcompanion, { beautyheadicon, plusicon, fetternode });

  // The keys serve twice: the values become children of `uinode`, and the whole object is spread
  // into `petmainscene`. A button added here therefore also has to be a field that component
  // accepts.
  const buttons = {
    trainbtn: banner('trainbtn', getTips('train'), 'red'),
    petbtn: banner('petbtn', '返回', 'jade'),
    equipbtn: medal('equipbtn', 92, at(1220, 324), 'equipment_', image(emblem('bow'), { width: 56, height: 56 })),
    btnShare: medal('btnShare', 68, at(1220, 124), '', image(emblem('letter'), { width: 40, height: 40 })),
    moreinfobtn: pictureButton('moreinfobtn', signMedal('right', 46, 'gold'), { ...at(1246, 650), tip: 'detailtip', size: 21 })
      .node,
    leftchangebtn: arrow('leftchangebtn', 'left', 674),
    rightchangebtn: arrow('rightchangebtn', 'right', 1246),
  };
  const list = buildList();
  const nodePetTrainPos = group({ name: 'nodePetTrainPos' });
  // One screen's width, 1280, to the right of `nodePetTrainPos`; both are empty holders at first.
  const nodePetAbilityPos = group({ name: 'nodePetAbilityPos', x: 1280 });
  const front = [petnode, plate, beautyiconbtn, ...Object.values(buttons), list, nodePetTrainPos, nodePetAbilityPos];
  const uinode = group({ name: 'uinode' }, ...front);
  const sheets = buildSheets();
  // Works for direct children of `sheets` that carry a `sidesheet`. A name that isn't found there
  // fails here, while the scene is being built.
  const sheet = (name: string) => sheets.getChild(name)!.getComponent(sidesheet)!;

  const node = sceneRoot(
    far.node,
    boards,
    righthouse,
    lefthouse,
    buildWoodwork(),
    uinode,
    sheets,
    pictureButton('closebtn', closeMedal(56), { x: 596, y: 322 }),
  );
  // The slide is given the interface, the land, the boards and the right house. The left house,
  // the woodwork, the sheets and `closebtn` are not handed to it.
  node.with(petslide, { ui: uinode, land: far.node, boards: boards.node, house: righthouse });
  node.with(limelight, { sky: far.sky, lamp: far.lamp, marks: far.marks, curtains, weather: far.weather, spot: petnode });
  // The lookups below are evaluated before `petmainscene` is attached, so every component it is
  // given has to be on its node by now.
  return node.with(petmainscene, {
    list: list.getComponent(petlist)!,
    slide: node.getComponent(petslide)!,
    light: node.getComponent(limelight)!,
    actor: petnode.getComponent(petactor)!,
    plate: plate.getComponent(petplate)!,
    companion: beautyiconbtn.getComponent(petcompanion)!,
    deeds: node.addComponent(petdeeds),
    nodePetTrainPos,
    nodePetAbilityPos,
    ...buttons,
    skillborntui: sheet('skillborntui'),
    skiladdtui: sheet('skiladdtui'),
    beautylistui: sheet('beautylistui'),
    esoterica: sheets.getComponentInChildren(esotericapicker)!,
  });
};
