/*
 * Prepares the stages of creating a role, each hidden: the market, a prison backdrop for the talk,
 * the confession on which the player writes a name, and the wall with the wanted poster. Only the
 * dark ground shows at first, and createrolescene gets all four parts to bring them up. The
 * helpers return the component rather than the node, so that the scene component can call it
 * directly.
 */
import { emblem } from '../../src/art/emblem';
import { cardPicture, medalPicture, nameBoard, sealPicture, shade } from '../../src/art/kit';
import { posterFigure, tearArrow } from '../../src/art/prologue';
import { battlefield, hall } from '../../src/art/scenery';
import { Figure, Form } from '../../src/engine';
import { add, button, dialogPanel, EVERYWHERE, editBox, group, image, label, pictureButton, put, sceneRoot } from '../../src/kit';
import { createrolescene } from '../../src/login/createrolescene';
import { market } from '../../src/login/market';
import { nameform } from '../../src/login/nameform';
import { wantedwall } from '../../src/login/wantedwall';
import { scenerybehind } from '../../src/shell/backdrop';
import { filling } from '../../src/shell/widgets/filling';
import { spinectrl } from '../../src/shell/widgets/spinectrl';
import MarketPrefab from '../prefabs/login/market';

/** Whose face is on the poster. */
const WANTED = 20_035;

/** A confession that only lacks its name. Its button doesn't lie in the middle below, where the player has tapped the story on. */
function confession(): nameform {
  const signature = image(cardPicture('normal', 500, 208), { name: 'signaturePaper', width: 500, height: 208, y: -12 });
  add(
    signature,
    label({ type: 'heading', text: '立供状人', size: 23, x: -164, y: 66 }),
    label({ type: 'note', text: '所犯何事：记不得了', size: 17, x: -152, y: -54 }),
    image(sealPicture('押', 48), { x: -24, y: -54, angle: 8 }),
  );
  // Takes at most 8 characters. The dice button beside it and the submit button below share its
  // parent, nodeInputName.
  const box = editBox('editBox', { width: 330, height: 52, size: 22, maxLength: 8, hint: '请输入昵称', x: -52, y: 6 });
  const dice = image(emblem('dice'), { width: 40, height: 40 });
  const random = pictureButton('btnRandomSignOne', medalPicture('teal', 60), { x: 164, y: 6 }, dice);
  const submit = button('btnCreateRole', { width: 180, height: 56, size: 24, text: '确 定', x: 130, y: -66 });
  const nodeInputName = group({ name: 'nodeInputName' }, box, random, submit);
  // The panel has no close button and starts hidden. At 580 by 280 it leaves a margin of 40 at the
  // sides of the signature paper.
  const paper = { size: [580, 280], title: '供状', close: false, active: false } as const;
  // The submit button is given to Form as well as being part of nodeInputName, while nameform gets
  // the edit box itself.
  return dialogPanel('createRoleBG', paper, signature, nodeInputName)
    .with(filling)
    .with(Form, { submit })
    .with(nameform, { nodeInputName, editBox: box })
    .getComponent(nameform)!;
}

/** The wall with the poster to tear. */
function wall(): wantedwall {
  const wantedPaper = group({ name: 'wantedPaper', scale: 1.15 });
  // The picture comes from figure data built for one fixed id, so the poster looks the same
  // whoever plays.
  wantedPaper.addComponent(Figure).data = posterFigure(WANTED);
  wantedPaper.addComponent(spinectrl);
  const lblNickname = label({ name: 'lblNickname', type: 'heading', size: 34, y: -146 });
  const redArrow = image(tearArrow(), { name: 'redArrow', x: 130, y: 150 }).node;
  const planks = image(nameBoard(820, 620), { name: 'planks', width: 820, height: 620 });
  // The planks come first, as the ground for the paper, the nickname and the arrow. These move
  // together when the board is moved.
  const board = group({ name: 'board' }, planks, wantedPaper, lblNickname, redArrow);
  // Covers the whole wall and is its last child, so touches land here before they reach the board.
  const nodeTouchArea = group({ name: 'nodeTouchArea', ...EVERYWHERE });
  return group({ name: 'wallBG', active: false }, scenerybehind(battlefield('street')), board, nodeTouchArea)
    .with(wantedwall, { board, wantedPaper, lblNickname, redArrow, nodeTouchArea })
    .getComponent(wantedwall)!;
}

export default () => {
  const dark = image(shade(1), { name: 'dark', ...EVERYWHERE });
  const street = put(MarketPrefab(), { active: false }).getComponent(market)!;
  const plottalkbg = put(scenerybehind(hall('prison')), { name: 'plottalkbg', active: false });
  // The keys serve twice: as names of the properties that createrolescene receives, and, by their
  // order, as the layers of the scene from back to front. Moving an entry changes what covers
  // what, and renaming one breaks the link to the component.
  const parts = { market: street, plottalkbg, createRoleBG: confession(), wallBG: wall() };
  return sceneRoot(dark, ...Object.values(parts)).with(createrolescene, parts);
};
