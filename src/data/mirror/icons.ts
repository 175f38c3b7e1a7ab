import { type Quality, qualityColours } from '../../art/kit';
import type { Component, Node } from '../../engine';
import { ITEMTYPE_BEAUTY, ITEMTYPE_GENERAL, ITEMTYPE_GENERALCHIP, type TItemCF } from '../../proto';
import { getConfigStruct, getTips } from '../configdata';
import { FontColor, petType, Res_Name } from '../constants';
import { getBeautyCharacter, getPetCharacter } from './figures';

const getItem = (id: number): TItemCF | null => getConfigStruct('mitemcfMap', id);

// Frames and pictures

/** The frames of generals have numbers of their own: raised qualities share one. */
function generalFrame(quality: number): number {
  if (quality >= 16) return 9;
  if (quality >= 10) return 8;
  return Math.min(quality, 5);
}

/** Name of the frame behind an item's icon; null for an unknown item. `quality` stands in for the item's own. */
export function getQualityFrame(id: number, round = false, quality?: number | null): string | null {
  const item = getItem(id);
  if (!item) return null;
  switch (item.shitemtype) {
    case ITEMTYPE_BEAUTY:
      return round ? 'frame_beautygalaxy' : 'petframe_beauty';
    case ITEMTYPE_GENERAL: {
      const number = quality == null ? item.shquality : generalFrame(Number(quality));
      return (round ? 'frame_circle_' : 'petframe_') + number;
    }
    default: {
      const raised = Number(quality);
      return `frame_${raised >= 1 && raised <= 6 ? raised : item.shquality}`;
    }
  }
}

/** Name of an item's icon, for rich texts. */
export const getItemPicUrl = (id: number): string => Res_Name.ITEM + (getItem(id)?.sasseturl ?? '');

/** The component of a figure takes the id of whom it shows. */
interface CharacterFigure extends Component {
  setData(id: number): void;
}

/** The full figure of a general (or of whom a piece leads to) or a beauty, put under `parent`; null for other items. */
export function getCharacterFullBody(id: number, parent?: Node | null): CharacterFigure | null {
  const type = getItem(id)?.shitemtype ?? ITEMTYPE_GENERAL;
  const isBeauty = type === ITEMTYPE_BEAUTY;
  if (!isBeauty && type !== ITEMTYPE_GENERAL && type !== ITEMTYPE_GENERALCHIP) return null;
  const node = (isBeauty ? getBeautyCharacter : getPetCharacter)(id, petType.petBody);
  const figure = (node?.getComponent(isBeauty ? 'beauty' : 'pet') ?? null) as CharacterFigure | null;
  if (!figure || !parent) return figure;
  parent.addChild(figure.node);
  figure.setData(id);
  return figure;
}

// Names and colours

export const getItemName = (id: number): string => getItem(id)?.sitemname ?? '';

/** A general's quality rises in steps: 5 to 9 are gold, 10 and more red. */
export function nameQuality(id: number, quality?: number | null): Quality {
  const item = getItem(id);
  const level = quality || item?.shquality || 1;
  const highest = item?.shitemtype === ITEMTYPE_GENERAL && level < 10 ? 5 : 6;
  return Math.min(highest, Math.max(1, level)) as Quality;
}
/** Colour of an item's name on paper. */
export const getItemColor = (id: number, quality?: number | null): string => qualityColours[nameQuality(id, quality)].name;

const lacquerColours = ['#F4F4E8', '#7BE08A', '#6CC4FF', '#D9A0F4', '#FFC850', '#FF8A6C'];
/** Colour of an item's name on dark lacquer. */
export const getItemLight = (id: number, quality?: number | null): string => lacquerColours[nameQuality(id, quality) - 1];

/** Class levels by their colour: its first level, the colour, and its word. */
const levelColours = [
  [10, FontColor.RED, '红'],
  [4, FontColor.GOLD, '金'],
  [3, FontColor.PURPLE_LIGHT, '紫'],
  [2, FontColor.BLUE, '蓝'],
  [1, FontColor.GREEN, '绿'],
] as const;
const LAST_RED = 15;

const levelColour = (level: number) => levelColours.find(([first]) => level >= first);

export const getColorByLv = (level: number): string => (level <= LAST_RED && levelColour(Number(level))?.[1]) || FontColor.WHITE;

/** A class level in a word, with its steps: 金, 金+1 and so on. */
export function getColorTipsByLv(level: number): string {
  const [first, , word] = levelColour(Number(level)) ?? [0, '', ''];
  return word && level > first ? `${word}+${level - first}` : word;
}

/** Most gnosis in each band of chance, by skill level from 1; 0 for a band that a level doesn't have. */
const gnosisBands = [
  [0, 0, 10, 30, 50],
  [0, 0, 20, 50, 100],
  [0, 20, 50, 80, 150],
  [0, 30, 60, 100, 200],
  [0, 50, 100, 150, 300],
  [0, 70, 140, 200, 400],
  [50, 100, 170, 300, 550],
  [70, 150, 250, 400, 750],
  [100, 180, 320, 500, 900],
  [135, 240, 425, 665, 1200],
];

/** How likely a skill is to rise, from 0 (hardly) to 4 (almost certainly); null beyond that. */
export function setTipColorVal(level: number, gnosis: number): number | null {
  const band = gnosisBands[level - 1]?.findIndex((most) => most > 0 && gnosis <= most) ?? -1;
  return band < 0 ? null : band;
}

// Texts

const digits = ['', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten'];

/** 1 to 99 in Chinese numerals. */
export function getchnNumFromNum(number: number | string): string {
  const [tens, ones] = [Math.floor(Number(number) / 10), Number(number) % 10];
  const word = (digit: number) => (digit ? getTips(digits[digit]) : '');
  return (tens > 1 ? word(tens) : '') + (tens ? word(10) : '') + word(ones);
}

/** Cuts a text that is too long for its label; the sign of omission takes the last place. */
export function getNeedLengthSliceStr(text: string, length: number): string {
  const letters = [...text];
  return letters.length > length ? `${letters.slice(0, length - 1).join('')}…` : text;
}

// Pictures of materials that stand for any general: four for each quality from the third, the first for any element.
const FIRST_MATERIAL = 196;
const LAST_MATERIAL = 207;

interface GeneralMaterial {
  /** Shows the corner sign of a keepsake. */
  isXinWu: boolean;
  /** Quality above the third. */
  colorNo: number;
  /** 0 for any element, else 4 - element. */
  attrType: number;
}

export function calculGeneralchipData(url: number | string): GeneralMaterial | null {
  const number = Number(url);
  if (!(number >= FIRST_MATERIAL && number <= LAST_MATERIAL)) return null;
  const place = number - FIRST_MATERIAL;
  return { isXinWu: true, colorNo: Math.floor(place / 4), attrType: place % 4 };
}
