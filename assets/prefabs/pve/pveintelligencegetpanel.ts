/*
 * Builds the reader for a received letter. Three bodies share one panel: a plain sheet, a scroll
 * between two rods for confidential letters, and a banner announcing such a letter. Only the plain
 * sheet starts visible, and the component gets every body to switch between them. The foot with
 * the closing hint and the next button belongs to none of them, so it stays put whichever is
 * shown.
 */
import { letterPaper, scrollPaper, scrollRod } from '../../../src/art/books';
import { emblem } from '../../../src/art/emblem';
import { dividerPicture, noticeBand, sealPicture } from '../../../src/art/kit';
import { halo } from '../../../src/art/map/travel';
import { pveintelligencegetpanel } from '../../../src/campaign/letters/pveintelligencegetpanel';
import { button, group, image, label, row } from '../../../src/kit';

const PANEL = { width: 780, height: 540 };
const SHEET = { width: 640, height: 400 };
/** Above the buttons. */
const UP = 26;
const SCROLL = { width: 718, height: 430 };
const TEXT = 600;

export default () => {
  const titlelab = label({ name: 'titlelab', type: 'heading', size: 32, width: 440, y: 144 });
  // Four lines of 46 take 184 of the 190 height; a larger line height needs a taller label.
  const normallab = label({
    name: 'normallab',
    size: 30,
    width: 510,
    height: 190,
    lines: 4,
    align: 'left',
    y: -8,
    style: { lineHeight: 46 },
  });
  // Shared by both foot labels, which span -250 to -10 and 10 to 250. The const assertion keeps
  // 'note' a literal type when it is spread.
  const line = { type: 'note', size: 19, width: 240, y: -142 } as const;
  const numlab = label({ name: 'numlab', ...line, align: 'left', x: -130 });
  const timelab = label({ name: 'timelab', ...line, align: 'right', x: 130 });
  const normalnode = group(
    { name: 'normalnode', ...SHEET, y: UP },
    image(letterPaper(false, SHEET.width, SHEET.height), SHEET),
    titlelab,
    image(dividerPicture(380), { y: 112 }),
    normallab,
    numlab,
    timelab,
    image(sealPicture('启', 52), { x: 254, y: 136, angle: -6 }),
  );

  const importantbg = image(scrollPaper(SCROLL.width, SCROLL.height), { name: 'importantbg', ...SCROLL }).node;
  // The rods are 20 taller than the paper and centred 11 beyond its edges, so they cover the ends
  // of the scroll.
  const rod = (name: string, x: number) => image(scrollRod(SCROLL.height + 20), { name, x }).node;
  const [leftbg, rightbg] = [rod('leftbg', -370), rod('rightbg', 370)];
  const sectitlelab = label({ name: 'sectitlelab', type: 'heading', size: 30, tip: 'confidentialintelligence', y: 150 });
  const uplab = label({ name: 'uplab', type: 'heading', size: 28, color: '#B8200F', width: TEXT, align: 'left', y: 108 });
  const importantlab = label({
    name: 'importantlab',
    size: 29,
    width: TEXT,
    height: 176,
    lines: 4,
    align: 'left',
    valign: 'top',
    y: -4,
    style: { lineHeight: 44 },
  });
  // Right-aligned to end at x 262, just short of the ink seal centred at 292.
  const namelab = label({ name: 'namelab', type: 'heading', size: 24, width: 400, align: 'right', x: 62, y: -122 });
  const ink = image(sealPicture('密', 54), { name: 'ink', x: 292, y: -112 }).node;
  const writing = group({ name: 'writing' }, sectitlelab, uplab, importantlab, namelab, ink);
  // The rods come last to lie over both paper and writing. Paper and rods are also handed over
  // singly, so they can move without the writing.
  const importantnode = group({ name: 'importantnode', y: UP, active: false }, importantbg, writing, leftbg, rightbg);

  const importanttipnode = group(
    { name: 'importanttipnode', active: false },
    image(noticeBand(760, 150), { width: 760, height: 150 }),
    image(halo(190), { x: -170 }),
    image(emblem('letter'), { width: 108, height: 108, x: -170 }),
    label({ tip: 'confidentialintelligence', type: 'title', size: 52, x: 60 }),
  );

  const nextBtn = button('nextBtn', { text: '下一封', width: 170 }).node;
  const closetip = label({ name: 'closetip', type: 'scenery', tip: 'tapspacehide', size: 18 }).node;
  // The row's top is at -214, while the rods reach down to 26 - 225 = -199, which leaves 15
  // between them.
  const foot = row({ name: 'foot', y: -240, gap: 30, height: 52 }, closetip, nextBtn);
  return group({ name: 'pveintelligencegetpanel', ...PANEL }, normalnode, importantnode, importanttipnode, foot).with(
    pveintelligencegetpanel,
    {
      normalnode,
      titlelab,
      normallab,
      numlab,
      timelab,
      importantnode,
      importantbg,
      leftbg,
      rightbg,
      sectitlelab,
      uplab,
      importantlab,
      namelab,
      ink,
      importanttipnode,
      nextBtn,
      closetip,
    },
  );
};
