/*
 * Passes its name and the numbers 2 and 4 to puzzlehouse.
 */
import { puzzlehouse } from '../../../src/campaign/games/puzzlehouse';

export default () => puzzlehouse('minigame_mysterybox_type2', 2, 4);
