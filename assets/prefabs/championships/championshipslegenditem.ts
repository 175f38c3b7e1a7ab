/*
 * Builds a legend's box: playbill, head, place, name and power, the cost beside the challenge
 * button, and a fog that can cover the lot. The fog comes last among the children, so it lies over
 * the button too. It starts hidden, with a looping clip ready that moves its two banks against
 * each other.
 */
import { fogBank, playbill } from '../../../src/art/championships/legends';
import { emblem } from '../../../src/art/emblem';
import { playerHead } from '../../../src/common/cells';
import { championshipslegenditem } from '../../../src/contests/championships/championshipslegenditem';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { button, group, image, label, window } from '../../../src/kit';

/** With the space between two, boxes are 331 apart. Of the one above the player's only the lower part is in sight at first. */
export const CARD = { width: 520, height: 321, gap: 10 };

/**
 * Both tracks end on the value they began with, near at -26 and far at 30, so the loop closes
 * without a jump. `path` finds a bank by node name: renaming `near` or `far` below would leave its
 * track without a target.
 */
const drift: Clip = {
  name: 'fog',
  seconds: 9,
  loop: true,
  tracks: [
    {
      path: 'near',
      property: 'x',
      keys: [
        [0, -26],
        [4.5, 26, 'inout'],
        [9, -26, 'inout'],
      ],
    },
    {
      path: 'far',
      property: 'x',
      keys: [
        [0, 30],
        [4.5, -30, 'inout'],
        [9, 30, 'inout'],
      ],
    },
  ],
};

export default () => {
  const left = { anchor: [0, 0.5], align: 'left', x: -70 } as const;
  const bg = image(playbill(CARD.width, CARD.height), { name: 'bg', ...CARD });
  const head = playerHead({ size: 128, x: -164, y: -8 });
  const lblPlace = label({ ...left, name: 'lblPlace', type: 'title', size: 44, y: 88, width: 300 });
  const lblName = label({ ...left, name: 'lblName', type: 'board', size: 27, y: 8, width: 310 });
  // `x` after the spread replaces the shared -70, making room for the sword at -54.
  const lblPower = label({ ...left, name: 'lblPower', type: 'number', size: 26, color: '#FFE9B0', x: -28, y: -34, width: 220 });
  const costicon = image(null, { name: 'costicon', x: -22, width: 38, height: 38 });
  const lblItemCost = label({ name: 'lblItemCost', type: 'number', size: 22, color: '#FFE9B0', outline: true, x: 12 });
  const cost = group({ name: 'cost', x: -34, y: -100 }, costicon, lblItemCost);
  const challengebtn = button('challengebtn', { tip: 'challenge_', width: 196, height: 68, size: 28, x: 124, y: -100 });
  // Banks are 610 wide in a window of 506, 52 more on each side. The widest swing is 30, so their
  // ends stay out of sight; a longer swing needs wider banks.
  const bank = (name: string, y: number) => image(fogBank(name === 'near', CARD.width + 90, 210), { name, y });
  const fog = window(
    { name: 'fog', width: CARD.width - 14, height: CARD.height - 16, y: 3, active: false },
    bank('far', 62),
    bank('near', -62),
  );
  const player = fog.addComponent(ClipPlayer);
  // `first` must equal the clip's `name`, here written out as `fog`.
  Object.assign(player, { clips: [drift], first: 'fog' });
  return group(
    { name: 'championshipslegenditem', ...CARD },
    ...[bg, head, lblPlace, lblName, image(emblem('sword'), { x: -54, y: -34, width: 34, height: 34 }), lblPower],
    ...[cost, challengebtn, fog],
  ).with(championshipslegenditem, {
    ...{ bg, head, lblPlace, lblName, lblPower, fog, challengebtn, cost, costicon, lblItemCost },
  });
};
