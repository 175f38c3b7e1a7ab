/*
 * Checks which feature the board announces to a player of level 19, using small level tables made
 * for each case. Each table starts at level 20, the first one the search looks at.
 */
import { beforeAll, expect, onTestFinished, test } from 'vitest';
import build from '../../assets/prefabs/common/funcopeninfo';
import { ready } from '../../tests/fixtures/ready';
import { emptyScene } from '../../tests/scene';
import { configCSV } from '../data/configdata';
import { parseCsv } from '../data/csvloader';
import type { Node } from '../engine';
import { funcopeninfo } from './funcopeninfo';

let scene: Node;
beforeAll(async () => {
  await ready({ stprofiledb: { shlvl: 19 } });
  scene = await emptyScene();
});

// A title of '0' is passed over and the search goes on to level 22; an empty one stops it at once,
// so the same 占卜 is never reached.
test.each([
  ['what the next level with news opens', ['0', '0', '占卜'], '占卜'],
  ['nothing behind a level without a title', ['', '0', '占卜'], null],
  ['nothing at the end of the table', ['0', '0'], null],
])('the board names %s', (_, titles, named) => {
  const { userLevel } = configCSV;
  // The table is shared by all tests, so the real one is put back even after a failure.
  onTestFinished(() => void Object.assign(configCSV, { userLevel }));
  const rows = titles.map((title, i) => `${20 + i},${title},,1`);
  Object.assign(configCSV, { userLevel: parseCsv(['lvl,sys_title,sys_condition,pic_url', ...rows].join('\n'), 'row') });
  const board = build();
  scene.addChild(board);
  board.getComponent(funcopeninfo)!.show(true);
  expect(board.active ? board.getComponent(funcopeninfo)!.namelab.text : null).toBe(named);
});
