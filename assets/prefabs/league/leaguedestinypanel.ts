/*
 * Builds the panel of a prize bowl with twelve slots standing on an ellipse around it, a luck bar
 * and an open button. A slot yields a cell, a light and the node that holds them. The nodes go
 * into the panel, while the cells and lights go to leaguedestinypanel in ring order, so an index
 * there names a place on the ring.
 */
import { emblem } from '../../../src/art/emblem';
import { signMedal } from '../../../src/art/kit';
import { lotusRaft, pondCard } from '../../../src/art/leaguecards';
import { halo } from '../../../src/art/shell';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label, paperPanel, pictureButton, valueBar } from '../../../src/kit';
import { leaguedestinypanel } from '../../../src/league/leaguedestinypanel';

const SIZE = [860, 560] as const;
const SLOTS = 12;
const RING = { width: 318, height: 150, y: 38 };

/** Prizes stand around the bowl, the first one above it. */
function slot(i: number) {
  // Starting at a quarter turn and subtracting makes the ring run clockwise: slot 0 is at (0,
  // 188), slot 3 at (318, 38) and slot 6 at (0, -112).
  const angle = Math.PI / 2 - (i * 2 * Math.PI) / SLOTS;
  const [x, y] = [RING.width * Math.cos(angle), RING.y + RING.height * Math.sin(angle)];
  // The light starts inactive and is added before the cell, so it glows behind the prize once it
  // is switched on.
  const light = image(halo(), { name: 'selectbg', width: 130, height: 130, active: false }).node;
  const cell = itemCell({ name: `item_${i}`, size: 70 });
  return { cell, light, node: group({ name: `slot_${i}`, x, y }, image(lotusRaft(), { y: -24 }), light, cell) };
}

export default () => {
  const slots = Array.from({ length: SLOTS }, (_, i) => slot(i));
  const luckBar = valueBar('gold', { name: 'luckBar', width: 240, height: 18, x: -250, y: -224 });
  const lblLuck = label({ name: 'lblLuck', type: 'number', size: 18, width: 200, x: -250, y: -200 });
  const btnopen = button('btnopen', { kind: 'gold', width: 190, height: 60, x: 0, y: -214 });
  return paperPanel(
    'leaguedestinypanel',
    { size: SIZE, title: '百味碗', valance: 'lantern' },
    image(pondCard(808, 420), { y: RING.y - 4 }),
    image(halo(), { y: RING.y, width: 320, height: 320, opacity: 170 }),
    image(emblem('cup_5'), { y: RING.y, width: 150, height: 150 }),
    ...slots.map(({ node }) => node),
    luckBar,
    lblLuck,
    label({ type: 'note', size: 17, tip: 'moreluckmorechance', width: 250, lines: 2, height: 50, x: 256, y: -214 }),
    btnopen,
    pictureButton('btnHelp', signMedal('help', 46), { x: 8 - SIZE[0] / 2, y: SIZE[1] / 2 - 8 }),
  ).with(leaguedestinypanel, { slots: slots.map(({ cell, light }) => ({ cell, light })), luckBar, lblLuck, btnopen });
};
