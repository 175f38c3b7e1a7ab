/*
 * Builds the panel for a league's entry conditions: two check boxes for the way of joining and
 * three lines with a number between lowering and raising buttons. The line helper returns a node
 * to place in the panel and a label for leaguesettingpanel to write the value in. The step buttons
 * are not handed over; they just carry names.
 */
import { wellPicture } from '../../../src/art/kit';
import { getTips } from '../../../src/data/configdata';
import { ToggleGroup } from '../../../src/engine';
import { button, checkBox, group, image, label, paperPanel, toOwner } from '../../../src/kit';
import { leaguesettingpanel } from '../../../src/league/leaguesettingpanel';

const SIZE = [820, 500] as const;
const LEFT = -372;
const MIDDLE = 110;

/** A line with its value between buttons that lower and raise it; the outer ones by more. */
function line(tip: string, y: number, value: string, down: readonly [string, string][], up: readonly [string, string][]) {
  // The parameter value is the name of the label, not a number; no text is set here.
  const lbl = label({ name: value, type: 'number', size: 21, width: 124, x: MIDDLE, y });
  // The first pair of a list stands next to the value and the second 88 further out: down at x -8
  // and -96, up at 228 and 316. Listing the larger step first would swap the two places.
  const step = ([name, text]: readonly [string, string], x: number) =>
    button(name, { kind: 'wood', text, size: 18, width: 82, height: 50, x, y, repeats: true });
  return {
    lbl,
    node: group(
      {},
      label({ type: 'heading', size: 20, tip, align: 'left', anchor: [0, 0.5], width: 200, x: LEFT, y }),
      image(wellPicture(136, 46), { x: MIDDLE, y, width: 136, height: 46 }),
      lbl,
      ...down.map((each, i) => step(each, MIDDLE - 118 - 88 * i)),
      ...up.map((each, i) => step(each, MIDDLE + 118 + 88 * i)),
    ),
  };
}

export default () => {
  const toggleAutomatic = checkBox('toggleAutomatic', { tip: 'applyautoaccession' }).onClick(toOwner);
  const toggleManual = checkBox('toggleManual', { tip: 'applymanualapprove' }).onClick(toOwner);
  const modes = group({ name: 'modes' }, toggleAutomatic, toggleManual);
  toggleAutomatic.node.setPosition(0, 150);
  toggleManual.node.setPosition(230, 150);
  const choice = modes.addComponent(ToggleGroup);
  // Both check boxes share one ToggleGroup, so choosing one clears the other.
  toggleAutomatic.group = toggleManual.group = choice;
  const level = line(
    'minimumplayerlevel',
    78,
    'lblLevel',
    [
      ['leveldownonebtn', '-1'],
      ['leveldowntenbtn', '-10'],
    ],
    [
      ['leveluponebtn', '+1'],
      ['leveluptenbtn', '+10'],
    ],
  );
  // The captions here stand for a thousand (千) and ten thousand (万), against 1 and 10 for the
  // level.
  const power = line(
    'minimumplayerbattlepower',
    8,
    'lblPower',
    [
      ['fightdownqianbtn', '-1千'],
      ['fightdownwanbtn', '-1万'],
    ],
    [
      ['fightupqianbtn', '+1千'],
      ['fightupwanbtn', '+1万'],
    ],
  );
  // With one step each way, the outer places of this line stay empty.
  const vip = line('minimumplayerviplevel', -62, 'lblVip', [['vipdownonebtn', '-1']], [['vipuponebtn', '+1']]);
  return paperPanel(
    'leaguesettingpanel',
    { size: SIZE, title: 'autoaccessionsetting', valance: 'lantern' },
    label({
      type: 'heading',
      size: 20,
      text: getTips('applyaccessionmode') + getTips('colon'),
      align: 'left',
      anchor: [0, 0.5],
      width: 200,
      x: LEFT,
      y: 150,
    }),
    modes,
    level.node,
    power.node,
    vip.node,
    button('resetbtn', { kind: 'wood', tip: 'reset_', x: -110, y: -172, width: 160, height: 56 }),
    button('submitbtn', { tip: 'commit_', x: 110, y: -172, width: 160, height: 56 }),
  ).with(leaguesettingpanel, { toggleAutomatic, toggleManual, lblLevel: level.lbl, lblPower: power.lbl, lblVip: vip.lbl });
};
