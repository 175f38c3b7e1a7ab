/*
 * Builds the harbour edition of the city out of the shared home() of MainScene. Its own city()
 * places the houses by the harbour scenery and gives the view that scenery as its painter. The
 * default export passes the boards and the preview as low nodes, together with an edition naming
 * its scene class, guide and positions. What home() doesn't know, the honours medal and the
 * preview, is added once the tree stands.
 */
import { emblem } from '../../src/art/emblem';
import { harbourScenery } from '../../src/art/scenery';
import { cityview } from '../../src/city/cityview';
import { harbourguide } from '../../src/city/harbourguide';
import { maintarqscene } from '../../src/city/maintarqscene';
import { funcopeninfo } from '../../src/common/funcopeninfo';
import { add, group, pin } from '../../src/kit';
import buildPreview from '../prefabs/common/funcopeninfo';
import buildBoards from '../prefabs/mainscene/harbourboards';
import { house, town } from '../prefabs/mainscene/house';
import { medal } from '../prefabs/mainscene/medal';
import { withWarcry } from '../prefabs/mainscene/warcry';
import { home } from './MainScene';

const { places } = harbourScenery();

function city() {
  const houses = town(
    house('mysteryshopbtn', places.藏宝楼, { tip: 'sacrificialaltar' }, true),
    house('btnDivination', places.占卜之屋, { tip: 'divinehouse' }),
    house('btnCareer', places.主殿, { tip: 'task' }),
    house('beautybtn', places.群芳阁, { text: '群芳阁' }, true),
    house('schoolbtn', places.书院, { tip: 'sectcultivation' }, true),
    withWarcry(house('leaguebtn', places.议事堂, { tip: 'wumeng' }, true), { y: 46 }),
    house('flygledebtn', places.演武场, { tip: 'secondscenename' }),
    house('equipbtn', places.兵器坊, { text: '兵器坊' }),
    house('randompetbtn', places.招贤馆, { tip: 'xiakepost' }, true),
    house('pvebtn', places.征战门, { tip: 'jianghu' }),
    house('altarbtn', places.医馆, { text: '医馆' }),
    house('shopbtn', places.集市, { tip: 'shop2' }, true),
    house('petbtn', places.刺客营, { tip: 'swordsman' }),
  );
  const node = group({ name: 'city' }).with(cityview, { houses, rise: 0 });
  add(node, houses);
  const view = node.getComponent(cityview)!;
  // Has to be in place before manageDayAndNight(), which readies the city for painting; in the
  // other order that call would meet the view's own painter.
  view.paint = harbourScenery;
  view.manageDayAndNight();
  return { node, houses };
}

/** The city's second edition: its houses round the harbour, and boards on the quay in place of the bottom bar. */
export default () => {
  const preview = buildPreview();
  const low = [pin(buildBoards(), { right: 190, bottom: 16 }), pin(preview, { bottom: 106 })];
  // One guest joins the activities here where home() would take two. With strip at 0 the task
  // strip starts at the left edge, not 250 outside it.
  const edition = { scene: maintarqscene, guide: harbourguide, guests: ['btn_battlemarry'], strip: 0, chat: 10 };
  const scene = home(city(), low, edition);
  // It runs out, and what is left of its time needs a line more than there is room for on the quay.
  const honours = medal('btn_career', { pictures: [emblem('medal')], ring: 'plum', text: '官衔', note: true });
  // topbtns_2 is built inside home(), so the medal can join it only after that call.
  add(scene.find('topbtns_2')!, honours);
  // maintarqscene is what the edition asked home() to attach; a different class there would leave
  // this lookup empty.
  scene.getComponent(maintarqscene)!.preview = preview.getComponent(funcopeninfo)!;
  return scene;
};
