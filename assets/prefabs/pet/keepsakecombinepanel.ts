/*
 * Builds the panel for calling a general with keepsakes. Generals are listed at the left, the
 * chosen one stands in the middle, and the board at the right shows the keepsakes needed, a count
 * picker and the button to combine. The component links the three: it holds the list, the actor on
 * the stage and the places for keepsakes. These places and their texts are two lists with matching
 * indexes.
 */
import { wellPicture } from '../../../src/art/kit';
import { lacquerBoard, lacquerWell } from '../../../src/art/limelight';
import { RichText } from '../../../src/engine';
import { keepsakecombinepanel } from '../../../src/generals/keepsake/keepsakecombinepanel';
import { button, countPicker, group, image, label, listView, paperPanel } from '../../../src/kit';
import { nook } from '../common/nook';
import buildItem from '../item/item_new';

const PLACES = 3;
/**
 * Shared by the list and the well behind it, which adds 24 to both sides and so shows a rim of 12
 * all round.
 */
const LIST = { width: 412, height: 440 };

/** Whom there are keepsakes of, himself in the middle, and what it takes to call him. */
export default () => {
  const scrollViewGenerals = listView({
    ...LIST,
    name: 'scrollViewGenerals',
    x: -334,
    y: -24,
    gridnum: 4,
    spaceX: 18,
    spaceY: 20,
    paddingX: 18,
    paddingY: 12,
    cell: buildItem,
  });
  // An empty holder that goes to the nook as well as to the component, so both work on the same
  // node.
  const nameholder = group({ name: 'nameholder', x: -8, y: -201 });
  const { node: stage, actor } = nook(
    { x: 48, y: -14, width: 306, height: 462, floor: -80, land: 0.78, scale: 0.58, ahead: 40 },
    nameholder,
  );
  // The texts are anchored at their left edge: x 64 inside a place at 292 starts them at 356, and
  // 184 of width ends them at 540, just inside the board's edge at 550.
  const texts = Array.from({ length: PLACES }, () => {
    const text = group({ name: 'rchTxtContent', x: 64, width: 184, height: 64, anchor: [0, 0.5] }).addComponent(RichText);
    return Object.assign(text, { size: 22, align: 'left' });
  });
  // No y is given, so the three places start on top of each other; they have to be spread before
  // more than one is shown.
  const allKeepSakeBGs = texts.map((text, i) => group({ name: `keepsake${i + 1}`, x: 292 }, image(lacquerWell(104, 104)), text));
  // It lies on the same board as the keepsakes and starts active like them, so the component has
  // to show one or the other.
  const emptytip = label({
    name: 'emptytip',
    tip: 'assassinnotexistcannotcombine',
    size: 24,
    color: '#CDB48C',
    x: 380,
    y: 64,
    width: 280,
    lines: 2,
  }).node;
  const SelectCountCtrl = countPicker({ x: 380, y: -136, ends: false });
  // The well comes before the list and the board before the places, since later children lie in
  // front.
  return paperPanel(
    'keepSakeCombinePanel',
    { size: [1140, 560], title: '信物合成', valance: 'fretwork' },
    image(wellPicture(LIST.width + 24, LIST.height + 24), { x: -334, y: -24, width: LIST.width + 24, height: LIST.height + 24 }),
    scrollViewGenerals,
    stage,
    image(lacquerBoard(340, 470), { x: 380, y: -14 }),
    ...allKeepSakeBGs,
    emptytip,
    SelectCountCtrl,
    button('btnCompound', { tip: 'compose', x: 380, y: -202, width: 210, height: 62, size: 26 }),
  ).with(keepsakecombinepanel, {
    scrollViewGenerals,
    SelectCountCtrl,
    allKeepSakeBGs,
    texts,
    actor,
    nameholder,
    emptytip,
  });
};
