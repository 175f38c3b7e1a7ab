import { getRowNum, getRowObject, getTips } from '../../data/configdata';
import { getLoginDataOut } from '../../data/datamanager';
import type { Label } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import type { Milestone } from './beautycharmpreviewitem';

const attributes = ['hp', 'attack', 'defence', 'mdefence'] as const;

/** Hundredths of a percent with one decimal at most, cut down. */
export const rateText = (value: number): string => `${Math.trunc(value / 10) / 10}%`;

/** What comes next stands first, what has been reached last; once all is reached, the greatest of all leads. */
export function inOrder<T extends { readonly lvl: number }>(milestones: readonly T[], levels: number): T[] {
  const ahead = milestones.filter(({ lvl }) => lvl > levels);
  const reached = milestones.filter(({ lvl }) => lvl <= levels);
  return ahead.length ? [...ahead, ...reached] : [...reached.slice(-1), ...reached.slice(0, -1)];
}

/** What the charms of all beauties together give the troupe, and what their next levels will bring. */
export class beautycharmpreviewpanel extends panelbase {
  abilitylab!: Label[];
  extralab!: Label[];
  list!: listview;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.loadInfo();
  }
  private loadInfo(): void {
    const sums = getLoginDataOut('stbeautyglamour');
    for (const [i, name] of attributes.entries()) {
      this.abilitylab[i].text = `${getTips(name)}：${sums?.[`ibase${name}`] ?? 0}`;
      const [rate, extra] = [sums?.[`iall${name}add`] ?? 0, sums?.[`iextra${name}`] ?? 0];
      if (rate > 0 || extra > 0) this.extralab[i].text = `+${rateText(rate)}(${extra})`;
    }
    const glamourlv = sums?.iallglamourlv ?? 0;
    const rows = Array.from({ length: getRowNum('glamouralllevelattr') }, (_, i) => getRowObject('glamouralllevelattr', i + 1));
    const milestones = rows.flatMap((row): Milestone[] =>
      row ? [{ lvl: Number(row.lvl), kind: Number(row.attr1_type), value: Number(row.attr1_val), glamourlv }] : [],
    );
    this.list.buildList(0, inOrder(milestones, glamourlv), '', 1, true);
  }
}
