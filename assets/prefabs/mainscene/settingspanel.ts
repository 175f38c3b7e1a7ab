/*
 * Builds the settings dialog: three inlaid lines, two with an on and off switch for music and
 * effects, and one with a choice between two kinds of fight. Every control is a Toggle made of two
 * stacked pictures, and the four toggles are handed to the settingspanel component. What a toggle
 * does when it changes is not decided here.
 */
import { emblem } from '../../../src/art/emblem';
import { inlay } from '../../../src/art/honours';
import { switchPicture, tabPicture, tabText } from '../../../src/art/kit';
import { settingspanel } from '../../../src/city/identity/settingspanel';
import { type Node, Toggle, ToggleGroup } from '../../../src/engine';
import { add, answersAt, dialogPanel, group, image, label, row } from '../../../src/kit';

const WIDTH = 440;

/**
 * The lines are 66 high and are placed 76 apart, which leaves 10 between them.
 */
function line(tip: string, icon: string, y: number, control: Toggle | Node) {
  const words = label({ tip, size: 20, x: -150, anchor: [0, 0.5], align: 'left' });
  const picture = image(emblem(icon), { x: -184, width: 40, height: 40 });
  // With a single switch, the picture and the words are tied to it as well. The fights line passes
  // a row holding two toggles, so there is no single control its words could stand for.
  if (control instanceof Toggle) answersAt(control, picture, words);
  return add(image(inlay(WIDTH, 66), { name: tip, y, width: WIDTH, height: 66 }), picture, words, control);
}

function onOff(name: string): Toggle {
  // The order of the array fixes the names: true gives mark, false gives unmark.
  const [mark, unmark] = [true, false].map((on) => image(switchPicture(on), { name: on ? 'on' : 'off' }).node);
  // The mark is added last and so covers the unmark while it is shown.
  const node = group({ name, x: 166, width: 76, height: 46 }, unmark, mark);
  return Object.assign(node.addComponent(Toggle), { mark, unmark });
}

function choice(name: string, text: string): Toggle {
  // Each state has its own caption as well as its own picture, so the colour of the text changes
  // together with the tab.
  const [mark, unmark] = [true, false].map(
    (on) =>
      add(
        image(tabPicture(on, 92), { name: on ? 'checkmark' : 'background' }),
        label({ type: 'button', size: 20, text, color: on ? tabText.chosen : tabText.other }),
      ).node,
  );
  return Object.assign(group({ name, width: 92, height: 46 }, unmark, mark).addComponent(Toggle), { mark, unmark });
}

export default () => {
  const [toggleMusic, toggleEffect] = [onOff('toggleMusic'), onOff('toggleEffect')];
  const [toggle1v1, toggle5v5] = [choice('toggle1v1', '1v1'), choice('toggle5v5', '5v5')];
  const fights = row({ name: 'fights', gap: 6, x: 108 }, toggle1v1, toggle5v5);
  const pair = fights.addComponent(ToggleGroup);
  // Both toggles must share this one group to be treated as alternatives; otherwise each would
  // switch on its own.
  for (const toggle of [toggle1v1, toggle5v5]) toggle.group = pair;
  return dialogPanel(
    'settingspanel',
    { size: [520, 330], title: 'settings' },
    line('music', 'lute_1', 76, toggleMusic),
    line('soundeffects', 'drum_1', 0, toggleEffect),
    line('fighting', 'swords_1', -76, fights),
  ).with(settingspanel, { toggleMusic, toggleEffect, toggle1v1, toggle5v5 });
};
