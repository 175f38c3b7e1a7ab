/*
 * Builds the campaign scene that shows its chapters on a list. A map with land and an invisible
 * avatar is still made, because the shared campaign() builder takes one, and it carries the still
 * variants of the usual controls. The list and the chapters medal are handed to the same builder,
 * and the component on the finished scene gets its last references afterwards.
 */
import { emblem } from '../../src/art/emblem';
import { LAND, landScenery } from '../../src/art/lands';
import { pvemaintarqscene } from '../../src/campaign/chapters/pvemaintarqscene';
import { bystanders, chaptercontrols, homebody, stillcamera, stillland } from '../../src/campaign/chapters/still';
import { entrances } from '../../src/campaign/map/entrances';
import { DESIGN, stage } from '../../src/engine';
import { group, listView } from '../../src/kit';
import { backdrop, scenerybehind } from '../../src/shell/backdrop';
import { spinectrl } from '../../src/shell/widgets/spinectrl';
import { medal } from '../prefabs/mainscene/medal';
import buildChapter from '../prefabs/pve/pvemaintarqitem';
import { campaign } from './PveMainScene';

/** The campaign's second edition: chapters on a list in place of a map. */
export default () => {
  const ground = scenerybehind(landScenery(1));
  const land = group({ name: 'mapnode', ...LAND, anchor: [0, 0] }).with(stillland, { ground });
  // Nobody sees him, nor what hangs over his head.
  const avatar = group({ name: 'player', opacity: 0 });
  land.addChild(avatar.with(homebody, { playerani: avatar.addComponent(spinectrl) }));
  const map = group({ name: 'map' }, ground, land).with(stillcamera, { view: land });
  // Between the bars above and below there is less room on a phone.
  const room = stage.isSmall && stage.size.height <= DESIGN.height ? { height: 352, y: -8 } : { height: 500, y: 6 };
  // The room spread brings height and y: 352 and -8 on a small stage no higher than the design,
  // 500 and 6 elsewhere.
  const listview = listView({ name: 'list', width: 380, x: -190, ...room, spaceY: 2, bar: false, cell: buildChapter });
  const chapters = medal('btnchapters', {
    pictures: [emblem('map')],
    text: '章节',
    ring: 'teal',
    side: 56,
    x: 44,
    y: -150,
    ways: entrances,
  });
  const edition = { scene: pvemaintarqscene, controls: chaptercontrols, rivals: bystanders, badge: '驿' };
  const scene = campaign(map, edition, listview, chapters);
  // This must come after campaign(): the component is looked up on the scene that campaign()
  // returns.
  Object.assign(scene.getComponent(pvemaintarqscene)!, { listView: listview, ground: ground.getComponent(backdrop)! });
  return scene;
};
