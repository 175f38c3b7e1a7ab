import { currencyBar, elementDisc, nameBoard, panelPicture, signMedal, unfoldMark } from '../../../src/art/kit';
import { filterDisc } from '../../../src/art/limelight';
import { postEvent } from '../../../src/data/notification';
import { type Node, ToggleGroup } from '../../../src/engine';
import { petlist } from '../../../src/generals/petlist';
import { petslots } from '../../../src/generals/scene/petslots';
import {
  add,
  button,
  group,
  image,
  label,
  listView,
  oneOf,
  type Part,
  pictureButton,
  tabs,
  toggle,
  touchable,
} from '../../../src/kit';
import buildPetHead from '../pet/pethead';

/** The paper on which the heads lie, from the left and the middle of the screen. */
const PAPER = { x: 294, y: -23, width: 552, height: 650 };
const DISC = 60;
const ROW = 246;

/** Round buttons of which one is lit. */
function discs(names: readonly { name: string; face: Part }[], place: { x: number; step: number }) {
  const toggles = names.map(({ name, face }, i) => {
    const disc = (chosen: boolean) => image(filterDisc(chosen), { width: DISC, height: DISC });
    return toggle({ name, x: place.x + i * place.step, y: ROW, width: 74, height: 74 }, disc, face);
  });
  const row = oneOf({}, ...toggles);
  toggles[0].checked = true;
  return { node: row, toggles };
}
const element = (name: string, kind: 'fire' | 'wood' | 'water' | 'other') => ({ name, face: image(elementDisc(kind, 40)) });

/** The professions drop down from their button. */
function filters() {
  const arrow = image(unfoldMark(), { x: 44, y: 1 }).node;
  const filter = pictureButton(
    'petfilter',
    nameBoard(124, 56),
    { x: 474, y: ROW },
    label({ type: 'board', tip: 'filtering', size: 22, x: -12 }),
    arrow,
  ).node;
  const choices = ['all', 'profession1', 'profession2', 'profession3'].map((tip, i) => {
    const text = (chosen: boolean) => label({ type: 'board', tip, size: 22, color: chosen ? '#FFB43C' : '#FFE6A8', width: 100 });
    return toggle({ name: `petprofession${i}`, y: 87 - i * 58, width: 120, height: 56 }, text);
  });
  const panel = group(
    { name: 'PetCareerTab', x: 474, y: ROW - 154, zIndex: 5, active: false },
    image(nameBoard(130, 244), { width: 130, height: 244 }),
    ...choices,
  );
  const choice = panel.addComponent(ToggleGroup);
  for (const toggle of choices) toggle.group = choice;
  return { filter, arrow, filterpanel: panel, professions: choices };
}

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
      run: () => postEvent('keepsakecombinepanel'),
    }),
    slots(),
  );
  const { filter, arrow, filterpanel, professions } = filters();
  add(node, filter, filterpanel);
  return node.with(petlist, {
    list,
    isPetScene: true,
    elements: own.toggles,
    elementtabs: own.node,
    collected: collected.toggles,
    collectedtabs: collected.node,
    tabs: lists.toggles,
    filter,
    arrow,
    filterpanel,
    professions,
  });
};
