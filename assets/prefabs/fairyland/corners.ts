/*
 * Makes two picture buttons and a purse holder, each pinned to an upper corner, and returns them
 * without a parent for the caller to add.
 */
import { signMedal } from '../../../src/art/kit';
import { group, pictureButton, pin } from '../../../src/kit';

/** Back and help at the left, the purse at the right. */
export function corners() {
  const ways = (['backbtn', 'helpbtn'] as const).map((name, i) => {
    const { node } = pictureButton(name, signMedal(i ? 'help' : 'left', i ? 58 : 64, i ? 'gold' : 'wood'), {
      width: 74,
      height: 74,
    });
    // Back sits at 14 and help at 92, which leaves 4 between buttons 74 wide.
    pin(node, { left: 14 + i * 78, top: 8 });
    return node;
  });
  const costnode = group({ name: 'costnode', width: 184, height: 46 });
  pin(costnode, { right: 18, top: 18 });
  return { ways, costnode };
}
