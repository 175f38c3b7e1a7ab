/*
 * Passes its name and the numbers 4 and 9 to puzzlehouse.
 */
import { puzzlehouse } from '../../../src/campaign/games/puzzlehouse';

export default () => puzzlehouse('minigame_mysterybox', 4, 9);
