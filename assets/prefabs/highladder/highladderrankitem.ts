import { darknightbattlefieldrankitem } from '../../../src/contests/battlefield/darknightbattlefieldrankitem';
import { highladderrankitem } from '../../../src/contests/highladder/highladderrankitem';
import { group } from '../../../src/kit';
import buildRow, { ROW } from '../darknightbattlefield/darknightbattlefieldrankitem';

/** The row of all contests, with a somewhat larger head nearer to the place. */
export default () => {
  const row = buildRow().getComponent(darknightbattlefieldrankitem)!;
  const { node: head } = row.itemHeadImage;
  head.setPosition(-142, 0);
  head.scale *= 0.72 / 0.6;
  return group({ name: 'highladderrankitem', ...ROW }, row).with(highladderrankitem, { row });
};
