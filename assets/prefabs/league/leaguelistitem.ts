/*
 * Builds one row of the league list: lamp, name, level, members, declaration and an apply button
 * over a row picture. The parts go to leaguelistitem together with the twelve lamp pictures, so
 * the lamp can change without a new row.
 */
import { emblem } from '../../../src/art/emblem';
import { rowPicture } from '../../../src/art/kit';
import { button, group, image, label } from '../../../src/kit';
import { leaguelistitem } from '../../../src/league/leaguelistitem';

const ROW = { width: 950, height: 65 };
const LEFT = { align: 'left', anchor: [0, 0.5] } as const;

/** Every league burns a lamp of its own colour. */
const LAMPS = 12;

export default () => {
  // Pictures are counted from 1 but the array from 0: lamps[0] is lantern_1 and lamps[11] is
  // lantern_12.
  const lamps = Array.from({ length: LAMPS }, (_, i) => emblem(`lantern_${i + 1}`));
  const lamp = image(lamps[0], { name: 'lamp', x: -438, width: 50, height: 50 });
  const lblName = label({ ...LEFT, name: 'lblName', type: 'heading', size: 22, width: 190, x: -404, y: 0 });
  const lblLevel = label({ name: 'lblLevel', type: 'number', size: 19, width: 80, x: -168 });
  const lblMembers = label({ name: 'lblMembers', type: 'number', size: 18, width: 130, x: -56 });
  // Anchored at its left edge, the text runs from x 24 to 344, just short of the button, which
  // begins at 345.
  const lblDeclaration = label({
    ...LEFT,
    name: 'lblDeclaration',
    type: 'note',
    size: 18,
    width: 320,
    lines: 2,
    height: 54,
    x: 24,
    style: { joins: true },
  });
  const btn = button('btn', { kind: 'jade', tip: 'apply', width: 118, height: 52, x: 404 });
  return group(
    { name: 'leaguelistitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), { name: 'bg', ...ROW }),
    lamp,
    lblName,
    lblLevel,
    lblMembers,
    lblDeclaration,
    btn,
  ).with(leaguelistitem, { lamp, lamps, lblName, lblLevel, lblMembers, lblDeclaration, btn });
};
