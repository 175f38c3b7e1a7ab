/*
 * Builds the forge light with the caption 升级 in golden yellow.
 */
import { forgeLight } from './equipupgrade';

export default () => forgeLight('upgrade', '升级', '#FFD05A');
