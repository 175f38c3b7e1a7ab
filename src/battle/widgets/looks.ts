import { FONT_BRUSH, INK } from '../../art/brush';
import { changeWord } from '../../art/fight';
import { type Node, stage } from '../../engine';
import { add, column, group, image, label, type Part, row } from '../../kit';
import { buffattlab } from './buffattlab';
import { hpnumber } from './hpnumber';
import { incdeceffctrl } from './incdeceffctrl';

interface NumberLook {
  size: number;
  fill: readonly [string, string];
  edge: string;
  laneOffset: number;
}

/** Digits stand a little above their node, so that they never touch a name that comes with them. */
const DIGITS_Y = 4;

export function floatingNumber(name: string, { size, fill, edge, laneOffset }: NumberLook, ...more: Part[]): Node {
  const lab = label({
    name: 'lab',
    text: '0',
    y: DIGITS_Y,
    size,
    style: {
      font: FONT_BRUSH,
      gradient: fill,
      outline: { color: edge, width: Math.round(size / 9) },
      shadow: { color: '#3A0A04', x: 0, y: 2, blur: 8 },
    },
  });
  add(lab, ...more);
  return group({ name, height: size }, lab).with(hpnumber, { lab, laneOffset, digitsY: DIGITS_Y });
}

/** "攻击 25%" in green or red; battles show it twice as large. */
export function changeBanner(name: string, isinc: boolean): Node {
  const word = changeWord(isinc ? 'inc2' : 'dec2');
  const letters = {
    size: 23,
    color: isinc ? '#C9F7BE' : '#FFD2C0',
    style: { font: FONT_BRUSH, outline: { color: isinc ? '#0E3426' : '#5A120A', width: 2.5 } },
  };
  const incdectxt = image(word, { name: 'incdectxt', width: word.width / 2, height: word.height / 2 });
  const valuelab = label({ name: 'valuelab', text: '0', ...letters });
  const pericon = label({ name: 'pericon', text: '%', ...letters }).node;
  return group({ name }, row({ name: 'line', gap: 1 }, incdectxt, valuelab, pericon)).with(incdeceffctrl, {
    incdectxt,
    valuelab,
    pericon,
    isinc,
  });
}

const THIN = { outline: { color: INK, width: 2 } };

/** What every icon in a row beside a side's bars is made of: the icon, rounds at its corner, changes beneath. */
export function buffParts(side: number) {
  const bufficon = image(null, { name: 'bufficon', width: side, height: side });
  const turnlab = label({ name: 'turnlab', type: 'number', size: 17, color: '#FFF6DC', x: 14, y: -11, style: THIN });
  const attnode = column({ name: 'attnode', y: -side / 2 - 2, width: 40, anchor: [0.5, 1], gap: -3 });
  // Icons stand further apart on phones.
  const size = stage.isSmall ? 21 : 17;
  const attlabPrefab = () => label({ name: 'attlab', type: 'number', size, style: THIN }).node.with(buffattlab);
  return { bufficon, turnlab, attnode, attlabPrefab };
}
