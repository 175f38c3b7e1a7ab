/*
 * Frame and sparks for a wide place, 204 by 134.
 */
import { placeFrame } from './placelight';

export default () => placeFrame('dajiangkuang', ['dajiangkuang_1', 'dajiangkuang_back_1'], 204, 134);
