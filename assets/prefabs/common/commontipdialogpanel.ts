/*
 * Reuses the tip bubble as a panel: one node carries both components, and the panel's holds the
 * bubble's.
 */
import { commontipdialog } from '../../../src/common/commontipdialog';
import { commontipdialogpanel } from '../../../src/common/commontipdialogpanel';
import buildBubble from './commontipdialog';

export default () => {
  const node = buildBubble('commontipdialogpanel');
  return node.with(commontipdialogpanel, { bubble: node.getComponent(commontipdialog)! });
};
