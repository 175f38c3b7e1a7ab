/*
 * Builds a notice with three figures under lamps in a dark hall and a sheet with texts and a
 * button below them. Figures and texts are empty here and go to the component. What is drawn first
 * lies behind: hall, lamps, figures, then the sheet over their lower ends.
 */
import { cardPicture } from '../../../src/art/kit';
import { noticecontentdrawhigh } from '../../../src/city/notice/noticecontentdrawhigh';
import { button, group, image, label, paperPanel, touchable } from '../../../src/kit';
import { lampBehind } from '../charge/bundle';
import { darkHall } from './darkhall';

const FEET = -88;
/** He stands in it with his name below him, and can be tapped. */
const FIGURE = { width: 240, height: 340, anchor: [0.5, 0.12] } as const;
const SHEET = { y: -188, width: 760, height: 116 };

export default () => {
  const lblTips1 = label({ name: 'lblTips1', type: 'heading', size: 30, x: -110, y: -160, width: 480, height: 40 });
  const lblTips2 = label({ name: 'lblTips2', size: 18, x: -110, y: -192, width: 480 });
  const lblTime = label({ name: 'lblTime', type: 'note', x: -110, y: -218, width: 480 });
  const lblCount = label({ name: 'lblCount', type: 'number', size: 17, color: '#B8200F', x: 250, y: -160, width: 210 });
  // These are empty holders in order from left to right; the component gets them in this order.
  // The middle one is larger, 0.94 against 0.84.
  const figureNodes = [-270, 0, 270].map((x, i) =>
    group({ ...FIGURE, name: `figure${i}`, x, y: FEET, scale: i === 1 ? 0.94 : 0.84 }),
  );
  // A holder has a fixed size, so it can be tapped before a figure stands in it.
  for (const node of figureNodes) touchable(node);
  // Split up for drawing: the middle figure is added last and so stands in front of its
  // neighbours.
  const [left, middle, right] = figureNodes;
  // x 0 is falsy, so the middle lamp gets y 42 and radius 150, the outer ones 22 and 118. It also
  // comes last and lies over them.
  const lamps = [-270, 270, 0].map((x) => lampBehind({ x, y: x ? 22 : 42, radius: x ? 118 : 150 }));
  return paperPanel(
    'noticecontentdrawhigh',
    { size: [960, 540] },
    darkHall(),
    ...lamps,
    left,
    right,
    middle,
    image(cardPicture('normal', SHEET.width, SHEET.height), SHEET),
    group({ name: 'texts' }, lblTips1, lblTips2, lblTime, lblCount, button('btngoto', { tip: 'lblgoto', x: 250, y: -204 })),
  ).with(noticecontentdrawhigh, { lblTips1, lblTips2, lblTime, lblCount, figureNodes });
};
