/*
 * Frame and sparks for a square place, 104 each way.
 */
import { placeFrame } from './placelight';

export default () => placeFrame('dakuang', ['dakuang_1', 'dakuang_2'], 104, 104);
