/*
 * Builds the page on which a general gains levels and classes, or, with `stars` set, the page for
 * his stars. trainingPage makes the head, the counters and the break marks that both share, then
 * adds a step view, and for levels a level view as well. Each view is a node with its own
 * component, and petupgradelv receives those components to drive them. The level view and the step
 * view take up the same space, so they are meant to be seen one at a time. countersOf also serves
 * pages outside this one.
 */
import { classPip } from '../../../src/art/growth';
import { dividerPicture, signMedal, starPicture } from '../../../src/art/kit';
import { growthArrow } from '../../../src/art/limelight';
import { itemlabel } from '../../../src/common/itemlabel';
import type { Component, Node } from '../../../src/engine';
import { petupgradelv } from '../../../src/generals/growth/petupgradelv';
import { upclassview } from '../../../src/generals/growth/upclassview';
import { upgradeitem } from '../../../src/generals/growth/upgradeitem';
import { upgradelevelattitem } from '../../../src/generals/growth/upgradelevelattitem';
import { upgradelevelview } from '../../../src/generals/growth/upgradelevelview';
import { upqualityview } from '../../../src/generals/growth/upqualityview';
import { staritem } from '../../../src/generals/staritem';
import { button, group, image, label, left, pictureButton, row } from '../../../src/kit';
import { ITEMID_GENERAL_CLASS_UP, ITEMID_GENERAL_EXP_STUFF, ITEMID_MONEY } from '../../../src/proto';
import { resourceLabel } from '../common/itemlabel';
import buildItem from '../pet/upgradeitem';
import buildSkill from '../pet/upgradeskill';
import buildStars from '../staritem';
import buildRow from './upgradelevelattitem';

/** Places are counted from the left edge and the middle of the screen. */
const MIDDLE = 274;

/**
 * The type is promised, not checked: on a node without that component the caller fails at the
 * first use of the result.
 */
const of = <T extends Component>(node: Node, type: new () => T): T => node.getComponent(type)!;

/**
 * Gives back the row components and not their nodes, because the views hand them on to be filled.
 * Heights fall by one step per row: with top 116 and step 47 they are 116, 69, 22, -25 and -72.
 */
const attributes = (top: number, step: number): upgradelevelattitem[] =>
  Array.from({ length: 5 }, (_, i) => of(buildRow().setPosition(MIDDLE, top - i * step), upgradelevelattitem));

/**
 * The tip key serves as the node's name too, so changing the text's key also renames the node.
 */
const caption = (tip: string, x: number, y: number, width = 60) =>
  label({ name: tip, tip, type: 'board', size: 22, color: '#E8C890', x, y, width, ...left });
/**
 * Level view and step view put their button at one and the same place, so it does not jump when
 * one follows the other.
 */
const mainButton = (name: string, tip: string) => button(name, { tip, size: 32, x: 386, y: -284, width: 226, height: 76 }).node;
const more = (name: string, x: number, y: number) => pictureButton(name, signMedal('help', 44), { x, y });

/** What a level costs, and the general's skills. */
function levelView(): Node {
  const rows = attributes(116, 47);
  const skills = group({ name: 'skills', x: MIDDLE, y: -186, width: 480, height: 90 });
  const upgradebtn = mainButton('upgradebtn', 'upgrade5');
  // Icons and prices are built from the same two heights and belong together by index: icon 0 and
  // price 0 share -268. The icons have no picture until the component sets one.
  const priceIcons = [-268, -302].map((y) => image(null, { x: 104, y, width: 32, height: 32 }));
  const prices = [-268, -302].map((y) => label({ type: 'number', size: 25, color: '#FFFFFF', x: 126, y, width: 106, ...left }));
  const upgradenode = group({ name: 'frame3' }, caption('consume', 36, -284), ...priceIcons, ...prices, upgradebtn);
  // Stands at the height of the cost line but outside upgradenode, so hiding the costs at the
  // highest level does not hide this text with them.
  const maxlabel = label({ name: 'maxlabel', type: 'board', size: 26, x: MIDDLE, y: -284, width: 440 });
  return group(
    { name: 'uplvnode' },
    ...rows,
    image(dividerPicture(440), { x: MIDDLE, y: -104, width: 440, opacity: 150 }),
    label({ tip: 'tapunlockskillcanlvup', type: 'note', size: 21, color: '#D8BC94', x: MIDDLE, y: -124, width: 420 }),
    skills,
    more('uplvdetailbtn', 490, 222),
    upgradenode,
    maxlabel,
  ).with(upgradelevelview, {
    rows,
    skills,
    prices,
    priceIcons,
    upgradenode,
    upgradebtn,
    maxlabel,
    skillPrefab: buildSkill,
  });
}

/** What a great step costs, and what it brings: a class, or with `stars` a star. */
function stepView(stars: boolean): Node {
  // The rows stand closer than in the level view: with a step of 43 the last is at -58, above the
  // divider at -84, and the costs fit under it.
  const rows = attributes(114, 43);
  const number = (x: number, color: string) => label({ type: 'number', size: 25, color, x, y: 162, ...left });
  const [curlvlab, nextlvlab] = [number(306, '#FFFFFF'), number(396, '#7CE68A')];
  const costs = group({ name: 'costs', x: 98, y: -154 });
  const skillunlockab = group({ name: 'skillunlockab' }, caption('skillunlock', 36, -284, 110));
  const skillnode = group({ name: 'skillnode', x: 190, y: -284 });
  const upclassbtn = mainButton('upclassbtn', stars ? 'equiptrain2' : 'breaktip');
  // Both kinds of step take these same fields; the star view only adds to them.
  const parts = {
    curlvlab,
    nextlvlab,
    rows,
    costs,
    skillunlockab,
    skillnode,
    upclassbtn,
    itemPrefab: buildItem,
    skillPrefab: buildSkill,
  };
  // Lies where curstar will be and starts hidden. It is used only in the star view, as the class
  // view returns before it is added.
  const nostar = image(starPicture(false, 26), { x: 224, y: 204, width: 28, height: 28, active: false }).node;
  // A quarter turn makes the upright arrow point sideways, from the old value to the new one.
  const arrow = (x: number, y: number) => image(growthArrow(true), { x, y, angle: -90, width: 22, height: 24 });
  const node = group(
    { name: stars ? 'upqualitynode' : 'upclassnode' },
    caption('upperlevellimit', 172, 162, 110),
    curlvlab,
    arrow(372, 162),
    nextlvlab,
    ...rows,
    image(dividerPicture(440), { x: MIDDLE, y: -84, width: 440, opacity: 150 }),
    caption('consume', 36, -98),
    costs,
    skillunlockab,
    skillnode,
    more('upclassdetailbtn', 490, 222),
    upclassbtn,
  );
  // From here on everything is for stars only.
  if (!stars) return node.with(upclassview, parts);
  const [curstar, nextstar] = [224, 394].map((x) => of(buildStars().setPosition(x, 204), staritem));
  // The scale is set on the star nodes themselves, so it enlarges whatever stars the component
  // shows in them.
  for (const { node: star } of [curstar, nextstar]) star.scale = 1.5;
  node.addChild(curstar.node);
  node.addChild(nextstar.node);
  const forth = arrow(310, 204).node;
  for (const part of [nostar, forth]) node.addChild(part);
  return node.with(upqualityview, { ...parts, curstar, nextstar, nostar, arrow: forth });
}

/** What the player has of the things that a page spends, above the board. */
export const countersOf = (items: readonly number[]): Node[] =>
  items.map((item, i) => {
    // Steps of 176 from 98 give 98, 274 and 450, so three counters are centred on the board, while
    // two leave the right end free.
    const counter = resourceLabel(150, 34).setPosition(98 + i * 176, 328);
    of(counter, itemlabel).setItemID(item);
    // Each counter only shows the amount here, so its add button is hidden.
    of(counter, itemlabel).setBtnAddVisible(false);
    return counter;
  });

/** The page of levels and classes, or with `stars` that of the stars. */
export const trainingPage = (stars: boolean): Node => {
  const head = of(buildItem().setPosition(96, 212), upgradeitem);
  // Brings the head to 118 units whatever its own width: one of 100 would get the scale 1.18. The
  // width must not be zero.
  head.node.scale = 118 / head.node.width;
  const lvlab = label({ name: 'lvlab', type: 'number', size: 32, color: '#FFF0CC', x: 172, y: 250, ...left });
  const profession = image(null, { name: 'profession', x: 438, y: 250, width: 40, height: 40 });
  // Anchored at its left end and left empty, so the marks put into it later run to the right from
  // 232.
  const breaklayout = row({ name: 'breaklayout', anchor: [0, 0.5], x: 232, y: 206, height: 30, gap: 4 });
  const breaknode = group({ name: 'breaknode' }, caption('breaktip', 172, 206), breaklayout);
  const counters = countersOf([ITEMID_MONEY, ITEMID_GENERAL_EXP_STUFF, ITEMID_GENERAL_CLASS_UP]);
  const step = stepView(stars);
  // The star page has no level view. The null goes into the group as it is and on to petupgradelv
  // as levels, which therefore has to allow for it.
  const levels = stars ? null : levelView();
  // The component looked up must be the one stepView attached for the same value of `stars`, or
  // nothing is found.
  const steps = of<upclassview | upqualityview>(step, stars ? upqualityview : upclassview);
  return group({ name: 'petupgradelv' }, ...counters, head, lvlab, profession, breaknode, levels, step).with(petupgradelv, {
    head,
    lvlab,
    profession,
    breaknode,
    breaklayout,
    pipFrames: [classPip(false), classPip(true)],
    counters,
    steps,
    levels: levels && of(levels, upgradelevelview),
  });
};

/**
 * Opened by itself, the prefab is the page of levels and classes.
 */
export default () => trainingPage(false);
