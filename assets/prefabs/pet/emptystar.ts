/*
 * Builds a single unlit star, 20 in size, as a bare node.
 */
import { starPicture } from '../../../src/art/kit';
import { image } from '../../../src/kit';

export default () => image(starPicture(false, 20), { name: 'emptystar' }).node;
