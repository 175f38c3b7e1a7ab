import { getTips } from '../../data/configdata';
import { type DrawCost, getItemCount, getItemName, mirror } from '../../data/datamanager';
import { ITEMID_SHELL_MONEY } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { hasNewPrice } from '../../shell/habit';
import type { PanelOwner } from '../../shell/panelbase';

interface Offer {
  /** What the draw usually takes. */
  ticket: number;
  /** Text key of the question asked when the last tickets are used and the rest is paid in jade. */
  tip?: string;
  /** Whether the player wants no more such questions until the next log-in. */
  flag: keyof typeof mirror.localSettings;
}

/** Where tickets lack, a draw takes jade, and the player agrees to that first. */
export function payInJade(
  owner: PanelOwner | null,
  costNow: () => Omit<DrawCost, 'isFree'>,
  { ticket, tip, flag }: Offer,
  draw: () => void,
): void {
  const { itemID, amount, isLack } = costNow();
  if (itemID !== ITEMID_SHELL_MONEY || isLack) return draw();
  const owned = getItemCount(ticket);
  const text =
    tip && owned ? getTips(tip, `x${owned}`, `x${amount}`) : getTips('ticketsshorttip', getItemName(ticket), `x${amount}`);
  const agree = () => {
    const now = costNow();
    // Tickets or a free draw may have come meanwhile.
    if (now.itemID !== itemID || !hasNewPrice(amount, now.amount)) return draw();
    mirror.localSettings[flag] = false;
    payInJade(owner, costNow, { ticket, tip, flag }, draw);
  };
  void commpanelmanager.showReminder(owner, flag, text, agree);
}
