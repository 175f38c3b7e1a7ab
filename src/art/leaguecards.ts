/*
 * Paints small pictures for panels: framed cards of the hall, wall, yard and pond, and two loose
 * pieces without a frame. The framed ones go through card, which clips the given painter to a
 * rounded shape and then adds the ink and gold edges, so a painter may run past its borders.
 * Measures are mostly shares of the width and height passed in, and layers are painted from the
 * back to the front. The hall and the yard share dusk for their sky, then lay their own water or
 * ground below its horizon.
 */
import type { Brush, Picture } from '../engine/picture';
import { curl, dice, fade, INK, mix, scoop } from './brush';
import { picture } from './kit/base';
import { blend, glow, goldLine } from './kit/surface';
import { greatLamp } from './leaguehall';
import { drawFigure, generalFigure } from './puppet';
import { lantern } from './scenery/building';
import { lotus, ridge, wash } from './scenery/nature';
import { apart } from './scenery/stage';
import { place } from './scenery/things';

/** What the league's panels show beside their lists: it is dusk in all of them, as it is outside. */

const card = (name: string, width: number, height: number, paint: (brush: Brush) => void): Picture =>
  picture(`leaguecard/${name}`, width, height, (brush) => {
    // The shape is traced twice because paint starts paths of its own, and restore does not bring
    // a path back. The stroke waits until the clip is lifted, or the outer half of the ink line
    // would be cut away.
    const shape = () => scoop(brush, 2, 2, width - 4, height - 4, 9);
    brush.save();
    shape();
    brush.clip();
    paint(brush);
    brush.restore();
    brush.strokeStyle = INK;
    brush.lineWidth = 3;
    shape();
    brush.stroke();
    goldLine(brush, 5, 5, width - 10, height - 10, 8, 1.6);
  });

/**
 * The ridge's foot lies 4 below the horizon, so the caller must lay its water or ground
 * afterwards, from the horizon down, to cover that edge.
 */
function dusk(brush: Brush, width: number, horizon: number): void {
  wash(brush, 0, 0, width, horizon, ['#1E1E4E', '#4A3272', '#A2506E', '#F49A68']);
  ridge(brush, {
    seed: 'leaguecard',
    peaks: [
      [width * 0.1, horizon * 0.42, width * 0.2],
      [width * 0.86, horizon * 0.5, width * 0.24],
    ],
    foot: horizon + 4,
    colours: ['#4A3A6E', '#8A5474', '#E08C70'],
  });
}

/** The lantern in which the league sits, and its light on the water. */
export const hallCard = (width: number, height: number): Picture =>
  card('hall', width, height, (brush) => {
    const shore = height * 0.7;
    dusk(brush, width, shore);
    wash(brush, 0, shore, width, height - shore, ['#F2A070', '#8A4C78', '#2A2656']);
    brush.fillStyle = glow(
      brush,
      width / 2,
      shore * 0.72,
      height * 0.9,
      fade('#FFD880', 0.85),
      fade('#FF9A50', 0.3),
      fade('#FF9A50', 0),
    );
    // Filled over the full card, so that the same light tints both sky and water before the lamp
    // is set into it.
    brush.fillRect(0, 0, width, height);
    const size = (height * 0.8) / 350;
    brush.save();
    // Puts the lamp's own y of 430 at 0.86 of the height. With a height of 175 the size is 0.4,
    // and the shift is 150.5 - 172 = -21.5. The shift stands before the scale, so it counts in
    // card units.
    brush.translate(width / 2, height * 0.86 - 430 * size);
    brush.scale(size, size);
    greatLamp(brush);
    brush.restore();
    brush.strokeStyle = fade('#FFE8A8', 0.6);
    brush.lineWidth = 1.6;
    brush.beginPath();
    const roll = dice('hallcard');
    for (let i = 0; i < 26; i++) {
      // Each strip takes three rolls in the order x, y, half length; another order gives another
      // picture from the same seed.
      const [x, y, half] = [width * (0.2 + roll() * 0.6), height * (0.88 + roll() * 0.11), 5 + roll() * 16];
      brush.moveTo(x - half, y);
      brush.lineTo(x + half, y);
    }
    brush.stroke();
    lotus(brush, width * 0.14, height * 0.92, height * 0.07);
    lotus(brush, width * 0.87, height * 0.94, height * 0.08);
  });

/** Fighters whose shadows are seen as they practise behind lit paper. */
const FIGHTERS = [
  [20_001, 'attack01', 1],
  [20_009, 'attack02', -1],
  [20_014, 'attack01', -1],
] as const;
export const wallCard = (width: number, height: number): Picture =>
  card('wall', width, height, (brush) => {
    wash(brush, 0, 0, width, height, ['#4A2618', '#2A120C']);
    // The 40 is made up of two margins of 12 and two posts of 8. A width of 340 gives windows 100
    // wide at 12, 120 and 228, and the last ends at 328.
    const wide = (width - 40) / 3;
    for (const [i, [id, animation, looks]] of FIGHTERS.entries()) {
      const left = 12 + i * (wide + 8);
      brush.save();
      brush.beginPath();
      brush.rect(left, 12, wide, height - 24);
      brush.clip();
      brush.fillStyle = glow(brush, left + wide / 2, height * 0.6, wide * 0.8, '#FFFBE0', '#FFE09A', '#F0A050');
      brush.fillRect(left, 0, wide, height);
      // The shadow needs a layer of its own: source-in keeps new colour just where something is
      // painted already, and on the card the lit paper would count as painted too.
      const shadow = apart(brush, width, height);
      shadow.brush.translate(left + wide / 2, height - 14);
      const size = ((height - 30) / 250) * 1.06;
      // A looks of -1 mirrors the figure about the middle of its window, since the origin has been
      // moved there first.
      shadow.brush.scale(size * looks, size);
      drawFigure(shadow.brush, generalFigure(id, 0, 'tiny'), { animation, time: 0.3 });
      // Without the reset, the fill below would still be shifted, scaled and perhaps mirrored, and
      // would miss part of the layer. The figure's pixels stay where they are.
      shadow.brush.resetTransform();
      shadow.brush.globalCompositeOperation = 'source-in';
      shadow.brush.fillStyle = '#4E160C';
      shadow.brush.fillRect(0, 0, shadow.canvas.width, shadow.canvas.height);
      // Giving the card's width and height fits the layer to the card whatever its count of
      // pixels. The window's clip still holds and cuts off limbs that reach past the paper.
      brush.drawImage(shadow.canvas, 0, 0, width, height);
      brush.strokeStyle = fade('#8A3A1E', 0.4);
      brush.lineWidth = 2;
      brush.strokeRect(left + 1, 13, wide - 2, height - 26);
      brush.restore();
    }
  });

/** The ground on which one of the houses stands, with lamps on a cord above it. */
export const yardCard = (width: number, height: number): Picture =>
  card('yard', width, height, (brush) => {
    const ground = height * 0.76;
    dusk(brush, width, ground);
    wash(brush, 0, ground, width, height - ground, ['#B8A07A', '#6A5A6A']);
    brush.strokeStyle = INK;
    brush.lineWidth = 1.4;
    brush.beginPath();
    brush.moveTo(0, 26);
    // The control point lies at half the width, so x grows evenly along the cord. The lamp at 0.3
    // thus hangs where y is 0.49 × 26 + 0.42 × 58 + 0.09 × 22, about 39, close to the 38 in the
    // table below. If the cord changes, the table must follow.
    brush.quadraticCurveTo(width / 2, 58, width, 22);
    brush.stroke();
    for (const [at, y] of [
      [0.1, 30],
      [0.3, 38],
      [0.7, 38],
      [0.9, 29],
    ] as const) {
      brush.fillStyle = glow(brush, width * at, y + 12, 30, fade('#FFC060', 0.7), fade('#FFC060', 0));
      // The square encloses the glow exactly: its radius is 30 and its centre 12 below y, so it
      // starts at y - 18.
      brush.fillRect(width * at - 30, y - 18, 60, 60);
      lantern(brush, width * at, y, 8);
    }
  });

/** Builders with their materials. */
export const builders = (): Picture =>
  picture('leaguecard/builders', 280, 90, (brush) => {
    brush.strokeStyle = INK;
    for (const [x, y] of [
      [120, 84],
      [132, 76],
      [124, 68],
    ] as const) {
      brush.fillStyle = blend(brush, 0, y - 4, 0, y + 4, '#E0A868', '#8A5A32');
      brush.lineWidth = 1.3;
      brush.beginPath();
      // Each log is 8 thick and lies 8 above the one before, so they touch. The people come last
      // and stand in front of the pile.
      brush.roundRect(x - 26, y - 4, 62, 8, 4);
      brush.fill();
      brush.stroke();
    }
    place(brush, 'builders', [
      ['person', 44, 84, 58],
      ['person', 84, 87, 54],
      ['person', 206, 86, 58],
      ['person', 244, 83, 52],
    ]);
  });

/** The pond on which prizes drift round the bowl. */
export const pondCard = (width: number, height: number): Picture =>
  card('pond', width, height, (brush) => {
    brush.fillStyle = glow(brush, width / 2, height / 2, width * 0.56, '#4F8EBC', '#2C5E96', '#17305E');
    brush.fillRect(0, 0, width, height);
    brush.strokeStyle = fade('#BFE0EE', 0.26);
    brush.lineWidth = 1.6;
    for (const share of [0.22, 0.34, 0.46, 0.58]) {
      brush.beginPath();
      // The widest ring, at 0.58 of the width, is larger than the card, and the clip leaves just
      // its arcs in the corners.
      brush.ellipse(width / 2, height / 2, width * share, height * share * 1.04, 0, 0, Math.PI * 2);
      brush.stroke();
    }
    const roll = dice('pond');
    brush.strokeStyle = fade('#EAF6F0', 0.34);
    for (let i = 0; i < 70; i++) {
      const [x, y, size] = [roll() * width, roll() * height, 5 + roll() * 8];
      brush.beginPath();
      brush.moveTo(x - size, y);
      brush.quadraticCurveTo(x - size / 2, y - size * 0.5, x, y);
      brush.quadraticCurveTo(x + size / 2, y - size * 0.5, x + size, y);
      brush.stroke();
    }
  });

/** A leaf with a wreath of petals, on which a prize lies. */
export const lotusRaft = (): Picture =>
  picture('leaguecard/raft', 128, 66, (brush) => {
    brush.strokeStyle = INK;
    brush.lineWidth = 1.6;
    brush.fillStyle = blend(brush, 0, 20, 0, 64, '#7FB47C', '#2F6A54');
    brush.beginPath();
    brush.ellipse(64, 42, 60, 20, 0, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
    // The outer petals come first, so the inner ones overlap them. One number both shifts and
    // tilts a petal: 1.3 puts it at x = 92.6, turned by 1.235 radians.
    for (const turn of [-1.3, 1.3, -0.95, 0.95, -0.6, 0.6]) {
      brush.save();
      brush.translate(64 + turn * 22, 46);
      brush.rotate(turn * 0.95);
      brush.fillStyle = blend(brush, 0, -34, 0, 4, '#FFE8E4', mix('#E98A9C', '#FFF4E6', 0.1));
      brush.beginPath();
      brush.moveTo(0, 6);
      brush.quadraticCurveTo(-15, -14, 0, -36);
      brush.quadraticCurveTo(15, -14, 0, 6);
      brush.fill();
      brush.stroke();
      brush.restore();
    }
    brush.strokeStyle = fade('#F6FFE8', 0.4);
    curl(brush, 64, 52, 6, 1.4);
    brush.stroke();
  });
