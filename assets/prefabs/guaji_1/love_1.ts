import { emblem } from '../../../src/art/emblem';
import { overhead } from './tanhao';

/** Somebody pleasant is on the way. */
export default () => overhead('love_1', emblem('heart'), [44, 44]);
