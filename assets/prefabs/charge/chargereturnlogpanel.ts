/*
 * Builds the rebate log: a panel with one list, whose records come from the neighbouring builder.
 */
import { listView, paperPanel } from '../../../src/kit';
import { chargereturnlogpanel } from '../../../src/offers/rebates/chargereturnlogpanel';
import buildRecord, { RECORD } from './chargereturnlogitem';

export default () => {
  // The height must come after `...RECORD` to replace the record's own: 5 * (66 + 6) = 360, room
  // for five records.
  const rows = { ...RECORD, height: 5 * (RECORD.height + 6), y: -12, spaceY: 6, cell: buildRecord };
  const list = listView({ name: 'list', ...rows, empty: '还没有返利到手' });
  return paperPanel('chargereturnlogpanel', { size: [730, 460], title: 'returnlog', valance: 'cloth' }, list).with(
    chargereturnlogpanel,
    { list },
  );
};
