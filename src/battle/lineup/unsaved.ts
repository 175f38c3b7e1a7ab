import { getTips } from '../../data/configdata';
import { commpanelmanager } from '../../shell/commpanelmanager';
import type { PanelOwner } from '../../shell/panelbase';

/** Asks whoever leaves a line-up that he has changed what becomes of it. */
export function askToKeep(owner: PanelOwner | null, keep: () => void, drop: () => void): void {
  void commpanelmanager.showOkCancelPanel(owner, getTips('lineupunsaved'), keep, {
    okText: getTips('save_'),
    cancelText: getTips('dropchanges'),
    onClose: (declined) => void (declined && drop()),
  });
}
