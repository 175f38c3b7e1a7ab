import { getTips } from '../../data/configdata';
import { mirror } from '../../data/datamanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import type { PanelOwner } from '../../shell/panelbase';

const TEN = 10;

interface Offer {
  /** Tickets that the player has. */
  owned: number;
  /** Shell money for each that lacks. */
  price: number;
  /** Key of the question: so many tickets, and so much for the rest? */
  tip: string;
  /** Whether the player wants no more such questions until the next log-in. */
  flag: 'AdvancedNotEnoughDoNotTip' | 'AuguryNotEnoughDoNotTip';
}

/** With some tickets but not ten the player decides about the price of the others; true when he is asked. */
export function asksBeforeTen(owner: PanelOwner | null, { owned, price, tip, flag }: Offer, goOn: () => void): boolean {
  if (owned < 1 || owned >= TEN || mirror.localSettings[flag]) return false;
  const text = getTips(tip, `x${owned}`, `x${(TEN - owned) * price}`);
  const onOk = async () => {
    mirror.localSettings[flag] = (await panel)?.toggle.checked ?? false;
    goOn();
  };
  const panel = commpanelmanager.showOkCancelPanel(owner, text, onOk);
  void panel.then((question) => question?.setToggleActive(true));
  return true;
}
