/*
 * Builds the window about one beauty: a framed stage with a name plate on the left and the shared
 * information template on the right. The template is built as a node, but the
 * commonbeautyinfopanel component receives the template's own component. It also receives
 * make.land, which turns a beauty into a background of the stage's exact size.
 */
import { closeMedal, rowPicture, STAGE_FRAME, stageFrame } from '../../../src/art/kit';
import { commonbeautyinfopanel } from '../../../src/common/commonbeautyinfopanel';
import { commonbeautyinfotemplate } from '../../../src/common/commonbeautyinfotemplate';
import { group, image, label, paperPanel, pictureButton, put, window } from '../../../src/kit';
import { homeOf } from '../pve/pveconfidantepanel';
import buildTemplate from './commonbeautyinfotemplate';

const [WIDTH, HEIGHT] = [1080, 650];
const STAGE = { width: 420, height: 550 };

export default () => {
  const land = image(null, { name: 'land', ...STAGE });
  const beautypos = group({ name: 'beautypos', y: -194, scale: 1.3 });
  const natureicon = image(null, { name: 'natureicon', x: -62, width: 40, height: 40 });
  const namelab = label({ name: 'namelab', type: 'heading', size: 28, x: 18, y: 1, width: 116 });
  const plate = group(
    { name: 'plate', y: -232 },
    image(rowPicture(true, 210, 54), { width: 210, height: 54 }),
    natureicon,
    namelab,
  );
  // The frame is larger than the stage by STAGE_FRAME on each of its four sides, hence twice that
  // in width and height.
  const frame = image(stageFrame(STAGE.width + STAGE_FRAME * 2, STAGE.height + STAGE_FRAME * 2), { name: 'frame' });
  const stage = group({ name: 'stage', x: -284 }, window({ name: 'view', ...STAGE }, land, beautypos), frame, plate);
  const template = buildTemplate();
  // The panel's own close button is turned off and backbtn takes the corner, 8 in from the top and
  // right edges: 1080 / 2 - 8 = 532 and 650 / 2 - 8 = 317.
  return paperPanel(
    'commonbeautyinfopanel',
    { size: [WIDTH, HEIGHT], close: false },
    stage,
    put(group({ name: 'infobg' }, template), { x: 222 }),
    pictureButton('backbtn', closeMedal(), { x: WIDTH / 2 - 8, y: HEIGHT / 2 - 8 }),
  ).with(commonbeautyinfopanel, {
    land,
    beautypos,
    namelab,
    natureicon,
    template: template.getComponent(commonbeautyinfotemplate)!,
    make: { land: (beauty) => homeOf(beauty, STAGE.width, STAGE.height) },
  });
};
