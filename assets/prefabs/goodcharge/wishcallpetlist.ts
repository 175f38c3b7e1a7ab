/*
 * Builds the panel for choosing whom to wish for: a column of element filters on the left, a grid
 * of heads in the middle and a fold-out profession filter at the upper right. Both filters come
 * from `choices`, which lights one toggle of a set and starts on the first. The filter groups are
 * not handed to wishcallpetlist; their toggles carry numbered names such as element1 and
 * profession1.
 */
import { elementDisc, nameBoard, signMedal, unfoldMark, wellPicture } from '../../../src/art/kit';
import { filterDisc } from '../../../src/art/limelight';
import { CHOSEN, OTHER } from '../../../src/generals/filtermenu';
import { button, group, image, label, listView, oneOf, type Part, paperPanel, pictureButton, toggle } from '../../../src/kit';
import { wishcallpetlist } from '../../../src/offers/wishes/wishcallpetlist';
import buildHead from '../pet/pethead';

const LEFT = -322;

/** Buttons of which one is lit, one below the other. */
function choices(name: string, faces: readonly (readonly [lit: Part, unlit: Part])[], step: number, size: number) {
  const toggles = faces.map(([lit, unlit], i) => {
    // Names count from 1, while y starts at 0 and goes down by one step each. A size above 100
    // marks a wide text choice, which gets a height of 56; smaller sizes give a square.
    const place = { name: `${name}${i + 1}`, y: -i * step, width: size, height: size > 100 ? 56 : size };
    return toggle(place, (chosen) => group({}, chosen ? lit : unlit));
  });
  const node = oneOf({}, ...toggles);
  // Set after oneOf has joined the toggles, so the group begins with its first choice, "all" in
  // both uses.
  toggles[0].checked = true;
  return node;
}

export default () => {
  // The face comes as a function because it is needed twice, once lit and once unlit, and one node
  // cannot have two parents.
  const disc = (face: () => Part) =>
    [true, false].map((lit) => group({}, image(filterDisc(lit), { width: 64, height: 64 }), face())) as [Part, Part];
  const elements = choices(
    'element',
    [
      disc(() => label({ type: 'button', tip: 'all', size: 22 })),
      ...(['fire', 'wood', 'water', 'other'] as const).map((kind) => disc(() => image(elementDisc(kind, 42)))),
    ],
    68,
    68,
  ).setPosition(LEFT, 106);
  // Four choices at steps of 58 from 87 stand at 87, 29, -29 and -87, evenly about the middle of
  // the board that is 244 high.
  const professions = choices(
    'profession',
    ['all', 'profession1', 'profession2', 'profession3'].map((tip) => {
      const text = (color: string) => label({ type: 'board', tip, size: 22, color, width: 100 });
      return [text(CHOSEN), text(OTHER)] as const;
    }),
    58,
    120,
  ).setPosition(0, 87);
  const arrow = image(unfoldMark(), { x: 44, y: 1 }).node;
  const lblFilter = label({ type: 'board', tip: 'filtering', size: 22, x: -12 });
  const btnfilter = pictureButton('btnfilter', nameBoard(124, 56), { x: 282, y: 174 }, lblFilter, arrow).node;
  // Unfolds below btnfilter and reaches over the right side of the list, hence the raised zIndex.
  // It starts folded away.
  const nodeFilter = group(
    { name: 'nodeFilter', x: 282, y: 20, zIndex: 5, active: false },
    image(nameBoard(130, 244), { width: 130, height: 244 }),
    professions,
  );
  const lblTips1 = label({ name: 'lblTips1', type: 'heading', size: 25, color: '#8A2E26', x: 10, y: 174, width: 380 });
  const lblTips2 = label({ name: 'lblTips2', type: 'note', size: 18, x: -180, y: -200, width: 240 });
  // Its left edge is 43 - 309 = -266, which clears the element column, whose right edge is at
  // -288.
  const list = listView({
    ...{ name: 'list', x: 43, y: -12, width: 618, height: 306, gridnum: 5, spaceX: 14, spaceY: 26 },
    ...{ paddingX: 20, paddingY: 12, cell: buildHead, bar: false, empty: '这一类里没有可选的刺客' },
  });
  return paperPanel(
    'wishcallpetlist',
    { size: [780, 480], title: 'wishcall', valance: 'cloth' },
    image(wellPicture(638, 318), { x: 43, y: -12 }),
    elements,
    lblTips1,
    list,
    lblTips2,
    btnfilter,
    button('btncancel', { kind: 'wood', tip: 'cancel_', x: 226, y: -204, width: 160, height: 50, size: 23 }),
    button('btnok', { kind: 'red', tip: 'completeconfirm_', x: 44, y: -204, width: 160, height: 50, size: 23 }),
    pictureButton('btnHelp', signMedal('help', 44, 'gold'), { x: -340, y: 190 }),
    nodeFilter,
  ).with(wishcallpetlist, { list, lblTips1, lblTips2, btnfilter, lblFilter, nodeFilter, arrow });
};
