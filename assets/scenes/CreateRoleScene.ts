import { emblem } from '../../src/art/emblem';
import { cardPicture, medalPicture, nameBoard, sealPicture, shade } from '../../src/art/kit';
import { posterFigure, tearArrow } from '../../src/art/prologue';
import { battlefield, hall } from '../../src/art/scenery';
import { Figure } from '../../src/engine';
import { add, button, dialogPanel, editBox, group, image, label, pictureButton, put } from '../../src/kit';
import { createrolescene } from '../../src/login/createrolescene';
import { scenerybehind } from '../../src/shell/backdrop';
import { spinectrl } from '../../src/shell/widgets/spinectrl';
import MarketPrefab from '../prefabs/login/market';

const EVERYWHERE = { width: 2600, height: 1600 };
/** Whose face is on the poster. */
const WANTED = 20_035;

/** A confession that only lacks its name. */
function nameForm() {
  const signature = image(cardPicture('normal', 500, 196), { name: 'signaturePaper', width: 500, height: 196, y: 34 });
  add(
    signature,
    label({ type: 'heading', text: '立供状人', size: 23, x: -164, y: 52 }),
    label({ type: 'note', text: '所犯何事：记不得了', size: 17, x: -140, y: -58 }),
    image(sealPicture('押', 48), { x: 70, y: -58, angle: 8 }),
  );
  const editbox = editBox('editBox', { width: 330, height: 52, size: 22, maxLength: 8, hint: '请输入昵称', x: -52, y: 30 });
  const dice = image(emblem('dice'), { width: 40, height: 40 });
  const random = pictureButton('btnRandomSignOne', medalPicture('teal', 60), { x: 164, y: 30 }, dice);
  const create = button('btnCreateRole', { width: 180, height: 56, size: 24, text: '确 定', y: -116 });
  const nodeInputName = group({ name: 'nodeInputName' }, editbox, random, create);
  const createRoleBG = dialogPanel('createRoleBG', { size: [580, 360], title: '供状', close: false }, signature, nodeInputName);
  return { createRoleBG, signaturePaper: signature.node, nodeInputName, editBox: editbox };
}

/** The wall with the poster to tear. */
function wall() {
  const wantedPaper = group({ name: 'wantedPaper', scale: 1.15 });
  wantedPaper.addComponent(Figure).data = posterFigure(WANTED);
  wantedPaper.addComponent(spinectrl);
  wantedPaper.setAnchor(0.5, 0.5);
  const lblNickname = label({ name: 'lblNickname', type: 'heading', size: 34, y: -146 });
  const redArrow = image(tearArrow(), { name: 'redArrow', x: 130, y: 150 }).node;
  const nodeTouchArea = group({ name: 'nodeTouchArea', ...EVERYWHERE });
  const board = image(nameBoard(820, 620), { name: 'board', width: 820, height: 620 });
  const wallBG = group(
    { name: 'wallBG' },
    scenerybehind(battlefield('street')),
    board,
    wantedPaper,
    lblNickname,
    redArrow,
    nodeTouchArea,
  );
  return { wallBG, wantedPaper, lblNickname, redArrow, nodeTouchArea };
}

export default () => {
  const [form, poster] = [nameForm(), wall()];
  const plottalkbg = put(scenerybehind(hall('prison')), { name: 'plottalkbg' });
  const dark = image(shade(1), { name: 'dark', ...EVERYWHERE, zIndex: -2 });
  return group({ name: 'Canvas', width: 1280, height: 720 }, dark, plottalkbg, form.createRoleBG, poster.wallBG).with(
    createrolescene,
    {
      ...form,
      ...poster,
      plottalkbg,
      prefabs: { MarketPrefab },
    },
  );
};
