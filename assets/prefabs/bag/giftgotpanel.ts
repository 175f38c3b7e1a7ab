/*
 * Builds the panel that lists gifts received, with a button to confirm below the list.
 */
import { giftgotpanel } from '../../../src/common/giftgotpanel';
import { tray } from '../../../src/common/tray';
import { button, paperPanel, scrollList } from '../../../src/kit';
import buildRow from './giftgotpanelitem';

export default () => {
  // Rows are 82 high and have no gap, so 252 shows three of them (246) and a sliver of the fourth.
  const scrollView_Items = scrollList({ name: 'scrollView_Items', width: 350, height: 252, gap: 0, cell: buildRow });
  const button_Confirm = button('button_Confirm', { tip: 'anotherconfirm', width: 170, height: 54, size: 23, y: -168 });
  return paperPanel(
    'giftgotpanel',
    { size: [470, 440], title: 'congratulationsacquire' },
    tray({ width: 400, height: 274, fits: false, y: 24 }, scrollView_Items),
    button_Confirm,
  ).with(giftgotpanel, { scrollView_Items, button_Confirm });
};
