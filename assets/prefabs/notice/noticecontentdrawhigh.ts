import { cardPicture } from '../../../src/art/kit';
import { noticecontentdrawhigh } from '../../../src/city/notice/noticecontentdrawhigh';
import { button, group, image, label, paperPanel } from '../../../src/kit';
import { lampBehind } from '../charge/bundle';
import { darkHall } from './darkhall';

const FEET = -88;
const SHEET = { y: -188, width: 760, height: 116 };

export default () => {
  const lblTips1 = label({ name: 'lblTips1', type: 'heading', size: 30, x: -110, y: -160, width: 480, height: 40 });
  const lblTips2 = label({ name: 'lblTips2', size: 18, x: -110, y: -192, width: 480 });
  const lblTime = label({ name: 'lblTime', type: 'note', x: -110, y: -218, width: 480 });
  const lblCount = label({ name: 'lblCount', type: 'number', size: 17, color: '#B8200F', x: 250, y: -160, width: 210 });
  const figureNodes = [-270, 0, 270].map((x, i) =>
    group({ name: `figure${i}`, x, y: FEET, scale: i === 1 ? 0.94 : 0.84, zIndex: i === 1 ? 1 : 0 }),
  );
  const lamps = [-270, 270, 0].map((x) => lampBehind({ x, y: x ? 22 : 42, radius: x ? 118 : 150 }));
  return paperPanel(
    'noticecontentdrawhigh',
    { size: [960, 540] },
    darkHall(),
    ...lamps,
    ...figureNodes,
    image(cardPicture('normal', SHEET.width, SHEET.height), { ...SHEET, zIndex: 2 }),
    group(
      { name: 'texts', zIndex: 3 },
      lblTips1,
      lblTips2,
      lblTime,
      lblCount,
      button('btngoto', { tip: 'lblgoto', x: 250, y: -204 }),
    ),
  ).with(noticecontentdrawhigh, { lblTips1, lblTips2, lblTime, lblCount, figureNodes });
};
