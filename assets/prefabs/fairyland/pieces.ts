import { emblem } from '../../../src/art/emblem';
import { houseSize } from '../../../src/art/fairyland/houses';
import { isleView } from '../../../src/art/fairyland/scenery';
import { currencyBar } from '../../../src/art/kit';
import type { Label, Sprite } from '../../../src/engine';
import { add, group, image, label, type Place } from '../../../src/kit';

/** A price on a dark pill, with the picture of what it is paid in. */
export function pricePill(item: number, { width = 150, ...place }: Place = {}): { node: ReturnType<typeof group>; value: Label } {
  const value = label({ name: 'value', type: 'number', color: '#FFF0CC', size: 21, x: 12, width: width - 52, height: 36 });
  const icon = image(emblem(String(item)), { name: 'icon', x: -width / 2 + 14, width: 44, height: 44 });
  const node = group({ ...place, width, height: 44 }, add(image(currencyBar(width, 36), { width, height: 36 }), icon, value));
  return { node, value };
}

/** The share of a view at which the isle lies on the sea. */
const GROUND = 0.755;

/** A house on its flower; the picture itself comes later. */
export function houseOnIsle(
  width: number,
  height: number,
  scale: number,
  isMain = false,
): { node: ReturnType<typeof group>; house: Sprite } {
  const size = houseSize(isMain);
  const house = image(null, {
    name: 'buildsprite',
    anchor: [0.5, size.foot / size.height],
    y: height * (0.5 - GROUND) - 8,
    width: size.width,
    height: size.height,
    scale,
  });
  return { node: group({ name: 'isle', width, height }, image(isleView(width, height)), house), house };
}
