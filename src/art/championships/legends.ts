import type { Picture } from '../../engine/picture';
import { curl, dice, fade, INK, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, raised } from '../kit/surface';
import { cloud } from '../scenery/nature';

/** The legends' stage: playbills, the fog over those that are too far away, and the steps of the best three. */

/** Red lacquer with a lit middle, on which light letters stand. */
export const playbill = (width: number, height: number): Picture =>
  picture('championships/playbill', width, height, (brush) => {
    const shape = () => scoop(brush, 4, 3, width - 8, height - 9, 12);
    raised(brush, shape, '#6E1A14', 6, 4);
    brush.save();
    shape();
    brush.clip();
    brush.fillStyle = blend(brush, 0, 0, 0, height, '#A8321E', '#7E1C16', '#4A0F0E');
    brush.fillRect(0, 0, width, height);
    brush.fillStyle = glow(brush, 58, height * 0.42, 120, fade('#FFC46A', 0.55), fade('#FFC46A', 0.18), fade('#FFC46A', 0));
    brush.fillRect(0, 0, width, height);
    brush.lineWidth = 2;
    brush.strokeStyle = fade('#FFD98A', 0.26);
    for (const [x, y, radius, turned] of [
      [width - 30, 34, 17, false],
      [width - 62, 26, 11, true],
      [width - 26, height - 38, 14, true],
    ] as const) {
      curl(brush, x, y, radius, 1.6, 0.6, turned);
      brush.stroke();
    }
    grain(brush, 'leather', width, height, 0.5);
    brush.restore();
    brush.lineWidth = 2.2;
    brush.strokeStyle = INK;
    shape();
    brush.stroke();
    goldLine(brush, 9.5, 8.5, width - 19, height - 20, 10, 1.8);
  });

/** Fog over those who are too far away, soft enough to guess who stands behind it. */
export const fogBank = (near: boolean, width: number, height: number): Picture =>
  picture(`championships/fog${near}`, width, height, (brush) => {
    const roll = dice(`championships/fog${near}`);
    brush.fillStyle = blend(brush, 0, 0, 0, height, fade('#E8E4F0', 0), fade('#DCD8EC', 0.75), fade('#E8E4F0', 0));
    brush.fillRect(0, 0, width, height);
    for (let i = 0; i < 4; i++) {
      const look = { fill: near ? '#F2EEF6' : '#CFCBE2', line: '#9A94B8', opacity: 0.92 };
      cloud(brush, `fog${near}${i}`, (width * (i + 0.5)) / 4, height * (0.62 + 0.14 * roll()), width * 0.4, look);
    }
  });

/** Where the best three stand, with y upward from a line 130 above the foot of their steps, and how tall they are. */
export const STEPS = [
  { x: 0, y: -14, tall: 186 },
  { x: -236, y: -36, tall: 160 },
  { x: 236, y: -36, tall: 160 },
] as const;

const FOOT = 130;
const [WIDTH, HEIGHT] = [860, 420];
/** The middle of the picture, from the line on which the best three are placed. */
export const STEPS_Y = HEIGHT / 2 - FOOT;

/** Three steps with carpets under the lights. */
export const legendSteps = (): Picture =>
  picture('championships/steps', WIDTH, HEIGHT, (brush) => {
    const [width, height] = [WIDTH, HEIGHT];
    const middle = width / 2;
    for (const { x, y, tall } of STEPS) {
      const [left, top] = [middle + x, height - FOOT - y];
      const light = glow(
        brush,
        left,
        top - tall * 0.5,
        tall * 0.82,
        fade('#FFF3C0', 0.62),
        fade('#FFD078', 0.26),
        fade('#FFB848', 0),
      );
      brush.fillStyle = light;
      brush.fillRect(0, 0, width, height);
    }
    for (const [i, { x, y }] of [...STEPS.entries()].reverse()) {
      const [left, top, half] = [middle + x, height - FOOT - y, i ? 104 : 126];
      const foot = height - 8;
      const front = () => {
        brush.beginPath();
        brush.rect(left - half, top + 2, half * 2, foot - top - 2);
      };
      raised(brush, front, blend(brush, 0, top, 0, foot, '#8A2A1C', '#3E120C'), 8, 4);
      brush.lineWidth = 2;
      brush.strokeStyle = INK;
      front();
      brush.stroke();
      brush.beginPath();
      brush.ellipse(left, top, half + 8, 15, 0, 0, Math.PI * 2);
      brush.fillStyle = blend(brush, left - half, 0, left + half, 0, '#B8301E', '#F07A4A', '#B8301E');
      brush.fill();
      brush.lineWidth = 5;
      brush.strokeStyle = INK;
      brush.stroke();
      brush.lineWidth = 2.4;
      brush.strokeStyle = gold(brush, left - half, top - 12, half * 2, 24);
      brush.stroke();
    }
  });
