/*
 * Checks the text of the sheet against the config tables, once for the remembered level and once
 * for the current one after the change.
 */
import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { getRowObject } from '../../data/configdata';
import { setPveStepValue } from '../../data/datamanager';

/** A level's name and the strength of its foes, as the tables have them. */
function contents(chapter: number, level: number): string[] {
  const { sub_title, monster } = getRowObject('pvelevel', chapter * 1000 + level)!;
  const foes = monster.split('|').map((id) => getRowObject('monsterConfig', id));
  return [`${chapter}-${level} ${sub_title}`, ...foes.flatMap((foe) => (foe ? `${foe.lvl} ${foe.score}` : []))];
}

test('the sheet before a fight shows the last level, and then the next one with its name and foes', async () => {
  const game = await play({ level: 30, chapter: 4, stage: 4 });
  // Set before the panel opens, since it shows the old level first only if the remembered key,
  // 4003, differs from the current 4004.
  setPveStepValue(4003);
  await game.open('pve/pvelevelinfonewpanel');
  for (const level of [3, 4]) {
    const text = game.node('pvelevelinfonewpanel')!.text;
    // Collects the missing parts, so a failure names what the sheet lacks.
    expect(contents(4, level).filter((part) => !text.includes(part))).toEqual([]);
    await game.run(4);
  }
});
