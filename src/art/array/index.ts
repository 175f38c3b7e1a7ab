/*
 * Paints a lamp-lit hall as a list of layers, and apart from it a flower of light. `arrayScenery`
 * hands each painter to `wide` or `sheet` together with the strip or box it fills, going from the
 * wall to the paper on top. Painters measure x from the middle of the screen, so the left edge is
 * -EDGE, and y from the top. LAMPS and HEART tie the layers together: the stage draws channels of
 * light between them, and the stands and the bowl are painted at the ends of those channels.
 */
import type { Brush } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_LIGHT, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, ring, wood } from '../kit/surface';
import { curtains, halllantern, pillar } from '../scenery/interior';
import { HEIGHT, paper, type Scenery, sheet, WIDTH, wide } from '../scenery/stage';
import { solid, upright } from '../scenery/things';

/** The hall of the five lamps: no hour, only gold in the dark. */

const EDGE = WIDTH / 2;
const SCENE = 'array';

/** The lamps from the back to the front: feet from the middle of the screen and from its top, and how tall they stand. */
export const LAMPS = [
  { x: 0, foot: 312, tall: 168 },
  { x: -302, foot: 380, tall: 184 },
  { x: 302, foot: 380, tall: 184 },
  { x: -174, foot: 548, tall: 220 },
  { x: 174, foot: 548, tall: 220 },
] as const;
/** The point at which the strength of the five lamps meets. */
export const HEART = { x: 0, y: 446 } as const;

/**
 * Only lays the path; the caller fills, strokes or clips it. `squash` is the height as a share of
 * the width: a half of 500 with 0.32 gives a circle seen at a slant, 160 from its middle to its
 * top.
 */
const ellipse = (brush: Brush, x: number, y: number, half: number, squash: number): void => {
  brush.beginPath();
  brush.ellipse(x, y, half, half * squash, 0, 0, Math.PI * 2);
};

/** The wall: a great round gate of gold, with curls that run along it. */
function wall(brush: Brush): void {
  brush.fillStyle = blend(brush, 0, 0, 0, 420, '#1E0C08', '#4A2412', '#6E3A1A');
  brush.fillRect(-EDGE, 0, WIDTH, 440);
  const [y, r] = [236, 214];
  brush.fillStyle = glow(brush, 0, y, 620, fade('#FFC45A', 0.75), fade('#E88A2E', 0.3), fade('#8A3A14', 0));
  brush.fillRect(-EDGE, 0, WIDTH, 440);
  const roll = dice('arraywall');
  brush.strokeStyle = fade('#FFD98A', 0.12);
  brush.lineWidth = 2.2;
  // Curls stand 74 apart and odd rows move by 37, half a step, so the rows interlock. Each curl
  // takes three rolls, for size, turn and direction; one roll more or less here changes the curls
  // that follow.
  for (let x = -EDGE + 40; x < EDGE; x += 74)
    for (let row = 0; row < 5; row++) {
      curl(brush, x + (row % 2) * 37, 50 + row * 78, 15 + roll() * 6, 1.7, roll() * 3, roll() < 0.5);
      brush.stroke();
    }
  // Night sky through the gate.
  brush.save();
  // The clip holds until the restore below. The two fills are squares of side 2r and would cover
  // the wall in the corners without it.
  brush.beginPath();
  brush.arc(0, y, r, 0, Math.PI * 2);
  brush.clip();
  brush.fillStyle = blend(brush, 0, y - r, 0, y + r, '#5A2A14', '#B0642A', '#FFCF7A');
  brush.fillRect(-r, y - r, 2 * r, 2 * r);
  brush.fillStyle = glow(brush, 0, y + 40, r * 1.1, fade('#FFF6CC', 0.9), fade('#FFD98A', 0.45), fade('#FFB050', 0));
  brush.fillRect(-r, y - r, 2 * r, 2 * r);
  brush.restore();
  // The rings wait until the clip is lifted, since the outer one at 214 + 14 = 228 lies outside
  // the gate's own circle.
  for (const [size, thick] of [
    [r + 14, 22],
    [r - 14, 7],
  ] as const)
    ring(brush, 0, y, size, thick);
  brush.strokeStyle = fade('#6A3A10', 0.8);
  brush.lineWidth = 2.6;
  for (let i = 0; i < 26; i++) {
    // The curls follow the same radius of 228 as the outer ring, about 13.8 degrees apart, and the
    // angle of the place also serves as the curl's turn.
    const turn = (i / 26) * Math.PI * 2;
    curl(brush, Math.cos(turn) * (r + 14), y + Math.sin(turn) * (r + 14), 7, 1.4, turn);
    brush.stroke();
  }
  // Five beads, one for each lamp.
  for (let i = 0; i < 5; i++) {
    // Angles start at a quarter turn back, which is the top, and go on by 72 degrees. The first
    // bead therefore lands at x 0 and y 236 - 228 = 8.
    const turn = -Math.PI / 2 + (i / 5) * Math.PI * 2;
    const [bx, by] = [Math.cos(turn) * (r + 14), y + Math.sin(turn) * (r + 14)];
    brush.fillStyle = glow(brush, bx, by, 44, fade('#FFE9A8', 0.8), fade('#FFB050', 0));
    brush.fillRect(bx - 44, by - 44, 88, 88);
    solid(brush, upright(brush, by - 15, by + 15, '#FFF6D0', '#E89A3A'), () => brush.arc(bx, by, 14, 0, Math.PI * 2), 2);
  }
}

/** A round stage of lacquer with rings of gold, and a channel for the light from each lamp to its heart. */
function stage(brush: Brush): void {
  brush.fillStyle = blend(brush, 0, 330, 0, HEIGHT, '#5A2E16', '#3A1B10', '#1A0A06');
  brush.fillRect(-EDGE, 330, WIDTH, HEIGHT - 330);
  const roll = dice('arrayfloor');
  brush.strokeStyle = fade('#1A0804', 0.5);
  brush.lineWidth = 1.6;
  // The lines lie 50 apart at the back and 130 apart at the front, which makes the floor run
  // towards the viewer. The roll moves only the back end, so the boards look uneven but still
  // spread evenly below.
  for (let i = -20; i <= 20; i++) {
    brush.beginPath();
    brush.moveTo(i * 50 + roll() * 6, 330);
    brush.lineTo(i * 130, HEIGHT);
    brush.stroke();
  }
  const [y, half, squash] = [452, 500, 0.32];
  brush.fillStyle = 'rgba(10,2,0,0.5)';
  ellipse(brush, 0, y + 32, half + 10, squash);
  brush.fill();
  // The darker disc goes first, 22 lower. The upper disc then hides all but its lower rim, which
  // reads as the thickness of the stage.
  for (const [drop, tone] of [
    [22, '#7A4416'],
    [0, '#B87428'],
  ] as const) {
    brush.fillStyle = blend(brush, -half, 0, half, 0, mix(tone, '#2A0E04', 0.5), tone, mix(tone, '#2A0E04', 0.5));
    ellipse(brush, 0, y + drop, half, squash);
    brush.fill();
    brush.strokeStyle = INK;
    brush.lineWidth = 2.4;
    brush.stroke();
  }
  brush.save();
  // The clip ellipse has radii of 490 and about 157, so the box of 180 above and below the middle
  // covers it fully, and the glow's square corners are cut away.
  ellipse(brush, 0, y, half - 10, squash);
  brush.clip();
  wood(brush, () => ellipse(brush, 0, y, half - 10, squash), -half, y - 180, half * 2, 360, '#6E3A1A');
  brush.fillStyle = glow(brush, 0, y, half, fade('#FFE09A', 0.95), fade('#F0A040', 0.5), fade('#8A4418', 0.05));
  brush.fillRect(-half, y - 180, 2 * half, 360);
  brush.restore();
  brush.save();
  brush.translate(0, y);
  // Rings and curls are drawn as if seen from above and squashed by the scale. Line widths shrink
  // with it: the ring of 8 stays 8 at its sides but is only about 2.6 thick at the front and back.
  brush.scale(1, squash);
  for (const [r, line, colour] of [
    [486, 8, GOLD],
    [420, 3, fade('#6A3A10', 0.7)],
    [330, 6, fade(GOLD_LIGHT, 0.8)],
    [190, 5, fade('#8A4A14', 0.6)],
  ] as const) {
    brush.strokeStyle = colour;
    brush.lineWidth = line;
    brush.beginPath();
    brush.arc(0, 0, r, 0, Math.PI * 2);
    brush.stroke();
  }
  brush.strokeStyle = fade('#7A3E12', 0.6);
  brush.lineWidth = 6;
  // A radius of 375 is midway between the rings of 330 and 420, so the curls run in the band
  // between them. Every second one is flipped.
  for (let i = 0; i < 20; i++) {
    const turn = (i / 20) * Math.PI * 2;
    curl(brush, Math.cos(turn) * 375, Math.sin(turn) * 375, 27, 1.7, turn, i % 2 > 0);
    brush.stroke();
  }
  brush.restore();
  for (const { x, foot } of LAMPS) {
    // The wide faint stroke comes first and the narrow bright one over it, so that the channel has
    // a bright core with a soft edge.
    for (const [line, colour] of [
      [13, fade('#FFB04A', 0.35)],
      [4, fade('#FFF2BC', 0.85)],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = line;
      brush.lineCap = 'round';
      brush.beginPath();
      brush.moveTo(HEART.x, HEART.y);
      // The control point bends the channel. For the lamp at -302 with its foot at 380 it is x
      // -120.8, y (446 + 380) / 2 + 16 = 429. The lamp at x 0 gets no extra 16, so its channel
      // stays a straight line.
      brush.quadraticCurveTo(x * 0.4, (HEART.y + foot) / 2 + (x ? 16 : 0), x, foot);
      brush.stroke();
    }
  }
}

/** A lotus of stone, on which a lamp stands. */
function stand(brush: Brush, x: number, foot: number, tall: number): void {
  // All the sizes below are shares of this half width, so a stand grows with its lamp: a lamp 220
  // tall gets 92.4.
  const half = tall * 0.42;
  brush.fillStyle = 'rgba(20,4,0,0.42)';
  ellipse(brush, x, foot + 24, half * 1.25, 0.26);
  brush.fill();
  // Lays one petal at an angle around the stand. `lean` moves the tip and the upper curve but not
  // the base, so petals at the sides open outwards while the one at the front or back middle
  // stands upright.
  const petal = (turn: number, size: number, light: string, deep: string) => {
    const px = x + Math.cos(turn) * half * 0.74;
    const py = foot + 8 + Math.sin(turn) * half * 0.2;
    const lean = Math.cos(turn) * half * 0.42;
    solid(
      brush,
      upright(brush, py - size * 0.4, py + size * 0.5, light, deep),
      () => {
        brush.moveTo(px - size * 0.42, py + size * 0.34);
        brush.quadraticCurveTo(px - size * 0.5 + lean, py - size * 0.2, px + lean, py - size * 0.44);
        brush.quadraticCurveTo(px + size * 0.5 + lean, py - size * 0.2, px + size * 0.42, py + size * 0.34);
        brush.closePath();
      },
      1.8,
    );
  };
  // Angles from a half turn to a full turn have a sine of zero or less, which puts these seven
  // petals on the far side. They must come before the disc, which covers their feet.
  for (let i = 0; i < 7; i++) petal(Math.PI + (i * Math.PI) / 6, half * 0.5, '#FBE6B8', '#C88A3E');
  solid(brush, upright(brush, foot - half * 0.2, foot + half * 0.24, '#FFF0C4', '#D89A48'), () =>
    brush.ellipse(x, foot + 2, half * 0.9, half * 0.22, 0, 0, Math.PI * 2),
  );
  brush.fillStyle = glow(brush, x, foot, half, fade('#FFFBE0', 0.9), fade('#FFD98A', 0));
  ellipse(brush, x, foot + 2, half * 0.86, 0.24);
  brush.fill();
  // The near half of the lotus, from 180 degrees down to 0, goes over the disc and its glow. Its
  // petals are larger, 0.6 of the half width against 0.5, as they are closer.
  for (let i = 6; i >= 0; i--) petal((i * Math.PI) / 6, half * 0.6, '#FFF2D0', '#DC9A4A');
}

/** The bowl in which five lights are one. */
function bowl(brush: Brush): void {
  const { x, y } = HEART;
  brush.fillStyle = glow(brush, x, y - 40, 190, fade('#FFF2B8', 0.9), fade('#FFB04A', 0.35), fade('#FF9A3A', 0));
  brush.fillRect(x - 190, y - 230, 380, 380);
  solid(brush, upright(brush, y + 4, y + 34, '#F0BE5A', '#7A4414'), () => {
    brush.moveTo(x - 15, y + 2);
    brush.lineTo(x + 15, y + 2);
    brush.lineTo(x + 26, y + 32);
    brush.lineTo(x - 26, y + 32);
    brush.closePath();
  });
  // Three flames lie inside each other, from the largest to the smallest. They share the root at y
  // - 12, and their tips stand 108, 82 and 54 above the heart.
  for (const [size, colour] of [
    [1, '#E8582A'],
    [0.74, '#F8A83A'],
    [0.46, '#FFF4B8'],
  ] as const)
    solid(
      brush,
      colour,
      () => {
        brush.moveTo(x, y - 12);
        brush.bezierCurveTo(x - 46 * size, y - 28, x - 22 * size, y - 62 * size - 12, x - 4 * size, y - 100 * size - 8);
        brush.bezierCurveTo(x + 2 * size, y - 74 * size - 8, x + 20 * size, y - 74 * size - 8, x + 18 * size, y - 88 * size);
        brush.bezierCurveTo(x + 42 * size, y - 48 * size, x + 34 * size, y - 22, x, y - 12);
      },
      size === 1 ? 2 : 0.01,
    );
  // The body of the bowl comes after the flames: its rim at y - 18 hides their root at y - 12, so
  // the fire seems to rise from inside.
  solid(brush, upright(brush, y - 18, y + 10, '#FFDC86', '#9A5C1C'), () => {
    brush.moveTo(x - 46, y - 18);
    brush.quadraticCurveTo(x - 30, y + 14, x, y + 14);
    brush.quadraticCurveTo(x + 30, y + 14, x + 46, y - 18);
    brush.closePath();
  });
  brush.fillStyle = gold(brush, x - 48, y - 24, 96, 8);
  brush.fillRect(x - 48, y - 22, 96, 6);
}

/**
 * Builds a fresh list of layers at each call. A painter and the top and height given with it
 * belong together: whoever moves a drawing has to check that its strip still holds it.
 */
export function arrayScenery(): Scenery {
  // Each lantern has a sheet of its own, 168 wide around its x, so that it can drift alone.
  // Neighbours start in opposite directions and take 5, 6, 7 and 8 seconds, which keeps them from
  // swinging in step.
  const lanterns = [-560, -380, 380, 560].map((x, i) =>
    sheet(SCENE, `lantern${i}`, [x - 84, 0, 168, 190], (brush) => halllantern(brush, x, 0, 20 + (i % 2) * 4), {
      drift: { x: i % 2 ? 1.5 : -1.5, y: 0, seconds: 5 + i },
    }),
  );
  const layers = [
    wide(SCENE, 'wall', wall, {}, 0, 440),
    wide(
      SCENE,
      'pillars',
      (brush) => {
        for (const x of [-690, -470, 470, 690]) pillar(brush, x, 0, 372, '#8A2E1C');
      },
      {},
      0,
      384,
    ),
    ...lanterns,
    wide(SCENE, 'stage', stage, {}, 330, HEIGHT - 330),
    wide(
      SCENE,
      'stands',
      (brush) => {
        for (const [i, { x, foot, tall }] of LAMPS.entries()) {
          // The bowl's place depends on the order of LAMPS. The heart at 446 is in front of the
          // first three feet, 312 and 380, and behind the last two at 548, so the bowl goes before
          // index 3. Reordering or adding lamps means choosing this index anew.
          if (i === 3) bowl(brush);
          stand(brush, x, foot, tall);
        }
      },
      {},
      210,
      440,
    ),
    ...curtains(SCENE, '#8A1E18'),
    paper(SCENE, true),
  ];
  return { key: SCENE, width: WIDTH, height: HEIGHT, layers, places: {} };
}

const FLOWER = { width: 620, height: 250 };
/** Five petals of light on the floor. */
export const lightFlower = () =>
  picture('array/flower', FLOWER.width, FLOWER.height, (brush) => {
    const { width, height } = FLOWER;
    brush.translate(width / 2, height / 2);
    // The flower is drawn as a round one and flattened here: the radius of 285.2 stays as it is
    // across but becomes 115 down, which fits into the half height of 125.
    brush.scale(1, height / width);
    const r = width * 0.46;
    for (let i = 0; i < 5; i++) {
      brush.save();
      // Each petal is laid along the x axis and the brush is turned instead, so path and gradient
      // need no angle of their own. The restore at the end keeps the turns from adding up.
      brush.rotate(-Math.PI / 2 + (i / 5) * Math.PI * 2);
      const light = brush.createLinearGradient(0, 0, r, 0);
      light.addColorStop(0, fade('#FFF6D0', 0.95));
      light.addColorStop(0.6, fade('#FFC860', 0.5));
      light.addColorStop(1, fade('#FF9A3A', 0));
      brush.fillStyle = light;
      brush.beginPath();
      brush.moveTo(0, 0);
      brush.bezierCurveTo(r * 0.3, -r * 0.42, r * 0.8, -r * 0.34, r, 0);
      brush.bezierCurveTo(r * 0.8, r * 0.34, r * 0.3, r * 0.42, 0, 0);
      brush.fill();
      brush.restore();
    }
    // Half the petals' radius is enough for the heart of the flower. The glow ends fully
    // transparent, so the larger square that is filled shows no edge.
    brush.fillStyle = glow(brush, 0, 0, r * 0.5, fade('#FFFFFF', 0.9), fade('#FFE9A8', 0));
    brush.fillRect(-r, -r, 2 * r, 2 * r);
  });
