/*
 * Builds the league's main panel: facts, announcement and destiny in a column on the left, the
 * member list on the right, and a line of buttons at the foot. Everything is laid out in panel
 * coordinates from a few shared middles, then handed to leagueaffairspanel, which gets the parts
 * as fields. Column titles use the offsets of the member row, so both move together.
 */
import { emblem } from '../../../src/art/emblem';
import { nameBoard, signMedal, wellPicture } from '../../../src/art/kit';
import { hallCard } from '../../../src/art/leaguecards';
import { getTips } from '../../../src/data/configdata';
import { button, group, image, label, listView, paperPanel, pictureButton, row, valueBar } from '../../../src/kit';
import { leagueaffairspanel } from '../../../src/league/leagueaffairspanel';
import buildMember, { COLUMN } from './leaguememberitem';

/**
 * The help button takes its corner from this: (8 - 575, 303 - 8) = (-567, 295).
 */
const SIZE = [1150, 606] as const;
const LEFT = -410;
const LIST = 150;
const FOOT = -256;

/** A fact of the league: its name, then its value. */
function fact(name: string, tip: string, x: number, y: number) {
  // Here x is the seam between the two labels: the name ends on it and the value starts 2 to its
  // right. For lblId the seam is -494, so the value fills -492 to -408, and the name of lblLevel
  // begins at -408; wider values would run into it.
  const value = label({ name, type: 'number', size: 19, align: 'left', anchor: [0, 0.5], width: 84, x: x + 2, y });
  const text = getTips(tip) + getTips('colon');
  return { value, name: label({ type: 'note', size: 18, text, align: 'right', anchor: [1, 0.5], width: 60, x, y }) };
}

export default () => {
  const lblName = label({ name: 'lblName', type: 'board', size: 24, width: 250, x: LEFT, y: 84 });
  // The order here is the order in which the labels are added to the panel; only the value labels
  // go to the component.
  const facts = {
    lblId: fact('lblId', 'ID', LEFT - 84, 42),
    lblLevel: fact('lblLevel', 'level', LEFT + 62, 42),
    lblMembers: fact('lblMembers', 'peopleamount', LEFT - 84, 14),
    lblOil: fact('lblOil', 'construct', LEFT + 62, 14),
  };
  const well = { x: LEFT, y: -54, width: 290, height: 104 };
  // Leaves a margin of 12 at the sides and 5 above and below inside the well. Both texts below use
  // this same box, so they would overlap if shown together.
  const words = { ...well, width: 266, height: 94, size: 18, lines: 4 };
  const announcement = label({ ...words, name: 'announcement', style: { joins: true } });
  const lblDissolution = label({ ...words, name: 'lblDissolution', color: '#B8200F' });

  const destinyBar = valueBar('gold', { name: 'destinyBar', width: 176, height: 18, x: LEFT - 46, y: -168 });
  const lblDestinyLevel = label({ name: 'lblDestinyLevel', type: 'number', size: 17, width: 60, x: LEFT - 108, y: -140 });
  const lblDestiny = label({ name: 'lblDestiny', type: 'note', size: 16, width: 130, x: LEFT - 14, y: -140 });
  const bowl = image(emblem('cup_5'), { width: 60, height: 60 });
  const lucklybtn = button('lucklybtn', { kind: 'gold', width: 76, height: 76, x: LEFT + 98, y: -154 });
  lucklybtn.node.addChild(bowl.node);
  // The group has no position of its own, so its parts keep panel coordinates while the whole can
  // be handled as one node.
  const destiny = group({ name: 'destiny' }, destinyBar, lblDestinyLevel, lblDestiny, lucklybtn);

  // COLUMN offsets count from the middle of a member row, hence LIST is added to reach panel
  // coordinates.
  const head = (tip: string, x: number, width = 80) => label({ type: 'note', size: 17, tip, width, x: LIST + x, y: 226 });
  // These two titles go to the component as a separate list of nodes, apart from the other
  // headings.
  const ownColumns = [
    head('status', COLUMN.status),
    label({ type: 'note', size: 17, text: '手气', x: LIST + COLUMN.luck, y: 226 }),
  ].map(({ node }) => node);
  const members = listView({ name: 'members', width: 764, height: 420, x: LIST, y: 0, spaceY: 4, cell: buildMember });

  const foot = (name: string, tip: string, kind: 'wood' | 'jade' | 'red' = 'wood') =>
    button(name, { kind, tip, size: 18, width: 128, height: 52 });
  const dismissbtn = foot('dismissbtn', 'dissolution', 'red');
  // Eight buttons of 128 with seven gaps of 10 take 1094 of the panel's 1150, so a ninth would not
  // fit. Their names become the keys of the buttons record given to the component, so each name
  // must stay unique.
  const buttons = [
    foot('checkbtn', 'leaguelist'),
    foot('upbtn', 'levelup_', 'jade'),
    foot('settingbtn', 'autoaccessionsetting'),
    foot('declarationbtn', 'leaguedeclarationtitle'),
    foot('announcementbtn', 'leagueannouncementtitle'),
    foot('applylistbtn', 'applylist', 'jade'),
    foot('cancelbtn', 'leaguecancel', 'red'),
    dismissbtn,
  ].map(({ node }) => node);
  // Starts hidden, since it lies in the middle of the same foot line as the row of buttons.
  const btn = button('btn', { kind: 'jade', tip: 'apply', width: 180, height: 56, y: FOOT, active: false });

  return paperPanel(
    'leagueaffairspanel',
    { size: SIZE, title: 'leagueassemblyhall', valance: 'lantern' },
    image(hallCard(300, 176), { x: LEFT, y: 164 }),
    image(nameBoard(290, 46), { x: LEFT, y: 83, width: 290, height: 46 }),
    lblName,
    ...Object.values(facts).flatMap(({ name, value }) => [name, value]),
    image(wellPicture(well.width, well.height), well),
    announcement,
    lblDissolution,
    destiny,
    head('nickname', COLUMN.name, 120),
    head('constructiondegree', COLUMN.oil),
    label({ type: 'note', size: 17, text: '战力', x: LIST + COLUMN.power, y: 226 }),
    ...ownColumns,
    members,
    row({ name: 'foot', gap: 10, y: FOOT }, ...buttons),
    btn,
    pictureButton('btnHelp', signMedal('help', 46), { x: 8 - SIZE[0] / 2, y: SIZE[1] / 2 - 8 }),
  ).with(leagueaffairspanel, {
    lblName,
    lblId: facts.lblId.value,
    lblMembers: facts.lblMembers.value,
    lblOil: facts.lblOil.value,
    lblLevel: facts.lblLevel.value,
    announcement,
    lblDissolution,
    members,
    ownColumns,
    destiny,
    destinyBar,
    lblDestinyLevel,
    lblDestiny,
    buttons: Object.fromEntries(buttons.map((node) => [node.name, node])),
    dismissbtn,
    btn,
  });
};
