/*
 * Builds the panel that lists hunters by damage, with a note for when there are none.
 */
import { emptyNote, listView, paperPanel } from '../../../src/kit';
import { leaguechasekilldamagedetailpanel } from '../../../src/league/hunt/leaguechasekilldamagedetailpanel';
import { ROW } from '../darknightbattlefield/darknightbattlefieldrankitem';
import buildHunter from './hunteritem';

export default () => {
  // The width comes from the battlefield row, which each hunter row wraps, so a change there
  // carries over to this list.
  const hunters = listView({ name: 'hunters', width: ROW.width + 4, height: 434, y: -8, spaceY: 4, cell: buildHunter });
  const nobody = emptyNote({ name: 'nobody', text: '还没有人出手' }).node;
  return paperPanel(
    'leaguechasekilldamagedetailpanel',
    { size: [576, 520], title: 'damagedetail', valance: 'lantern' },
    hunters,
    nobody,
  ).with(leaguechasekilldamagedetailpanel, { hunters, nobody });
};
