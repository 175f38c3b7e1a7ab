import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import { getTips } from '../../data/configdata';
import { getGeneralDb } from '../../data/datamanager';
import { userEvent } from '../../data/userevent';
import type { Label, Node } from '../../engine';
import type { petlist } from '../../generals/petlist';
import { ATTR_CATEGORY_ALL, type TGeneralDb } from '../../proto';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { nightpeaklinetippanel } from './nightpeaklinetippanel';

/** Who of the generals fights tonight: one, and he stays until tomorrow. */
export class nightpeaklinepanel extends panelbase {
  generals!: petlist;
  nodePetHeadPos!: Node;
  head!: pvelinehead;
  powernum!: Label;
  private dayEndTime = 0;
  /** The chosen general's own number; 0 for nobody. */
  private chosen = 0;

  override onLoad(): void {
    super.onLoad();
    this.node.listen(
      userEvent.clicklineuphead,
      ({ data }: { data: TGeneralDb }) => this.chosen || this.choose(data.igeneralinsid),
    );
    this.head.setCallBack(this, () => this.choose(0));
  }
  /** `dayEndTime`: the second of the day at which tonight's fights end. `category`: whose element the season favours. */
  override show(father: PanelOwner | null, dayEndTime: number, category: number = ATTR_CATEGORY_ALL): void {
    super.show(father);
    this.dayEndTime = dayEndTime;
    this.generals.setAttTypeValue(category);
    this.generals.show();
    this.choose(0);
  }

  private choose(id: number): void {
    this.chosen = id;
    this.generals.setOnlineEffect(id);
    this.nodePetHeadPos.active = id > 0;
    if (id) {
      this.head.setData(id);
      this.head.hideProgress();
    }
    this.powernum.text = String(getGeneralDb(id)?.iscore ?? 0);
  }

  /** Of all, where the list is empty: the season may favour an element of which the player has nobody. */
  private chooseFirst(): void {
    const { generals } = this;
    if (!generals.getListCount()) {
      generals.setAttTypeValue(ATTR_CATEGORY_ALL);
      generals.show();
    }
    this.choose(generals.getGeneral(0)?.igeneralinsid ?? 0);
  }

  protected override readonly taps: Taps = {
    place: () => this.chosen || this.chooseFirst(),
    okbtn: () => this.confirm(),
  };
  private confirm(): void {
    const { father, chosen, dayEndTime } = this;
    if (!chosen) return showToast(getTips('lineempty'));
    void openPanel<nightpeaklinetippanel>(father, 'nightpeak/nightpeaklinetippanel', chosen, dayEndTime);
  }
}
