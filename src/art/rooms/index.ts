/*
 * Builds a woman's room as a picture made of layers, from the view outside to the dusk over
 * everything. A room's record supplies materials, hour and things, her first outfit the silks. All
 * painters work in stage coordinates, and a common wrapper shifts them to the picture's own edge
 * and gives the brush back as it was. They therefore depend on their order but not on each other's
 * brush state. A cutout runs the same layers through one more transform, so both kinds of picture
 * stay alike.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_DARK, INK, mix } from '../brush';
import type { Tint } from '../emblem/leather';
import { type MotifName, motifs } from '../emblem/motifs';
import { blend, glow, grain } from '../kit/surface';
import { womanOf } from '../puppet/women';
import { carpet, pillar, tassel } from '../scenery/interior';
import { outdoors } from '../scenery/outdoors';
import { gradual, HEIGHT, WIDTH } from '../scenery/stage';
import { place } from '../scenery/things';
import { Carver } from './carver';
import { type FurnitureName, furniture } from './furniture';
import { borrowed, type Piece, type Room, roomOf } from './rooms';

export { roomOf, roomOwners } from './rooms';

/** A room reaches from here to there, counted from the middle of the stage: it slides to the left with her. */
export const ROOM = { left: -832, right: 1000, width: 1832, height: 720, x: 84 } as const;
/** The woman's own middle, and the round window behind her. */
export const MOON = { x: 240, y: 302, radius: 206 } as const;
/** Between its pillars, a front is open. */
export const FRONT = { left: -60, right: 630, top: 62, foot: 545 } as const;

const FLOOR = FRONT.foot;
/**
 * The plain beam ends at `top`, where the decorated band begins that ends at `foot`. Pillars,
 * blinds, curtains and the hanging cord all start from that foot.
 */
const BEAM = { top: 28, foot: 62 } as const;
/**
 * Places of the three groups of things: their middle, and the foot of the standing and the low ones or the top of the hung
 * ones.
 */
const [STANDING, LOW, HUNG] = [
  { x: 534, foot: 566 },
  { x: 455, foot: 642 },
  { x: 48, top: 96 },
] as const;
/**
 * The sign decides the side: a curtain left of 0 is drawn as it stands, the other one mirrored.
 */
const CURTAINS = [-300, 830] as const;

type Painter = (brush: Brush) => void;
const part =
  (paint: Painter): Painter =>
  (brush) => {
    // With the shift of 832, stage x = -832 becomes 0 in the picture and the woman's middle at 240
    // becomes 1072. Some painters leave a clip, a shift or a blend mode behind, and only the
    // restore here keeps these from the next layer.
    brush.save();
    brush.translate(-ROOM.left, 0);
    paint(brush);
    brush.restore();
  };

/** A woman's room without her: with an open front, or with a round window like the lamp behind a puppet. */
export function roomPicture(beauty: number, open: boolean): Picture {
  const room = roomOf(beauty);
  const { silks } = womanOf(beauty).wardrobe[0];
  // Lays the path of the opening only; the caller clips with it. An open front shows the outdoors
  // past its right pillar, up to the edge of the room.
  const window = (brush: Brush) => {
    brush.beginPath();
    if (open) brush.rect(FRONT.left, 0, ROOM.right - FRONT.left, FLOOR);
    else brush.arc(MOON.x, MOON.y, MOON.radius, 0, Math.PI * 2);
  };
  // Far to near. The wall leaves out the opening, so the view shows there; the frame then covers
  // the seam. Light falls on wall, floor and frame but not on the furniture, which is painted
  // later. The key holds both arguments, the only things that tell one room picture from another.
  return {
    key: `room/${beauty}/${open ? 'open' : 'moon'}`,
    width: ROOM.width,
    height: ROOM.height,
    parts: [
      ...viewOf(beauty, room, window),
      part((brush) => wall(brush, room, open)),
      part((brush) => ground(brush, room)),
      part((brush) => frame(brush, room, open, silks.trim)),
      part((brush) => light(brush, room, open)),
      part((brush) => furnish(brush, room, { main: silks.main, other: silks.second, metal: GOLD })),
      part((brush) => {
        for (const x of CURTAINS) drape(brush, x, silks.main, silks.trim);
        // Last in its layer: it changes the blend mode and the origin, and does not set them back.
        dusk(brush, room);
      }),
    ],
  };
}

/** Only as much of a room as a frame shows: its point (x, y), counted like the stage, lies in the frame's middle. */
export function roomCutout(
  beauty: number,
  open: boolean,
  { width, height, scale, x, y }: { width: number; height: number; scale: number; x: number; y: number },
): Picture {
  const { key, parts = [] } = roomPicture(beauty, open);
  return {
    key: `${key}/${[x, y, scale].map(Math.round)}/${width}x${height}`,
    width,
    height,
    parts: parts.map((paint) => (brush) => {
      brush.save();
      brush.translate(width / 2, height / 2);
      brush.scale(scale, scale);
      // Brings the wanted point to the origin before scaling, so it ends up in the frame's middle.
      // x is turned into a picture coordinate, while y counts upwards from half the height: 0
      // centres on 360, 100 on 260.
      brush.translate(ROOM.left - x, y - ROOM.height / 2);
      paint(brush);
      brush.restore();
    }),
  };
}

/** Her home, seen through the window. Layers that only make sense for somebody who stands outdoors are left out. */
function viewOf(beauty: number, { outside }: Room, window: Painter): Painter[] {
  const all = outdoors(`room${beauty}`, outside);
  const seen = all.layers.filter(({ name }) => !['front', 'light', 'cranes'].includes(name) && !name.endsWith('paper'));
  const layers = gradual({ ...all, layers: seen }, WIDTH, HEIGHT).parts!;
  return layers.map((paint) =>
    part((brush) => {
      // The opening is clipped before the shift, so it stays in place in the wall while the
      // landscape moves until its middle lies behind the woman.
      window(brush);
      brush.clip();
      brush.translate(MOON.x - WIDTH / 2, 0);
      paint(brush);
    }),
  );
}

/** Plaster with a wooden foot; the round window is cut into it, or it ends where the front opens. */
function wall(brush: Brush, { wall: plaster, wood }: Room, open: boolean): void {
  const shape = () => {
    brush.beginPath();
    brush.rect(ROOM.left, 0, (open ? FRONT.left : ROOM.right) - ROOM.left, FLOOR);
    if (!open) brush.arc(MOON.x, MOON.y, MOON.radius, 0, Math.PI * 2, true);
  };
  brush.save();
  shape();
  // By the even-odd rule the circle lies within two outlines and thus counts as outside: what
  // follows leaves the window free, though it is painted across the whole width.
  brush.clip('evenodd');
  brush.fillStyle = glow(
    brush,
    MOON.x,
    MOON.y,
    940,
    mix(plaster, '#FFF6DC', 0.34),
    plaster,
    mix(plaster, wood, 0.16),
    mix(plaster, wood, 0.42),
  );
  brush.fillRect(ROOM.left, 0, ROOM.width, FLOOR);
  brush.save();
  // The grain is told a size but no place, so the origin has to move to the room's left edge.
  brush.translate(ROOM.left, 0);
  grain(brush, 'paper', ROOM.width, FLOOR, 0.8);
  brush.restore();
  // Curls that are only just seen, as on brocade.
  brush.strokeStyle = fade(mix(plaster, wood, 0.5), 0.22);
  brush.lineWidth = 2;
  brush.lineCap = 'round';
  // Six rows from 120 to 430. Every other one is shifted by 46, half a step, so that the curls
  // stand staggered.
  for (let row = 0, y = 120; y < 460; y += 62, row++)
    for (let x = ROOM.left + 30 + (row % 2) * 46; x < ROOM.right; x += 92) {
      curl(brush, x, y, 11, 1.5, row, row % 2 === 0);
      brush.stroke();
    }
  if (!open) {
    brush.fillStyle = blend(brush, 0, 486, 0, FLOOR, mix(wood, '#FFB070', 0.18), wood, mix(wood, INK, 0.4));
    // The foot of the wall starts at 486, but the window reaches down to 302 + 206 = 508. The clip
    // from above is still in force and keeps the boards out of it.
    brush.fillRect(ROOM.left, 486, ROOM.width, FLOOR - 486);
    brush.strokeStyle = fade(INK, 0.5);
    brush.lineWidth = 2;
    brush.beginPath();
    for (let x = ROOM.left; x < ROOM.right; x += 104) brush.rect(x + 7, 496, 90, 40);
    brush.stroke();
    brush.fillStyle = GOLD_DARK;
    brush.fillRect(ROOM.left, 484, ROOM.width, 3);
  }
  brush.restore();
}

function ground(brush: Brush, { wood, rug }: Room): void {
  const [high, low] = [mix(wood, '#E0A468', 0.42), mix(wood, '#1E0A06', 0.35)];
  brush.fillStyle = blend(brush, 0, FLOOR, 0, HEIGHT, high, mix(high, low, 0.45), low);
  brush.fillRect(ROOM.left, FLOOR, ROOM.width, HEIGHT - FLOOR);
  brush.save();
  brush.beginPath();
  brush.rect(ROOM.left, FLOOR, ROOM.width, HEIGHT - FLOOR);
  brush.clip();
  const roll = dice('boards');
  brush.strokeStyle = fade('#1E0A06', 0.42);
  brush.lineWidth = 1.6;
  brush.beginPath();
  // Seams stand 56 apart at the wall and 104 at the front, so they spread from the woman's middle.
  // The range is wide enough at the wall, where they are closest: from -992 to 1248, beyond both
  // ends of the room. What sticks out is clipped.
  for (let i = -22; i <= 18; i++) {
    const [from, to] = [MOON.x + i * 56, MOON.x + i * 104];
    brush.moveTo(from, FLOOR);
    brush.lineTo(to, HEIGHT);
    const cut = 0.15 + roll() * 0.7;
    brush.moveTo(from + (to - from) * cut, FLOOR + (HEIGHT - FLOOR) * cut);
    // A cross joint spans just one board, whose width grows on the way forward: halfway it is 56 +
    // 48 * 0.5 = 80.
    brush.lineTo(from + (to - from) * cut + 56 + 48 * cut, FLOOR + (HEIGHT - FLOOR) * cut);
  }
  brush.stroke();
  brush.fillStyle = blend(brush, 0, FLOOR, 0, FLOOR + 22, 'rgba(20,6,2,0.45)', 'rgba(20,6,2,0)');
  brush.fillRect(ROOM.left, FLOOR, ROOM.width, 22);
  brush.restore();
  // A room may have no rug. The brush has been restored by then, so leaving here is in balance.
  if (!rug) return;
  brush.save();
  brush.translate(MOON.x, 0);
  carpet(brush, 596, 708, 236, 306, rug);
  brush.restore();
}

/** Beam, pillars and what closes the opening: a rail and rolled blinds, or the ring of the round window. */
function frame(brush: Brush, { wood }: Room, open: boolean, trim: string): void {
  const { left, width } = ROOM;
  // What fills the opening comes first, because the pillars then cover its ends and the beam
  // covers the tops of the pillars.
  if (open) {
    rail(brush, wood);
    blinds(brush);
  } else ring(brush, wood);
  for (const x of [FRONT.left, FRONT.right]) pillar(brush, x, BEAM.foot, FLOOR + 4, mix(wood, '#C8603A', 0.22), 15);
  brush.fillStyle = blend(brush, 0, 0, 0, BEAM.top, mix(wood, INK, 0.62), mix(wood, INK, 0.3));
  brush.fillRect(left, 0, width, BEAM.top);
  const band = mix(trim, '#3A1A10', 0.35);
  brush.fillStyle = blend(brush, 0, BEAM.top, 0, BEAM.foot, mix(band, INK, 0.3), band, mix(band, INK, 0.4));
  brush.fillRect(left, BEAM.top, width, BEAM.foot - BEAM.top);
  brush.strokeStyle = fade('#FFE8B4', 0.9);
  brush.lineWidth = 2.3;
  brush.lineCap = 'round';
  for (let x = left + 20; x < ROOM.right; x += 44) {
    const middle = (BEAM.top + BEAM.foot) / 2;
    curl(brush, x, middle, 7, 1.4, 0.4);
    brush.stroke();
    brush.beginPath();
    brush.moveTo(x + 7, middle + 2);
    brush.quadraticCurveTo(x + 13, middle + 6, x + 20, middle - 1);
    brush.stroke();
  }
  for (const [y, high, colour] of [
    [BEAM.top - 1, 2.4, INK],
    [BEAM.top + 3, 2, GOLD],
    [BEAM.foot - 5, 2, GOLD],
    [BEAM.foot - 1, 2.4, INK],
  ] as const) {
    brush.fillStyle = colour;
    brush.fillRect(left, y, width, high);
  }
  // The beam's shadow falls over pillars, blinds and wall alike, so it needs all of them to be
  // there.
  brush.fillStyle = blend(brush, 0, BEAM.foot, 0, BEAM.foot + 34, 'rgba(24,6,2,0.4)', 'rgba(24,6,2,0)');
  brush.fillRect(left, BEAM.foot, width, 34);
}

function rail(brush: Brush, wood: string): void {
  // The whole rail is drawn twice, dark and wide, then narrower in wood, which leaves an outline
  // of 1.4. As all bars share one path, no outline cuts through a crossing.
  for (const [wide, colour] of [
    [6, INK],
    [3.2, mix(wood, '#FFB070', 0.25)],
  ] as const) {
    brush.strokeStyle = colour;
    brush.lineWidth = wide;
    brush.beginPath();
    for (const y of [FLOOR - 74, FLOOR - 44, FLOOR - 6]) {
      brush.moveTo(FRONT.left, y);
      brush.lineTo(ROOM.right, y);
    }
    for (let i = 0, x = FRONT.left + 30; x < ROOM.right; x += 58, i++) {
      // Even posts reach the top bar, odd ones stop at the middle bar.
      brush.moveTo(x, FLOOR - (i % 2 ? 44 : 74));
      brush.lineTo(x, FLOOR - 6);
    }
    brush.stroke();
  }
}

function blinds(brush: Brush): void {
  const [left, top, width, high] = [FRONT.left + 14, BEAM.foot, FRONT.right - FRONT.left - 28, 27];
  brush.fillStyle = blend(brush, 0, top, 0, top + high, '#8E6A34', '#E2C07C', '#A87C3C');
  brush.fillRect(left, top, width, high);
  brush.strokeStyle = fade('#6A4418', 0.5);
  brush.lineWidth = 1;
  brush.beginPath();
  for (let x = left + 4; x < left + width; x += 5) {
    brush.moveTo(x, top);
    brush.lineTo(x, top + high);
  }
  brush.stroke();
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.strokeRect(left, top, width, high);
  for (const x of [left + 30, left + width - 30]) tassel(brush, x, top + high - 2, 46, '#B8402C');
}

function ring(brush: Brush, wood: string): void {
  const { x, y, radius } = MOON;
  const round = (r: number, wide: number, colour: string | CanvasGradient) => {
    brush.beginPath();
    brush.arc(x, y, r, 0, Math.PI * 2);
    brush.lineWidth = wide;
    brush.strokeStyle = colour;
    brush.stroke();
  };
  // The wall is thick: the window casts a shade on its own lower edge.
  brush.save();
  brush.beginPath();
  brush.arc(x, y, radius, 0, Math.PI * 2);
  brush.clip();
  // The stroke spans from 9 inside the opening to 25 outside it; the clip keeps just the inner 9.
  round(radius + 8, 34, fade(INK, 0.26));
  brush.restore();
  // Dark from radius - 3 to radius + 21, then wood 20 wide on the same line, which leaves 2 of the
  // dark on either side. The inner edge overlaps the cut in the wall and hides it.
  round(radius + 9, 24, INK);
  round(
    radius + 9,
    20,
    blend(brush, x - radius, y - radius, x + radius, y + radius, mix(wood, '#FFC080', 0.4), wood, mix(wood, INK, 0.35)),
  );
  round(radius + 2, 2, GOLD);
  round(radius + 16, 1.6, GOLD);
  brush.strokeStyle = fade('#FFE8B4', 0.6);
  brush.lineWidth = 1.8;
  brush.lineCap = 'round';
  for (let i = 0; i < 28; i++) {
    const turn = (i / 28) * Math.PI * 2;
    curl(brush, x + Math.cos(turn) * (radius + 9), y + Math.sin(turn) * (radius + 9), 4.6, 1.3, turn);
    brush.stroke();
  }
}

/** The lamp behind the puppet: brightest at her chest. */
function light(brush: Brush, { outside }: Room, open: boolean): void {
  // Late hours get a stronger lamp, and so does an air given as something other than a name.
  const dim = outside.air === 'night' || outside.air === 'dusk' || typeof outside.air !== 'string';
  const [x, y, reach] = [MOON.x, MOON.y - 10, open ? 320 : 290];
  brush.fillStyle = glow(
    brush,
    x,
    y,
    reach,
    fade('#FFF4C8', dim ? 0.66 : 0.6),
    fade('#FFEDB8', dim ? 0.34 : 0.26),
    fade('#FFE8B0', 0),
  );
  // Starts below the beam, which so stays unlit. Even then the square reaches past the lower end
  // of the glow: 62 + 580 = 642 against 292 + 290 = 582 for the round window.
  brush.fillRect(x - reach, BEAM.foot, reach * 2, reach * 2);
  brush.save();
  brush.translate(x, 640);
  // Flattens a round glow of 330 into a pool on the floor, about 86 high to either side of 640.
  brush.scale(1, 0.26);
  brush.fillStyle = glow(brush, 0, 0, 330, fade('#FFF0C0', 0.42), fade('#FFE8B0', 0));
  brush.fillRect(-330, -330, 660, 660);
  brush.restore();
}

const isMotif = (kind: string): kind is MotifName => kind in motifs;

/** One thing on its foot. */
function draw(brush: Brush, [kind, , , size, main, other]: Piece, x: number, foot: number, silks: Tint): void {
  // Borrowed things are placed by their foot through another painter. They can take a main colour
  // of their own, but not the room's silks.
  if (kind in borrowed) {
    place(brush, kind, [[borrowed[kind as keyof typeof borrowed], x, foot, size, main]]);
    return;
  }
  // A piece's own colours win over the silks; one that is left out spreads nothing and the silk
  // stays.
  const tint = { ...silks, ...(main && { main }), ...(other && { other }) };
  brush.save();
  // Drawings reach 58 below their middle, which is half of 116, so after scaling the lower edge
  // lies exactly on the foot. A size of 232 gives a scale of 2.
  brush.translate(x, foot - size / 2);
  brush.scale(size / 116, size / 116);
  const paint = kind in furniture ? furniture[kind as FurnitureName] : isMotif(kind) && motifs[kind];
  // The Carver must be made after the scaling: it takes the zoom it finds then as the thing's
  // natural size and measures all edges against it. A kind that is found nowhere paints nothing.
  if (paint) paint(new Carver(brush), tint);
  brush.restore();
}

function furnish(brush: Brush, { hung, standing, low }: Room, silks: Tint): void {
  const shade = (x: number, y: number, half: number) => {
    brush.fillStyle = 'rgba(24,8,2,0.3)';
    brush.beginPath();
    brush.ellipse(x, y, half, half * 0.13, 0, 0, Math.PI * 2);
    brush.fill();
  };
  // The hung thing starts 26 below its place and only its size counts here, not its own offsets.
  // With a size of 100 it reaches from 122 to 222. The cord ends at 136, inside it, and is painted
  // first so that its end is hidden.
  const foot = HUNG.top + 26 + hung[3];
  brush.strokeStyle = INK;
  brush.lineWidth = 2.4;
  brush.beginPath();
  brush.moveTo(HUNG.x, BEAM.foot);
  brush.lineTo(HUNG.x, foot - hung[3] * 0.86);
  brush.stroke();
  draw(brush, hung, HUNG.x, foot, silks);
  for (const [place, things] of [
    [STANDING, standing],
    [LOW, low],
  ] as const)
    for (const thing of things) {
      const [, x, up, size] = thing;
      // What is raised stands on something else and casts no shadow on the floor. The order in the
      // lists matters, as later things cover earlier ones, and the low group stands in front of
      // the standing one.
      if (up <= 0) shade(place.x + x, place.foot - up, size * 0.36);
      draw(brush, thing, place.x + x, place.foot - up, silks);
    }
}

/** A curtain of her silk, tied at its waist. */
function drape(brush: Brush, x: number, silk: string, trim: string): void {
  const side = x < 0 ? 1 : -1;
  brush.save();
  brush.translate(x, 0);
  brush.scale(side, 1);
  const shape = () => {
    brush.beginPath();
    brush.moveTo(-176, BEAM.foot);
    brush.lineTo(112, BEAM.foot);
    brush.bezierCurveTo(86, 200, -40, 250, -86, 344);
    brush.quadraticCurveTo(-70, 440, -62, FLOOR + 22);
    brush.lineTo(-172, FLOOR + 30);
    brush.closePath();
  };
  shape();
  brush.save();
  // The fill casts the shadow, then the same path becomes the clip that holds the folds inside the
  // cloth.
  brush.fillStyle = blend(brush, -176, 0, 112, 0, mix(silk, INK, 0.4), silk, mix(silk, '#FFE0B0', 0.2));
  brush.shadowColor = 'rgba(20,4,0,0.5)';
  brush.shadowBlur = 14;
  brush.fill();
  brush.clip();
  for (let i = 0; i < 13; i++) {
    // Folds lie 23 apart at the beam, 7 at the tie and 9.4 at the hem, which gathers the silk. Odd
    // ones are dark, even ones light.
    const [top, waist, foot] = [-170 + i * 23, -170 + i * 7, -172 + i * 9.4];
    brush.strokeStyle = fade(i % 2 ? mix(silk, INK, 0.6) : '#FFF0D0', i % 2 ? 0.5 : 0.16);
    brush.lineWidth = i % 2 ? 5 : 7;
    brush.beginPath();
    brush.moveTo(top, BEAM.foot);
    brush.bezierCurveTo(top - 8, 210, waist + 26, 250, waist, 344);
    brush.quadraticCurveTo(waist + 2, 440, foot, FLOOR + 34);
    brush.stroke();
  }
  brush.restore();
  // The folds have replaced the current path, and a restore does not bring it back, so the outline
  // has to be laid again.
  shape();
  brush.strokeStyle = INK;
  brush.lineWidth = 2.4;
  brush.stroke();
  brush.beginPath();
  brush.moveTo(108, BEAM.foot);
  brush.bezierCurveTo(82, 200, -44, 250, -90, 344);
  brush.strokeStyle = trim;
  brush.lineWidth = 5;
  brush.stroke();
  brush.beginPath();
  brush.roundRect(-178, 336, 96, 16, 6);
  brush.fillStyle = blend(brush, 0, 336, 0, 352, '#FFE08A', '#C98F35', GOLD_DARK);
  brush.fill();
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.stroke();
  tassel(brush, -88, 350, 54, trim);
  brush.restore();
}

/** The edges fall into the room's own dark, the more so the later the hour; round her it stays clear. */
function dusk(brush: Brush, { outside, wood }: Room): void {
  const dark = mix(wood, '#120818', 0.6);
  const late =
    outside.air === 'night' || typeof outside.air !== 'string'
      ? 0.55
      : outside.air === 'dusk' || outside.air === 'ember'
        ? 0.42
        : 0.26;
  // Nothing darkens within 250 of her. From there to 1040 the shade grows to one and a half times
  // `late`, at night 0.55 * 1.5 = 0.825.
  const shadow = brush.createRadialGradient(MOON.x, 330, 250, MOON.x, 330, 1040);
  shadow.addColorStop(0, fade(dark, 0));
  shadow.addColorStop(0.45, fade(dark, late * 0.55));
  shadow.addColorStop(1, fade(dark, Math.min(0.85, late * 1.5)));
  // Multiplying can only darken, so the colours beneath still show through. The grain below is
  // laid in the same mode.
  brush.globalCompositeOperation = 'multiply';
  brush.fillStyle = shadow;
  brush.fillRect(ROOM.left, 0, ROOM.width, ROOM.height);
  brush.translate(ROOM.left, 0);
  grain(brush, 'paper', ROOM.width, ROOM.height, 0.6);
}
