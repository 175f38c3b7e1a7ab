/*
 * Paints the stage on which one general is shown, along with the banners, boards and small signs
 * around it. The sky, landmarks, lamp and curtain look up their colours in homes by the land's
 * name, while the ring and the boards look the same for every land. LAND and BOARDS hold the
 * heights that the layers share, so the land ends at 524 exactly where the boards begin. Nearly
 * every function gives picture a key, a size and a painter; landMarks instead returns a list of
 * separate painters.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, FONT_BRUSH, fade, GOLD_DARK, INK, mix, scoop } from '../brush';
import { fontOf } from '../fonts';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, raised, wood } from '../kit/surface';
import { cloud, ridge } from '../scenery/nature';
import { apart, skyLantern } from '../scenery/stage';
import { place, type Thing } from '../scenery/things';
import { type Air, type HomeName, homes } from './homes';

export { type Air, type HomeName, homeOf, homes } from './homes';

/** A land is wider than any screen, as it moves; it ends at the boards. */
export const LAND = { width: 2000, height: 524 } as const;
/** The boards, and below them the lacquered edge on which the general's name stands. */
export const BOARDS = { top: 524, edge: 606, foot: 720 } as const;

/**
 * Wraps a painter so that a transform, clip or style it sets on the shared brush ends with it and
 * does not reach the next part.
 */
const part = (paint: (brush: Brush) => void) => (brush: Brush) => {
  brush.save();
  paint(brush);
  brush.restore();
};

/** Sky, far hills and clouds, soft as on a sheet far behind. */
export function landSky(name: HomeName): Picture {
  const { sky, ground } = homes[name];
  const { width, height } = LAND;
  const paint = (brush: Brush) => {
    // The picture is only half as large as the land, 1000 by 262, yet everything below is written
    // in the land's own units. Sizes taken from LAND therefore fit without being halved.
    brush.scale(0.5, 0.5);
    brush.fillStyle = blend(brush, 0, 0, 0, height - 30, ...sky);
    brush.fillRect(0, 0, width, height);
    // Hills and clouds draw from this one roll in turn. One more call, or a changed order, in the
    // hills would shift every later hill and all clouds as well.
    const roll = dice(`limelight${name}`);
    const [high, low] = [sky[1], sky[sky.length - 1]];
    for (let i = 0; i < 9; i++) {
      // Each hill strays up to 60 units either way from a step of 250, so the one at i = 4 lies
      // between 940 and 1060. A second, lower peak leans on its right shoulder.
      const [x, rise, half] = [i * 250 + roll() * 120 - 60, 80 + roll() * 120, 130 + roll() * 110];
      const peaks = [
        [x, rise, half],
        [x + half * 0.6, rise * 0.7, half * 0.8],
      ] as const;
      ridge(brush, {
        seed: `${name}${i}`,
        peaks,
        foot: height - 20,
        colours: [mix(high, low, 0.35), mix(high, low, 0.6), low],
        opacity: 0.6,
      });
    }
    const tint = { fill: mix(low, '#FFFFFF', 0.25), line: mix(high, low, 0.3), opacity: 0.55 };
    for (let i = 0; i < 8; i++)
      cloud(brush, `${name}${i}`, 120 + i * 255 + roll() * 80, 210 + roll() * 200, 150 + roll() * 90, tint);
    // The lowest 60 units run from clear into the colour of the ground. The hills end 20 units
    // above the lower edge, inside this band, so their feet sink into it instead of ending in a
    // hard line.
    brush.fillStyle = blend(brush, 0, height - 60, 0, height, fade(ground, 0), mix(ground, low, 0.35), ground);
    brush.fillRect(0, height - 60, width, 60);
  };
  return picture(`limelight/${name}/sky`, width / 2, height / 2, paint);
}

/** How strongly haze covers the landmarks: the general has to stand out. */
const VEIL = 0.46;

/** The landmarks in front of the lamp. They are painted one by one, as each takes its time. */
export function landMarks(name: HomeName): Picture {
  const { marks, sky } = homes[name];
  const { width, height } = LAND;
  // The haze comes from the two middle colours of the land's sky, so a sky needs at least three
  // entries.
  const haze = mix(sky[1], sky[2], 0.6);
  // There is one painter for each landmark, in the order of the list. Painted in that order, later
  // marks cover earlier ones where they overlap, so the order in homes matters. The index in the
  // seed tells two marks of the same kind apart.
  const parts = marks.map((thing: Thing, i) => part((brush) => veiled(brush, `${name}${i}`, thing, haze)));
  return { key: `limelight/${name}/marks`, width, height, parts };
}
/**
 * Paints one landmark on a canvas of its own, tints it there and copies the result to the land. On
 * the shared canvas the tint would also fall on whatever had been painted before.
 */
function veiled(brush: Brush, seed: string, [kind, x, y, size, tone]: Thing, haze: string): void {
  // The room grows with the size but never reaches above the top of the land. A lamppost of 170
  // gets 578 by 498, while a wall of 460 would need 1194 in height and is held to its foot's y of
  // 508.
  const [wide, high] = [size * 3.4, Math.min(y, size * 2.4 + 90)];
  const own = apart(brush, wide, high + 20);
  // Puts the landmark's foot at the middle of the small canvas, 20 units above its lower edge. The
  // painting and the tint can then both use the land's coordinates, and drawImage below has to use
  // the same corner and size.
  own.brush.translate(wide / 2 - x, high - y);
  place(own.brush, seed, [[kind, x, y, size, tone]]);
  // With source-atop the haze lands only where the landmark already has paint. The empty space
  // around it stays clear, although the rectangle covers the whole canvas.
  own.brush.globalCompositeOperation = 'source-atop';
  own.brush.fillStyle = fade(haze, VEIL);
  own.brush.fillRect(x - wide / 2, y - high, wide, high + 20);
  brush.drawImage(own.canvas, x - wide / 2, y - high, wide, high + 20);
}

/** The light behind the general: a lit disc with fine rings and a halo. */
export const LAMP = { radius: 214, side: 640 } as const;
export const lampLight = (name: HomeName): Picture => {
  const [light, rim] = homes[name].lamp;
  const { radius, side } = LAMP;
  return picture(`limelight/${name}/lamp`, side, side, (brush) => {
    const middle = side / 2;
    const round = (r: number) => {
      brush.beginPath();
      brush.arc(middle, middle, r, 0, Math.PI * 2);
    };
    // The halo's radius is half the side, 320, so it has faded to nothing where the square picture
    // ends and no edge shows. The disc of 214 and the ring at 227 lie well inside it.
    brush.fillStyle = glow(brush, middle, middle, middle, fade(rim, 0.75), fade(rim, 0.5), fade(rim, 0.16), fade(rim, 0));
    brush.fillRect(0, 0, side, side);
    round(radius);
    // The centre of the light sits 20 units below the disc's own, so the upper rim takes on more
    // of the rim colour than the lower one.
    brush.fillStyle = glow(brush, middle, middle + 20, radius * 1.06, '#FFFDF0', light, mix(light, rim, 0.55), rim);
    brush.fill();
    brush.strokeStyle = fade('#FFF8DC', 0.9);
    brush.lineWidth = 2.6;
    brush.stroke();
    brush.strokeStyle = fade('#FFF4D0', 0.42);
    brush.lineWidth = 1.6;
    round(radius + 13);
    brush.stroke();
  });
};

/** Light on the boards round his feet. */
export const floorRing = (): Picture =>
  picture('limelight/ring', 430, 92, (brush) => {
    const [x, y] = [215, 46];
    const oval = (share: number) => {
      brush.beginPath();
      brush.ellipse(x, y, 205 * share, 38 * share, 0, 0, Math.PI * 2);
    };
    brush.save();
    // A round glow is squashed to a fifth of its height to lie flat on the floor. The coordinates
    // are therefore five times as large downwards: the middle is at 230 for 46, and 460 covers the
    // full 92.
    brush.scale(1, 0.2);
    brush.fillStyle = glow(
      brush,
      x,
      y * 5,
      215,
      'rgba(40,14,4,0.5)',
      'rgba(40,14,4,0.28)',
      'rgba(255,220,150,0.3)',
      'rgba(255,220,150,0)',
    );
    brush.fillRect(0, 0, 430, 460);
    // The ovals are stroked without the squash, so that their lines keep an even thickness all the
    // way round.
    brush.restore();
    for (const [share, thick, strength] of [
      [1, 4, 0.75],
      [0.93, 1.6, 0.6],
      [0.76, 2, 0.5],
    ] as const) {
      oval(share);
      brush.strokeStyle = fade('#FFE9B8', strength);
      brush.lineWidth = thick;
      brush.stroke();
    }
    brush.translate(x, y);
    // The scrolls lie in the same flat perspective: ten of them, 36 degrees apart, on a circle of
    // 128 that ends up about 26 high. The squash thins lines too, hence the width of 7. Nothing
    // undoes this transform, so further drawing belongs above it.
    brush.scale(1, 0.2);
    brush.strokeStyle = fade('#FFE9B8', 0.42);
    brush.lineWidth = 7;
    brush.lineCap = 'round';
    for (let i = 0; i < 10; i++) {
      const turn = (i * Math.PI) / 5;
      curl(brush, Math.cos(turn) * 128, Math.sin(turn) * 128, 20, 1.6, turn);
      brush.stroke();
    }
  });

/** Planks that run toward the light, and the carved edge of the stage. */
export const stageBoards = (): Picture => {
  const { width } = LAND;
  // The picture's own zero is the top of the boards. That makes the planks 82 deep and the whole
  // 196 high.
  const [deep, high] = [BOARDS.edge - BOARDS.top, BOARDS.foot - BOARDS.top];
  return picture('limelight/boards', width, high, (brush) => {
    brush.fillStyle = blend(brush, 0, 0, 0, deep, '#A87850', '#8A5A3A', '#5E3622');
    brush.fillRect(0, 0, width, deep);
    grain(brush, 'wood', width, deep, 0.35);
    brush.strokeStyle = fade('#2A0E06', 0.42);
    brush.lineWidth = 1.6;
    brush.beginPath();
    // The seams stand 84 apart at the back and 128 at the front, which spreads them from the
    // middle toward the viewer. The outermost start 1176 from the middle, beyond the half width of
    // 1000, so that planks also fill the front corners.
    for (let i = -14; i <= 14; i++) {
      brush.moveTo(width / 2 + i * 84, 0);
      brush.lineTo(width / 2 + i * 128, deep);
    }
    brush.stroke();
    brush.fillStyle = blend(brush, 0, 0, 0, 14, 'rgba(255,236,190,0.55)', 'rgba(255,236,190,0)');
    brush.fillRect(0, 0, width, 14);
    edge(brush, deep, width, high);
  });
};
/**
 * Here foot is the y of the lower edge, not a height; the strip is foot minus top high.
 */
function edge(brush: Brush, top: number, width: number, foot: number): void {
  brush.fillStyle = blend(brush, 0, top, 0, foot, '#5A2418', '#3A130E', '#200A08');
  brush.fillRect(0, top, width, foot - top);
  brush.save();
  brush.beginPath();
  brush.rect(0, top, width, foot - top);
  // The grain is given only a width and a depth, no starting height, so without this clip it would
  // run over the planks above as well.
  brush.clip();
  grain(brush, 'wood', width, foot, 0.5);
  brush.strokeStyle = fade('#B87C34', 0.4);
  brush.lineWidth = 2.2;
  brush.lineCap = 'round';
  for (let x = 34; x < width; x += 66) {
    curl(brush, x, top + 60, 10, 1.7);
    brush.stroke();
  }
  brush.restore();
  for (const [y, thick, colour] of [
    [top + 1, 5, '#2A0E08'],
    [top + 5, 2.6, '#E6B252'],
    [top + 11, 1, fade('#D8A24A', 0.55)],
    [foot - 9, 2, fade('#E6B252', 0.85)],
  ] as const) {
    brush.fillStyle = colour;
    brush.fillRect(0, y, width, thick);
  }
}

/** A curtain in the colour of the general's banner; its inner edge swings out and falls back. */
export const CURTAIN = { width: 470, height: BOARDS.edge } as const;
export const sideCurtain = (name: HomeName): Picture => {
  const { curtain } = homes[name];
  const { width, height } = CURTAIN;
  return picture(`limelight/${name}/curtain`, width, height, (brush) => {
    // Traces just the inner edge and leaves the path open. The cloth extends it round the right
    // side and closes it, while the trim strokes it alone. Both ends lie outside the picture, so
    // the ends of the lines are cut off unseen.
    const rim = () => {
      brush.beginPath();
      brush.moveTo(6, -6);
      brush.bezierCurveTo(20, 130, 44, 230, 40, 330);
      brush.bezierCurveTo(36, 440, 14, 500, 16, height + 4);
    };
    brush.save();
    rim();
    brush.lineTo(width, height);
    brush.lineTo(width, -6);
    brush.closePath();
    brush.fillStyle = blend(brush, 0, 0, 0, height, mix(curtain, INK, 0.35), mix(curtain, INK, 0.16), mix(curtain, INK, 0.5));
    brush.fill();
    brush.clip();
    // Every fold is 26 wide and dark at both sides, so that neighbours meet in a dark crease with
    // a light ridge between creases.
    for (let x = -10; x < width; x += 26) {
      const [dark, light] = [fade(INK, 0.5), fade('#FFE8B4', 0.16)];
      brush.fillStyle = blend(brush, x, 0, x + 26, 0, dark, fade(INK, 0), light, fade(INK, 0), dark);
      brush.fillRect(x, 0, 26, height);
    }
    brush.fillStyle = blend(brush, 0, 0, 90, 0, 'rgba(20,4,2,0.55)', 'rgba(20,4,2,0)');
    brush.fillRect(0, 0, 90, height);
    brush.restore();
    // The edge is traced afresh, since the path used for the cloth also ran round the outer sides.
    // Three strokes then lie on one another, each narrower: ink of 11 shows 2.25 on either side of
    // the gold of 6.5, and a fine light runs down the middle.
    rim();
    brush.strokeStyle = INK;
    brush.lineWidth = 11;
    brush.stroke();
    brush.strokeStyle = gold(brush, 0, 0, 60, height);
    brush.lineWidth = 6.5;
    brush.stroke();
    brush.strokeStyle = fade('#FFF2C4', 0.7);
    brush.lineWidth = 1.4;
    brush.stroke();
  });
};

/** Silk that hangs from a rod, with two great letters one below the other. */
export function silkBanner(text: string, kind: 'red' | 'jade'): Picture {
  const [width, height] = [112, 190];
  const [light, base, deep] = kind === 'red' ? ['#E8583A', '#C4301E', '#7E150E'] : ['#5FA884', '#2F7A5E', '#174A38'];
  const font = fontOf(FONT_BRUSH, 44);
  const paint = (brush: Brush) => {
    // The first lineTo after beginPath acts as a moveTo, so the corners need no special case. An
    // inset moves the sides and the lower point inward but leaves the top at 12, where the rod
    // covers it.
    const cloth = (inset: number) => {
      brush.beginPath();
      for (const [x, y] of [
        [8 + inset, 12],
        [width - 8 - inset, 12],
        [width - 8 - inset, height - 34 - inset * 0.4],
        [width / 2, height - 6 - inset * 1.2],
        [8 + inset, height - 34 - inset * 0.4],
      ])
        brush.lineTo(x, y);
      brush.closePath();
    };
    cloth(0);
    brush.fillStyle = blend(brush, 0, 0, 0, height, deep, base, light, base, deep);
    brush.fill();
    brush.save();
    brush.clip();
    grain(brush, 'leather', width, height, 0.3);
    for (let x = 8; x < width; x += 16) {
      brush.fillStyle = blend(brush, x, 0, x + 16, 0, fade(INK, 0.14), fade('#FFE8B4', 0.08), fade(INK, 0.14));
      brush.fillRect(x, 0, 16, height);
    }
    brush.restore();
    // Restore takes away the clip but does not bring back a path, so the outline is built again
    // before it is stroked.
    cloth(0);
    brush.strokeStyle = INK;
    brush.lineWidth = 3;
    brush.stroke();
    cloth(6);
    brush.strokeStyle = gold(brush, 0, 0, width, height);
    brush.lineWidth = 2.2;
    brush.stroke();
    brush.beginPath();
    brush.roundRect(2, 3, width - 4, 13, 6);
    brush.fillStyle = blend(brush, 0, 3, 0, 16, '#FFE9A6', '#C98F35', GOLD_DARK);
    brush.fill();
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    brush.stroke();
    brush.font = font;
    brush.textAlign = 'center';
    brush.textBaseline = 'middle';
    // Spreading the text splits it by code point, so a rare letter made of two code units stays
    // whole. Only the first two are painted, at heights 66 and 116; a shorter text leaves its
    // place empty.
    for (const [i, letter] of [...text].slice(0, 2).entries()) {
      const y = 66 + i * 50;
      brush.lineWidth = 5;
      brush.lineJoin = 'round';
      brush.strokeStyle = fade(INK, 0.7);
      // The outline comes first and the fill covers its inner half, which keeps the strokes of the
      // letter at full weight.
      brush.strokeText(letter, width / 2, y);
      brush.fillStyle = '#FFF2CC';
      brush.fillText(letter, width / 2, y);
    }
  };
  // The finished picture is copied and gets the font and the whole text beside it, even when the
  // text is longer than the two letters painted.
  return { ...picture(`limelight/silk/${kind}/${text}`, width, height, paint), texts: [{ font, text }] };
}

/** One of the small things that fly in a land; lanterns have a wide halo. */
export const airborne = (air: Air): Picture => {
  const [width, height] = air === 'lanterns' ? [48, 48] : [28, 36];
  return picture(`limelight/air/${air}`, width, height, (brush) => {
    brush.translate(width / 2, height / 2);
    // The rectangle covers the whole picture of 28 by 36, measured from its middle. Colours passed
    // in must end fully clear, or the corners would show.
    const dot = (radius: number, ...colours: string[]) => {
      brush.fillStyle = glow(brush, 0, 0, radius, ...colours);
      brush.fillRect(-14, -18, 28, 36);
    };
    if (air === 'rain') {
      // The streak is clear at its top and strongest at its lower end, as a drop with a tail
      // behind it.
      brush.fillStyle = blend(brush, 0, -16, 0, 16, fade('#4E6E80', 0), fade('#4E6E80', 0.55));
      return brush.fillRect(-0.8, -16, 1.6, 32);
    }
    if (air === 'snow') return dot(8, '#FFFFFF', fade('#FFFFFF', 0.85), fade('#FFFFFF', 0));
    if (air === 'spray') return dot(7, '#FFF4DC', fade('#FFE8C0', 0.4), fade('#FFE8C0', 0));
    if (air === 'sand') return dot(5, '#FFE8B0', fade('#E8B860', 0.6), fade('#E8B860', 0));
    if (air === 'embers') return dot(9, '#FFF4C0', '#FF9A3C', fade('#F0501E', 0.25), fade('#F0501E', 0));
    if (air === 'fireflies') return dot(13, '#FFFFE0', '#FFE070', fade('#FFC040', 0.2), fade('#FFC040', 0));
    if (air === 'mist') return dot(14, fade('#FFFFF0', 0.34), fade('#FFFFF0', 0.12), fade('#FFFFF0', 0));
    if (air === 'lanterns') return skyLantern(brush, 0, 0, 6);
    // Whatever has not returned by now is a petal or a leaf; they share one outline and differ
    // only in colour. A new kind of air without a branch above would come out as a leaf.
    const [light, deep] = air === 'petals' ? ['#FBD0D8', '#EE8FA4'] : ['#EAC468', '#B8802C'];
    brush.beginPath();
    brush.moveTo(0, -11);
    brush.bezierCurveTo(9, -6, 8, 6, 0, 11);
    brush.bezierCurveTo(-7, 5, -8, -6, 0, -11);
    brush.fillStyle = blend(brush, 0, -11, 0, 11, light, deep);
    brush.fill();
    brush.strokeStyle = fade(mix(deep, INK, 0.4), 0.6);
    brush.lineWidth = 1;
    brush.stroke();
  });
};

/** A round button of a filter, dark until it is chosen. */
export const filterDisc = (chosen: boolean): Picture =>
  picture(`limelight/disc/${chosen}`, 64, 64, (brush) => {
    const disc = (radius: number) => {
      brush.beginPath();
      brush.arc(32, 32, radius, 0, Math.PI * 2);
    };
    disc(29);
    brush.fillStyle = chosen
      ? glow(brush, 32, 26, 34, '#E8583A', '#C4301E', '#8A1E14')
      : glow(brush, 32, 26, 34, '#D8C8A4', '#B8A27C');
    brush.fill();
    brush.strokeStyle = chosen ? gold(brush, 0, 0, 64, 64) : fade('#8A6A44', 0.75);
    brush.lineWidth = 2.4;
    brush.stroke();
  });

/** A dark lacquered board for values in light colours, with scrolls that only shimmer. */
export const lacquerBoard = (width: number, height: number): Picture =>
  picture('limelight/lacquer', width, height, (brush) => {
    // Raised and wood receive the outline as a function, and the clip and the ink line below call
    // it again, so all of them follow the same edge. It ends 7 units above the lower edge of the
    // picture but only 3 below the upper one.
    const shape = () => scoop(brush, 4, 3, width - 8, height - 10, 16);
    raised(brush, shape, '#1E0A06', 12, 4, 'rgba(12,3,0,0.75)');
    wood(brush, shape, 4, 3, width - 8, height - 10, '#38170F');
    brush.save();
    shape();
    brush.clip();
    brush.fillStyle = glow(
      brush,
      width / 2,
      height * 0.4,
      Math.hypot(width, height) / 2,
      'rgba(120,52,24,0.34)',
      'rgba(20,6,2,0.3)',
    );
    brush.fillRect(0, 0, width, height);
    const roll = dice(`lacquer${width}${height}`);
    brush.strokeStyle = fade('#D8923C', 0.13);
    brush.lineWidth = 4;
    brush.lineCap = 'round';
    // Rows are 112 apart, and each starts at a random x between 54 and 114 so that the scrolls do
    // not form columns. A board no higher than 60 gets none.
    for (let y = 60; y < height; y += 112)
      for (let x = 54 + roll() * 60; x < width; x += 118) {
        curl(brush, x, y + roll() * 30, 20 + roll() * 8, 2, roll() * 6, roll() < 0.5);
        brush.stroke();
      }
    brush.restore();
    brush.strokeStyle = INK;
    brush.lineWidth = 2;
    shape();
    brush.stroke();
    goldLine(brush, 9, 8, width - 18, height - 20, 14, 2.4);
    goldLine(brush, 15, 14, width - 30, height - 32, 12, 0.9);
  });

/** Lies under every other row of such a board; its ends run out. */
export const rowSheen = (width: number, height: number): Picture =>
  picture('limelight/sheen', width, height, (brush) => {
    // The sheen is strongest left of the middle and almost gone at both ends.
    brush.fillStyle = blend(
      brush,
      0,
      0,
      width,
      0,
      fade('#FFD8A0', 0.04),
      fade('#FFD8A0', 0.17),
      fade('#FFD8A0', 0.12),
      fade('#FFD8A0', 0.02),
    );
    brush.fillRect(0, 0, width, height);
  });

/** A value has risen, or fallen. */
export const growthArrow = (rises: boolean): Picture =>
  picture(`limelight/growth/${rises}`, 28, 30, (brush) => {
    // A falling arrow is the rising one mirrored top to bottom: y becomes 30 - y, so the tip moves
    // from 2 to 28. The gradient is mirrored too, which puts the first colour of either pair at
    // the tip.
    if (!rises) {
      brush.translate(0, 30);
      brush.scale(1, -1);
    }
    brush.beginPath();
    for (const [x, y] of [
      [14, 2],
      [26, 15],
      [18.5, 15],
      [18.5, 28],
      [9.5, 28],
      [9.5, 15],
      [2, 15],
    ])
      brush.lineTo(x, y);
    brush.closePath();
    brush.fillStyle = blend(brush, 0, 0, 0, 30, ...(rises ? ['#C8FFB0', '#3FC24A'] : ['#E03A4A', '#FFA0A0']));
    brush.fill();
    brush.strokeStyle = INK;
    brush.lineWidth = 2;
    brush.lineJoin = 'round';
    brush.stroke();
  });

/** A darker field on such a board. */
export const lacquerWell = (width: number, height: number): Picture =>
  picture('limelight/well', width, height, (brush) => {
    scoop(brush, 2, 2, width - 4, height - 4, 12);
    // Both colours are partly clear, so the board beneath still shows through the field, more
    // strongly toward the bottom.
    brush.fillStyle = blend(brush, 0, 0, 0, height, 'rgba(12,3,0,0.62)', 'rgba(30,8,2,0.4)');
    brush.fill();
    goldLine(brush, 2, 2, width - 4, height - 4, 12, 1.3);
  });
