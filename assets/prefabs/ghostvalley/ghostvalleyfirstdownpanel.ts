/*
 * Sets three seats in a row and gives the panel component their seat components, in order from
 * first to third. The banners are not part of the seats but are placed over them separately.
 */
import { silkBanner as rankBanner } from '../../../src/art/ranking';
import { ghostvalleyfirstdownitem } from '../../../src/contests/ghostvalley/ghostvalleyfirstdownitem';
import { ghostvalleyfirstdownpanel } from '../../../src/contests/ghostvalley/ghostvalleyfirstdownpanel';
import { dialogPanel, image, row } from '../../../src/kit';
import buildSeat, { SEAT } from './ghostvalleyfirstdownitem';

const GAP = 18;

export default () => {
  const nodes = [0, 1, 2].map(buildSeat);
  // Banners follow the pitch of the seats, 190 + 18 = 208. Less 68 to reach the left corner,
  // places 1, 2 and 3 get x -276, -68 and 140.
  return dialogPanel(
    'ghostvalleyfirstdownpanel',
    { size: [700, 350], title: 'earliestclearance' },
    row({ name: 'nodeContent', gap: GAP, y: -18 }, ...nodes),
    ...[1, 2, 3].map((place) => image(rankBanner(place), { x: (place - 2) * (SEAT.width + GAP) - 68, y: 76, scale: 0.8 })),
  ).with(ghostvalleyfirstdownpanel, { seats: nodes.map((node) => node.getComponent(ghostvalleyfirstdownitem)!) });
};
