/*
 * Paints one tall canvas with the poster wall, three posters, four moments of a tearing poster
 * and, on a dark field below, the separate pieces of the lamp reveal. Each picture gets its own
 * translated brush state, which is restored before the next.
 */
import type { Picture } from '../../engine/picture';
import { loadFonts } from '../fonts';
import { drawFigure } from '../puppet';
import { drawPoster, type PosterWords, tornPoster } from './posters';
import { goldLeaf, lampFoot, lampGlow, lampSheet, paperScrap, pouredInk, rayFan, seam, shadowOf } from './reveal';
import { recruitWall } from './wall';

const words = (title: string, about: string): PosterWords => ({ title, about, left: '通缉', right: '悬赏', office: '掩灯司' });
const posters = [
  words('旧榜', '街口的旧榜，常有街坊好手，偶尔藏着名角。'),
  words('金榜', '相国亲自悬赏的人，榜越贵，人越好。'),
  words('荐书', '好友写来的荐书，来的多半是熟人的熟人。'),
];

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1664;
  canvas.height = 2500;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  const put = (picture: Picture, x: number, y: number) => {
    brush.save();
    brush.translate(x, y);
    picture.paint?.(brush);
    brush.restore();
  };
  put(recruitWall().layers[0].picture, 0, 0);
  const pictures = posters.map((entry, i) => drawPoster(i + 1, entry));
  // The text needs its fonts, so this wait comes before the first poster is painted. The torn ones
  // below reuse wall 2 with the same words.
  await loadFonts(pictures.flatMap((picture) => picture.texts ?? []));
  // Posters are placed by their middle, so their sizes may differ: the first, 250 by 372, gets its
  // corner at 204 + 192 - 125 = 271 and 330 - 186 = 144.
  for (const [i, [x, y]] of [
    [204, 330],
    [640, 322],
    [1076, 330],
  ].entries())
    put(pictures[i], x + 192 - pictures[i].width / 2, y - pictures[i].height / 2);
  for (const [i, time] of [0.2, 0.5, 0.9, 1.2].entries()) {
    brush.save();
    brush.translate(220 + i * 400, 980);
    drawFigure(brush, tornPoster(2, posters[1]), { animation: 'dilacerate', time });
    brush.restore();
  }
  brush.fillStyle = '#140A12';
  brush.fillRect(0, 1240, 1664, 1260);
  put(rayFan('#FFE9A6'), 0, 1240);
  put(lampGlow('red'), 900, 1240);
  put(lampSheet('gold'), 170, 1400);
  put(lampSheet('red'), 900, 1330);
  put(lampFoot(), 140, 1880);
  put(shadowOf(20_031, 1, 'thick'), 250, 1500);
  put(shadowOf(20_031, 1, 'pricked'), 980, 1420);
  put(seam(), 1500, 1300);
  put(pouredInk(), 1090, 1840);
  put(paperScrap(), 800, 2000);
  put(goldLeaf(), 860, 2000);
};
