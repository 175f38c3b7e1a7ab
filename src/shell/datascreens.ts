import { figures } from '../data/mirror/figures';
import { screens } from '../data/mirror/screens';
import { uploadPlayInfo } from './charge';
import { commonprefabmanager } from './commonprefabmanager';
import { commpanelmanager } from './commpanelmanager';
import { getSceneSkipIsOpen } from './gates';
import { getCurrentSceneScript } from './navigation';
import { resmanager } from './resmanager';
import { showErrorToast } from './toasts';

/** The screens' answers to the player's data. */
Object.assign(screens, {
  showToast: (text) => showErrorToast(text),
  showItemNotEnough: (itemId) => commpanelmanager.showCommonItemNotEnoughPanel(getCurrentSceneScript(), itemId),
  isFeatureOpen: (skipId) => getSceneSkipIsOpen(skipId, false),
  createItemCell: () => resmanager.instantiate('item', 0),
  refreshItemLabels: () => commonprefabmanager.refreshAllItemLabels(),
  refreshEnergyLabels: () => commonprefabmanager.energyLabel?.setEnergy(),
  uploadPlayInfo: (kind) => uploadPlayInfo(kind),
} satisfies Partial<typeof screens>);

Object.assign(figures, {
  createGeneral: () => resmanager.instantiate('pet', 0),
  createBeauty: () => resmanager.instantiate('beauty', 0),
} satisfies typeof figures);
