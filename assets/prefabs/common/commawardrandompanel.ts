/*
 * Builds the window of commawardrandompanel: an item cell beside a three-line description in a
 * tray, with a count picker and a button below. The same four controls go to the component, so the
 * keys must stay equal to its field names.
 */
import { itemCell } from '../../../src/common/cells';
import { commawardrandompanel } from '../../../src/common/commawardrandompanel';
import { tray } from '../../../src/common/tray';
import { button, countPicker, label, paperPanel, row } from '../../../src/kit';

export default () => {
  const packet = itemCell({ name: 'packet', size: 104, tells: false });
  const lblDesc = label({ name: 'lblDesc', width: 330, lines: 3, align: 'left', color: '#F6E6C4' });
  const selectctrl = countPicker({ name: 'selectctrlnode', x: 6, y: -46 });
  const openbtn = button('openbtn', { width: 170, height: 54, size: 23, y: -108 });
  return paperPanel(
    'commawardrandompanel',
    { size: [560, 350], title: 'openlab' },
    tray({ width: 500, height: 130, fits: false, y: 56 }, row({ gap: 20 }, packet, lblDesc)),
    selectctrl,
    openbtn,
  ).with(commawardrandompanel, { packet, lblDesc, selectctrl, openbtn });
};
