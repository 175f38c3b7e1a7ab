/*
 * Builds the forge light with the caption 升星 in pale yellow.
 */
import { forgeLight } from './equipupgrade';

export default () => forgeLight('rise_star', '升星', '#FFE48A');
