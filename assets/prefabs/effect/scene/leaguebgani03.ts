import { airOver } from './lamptombair';

/** Spray over those that have sunk. */
export default () => airOver('leaguebgani03', 'spray');
