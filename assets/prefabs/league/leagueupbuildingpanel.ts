/*
 * Builds the panel for raising a league building: tabs for three buildings, a house picture on the
 * left, and on the right a table of present and next values with the needs and cost of the next
 * level. The tabs and the house pictures go to leagueupbuildingpanel keyed by the same three
 * building constants, so one key finds both. Most parts for the next level sit in a group of their
 * own, apart from the label for the highest level.
 */
import { trayPicture } from '../../../src/art/awards';
import { emblem } from '../../../src/art/emblem';
import { builders, yardCard } from '../../../src/art/leaguecards';
import { leagueHouse } from '../../../src/art/leaguehouses';
import { button, group, image, label, paperPanel, row, tabs } from '../../../src/kit';
import { leagueupbuildingpanel } from '../../../src/league/leagueupbuildingpanel';
import { LEAGUE_MAINCITY_BUILDING, LEAGUE_SKILL_BUILDING, LEAGUE_TASK_BUILDING } from '../../../src/proto';

const LEFT = -236;
const NAMES = 20;
/**
 * Middles of the two value columns; headings and values share them and so stay in line.
 */
const [NOW, NEXT] = [202, 328];
/** What the next level brings. */
const GROWN = '#B4FBA7';
/** Below the values: light letters lie on wood. */
const TRAY = { x: 172, y: 58, width: 452, height: 182 };

export default () => {
  // The order matters: toggles[0], [1] and [2] are tied below to the main city, task and skill
  // buildings, so moving a tab here would make it stand for another building.
  const { node: choice, toggles } = tabs(
    [
      { name: 'toggleAffairs', tip: 'leagueassemblyhall' },
      { name: 'toggleTask', tip: 'missionhall' },
      { name: 'toggleSkill', tip: 'performmartialwall' },
    ],
    { y: 178, tabWidth: 170 },
  );
  const house = image(null, { name: 'house', x: LEFT, y: 8, width: 300, height: 250 });
  // Added after the house and lower than its middle, so the builders stand in front of it when
  // made active.
  const site = image(builders(), { name: 'builders', x: LEFT, y: -92, active: false }).node;
  const lblOil = label({ name: 'lblOil', type: 'number', size: 20 });
  const note = (tip: string, x: number, y: number, width = 120) => label({ type: 'note', size: 18, tip, width, x, y });
  const head = (tip: string, x: number) => label({ type: 'board', size: 19, color: '#E8C890', tip, width: 120, x, y: 118 });
  const value = (name: string, x: number, y: number, color = '#FFF0CC') =>
    label({ name, type: 'number', size: 22, color, width: 120, x, y });
  const lblLevel = value('lblLevel', NOW, 84);
  const lblNext = value('lblNext', NEXT, 84, GROWN);
  // Two rows, at y 38 and -4, both still on the tray, which ends at -33. The names get their text
  // later.
  const gifts = [0, 1].map((i) => ({
    name: label({ type: 'board', size: 18, align: 'left', anchor: [0, 0.5], width: 180, x: NAMES - 58, y: 38 - i * 42 }),
    now: value(`now${i}`, NOW, 38 - i * 42),
    next: value(`next${i}`, NEXT, 38 - i * 42, GROWN),
  }));
  const lblNeeds = label({ name: 'lblNeeds', size: 18, align: 'left', anchor: [0, 0.5], width: 200, x: 100, y: -56 });
  const needs = group({ name: 'needs' }, note('levelupcondition', NAMES, -56), lblNeeds);
  const lblCost = label({ name: 'lblCost', type: 'number', size: 20 });
  // Hiding this group removes lblNext, the needs and the cost together. The next values in gifts
  // are children of the panel instead, so they have to be cleared or hidden separately.
  const nextLevel = group(
    { name: 'nextLevel' },
    head('nextonelevel', NEXT),
    lblNext,
    needs,
    note('consumeconstructdegree', NAMES, -98),
    row({ x: 160, y: -98, gap: 6 }, image(emblem('oil_5'), { width: 32, height: 32 }), lblCost),
  );
  // At y -76 this lies between the needs at -56 and the cost at -98, so it would collide with
  // nextLevel if both were shown.
  const highest = label({ name: 'highest', type: 'heading', size: 22, tip: 'reachedmaximumlevel', x: 200, y: -76 }).node;
  const lblTime = label({ name: 'lblTime', type: 'number', size: 20, width: 160, x: 60, y: -172 });
  const levelupbtn = button('levelupbtn', { kind: 'jade', tip: 'upgrade', x: 240, y: -170, width: 180, height: 58 });
  return paperPanel(
    'leagueupbuildingpanel',
    { size: [860, 500], title: 'buildinglevelup', valance: 'lantern' },
    choice,
    image(trayPicture(TRAY.width, TRAY.height), TRAY),
    image(yardCard(330, 290), { x: LEFT, y: -2 }),
    house,
    site,
    row(
      { x: LEFT, y: -174, gap: 8 },
      note('constructiondegree', 0, 0, 50),
      image(emblem('oil_5'), { width: 32, height: 32 }),
      lblOil,
    ),
    head('currentlevel', NOW),
    lblLevel,
    ...gifts.flatMap(({ name, now, next }) => [name, now, next]),
    nextLevel,
    highest,
    lblTime,
    levelupbtn,
  ).with(leagueupbuildingpanel, {
    toggles: {
      [LEAGUE_MAINCITY_BUILDING]: toggles[0],
      [LEAGUE_TASK_BUILDING]: toggles[1],
      [LEAGUE_SKILL_BUILDING]: toggles[2],
    },
    house,
    builders: site,
    houses: {
      [LEAGUE_MAINCITY_BUILDING]: leagueHouse('hall'),
      [LEAGUE_TASK_BUILDING]: leagueHouse('tasks'),
      [LEAGUE_SKILL_BUILDING]: leagueHouse('wall'),
    },
    lblOil,
    lblLevel,
    lblNext,
    gifts,
    nextLevel,
    highest,
    needs,
    lblNeeds,
    lblCost,
    lblTime,
    levelupbtn,
  });
};
