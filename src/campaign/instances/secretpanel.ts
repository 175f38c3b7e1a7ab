/*
 * Lays out the cards that lead to the Luban trials. Loading writes the title labels and hands each
 * card its number and the panel's callback; a tapped card reports that number, from which the
 * trial to open is worked out.
 */
import { getTips } from '../../data/configdata';
import type { ClickEvent, Label } from '../../engine';
import { INSTANCE_LUBAN_A } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { secretitem } from './secretitem';

/** Letters of the title, each on a lantern of its own. */
const TITLE = ['lu', 'ban', 'mi', 'jing'];

/** The four secret territories side by side. */
export class secretpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  lblLuBanSecurityTerritory!: readonly Label[];
  cards!: readonly secretitem[];

  override onLoad(): void {
    super.onLoad();
    for (const [i, label] of this.lblLuBanSecurityTerritory.entries()) label.text = getTips(`lubansecretterritory_${TITLE[i]}`);
    for (const [i, card] of this.cards.entries()) {
      card.setData(i + 1);
      card.setCallBack(this, this.clickCallBack);
    }
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
  }
  private clickCallBack(idx: number): void {
    // Cards count from 1, so card 1 opens INSTANCE_LUBAN_A itself and card 4 the value 3 above it;
    // the cards must stand in the order of those values.
    void commpanelmanager.showSiteCityPanel(this.father, INSTANCE_LUBAN_A + idx - 1);
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide();
  }
}
