/*
 * Turning rays, 240 across, for a smaller place.
 */
import { placeRays } from './placelight';

export default () => placeRays('dakuang_back', ['dakuang_back_1', 'dakuang_back_2'], 240);
