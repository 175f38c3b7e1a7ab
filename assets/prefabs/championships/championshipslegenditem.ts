import { fogBank, playbill } from '../../../src/art/championships/legends';
import { emblem } from '../../../src/art/emblem';
import { playerHead } from '../../../src/common/cells';
import { championshipslegenditem } from '../../../src/contests/championships/championshipslegenditem';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { button, group, image, label, window } from '../../../src/kit';

/** With the space between two, cards are 331 apart. */
export const CARD = { width: 321, height: 184, gap: 10 };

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
  const left = { anchor: [0, 0.5], align: 'left', x: -52 } as const;
  const bg = image(playbill(CARD.width, CARD.height), { name: 'bg', ...CARD });
  const head = playerHead({ size: 84, x: -104, y: 14 });
  const lblPlace = label({ ...left, name: 'lblPlace', type: 'title', size: 32, y: 60, width: 190 });
  const lblName = label({ ...left, name: 'lblName', type: 'board', size: 22, y: 22, width: 198 });
  const lblPower = label({ ...left, name: 'lblPower', type: 'number', size: 21, color: '#FFE9B0', x: -16, y: -10, width: 150 });
  const costicon = image(null, { name: 'costicon', x: -22, width: 38, height: 38 });
  const lblItemCost = label({ name: 'lblItemCost', type: 'number', size: 22, color: '#FFE9B0', outline: true, x: 12 });
  const cost = group({ name: 'cost', x: -96, y: -56 }, costicon, lblItemCost);
  const challengebtn = button('challengebtn', { tip: 'challenge_', width: 150, height: 54, size: 24, x: 52, y: -56 });
  const bank = (name: string, y: number) => image(fogBank(name === 'near', CARD.width + 90, 130), { name, y });
  const fog = window(
    { name: 'fog', width: CARD.width - 14, height: CARD.height - 16, y: 3, active: false },
    bank('far', 34),
    bank('near', -34),
  );
  const player = fog.addComponent(ClipPlayer);
  Object.assign(player, { clips: [drift], first: 'fog' });
  return group(
    { name: 'championshipslegenditem', ...CARD },
    ...[bg, head, lblPlace, lblName, image(emblem('sword'), { x: -38, y: -10, width: 28, height: 28 }), lblPower],
    ...[cost, challengebtn, fog],
  ).with(championshipslegenditem, {
    ...{ bg, head, lblPlace, lblName, lblPower, fog, challengebtn, cost, costicon, lblItemCost },
  });
};
