/*
 * Leaves the building to placeFrame, with two names and a 96 by 96 size.
 */
import { placeFrame } from './placelight';

export default () => placeFrame('xiaokuang', ['xiaokuang_1', 'xiaokuang_2'], 96, 96);
