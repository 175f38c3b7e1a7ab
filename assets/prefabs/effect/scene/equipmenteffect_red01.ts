/*
 * Builds the red piece glow through the shared pieceGlow, with 1.
 */
import { pieceGlow } from '../../equip/pieceglow';

export default () => pieceGlow('red', 1);
