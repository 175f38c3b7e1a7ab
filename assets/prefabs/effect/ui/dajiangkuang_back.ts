/*
 * Turning rays, 460 across, for a large place.
 */
import { placeRays } from './placelight';

export default () => placeRays('dajiangkuang_back', ['dakuang_back_1', 'dajiangkuang_back_2'], 460);
