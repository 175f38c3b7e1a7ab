/*
 * Builds four small pictures: a worn paper sheet with a double frame, a round wash of colour, a
 * lantern and a pointed red tag. Each function returns a key, a size and a painter that works only
 * when it is given a brush. The paper takes its colours from the wall number, which also seeds its
 * edge and its fibres.
 */
import type { Brush, Picture } from '../../engine/picture';
import { dice, fade, INK } from '../brush';
import { type Quality, qualityColours } from '../kit';
import { skyLantern } from '../scenery/stage';

/** Small sheets with the face of whoever has been found. */

const SHEET = { width: 160, height: 224 };

/** Colours of the paper and of its ruled frame, by the number of the wall. */
const papers: Readonly<Record<number, readonly [light: string, deep: string, rule: string]>> = {
  1: ['#F4E2B6', '#D9B478', '#8A5A2C'],
  2: ['#FFF6D6', '#F2CF84', '#D99A2E'],
  3: ['#F2FAEC', '#BBDAC4', '#4E9A84'],
};

function edge(brush: Brush, seed: string, width: number, height: number): void {
  const roll = dice(seed);
  // For rolls from 0 to 1 the path stays 2 to 6 units inside the border, so the worn edge is not
  // cut off by the picture's own.
  const off = () => 2 + roll() * 4;
  brush.beginPath();
  for (let x = 4; x < width - 4; x += 8) brush.lineTo(x, off());
  for (let y = 4; y < height - 4; y += 8) brush.lineTo(width - off(), y);
  for (let x = width - 4; x > 4; x -= 8) brush.lineTo(x, height - off());
  for (let y = height - 4; y > 4; y -= 8) brush.lineTo(off(), y);
  brush.closePath();
}

export const drawSheet = (wall: number): Picture => {
  // A number that is not listed takes the colours of wall 1, and below also its key.
  const [light, deep, rule] = papers[wall] ?? papers[1];
  const { width, height } = SHEET;
  return {
    key: `draws/sheet/${papers[wall] ? wall : 1}`,
    ...SHEET,
    paint: (brush) => {
      const ground = brush.createLinearGradient(0, 0, width * 0.7, height);
      ground.addColorStop(0, light);
      ground.addColorStop(1, deep);
      edge(brush, `sheet${wall}`, width, height);
      brush.fillStyle = ground;
      brush.fill();
      brush.lineWidth = 1.6;
      brush.strokeStyle = fade(INK, 0.85);
      brush.stroke();
      const roll = dice(`fibres${wall}`);
      brush.fillStyle = fade('#7A4A10', 0.1);
      // A fibre starts at 138 at the furthest and is at most 17 long, so it ends by 155 of 160 and
      // needs no clip.
      for (let i = 0; i < 46; i++) brush.fillRect(8 + roll() * (width - 30), 8 + roll() * (height - 16), 3 + roll() * 14, 1);
      brush.lineWidth = 3.4;
      brush.strokeStyle = rule;
      brush.strokeRect(9, 9, width - 18, height - 18);
      brush.lineWidth = 1;
      brush.strokeStyle = fade(INK, 0.4);
      brush.strokeRect(13, 13, width - 26, height - 26);
    },
  };
};

/** A wash of colour behind the face, by quality from 1. */
export const colourWash = (quality: number): Picture => ({
  key: `draws/wash/${quality}`,
  width: 140,
  height: 140,
  paint: (brush) => {
    // The cast checks nothing: a quality without an entry throws here, during painting, and not
    // when the picture is made.
    const { metal } = qualityColours[quality as Quality];
    const fill = brush.createRadialGradient(70, 70, 20, 70, 70, 70);
    fill.addColorStop(0, fade(metal, 0.95));
    fill.addColorStop(0.72, fade(metal, 0.66));
    fill.addColorStop(0.92, fade(metal, 0.3));
    // The colour is gone at radius 70, where the circle touches the sides, so the filled square
    // shows no corners.
    fill.addColorStop(1, fade(metal, 0));
    brush.fillStyle = fill;
    brush.fillRect(0, 0, 140, 140);
  },
});

/** One of the city's lanterns, on its way up. */
export const risingLantern = (): Picture => ({
  key: 'draws/lantern',
  width: 150,
  height: 150,
  paint: (brush) => skyLantern(brush, 75, 75, 20),
});

/** A red tag on the wall that points down at something. */
export const giftTag = (width = 168, height = 94): Picture => ({
  key: 'draws/gifttag',
  width,
  height,
  paint: (brush) => {
    const foot = height - 22;
    // The tail keeps its place between 36 and 62 whatever the width, so the tag has to stay wider
    // than about 70. An inset moves the outline inwards, and the tip by twice as much to keep the
    // inner line within the narrow tail: at height 94 an inset of 5 lifts it from 91 to 81.
    const shape = (inset: number) => {
      brush.beginPath();
      brush.moveTo(3 + inset, 9 + inset);
      brush.lineTo(width - 4 - inset, 4 + inset);
      brush.lineTo(width - 3 - inset, foot - inset);
      brush.lineTo(62, foot - inset);
      brush.lineTo(40, height - 3 - inset * 2);
      brush.lineTo(36, foot - inset);
      brush.lineTo(5 + inset, foot - 3 - inset);
      brush.closePath();
    };
    const fill = brush.createLinearGradient(0, 0, width, height);
    fill.addColorStop(0, '#E8502E');
    fill.addColorStop(1, '#B4241A');
    brush.lineJoin = 'round';
    shape(0);
    brush.fillStyle = fill;
    brush.fill();
    brush.lineWidth = 3;
    brush.strokeStyle = INK;
    brush.stroke();
    shape(5);
    brush.lineWidth = 1.4;
    brush.strokeStyle = fade('#FFE0B0', 0.85);
    brush.stroke();
  },
});
