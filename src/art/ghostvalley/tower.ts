/*
 * Paints the towers of a valley and what surrounds them: storeys, mist, clouds, gate light, a
 * brazier, a floor board and the cards that show a tower from afar. One painter does the storey
 * for both the single pictures and the small towers on the cards, always in the storey's own
 * measures; the cards shrink the brush instead. A kind from 0 to 3 picks the colours and the place
 * of the gate, and the same number picks the sky of a card, so the two tables must keep the same
 * order. A guardian's storey is wider, with a larger gate and a golden roof.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_LIGHT, INK, LIT, mix, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, raised, ring, wood } from '../kit/surface';
import { lantern, type Roof, roof } from '../scenery/building';
import { cloud } from '../scenery/nature';
import { place, upright } from '../scenery/things';

/** The towers of the valley, storey by storey: each has a gate, and somebody who stands before it. */

export const STOREY = { width: 640, height: 208 } as const;
const { width: WIDTH, height: HEIGHT } = STOREY;
const MIDDLE = WIDTH / 2;
/** Where the eave and the floor of a storey are, measured from its top. */
const [EAVE, FLOOR] = [50, 178];

interface Look {
  /**
   * Roof of an ordinary storey; a guardian's is golden whatever stands here.
   */
  readonly glaze: Roof;
  readonly wall: string;
  readonly timber: string;
  readonly lamp: string;
  /** Middles of the ordinary gate and the guardian's, from the middle of the storey; y points upward. */
  readonly gate: readonly [number, number];
  readonly great: readonly [number, number];
}
/** By kind: the whole valley, fire, wood, water. */
const looks: readonly Look[] = [
  { glaze: 'teal', wall: '#DCC08A', timber: '#6A4632', lamp: '#FFD98A', gate: [0, 0], great: [0, 0] },
  { glaze: 'red', wall: '#C8875A', timber: '#8A2E1E', lamp: '#FFB45A', gate: [-123, 7], great: [-17, -7] },
  { glaze: 'green', wall: '#A9AE7C', timber: '#4E6A34', lamp: '#F4F09A', gate: [-155, -3], great: [-36, -39] },
  { glaze: 'blue', wall: '#8AA9B4', timber: '#2F5A7C', lamp: '#BFEFF0', gate: [-130, 16], great: [-21, -10] },
];

/**
 * There is no check on kind: a number without an entry in looks throws here.
 */
const gateOf = (kind: number, isGreat: boolean): readonly [x: number, y: number] => looks[kind][isGreat ? 'great' : 'gate'];

/** A round gate in a stone frame; its threshold lies on the floor. */
function gate(brush: Brush, { timber, lamp }: Look, x: number, y: number, radius: number, isGreat: boolean): void {
  // The clip ends at the floor, so a low gate looks sunk behind it. The guardian's gate of kind 2
  // has its middle at 143 and a radius of 62, and would otherwise reach far below 178.
  brush.save();
  brush.beginPath();
  brush.rect(0, 0, WIDTH, FLOOR);
  brush.clip();
  // Steps lead up to it.
  brush.strokeStyle = INK;
  brush.lineWidth = 1.6;
  // Steps go down from the lower part of the gate until the floor, each 8 wider to both sides.
  // With a middle at 104 and a radius of 50 they start at 140, 151, 162 and 173. A gate that sits
  // low enough, as the guardian's of kind 2, gets none. Each is 12 high at a distance of 11, so
  // their outlines overlap.
  for (let i = 0, top = y + radius * 0.72; top < FLOOR; i++, top += 11) {
    const wide = radius * 0.8 + i * 8;
    brush.fillStyle = mix('#D8CCBC', timber, 0.16 + (i % 2) * 0.1);
    brush.beginPath();
    brush.rect(x - wide, top, wide * 2, 12);
    brush.fill();
    brush.stroke();
  }
  // Painted after the steps, so the round opening covers the part of them that lies inside it.
  brush.beginPath();
  brush.arc(x, y, radius, 0, Math.PI * 2);
  brush.fillStyle = glow(brush, x, y + radius * 0.3, radius * 1.1, mix('#2A2A30', lamp, 0.34), '#26302E', '#121A18');
  brush.fill();
  if (isGreat) {
    brush.strokeStyle = fade('#FF8A8A', 0.3);
    brush.lineWidth = 3;
    for (let i = 0; i < 5; i++) {
      const turn = (i / 5) * Math.PI * 2;
      curl(brush, x + Math.cos(turn) * radius * 0.5, y + Math.sin(turn) * radius * 0.5, radius * 0.26, 1.7, turn);
      brush.stroke();
    }
  }
  ring(brush, x, y, radius + 4, 9, isGreat ? undefined : mix(timber, '#D8C8A8', 0.5));
  // The ordinary gate is done here. The clip has to be lifted on this way out as well, or the
  // floor painted next would be cut away.
  if (!isGreat) return brush.restore();
  // Twelve studs sit on the same circle as the ring, 4 outside the opening.
  for (let i = 0; i < 12; i++) {
    const turn = (i / 12) * Math.PI * 2;
    brush.beginPath();
    brush.arc(x + Math.cos(turn) * (radius + 4), y + Math.sin(turn) * (radius + 4), 3.4, 0, Math.PI * 2);
    brush.fillStyle = '#8A1E14';
    brush.fill();
    brush.lineWidth = 1.2;
    brush.strokeStyle = INK;
    brush.stroke();
  }
  brush.restore();
}

/** A lit lattice window; where the gate is, there is none. */
function windowAt(brush: Brush, x: number, lamp: string, timber: string): void {
  const [wide, top, high] = [58, 90, 48];
  brush.fillStyle = upright(brush, top, top + high, mix(lamp, '#FFFFFF', 0.3), mix(lamp, '#C8702A', 0.3));
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.beginPath();
  brush.rect(x - wide / 2, top, wide, high);
  brush.fill();
  brush.stroke();
  brush.strokeStyle = mix(timber, '#2A0A08', 0.3);
  brush.lineWidth = 2.2;
  brush.beginPath();
  // Four upright bars split the 58 into five panes of 11.6; starting from 1 and ending before 5
  // leaves out the frame's own sides.
  for (let i = 1; i < 5; i++) {
    brush.moveTo(x - wide / 2 + (i * wide) / 5, top);
    brush.lineTo(x - wide / 2 + (i * wide) / 5, top + high);
  }
  for (const share of [0.28, 0.72]) {
    brush.moveTo(x - wide / 2, top + high * share);
    brush.lineTo(x + wide / 2, top + high * share);
  }
  brush.stroke();
}

/**
 * Works from back to front: wall, windows, pillars, gate, shade, floor, and last the roof and its
 * lanterns, each hiding the rough ends of what came before. It leaves the brush's colours and line
 * settings changed, so callers must set their own afterwards.
 */
function paintStorey(brush: Brush, kind: number, isGreat: boolean): void {
  const look = looks[kind];
  const { glaze, wall, timber, lamp } = look;
  // Half the wall's width. Even the wider one leaves room: with 262 the floor runs from 28 to 612
  // of the 640.
  const half = isGreat ? 262 : 246;
  // The wall between its pillars.
  brush.fillStyle = upright(brush, EAVE, FLOOR, mix(wall, '#2A1A30', 0.42), wall);
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.beginPath();
  // Starts 6 above the eave and ends 2 below the floor line, so that no gap opens where roof and
  // floor meet the wall.
  brush.rect(MIDDLE - half, EAVE - 6, half * 2, FLOOR - EAVE + 8);
  brush.fill();
  brush.stroke();
  brush.save();
  // Uses the wall's path, which is still current after the stroke. Anything that starts a new path
  // in between would send the grain elsewhere.
  brush.clip();
  grain(brush, 'leather', WIDTH, HEIGHT, 0.6);
  brush.restore();
  const [fromMiddle, up] = gateOf(kind, isGreat);
  // Turns the offsets of the table, where y points upward, into places on the canvas: the ordinary
  // gate of kind 1, at -123 and 7, lands at 197 and 97.
  const [gx, gy] = [MIDDLE + fromMiddle, HEIGHT / 2 - up];
  const radius = isGreat ? 62 : 50;
  // The wall has five bays between the outer pillars: 95.2 wide on an ordinary storey, 101.6 on a
  // guardian's.
  const span = (half * 2 - 16) / 5;
  for (const at of [-2, -1, 0, 1, 2].map((step) => step * span)) {
    // A window needs its middle more than radius + 40 away from the gate's. With a gate in the
    // middle an ordinary storey keeps four windows, as 95.2 is more than 90; a guardian's keeps
    // just the outer two, as 101.6 is less than 102.
    if (Math.abs(at - fromMiddle) > radius + 40) windowAt(brush, MIDDLE + at, lamp, timber);
  }
  for (let i = 0; i <= 5; i++) {
    const x = MIDDLE - half + 8 + (i * (half * 2 - 16)) / 5;
    // A pillar that would stand in the gate is left out. For the ordinary gate of kind 1, at 197,
    // that is the one at 177.2, while the next, at 272.4, is far enough away.
    if (Math.abs(x - gx) < radius + 12) continue;
    brush.fillStyle = blend(brush, x - 7, 0, x + 7, 0, mix(timber, '#FFD8A0', 0.3), timber, mix(timber, '#1A0A10', 0.5));
    brush.lineWidth = 1.6;
    brush.strokeStyle = INK;
    brush.beginPath();
    brush.rect(x - 7, EAVE - 4, 14, FLOOR - EAVE + 4);
    brush.fill();
    brush.stroke();
  }
  gate(brush, look, gx, gy, radius, isGreat);
  // Shade under the eave.
  brush.fillStyle = blend(brush, 0, EAVE, 0, EAVE + 40, 'rgba(22,8,20,0.62)', 'rgba(22,8,20,0)');
  brush.fillRect(MIDDLE - half, EAVE, half * 2, 40);
  // The floor on which they stand, with its brackets and scrolls.
  brush.fillStyle = upright(brush, FLOOR, HEIGHT, mix(timber, '#FFD8A0', 0.3), mix(timber, '#1A0A10', 0.55));
  brush.lineWidth = 2;
  brush.strokeStyle = INK;
  brush.beginPath();
  brush.moveTo(MIDDLE - half - 30, FLOOR);
  brush.lineTo(MIDDLE + half + 30, FLOOR);
  // The underside is 16 shorter at each end, so the floor slants inward like a ledge.
  brush.lineTo(MIDDLE + half + 14, HEIGHT - 2);
  brush.lineTo(MIDDLE - half - 14, HEIGHT - 2);
  brush.closePath();
  brush.fill();
  brush.stroke();
  brush.fillStyle = gold(brush, 0, FLOOR, WIDTH, 5);
  brush.fillRect(MIDDLE - half - 29, FLOOR + 1, half * 2 + 58, 4);
  brush.strokeStyle = fade(GOLD_LIGHT, 0.6);
  brush.lineWidth = 2;
  brush.lineCap = 'round';
  for (let x = -half; x <= half; x += 44) {
    // Scrolls on the right half are mirrored, so that the two halves face each other.
    curl(brush, MIDDLE + x, FLOOR + 16, 6, 1.5, 0, x > 0);
    brush.stroke();
  }
  roof(brush, MIDDLE, EAVE, half + 48, half + 8, 46, isGreat ? 'gold' : glaze, false);
  for (const side of [-1, 1]) lantern(brush, MIDDLE + side * (half + 30), EAVE - 6, 10);
}

/**
 * A storey of a tower; those with a guardian have a golden roof and a greater gate. The dark one lies over it until somebody
 * gets there.
 */
export const storey = (kind: number, isGreat: boolean, isDark = false): Picture =>
  picture(`ghostvalley/storey${kind}${isGreat}${isDark}`, WIDTH, HEIGHT, (brush) => {
    paintStorey(brush, kind, isGreat);
    if (!isDark) return;
    // Tints just what the storey has painted and leaves the clear parts around it clear; a plain
    // fill would show as a dark box. The usual mode is set back for whoever paints next.
    brush.globalCompositeOperation = 'source-atop';
    brush.fillStyle = kind ? 'rgba(26,20,48,0.66)' : 'rgba(74,98,98,0.68)';
    brush.fillRect(0, 0, WIDTH, HEIGHT);
    brush.globalCompositeOperation = 'source-over';
  });

/** Mist that creeps over a floor. */
export const floorMist = (): Picture =>
  picture('ghostvalley/mist', WIDTH, 120, (brush) => {
    const roll = dice('mist');
    for (let i = 0; i < 26; i++) {
      const [x, y, r] = [40 + roll() * (WIDTH - 80), 60 + roll() * 40, 34 + roll() * 40];
      brush.save();
      // Drawn round the origin, so that squeezing to 0.34 flattens the patch without moving it. A
      // radius of 50 gives a wisp 17 high on either side of its middle.
      brush.translate(x, y);
      brush.scale(1, 0.34);
      brush.fillStyle = glow(brush, 0, 0, r, fade('#F2F6EC', 0.4), fade('#F2F6EC', 0));
      brush.fillRect(-r, -r, r * 2, r * 2);
      brush.restore();
    }
  });

/** Clouds that hide what lies further up. */
export const veil = (part: 0 | 1): Picture =>
  picture(`ghostvalley/veil${part}`, WIDTH + 120, HEIGHT + 70, (brush) => {
    // The part goes into the dice's name and the clouds' names, so the two veils get shapes of
    // their own. Part 1 is also greener and hangs 26 lower.
    const roll = dice(`veil${part}`);
    const tone = part ? '#D8E6DC' : '#F4F8EE';
    for (let row = 0; row < 3; row++)
      for (let i = 0; i < 4; i++) {
        const x = 125 + i * 150 + (row % 2 ? 40 : 0) + roll() * 20;
        cloud(brush, `veil${part}${row}${i}`, x, 100 + row * 76 + (part ? 26 : 0), 230, {
          fill: tone,
          line: '#8AA89E',
          opacity: 0.96,
        });
      }
  });

/** Light out of an open gate: warm for an ordinary fight, a red whirl before a guardian. */
export const gateLight = (isGreat: boolean): Picture =>
  picture(`ghostvalley/light${isGreat}`, 260, 260, (brush) => {
    const tone = isGreat ? '#FF8A8A' : LIT;
    // The glow's radius is half the picture and its last colour is clear, so the square's edges
    // don't show.
    brush.fillStyle = glow(brush, 130, 130, 130, fade('#FFFBE8', 0.95), fade(tone, 0.7), fade(tone, 0.22), fade(tone, 0));
    brush.fillRect(0, 0, 260, 260);
    brush.strokeStyle = fade(isGreat ? '#C8202A' : GOLD, isGreat ? 0.75 : 0.5);
    brush.lineCap = 'round';
    for (let i = 0; i < 6; i++) {
      const turn = (i / 6) * Math.PI * 2;
      brush.lineWidth = isGreat ? 5 : 3;
      // The scrolls sit on a circle of 34 and each is turned by its own angle, which makes them
      // look like one whirl.
      curl(brush, 130 + Math.cos(turn) * 34, 130 + Math.sin(turn) * 34, 20, 1.6, turn);
      brush.stroke();
    }
  });

/** A brazier beside a guardian. */
export const brazier = (): Picture =>
  picture('ghostvalley/brazier', 190, 200, (brush) => {
    // Room for its shine.
    brush.translate(50, 70);
    // From here on x and y count from the moved origin: the foot at 128 comes to 198 of the
    // picture's 200.
    brush.fillStyle = blend(brush, 30, 0, 60, 0, '#8A6A4A', '#4A3222', '#2A1A14');
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    brush.beginPath();
    brush.moveTo(24, 84);
    brush.lineTo(66, 84);
    brush.lineTo(56, 98);
    brush.lineTo(50, 98);
    brush.lineTo(54, 128);
    brush.lineTo(36, 128);
    brush.lineTo(40, 98);
    brush.lineTo(34, 98);
    brush.closePath();
    brush.fill();
    brush.stroke();
    // Comes last, so the flames stand in front of the bowl; they start at 86, just under its upper
    // edge at 84.
    place(brush, 'brazier', [['fire', 45, 86, 54]]);
  });

/** The board with the number of a floor, on its two cords. */
export const floorBoard = (): Picture =>
  picture('ghostvalley/board', 116, 70, (brush) => {
    brush.strokeStyle = INK;
    brush.lineWidth = 4;
    // Two rounds for the cords: ink of 4, then red of 2 on top, which leaves 1 of ink on each
    // side. They end at 26, and the board, starting at 24, covers the ends.
    for (const x of [22, 94]) {
      brush.beginPath();
      brush.moveTo(x, 0);
      brush.lineTo(x, 26);
      brush.stroke();
    }
    brush.strokeStyle = '#D8402A';
    brush.lineWidth = 2;
    for (const x of [22, 94]) {
      brush.beginPath();
      brush.moveTo(x, 0);
      brush.lineTo(x, 26);
      brush.stroke();
    }
    const shape = () => scoop(brush, 3, 24, 110, 42, 6);
    raised(brush, shape, '#3A1B12', 5, 3);
    wood(brush, shape, 3, 24, 110, 42);
    shape();
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    brush.stroke();
    goldLine(brush, 7, 28, 102, 34, 5, 1.5);
  });

/** Skies of the cards, from above. */
const skies: readonly (readonly [string, string, string])[] = [
  ['#7FA8A0', '#B4CEC4', '#EAF2E4'],
  ['#4A1E2A', '#B04A32', '#F4B070'],
  ['#2A5A4A', '#7FA878', '#EEE4B0'],
  ['#163A62', '#3E8FB0', '#D4ECE4'],
];

/** A tower from afar, on a card of its land. */
export const towerCard = (kind: number, width: number, height: number): Picture =>
  picture(`ghostvalley/card${kind}`, width, height, (brush) => {
    const shape = () => scoop(brush, 4, 4, width - 8, height - 10, 16);
    // The first colour of the sky also serves as the tone of the card's raised edge.
    raised(brush, shape, skies[kind][0], 8, 4);
    brush.save();
    shape();
    brush.clip();
    brush.fillStyle = blend(brush, 0, 0, 0, height, ...skies[kind]);
    brush.fillRect(0, 0, width, height);
    brush.fillStyle = glow(brush, width / 2, height * 0.4, width * 0.62, fade('#FFF4CC', 0.6), fade('#FFF4CC', 0));
    brush.fillRect(0, 0, width, height);
    // Fits a storey into the card with 17 free on each side: a card 354 wide gives a scale of 0.5.
    const size = (width - 34) / WIDTH;
    const foot = height - 34;
    for (let floor = 0; floor < 7; floor++) {
      // Each floor is 5 in 100 smaller than the ground floor's size, so the seventh has 0.7 of it.
      // The distance between floors doesn't shrink; it stays at 0.93 of a full storey.
      const shrink = size * (1 - floor * 0.05);
      brush.save();
      brush.translate(width / 2, foot - (floor + 1) * HEIGHT * size * 0.93);
      brush.scale(shrink, shrink);
      // Puts the storey's middle on the card's, so that the smaller floors stay centred.
      brush.translate(-MIDDLE, 0);
      if (floor % 2) {
        // Mirrors odd floors: x becomes 640 - x, so a gate at 197 moves to 443 and the gates
        // change sides on the way up.
        brush.translate(WIDTH, 0);
        brush.scale(-1, 1);
      }
      // The fourth floor from below is the guardian's. Being odd, it is mirrored too.
      paintStorey(brush, kind, floor === 3);
      brush.restore();
    }
    // Painted after the tower, to hide its foot. The middle cloud comes last and lies lowest, in
    // front of the other two.
    for (const [i, x] of [0.16, 0.84, 0.5].entries())
      cloud(brush, `card${kind}${i}`, x * width, height - 12 + i * 3, width * 0.6, {
        fill: mix(skies[kind][2], '#FFFFFF', 0.4),
      });
    cloud(brush, `card${kind}top`, width * 0.3, 44, width * 0.6, { fill: mix(skies[kind][1], '#FFFFFF', 0.45) });
    cloud(brush, `card${kind}side`, width * 0.78, 66, width * 0.5, { fill: mix(skies[kind][1], '#FFFFFF', 0.6) });
    // The clip ends here, or it would cut off the outer half of the frame.
    brush.restore();
    brush.lineWidth = 5;
    brush.strokeStyle = INK;
    shape();
    brush.stroke();
    brush.lineWidth = 2.8;
    brush.strokeStyle = gold(brush, 0, 0, width, height);
    // Gold of 2.8 on the same path as 5 of ink, so 1.1 of ink shows on each side.
    brush.stroke();
  });

/** Lies over a card whose tower is closed today. */
export const closedVeil = (width: number, height: number): Picture =>
  picture('ghostvalley/closed', width, height, (brush) => {
    // Keeps 2 inside the card's outline, with corners to match, so the gold of the frame, which
    // reaches 1.4 inward, stays bright.
    scoop(brush, 6, 6, width - 12, height - 14, 15);
    brush.fillStyle = 'rgba(20,10,20,0.56)';
    brush.fill();
  });
