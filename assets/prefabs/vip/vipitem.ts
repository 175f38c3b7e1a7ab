/*
 * A bare badge picture, starting at 0, that carries the vipitem component.
 */
import { vipBadge } from '../../../src/art/honours';
import { image } from '../../../src/kit';
import { vipitem } from '../../../src/offers/payments/vipitem';

export default () => image(vipBadge(0), { name: 'vipitem' }).node.with(vipitem);
