/*
 * Builds a grade badge with its name below, in any size. `gradeBadge` returns the component for
 * other prefabs to keep, the default export its node. The six badge pictures are made once and
 * shared.
 */
import { troupeBadge } from '../../../src/art/championships/troupes';
import { championshipsrankicon } from '../../../src/contests/championships/championshipsrankicon';
import { group, image, label, type Place } from '../../../src/kit';

const badges = [0, 1, 2, 3, 4, 5].map(troupeBadge);

/** The badge `size` wide with its name below, on paper unless `outline` sets it off from scenery. */
export function gradeBadge({ size = 92, outline = true, ...place }: Place & { size?: number; outline?: boolean } = {}) {
  // Keeps the first picture's proportions for whichever badge is shown later.
  const height = (size * badges[0].height) / badges[0].width;
  const icon = image(badges[0], { name: 'icon', width: size, height });
  const type = outline ? 'scenery' : 'heading';
  // The name grows with the badge but not below 19: a size of 74 would give 16.28 and gets 19,
  // while 150 gives 33.
  const lblName = label({ name: 'lblName', type, size: Math.max(19, size * 0.22), y: -height / 2 - 8, width: size + 26 });
  return group({ name: 'championshipsrankicon', width: size, height: height + 26, ...place }, icon, lblName)
    .with(championshipsrankicon, { icon, lblName, badges })
    .getComponent(championshipsrankicon)!;
}

export default () => gradeBadge().node;
