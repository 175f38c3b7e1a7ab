/*
 * Builds an opened envelope with an award cell, a value and a button to receive it. The node takes
 * its size from ENVELOPE, and the redpacket component gets the cell and the value label to fill.
 */
import { ENVELOPE, envelope } from '../../../src/art/tournament/papers';
import { itemCell } from '../../../src/common/cells';
import { redpacket } from '../../../src/contests/tournament/redpacket';
import { button, group, image, label } from '../../../src/kit';

export default () => {
  const award = itemCell({ size: 120, y: 78 });
  const label_Value = label({ name: 'label_Value', type: 'title', size: 46, y: -46, width: 280 });
  return group(
    { name: 'redpacket', ...ENVELOPE },
    image(envelope(), { name: 'bg' }),
    award,
    label_Value,
    button('button_Receive', { kind: 'gold', tip: 'getlab', width: 190, height: 62, size: 26, y: -150 }),
  ).with(redpacket, { award, label_Value });
};
