import { NotifyType_Item } from '../../src/proto';
import type { Player } from './player';

/** What a draw has brought. */
interface Outcome {
  cell: number;
  awards: readonly (readonly [id: number, count: number, target: number])[];
}
const outcomes = (player: Player) => player.notes<Record<string, Outcome>>('outcomes', {});

/**
 * Remembers what the current command has awarded, for a player whose connection breaks before he hears of it: he asks for
 * no draws at all, and `tellAgain` answers. `cell` is whatever his screen needs to show it.
 */
export function keepOutcome(player: Player, draw: string, cell = 0): number {
  const awards = player.awards.map(({ iawardid, iawardnums, itargetid }) => [iawardid, iawardnums, itargetid] as const);
  outcomes(player)[draw] = { cell, awards };
  return cell;
}

/** The last outcome once more, with all that has changed by it and by its price. */
export function tellAgain(player: Player, draw: string, ...prices: number[]) {
  const { cell, awards } = outcomes(player)[draw] ?? { cell: 0, awards: [] };
  for (const id of [...prices, ...awards.map(([id]) => id)]) player.changes.note(NotifyType_Item, id, player.count(id));
  for (const [, , target] of awards) if (player.login.mallgeneral[target]) player.touch('mallgeneral', target);
  return { cell, vawardlist: awards.map(([iawardid, iawardnums, itargetid]) => ({ iawardid, iawardnums, itargetid })) };
}
