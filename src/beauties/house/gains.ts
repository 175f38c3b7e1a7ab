import { getStringValue } from '../../data/configdata';
import { getAttName } from '../../data/datamanager';
import type { Label, Node } from '../../engine';

/** An attribute that she strengthens: its name, and what she adds to it. */
export interface Gain {
  readonly node: Node;
  readonly name: Label;
  readonly value: Label;
}

/** Shows what a column of her row lists, as far as there is room. */
export function showGains(gains: readonly Gain[], beauty: number, column: 'activate_attr' | 'up_attr'): void {
  const entries = getStringValue('beautybase', beauty, column).split('|').filter(Boolean);
  for (const [i, { node, name, value }] of gains.entries()) {
    const [kind, amount] = entries[i]?.split(':') ?? [];
    node.active = amount !== undefined;
    if (!node.active) continue;
    name.text = getAttName(Number(kind));
    value.text = `+${amount}`;
  }
}
