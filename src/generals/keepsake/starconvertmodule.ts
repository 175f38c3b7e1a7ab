import { CHOOSE_PET_PANEL_TYPE } from '../../data/constants';
import { type BusEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Button, type ClickEvent, Component, type Node } from '../../engine';
import { GENERAL_CLASS_UP_NEED_ALL_GENERAL } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { createItemIcon } from '../../shell/factories';
import { getCurrentSceneScript } from '../../shell/navigation';
import { showToast } from '../../shell/toasts';

const SOUL = 45;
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
  itemnode!: Node;

  override onLoad(): void {
    this.btncancel.interactable = false;
    const cell = createItemIcon(this.itemnode);
    cell.setBgVisible(true);
    cell.setItem(SOUL);
    registeNotificationCenter(userEvent.upgradechoosepet, ({ data }: BusEvent) => this.setConvertPetItem(data), this);
  }
  show(): void {}
  updateView(): void {}
  hide(): void {}
  /** Waits for the exchange. */
  setConvertPetItem(_choice: unknown): void {}

  onBtnClick({ target }: ClickEvent): void {
    const scene = getCurrentSceneScript();
    if (target.name === 'btn1') void commpanelmanager.showUpgradeChoosePetPanel(scene, query);
    if (target.name === 'btn2') showToast('请先选中材料刺客');
    if (target.name === 'btnHelp') void commpanelmanager.showHelpPanel(scene, HELP);
  }
}
