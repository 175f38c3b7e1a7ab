/*
 * Lets one row of a list be chosen by a tap. `showChoices` wraps each row in a `Choice` with a
 * flag and one shared `choose`; an entry keeps the choice it was given last and passes its index
 * back through it. The flags live in the choices, not in the entries, so an entry can be given
 * another row at any time.
 */
import { Component, type Node, type TouchEvent } from '../../engine';
import { answerTap } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';

interface Choice<Row = Readonly<Record<string, string>>> {
  readonly row: Row;
  isSelect: boolean;
  readonly choose: (index: number) => void;
}

/** An entry that can be chosen; it is lit while it is. */
export abstract class choiceitem<Row> extends Component {
  index = 0;
  effect!: Node;
  private choice: Choice<Row> | null = null;

  override onLoad(): void {
    this.node.listen('touchend', (touch: TouchEvent) => {
      answerTap({ touch });
      this.choose();
    });
  }
  protected choose(): void {
    this.choice?.choose(this.index);
  }
  updateItem(index: number, choice: Choice<Row>): void {
    this.index = index;
    this.choice = choice;
    // The light is set anew on each update, since the entry may have shown another row before.
    this.effect.active = choice.isSelect;
    this.setData(choice.row);
  }
  abstract setData(row: Row): void;
}

/** Shows rows of which one is always chosen, at first the first one. */
export function showChoices<Row>(list: listview, rows: readonly Row[], onChosen: (row: Row) => void): void {
  const choose = (index: number) => {
    // A tap on the chosen row neither refreshes the list nor calls `onChosen` again.
    if (choices[index].isSelect) return;
    // Clears the old choice and sets the new one in one pass; the refresh has to follow it.
    for (const [i, choice] of choices.entries()) choice.isSelect = i === index;
    list.refreshList();
    onChosen(rows[index]);
  };
  const choices = rows.map((row, i): Choice<Row> => ({ row, isSelect: i === 0, choose }));
  list.show(choices, { at: 0 });
  // The first row is reported without a tap, after the list is filled; without rows nothing is
  // reported.
  if (rows.length) onChosen(rows[0]);
}
