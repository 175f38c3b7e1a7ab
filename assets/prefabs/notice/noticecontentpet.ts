/*
 * Builds a notice about two generals: a sheet of text at the left, two figures under lamps at the
 * right and a detail button below each figure. Texts and figures are left empty for the component.
 * Figure, button and lamp with the same index belong together, and an empty holder named content
 * is drawn last, over everything else.
 */
import { FONT_BRUSH } from '../../../src/art/brush';
import { cardPicture } from '../../../src/art/kit';
import { noticecontentpet } from '../../../src/city/notice/noticecontentpet';
import { answersAt, button, closeLines, group, image, label, paperPanel } from '../../../src/kit';
import { lampBehind } from '../charge/bundle';
import { darkHall } from './darkhall';

const SHEET = { x: -262, y: -6, width: 372, height: 470 };

export default () => {
  // Both headlines share one name, so the component gets them by position in lblHeads: the large
  // red one first, the smaller brown one second.
  const head = (y: number, size: number, color: string) =>
    label({ name: 'lblHead', x: SHEET.x, y, size, color, width: 330, height: 64, style: { font: FONT_BRUSH, spacing: 4 } });
  const lblHeads = [head(162, 50, '#B8200F'), head(102, 38, '#3E2415')];
  const lblTips = [44, 14, -16].map((y) => label({ name: 'lblTips', x: SHEET.x, y, size: 18, width: 320 }));
  const time = { width: 320, height: 50, lines: 2, style: closeLines(15) };
  const lblTime = label({ name: 'lblTime', type: 'note', x: SHEET.x, y: -74, ...time });
  // The x values 84 and 318 return for the buttons and the lamps; change them together or a figure
  // leaves its light.
  const figureNodes = [84, 318].map((x, i) => group({ name: `figure${i}`, x, y: -172, scale: 0.94 }));
  // The buttons start hidden, so a notice without details needs no extra step.
  const detail = (name: string, x: number) =>
    button(name, { kind: 'wood', tip: 'detailtip', x, y: -206, width: 120, height: 48, active: false }).node;
  const [btnDetail1, btnDetail2] = [detail('btnDetail1', 84), detail('btnDetail2', 318)];
  const lamps = [84, 318].map((x) => lampBehind({ x, y: -24, width: 230, height: 300, radius: 128 }));
  // Each button is tied to the lamp at its own x, so the order of lamps matters.
  answersAt(btnDetail1, lamps[0]);
  answersAt(btnDetail2, lamps[1]);
  // Tied to the sheet: -262 and 324 give x 62, to the right of the sheet's edge at -76.
  const content = group({ name: 'content', x: SHEET.x + 324, y: 38 });
  return paperPanel(
    'noticecontentpet',
    { size: [960, 540] },
    darkHall(),
    ...lamps,
    image(cardPicture('normal', SHEET.width, SHEET.height), SHEET),
    ...lblHeads,
    ...lblTips,
    lblTime,
    ...figureNodes,
    btnDetail1,
    btnDetail2,
    content,
  ).with(noticecontentpet, { lblHeads, lblTips, lblTime, figureNodes, btnDetail1, btnDetail2, content });
};
