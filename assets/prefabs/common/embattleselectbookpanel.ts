/*
 * Lays out the choice of books for a formation: its icon, name, level and experience on top, a
 * grid of books in the middle, then a count slider and the use button. Grid cells come from the
 * book builder given to the list view.
 */
import { wellPicture } from '../../../src/art/kit';
import { embattleselectbookpanel } from '../../../src/battle/lineup/embattleselectbookpanel';
import { button, countSlider, image, label, listView, paperPanel, row, valueBar } from '../../../src/kit';
import buildBook from './embattleselectbookpanelitem';

const LIST = { width: 516, height: 220 };

export default () => {
  const embattleIcon = image(null, { x: -220, y: 152, width: 62, height: 62 });
  const lblEmbattleName = label({ type: 'heading', size: 24 });
  const lblEmbattleLv = label({ type: 'number', size: 18 });
  const title = row({ gap: 14, x: -176, y: 166, anchor: [0, 0.5] }, lblEmbattleName, lblEmbattleLv);
  const progressBarEmbattleExp = valueBar('gold', { x: -6, y: 136, width: 340, height: 16 });
  // The bar ends at -6 + 170 = 164, and the figures start 12 further right.
  const lblEmbattleExp = label({ type: 'number', size: 16, x: 176, y: 136, anchor: [0, 0.5] });
  // Five cells of 96 with four gaps of 6 take 504 of the 516, so a wider cell or gap would soon
  // break the row.
  const books = listView({ ...LIST, name: 'scrollViewSelect', y: -14, gridnum: 5, spaceX: 6, paddingY: 8, cell: buildBook });
  // Lies over the middle of the list and starts hidden, for the case of an empty list.
  const lblNoData = label({ tip: 'noitemtip', type: 'note', size: 18, y: -10, active: false });
  const counter = countSlider({ name: 'slider', y: -156, width: 520 });
  return paperPanel(
    'embattleselectbookpanel',
    { size: [600, 540], title: 'selectembattlebook' },
    embattleIcon,
    title,
    progressBarEmbattleExp,
    lblEmbattleExp,
    image(wellPicture(LIST.width + 16, LIST.height + 16), { y: -14, width: LIST.width + 16, height: LIST.height + 16 }),
    books,
    lblNoData,
    counter,
    label({ tip: 'samenameembattlebookcangetmoreembattleexp', type: 'note', size: 15, y: -190, width: 520 }),
    button('btnUse', { tip: 'use', y: -228, width: 160 }),
  ).with(embattleselectbookpanel, {
    embattleIcon,
    lblEmbattleName,
    lblEmbattleLv,
    progressBarEmbattleExp,
    lblEmbattleExp,
    books,
    counter,
    lblNoData,
  });
};
