import { bannerPicture } from '../art/banner';
import { emblem } from '../art/emblem';
import { changeWord } from '../art/fight';
import { type PuzzleSize, puzzlePiece } from '../art/games/puzzle';
import { landPicture } from '../art/lands';
import { beautyFigure, beautyPicture, type Form, generalFigure, generalPicture, type Shape } from '../art/puppet';
import { battlefield, fieldNames, flat } from '../art/scenery';
import type { FigureData, Picture } from '../engine';

/** A set of pictures that belong together, asked by name. */
export interface Atlas {
  readonly path: string;
  getSpriteFrame(name: string): Picture;
}

/** Ends the skeleton's name of a general who is seen from near. */
const LARGE = '/large';
const GENERALS = 20000;
const BEAUTIES = 30000;
/** Names carry the whole id or only its number among its kind. */
const whole = (number: number, kind: number) => (number < 10000 ? kind + number : number);

/** "role_head_20001", "beauty_3_01": of whom it is, in which costume, and how much of it is seen. */
function person(name: string): { beauty: boolean; id: number; look: number; head: boolean } | null {
  const [, kind, head, number, look] = /^(role|beauty)_(head_)?(\d+)(?:_(\d+))?/.exec(name) ?? [];
  if (!kind) return null;
  const beauty = kind === 'beauty';
  return { beauty, id: whole(Number(number), beauty ? BEAUTIES : GENERALS), look: Number(look ?? 0), head: Boolean(head) };
}

const portrait = (beauty: boolean, id: number, shape: Shape, look: number, form?: Form): Picture =>
  beauty ? beautyPicture(id, shape, look) : generalPicture(id, shape, look, form);

/** A name that stands for a general whom nobody knows yet. */
const UNKNOWN = 'role_head_1000';
/** The five digits of a general or a beauty, then the costume's number. */
const COSTUME = /^([23]\d{4})(\d{2,3})$/;
/** People and their keepsakes, where things are shown: "item_20031". */
const KEEPSAKE = /^item_([23]\d{4})$/;

/** Behind a chapter's card and behind a question on the way: "chapterbg3", "eventbg12". */
const VIEW = /^(chapter|event)bg(\d+)$/;

/** A piece of a puzzle: its size, its picture, and the piece's number, as in "type2_1_4". */
const PIECE = /^type([234])_(\d+)_(\d+)$/;

function view(kind: string, number: number): Picture {
  if (kind === 'chapter') return landPicture(number, 480, 270);
  return flat(battlefield(fieldNames[number % fieldNames.length]), 480, 270);
}

/** Never empty: a name without a picture of its own gets a fitting one. */
export function pictureNamed(name: string, form?: Form): Picture {
  const [, id, costume] = COSTUME.exec(name) ?? [];
  if (id) return portrait(id.startsWith('3'), Number(id), 'head', Number(costume));
  const [, owner] = KEEPSAKE.exec(name) ?? [];
  if (owner) return portrait(owner.startsWith('3'), Number(owner), 'head', 0);
  const [, kind, number] = VIEW.exec(name) ?? [];
  if (kind) return view(kind, Number(number));
  const [, size, set, piece] = PIECE.exec(name) ?? [];
  if (size) return puzzlePiece(Number(size) as PuzzleSize, Number(set), Number(piece));
  const who = name === UNKNOWN ? null : person(name);
  return who ? portrait(who.beauty, who.id, who.head ? 'head' : 'half', who.look, form) : emblem(name);
}

/** Heads of generals fill three atlases, "pethead" to "pethead_3": one for each of their forms. */
export function atlasAt(path: string): Atlas {
  if (path.startsWith('banner/')) return { path, getSpriteFrame: (name) => bannerPicture(`${path}/${name}`) };
  if (path.endsWith('/incdeceff')) return { path, getSpriteFrame: changeWord };
  const form = Number(/^pethead_([23])$/.exec(path)?.[1] ?? 1) as Form;
  return { path, getSpriteFrame: (name) => pictureNamed(name, form) };
}

/** A general or a beauty in a costume: the five digits of the id, then the costume's number. */
export function skinPicture(skinId: number): Picture {
  const text = String(skinId);
  return portrait(!text.startsWith('2'), Number(text.slice(0, 5)), 'full', Number(text.slice(5)));
}

/**
 * The jointed figure of a skeleton's name, such as "role_20001" or "beauty_05"; anybody else is a passer-by. Generals are cut
 * for the battlefield, unless their name ends in "/large".
 */
export function figureNamed(name: string): FigureData {
  const who = person(name);
  const size = name.endsWith(LARGE) ? 'full' : 'battle';
  if (who) return who.beauty ? beautyFigure(who.id, who.look) : generalFigure(who.id, who.look, size);
  const number = Number(/\d+$/.exec(name)?.[0] ?? 1);
  return generalFigure(GENERALS + 40 + (number % 20), 0, 'tiny');
}
