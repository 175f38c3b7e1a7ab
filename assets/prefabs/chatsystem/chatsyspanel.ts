/*
 * Builds the chat window: four channel tabs on the left, and on the right either the conversation
 * with its input line or the list of news. Both areas cover the same place, and chatsyspanel gets
 * them separately to show one or the other. Their lists are talklists that make lines from the two
 * builders of chatitem. The gear and its popup are added after both areas, so they lie on top of
 * them.
 */
import { emblem } from '../../../src/art/emblem';
import { buttonPicture, closeMedal, medalPicture, nameBoard, switchPicture } from '../../../src/art/kit';
import { TAVERN, TAVERN_WALL, tavernWindow } from '../../../src/art/tavern';
import { getTips } from '../../../src/data/configdata';
import { Form, type Node, type Toggle, type TouchEvent } from '../../../src/engine';
import {
  add,
  button,
  editBox,
  emptyNote,
  group,
  image,
  label,
  oneOf,
  pictureButton,
  scrollArea,
  toggle,
  touchable,
} from '../../../src/kit';
import type { Prefab } from '../../../src/shell/widgets/cells';
import { chatsyspanel } from '../../../src/social/chat/chatsyspanel';
import { talklist } from '../../../src/social/chat/talklist';
import { vipswitch } from '../../../src/social/chat/vipswitch';
import buildLine, { buildNews } from './chatitem';

/** Middle of the paper, and the line below it. */
const PAPER = { x: 54, y: 10 };
/**
 * The list ends at -202 and the input begins at -222, so a taller list would run into this line.
 */
const FOOT = -247;
const LEFT = -290;

/**
 * Each tab carries two complete faces, with their own picture and text colour, for chosen and not
 * chosen. Tabs stand 84 apart, from 172 down to -80.
 */
function tab(name: string, tip: string, i: number): Toggle {
  const face = (chosen: boolean) =>
    add(
      image(buttonPicture(chosen ? 'red' : 'wood', 'normal', 104, 72), { name: chosen ? 'checkmark' : 'background' }),
      label({ type: 'button', size: 23, tip, y: 2, width: 84, color: chosen ? '#FFFFFF' : '#B9C4BE' }),
    ).node;
  return toggle({ name, x: LEFT, y: 172 - i * 84, width: 104, height: 72 }, face);
}

/** Keeps touches from what lies below, where a tap would close the chat. */
function solid(node: Node): Node {
  node.listen('touchend', (event: TouchEvent) => event.stopPropagation());
  return node;
}

/**
 * Both lists get the same place and size; they differ only in the builder for their lines. The
 * component is returned instead of the node, because the panel works with the talklist.
 */
function talk(name: string, prefab: Prefab) {
  const view = scrollArea(name, { ...PAPER, width: 566, height: 424 });
  return view.node.with(talklist, { prefab }).getComponent(talklist)!;
}

/**
 * The popup reaches over the lower left of the list, so it is made solid: a touch on it must not
 * pass on to its parents.
 */
function gear() {
  const settingbtn = pictureButton('settingbtn', medalPicture('wood', 56), { x: LEFT, y: -186 }).node;
  add(settingbtn, image(emblem('gear'), { width: 34, height: 34 }));
  const face = (on: boolean) => image(switchPicture(on), { name: on ? 'on' : 'off' });
  const viptoggle = toggle({ name: 'viptoggle', x: 62, y: 1, width: 76, height: 48 }, face);
  const popup = add(
    image(nameBoard(224, 64), { name: 'vippopup', x: LEFT + 148, y: -186, width: 224, height: 64 }),
    label({ type: 'board', tip: 'VIPshow', x: -42, y: 2, width: 110 }),
    viptoggle,
  ).node;
  const node = group({ name: 'vip' }, settingbtn, solid(popup)).with(vipswitch, { settingbtn, popup, viptoggle });
  return node.getComponent(vipswitch)!;
}

export default () => {
  // The component gets them in this order too, so moving one changes what its index means.
  const toggles = [
    tab('toggleSys', 'system', 0),
    tab('toggleWorld', 'world', 1),
    tab('toggleZone', 'localzone', 2),
    tab('toggleLeague', 'league', 3),
  ];
  const tabs = oneOf({ name: 'tabs' }, ...toggles);

  const chat = talk('chat', buildLine);
  const input = editBox('input', { x: 58, y: FOOT, width: 326, height: 50, maxLength: 60, hint: getTips('inputtip') });
  // Has the same box as the input and is added after it. Its empty handler makes it take the
  // touches, so while it is active the input below cannot be tapped.
  const inputcover = group({ name: 'inputcover', x: 58, y: FOOT, width: 326, height: 50 });
  touchable(inputcover, () => {});
  const sendbtn = button('sendbtn', { tip: 'send_', x: 286, y: FOOT, width: 112, height: 52 });
  // Floats over the bottom of the list, from -202 to -158, and is therefore added after it.
  const unreadbtn = button('unreadbtn', { kind: 'jade', x: PAPER.x, y: -180, width: 170, height: 44, size: 17 });
  const silence = emptyNote({ name: 'silence', text: '还没有人开口', x: PAPER.x }).node;
  const chatarea = group(
    { name: 'chatarea' },
    chat,
    silence,
    button('sharebtn', { kind: 'gold', tip: 'share_', x: -172, y: FOOT, width: 112, height: 52 }),
    input,
    inputcover,
    sendbtn,
    unreadbtn,
  );

  const news = talk('news', buildNews);
  // Stands at the height of the input line, which belongs to the other area.
  const refresh = button('moreinfobtn', { kind: 'gold', tip: 'refresh_', x: PAPER.x, y: FOOT, width: 160, height: 52 });
  const sysarea = group({ name: 'sysarea' }, news, refresh);

  const vip = gear();
  const btnclose = pictureButton('btnclose', closeMedal(), { x: TAVERN.width / 2 - 20, y: TAVERN.height / 2 - 32 });
  const width = TAVERN.width + TAVERN_WALL;
  // Wider than the window by TAVERN_WALL and moved left by half of that, so the right edges agree
  // and the extra width shows on the left only.
  const wall = image(tavernWindow(), { name: 'bg', x: -TAVERN_WALL / 2, width, height: TAVERN.height });
  // The wall is solid, so a tap on bare paper does not close the chat. Form is told which button
  // submits and which leaves; sendbtn goes only there and not to chatsyspanel.
  return group({ name: 'chatsyspanel', ...TAVERN }, solid(wall.node), tabs, chatarea, sysarea, vip, btnclose)
    .with(chatsyspanel, { toggles, chatarea, chat, silence, sysarea, news, input, inputcover, unreadbtn, vip })
    .with(Form, { submit: sendbtn, leave: btnclose });
};
