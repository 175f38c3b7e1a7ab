/*
 * Wraps the battlefield rank row in a node of the same size and gives the hunteritem component
 * that row's own component to work through.
 */
import { darknightbattlefieldrankitem } from '../../../src/contests/battlefield/darknightbattlefieldrankitem';
import { group } from '../../../src/kit';
import { hunteritem } from '../../../src/league/hunt/hunteritem';
import buildRow, { ROW } from '../darknightbattlefield/darknightbattlefieldrankitem';

export default () => {
  const row = buildRow();
  return group({ name: 'hunteritem', ...ROW }, row).with(hunteritem, { row: row.getComponent(darknightbattlefieldrankitem)! });
};
