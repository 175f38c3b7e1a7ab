/*
 * Paints a street of houses under a night sky, lanterns on a cord and wooden tallies, each
 * returned as a Picture with its own paint function. For the street, row only lays out the houses;
 * building paints them and hands back their lights, which wait until the scene has been darkened
 * and are then brightened by shine. The lantern and the tally put their state into the picture's
 * name, which keeps the two variants apart.
 */
import type { Brush, Picture } from '../../engine/picture';
import { dice, fade, GOLD, INK, LIT, mix } from '../brush';
import { EMBLEM_SIZE, emblem } from '../emblem';
import { picture } from '../kit/base';
import { blend, glow, goldLine } from '../kit/surface';
import { building, type House } from '../scenery/building';
import { disc, wash } from '../scenery/nature';
import type { Light } from '../scenery/stage';

/** The night watch: a sleeping street, and the lanterns that are lit along it. */

const ROOFS = ['teal', 'plum', 'blue', 'grey', 'green'] as const;

/** Houses side by side, no two neighbours alike. */
function row(seed: string, width: number, ground: number): House[] {
  const roll = dice(seed);
  const houses: House[] = [];
  // x is the left edge of the next house. It starts at -20 and runs on to width + 60, so the row
  // is filled past both sides and the clip in nightStreet cuts it. With every roll at 0.5 the
  // first wall is 107 wide with its centre at 33.5, and the next house starts at 129. The roofs go
  // round in order, which keeps neighbours different.
  for (let x = -20; x < width + 60; ) {
    const wall = 84 + roll() * 46;
    houses.push({
      x: x + wall / 2,
      y: ground,
      wall,
      roof: ROOFS[houses.length % ROOFS.length],
      floors: roll() > 0.62 ? 2 : 1,
      lanterns: roll() > 0.5,
    });
    x += wall + 34 + roll() * 16;
  }
  return houses;
}

/** Windows and lanterns shine on their own. */
function shine(brush: Brush, { x, y, w, h }: Light): void {
  const reach = 2.2 * Math.max(w, h) + 8;
  brush.fillStyle = glow(brush, x, y, reach, fade('#FFC25A', 0.75), fade('#FFB24A', 0.22), fade('#FFB24A', 0));
  brush.fillRect(x - reach, y - reach, 2 * reach, 2 * reach);
  brush.fillStyle = fade('#FFE2A0', 0.9);
  brush.fillRect(x - w * 0.8, y - h * 0.8, 1.6 * w, 1.6 * h);
}

/** The street on which the watch goes its round, in a frame of its own. */
export const nightStreet = (width: number, height: number): Picture =>
  picture('nightstreet', width, height, (brush) => {
    brush.save();
    brush.beginPath();
    brush.roundRect(0, 0, width, height, 8);
    brush.clip();
    wash(brush, 0, 0, width, height, ['#141A3C', '#27305E', '#4A5190', '#5A4A80']);
    const roll = dice('watch');
    for (let i = 0; i < 90; i++) {
      brush.fillStyle = fade('#FFF2D0', 0.2 + roll() * 0.6);
      const size = 1 + roll();
      brush.fillRect(roll() * width, roll() * height * 0.6, size, size);
    }
    disc(brush, width - 74, 62, 30, '#FFF4CE', '#EFC98A', 4);
    // flatMap paints the houses from left to right and collects their lights at the same time; the
    // lights are painted again only after the darkening below.
    const lights = row('street', width, height - 4).flatMap((house) => building(brush, house));
    // One sheet of night over all of it; only the lights come through.
    brush.globalCompositeOperation = 'multiply';
    wash(brush, 0, height * 0.3, width, height * 0.7, ['#FFFFFF', '#7C80B4', '#4A4E84']);
    // Normal painting has to be back before the lights: multiply can only darken, so the glows
    // would be lost.
    brush.globalCompositeOperation = 'source-over';
    for (const light of lights) shine(brush, light);
    brush.fillStyle = fade('#10122C', 0.34);
    brush.fillRect(0, 0, width, height);
    // Drops the clip before the frame is stroked; inset by 1, its line of 2 lies wholly inside the
    // picture.
    brush.restore();
    brush.strokeStyle = INK;
    brush.lineWidth = 2;
    brush.beginPath();
    brush.roundRect(1, 1, width - 2, height - 2, 8);
    brush.stroke();
    goldLine(brush, 4, 4, width - 8, height - 8, 6, 1.5);
  });

const LANTERN = { cord: 9, top: 15, body: 27 };

/** One lantern on the cord that runs from level to level: lit where the watch has been. */
export const watchLantern = (lit: boolean, width: number, height = 66): Picture =>
  picture(`watchlantern/${lit}`, width, height, (brush) => {
    const [x, { cord, top, body }] = [width / 2, LANTERN];
    brush.strokeStyle = '#6E4A2E';
    brush.lineWidth = 2;
    brush.beginPath();
    brush.moveTo(0, 3);
    // The control height 2 * cord - 3 brings the middle of the cord down to cord: (3 + 15) / 2 =
    // 9. Both ends meet the sides at y 3, so pictures set side by side join up.
    brush.quadraticCurveTo(x, 2 * cord - 3, width, 3);
    brush.stroke();
    const y = top + body * 0.82;
    if (lit) {
      brush.fillStyle = glow(brush, x, y, 44, fade('#FFC25A', 0.7), fade('#FFB24A', 0.2), fade('#FFB24A', 0));
      brush.fillRect(0, 0, width, height);
    }
    brush.fillStyle = lit
      ? glow(brush, x, y - 2, body * 1.15, '#FFF0B8', '#FFC060', '#E0602C')
      : glow(brush, x, y - 2, body * 1.15, '#8C86A0', '#6A6484', '#4A4566');
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    brush.beginPath();
    brush.ellipse(x, y, body, body * 0.78, 0, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
    brush.strokeStyle = fade(lit ? '#A8341A' : '#2A2640', 0.4);
    brush.lineWidth = 1.2;
    for (const share of [0.34, 0.72]) {
      brush.beginPath();
      brush.ellipse(x, y, body * share, body * 0.78, 0, 0, Math.PI * 2);
      brush.stroke();
    }
    brush.fillStyle = lit ? GOLD : mix(GOLD, '#3A3556', 0.55);
    brush.strokeStyle = INK;
    brush.lineWidth = 1.4;
    for (const end of [-1, 1]) {
      brush.beginPath();
      brush.roundRect(x - 11, y + end * body * 0.8 - 3, 22, 6, 2);
      brush.fill();
      brush.stroke();
    }
  });

/** A wooden tally that the watch carries, its sign burnt in; the golden one for those who have paid. */
export const watchTally = (golden: boolean, width = 76, height = 100): Picture =>
  picture(`watchtally/${golden}`, width, height, (brush) => {
    const [light, base, deep] = golden ? ['#FFE59A', '#E0A63A', '#8E5A18'] : ['#A06A44', '#6E4026', '#371A0E'];
    brush.save();
    brush.shadowColor = 'rgba(35,10,0,0.5)';
    brush.shadowBlur = 5;
    brush.shadowOffsetY = 2;
    brush.fillStyle = blend(brush, 0, 0, width * 0.4, height, light!, base!, deep!);
    brush.beginPath();
    brush.moveTo(width / 2, 5);
    brush.bezierCurveTo(width * 0.72, 5, width * 0.7, 18, width - 8, 22);
    brush.lineTo(width - 8, height - 16);
    brush.quadraticCurveTo(width - 8, height - 6, width - 18, height - 6);
    brush.lineTo(18, height - 6);
    brush.quadraticCurveTo(8, height - 6, 8, height - 16);
    brush.lineTo(8, 22);
    brush.bezierCurveTo(width * 0.3, 18, width * 0.28, 5, width / 2, 5);
    brush.fill();
    // This removes the shadow but leaves the current path, which canvas does not keep in its saved
    // state, so the stroke below outlines the same shape without a shadow.
    brush.restore();
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    brush.stroke();
    goldLine(brush, 13, 26, width - 26, height - 37, 4, 1.4);
    brush.fillStyle = LIT;
    brush.beginPath();
    brush.arc(width / 2, 15, 3.4, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
    const side = width - 26;
    // At the default size side is 50, and the emblem's square runs from x 13 to 63 and from y 30
    // to 80. The scale stays in force afterwards, so the emblem has to come last.
    brush.translate(width / 2 - side / 2, 30);
    brush.scale(side / EMBLEM_SIZE, side / EMBLEM_SIZE);
    emblem(golden ? 'item_64' : 'item_15').paint!(brush);
  });
