/*
 * Paints the ten entrances of the scroll, and the kite and floating isle that hang in the air as
 * pictures of their own. Each landmark gets the middle of its foot, paints from back to front, and
 * returns the lights that must burn at night. The land sheets gather those lights, lay the colour
 * of the hour over the painting and only then kindle them. A place that reaches over the edge of a
 * sheet is painted once for each sheet, so its drawing must come out alike each time: seeds are
 * fixed words or follow from the size. It must also keep within 230 of its x, or a neighbouring
 * sheet may lack a piece.
 */
import type { Brush } from '../../engine/picture';
import { curl, dice, FONT_BRUSH, fade, GOLD, GOLD_LIGHT, INK, LIT, mix, VERMILION } from '../brush';
import { fontOf } from '../fonts';
import { archway, building, flag, lamppost, lantern, roof } from '../scenery/building';
import { cloud, ridge } from '../scenery/nature';
import type { Light } from '../scenery/stage';
import { place, shadow, solid, upright } from '../scenery/things';

/** Draws a place with the middle of its foot at (x, y), and gives back its lights. */
type Landmark = (brush: Brush, x: number, y: number) => Light[];

/**
 * The trace callback only adds to the path, since the path is begun before it and stroked after
 * it. Colour, width and round ends stay set on the brush afterwards, so later strokes must set
 * their own.
 */
const line = (brush: Brush, colour: string, width: number, trace: () => void) => {
  brush.strokeStyle = colour;
  brush.lineWidth = width;
  brush.lineCap = 'round';
  brush.lineJoin = 'round';
  brush.beginPath();
  trace();
  brush.stroke();
};

/** Words painted on a board, for boards whose text belongs to no button. */
function inscription(brush: Brush, text: string, x: number, y: number, size: number, colour: string, upright = false): void {
  brush.font = fontOf(FONT_BRUSH, size);
  brush.textAlign = 'center';
  brush.textBaseline = 'middle';
  brush.fillStyle = colour;
  // A level text is done here, centred on (x, y) by the alignment set above.
  if (!upright) return brush.fillText(text, x, y);
  [...text].forEach((letter, i) => {
    // Centres the column on y. For two letters of size 25 the offsets are -0.5 and 0.5 times 26,
    // so they stand 13 above and 13 below y.
    brush.fillText(letter, x, y + (i - (text.length - 1) / 2) * size * 1.04);
  });
}

/** A chain that hangs between two points. */
function chain(brush: Brush, from: readonly [number, number], to: readonly [number, number], sag: number, size: number): void {
  // Measures the straight way between the ends. The sag is not counted, so links on a deeply
  // hanging chain lie a little further apart.
  const long = Math.hypot(to[0] - from[0], to[1] - from[1]);
  // The prison's left chain spans 94 by 204, about 224.6; divided by 8 * 1.35 = 10.8 that gives
  // 20.8, rounded to 21 links.
  const links = Math.round(long / (size * 1.35));
  // The sine is 0 at both ends and 1 in the middle, so the chain meets its two points exactly and
  // hangs by the full sag halfway.
  const at = (t: number) => [from[0] + (to[0] - from[0]) * t, from[1] + (to[1] - from[1]) * t + Math.sin(Math.PI * t) * sag];
  for (let i = 0; i < links; i++) {
    // A link sits in the middle of its share of the way and looks towards the end of that share.
    // The last one looks at t = 1, so no point beyond the chain is asked for.
    const [[x, y], [ax, ay]] = [at((i + 0.5) / links), at((i + 1) / links)];
    brush.save();
    brush.translate(x, y);
    brush.rotate(Math.atan2(ay - y, ax - x));
    // The wide ink stroke goes first and the narrower gold over it, which leaves a dark rim. Links
    // are broad and thin in turn, 0.42 and 0.12 of the size, like rings seen from the front and
    // from the edge.
    for (const [width, colour] of [
      [size * 0.5, INK],
      [size * 0.26, i % 2 ? GOLD : '#C9923A'],
    ] as const)
      line(brush, colour, width, () => brush.ellipse(0, 0, size * 0.78, i % 2 ? size * 0.12 : size * 0.42, 0, 0, Math.PI * 2));
    brush.restore();
  }
}

/** Thirty floors without guards, chained to the ground: it holds shadows, not people. */
const prison: Landmark = (brush, x, y) => {
  const rock = '#5F6A84';
  // The order here is depth: shadow, rock, tower, chains, lock, stakes. Moving the tower below the
  // chains would hide them.
  shadow(brush, x, y + 4, 150);
  solid(brush, upright(brush, y - 44, y + 8, mix(rock, '#E8DCB8', 0.3), mix(rock, '#1E2438', 0.35)), () => {
    brush.moveTo(x - 138, y + 6);
    brush.lineTo(x - 118, y - 16);
    brush.lineTo(x - 92, y - 22);
    brush.lineTo(x - 74, y - 40);
    brush.lineTo(x + 70, y - 42);
    brush.lineTo(x + 96, y - 20);
    brush.lineTo(x + 122, y - 14);
    brush.lineTo(x + 140, y + 6);
    brush.closePath();
  });
  line(brush, fade('#1E2438', 0.4), 1, () => {
    // The cracks fan out from 17 to 19 apart and start 2 lower with each step from the middle, so
    // the outer ones stay under the falling shoulders of the rock.
    for (let i = -6; i <= 6; i++) {
      brush.moveTo(x + i * 17, y - 26 + Math.abs(i) * 2);
      brush.lineTo(x + i * 19, y - 2);
    }
  });
  // The tower's foot is 6 to 8 below the flat top of the rock, so no gap opens between them. Its
  // lights are the only ones the prison returns.
  const lights = building(brush, {
    x,
    y: y - 34,
    wall: 84,
    roof: 'grey',
    floors: 8,
    taper: 0.93,
    high: 34,
    terrace: 12,
    rise: 24,
    timber: '#4A4656',
    pearl: true,
    bays: 3,
  });
  // Both long chains run from high on the tower to the ground at either side, where the stakes
  // painted further down cover their last links.
  chain(brush, [x - 34, y - 216], [x - 128, y - 12], 26, 8);
  chain(brush, [x + 34, y - 216], [x + 130, y - 12], 26, 8);
  // With a sag of 26 the middle of this chain hangs at y - 124, inside the shackle of the lock,
  // whose arch reaches from y - 135 to y - 122. Moving one means moving the other.
  chain(brush, [x - 44, y - 150], [x + 44, y - 150], 26, 7);
  // The lock that everybody speaks of.
  line(brush, INK, 9, () => brush.arc(x, y - 122, 13, Math.PI, 0));
  // From PI to 0 the arc runs over the top, so only the upper half is drawn. Its open ends finish
  // at y - 122, where the body of the lock begins.
  line(brush, GOLD_LIGHT, 5, () => brush.arc(x, y - 122, 13, Math.PI, 0));
  solid(brush, upright(brush, y - 122, y - 88, '#FFD77A', '#B87420'), () => {
    brush.roundRect(x - 21, y - 122, 42, 34, 6);
  });
  solid(brush, INK, () => {
    brush.arc(x, y - 109, 4.4, 0, Math.PI * 2);
    brush.rect(x - 1.8, y - 107, 3.6, 11);
  });
  for (const side of [-1, 1])
    solid(brush, '#8E8A9C', () => {
      brush.moveTo(x + side * 130 - 12, y + 8);
      brush.lineTo(x + side * 130 - 7, y - 18);
      brush.lineTo(x + side * 130 + 7, y - 18);
      brush.lineTo(x + side * 130 + 12, y + 8);
      brush.closePath();
    });
  // Shadows whose owners went without them.
  for (const [dx, dy, lean, tall] of [
    [-86, 24, -0.5, 40],
    [-40, 34, -0.2, 36],
    [58, 32, 0.34, 38],
    [104, 22, 0.6, 34],
  ]) {
    // The slanting below would bend everything painted later, so it is undone after each figure.
    brush.save();
    brush.translate(x + dx, y + dy);
    // The figure is modelled with its feet at 0 and its head at positive y. This flips it upwards,
    // flattens it to 0.42 and slants it: for lean -0.5 and tall 40 the head at 35.2 lands 17.6 to
    // the right and 14.8 above the feet. The opposite leans on the two sides make all the heads
    // point inwards.
    brush.transform(1, 0, -lean, -0.42, 0, 0);
    brush.fillStyle = 'rgba(20,14,40,0.5)';
    brush.beginPath();
    brush.moveTo(-8, 0);
    brush.quadraticCurveTo(-10, tall * 0.5, -5, tall * 0.72);
    brush.lineTo(5, tall * 0.72);
    brush.quadraticCurveTo(10, tall * 0.5, 8, 0);
    brush.fill();
    brush.beginPath();
    brush.arc(0, tall * 0.88, 6.4, 0, Math.PI * 2);
    brush.fill();
    brush.restore();
  }
  return lights;
};

/**
 * The weapon stands with its foot at (x, y) and turns about that point; lean is in radians, and a
 * positive one tilts it to the right.
 */
function halberd(brush: Brush, x: number, y: number, long: number, lean: number, tone: string): void {
  brush.save();
  brush.translate(x, y);
  brush.rotate(lean);
  // The axe blade sits on the side to which the weapon leans. An upright one has sign 0 and would
  // lose its blade to a width of nothing, so it takes the right side.
  const side = Math.sign(lean) || 1;
  // Ink of width 7 under wood of 4.2 leaves a rim of 1.4 on each side.
  line(brush, INK, 7, () => {
    brush.moveTo(0, 0);
    brush.lineTo(0, -long);
  });
  line(brush, '#8A5A3A', 4.2, () => {
    brush.moveTo(0, 0);
    brush.lineTo(0, -long);
  });
  solid(brush, tone, () => {
    brush.moveTo(-5, -long + 4);
    brush.quadraticCurveTo(-8, -long - 18, 0, -long - 34);
    brush.quadraticCurveTo(8, -long - 18, 5, -long + 4);
    brush.closePath();
  });
  solid(brush, tone, () => {
    brush.moveTo(side * 4, -long - 2);
    brush.quadraticCurveTo(side * 22, -long - 16, side * 30, -long + 2);
    brush.quadraticCurveTo(side * 32, -long + 24, side * 18, -long + 34);
    brush.quadraticCurveTo(side * 22, -long + 14, side * 4, -long + 16);
    brush.closePath();
  });
  line(brush, '#B8301E', 3, () => {
    for (const k of [-3, 0, 3]) {
      brush.moveTo(0, -long + 20);
      brush.lineTo(k * 1.6, -long + 40);
    }
  });
  brush.restore();
}

/** A plain where no flame lives; somebody once hoped to sell tickets. */
const battlefield: Landmark = (brush, x, y) => {
  // Tents and wrecks are painted first, as background. What place gives back is not passed on,
  // because nothing on this field may shine.
  place(brush, 'darknight', [
    ['tent', x - 112, y - 34, 92, '#5A5C80'],
    ['tent', x + 116, y - 40, 84, '#6A4A5C'],
    ['wreck', x - 62, y - 40, 104, '#B8A8A0'],
    ['wreck', x + 64, y - 38, 96, '#A09AB0'],
  ]);
  shadow(brush, x, y, 74);
  // The two shafts start 84 from the middle and lean inwards by 0.66, so they cross about 108
  // above their feet. That is above the drum, which is painted later and covers the lower parts.
  halberd(brush, x + 84, y + 2, 190, -0.66, '#DCE4EE');
  halberd(brush, x - 84, y + 2, 190, 0.66, '#DCE4EE');
  // War is announced by ear here.
  solid(brush, '#7A2A1E', () => {
    brush.moveTo(x - 40, y + 2);
    brush.lineTo(x - 30, y - 22);
    brush.lineTo(x + 30, y - 22);
    brush.lineTo(x + 40, y + 2);
    brush.closePath();
  });
  solid(brush, upright(brush, y - 78, y - 6, '#E0563A', '#7E1A12'), () => brush.ellipse(x, y - 44, 40, 38, 0, 0, Math.PI * 2));
  // The bright inner circle lies up and to the left of the middle, so the flat skin looks rounded
  // and lit from there.
  const skin = brush.createRadialGradient(x - 8, y - 54, 2, x, y - 44, 32);
  skin.addColorStop(0, '#FFF4D8');
  skin.addColorStop(1, '#D8BC8C');
  solid(brush, skin, () => brush.ellipse(x, y - 44, 31, 30, 0, 0, Math.PI * 2));
  brush.strokeStyle = fade('#8A2A1C', 0.85);
  brush.lineWidth = 2.6;
  // The three turns are 2.1 apart, about a third of a circle, which spreads the curls evenly over
  // the skin.
  for (const turn of [0.3, 2.4, 4.5]) {
    curl(brush, x + Math.cos(turn) * 11, y - 44 + Math.sin(turn) * 11, 9.5, 1.5, turn);
    brush.stroke();
  }
  brush.fillStyle = GOLD;
  // The nails run round the middle of the rim: 35.5 lies halfway between the skin's 31 and the
  // body's 40, and 34 halfway between 30 and 38. Change all three together.
  for (let i = 0; i < 16; i++) {
    const turn = (i / 16) * Math.PI * 2;
    brush.beginPath();
    brush.arc(x + Math.cos(turn) * 35.5, y - 44 + Math.sin(turn) * 34, 1.9, 0, Math.PI * 2);
    brush.fill();
  }
  // A lamp that has sighed and gone out.
  for (const side of [-1, 1]) {
    const at = x + side * 132;
    // The post's light is dropped too, and a grey body is painted over its lantern, 18 inwards
    // from the post.
    lamppost(brush, at, y + 4, 66, side > 0);
    const [lx, ly] = [at + side * -18, y - 52];
    solid(brush, '#77708A', () => brush.ellipse(lx, ly + 3, 8, 7.4, 0, 0, Math.PI * 2), 1);
    line(brush, fade('#E8E6F4', 0.5), 2, () => {
      brush.moveTo(lx, ly - 12);
      brush.bezierCurveTo(lx - 10, ly - 24, lx + 12, ly - 32, lx + 2, ly - 48);
    });
  }
  // An empty list means that kindle finds nothing to light here, however dark the hour.
  return [];
};

function footprints(brush: Brush, points: readonly (readonly [number, number])[], size: number): void {
  points.forEach(([x, y], i) => {
    // The glow ends at 2.6 times the size and the square below reaches 3 times, so the light fades
    // out before it could be cut off with a straight edge.
    const glow = brush.createRadialGradient(x, y, 0, x, y, size * 2.6);
    glow.addColorStop(0, 'rgba(190,255,226,0.5)');
    glow.addColorStop(1, 'rgba(190,255,226,0)');
    brush.fillStyle = glow;
    brush.fillRect(x - size * 3, y - size * 3, size * 6, size * 6);
    brush.fillStyle = 'rgba(226,255,240,0.95)';
    brush.beginPath();
    // Steps tilt one way and the other in turn, as left and right feet do.
    brush.ellipse(x, y, size * 0.5, size * 0.28, i % 2 ? 0.2 : -0.2, 0, Math.PI * 2);
    brush.ellipse(x - size * 0.7, y + size * 0.14, size * 0.26, size * 0.2, 0, 0, Math.PI * 2);
    brush.fill();
  });
}

/** A valley with more footsteps than feet: nobody forbids it, and its name stands on the stone. */
const valley: Landmark = (brush, x, y) => {
  const colours = ['#35606E', '#6C938E', '#CFCFA4'] as const;
  // The valley is built in layers: far ridge, mist, the two flanks, then the gate. The far ridge
  // has its foot 44 above that of the flanks and so seems to lie behind them.
  ridge(brush, {
    seed: 'valleyback',
    peaks: [
      [x - 50, 196, 60],
      [x + 52, 210, 64],
    ],
    foot: y - 22,
    colours: ['#5E8288', '#94AFA4', '#DADBB8'],
    near: true,
  });
  // The mist is clear at radius 92, inside the rectangle filled below, so no edge shows. It must
  // come before the flanks, which hem it in.
  const mist = brush.createRadialGradient(x, y - 86, 6, x, y - 80, 92);
  mist.addColorStop(0, 'rgba(214,255,232,0.85)');
  mist.addColorStop(1, 'rgba(214,255,232,0)');
  brush.fillStyle = mist;
  brush.fillRect(x - 100, y - 180, 200, 200);
  // The peaks of the flanks mirror each other, but each side has its own seed.
  for (const side of [-1, 1])
    ridge(brush, {
      seed: `valley${side}`,
      peaks: [
        [x + side * 92, 262, 56],
        [x + side * 128, 190, 54],
        [x + side * 64, 150, 40],
      ],
      foot: y + 22,
      colours,
      near: true,
    });
  archway(brush, x, y, 112, 118, 'grey');
  // Over the gate hangs a mask that looks at whoever comes.
  solid(brush, upright(brush, y - 116, y - 62, '#F4EEDC', '#9FB8AC'), () => {
    brush.moveTo(x - 22, y - 104);
    brush.quadraticCurveTo(x, y - 122, x + 22, y - 104);
    brush.quadraticCurveTo(x + 22, y - 74, x, y - 60);
    brush.quadraticCurveTo(x - 22, y - 74, x - 22, y - 104);
  });
  // Eyes, and the short strokes below them, are drawn once and mirrored by side, which is -1 on
  // the left and 1 on the right.
  for (const side of [-1, 1]) {
    solid(brush, '#16382F', () => {
      brush.moveTo(x + side * 4, y - 92);
      brush.quadraticCurveTo(x + side * 12, y - 103, x + side * 18, y - 97);
      brush.quadraticCurveTo(x + side * 12, y - 88, x + side * 4, y - 92);
    });
    line(brush, '#3F7F6C', 2, () => {
      brush.moveTo(x + side * 5, y - 79);
      brush.quadraticCurveTo(x + side * 14, y - 80, x + side * 15, y - 86);
    });
  }
  line(brush, VERMILION, 2.6, () => {
    brush.moveTo(x - 5, y - 71);
    brush.quadraticCurveTo(x, y - 68, x + 5, y - 71);
  });
  // These come after the ridges and the gate and stand before them. Their lights are what the
  // valley returns.
  const lights = place(brush, 'valley', [
    ['bamboo', x - 116, y + 14, 130],
    ['bamboo', x + 120, y + 14, 120],
    ['standlamp', x - 70, y + 8, 52],
    ['standlamp', x + 70, y + 8, 52],
  ]);
  // The stone is centred on x + 106 and painted after the bamboo near it, so the plant cannot
  // cover the name.
  solid(brush, upright(brush, y - 62, y + 12, '#D4D6C4', '#7E8E8A'), () => {
    brush.moveTo(x + 86, y + 12);
    brush.lineTo(x + 90, y - 54);
    brush.quadraticCurveTo(x + 106, y - 70, x + 122, y - 54);
    brush.lineTo(x + 126, y + 12);
    brush.closePath();
  });
  inscription(brush, '鬼谷', x + 106, y - 20, 25, '#A8281C', true);
  footprints(
    brush,
    [0, 1, 2, 3, 4, 5, 6].map((i) => [x + (i % 2 ? 9 : -9) + Math.sin(i) * 6 - i * 3, y - 22 + i * 13] as const),
    7,
  );
  return lights;
};

/** The platform from which kites leave like ferries. */
const kites: Landmark = (brush, x, y) => {
  shadow(brush, x, y, 136);
  // The frame of bamboo.
  for (let i = -3; i <= 3; i++) {
    // Each pole gets its outline, body and gleam before the next one begins. The poles stand 34
    // apart at the foot and 31 at the top, so the frame narrows upwards.
    for (const [width, colour] of [
      [10, INK],
      [7, '#7FA05E'],
      [2, '#CBDc9A'],
    ] as const)
      line(brush, colour, width, () => {
        brush.moveTo(x + i * 34, y);
        brush.lineTo(x + i * 31, y - 62);
      });
  }
  for (const [width, colour] of [
    [8, INK],
    [5, '#A8B86E'],
  ] as const)
    line(brush, colour, width, () => {
      // A brace runs from the foot of one pole to near the top of the next. The loop stops before
      // 3 because the last brace ends at that pole; 31.5 is about where the leaning poles are at
      // that height.
      for (let i = -3; i < 3; i++) {
        brush.moveTo(x + i * 34, y - 6);
        brush.lineTo(x + (i + 1) * 31.5, y - 56);
      }
    });
  // The deck is wider at its lower edge, 252 against 224, so it looks seen from slightly above. It
  // covers the tops of the poles, which end at y - 62.
  solid(brush, upright(brush, y - 82, y - 58, '#F2DCA8', '#B88A50'), () => {
    brush.moveTo(x - 112, y - 80);
    brush.lineTo(x + 112, y - 80);
    brush.lineTo(x + 126, y - 58);
    brush.lineTo(x - 126, y - 58);
    brush.closePath();
  });
  line(brush, fade('#7A4A20', 0.55), 1.1, () => {
    for (let i = -10; i <= 10; i++) {
      brush.moveTo(x + i * 10.8, y - 80);
      brush.lineTo(x + i * 12.1, y - 58);
    }
  });
  // Stairs up to the gangway.
  solid(brush, '#EAD2A0', () => {
    brush.moveTo(x - 26, y - 60);
    brush.lineTo(x + 26, y - 60);
    brush.lineTo(x + 38, y + 4);
    brush.lineTo(x - 38, y + 4);
    brush.closePath();
  });
  line(brush, fade('#7A4A20', 0.7), 1.5, () => {
    // Each step is 1.4 longer on both sides than the one above, which keeps the ends close to the
    // slanting sides of the stairs.
    for (let i = 1; i < 9; i++) {
      brush.moveTo(x - 26 - i * 1.4, y - 60 + i * 7.1);
      brush.lineTo(x + 26 + i * 1.4, y - 60 + i * 7.1);
    }
  });
  const lights = building(brush, {
    x: x + 74,
    y: y - 76,
    wall: 46,
    roof: 'green',
    high: 30,
    terrace: 4,
    rise: 24,
    timber: '#8A5A34',
  });
  // The windlass that pays out the line.
  solid(brush, '#8A5A34', () => {
    brush.moveTo(x - 62, y - 70);
    brush.lineTo(x - 50, y - 112);
    brush.lineTo(x - 38, y - 70);
    brush.closePath();
  });
  solid(brush, '#C8402A', () => brush.ellipse(x - 50, y - 104, 17, 17, 0, 0, Math.PI * 2));
  line(brush, GOLD_LIGHT, 2, () => {
    for (let i = 0; i < 6; i++) {
      // Six spokes stand 60 degrees apart and are 14 long, so they end inside the wheel's radius
      // of 17.
      const turn = (i * Math.PI) / 3;
      brush.moveTo(x - 50, y - 104);
      brush.lineTo(x - 50 + Math.cos(turn) * 14, y - 104 + Math.sin(turn) * 14);
    }
  });
  flag(brush, x - 112, y - 78, 84, '#2F7F6C');
  flag(brush, x + 120, y - 78, 74, '#E08A2C');
  return lights;
};

/** A large swallow kite with room for passengers, by itself: it never holds still. */
export function ferryKite(brush: Brush, x: number, y: number, size: number, colour: string): void {
  // Shade and highlight are both mixed from the one colour given, so a caller can recolour the
  // whole kite with a single value.
  const deep = mix(colour, '#2A0A08', 0.34);
  const pale = mix(colour, '#FFE8B4', 0.5);
  // Each half has its tail first and its wing over it. The body comes after both halves and hides
  // the seam in the middle.
  for (const side of [-1, 1]) {
    solid(brush, upright(brush, y + size * 0.1, y + size * 0.92, colour, deep), () => {
      brush.moveTo(x + side * size * 0.03, y + size * 0.16);
      brush.quadraticCurveTo(x + side * size * 0.14, y + size * 0.56, x + side * size * 0.5, y + size * 0.94);
      brush.quadraticCurveTo(x + side * size * 0.16, y + size * 0.76, x, y + size * 0.42);
      brush.closePath();
    });
    solid(brush, upright(brush, y - size * 0.6, y + size * 0.24, pale, colour), () => {
      // The wing tip lies 1.24 sizes from the middle. The picture that holds a kite is 2.7 sizes
      // wide, which leaves 0.11 on each side, so a wider wing needs a wider picture.
      brush.moveTo(x, y - size * 0.24);
      brush.bezierCurveTo(
        x + side * size * 0.4,
        y - size * 0.66,
        x + side * size * 0.9,
        y - size * 0.58,
        x + side * size * 1.24,
        y - size * 0.24,
      );
      brush.quadraticCurveTo(x + side * size * 1.1, y - size * 0.16, x + side * size * 0.98, y - size * 0.04);
      brush.quadraticCurveTo(x + side * size * 0.82, y - size * 0.06, x + side * size * 0.7, y + size * 0.1);
      brush.quadraticCurveTo(x + side * size * 0.4, y + size * 0.06, x, y + size * 0.22);
      brush.closePath();
    });
    // Small kites keep a line of at least 1.3: size 30 would give 0.9, while size 66 gives 1.98.
    line(brush, fade('#FFF4D0', 0.95), Math.max(1.3, size * 0.03), () => {
      brush.moveTo(x + side * size * 0.16, y - size * 0.2);
      brush.quadraticCurveTo(x + side * size * 0.6, y - size * 0.5, x + side * size * 1.06, y - size * 0.22);
    });
    brush.strokeStyle = '#FFF0C4';
    for (const [far, high, r] of [
      [0.44, -0.14, 0.13],
      [0.76, -0.2, 0.1],
    ]) {
      curl(brush, x + side * size * far, y + size * high, size * r, 1.6, 0, side > 0);
      brush.stroke();
    }
  }
  solid(brush, upright(brush, y - size * 0.46, y + size * 0.4, LIT, GOLD), () =>
    brush.ellipse(x, y - size * 0.02, size * 0.12, size * 0.42, 0, 0, Math.PI * 2),
  );
  solid(brush, VERMILION, () => brush.arc(x, y - size * 0.42, size * 0.1, 0, Math.PI * 2));
}

/** Silk, blossom and a ball to be caught: suitors fight so that she can sleep in peace. */
const tournament: Landmark = (brush, x, y) => {
  // The trees stand behind the tower, so they come first; the second group below stands in front
  // of it and comes last.
  place(brush, 'tournament', [
    ['plum', x - 118, y + 2, 156],
    ['plum', x + 118, y + 2, 148, '#F6C0CC'],
  ]);
  const lights = building(brush, {
    x,
    y,
    wall: 122,
    roof: 'plum',
    floors: 3,
    taper: 0.72,
    high: 42,
    terrace: 18,
    rise: 40,
    lanterns: true,
    timber: '#B8404A',
    bays: 3,
  });
  // Red silk from the eaves to the trees.
  for (const side of [-1, 1]) {
    // The silk is traced three times, so its shape is kept in one place and only width and colour
    // change. The calls must go from wide to narrow, or the ink would cover the red.
    const swag = (width: number, colour: string) =>
      line(brush, colour, width, () => {
        brush.moveTo(x + side * 60, y - 118);
        brush.quadraticCurveTo(x + side * 96, y - 62, x + side * 138, y - 98);
        brush.moveTo(x + side * 138, y - 98);
        brush.quadraticCurveTo(x + side * 142, y - 74, x + side * 136, y - 52);
      });
    swag(8.4, INK);
    swag(6, '#D8402A');
    swag(1.6, '#FF9A74');
  }
  // The embroidered ball.
  line(brush, INK, 1.6, () => {
    brush.moveTo(x, y - 128);
    brush.lineTo(x, y - 102);
  });
  const ball = brush.createRadialGradient(x - 5, y - 94, 2, x, y - 88, 19);
  ball.addColorStop(0, '#FF8A64');
  ball.addColorStop(1, '#B8201C');
  solid(brush, ball, () => brush.arc(x, y - 88, 17, 0, Math.PI * 2));
  brush.fillStyle = GOLD_LIGHT;
  for (let i = 0; i < 5; i++) {
    // 1.257 is about a fifth of a full turn, and the quarter turn taken off makes the first petal
    // point straight up.
    const turn = i * 1.257 - Math.PI / 2;
    brush.beginPath();
    brush.ellipse(x + Math.cos(turn) * 7, y - 88 + Math.sin(turn) * 7, 5, 3.6, turn, 0, Math.PI * 2);
    brush.fill();
  }
  solid(brush, '#D8402A', () => brush.arc(x, y - 88, 2.6, 0, Math.PI * 2), 0.8);
  line(brush, '#D8402A', 2, () => {
    for (const k of [-4, 0, 4]) {
      // The tassel starts at the lowest point of the ball, whose middle is at y - 88 and whose
      // radius is 17.
      brush.moveTo(x, y - 71);
      brush.lineTo(x + k, y - 52);
    }
  });
  place(brush, 'tournament2', [
    ['drum', x - 104, y + 10, 54],
    ['drum', x + 104, y + 10, 54],
    ['bush', x - 64, y + 8, 36, '#F2A9B4'],
    ['bush', x + 66, y + 8, 36, '#FFF0F0'],
  ]);
  return lights;
};

/** A ladder nobody has seen the top of. */
const ladder: Landmark = (brush, x, y) => {
  // The upper end is a fixed height on the picture, not a distance from the foot. With the foot at
  // 556 the ladder is 484 high, and a lower foot makes it longer.
  const top = 72;
  const high = y - top;
  // In these helpers t runs from 0 at the foot to 1 at the top. Half the width falls from 55 to 9,
  // so the ladder seems to run into the distance. Beyond t = 1 the broken power would have no real
  // result.
  const half = (t: number) => 46 * (1 - t) ** 1.15 + 9;
  // The sway is 0 at the foot, so the ladder stands exactly on x, and it grows with height to
  // about 18 before easing to 13 at the top.
  const lean = (t: number) => Math.sin(t * 2.6) * 26 * t;
  const at = (t: number, side: number): [number, number] => [x + lean(t) + side * half(t), y - high * t];
  shadow(brush, x, y, 84);
  // These two clouds come before the ladder and pass behind it; the three painted after the rungs
  // pass in front, so the ladder winds through them.
  for (const [seed, t, width] of [
    ['l0', 0.93, 170],
    ['l1', 0.72, 150],
  ] as const)
    cloud(brush, seed, x + lean(t) + 34, y - high * t + 16, width, { fill: '#FFF8E6' });
  for (const [width, colour] of [
    [11, INK],
    [8, '#E0AA3E'],
    [2.4, '#FFF0B4'],
  ] as const) {
    for (const side of [-1, 1]) {
      line(brush, colour, width, () => {
        // On a fresh path the first lineTo only sets the starting point, so no moveTo is needed.
        // Thirty short pieces are enough to look like a curve.
        for (let i = 0; i <= 30; i++) brush.lineTo(...at(i / 30, side));
      });
    }
  }
  // The rungs draw closer towards the top: the step is about 0.041 at the foot, or 20 units of
  // 484, and about 0.021 near the end, or 10 units.
  for (let t = 0.03; t < 0.97; t += 0.02 + 0.022 * (1 - t)) {
    // Both ends of a rung have the same height, so only the x of the right one is taken.
    const [[ax, ay], [bx]] = [at(t, -1), at(t, 1)];
    const thick = 6.4 - t * 3.4;
    for (const [width, colour] of [
      [thick + 2.6, INK],
      [thick, '#B8402C'],
      [thick * 0.3, '#F08A5A'],
    ] as const)
      line(brush, colour, width, () => {
        brush.moveTo(ax + 3, ay);
        brush.lineTo(bx - 3, ay);
      });
  }
  // The last number is the side to which the cloud is pushed, by 0.3 of its width.
  for (const [seed, t, width, side] of [
    ['l2', 0.98, 210, -1],
    ['l3', 0.64, 130, -1],
    ['l4', 0.42, 140, 1],
  ] as const)
    cloud(brush, seed, x + lean(t) + side * (width * 0.3), y - high * t + 12, width, { fill: '#FFF8E6' });
  const lights = place(brush, 'ladder', [
    ['standlamp', x - 78, y + 6, 60],
    ['standlamp', x + 78, y + 6, 60],
  ]);
  // The list of those who climb.
  for (const side of [-1, 1]) {
    const sx = x + side * 122;
    solid(brush, '#7A2E20', () => {
      brush.rect(sx - 30, y - 92, 6, 96);
      brush.rect(sx + 24, y - 92, 6, 96);
    });
    solid(brush, upright(brush, y - 84, y - 22, '#FFF6DC', '#E6CF9C'), () => brush.rect(sx - 25, y - 84, 50, 62));
    line(brush, fade('#5A2A18', 0.7), 1.7, () => {
      for (let row = 0; row < 6; row++) {
        brush.moveTo(sx - 17, y - 74 + row * 8.6);
        // The remainder gives the rows uneven ends: 0, 7, 3, 10, 6 and 2 are added. The last row
        // stops at sx + 8, just before the red seal that begins at sx + 9.
        brush.lineTo(sx + 6 + ((row * 7) % 11), y - 74 + row * 8.6);
      }
    });
    brush.fillStyle = VERMILION;
    brush.fillRect(sx + 9, y - 38, 10, 10);
    roof(brush, sx, y - 90, 40, 24, 15, 'blue');
  }
  return lights;
};

/**
 * The festival shows all seven colours, and the debate takes the first six for its desks by their
 * index. A change of order or number reaches both.
 */
const TROUPES = ['#CF3A20', '#E08A2C', '#E0C040', '#4E8A4A', '#3C8FA8', '#4A63A8', '#8A4A86'];

/** Seven lands, one stage: armies compete like theatre troupes. */
const festival: Landmark = (brush, x, y) => {
  TROUPES.forEach((colour, i) => {
    // Turns the index into -1 to 1. The middle flag has its foot at y - 96 and is 158 long; the
    // outer ones stand at y - 34 and are 128 long, so the row falls off to both sides. The stage
    // painted next covers what lies behind it.
    const turn = (i - 3) / 3;
    flag(brush, x + turn * 132, y - 96 + Math.abs(turn) * 62, 158 - Math.abs(turn) * 30, colour, turn < 0);
  });
  // The floor is the upper edge of the stage, 26 above the foot. Sheet, curtains, beam and roof
  // are all measured from it, so the theatre moves as one.
  const [half, floor] = [94, y - 26];
  shadow(brush, x, y, 124);
  solid(brush, upright(brush, floor, y, '#C8924E', '#6E3418'), () => {
    brush.moveTo(x - half - 10, floor);
    brush.lineTo(x + half + 10, floor);
    brush.lineTo(x + half + 18, y);
    brush.lineTo(x - half - 18, y);
    brush.closePath();
  });
  brush.strokeStyle = GOLD_LIGHT;
  brush.lineWidth = 2;
  for (let i = -5; i <= 5; i++) {
    curl(brush, x + i * 18, floor + 13, 6, 1.5, 0, i > 0);
    brush.stroke();
  }
  // The lit sheet on which the shadows play.
  const sheet = brush.createRadialGradient(x, floor - 40, 6, x, floor - 36, 92);
  sheet.addColorStop(0, '#FFF8DC');
  sheet.addColorStop(0.6, '#FFE0A0');
  sheet.addColorStop(1, '#F0A858');
  solid(brush, sheet, () => brush.rect(x - half + 8, floor - 84, half * 2 - 16, 84));
  // Curtains, drawn aside.
  for (const side of [-1, 1]) {
    // The curtains overlap the edges of the sheet, the posts then cover the curtains' outer edges,
    // and the beam covers their upper ends. The order of these four matters.
    solid(brush, upright(brush, floor - 86, floor, '#E8583A', '#8A1A12'), () => {
      brush.moveTo(x + side * (half - 4), floor - 86);
      brush.lineTo(x + side * (half - 46), floor - 86);
      brush.quadraticCurveTo(x + side * (half - 34), floor - 46, x + side * (half - 16), floor - 34);
      brush.lineTo(x + side * (half - 20), floor);
      brush.lineTo(x + side * (half - 4), floor);
      brush.closePath();
    });
    solid(brush, GOLD, () => brush.rect(x + side * (half - 11) - 8, floor - 38, 16, 6), 1);
    solid(brush, upright(brush, floor - 90, floor, '#C8442C', '#6E1A12'), () =>
      brush.rect(x + side * half - 6, floor - 90, 12, 90),
    );
  }
  solid(brush, '#27606A', () => brush.rect(x - half - 8, floor - 98, half * 2 + 16, 13));
  line(brush, GOLD_LIGHT, 1.6, () => {
    for (let i = -8; i <= 8; i++) {
      // An arc starts at its rightmost point. Moving there first keeps the rings from being joined
      // by a line.
      brush.moveTo(x + i * 11 + 3, floor - 91);
      brush.arc(x + i * 11, floor - 91, 3, 0, Math.PI * 2);
    }
  });
  roof(brush, x, floor - 100, half + 30, half * 0.62, 50, 'gold');
  // The lanterns and posts are painted while this list is being built, one lantern and one post
  // for each side, so it holds four lights.
  return [-1, 1].flatMap((side) => [
    lantern(brush, x + side * (half + 14), floor - 92, 10),
    lamppost(brush, x + side * 146, y + 8, 62, side > 0),
  ]);
};

/** Eight schools argue round one lamp, each sure that it did the real work. It carries its name itself. */
const debate: Landmark = (brush, x, y) => {
  shadow(brush, x, y, 134);
  // Three rings of steps.
  for (const [half, up, tone] of [
    [126, 0, '#CFC4B0'],
    [100, 13, '#DED4C0'],
    [74, 26, '#ECE4D0'],
  ] as const) {
    // The rings go from the widest to the narrowest, each 13 higher, so every new one stands on
    // the one before. The outline is the back half of the upper ellipse, a short side and the
    // front half of the lower one.
    solid(brush, upright(brush, y - up - 16, y - up, tone, mix(tone, '#5A4A3A', 0.4)), () => {
      brush.ellipse(x, y - up - 20, half, half * 0.2, 0, Math.PI, 0);
      brush.lineTo(x + half, y - up - 8);
      brush.ellipse(x, y - up - 8, half, half * 0.2, 0, 0, Math.PI);
      brush.closePath();
    });
    solid(brush, mix(tone, '#FFFFFF', 0.25), () => brush.ellipse(x, y - up - 20, half, half * 0.2, 0, 0, Math.PI * 2), 1.2);
  }
  const base = y - 50;
  const lights: Light[] = [];
  // Eight reading desks, each under its own small flag.
  [-0.97, -0.7, -0.38, 0.38, 0.7, 0.97].forEach((turn, i) => {
    // Desks near the middle stand lower and so nearer to the viewer: for turn 0.38 dy is about
    // base + 21.6, for 0.97 about base + 8.7. That bends the row round the lamp.
    const [dx, dy] = [x + turn * 106, base + (1 - Math.abs(turn)) * 22 + 8];
    flag(brush, dx + Math.sign(turn) * 9, dy, 62, TROUPES[i], turn < 0);
    solid(brush, upright(brush, dy - 22, dy, '#A86A3C', '#5A2E18'), () => {
      brush.moveTo(dx - 11, dy - 20);
      brush.lineTo(dx + 11, dy - 20);
      brush.lineTo(dx + 8, dy);
      brush.lineTo(dx - 8, dy);
      brush.closePath();
    });
    solid(brush, '#FFF6DC', () => brush.rect(dx - 10, dy - 24, 20, 5), 1);
  });
  // The lamp.
  solid(brush, upright(brush, base - 40, base, '#E0AA3E', '#7A4A12'), () => {
    brush.moveTo(x - 28, base);
    brush.quadraticCurveTo(x - 8, base - 8, x - 9, base - 32);
    brush.lineTo(x + 9, base - 32);
    brush.quadraticCurveTo(x + 8, base - 8, x + 28, base);
    brush.closePath();
  });
  const paper = brush.createRadialGradient(x, base - 78, 4, x, base - 78, 50);
  paper.addColorStop(0, '#FFFBE0');
  paper.addColorStop(0.5, '#FFD878');
  paper.addColorStop(1, '#F08A38');
  solid(brush, paper, () => {
    brush.moveTo(x - 22, base - 34);
    // The belly of the lamp is one curve on each side. Its flat ends at base - 34 and base - 122
    // are hidden by the two gold bands painted later.
    brush.bezierCurveTo(x - 52, base - 54, x - 48, base - 112, x - 20, base - 122);
    brush.lineTo(x + 20, base - 122);
    brush.bezierCurveTo(x + 48, base - 112, x + 52, base - 54, x + 22, base - 34);
    brush.closePath();
  });
  line(brush, fade('#A83A18', 0.6), 1.6, () => {
    // The ribs bulge more the further they are from the middle, as their control points lie at k *
    // 72 while their ends stay near k * 25.
    for (const k of [-0.62, -0.22, 0.22, 0.62]) {
      brush.moveTo(x + k * 26, base - 36);
      brush.quadraticCurveTo(x + k * 72, base - 78, x + k * 24, base - 120);
    }
  });
  solid(brush, GOLD, () => brush.rect(x - 24, base - 39, 48, 8));
  solid(brush, GOLD, () => brush.rect(x - 23, base - 127, 46, 8));
  roof(brush, x, base - 130, 42, 8, 22, 'teal');
  // The lamp is painted here by hand, so no helper gives back a light for it and it has to be
  // added. Its middle is that of the paper's glow.
  lights.push({ x, y: base - 78, w: 34, h: 36, round: true });
  return lights;
};

/** Its board keeps the colours of the day, as all names do. */
export function debateBoard(brush: Brush, x: number, y: number): void {
  // Called for every land sheet after tinting and kindling, with the same foot each time; on the
  // sheets that do not reach this place it falls outside the picture. It must not move into the
  // landmark itself, where the tint would reach it.
  solid(brush, upright(brush, y - 12, y + 24, '#6A3A24', '#33160E'), () => brush.roundRect(x - 62, y - 12, 124, 38, 7), 2);
  line(brush, GOLD, 1.8, () => brush.roundRect(x - 57, y - 7, 114, 28, 4));
  inscription(brush, '论灯台', x, y + 8, 28, '#FFE6A8');
}

/** Six candles, six keepers; any keeper may be challenged. */
const shrine: Landmark = (brush, x, y) => {
  const lights = building(brush, {
    x,
    y: y - 22,
    wall: 128,
    roof: 'red',
    floors: 2,
    taper: 0.72,
    high: 44,
    terrace: 18,
    rise: 44,
    lanterns: true,
    timber: '#6E3226',
    pearl: true,
    bays: 3,
  });
  // Each row is an offset, a height and a half width. The candles grow shorter and stand further
  // forward towards the middle, which keeps the entrance open to view.
  for (const [dx, dy, tall, thick] of [
    [-134, 4, 118, 15],
    [-96, 10, 92, 14],
    [-60, 15, 66, 13],
    [60, 15, 66, 13],
    [96, 10, 92, 14],
    [134, 4, 118, 15],
  ]) {
    const [cx, cy] = [x + dx, y + dy];
    shadow(brush, cx, cy, thick * 1.9);
    solid(brush, '#B8862E', () => {
      brush.ellipse(cx, cy - 3, thick * 1.6, 5.4, 0, 0, Math.PI * 2);
    });
    solid(brush, upright(brush, cy - tall, cy, '#F47A58', '#A01E18'), () => {
      // The candle narrows to 0.9 of its width at the top, and its upper edge arches slightly.
      brush.moveTo(cx - thick, cy - 4);
      brush.lineTo(cx - thick * 0.9, cy - tall);
      brush.quadraticCurveTo(cx, cy - tall - 7, cx + thick * 0.9, cy - tall);
      brush.lineTo(cx + thick, cy - 4);
      brush.closePath();
    });
    line(brush, '#FFB08A', 3.4, () => {
      brush.moveTo(cx - thick * 0.5, cy - tall + 2);
      brush.lineTo(cx - thick * 0.55, cy - tall + 24);
      brush.moveTo(cx + thick * 0.2, cy - tall + 2);
      brush.lineTo(cx + thick * 0.2, cy - tall + 13);
    });
    brush.strokeStyle = GOLD_LIGHT;
    brush.lineWidth = 2;
    curl(brush, cx, cy - tall * 0.42, thick * 0.55, 1.6);
    brush.stroke();
    // No flame is painted here: it exists only as a light 17 above the wax, added to the
    // building's own list and kindled by how dark the hour is.
    lights.push({ x: cx, y: cy - tall - 17, w: 8, h: 13, round: true });
  }
  return lights;
};

/** A floating isle with its lamps below, by which it drifts. */
export function isle(brush: Brush, x: number, y: number, size: number, inhabited: boolean): void {
  // The size is the seed, so isles of one size look the same. The picture's key also holds nothing
  // but the size, so two different isles need different sizes.
  const roll = dice(`isle${size}`);
  const glow = brush.createRadialGradient(x, y + size * 0.3, 0, x, y + size * 0.3, size * 0.62);
  glow.addColorStop(0, 'rgba(255,224,150,0.66)');
  glow.addColorStop(1, 'rgba(255,224,150,0)');
  brush.fillStyle = glow;
  brush.fillRect(x - size * 0.7, y - size * 0.4, size * 1.4, size * 1.4);
  place(brush, `isle${size}`, [['isle', x, y, size, inhabited ? 'gold' : 'bare']]);
  // A bare isle gets a pine in place of buildings, and it must come after the ground on which it
  // stands.
  if (!inhabited) place(brush, `tree${size}`, [['pine', x, y + 2, size * 0.62]]);
  const lamps = inhabited ? 7 : 3;
  for (let i = 0; i < lamps; i++) {
    const t = (i + 0.5) / lamps;
    // The lamps spread over 0.74 of the width and hang lowest in the middle, where the sine adds
    // 0.34 of the size. A small roll keeps the row from looking ruled.
    const [lx, ly] = [x + (t - 0.5) * size * 0.74, y + Math.sin(t * Math.PI) * size * 0.34 + roll() * size * 0.06];
    // Small isles keep lamps of radius 4.4, since 84 * 0.032 would give only 2.7; the isle of 214
    // gets about 6.8.
    const r = Math.max(4.4, size * 0.032);
    const halo = brush.createRadialGradient(lx, ly + r * 2, 0, lx, ly + r * 2, r * 4.6);
    halo.addColorStop(0, 'rgba(255,190,90,0.8)');
    halo.addColorStop(1, 'rgba(255,170,80,0)');
    brush.fillStyle = halo;
    // The square reaches 5 radii from the middle of the halo, which is clear at 4.6, so no edge
    // shows.
    brush.fillRect(lx - r * 5, ly - r * 3, r * 10, r * 10);
    // The lantern's light is not handed on: an isle is a picture of its own that the hours never
    // tint, so its halo is painted directly.
    lantern(brush, lx, ly, r);
  }
}

/** Where the boats to the isles lie. */
const pier: Landmark = (brush, x, y) => {
  for (const [i, side] of [-1, 1, -1, 1].entries()) {
    // Halving the index puts the four posts in two pairs, at y - 52 and y - 18, one on each side.
    // The deck comes afterwards and covers their inner edges.
    const py = y - 52 + Math.floor(i / 2) * 34;
    solid(brush, '#6A4228', () => brush.rect(x + side * 17 - 3, py, 6, 26), 1);
  }
  solid(brush, upright(brush, y - 60, y + 16, '#D8B47C', '#F2DCA8'), () => {
    brush.moveTo(x - 15, y - 58);
    brush.lineTo(x + 15, y - 58);
    brush.lineTo(x + 24, y + 16);
    brush.lineTo(x - 24, y + 16);
    brush.closePath();
  });
  line(brush, fade('#7A4A20', 0.65), 1.3, () => {
    // Every plank line is 1 longer on both sides than the one before, following the deck as it
    // widens from 30 to 48 towards the viewer.
    for (let i = 1; i < 9; i++) {
      brush.moveTo(x - 15 - i, y - 58 + i * 8.2);
      brush.lineTo(x + 15 + i, y - 58 + i * 8.2);
    }
  });
  // The boats and the lamppost come after the deck and may overlap it. The isles themselves are
  // separate floating pictures.
  return place(brush, 'pier', [
    ['boat', x + 74, y - 34, 92],
    ['boat', x - 96, y - 56, 62],
    ['lamppost', x - 34, y + 18, 62],
  ]);
};

/** Places by the name of the button that stands on them. */
export const landmarks: Readonly<Record<string, Landmark>> = {
  jianyubtn: prison,
  zhujianchi: battlefield,
  kulutou: valley,
  yunwushan: pier,
  btnFeiYuan: kites,
  btnMarryPVP: tournament,
  btnhighladder: ladder,
  xiuluochang: festival,
  lundaobtn: debate,
  btnwartemple: shrine,
};
/**
 * Holds the letters of both painted boards, 鬼谷 on the valley's stone and 论灯台 on the debate's
 * board, and goes with each land picture as its texts. Whoever changes the words of a board must
 * change them here too.
 */
export const INSCRIPTIONS = [{ font: fontOf(FONT_BRUSH, 28), text: '鬼谷论灯台' }];
