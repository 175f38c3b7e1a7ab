/*
 * Turns the name of a sprite frame into a picture that paints itself when asked. A name is first
 * tried as a written sign, a frame or a cell, then as a formation, and whatever remains gets a
 * recipe of motif, colour and ground. Recipe pictures lay the ground first and the leather motif
 * over it, both in coordinates centred on the middle of the square. Nothing is drawn while the
 * name is resolved; the work sits in the paint function of the returned picture.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, GOLD, mix } from '../brush';
import { cellPicture } from '../cells';
import { charDisc, elementDisc, framePicture, sealPicture } from '../kit';
import { blend, glow, ring } from '../kit/surface';
import { CREAM, disc, Leather, type Tint } from './leather';
import { type MotifName, motifs } from './motifs';
import { type Ground, recipeOf, type TintName } from './names';

/**
 * Leather motifs reach 58 each way from the middle, so a side of 128 leaves a margin of 6 around
 * them.
 */
export const EMBLEM_SIZE = 128;

const tints: Record<TintName, Tint> = {
  red: { main: '#CF3A20', other: '#2F7F6C', metal: GOLD },
  blue: { main: '#3A78AE', other: '#D8602E', metal: GOLD },
  green: { main: '#5A9448', other: '#B8402C', metal: GOLD },
  purple: { main: '#8E56B0', other: '#E0A23A', metal: GOLD },
  gold: { main: '#E4A637', other: '#B62A1C', metal: '#EBB042' },
  teal: { main: '#2F8A80', other: '#E39A34', metal: GOLD },
  pink: { main: '#E88FA0', other: '#5C8FB8', metal: GOLD },
  plum: { main: '#93405E', other: '#7FB6D0', metal: GOLD },
  dark: { main: '#54454C', other: '#C8382A', metal: '#C99A44' },
  white: { main: CREAM, other: '#7FB79A', metal: '#CDBFA2' },
  orange: { main: '#E08A34', other: '#2F6FA0', metal: GOLD },
  sky: { main: '#74B4CC', other: '#E88FA0', metal: '#E6C06A' },
};

/** What lies beneath the emblems of skills, buffs, talents and small signs. */
function ground(brush: Brush, kind: Ground, tint: Tint): void {
  if (kind === 'none') return;
  // Only the white tint has CREAM as its main colour; it gets a grey ground, on which a cream
  // motif still shows.
  const colour = tint.main === CREAM ? '#8A8A9A' : tint.main;
  const leather = new Leather(brush);
  if (kind === 'buff')
    leather.cut(
      'M-36 -54L36 -54Q54 -54 54 -36L54 36Q54 54 36 54L-36 54Q-54 54 -54 36L-54 -36Q-54 -54 -36 -54Z',
      mix(colour, '#2A120A', 0.5),
      { trim: 5 },
    );
  else if (kind === 'talent')
    leather.cut('M0 -60L42 -42L60 0L42 42L0 60L-42 42L-60 0L-42 -42Z', mix(colour, '#2A120A', 0.55), { trim: 5 });
  else {
    brush.beginPath();
    brush.arc(0, 0, 56, 0, Math.PI * 2);
    // A sign keeps the same pale gold disc whatever its tint and shows the colour in its ring
    // instead; a skill has the disc itself in its colour, running dark towards the rim.
    brush.fillStyle =
      kind === 'sign'
        ? glow(brush, 0, -8, 60, '#FFF2C4', '#F4D48C', '#D8A04C')
        : glow(
            brush,
            0,
            -6,
            60,
            mix(colour, '#FFF2C4', 0.82),
            mix(colour, '#FFE8B4', 0.3),
            mix(colour, '#1E0A10', 0.45),
            mix(colour, '#1E0A10', 0.72),
          );
    brush.fill();
    if (kind === 'skill') {
      brush.lineWidth = 3;
      brush.strokeStyle = fade('#FFE8B4', 0.34);
      for (let i = 0; i < 7; i++) {
        // Seven curls stand evenly on a circle of radius 42, about 51 degrees apart, each turned
        // by its own angle.
        const angle = (i * Math.PI * 2) / 7;
        curl(brush, Math.cos(angle) * 42, Math.sin(angle) * 42, 9, 1.5, angle);
        brush.stroke();
      }
    }
    ring(brush, 0, 0, 56, 5, kind === 'sign' ? colour : undefined);
  }
}

/**
 * The factor that shrinks a motif to fit its ground: at 0.76 a skill's reach of 58 becomes about
 * 44, inside the disc of radius 56.
 */
const grounds: Record<Ground, number> = { none: 1, skill: 0.76, buff: 0.72, talent: 0.72, sign: 0.7 };

const natures = [
  ['慧', '#4E8FC0', '#173C63'],
  ['婉', '#E88FA0', '#8A3450'],
  ['飒', '#5E9E52', '#23532F'],
  ['艳', '#E0512E', '#7E1710'],
  ['全', '#E0AA3E', '#8A5A18'],
] as const;

/** Signs that are read rather than looked at: elements, natures, professions. */
function written(name: string): Picture | null {
  // The digit picks from the list modulo 4, so 1 is water, 3 is wood, and 4 wraps round to other.
  const element = /^attribute(\d)(_gray)?$/.exec(name);
  if (element)
    return elementDisc(
      (['other', 'water', 'fire', 'wood'] as const)[Number(element[1]) % 4],
      EMBLEM_SIZE,
      element[2] !== undefined,
    );
  const nature = /^beautynature(\d)$/.exec(name);
  if (nature) {
    // Names count from 1 and the table from 0; adding 4 before the modulo shifts by one without
    // going negative, so 1 gives the first row and 5 the last.
    const [char, light, deep] = natures[(Number(nature[1]) + 4) % 5];
    return charDisc(char, light, deep, EMBLEM_SIZE);
  }
  const profession = /^skillcareerfont(\d)$/.exec(name);
  if (profession) return sealPicture('锋卫策'[(Number(profession[1]) + 2) % 3], EMBLEM_SIZE);
  // Null lets emblem go on to its next source.
  return null;
}

/** The stones of a formation, in two columns of three places; the formation's number tells which places stay empty. */
function formation(number: number): (brush: Brush) => void {
  return (brush) => {
    const leather = new Leather(brush);
    brush.fillStyle = blend(brush, -56, -56, 56, 56, '#6E4A2E', '#3A1B12');
    leather.cut(disc(0, 0, 57), '#4A2A1A', { trim: 6 });
    const places = [
      [-19, -27],
      [19, -27],
      [-25, 2],
      [25, 2],
      [-19, 31],
      [19, 31],
      [0, -12],
      [0, 16],
    ] as const;
    // The choice is fixed by the number, so a formation looks the same each time. For number 1 the
    // remainders are 5, 1, 7, 7, 1, 5, 3, 3, which drops the second and fifth places and keeps
    // six.
    const chosen = places.filter((_, i) => (number * 37 + i * 11 + i * i * number) % 8 > 2);
    // The line goes down before the stones so that they cover its corners. With fewer than three
    // places chosen, line and stones both fall back to the first six.
    leather.line(
      `M${(chosen.length > 2 ? chosen : places.slice(0, 6)).map(([x, y]) => `${x} ${y}`).join('L')}Z`,
      fade('#FFE8B4', 0.5),
      3,
    );
    const colours = ['#CF3A20', '#3A78AE', '#5A9448', '#E4A637', '#8E56B0'];
    for (const [x, y] of chosen.length > 2 ? chosen : places.slice(0, 6))
      leather.cut(disc(x, y, 11), colours[number % colours.length], { edge: 2.6 });
  };
}

function own(name: string, paint: (brush: Brush) => void): Picture {
  return {
    key: `emblem/${name}`,
    width: EMBLEM_SIZE,
    height: EMBLEM_SIZE,
    // Moves the origin to the middle for the painter. The restore also undoes any scale the
    // painter leaves behind, which emblem relies on.
    paint: (brush) => {
      brush.save();
      brush.translate(EMBLEM_SIZE / 2, EMBLEM_SIZE / 2);
      paint(brush);
      brush.restore();
    },
  };
}

/**
 * The picture of an item, skill, buff, currency, activity, building or feature by the name of its
 * sprite frame. Names without a picture of their own get a fitting one. On a tile it takes 82 % of the side.
 */
export function emblem(name: string): Picture {
  // Patterns and keys below work on the bare lower-case name, so Item_1.PNG and item_1 give the
  // same picture.
  const plain = name.toLowerCase().replace(/\.png$/, '');
  const known = written(plain) ?? framePicture(plain) ?? cellPicture(plain, emblem);
  if (known) return known;
  const aura = /^embattle_?(\d+)$/.exec(plain);
  if (aura) return own(plain, formation(Number(aura[1])));
  const { look, ground: kind } = recipeOf(plain, Object.keys(motifs));
  const [motif, colour] = look.split(' ') as [MotifName, TintName];
  // The key is made of the recipe and not of the name, so names that share motif, colour and
  // ground share a key, and their drawing is the same too.
  return own(`${motif}/${colour}/${kind}`, (brush) => {
    const tint = tints[colour];
    ground(brush, kind, tint);
    // Comes after the ground, which is drawn at full size; only the motif shrinks.
    brush.scale(grounds[kind], grounds[kind]);
    // On a skill, buff or talent the ground is made from the same main colour, so the motif's is
    // lightened to stand out from it, by 0.1 on a skill and 0.35 on the other two.
    motifs[motif](
      new Leather(brush),
      kind === 'none' || kind === 'sign' ? tint : { ...tint, main: mix(tint.main, '#FFE8B4', kind === 'skill' ? 0.1 : 0.35) },
    );
  });
}

export type { MotifName };
