import { closeMedal } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import type { Node } from '../../../src/engine';
import { esotericapicker } from '../../../src/generals/detail/esotericapicker';
import { sidesheet } from '../../../src/generals/detail/sidesheet';
import { button, group, image, label, pictureButton, scrollList } from '../../../src/kit';

const [WIDTH, HEIGHT] = [560, 600];

/** A board with room for what comes onto it; the medal takes it away again. */
function sheet(name: string, close: string, panelnode: Node): sidesheet {
  const medal = pictureButton(close, closeMedal(52), {
    x: WIDTH / 2 - 14,
    y: HEIGHT / 2 - 14,
    run: () => void node.getComponent(sidesheet)!.hide(),
  });
  const node = group({ name, width: WIDTH, height: HEIGHT, active: false }, image(lacquerBoard(WIDTH, HEIGHT)), panelnode, medal);
  return node.with(sidesheet, { panelnode }).getComponent(sidesheet)!;
}

/** Books for an empty place, or the way to where they are learned. */
function books(): esotericapicker {
  const list = scrollList({ name: 'list', width: 536, height: 548, gap: 10 });
  list.caculateEachChildSize = true;
  const school = button('gotoschoolbtn', { kind: 'jade', tip: 'clicktogoline', y: -70, width: 220, height: 64, size: 24 });
  const nobookstip = group(
    { name: 'nobookstip', active: false },
    label({ type: 'heading', tip: 'nobookstip', size: 28, color: '#FFF0CC', y: 50 }),
    label({ tip: 'gotoschool', size: 22, color: '#E8C890', y: 6 }),
    school,
  );
  return group({ name: 'panelnode' }, list, nobookstip)
    .with(esotericapicker, { books: list, nobookstip })
    .getComponent(esotericapicker)!;
}

/** What can come in over the general: a skill, the books he might learn, the beauties who might stand by him. */
export default () => {
  const esoterica = books();
  const skillborntui = sheet('skillborntui', 'skillclosebtn', group({ name: 'panelnode' }));
  const skiladdtui = sheet('skiladdtui', 'skilladdclosebtn', esoterica.node);
  const beautylistui = sheet('beautylistui', 'arrowbtn', group({ name: 'panelnode' }));
  return group({ name: 'sidesheets' }, beautylistui, skillborntui, skiladdtui);
};
