import { cornerFlag } from '../../../src/art/cells';
import { add, image, label } from '../../../src/kit';

/** The little flag with the discount. */
export default () =>
  add(
    image(cornerFlag(60, 26), { name: 'itemdiscountnode' }),
    label({ name: 'discountlab', type: 'board', size: 15, color: '#FFF0C8', width: 44, height: 22, x: -4, y: 1 }),
  ).node;
