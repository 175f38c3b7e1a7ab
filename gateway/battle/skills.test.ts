import { expect, it } from 'vitest';
import { num, type Row, rows } from '../tables';

/** The figures that a skill's text has to name: those by which it is reckoned. */
function figuresOf(row: Row): string[] {
  const percent = (text: string | undefined) => `${Math.abs(num(text)) / 100}%`;
  const figures = [
    ...(num(row.hurt_ratio) ? [`攻击${percent(row.hurt_ratio)}的伤害`] : []),
    ...(num(row.ignore_def) ? [`无视对手${percent(row.ignore_def)}`] : []),
    ...(num(row.trigger_rate) % 10_000 ? [`${percent(row.trigger_rate)}的机会`] : []),
  ];
  for (const slot of [1, 2, 3]) {
    const cell = (name: string) => row[`effect${slot}_${name}`];
    if (!num(cell('type'))) continue;
    figures.push(cell('adjusttype') === '1' ? `${Math.abs(num(cell('adjustval')))}` : percent(cell('adjustval')));
    if (num(cell('turn'))) figures.push(`${cell('turn')}回合`);
  }
  return figures;
}

it('every skill says what it does, on every level', () => {
  const wrong = rows('t_skill_lvl').filter((row) => figuresOf(row).some((figure) => !row.current_desc!.includes(figure)));
  expect(wrong.map((row) => `${row.skill_id}/${row.skill_lvl}: ${row.current_desc}`)).toEqual([]);
});
