/*
 * Builds the window about one general: a lit stage on the left, and on the right two tabs that
 * share one place, attributes and bonds. The stage helper returns its node together with the parts
 * that change with the general. The commongeneralinfopanel component fills the backdrop from
 * make.home, whose pictures must come in the order of the backdrop images: sky, lamp, marks.
 */
import { closeMedal, PANEL_SHADOW, panelShadow, STAGE_FRAME, stageFrame } from '../../../src/art/kit';
import {
  BOARDS,
  floorRing,
  homeOf,
  LAMP,
  LAND,
  lacquerBoard,
  lampLight,
  landMarks,
  landSky,
  stageBoards,
} from '../../../src/art/limelight';
import { commongeneralinfopanel } from '../../../src/common/commongeneralinfopanel';
import { commonpetatttemplate } from '../../../src/common/commonpetatttemplate';
import { commonpetgrouptemplate } from '../../../src/common/commonpetgrouptemplate';
import { petactor } from '../../../src/generals/scene/petactor';
import { group, image, pictureButton, put, tabs, touchable, window } from '../../../src/kit';
import buildAttributes from './commonpetatttemplate';
import buildBonds from './commonpetgrouptemplate';

const [WIDTH, HEIGHT] = [1160, 620];
const STAGE = { width: 476, height: 542 };
/** Where the land ends and the boards begin, and where he stands on them. */
const HORIZON = -138;
/**
 * He stands 54 below the horizon, at -138 - 54 = -192, which puts his feet on the boards and not
 * on their far edge.
 */
const FEET = HORIZON - 54;
/** The landmarks stand left of the middle of their land. */
const MIDDLE = -90;

/** He stands on boards before the land that he comes from. */
function stage() {
  // Images are placed by their centre, so adding half the height sets the lower edge of the land
  // exactly on the horizon. Sky and marks share this rectangle and stay aligned.
  const land = { x: MIDDLE, y: HORIZON + LAND.height / 2, width: LAND.width, height: LAND.height };
  // Sky, lamp and marks start without a picture, since they depend on where the general comes
  // from; the boards are the same for everyone.
  const sky = image(null, { name: 'sky', ...land });
  const lamp = image(null, { name: 'lamp', y: HORIZON + BOARDS.top - 306, width: LAMP.side, height: LAMP.side });
  const marks = image(null, { name: 'marks', ...land });
  const boards = image(stageBoards(), { name: 'boards', y: HORIZON - (BOARDS.foot - BOARDS.top) / 2 });
  // The ring is a child of petnode, so it moves along with the feet.
  const petnode = group({ name: 'petnode', y: FEET }, image(floorRing(), { name: 'ring' })).with(petactor);
  // An empty area as large as the stage that takes the touches. It is added after the view and the
  // frame, so it lies above both.
  const petpos = group({ name: 'petpos', ...STAGE });
  touchable(petpos);
  const namenode = group({ name: 'namenode', y: HORIZON - 108 });
  const frame = image(stageFrame(STAGE.width + STAGE_FRAME * 2, STAGE.height + STAGE_FRAME * 2), { name: 'frame' });
  // The order goes from back to front: the land, then the boards, then the general. The window
  // cuts off what reaches beyond the stage.
  const view = window({ name: 'view', ...STAGE }, sky, lamp, marks, boards, petnode);
  const node = group({ name: 'stage', x: -300 }, view, frame, petpos, namenode);
  return { node, backdrop: [sky, lamp, marks], petnode: petnode.getComponent(petactor)!, namenode };
}

export default () => {
  const { node, backdrop, petnode, namenode } = stage();
  // Both pages stand at the same spot, so just one may be active. Bonds start hidden, which agrees
  // with attributes being the first tab.
  const [attributes, bonds] = [put(buildAttributes(), { y: -28 }), put(buildBonds(), { y: -28, active: false })];
  // The toggles and the templates given below go by the same order, attributes first and bonds
  // second. Change one list and the other must follow.
  const choice = tabs(
    [
      { name: 'toggle1', tip: 'attr' },
      { name: 'toggle2', tip: 'fetters' },
    ],
    { y: 256, tabWidth: 150, gap: 12 },
  );
  return group(
    { name: 'commongeneralinfopanel', width: WIDTH, height: HEIGHT },
    image(panelShadow(), { name: 'shadow', width: WIDTH + PANEL_SHADOW * 2, height: HEIGHT + PANEL_SHADOW * 2, y: -4 }),
    image(lacquerBoard(WIDTH, HEIGHT), { name: 'bg' }),
    node,
    group({ name: 'infonode', x: 258 }, choice.node, bonds, attributes),
    pictureButton('backbtn', closeMedal(), { x: WIDTH / 2 - 8, y: HEIGHT / 2 - 8 }),
  ).with(commongeneralinfopanel, {
    backdrop,
    petnode,
    namenode,
    toggles: choice.toggles,
    templates: [attributes.getComponent(commonpetatttemplate)!, bonds.getComponent(commonpetgrouptemplate)!] as const,
    make: {
      // Looks up the home once and draws all three pictures from it, so that sky, light and
      // landmarks belong to the same land.
      home: (general) => {
        const home = homeOf(general);
        return [landSky(home), lampLight(home), landMarks(home)];
      },
    },
  });
};
