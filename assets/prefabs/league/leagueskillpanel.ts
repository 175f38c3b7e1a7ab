/*
 * Builds the skill panel: three career tabs and the skill list on the left, and the details of a
 * skill with its price and two buttons on the right. Positions on the right are offsets from
 * RIGHT, so that half moves as one. leagueskillpanel receives the tabs, the list, the detail parts
 * and an icon map from the same function as the list rows, so a skill has the same picture in
 * both.
 */
import { emblem } from '../../../src/art/emblem';
import { signMedal, wellPicture } from '../../../src/art/kit';
import { wallCard } from '../../../src/art/leaguecards';
import { button, group, image, label, listView, paperPanel, row, tabs } from '../../../src/kit';
import { leagueskillpanel } from '../../../src/league/leagueskillpanel';
import buildSkill, { skillIcons } from './leagueskillitem';

const LEFT = -232;
const RIGHT = 256;

export default () => {
  const { node: choice, toggles } = tabs(
    [
      { name: 'toggleCareer_1', text: '锋' },
      { name: 'toggleCareer_2', text: '卫' },
      { name: 'toggleCareer_3', text: '策' },
    ],
    { x: LEFT, y: 206, tabWidth: 140 },
  );
  const skills = listView({ name: 'skills', width: 474, height: 436, x: LEFT, y: -40, spaceY: 4, cell: buildSkill });
  const icon = image(null, { name: 'icon', x: RIGHT - 156, y: 29, width: 56, height: 56 });
  const lblName = label({ name: 'lblName', type: 'heading', size: 24, width: 150, x: RIGHT - 30, y: 26 });
  const lblLevel = label({ name: 'lblLevel', type: 'number', size: 19, width: 90, x: RIGHT + 90, y: 25 });
  // Its right edge is fixed at x 204, so a longer text grows to the left and keeps clear of
  // lblNow, which begins at 210.
  const lblAttribute = label({
    name: 'lblAttribute',
    size: 19,
    align: 'right',
    anchor: [1, 0.5],
    width: 130,
    x: RIGHT - 52,
    y: -16,
  });
  const lblNow = label({ name: 'lblNow', type: 'number', size: 20, width: 84, x: RIGHT - 4, y: -16 });
  // The line is tight: lblNow ends at 294 and lblNext begins at 326, which leaves 32 for the
  // arrow.
  const arrow = image(signMedal('right', 28), { name: 'arrow', x: RIGHT + 54, y: -15 }).node;
  const lblNext = label({ name: 'lblNext', type: 'number', size: 20, color: '#2F7A34', width: 84, x: RIGHT + 112, y: -16 });
  // The type checker may count entries of a mapped array as undefined, hence the ! where the two
  // labels are used; two names always give two labels.
  const [lblMoney, lblSkillMoney] = ['lblMoney', 'lblSkillMoney'].map((name) => label({ name, type: 'number', size: 19 }));
  const price = (item: number, cost: typeof lblMoney) =>
    row({ gap: 4 }, image(emblem(`item_${item}`), { width: 32, height: 32 }), cost);
  const lblFront = label({ name: 'lblFront', size: 17, color: '#B8200F', width: 340, x: RIGHT, y: -108 });
  // Two holders at x 156 and 356 that have no children yet.
  const purse = [
    group({ name: 'copper', x: RIGHT - 100, y: 200 }),
    group({ name: 'skillMoney', x: RIGHT + 100, y: 200 }),
  ] as const;
  return paperPanel(
    'leagueskillpanel',
    { size: [1020, 570], title: 'performmartialwall', valance: 'lantern' },
    choice,
    skills,
    image(wellPicture(420, 340), { x: RIGHT, y: 52, width: 420, height: 340 }),
    image(wallCard(408, 116), { x: RIGHT, y: 116 }),
    ...purse,
    icon,
    lblName,
    lblLevel,
    lblAttribute,
    lblNow,
    arrow,
    lblNext,
    group(
      { name: 'prices', x: RIGHT, y: -64 },
      row({ gap: 18 }, label({ type: 'note', size: 18, tip: 'consume' }), price(1, lblMoney!), price(54, lblSkillMoney!)),
    ),
    lblFront,
    button('resetskillbtn', { kind: 'wood', tip: 'reset_', x: RIGHT - 104, y: -196, width: 170, height: 58 }),
    button('levelupbtn', { kind: 'jade', tip: 'levelup_', x: RIGHT + 104, y: -196, width: 170, height: 58 }),
  ).with(leagueskillpanel, {
    toggles,
    skills,
    icon,
    icons: skillIcons(),
    lblName,
    lblLevel,
    lblAttribute,
    lblNow,
    lblNext,
    arrow,
    purse,
    lblMoney: lblMoney!,
    lblSkillMoney: lblSkillMoney!,
    lblFront,
  });
};
