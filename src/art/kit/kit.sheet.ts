/*
 * Paints a sample sheet of the kit's pictures on the canvas it is given, some at their own size
 * and some resized, with captions on top. Pictures are painted at once through `put`, so a later
 * call covers an earlier one. Captions are only queued by `say` and are painted last, once the
 * fonts are loaded for their characters. Seals and discs paint characters themselves, so their
 * fonts are awaited before anything is put down.
 */
import type { Brush, Picture } from '../../engine/picture';
import { FONT_BRUSH, FONT_DISPLAY, FONT_TEXT, TEXT } from '../brush';
import { emblem } from '../emblem';
import { type FontFace, fontOf, loadFonts } from '../fonts';
import * as kit from './index';

/**
 * Canvas pixels to one layout unit: 1600 by 1180 pixels give 1280 by 944 units, which is the size
 * of the paper laid down first.
 */
const SCALE = 1.25;

/** Draws a picture as a nine-slice sprite would show it at another size. */
function stretch(brush: Brush, picture: Picture, x: number, y: number, width: number, height: number): void {
  // Rounding up keeps the last part of a pixel: a picture 18 wide needs 22.5 pixels and gets 23.
  const canvas = new OffscreenCanvas(Math.ceil(picture.width * SCALE), Math.ceil(picture.height * SCALE));
  const inner = canvas.getContext('2d');
  if (!inner) return;
  // The scale must be set before painting, because `panelShadow` reads it from the transform to
  // size its blur.
  inner.scale(SCALE, SCALE);
  picture.paint?.(inner);
  if (!picture.slice) {
    brush.drawImage(canvas, 0, 0, picture.width * SCALE, picture.height * SCALE, x, y, width, height);
    return;
  }
  const [left, top, right, bottom] = picture.slice;
  // Each entry holds source start, source length, target start and target length. The outer strips
  // keep their size and the middle takes up the difference: a bar 240 wide with borders of 10,
  // shown at 180, squeezes its middle from 220 to 160.
  const columns = [
    [0, left, x, left],
    [left, picture.width - left - right, x + left, width - left - right],
    [picture.width - right, right, x + width - right, right],
  ];
  const rows = [
    [0, top, y, top],
    [top, picture.height - top - bottom, y + top, height - top - bottom],
    [picture.height - bottom, bottom, y + height - bottom, bottom],
  ];
  for (const [sx, sw, dx, dw] of columns) {
    for (const [sy, sh, dy, dh] of rows) {
      // A slice may leave no middle, and such a strip is skipped. Only source lengths are tested,
      // so callers must ask for a target at least as large as its two borders together.
      if (sw > 0 && sh > 0) brush.drawImage(canvas, sx * SCALE, sy * SCALE, sw * SCALE, sh * SCALE, dx, dy, dw, dh);
    }
  }
}

export default async (canvas: HTMLCanvasElement) => {
  // Setting a canvas's size resets its context, so this has to come before the scale is set.
  canvas.width = 1600;
  canvas.height = 1180;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  const jobs: { face: FontFace; size: number; text: string; x: number; y: number; colour: string; weight: number }[] = [];
  const say = (text: string, x: number, y: number, size: number, colour = TEXT, face: FontFace = FONT_DISPLAY, weight = 400) =>
    jobs.push({ face, size, text, x, y, colour, weight });
  brush.scale(SCALE, SCALE);
  const seals = ['武', '贵', '火', '世'].map((char, i) => kit.sealPicture(char, 48 - i * 7));
  const discs = (['wood', 'water', 'fire', 'other', 'beauty'] as const).map((name) => kit.elementDisc(name, 34));
  // `stretch` paints immediately and the characters are centred by measuring them, so a font that
  // arrived later would leave both the wrong shape and the wrong place.
  await loadFonts([...seals, ...discs].flatMap((picture) => picture.texts ?? []));
  // The size defaults to the picture's own. The time measured covers painting the picture as well
  // as copying it, and only those above 12 ms are logged.
  const put = (picture: Picture, x: number, y: number, width = picture.width, height = picture.height) => {
    const start = performance.now();
    stretch(brush, picture, x, y, width, height);
    const cost = performance.now() - start;
    if (cost > 12) console.log(picture.key, `${cost.toFixed(1)} ms`);
  };
  put(kit.paperTexture(1280, 944), 0, 0);

  (['red', 'jade', 'gold', 'wood'] as const).forEach((kind, row) => {
    (['normal', 'hover', 'pressed', 'disabled'] as const).forEach((state, column) => {
      put(kit.buttonPicture(kind, state), 20 + column * 160, 20 + row * 58, 148, 50);
      // The place is the caption's middle: 94 is 20 plus half of 148, while 43 lies 2 above the
      // button's middle at 45.
      say(
        ['常态', '悬停', '按下', '不可用'][column],
        94 + column * 160,
        43 + row * 58,
        21,
        state === 'disabled' ? kit.buttonText.disabled : kit.buttonText[kind],
      );
    });
  });
  for (let quality = 1; quality <= 6; quality++) {
    put(kit.tilePicture(quality as kit.Quality), 20 + (quality - 1) * 84, 262, 76, 76);
    put(kit.generalCard(quality as kit.Quality), 680 + (quality - 1) * 98, 20, 90, 131);
    put(kit.headFrame(quality as kit.Quality), 680 + (quality - 1) * 70, 164, 62, 62);
  }
  put(kit.emptyTile(), 524, 262, 76, 76);
  put(kit.lockedTile(), 608, 262, 76, 76);
  for (const [i, seal] of seals.entries()) put(seal, 700 + i * 56, 240 + i * 3);
  for (const [i, disc] of discs.entries()) put(disc, 940 + i * 42, 244);
  put(kit.starPicture(true), 1160, 250);
  put(kit.starPicture(false), 1186, 250);
  (['gold', 'jade', 'red', 'blue', 'cream'] as const).forEach((kind, i) => {
    const height = [20, 16, 12, 12, 8][i];
    put(kit.barPicture(kind, 'groove', 240, height), 700, 296 + i * 24, 260, height);
    // The fill is put down after its groove and made shorter, 180 against 260, to look like a bar
    // partly full.
    put(kit.barPicture(kind, 'fill', 240, height), 700, 296 + i * 24, 180, height);
  });
  put(kit.closeMedal(), 990, 290);
  put(kit.redDot(), 1046, 300);
  const features = ['btn_signin', 'btn_activity', 'btn_mail', 'btn_bag', 'btn_general', 'btn_shop'];
  for (const [i, ring] of (['red', 'teal', 'blue', 'green', 'plum', 'wood'] as const).entries()) {
    // Four medals to a row: the fifth, with `i` at 4, starts the second row at 980, 416.
    const [x, y] = [980 + (i % 4) * 72, 344 + Math.floor(i / 4) * 72];
    put(kit.medalPicture(ring), x, y);
    put(emblem(features[i]), x + 13, y + 13, 38, 38);
  }
  for (const [i, sign] of (['plus', 'minus', 'left', 'right', 'help', 'check'] as const).entries()) {
    put(kit.signMedal(sign, 30, i > 3 ? 'gold' : 'jade'), 1130 + (i % 4) * 34, 420 + Math.floor(i / 4) * 36);
  }
  put(kit.currencyBar(), 700, 420, 160, 30);
  put(emblem('item_1'), 698, 420, 30, 30);
  say('86.4万', 790, 435, 16, '#FFF0CC', FONT_TEXT, 600);
  put(kit.nameBoard(), 700, 460);
  say('招贤馆', 745, 474, 18, '#FFE6A8');
  put(kit.editBoxPicture(), 700, 500, 250, 44);
  say('回春葫芦', 760, 522, 18);
  put(kit.togglePicture(true), 870, 420);
  put(kit.togglePicture(false), 904, 420);
  put(kit.switchPicture(true), 800, 460);
  put(kit.switchPicture(false), 876, 460);
  put(kit.sliderKnob(), 944, 460);

  // The shadow goes under the panel and is larger by `PANEL_SHADOW` on each side, here 708 by 588
  // from -4, 356.
  put(kit.panelShadow(), 40 - kit.PANEL_SHADOW, 400 - kit.PANEL_SHADOW, 620 + kit.PANEL_SHADOW * 2, 500 + kit.PANEL_SHADOW * 2);
  put(kit.panelPicture(620, 500), 40, 400);
  put(kit.titleBoard(), 240, 372, 220, 64);
  say('聚宝商行', 350, 402, 36, '#FFE6A8', FONT_BRUSH);
  put(kit.closeMedal(), 632, 380);
  ['杂货', '兵甲', '将魂'].forEach((name, i) => {
    put(kit.tabPicture(i === 1), 70 + i * 122, 444);
    say(name, 127 + i * 122, 464, 21, i === 1 ? kit.tabText.chosen : kit.tabText.other);
  });
  (['normal', 'chosen', 'soldout'] as const).forEach((state, i) => {
    put(kit.cardPicture(state), 70 + i * 184, 496);
    put(kit.tilePicture((i + 3) as kit.Quality), 117 + i * 184, 530, 82, 82);
    put(emblem(['equip_12', 'item_lotus', 'equip_13'][i]), 124.5 + i * 184, 537.5, 67, 67);
    say('玄铁重铠', 158 + i * 184, 517, 20, kit.qualityColours[(i + 3) as kit.Quality].name);
    put(kit.buttonPicture('gold', i === 2 ? 'disabled' : 'normal'), 88 + i * 184, 640, 140, 46);
  });
  put(kit.rowPicture(), 70, 708, 400, 72);
  put(kit.rowPicture(true), 70, 784, 400, 72);
  put(kit.wellPicture(), 480, 710, 150, 146);
  put(kit.scrollBar('track'), 636, 500, 10, 180);
  put(kit.scrollBar(), 636, 510, 10, 70);

  put(kit.dialogPicture(), 720, 600, 400, 280);
  put(kit.titleBoard(), 830, 572, 180, 64);
  put(kit.tassel(), 850, 628);
  put(kit.tassel(), 972, 628);
  say('购买', 920, 602, 34, '#FFE6A8', FONT_BRUSH);
  put(kit.dividerPicture(), 760, 780, 320, 14);
  put(kit.bubblePicture(), 760, 690, 200, 84);
  say('客官，今日新到', 860, 724, 16, TEXT, FONT_TEXT);
  put(kit.ribbonPicture(), 980, 700);
  put(kit.buttonPicture('wood'), 760, 810, 130, 50);
  put(kit.buttonPicture('red'), 950, 810, 130, 50);
  put(kit.stripPicture(), 1140, 820, 130, 60);
  put(kit.noticeBand(), 720, 890, 540, 44);

  // By now every caption is queued, so one call can ask for all their characters.
  await loadFonts(jobs.map(({ face, size, text, weight }) => ({ font: fontOf(face, size, weight), text })));
  brush.textAlign = 'center';
  brush.textBaseline = 'middle';
  for (const job of jobs) {
    brush.font = fontOf(job.face, job.size, job.weight);
    brush.fillStyle = job.colour;
    brush.fillText(job.text, job.x, job.y);
  }
};
