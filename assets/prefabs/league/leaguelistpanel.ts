/*
 * Builds the panel that lists leagues, with column heads above the list and a search box and
 * buttons below it. The list makes its rows with the builder from leaguelistitem. The search
 * button goes to Form as its submit, while leaguelistpanel gets the list, the empty note, the
 * search box and the create button's node.
 */
import { getTips } from '../../../src/data/configdata';
import { Form } from '../../../src/engine';
import { button, editBox, emptyNote, label, listView, paperPanel } from '../../../src/kit';
import { leaguelistpanel } from '../../../src/league/leaguelistpanel';
import buildLeague from './leaguelistitem';

const SIZE = [1040, 606] as const;
const HEAD = 222;
const FOOT = -254;

export default () => {
  const leagues = listView({ name: 'leagues', width: 954, height: 410, y: -12, spaceY: 4, cell: buildLeague });
  const nobody = emptyNote({ name: 'nobody', size: 21, text: '没有这样的联盟', y: -20 }).node;
  // The note lies over the list area, so it starts hidden and a list not yet filled does not claim
  // that nothing was found.
  nobody.active = false;
  // Makes a head that can be pressed. The head positions -404, -168, -56 and 24 repeat those of
  // the labels in leaguelistitem, so a column has to be moved in both places.
  const column = (name: string, tip: string, x: number, width: number) =>
    button(name, { kind: 'wood', tip, size: 19, width, height: 44, x, y: HEAD });
  const searchinput = editBox('searchinput', {
    x: -246,
    y: FOOT,
    width: 240,
    height: 50,
    maxLength: 12,
    hint: getTips('searchbyid'),
  });
  const searchbtn = button('searchbtn', { tip: 'search', x: -60, y: FOOT, width: 112, height: 54 });
  const createbtn = button('createbtn', { kind: 'gold', tip: 'leaguecreatetitle', x: 392, y: FOOT, width: 160, height: 54 }).node;
  return paperPanel(
    'leaguelistpanel',
    { size: SIZE, title: 'leaguelist', valance: 'lantern' },
    label({ type: 'heading', size: 20, tip: 'leaguename', align: 'left', anchor: [0, 0.5], width: 150, x: -404, y: HEAD }),
    column('sortlvbtn', 'level0', -168, 96),
    column('sortnumbtn', 'peopleamount', -56, 110),
    label({ type: 'heading', size: 20, tip: 'declaration', align: 'left', anchor: [0, 0.5], width: 150, x: 24, y: HEAD }),
    leagues,
    nobody,
    label({ type: 'heading', size: 21, tip: 'searchleague', x: -424, y: FOOT }),
    searchinput,
    searchbtn,
    button('refreshbtn', { kind: 'jade', tip: 'refresh_', x: 232, y: FOOT, width: 130, height: 54 }),
    createbtn,
  )
    .with(leaguelistpanel, { leagues, nobody, searchinput, createbtn })
    .with(Form, { submit: searchbtn });
};
