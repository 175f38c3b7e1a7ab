/*
 * Builds the seven-day charge panel: a framed scene with room for a figure on the left, and a
 * scrolling list of day rows on the right under a line of text. The rows come from
 * sevendayawarditem at the width of this list. The sevendaychargepanel component receives only the
 * parts whose content changes; captions are fixed here.
 */
import { signMedal } from '../../../src/art/kit';
import { group, label, listView, paperPanel, pictureButton } from '../../../src/kit';
import { sevendaychargepanel } from '../../../src/offers/sevencharge/sevendaychargepanel';
import { guestroom } from './guestroom';
import buildDay from './sevendayawarditem';

const STAGE = { x: -400, y: -18, width: 250, height: 440 };
const ROW = 740;

export default () => {
  // Added after the scene and its frame, so the figure is drawn in front of both.
  const petnode = group({ name: 'petnode', x: STAGE.x, y: -206, scale: 0.8 });
  const head = { y: 182, size: 21 } as const;
  // Stands between two fixed words, so the component has to write the bare number only.
  const chargedaylab = label({ ...head, name: 'chargedaylab', type: 'number', color: '#B8200F', x: -76, width: 40 });
  const time = { ...head, color: '#2F7A34' } as const;
  const endtimetiplab_1 = label({ ...time, name: 'endtimetiplab_1', tip: 'endtimetip', x: 226, width: 110 });
  const endtimetiplab_2 = label({ ...time, name: 'endtimetiplab_2', type: 'number', x: 370, width: 160 });
  // The height fits four rows exactly: 4 * 92 + 3 * 6 = 386. The cell is wrapped in a function to
  // pass ROW, as the row's default width of 764 would be too wide here.
  const listnode = listView({
    ...{ name: 'listnode', width: ROW, height: 386, x: 120, y: -40, spaceY: 6 },
    ...{ cell: () => buildDay(ROW), bar: false },
  });
  return paperPanel(
    'sevendaychargepanel',
    { size: [1120, 556], title: '七日充值', valance: 'cloth' },
    guestroom('BeautyHouseScene', STAGE),
    petnode,
    label({ ...head, text: '已经充值', x: -150, width: 100 }),
    label({ ...head, text: '天', x: -42, width: 30 }),
    ...[chargedaylab, endtimetiplab_1, endtimetiplab_2, listnode],
    pictureButton('btnHelp', signMedal('help', 44), { x: 476, y: 182 }),
  ).with(sevendaychargepanel, { petnode, listnode, chargedaylab, endtimetiplab_2 });
};
