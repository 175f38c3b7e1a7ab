/*
 * Makes one image node that shows the middle rank star, without any component.
 */
import { rankStar } from '../../../src/art/cells';
import { image } from '../../../src/kit';

export default () => image(rankStar('middle'), { name: 'middlestar' }).node;
