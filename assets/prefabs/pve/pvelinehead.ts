import { pvelinehead } from '../../../src/battle/lineup/pvelinehead';
import { group, label } from '../../../src/kit';
import buildPetHead from '../pet/pethead';

/** The cell of a general, with his power beneath when somebody asks for it. */
export default () => {
  const node = buildPetHead();
  node.name = 'pvelinehead';
  const powerlab = label({ type: 'number', color: '#FFF6DC', size: 16, outline: true });
  const powernode = group({ name: 'power', y: -64, active: false }, powerlab);
  node.addChild(powernode);
  return node.with(pvelinehead, { powernode, powerlab });
};
