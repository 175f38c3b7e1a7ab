/*
 * Builds the dialog that shows received items in a grid above one confirm button, and hands that
 * grid to its component.
 */
import { pvegiftgotpanel } from '../../../src/campaign/travel/pvegiftgotpanel';
import { button, dialogPanel, scrollList } from '../../../src/kit';
import buildItem from './pvegiftgotpanelitem';

/**
 * Four cells of 130 take 520 of the list's 548.
 */
const PER_LINE = 4;

export default () => {
  const list = scrollList({ width: 548, height: 152, y: 22, kind: 'grid', perLine: PER_LINE, gap: 0, cell: buildItem });
  return dialogPanel(
    'pvegiftgotpanel',
    { size: [620, 320], title: 'getawardtip', close: false },
    list,
    button('confirmbtn', { tip: 'anotherconfirm', y: -108, width: 170 }),
  ).with(pvegiftgotpanel, { list });
};
