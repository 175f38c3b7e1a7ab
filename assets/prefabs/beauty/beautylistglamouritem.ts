/*
 * Builds one row of the beauty list, with name, hearts, four charms and a pair of buttons for
 * putting on and off. Each charm is a small component of its own, made by charm and collected in
 * an array for the row's component. A tap on the row goes to that component's onClickEvent, while
 * the emblem pictures are shared by all four charms.
 */
import { heartPicture } from '../../../src/art/cells';
import { emblem } from '../../../src/art/emblem';
import { rowPicture } from '../../../src/art/kit';
import { glamouritem } from '../../../src/beauties/gifts/glamouritem';
import { beautylistglamouritem } from '../../../src/beauties/own/beautylistglamouritem';
import { Label } from '../../../src/engine';
import { button, group, image, label, left, touchable } from '../../../src/kit';

const [WIDTH, HEIGHT] = [520, 128];
const HEARTS = 3;
/**
 * Made once when the module loads, and the same array goes to each charm as iconFrames. Treat it
 * as read-only, since a change would reach the other rows too.
 */
const natures = [1, 2, 3, 4].map((nature) => emblem(`beautynature${nature}`));
/**
 * Index order is left to right, then down: 0 and 1 on the upper line, 2 and 3 on the lower. charm
 * passes that index to setGlamourIndex, so reordering the places reorders the charms.
 */
const places = [
  [-50, -4],
  [128, -4],
  [-50, -41],
  [128, -41],
] as const;

/** A charm in one line: its seal, its strength, its level. */
function charm([x, y]: (typeof places)[number], i: number): glamouritem {
  const natureIcon = image(null, { x: -70, width: 30, height: 30 });
  const lblNatureName = label({ active: false });
  const lblGlamour = label({ ...left, name: 'lblGlamour', type: 'number', size: 23, x: -48, width: 52 });
  const lblLevel = label({ ...left, name: 'lblLevel', size: 21, color: '#7A5A38', x: 8, width: 82 });
  const node = group({ name: 'glamouritem', x, y }, natureIcon, lblNatureName, lblGlamour, lblLevel);
  const result = node.with(glamouritem, { natureIcon, lblNatureName, lblGlamour, lblLevel, iconFrames: natures });
  const item = result.getComponent(glamouritem)!;
  // Called after with has supplied the icons and labels, so the component has its parts before it
  // learns its index.
  item.setGlamourIndex(i);
  return item;
}

export default () => {
  const selectedEffect = image(rowPicture(false, WIDTH, HEIGHT), { name: 'selectedEffect' });
  const lblName = label({ name: 'lblName', type: 'heading', size: 26, x: -122, y: 39, anchor: [0, 0.5] });
  const hearts = Array.from(
    { length: HEARTS },
    (_, i) => image(heartPicture(), { name: 'heart', x: 4 + i * 32, y: 39, width: 28, height: 28 }).node,
  );
  const allGlamourItems = places.map(charm);
  const natureIcon = image(null, { name: 'natureIcon', x: -232, y: 37, width: 34, height: 34, zIndex: 1 });
  // Both buttons spread this one rectangle and therefore cover each other completely; they are
  // meant as alternatives, not neighbours.
  const call = { x: 198, y: 36, width: 108, height: 46, size: 22 };
  const btnPutOn = button('putonbtn', { ...call, tip: 'putonline' });
  const btnPutOff = button('putoffbtn', { ...call, kind: 'wood', tip: 'putoffline' });
  const node = group(
    { name: 'beautylistglamouritem', width: WIDTH, height: HEIGHT },
    selectedEffect,
    lblName,
    ...hearts,
    ...allGlamourItems,
    natureIcon,
    btnPutOn,
    btnPutOff,
  );
  // The component is looked up at the moment of the tap, because it is attached only by the with
  // call below and does not exist yet here.
  touchable(node, () => node.getComponent(beautylistglamouritem)!.onClickEvent());
  return node.with(beautylistglamouritem, {
    selectedEffect,
    lblName,
    hearts,
    allGlamourItems,
    natureIcon,
    btnPutOn,
    btnPutOff,
    btnPutOnLabel: btnPutOn.text!.node.getComponent(Label)!,
  });
};
