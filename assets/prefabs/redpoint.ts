/*
 * Gives the kit's red dot a prefab builder of its own.
 */
import { redDot } from '../../src/kit';

export default () => redDot();
