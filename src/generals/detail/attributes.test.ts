/*
 * Checks the two kinds of attribute row on components built from their prefabs. The first test
 * feeds finer attributes to a row at level 6 and compares the texts. The second makes generals
 * whose gift lies at or beside the limits read from the tables, then looks at colour, flames and
 * the change after a wash. Both need `ready` to have finished.
 */
import { beforeAll, expect, test } from 'vitest';
import buildMain from '../../../assets/prefabs/petmainscene/detail/abilitymainitem';
import buildSub from '../../../assets/prefabs/petmainscene/detail/abilitysubitem';
import { ready } from '../../../tests/fixtures/ready';
import { getNumberValue } from '../../data/configdata';
import {
  create,
  PK_ATTRTYPE_CRITICAL,
  PK_ATTRTYPE_CRITICAL_DAMAGE,
  PK_ATTRTYPE_HIT,
  PK_ATTRTYPE_HP,
  TAbilitySchema,
  TGeneralDbSchema,
  TPkAttrSchema,
} from '../../proto';
import { abilitymainitem } from './abilitymainitem';
import { abilitysubitem } from './abilitysubitem';

const GOLDEN = 20_031;
beforeAll(() => ready());

test.each([
  ['a critical blow hits half as hard again', PK_ATTRTYPE_CRITICAL_DAMAGE, {}, ['150%', null]],
  ['what adds to it is cut to tenths', PK_ATTRTYPE_CRITICAL_DAMAGE, { icritdamage: 55 }, ['150.5%', null]],
  ['everybody hits nine times of ten', PK_ATTRTYPE_HIT, {}, ['0', '(+90.0%)']],
  // 100 of 900 at level 6; further chance comes on top.
  ['a chance grows with the value', PK_ATTRTYPE_CRITICAL, { icritical: 100, icriticalrate: 250 }, ['100', '(+13.6%)']],
])('%s', (_what, type, attributes, shown) => {
  const row = buildSub().getComponent(abilitysubitem)!;
  row.setLevel(6);
  row.setAttrType(type, create(TPkAttrSchema, attributes));
  // A hidden percentage counts as null: for such a type the row returns before writing that label,
  // so its text means nothing.
  expect([row.lblValue.text, row.lblPercent.node.active ? row.lblPercent.text : null]).toEqual(shown);
});

test('a gift is gold at its highest, white at its lowest, and a wash tells what it has changed', () => {
  const row = buildMain().getComponent(abilitymainitem)!;
  const show = (step: number, table: string, ihp: number, before?: number) => {
    // Quality 5 must not lie above the one he was born with, or the class step would be ignored; a
    // quality step of 7 must lie above it.
    const [shclasslvl, shqualitylvl] = table === 'petclass' ? [step, 5] : [1, step];
    const general = create(TGeneralDbSchema, { iid: GOLDEN, shclasslvl, shqualitylvl, stabilily: { ihp } });
    row.setAttrType(PK_ATTRTYPE_HP, general, before === undefined ? null : create(TAbilitySchema, { ihp: before }), true);
    return row.lblValue.node.color;
  };
  const limit = (table: 'petclass' | 'petquality', step: number, end: string) =>
    getNumberValue(table, 1000 * GOLDEN + step, `hp_${end}`);
  // Before his first star his class sets the limits, later his quality does.
  for (const [table, step] of [['petclass', 2] as const, ['petquality', 7] as const]) {
    const [min, max] = [limit(table, step, 'min'), limit(table, step, 'max')];
    expect(max).toBeGreaterThan(min);
    expect([show(step, table, max), row.burning.active]).toEqual(['#FAB623', true]);
    // Even below the range a band is found: this isn't the '#FFFFFF' that a plain value gets.
    expect([show(step, table, min - 1), row.burning.active]).toEqual(['#F4F4E8', false]);
  }
  // The change is new minus old, 1000 - 1003 = -3, so the minus sign comes with the number.
  show(2, 'petclass', 1000, 1003);
  expect([row.lblDelta.text, row.lblDelta.node.color]).toEqual(['-3', '#F3254B']);
  show(2, 'petclass', 1000, 1000);
  expect([row.lblDelta.node.active, row.lblNotChange.node.active]).toEqual([false, true]);
});
