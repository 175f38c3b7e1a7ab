import { airOver } from './lamptombair';

/** Leaves over the growing ones. */
export default () => airOver('leaguebgani02', 'leaves');
