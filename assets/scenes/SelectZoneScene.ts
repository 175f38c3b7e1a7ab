/*
 * Builds the scene in which a player picks a zone and enters the game. One helper makes the board
 * and the enter button that stand on the login form's place, the other makes a panel of lists that
 * starts hidden. The default export joins both to the scenery and passes their nodes and
 * components to selectzonescene, which has to do the rest: nothing here fills a list, opens the
 * panel or reacts to a tap.
 */
import { TEXT2 } from '../../src/art/brush';
import { closeMedal, nameBoard, titleBoard, wellPicture } from '../../src/art/kit';
import { loginScenery } from '../../src/art/scenery';
import {
  add,
  button,
  group,
  image,
  label,
  paperPanel,
  pictureButton,
  pin,
  put,
  sceneRoot,
  scrollList,
  touchable,
} from '../../src/kit';
import { selectzonescene } from '../../src/login/selectzonescene';
import { zonechoice } from '../../src/login/zonechoice';
import { scenerybehind } from '../../src/shell/backdrop';
import { filling } from '../../src/shell/widgets/filling';
import { roomy } from '../../src/shell/widgets/roomy';
import buildTitle from '../prefabs/login/gametitle';
import card from '../prefabs/login/myserveritem';
import zone from '../prefabs/login/serveritem';
import page from '../prefabs/login/serverlistitem';

/**
 * Read once when the module loads. The title's place is spread into the title node, and the form's
 * place carries the group of board and button.
 */
const { title, form } = loginScenery().places;

/** The board of the chosen city, and the gate below it. */
function zoneInfo() {
  const [width, height] = [380, 96];
  const zonenamelab = label({ name: 'zonenamelab', type: 'title', size: 32, width: width - 90, height: 50, y: 15 });
  const tipslab = label({ name: 'tipslab', type: 'board', color: '#E8C27A', size: 21, y: -24 });
  // The tips lie under the name on the same picture, 15 above and 24 below its middle, so a tap on
  // either lands on the board.
  const board = add(image(titleBoard(width, height), { name: 'selectzonebtn', width, height, y: 52 }), zonenamelab, tipslab);
  touchable(board.node);
  const btnEnterGame = button('entergamebtn', { width: 250, height: 70, size: 30, y: -62 });
  // The keys are spread into the properties of selectzonescene further down, so renaming one here
  // takes it away from that component. The group sits 116 below the form's middle, which puts the
  // board at form.y - 64 and the button at form.y - 178.
  return {
    zoneinfonode: group({ name: 'zoneinfonode', x: form.x, y: form.y - 116 }, board, btnEnterGame).with(roomy),
    zonenamelab,
    tipslab,
    btnEnterGame,
  };
}

/** Pages on the left, their zones on the right, and the way back to the last one above. */
function zoneChoice() {
  const list = scrollList({ name: 'list', width: 184, height: 400, x: -296, y: -32, gap: 8, padding: 4, bar: false, cell: page });
  // Both grids share one place, and lblNone has the same middle, so they would cover each other if
  // more than one were shown with content.
  const lists = { width: 580, height: 316, x: 98, y: -60, kind: 'grid', perLine: 2, gap: 10, padding: 4 } as const;
  const serverlist = scrollList({ ...lists, name: 'serverlist', cell: zone });
  const myserverlist = scrollList({ ...lists, name: 'myserverlist', cell: card });
  const lblNone = label({
    name: 'lblNone',
    type: 'heading',
    text: '还没在哪座城落过脚',
    color: TEXT2,
    x: 98,
    y: -60,
    active: false,
  });
  const lblStrLastTimeLogin = label({ name: 'lblStrLastTimeLogin', type: 'heading', size: 20, x: -96 });
  const curzonelab = label({ name: 'curzonelab', type: 'board', size: 20, width: 220, height: 32, x: 80 });
  const lastloginbtn = group(
    { name: 'lastloginbtn', width: 420, height: 50, x: 10, y: 146 },
    lblStrLastTimeLogin,
    image(nameBoard(250, 46), { width: 250, height: 46, x: 80 }),
    curzonelab,
  );
  touchable(lastloginbtn);
  // Twelve wider than the grids on every side: (604 - 580) / 2 and (340 - 316) / 2. It comes
  // before them among the children so that it lies beneath.
  const well = image(wellPicture(604, 340), { width: 604, height: 340, x: 98, y: -60 });
  return paperPanel(
    'selectzonenode',
    { size: [840, 500], title: '选区', close: false, active: false, y: -10 },
    well,
    list,
    serverlist,
    myserverlist,
    lblNone,
    lastloginbtn,
  )
    .with(filling)
    .with(zonechoice, { list, serverlist, myserverlist, lblStrLastTimeLogin, curzonelab, lblNone });
}

export default () => {
  const [info, choice] = [zoneInfo(), zoneChoice()];
  const btnClose = pictureButton('closebtn', closeMedal(52)).node;
  pin(btnClose, { right: 26, top: 20 });
  const aninode = put(buildTitle(), { name: 'aninode', ...title });
  // The component can be fetched with a bare assertion because zoneChoice() has already attached
  // it to the panel.
  return sceneRoot(add(put(scenerybehind(loginScenery()), { name: 'bg' }), aninode), info.zoneinfonode, choice, btnClose).with(
    selectzonescene,
    { ...info, selectzonenode: choice.getComponent(zonechoice)!, aninode, btnClose },
  );
};
