/*
 * Lays out a ring of sixteen prize places around a stage, with the beauty on the left half and the
 * controls on the right. Positions in the ring follow the order of `places`, and surprisegift gets
 * the item holders in that same order, so an index means the same place in both. A hidden veil
 * lies over the whole page; once shown, a touch on it calls the component's hurry().
 */
import { buttonText, cardPicture, nameBoard, signMedal, stageFrame } from '../../../src/art/kit';
import { flat, sceneryFor } from '../../../src/art/scenery';
import { add, button, group, image, label, pictureButton, touchable } from '../../../src/kit';
import { surprisegift } from '../../../src/offers/activities/surprise/surprisegift';
import buildCell from '../pet/petdismissitem';
import { PAGE } from './goodchargepanel';

const PLACE = { width: 92, height: 92 };
/**
 * Six columns need five steps and four rows need three. The 6 taken from the height leaves 3 free
 * above the top row and 3 below the bottom one.
 */
const [ACROSS, DOWN] = [(PAGE.width - PLACE.width) / 5, (PAGE.height - PLACE.height - 6) / 3];

/** Sixteen places round the stage, as the light runs: from the upper left, clockwise. */
const places = [
  ...[0, 1, 2, 3, 4, 5].map((x) => [x, 0] as const),
  ...[1, 2].map((y) => [5, y] as const),
  ...[5, 4, 3, 2, 1, 0].map((x) => [x, 3] as const),
  ...[2, 1].map((y) => [0, y] as const),
];
/**
 * The ring takes one place on each side, and the extra 24 leaves a gap of 12 all round the stage.
 */
const STAGE = { width: PAGE.width - 2 * PLACE.width - 24, height: PAGE.height - 2 * PLACE.height - 24 };
/** Where the player acts. */
const RIGHT = STAGE.width / 4 + 6;

export default () => {
  // Made before the holders because each group is used twice: as a child of its place and as an
  // entry in the array given to the component.
  const itemNode = places.map((_, i) => group({ name: `item_${i}` }));
  // Columns centre on 2.5 and rows on 1.5, with y turned over since rows count downwards. Place 14
  // is [0, 2], so it sits at -2.5 steps across and -0.5 steps down from the centre line's upper
  // side.
  const holders = places.map(([x, y], i) =>
    group(
      { name: 'place', x: (x - 2.5) * ACROSS, y: (1.5 - y) * DOWN },
      image(cardPicture('normal', PLACE.width, PLACE.height), PLACE),
      itemNode[i],
    ),
  );
  const beautyNode = group({ name: 'beautyNode', x: -STAGE.width / 4, y: -STAGE.height / 2 + 16, scale: 0.7 });
  // Spread first in each label, so later fields win: lblRefreshNum replaces both x and width.
  const line = { type: 'scenery', x: RIGHT, width: STAGE.width / 2 - 20 } as const;
  const lblTips = label({ ...line, name: 'lblTips', size: 18, y: 46, lines: 2 });
  const labelNode = group({ name: 'labelNode', x: RIGHT - 30, y: STAGE.height / 2 - 24 });
  const btnExtract = button('btnExtract', { kind: 'red', width: 216, height: 62, x: RIGHT, y: -14 });
  const iconBtn = image(null, { name: 'iconBtn', x: 34, y: 2, width: 40, height: 40 });
  const lblBtn = label({ name: 'lblBtn', type: 'number', size: 24, color: buttonText.red, x: 72, y: 2, width: 44 });
  add(btnExtract, label({ type: 'button', size: 25, text: '拆一盒', x: -42, y: 2, width: 110 }), iconBtn, lblBtn);
  const btnRefresh = button('btnRefresh', {
    kind: 'wood',
    text: '换一批',
    width: 130,
    height: 52,
    size: 20,
    x: RIGHT - 64,
    y: -84,
  });
  const lblRefreshNum = label({ ...line, name: 'lblRefreshNum', size: 17, x: RIGHT - 64, y: -121, width: 100 });
  const btnPreview = button('btnPreview', {
    kind: 'wood',
    text: '奖品',
    width: 110,
    height: 52,
    size: 20,
    x: RIGHT + 62,
    y: -84,
  });
  const veil = group({ name: 'veil', ...PAGE, active: false });
  const node = group(
    { name: 'surprisegift', ...PAGE },
    image(flat(sceneryFor('BeautyLingeringScene'), STAGE.width, STAGE.height), { name: 'stage', ...STAGE }),
    image(stageFrame(STAGE.width + 20, STAGE.height + 20)),
    image(nameBoard(150, 34), { x: -STAGE.width / 4, y: STAGE.height / 2 - 22, width: 150, height: 34 }),
    label({ type: 'board', size: 18, text: '本轮大礼', x: -STAGE.width / 4, y: STAGE.height / 2 - 21, width: 130 }),
    ...holders,
    beautyNode,
    labelNode,
    lblTips,
    btnExtract,
    btnRefresh,
    lblRefreshNum,
    btnPreview,
    pictureButton('btnHelp', signMedal('help', 36), { x: STAGE.width / 2 - 28, y: STAGE.height / 2 - 24 }),
    veil,
  );
  const result = node.with(surprisegift, {
    ...{ itemNode, btnExtract, btnRefresh, lblTips, lblRefreshNum, labelNode, beautyNode, iconBtn, lblBtn, veil },
    itemprefab: buildCell,
  });
  // The component is looked up at the moment of the touch, when `with` has long since attached it.
  touchable(veil, () => node.getComponent(surprisegift)!.hurry());
  return result;
};
