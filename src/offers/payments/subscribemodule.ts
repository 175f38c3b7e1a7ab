import { GB_APPLE_SUBSCRIBEN } from '../../data/links';
import { type ClickEvent, Component, services } from '../../engine';
import { doCharge } from '../../shell/charge';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { ChargeModule } from './goodchargepanel';

/** Products by their buttons. */
const subscriptions: Readonly<Record<string, number>> = { btnBuyWeek: 43, btnBuyMonth: 44, btnBuySeason: 45 };

/** Jade for a week, a month or a season, for players of the app store. */
export class subscribemodule extends Component implements ChargeModule {
  show(): void {}

  onBtnClick({ target: { name } }: ClickEvent): void {
    const product = subscriptions[name];
    if (product) doCharge(product);
    else if (name === 'btnApple') services.device.openUrl(GB_APPLE_SUBSCRIBEN);
    else void commpanelmanager.showCommonVipPanel(getCurrentSceneScript());
  }
}
