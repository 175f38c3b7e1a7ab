import { CHOOSE_PET_PANEL_TYPE } from '../../data/constants';
import { type BusEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Button, Component } from '../../engine';
import { GENERAL_CLASS_UP_NEED_ALL_GENERAL } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';

const HELP = 18;
/** Anybody of this quality and above. */
const query = {
  attribute: 0,
  quality: Number.NaN,
  qualitymin: 13,
  qualitymax: 999,
  classlv: 0,
  career: 0,
  allorchipsign: GENERAL_CLASS_UP_NEED_ALL_GENERAL,
  neednum: 1,
  index: 1,
  petid: 0,
  needpetid: 0,
  paneltype: CHOOSE_PET_PANEL_TYPE.PANEL_TYPE_8CONVERT,
  othercostpetlist: [],
} as const;

/** A page of activities: a general of eight stars for the soul of another one. The exchange itself is not open yet. */
export class starconvertmodule extends Component {
  btncancel!: Button;

  override onLoad(): void {
    this.btncancel.interactable = false;
    registeNotificationCenter(userEvent.upgradechoosepet, ({ data }: BusEvent) => this.setConvertPetItem(data), this);
  }
  show(): void {}
  updateView(): void {}
  hide(): void {}
  /** Waits for the exchange. */
  setConvertPetItem(_choice: unknown): void {}

  readonly taps: Taps = {
    btn1: () => void commpanelmanager.showUpgradeChoosePetPanel(getCurrentSceneScript(), query),
    btn2: () => showToast('请先选中材料刺客'),
    btnHelp: () => void commpanelmanager.showHelpPanel(getCurrentSceneScript(), HELP),
  };
}
