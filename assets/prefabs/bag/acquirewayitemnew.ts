/*
 * Builds an entry that is a single wooden button and gives its component the Label found inside
 * that button.
 */
import { acquirewayitemnew } from '../../../src/common/acquirewayitemnew';
import { Label } from '../../../src/engine';
import { button, group } from '../../../src/kit';

export default () => {
  const way = button('btnGoToSource', { kind: 'wood', width: 220, height: 48, size: 18 });
  return group({ name: 'acquirewayitemnew', width: 220, height: 48 }, way).with(acquirewayitemnew, {
    Label: way.node.getComponentInChildren(Label)!,
  });
};
