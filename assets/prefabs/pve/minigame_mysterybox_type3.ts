/*
 * Passes its name and the numbers 3 and 5 to puzzlehouse.
 */
import { puzzlehouse } from '../../../src/campaign/games/puzzlehouse';

export default () => puzzlehouse('minigame_mysterybox_type3', 3, 5);
