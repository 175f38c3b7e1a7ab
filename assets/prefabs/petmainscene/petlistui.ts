/*
 * Builds the screen that lists generals: tabs above, round element filters, a grid of heads on a
 * paper, and buttons for keepsakes and for more room along the foot. Two rows of discs are made by
 * the same helper, one for the player's own generals and one for the collection, and both are
 * handed to the petlist component with the list and the tabs. The room counter carries its own
 * component, petslots, and the filter with its panel comes from petfilter and is added last.
 */
import { currencyBar, elementDisc, panelPicture, signMedal } from '../../../src/art/kit';
import { filterDisc } from '../../../src/art/limelight';
import { postEvent } from '../../../src/data/notification';
import type { Node } from '../../../src/engine';
import { petlist } from '../../../src/generals/petlist';
import { petslots } from '../../../src/generals/scene/petslots';
import { add, button, group, image, label, listView, oneOf, type Part, tabs, toggle, touchable } from '../../../src/kit';
import { petfilter } from '../pet/petfilter';
import buildPetHead from '../pet/pethead';

/** The paper on which the heads lie, from the left and the middle of the screen. */
const PAPER = { x: 294, y: -23, width: 552, height: 650 };
/**
 * The picture is smaller than the toggle of 74 around it, so a touch 7 units beside the disc still
 * counts. With a step of 74 the touch areas meet without overlapping.
 */
const DISC = 60;
const ROW = 246;

/** Round buttons of which one is lit. */
function discs(names: readonly { name: string; face: Part }[], place: { x: number; step: number }) {
  // Each toggle stands one step right of the last: with x 76 and step 74, the disc at index 2 is
  // at 224.
  const toggles = names.map(({ name, face }, i) => {
    const disc = (chosen: boolean) => image(filterDisc(chosen), { width: DISC, height: DISC });
    return toggle({ name, x: place.x + i * place.step, y: ROW, width: 74, height: 74 }, disc, face);
  });
  const row = oneOf({}, ...toggles);
  // Needs at least one name, since an empty list would have no first toggle to light.
  toggles[0].checked = true;
  return { node: row, toggles };
}
const element = (name: string, kind: 'fire' | 'wood' | 'water' | 'other') => ({ name, face: image(elementDisc(kind, 40)) });

/** Room for generals, and a way to more of it. */
function slots(): Node {
  const petlistmynumandgridnum = label({ type: 'number', size: 24, color: '#FFF0CC', x: -18, width: 120 });
  const bar = image(currencyBar(190, 42), { width: 190, height: 42 });
  const node = group(
    { name: 'buygridbtn', x: 446, y: -310, width: 190, height: 74 },
    bar,
    petlistmynumandgridnum,
    image(signMedal('plus', 38), { x: 74 }),
  );
  // The node is a plain group and not a button, so it has to be made touchable itself.
  touchable(node);
  return node.with(petslots, { petlistmynumandgridnum });
}

/** Heads of the player's generals, or of everybody who can be collected; places are counted from the screen's left edge. */
export default (): Node => {
  const { x, y, width, height } = PAPER;
  const own = discs(
    [
      { name: 'petelement0', face: label({ type: 'button', tip: 'all', size: 22 }) },
      element('petelement1', 'fire'),
      element('petelement2', 'wood'),
      element('petelement3', 'water'),
      element('petelement4', 'other'),
    ],
    { x: 76, step: 74 },
  );
  // This row starts at the same x and height as the other, so the two lie on each other. Their
  // nodes go to petlist as elementtabs and collectedtabs besides the toggles, which lets a whole
  // row be switched. Without an "all" disc, fire is at 76 here but at 150 in the row above.
  const collected = discs(
    [
      element('collected1', 'fire'),
      element('collected2', 'wood'),
      element('collected3', 'water'),
      element('collected4', 'other'),
    ],
    {
      x: 76,
      step: 74,
    },
  );
  const lists = tabs(
    [
      { name: 'togglePetAll', tip: 'general' },
      { name: 'petpiecebtn', tip: 'handbook' },
    ],
    { x: 196, y: 320, tabWidth: 150, gap: 10 },
  );
  // Centred at -33 and 486 high, the grid reaches from 210 to -276. That just fits between the
  // discs, whose touch areas end at 209, and the keepsake button, which begins at -277; a change
  // of height has to respect both.
  const list = listView({
    name: 'list',
    x,
    y: -33,
    width: 520,
    height: 486,
    gridnum: 4,
    spaceX: 21,
    spaceY: 28,
    paddingX: 20,
    paddingY: 6,
    cell: buildPetHead,
    bar: false,
    empty: '还没有这样的刺客',
  });
  const node = group(
    { name: 'petlistui' },
    lists.node,
    image(panelPicture(width, height), { x, y, width, height }),
    own.node,
    collected.node,
    list,
    button('btnkeepsake', {
      kind: 'wood',
      text: '信物合成',
      x: 122,
      y: -310,
      width: 160,
      height: 66,
      size: 22,
      // Only the event is posted here, so the name must match the one its listener uses.
      run: () => postEvent('keepsakecombinepanel'),
    }),
    slots(),
  );
  const filters = petfilter({ x: 474, y: ROW, width: 124, height: 56 });
  // Added after everything else, so the filter panel comes later among the children than the list
  // it has to cover.
  add(node, filters.filter, filters.filterpanel);
  return node.with(petlist, {
    list,
    isPetScene: true,
    elements: own.toggles,
    elementtabs: own.node,
    collected: collected.toggles,
    collectedtabs: collected.node,
    tabs: lists.toggles,
    ...filters,
  });
};
