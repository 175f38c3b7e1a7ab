/*
 * Fills the function tables `screens` and `figures` of the data layer with the shell's own
 * functions, so that data code can reach panels, labels and figures without importing the shell.
 * The assignments run when this module is loaded, so it has to be imported before data code calls
 * an entry. Flags such as `ChangeScene` are read at the call, not copied here.
 */
import { figures } from '../data/mirror/figures';
import { screens } from '../data/screens';
import { fetchFile } from '../engine';
import { commonprefabmanager } from './commonprefabmanager';
import { commpanelmanager } from './commpanelmanager';
import { getSceneSkipIsOpen } from './gates';
import { getCurrentSceneScript } from './navigation';
import { resmanager } from './resmanager';
import { shell } from './shell';
import { showToast } from './toasts';
import { hideWaiting, showWaiting, waiting } from './waiting';

/** The screens' answers to the player's data. */
Object.assign(screens, {
  showToast: (text) => showToast(text),
  showItemNotEnough: (itemId) => commpanelmanager.showCommonItemNotEnoughPanel(getCurrentSceneScript(), itemId),
  isFeatureOpen: (skipId) => getSceneSkipIsOpen(skipId, false),
  isChangingScene: () => shell.ChangeScene,
  showWaiting: () => showWaiting(),
  hideWaiting,
  countWaiting: () => waiting.WaitingIndex,
  refreshItemLabels: () => commonprefabmanager.refreshAllItemLabels(),
  refreshEnergyLabels: () => commonprefabmanager.energyLabel?.setEnergy(),
  // The reports module is fetched on demand, and a caller gets nothing to wait for.
  uploadPlayInfo: (kind) => void fetchFile(() => import('./reports')).then((reports) => reports.uploadPlayInfo(kind)),
} satisfies Partial<typeof screens>);

Object.assign(figures, {
  createGeneral: () => resmanager.instantiate('pet', 0),
  createBeauty: () => resmanager.instantiate('beauty', 0),
} satisfies typeof figures);
