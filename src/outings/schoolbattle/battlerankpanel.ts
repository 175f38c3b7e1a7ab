/*
 * Shows the ladder held in the user data, from its top on each opening; whoever opens it must have
 * fetched that first, or the list is empty.
 */
import { getUserDb } from '../../data/userdata';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';

/** The first hundred of the ladder. */
export class battlerankpanel extends panelbase {
  list!: listview;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.list.show(getUserDb('schoolbattleranklist') ?? [], { at: 0 });
  }
}
