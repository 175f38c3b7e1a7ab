/*
 * Opens panels that need an answer from the server, once with the line cut and once with a slow
 * one. Without an answer a panel must tell the player and leave its contents out; with a late one,
 * nothing that could be read before may change.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { Label } from '../engine';
import { topmost } from '../engine/driver';
import { ask } from '../net/ask';
import { reqLeagueMine } from '../net/requestprotocol';
import { ParamWrapper_SORP as cmd, TASK_TYPE_LEAGUE } from '../proto';

/** What can be read on a panel, and where. */
function read(panel: string): string[] {
  const labels = topmost(panel)!.getComponentsInChildren(Label);
  const seen = labels.filter(({ node, text }) => text && node.activeInHierarchy);
  // Clocks go on.
  return seen.map(({ node, text }) => `${text.replace(/[\d:]+:\d\d/, '')} ${Math.round(node.toWorld({ x: 0, y: 0 }).x)}`);
}

// Each row names a panel and a node in it that must be there only once the answer has come.
test.each([
  ['pve/pverewardsyspanel', 'freerefreshbtn'],
  ['league/leaguetaskpanel', 'leaguetaskitem'],
  ['league/leagueaffairspanel', 'leaguememberitem'],
  ['luckdial/luckdialcirclepanel', 'nodeWinRecord/line'],
  ['luckdial/luckdialpanel', 'nodePool'],
  ['pve/pveassistpanel', 'alone'],
  ['pve/pverevengepanel', 'pverevengeitem'],
])('%s claims nothing before its answer has come, and asks again for one that got lost', async (path, answer) => {
  const game = await play({ level: 40, chapter: 6, league: '慢慢来' });
  reqLeagueMine();
  ask(cmd.CMD_REFRESH_TASK_LIST, { itasktype: TASK_TYPE_LEAGUE });
  await game.run(0.5);
  await game.offline(async () => {
    const panel = await game.open(path);
    expect([game.toast() !== '', game.node(answer)]).toEqual([true, null]);
    panel.hide();
    await game.run(0.5);
  });

  const name = path.split('/')[1];
  let early: string[] = [];
  await game.slow(async () => {
    await game.open(path);
    await game.run(0.5);
    early = read(name);
    expect(game.node(answer)).toBe(null);
  });
  expect(game.node(answer)).not.toBe(null);
  // Texts carry their x position, so one that was replaced or moved sideways when the answer came
  // fails here; new ones may be added.
  expect(read(name)).toEqual(expect.arrayContaining(early));
});
