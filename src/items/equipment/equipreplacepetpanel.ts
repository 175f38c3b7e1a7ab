import { getItemCF } from '../../data/configdata';
import { PET_HEAD_TYPE } from '../../data/constants';
import { getOwnPet } from '../../data/datamanager';
import { userEvent } from '../../data/userevent';
import type { ClickEvent } from '../../engine';
import type { PetHeadData, PetInfo } from '../../generals/pethead';
import type { TGeneralDb } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { sortfunction } from '../sortfunction';

/** The whole company: whoever is tapped is dressed next. */
export class equipreplacepetpanel extends panelbase {
  override bHideClickOut = true;
  listview!: listview;
  private callback: ((general: number) => void) | null = null;

  override onLoad(): void {
    super.onLoad();
    this.node.listen(userEvent.clicklineuphead, ({ data }: { data: PetInfo | null }) => {
      const general = Number(data?.igeneralinsid ?? data?.petid) || 0;
      if (!general) return;
      this.callback?.(general);
      this.hide();
    });
  }
  override show(father: PanelOwner | null, callback: (general: number) => void): void {
    super.show(father, true, true);
    this.setCallBack(callback);
    const withRow = (general: TGeneralDb) => ({ general, ...general, itemCF: getItemCF(general.iid) });
    const ordered = Object.values(getOwnPet() ?? {})
      .map(withRow)
      .sort((a, b) => sortfunction.generalDefaultSortDec(a as object, b as object));
    const entries = ordered.map(
      ({ general }): PetHeadData => ({
        type: PET_HEAD_TYPE.PET_LIST,
        petid: general.igeneralinsid,
        ispiece: false,
        data: general,
        isEmpty: false,
        isenable: true,
      }),
    );
    this.listview.show(entries, { at: 0 });
  }
  setCallBack(callback: (general: number) => void): void {
    this.callback = callback;
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'btnclose') this.hide();
  }
}
