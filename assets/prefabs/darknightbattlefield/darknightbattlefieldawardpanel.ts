/*
 * Builds the award panel with three tabs: daily, season and alliance. Each tab has a list of
 * awards at the left and the player's or league's own facts at the right. The component gets the
 * toggles, tab nodes, lists and remaining times as lists in that same order, so one index fits all
 * of them. A band saying that the activity is over starts inactive and is added after the tabs.
 */
import { noticeBand, wellPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { darknightbattlefieldawardpanel } from '../../../src/contests/battlefield/darknightbattlefieldawardpanel';
import { getTips } from '../../../src/data/configdata';
import { button, group, image, label, listView, type Part, paperPanel, tabs } from '../../../src/kit';
import buildLeagueAward from './darknightbattlefieldallianceawardpanelitem';
import buildAward from './tcavespringrankawardcf';

const [WIDTH, HEIGHT] = [960, 560];
/** The list at the left, what concerns the player beside it. */
const LIST = { x: -216, y: -34, width: 440, height: 376 };
/**
 * Centre of the right-hand column. Its texts are 400 wide and run from 46 to 446, clear of the
 * list, which ends at 4.
 */
const OWN_X = 246;
const COLOUR = '#8A2E26';

const note = (tip: string, y: number) => label({ type: 'note', size: 20, tip, x: OWN_X, y, width: 400, lines: 2 });
const caption = (tip: string, y: number) => label({ type: 'heading', size: 23, tip, x: OWN_X, y, width: 400 });
/**
 * Each tab has its own time label, all with the same node name, so they are told apart by their
 * index in remainTimes. The defaults place it at the foot of the right-hand column.
 */
const time = (x = OWN_X, y = -206) => label({ name: 'lblRemainTime', type: 'number', size: 21, color: COLOUR, x, y, width: 380 });
const number = (name: string, y: number) =>
  label({ name, type: 'number', size: 32, color: COLOUR, x: OWN_X, y, width: 200, text: '-' });

/**
 * Shared by the daily and season tabs. The well is 12 larger than the list each way and is added
 * before it, so that it lies behind.
 */
const tab = (name: string, list: Part, ...parts: Part[]) =>
  group({ name }, image(wellPicture(LIST.width + 12, LIST.height + 12), { x: LIST.x, y: LIST.y }), list, ...parts);

export default () => {
  const choice = tabs(
    [
      { name: 'toggle_DailyAward', tip: 'dailyaward' },
      { name: 'toggle_SeasonAward', tip: 'competitionseasonaward' },
      { name: 'toggle_AllianceAward', tip: 'leagueaward' },
    ],
    { y: 202, tabWidth: 160, gap: 10, scale: 1.14 },
  );
  // Both lists use the same row builder; only the index differs, and it gives the names awards0
  // and awards1.
  const awards = [buildAward, buildAward].map((cell, i) => listView({ name: `awards${i}`, ...LIST, cell, spaceY: 6 }));
  // Overrides x and width after the spread: this list runs from -426 to 194, so the league's facts
  // stand further right, at 330.
  const ofLeagues = listView({ name: 'awards2', ...LIST, x: -116, width: 620, cell: buildLeagueAward, spaceY: 6 });

  const lblHistoryTopRank = number('lblHistoryTopRank', -2);
  // Daily first, then season. Both labels have the same name but different heights, to fit the
  // captions of their tabs. There is no third entry, as the alliance tab shows its rank in
  // lblAllianceRank.
  const currentRanks = [number('currentRank', 88), number('currentRank', 70)];
  // Three cells of 80 at x 142, 246 and 350, with gaps of 24. They start inactive, so no empty
  // cells show before there is something to put in them.
  const keepTopItems = [-104, 0, 104].map((x) => itemCell({ x: OWN_X + x, y: -100, size: 80, active: false }));
  const lblDailyAwardTip = note('dailyaward', -166);
  // The third label sits below the wide list, centred on it, because that list leaves no room for
  // a 380 wide text beside it.
  const remainTimes = [time(), time(), time(-116, -248)];

  const day = tab(
    'daily',
    awards[0],
    caption('yourcurrentrank', 128),
    currentRanks[0],
    caption('youhistorymaxrank', 40),
    lblHistoryTopRank,
    label({ type: 'heading', size: 21, text: `${getTips('keeprankyoucanget')}:`, x: OWN_X, y: -40, width: 400 }),
    ...keepTopItems,
    lblDailyAwardTip,
    remainTimes[0],
  );
  const season = tab(
    'season',
    awards[1],
    caption('yourcurrentrank', 112),
    currentRanks[1],
    note('competitionseasonawardgrantrule', -60),
    remainTimes[1],
  );
  const lblAllianceRank = label({
    name: 'lblAllianceRank',
    type: 'heading',
    size: 20,
    color: COLOUR,
    x: 330,
    y: 90,
    width: 240,
    lines: 2,
  });
  // Built without the tab helper, whose well is fitted to the narrow list; here it has to be 620 +
  // 12 = 632 wide.
  const league = group(
    { name: 'league' },
    image(wellPicture(632, LIST.height + 12), { x: -116, y: LIST.y }),
    ofLeagues,
    lblAllianceRank,
    label({ type: 'note', size: 20, tip: 'allianceawardgrantrule', x: 330, y: -40, width: 220, lines: 4 }),
    button('btnRankingList', { kind: 'jade', tip: 'ranktitle', width: 180, height: 56, size: 24, x: 330, y: -160 }),
    remainTimes[2],
  );
  const nodeActiveOver = group(
    { name: 'nodeActiveOver', y: -30, active: false },
    image(noticeBand(620, 70), { width: 620, height: 70 }),
    label({ type: 'scenery', size: 30, tip: 'activityisover' }),
  );
  return paperPanel(
    'darknightbattlefieldawardpanel',
    { size: [WIDTH, HEIGHT], title: 'awardtitle__', valance: 'night' },
    choice.node,
    ...[day, season, league],
    nodeActiveOver,
  ).with(darknightbattlefieldawardpanel, {
    ...{ toggles: choice.toggles, tabNodes: [day, season, league], awards: [...awards, ofLeagues], keepTopItems },
    ...{ lblHistoryTopRank, currentRanks, lblAllianceRank, remainTimes, lblDailyAwardTip, nodeActiveOver },
  });
};
