/*
 * Fills and hides the caption lines that show a formation's bonuses. Hiding leaves the old texts
 * in place, so clear all lines before writing a new set, or surplus ones stay visible.
 */
import { getTips } from '../../data/configdata';
import { getAttName } from '../../data/datamanager';
import type { Label } from '../../engine';

const [GAIN, LOSS] = ['#B4FBA7', '#FD422E'];

/** Writes what a formation gives to a place; the value stands in the caption's child "lblValue". */
export function writeBonus(labels: readonly Label[], line: number, attribute: number, value: number): void {
  const caption = labels[line];
  // Bonuses beyond the last label are dropped.
  if (!caption) return;
  const number = caption.node.getChild('lblValue')!;
  caption.node.active = true;
  caption.text = getAttName(attribute, true);
  // Values are hundredths of a percent: 1500 becomes +15%, -250 becomes -2.5%, and 0 counts as a
  // gain.
  number.getComponent<Label>('Label')!.text =
    `${value >= 0 ? '+' : ''}${value / 100}%${getTips(value >= 0 ? 'uparrow' : 'downarrow')}`;
  number.color = value >= 0 ? GAIN : LOSS;
}
export function clearBonuses(labels: readonly Label[]): void {
  for (const { node } of labels) node.active = false;
}
