/*
 * Builds an award row 580 wide from the shared row builder, with six cells 70 apart, and passes
 * its parts to the component.
 */
import { darknightbattlefieldallianceawardpanelitem } from '../../../src/contests/battlefield/darknightbattlefieldallianceawardpanelitem';
import { rankAwardRow } from './rankaward';

export default () => {
  const { node, parts } = rankAwardRow('darknightbattlefieldallianceawardpanelitem', {
    width: 580,
    rank: -210,
    cells: [-110, -40, 30, 100, 170, 240],
  });
  return node.with(darknightbattlefieldallianceawardpanelitem, parts);
};
