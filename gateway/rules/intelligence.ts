import { NotifyType_RedDot, RED_DOT_ALREADY_LOOK, RED_DOT_NO_LOOK, RED_DOT_TYPE_GEN, TASK_TYPE_GEN } from '../../src/proto';
import { fail } from '../commands';
import { Deed, did } from '../player/deeds';
import type { Player } from '../player/player';
import { taskKinds } from '../player/tasks';
import { num, type Row } from '../store/tables';

/** The first group of letters. Each source has two: ordinary letters and, right after them, secret ones. */
const FIRST_GROUP = 10_001;
/** Sources of the schools and the states count through; the three others are each alone in their grade. */
const ALONE: Readonly<Record<number, number>> = { 3: 15, 4: 16, 5: 17 };

/** Letters that a player has had from the source a task asks for. */
function lettersFor(player: Player, { igrade, isongrade }: Row): number {
  const group = FIRST_GROUP + 2 * (ALONE[num(igrade)] ?? num(isongrade));
  const had = player.profile.stgentypedb?.mgendb ?? {};
  return [group, group + 1].reduce((sum, type) => sum + Object.keys(had[type]?.mgenevent ?? {}).length, 0);
}

taskKinds.set(TASK_TYPE_GEN, { count: lettersFor });

/** The player has opened a letter: "group:number:state". */
export function readLetter(player: Player, name: string): void {
  const [group = 0, number = 0] = name.split(':').map(Number);
  const letter = player.profile.stgentypedb?.mgendb[group]?.mgenevent[number] ?? fail('RET_INVALIDPARAM');
  if (letter.istatus === RED_DOT_NO_LOOK) did(player, Deed.letter);
  letter.istatus = RED_DOT_ALREADY_LOOK;
  player.changes.note(NotifyType_RedDot, RED_DOT_TYPE_GEN, `${group}:${number}:${RED_DOT_ALREADY_LOOK}`);
}
