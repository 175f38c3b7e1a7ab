/*
 * Builds the gold piece glow through the shared pieceGlow, with 2.
 */
import { pieceGlow } from '../../equip/pieceglow';

export default () => pieceGlow('gold', 2);
