import { getTips } from '../data/configdata';
import {
  GENERAL_LOCK_CAVE_SPRING_DEFEND,
  GENERAL_LOCK_NIGTH_PEAK,
  GENERAL_LOCK_OP,
  GENERAL_LOCK_PK_TOURNAMENT,
  GENERAL_LOCK_SECT,
  GENERAL_LOCK_SEND_SECT,
} from '../proto';

/** What keeps a general, in the order in which the player is told. */
const LOCKS = [
  GENERAL_LOCK_OP,
  GENERAL_LOCK_SEND_SECT,
  GENERAL_LOCK_PK_TOURNAMENT,
  GENERAL_LOCK_SECT,
  GENERAL_LOCK_CAVE_SPRING_DEFEND,
  GENERAL_LOCK_NIGTH_PEAK,
];

/** Why a general with these lock flags can't leave; empty when he can. */
export const reasonsToStay = (flags: number): string =>
  LOCKS.flatMap((lock, i) => (flags & lock ? [getTips(`teamonlinetip${i}`)] : [])).join(',');
