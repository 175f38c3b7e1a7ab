/*
 * Finds the store's product id for an offer, first in the channel's table, then in the built-in
 * list, and gives "" when neither has it.
 */
import { getStringValue } from './rows';
import { getChannelSkuid } from './servergetters';

// The store's own product ids for offers that the table leaves out.
const builtIn: Record<number, string> = { 10: '8', 14: '8', 11: '9', 15: '9', 12: '10', 16: '10' };
for (const sku of [1, 2, 3, 4, 5, 6, 7]) builtIn[sku] = String(sku);
for (const sku of [13, 17, 18, 19, 20]) builtIn[sku] = '11';

export function getAppleSkuid(sku: number): string {
  const channel = getChannelSkuid(sku);
  const listed = channel && getStringValue('channelskuid', channel, 'apple_id');
  if (listed) return listed;
  // Numbers are padded to two digits: sku 10 ends in 08, sku 13 in 11.
  return builtIn[sku] ? `ruvik_gx0${builtIn[sku].padStart(2, '0')}` : '';
}
