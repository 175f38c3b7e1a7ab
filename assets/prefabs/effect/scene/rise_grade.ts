/*
 * Builds the forge light with the caption 升品 in orange.
 */
import { forgeLight } from './equipupgrade';

export default () => forgeLight('rise_grade', '升品', '#FF9A5A');
