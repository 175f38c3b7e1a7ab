/*
 * Builds the friends panel: two tabs, and two pages of which the friends page is shown first. The
 * friends page pairs the list with a talk area for the chosen friend; the other page holds
 * recommendations, requests and search results. Each page builder makes its nodes, attaches the
 * components that drive them and returns the handles the panel needs. The default export passes
 * those on to goodfriendspanel, which receives the toggles and the pages in the same order.
 */
import { buttonPicture, nameBoard, signMedal, wellPicture } from '../../../src/art/kit';
import { sceneryFor } from '../../../src/art/scenery';
import { gradual } from '../../../src/art/scenery/stage';
import { playerHead } from '../../../src/common/cells';
import { getTips } from '../../../src/data/configdata';
import { Form, type Toggle } from '../../../src/engine';
import {
  add,
  button,
  editBox,
  emptyNote,
  group,
  image,
  label,
  listView,
  oneOf,
  paperPanel,
  pictureButton,
  progressBar,
  scrollArea,
  toggle,
} from '../../../src/kit';
import { talklist } from '../../../src/social/chat/talklist';
import { friendtalk } from '../../../src/social/friends/friendtalk';
import { goodfriendspanel } from '../../../src/social/friends/goodfriendspanel';
import { hotdatainfogoodfriends } from '../../../src/social/friends/hotdatainfogoodfriends';
import { strangers } from '../../../src/social/friends/strangers';
import buildApply from './goodfriendsapplyitem';
import buildLine from './goodfriendschatitem';
import buildFriend, { medalButton, stars } from './goodfriendsitem';
import buildRecommend from './goodfriendsrecommenditem';
import buildFound from './goodfriendssearchresultitem';

/** The tabs stand outside of the paper. */
const PAPER = { x: 50, width: 1076, height: 544 };
/**
 * With half its width the tab reaches from -592 to -488, where the left edge of the paper lies: 50
 * - 1076 / 2 = -488. Change this together with PAPER.
 */
const TAB = { x: -540, width: 104, height: 72 };
/**
 * Middles of the two columns, measured from the middle of the paper.
 */
const [LEFT, RIGHT] = [-262, 262];
/**
 * Shared height of the bottom row of inputs and buttons on both pages.
 */
const FOOT = -222;

function tab(name: string, tip: string, i: number): Toggle {
  // Draws the tab for one state; toggle gets this function and not a finished node, because the
  // chosen and the plain face differ in picture, name and text colour.
  const face = (chosen: boolean) =>
    add(
      image(buttonPicture(chosen ? 'red' : 'wood', 'normal', TAB.width, TAB.height), {
        name: chosen ? 'checkmark' : 'background',
      }),
      label({ type: 'button', size: 23, tip, y: 2, width: TAB.width - 16, color: chosen ? '#FFF0C8' : '#D8C6A0' }),
    ).node;
  // Tabs go down in steps of 86: the first stands at 176, the second at 90, which leaves 14 units
  // between tabs 72 high.
  return toggle({ ...TAB, name, y: 176 - i * 86 }, face);
}

/** The chosen friend, on wood. */
function friendCard() {
  const headImageItem = playerHead({ name: 'head', size: 66, x: -214, y: 2 });
  const lblNickname = label({ name: 'lblNickname', type: 'board', size: 21, align: 'left', width: 210, x: -64, y: 18 });
  const bar = progressBar('red', { width: 150, height: 16, x: -94, y: -18 });
  const lblPoints = label({
    name: 'lblPoints',
    type: 'number',
    size: 15,
    color: '#FFF0CC',
    outline: true,
    width: 140,
    x: -94,
    y: -17,
  });
  const closeness = stars({ x: 46, y: -18 });
  // Starts hidden, as no friend is chosen yet. The buttons btnpk and btnDelete are not returned or
  // handed over as widgets, so their names are the handle this builder gives them.
  const node = group(
    { name: 'nodeFriendInfo', x: RIGHT, y: 186, active: false },
    image(nameBoard(512, 86), { width: 512, height: 86 }),
    headImageItem,
    lblNickname,
    bar,
    lblPoints,
    closeness,
    medalButton('btnpk', 'teal', 'swords', { x: 148, y: 1 }),
    pictureButton('btnDelete', signMedal('minus', 54, 'wood'), { x: 212, y: 1 }),
  ).with(hotdatainfogoodfriends, { headImageItem, lblNickname, closeness });
  // The bar and the points stay out of the widgets of hotdatainfogoodfriends; they are returned
  // beside it and go to friendtalk.
  return { node, bar, lblPoints, card: node.getComponent(hotdatainfogoodfriends)! };
}

function friendsPage() {
  const friends = listView({
    name: 'friends',
    width: 484,
    height: 412,
    x: LEFT,
    y: 28,
    spaceY: 4,
    cell: buildFriend,
    empty: '还没有好友',
  });
  const lblFriendCount = label({
    name: 'lblFriendCount',
    type: 'heading',
    size: 19,
    align: 'left',
    width: 200,
    x: LEFT - 138,
    y: FOOT,
  });
  // The node is renamed for friendtalk, and the rest, bar, lblPoints and card, is spread into its
  // widgets below. A new field in the result of friendCard would therefore reach friendtalk too.
  const { node: nodeFriendInfo, ...info } = friendCard();
  // The scroll area lies inside the well drawn below, 504 by 314 within 512 by 326, which leaves a
  // margin of 4 units at the sides and 6 above and below.
  const view = scrollArea('chat', { width: 504, height: 314, x: RIGHT, y: -20 });
  const chat = view.node.with(talklist, { prefab: buildLine }).getComponent(talklist)!;
  // Input and send button together span the width of the well: the input goes from 6 to 394, the
  // button from 402 to 518.
  const input = editBox('input', {
    x: RIGHT - 62,
    y: FOOT,
    width: 388,
    height: 50,
    maxLength: 60,
    hint: getTips('clickinputword'),
  });
  const btnSend = button('btnSendMsg', { tip: 'send_', x: RIGHT + 198, y: FOOT, width: 116, height: 52 });
  // Lies over the lower end of the chat, from -175 to -125, and starts hidden. It has to come
  // after the view among the children of talk to stay on top.
  const btnNewMessage = button('btnNewMessage', {
    kind: 'jade',
    tip: 'hasnewmessage',
    x: RIGHT,
    y: -150,
    width: 180,
    height: 50,
    active: false,
    size: 21,
  });
  // Order matters: the well and the faint scenery come first so that the messages are drawn over
  // them. The well's upper edge, -20 + 163 = 143, meets the lower edge of the friend card, 186 -
  // 43 = 143.
  const talk = group(
    { name: 'talk' },
    image(wellPicture(512, 326), { x: RIGHT, y: -20, width: 512, height: 326 }),
    // A view to talk by.
    image(gradual(sceneryFor('SecondScene'), 500, 314), { name: 'view', x: RIGHT, y: -20, opacity: 84 }),
    nodeFriendInfo,
    view,
    input,
    btnSend,
    btnNewMessage,
  ).with(friendtalk, { nodeFriendInfo, ...info, chat, input, btnSend, btnNewMessage });
  // Not part of the returned handles, so the name is what identifies this button outside the
  // function.
  const exchange = button('btnFriendShipGiveAndReceive', {
    kind: 'gold',
    tip: 'giveandreceive',
    x: LEFT + 138,
    y: FOOT,
    width: 196,
    height: 52,
  });
  const node = group({ name: 'nodeFriendPanel' }, friends, lblFriendCount, exchange, talk);
  // The send button is returned as well, though friendtalk already has it, because the panel's
  // Form needs it as its submit button.
  return { node, friends, lblFriendCount, talk: talk.getComponent(friendtalk)!, btnSend };
}

function othersPage() {
  // Shared by the two lists that stand side by side. They end at 4 + 183 = 187, which leaves room
  // for the titles at 212.
  const list = { width: 484, height: 366, y: 4, spaceY: 4 };
  // The label is 240 wide around x - 116, so its text starts at x - 236, 6 units inside the left
  // edge of the list below it.
  const title = (tip: string, x: number) =>
    label({ type: 'heading', size: 22, tip, align: 'left', width: 240, x: x - 116, y: 212 });
  const recommended = listView({ name: 'recommended', ...list, x: LEFT, cell: buildRecommend });
  const applied = listView({ name: 'applied', ...list, x: RIGHT, cell: buildApply });
  // Stands before the applied list among the children, so rows are drawn over it. Unlike the
  // friends list, which gets its empty text as an option, this note is a node of its own that
  // strangers receives.
  const nobody = emptyNote({ name: 'nobody', size: 19, text: '还没有人敲门', x: RIGHT }).node;
  const refresh = button('btnRefresh', { kind: 'gold', tip: 'refresh_', x: LEFT - 168, y: FOOT, width: 128, height: 52 });
  const nodeAdd = group(
    { name: 'nodeAdd' },
    title('recommendgoodfriends', LEFT),
    refresh,
    recommended,
    title('goodfriendsapply', RIGHT),
    image(wellPicture(500, 378), { x: RIGHT, y: 4, width: 500, height: 378 }),
    nobody,
    applied,
  );
  // Taller than the two lists above because it has no title: it reaches up to 28 + 206 = 234.
  const found = listView({ name: 'found', width: 484, height: 412, y: 28, spaceY: 4, cell: buildFound });
  // Takes the place of nodeAdd, whose area it overlaps, and therefore starts hidden.
  const nodeSearch = group({ name: 'nodeSearch', active: false }, found);
  const input = editBox('searchinput', { x: 10, y: FOOT, width: 380, height: 50, maxLength: 20, hint: '对方的ID或名字' });
  const btnSearch = button('btnSearch', { tip: 'search', x: 276, y: FOOT, width: 124, height: 52 });
  // The search box and its button are children of the page itself, not of nodeAdd or nodeSearch,
  // so they remain in view whichever of the two is shown.
  const node = group({ name: 'nodeAddPanel', active: false }, nodeAdd, nodeSearch, input, btnSearch);
  node.with(strangers, { nodeAdd, nodeSearch, recommended, applied, found, nobody, input }).with(Form, { submit: btnSearch });
  return { node, others: node.getComponent(strangers)! };
}

export default () => {
  const toggles = [tab('toggleFriends', 'goodfriends', 0), tab('toggleAdd', 'add', 1)];
  const tabs = oneOf({ name: 'tabs' }, ...toggles);
  // Takes btnSend out of the handles, so what remains in widgets for goodfriendspanel is friends,
  // lblFriendCount and talk.
  const { node: friendsNode, btnSend, ...widgets } = friendsPage();
  const { node: othersNode, others } = othersPage();
  const paper = paperPanel(
    'paper',
    { size: [PAPER.width, PAPER.height], title: 'good___friends', valance: 'awning', x: PAPER.x },
    friendsNode,
    othersNode,
    pictureButton('btnHelp', signMedal('help', 46), { x: 8 - PAPER.width / 2, y: PAPER.height / 2 - 8 }),
  );
  // The order of pages follows that of toggles: friends first, adding second. A new tab needs its
  // page at the same position. This Form submits with the send button, while the one on the other
  // page submits with btnSearch.
  return group({ name: 'goodfriendspanel', width: 1188, height: PAPER.height }, paper, tabs)
    .with(goodfriendspanel, { toggles, pages: [friendsNode, othersNode], others, ...widgets })
    .with(Form, { submit: btnSend });
};
