import { getTips } from '../../data/configdata';
import { type DrawCost, getItemCount, getItemName, type mirror } from '../../data/datamanager';
import { ITEMID_SHELL_MONEY } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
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
  { itemID, amount, isLack }: Omit<DrawCost, 'isFree'>,
  { ticket, tip, flag }: Offer,
  draw: () => void,
): void {
  if (itemID !== ITEMID_SHELL_MONEY || isLack) return draw();
  const owned = getItemCount(ticket);
  const text =
    tip && owned ? getTips(tip, `x${owned}`, `x${amount}`) : getTips('ticketsshorttip', getItemName(ticket), `x${amount}`);
  void commpanelmanager.showReminder(owner, flag, text, draw);
}
