import { airOver } from './lamptombair';

/** Embers over the burning lamps. */
export default () => airOver('leaguebgani01', 'embers');
