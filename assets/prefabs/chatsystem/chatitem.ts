/*
 * Builds the two kinds of line in the chat window. buildNews makes a bare news line; the default
 * export makes a chat line that holds both a spoken message and a news board, so one kind of cell
 * serves either. The texts that may hold links get a richtextparser on their node. Lines hang from
 * their top edge, so everything in them sits at negative heights.
 */
import { TEXT, TEXT2 } from '../../../src/art/brush';
import { titleMedal, vipBadge } from '../../../src/art/honours';
import { nameBoard } from '../../../src/art/kit';
import { speechSheet } from '../../../src/art/tavern';
import { playerHead } from '../../../src/common/cells';
import { kingpeakflag } from '../../../src/contests/kingspeak/kingpeakflag';
import { RichText } from '../../../src/engine';
import { group, image, type Place, put } from '../../../src/kit';
import { vipitem } from '../../../src/offers/payments/vipitem';
import { chatitem } from '../../../src/social/chat/chatitem';
import { richtextparser } from '../../../src/social/chat/richtextparser';
import { sysinfoitem } from '../../../src/social/chat/sysinfoitem';
import { buildPennant } from '../kingspeak/kingpeakflag';

const WIDTH = 562;
/**
 * Widest a spoken message may be; the news text has its own limit, taken from the width of the
 * board.
 */
const LONGEST = 336;

/** Words that may hold links. */
function words(place: Place, size: number, color: string, maxWidth = 0): RichText {
  // Colour belongs to the node, while size and maxWidth belong to the RichText, hence the two ways
  // of setting them.
  const text = group(place).addComponent(RichText);
  text.node.color = color;
  Object.assign(text, { size, maxWidth });
  return text;
}

/** A board that grows with the news on it. */
function newsBoard() {
  // Half its height below the top, so that the board fills a line of 44 from 0 to -44.
  const board = image(nameBoard(WIDTH - 16, 44), { name: 'board', width: WIDTH - 16, height: 44, y: -22 });
  // Starts at -251 and may run for 502, which leaves 22 of the board free at either end. As a
  // child of the board it moves along with it.
  const lab = words({ name: 'lab', x: 30 - WIDTH / 2, y: 2, anchor: [0, 0.5] }, 16, '#FFF0CC', WIDTH - 60);
  lab.node.with(richtextparser);
  board.node.addChild(lab.node);
  return { board: board.node, lab };
}

export const buildNews = () => {
  const { board, lab } = newsBoard();
  return group({ name: 'sysinfoitem', width: WIDTH, height: 44, anchor: [0.5, 1] }, board).with(sysinfoitem, { board, lab });
};

export default () => {
  const head = playerHead({ name: 'head', size: 76, y: -41 });
  const namelab = words({ name: 'namelab' }, 15, TEXT2);
  // The badge, the flag and the title start with placeholder pictures; the component gets each of
  // them to set for the speaker.
  const vip = image(vipBadge(0), { name: 'vip', scale: 0.46 }).node.with(vipitem).getComponent(vipitem)!;
  const flag = put(buildPennant(), { scale: 0.35 });
  const designation = image(titleMedal(1), { name: 'designation', scale: 0.3 });
  const names = group({ name: 'names', y: -13 }, namelab, vip, flag, designation);
  // Anchored at its upper left corner, so a larger bubble grows to the right and downwards and the
  // corner stays in place.
  const bubble = image(speechSheet(), { name: 'bubble', anchor: [0, 1] });
  const chatlab = words({ name: 'chatlab', anchor: [0, 0.5] }, 17, TEXT, LONGEST);
  chatlab.node.with(richtextparser);
  const chatroot = group({ name: 'chatroot' }, head, names, bubble, chatlab);
  const { board: broadcast, lab: broadcastlab } = newsBoard();
  // Both bodies lie over each other in the same line and are handed over separately, so that one
  // can be shown and the other hidden.
  return group({ name: 'chatitem', width: WIDTH, height: 82, anchor: [0.5, 1] }, chatroot, broadcast).with(chatitem, {
    chatroot,
    head,
    names,
    namelab,
    vip,
    flag: flag.getComponent(kingpeakflag)!,
    designation,
    bubble,
    chatlab,
    broadcast,
    broadcastlab,
  });
};
