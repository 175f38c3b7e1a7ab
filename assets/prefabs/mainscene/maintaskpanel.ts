/*
 * Builds the dialog for the current task: on the left a framed view of a place with a traveller in
 * it, on the right description, progress and award above one button. The view is made separately
 * and hands back its sprite and actor, which the panel component needs to set the scene. Captions
 * are fixed, while the texts beside them are filled in by the component.
 */
import { dividerPicture, STAGE_FRAME, stageFrame, wellPicture } from '../../../src/art/kit';
import { maintaskpanel, PLACE } from '../../../src/career/maintaskpanel';
import { Sprite } from '../../../src/engine';
import { petactor } from '../../../src/generals/scene/petactor';
import { button, dialogPanel, group, image, label, window } from '../../../src/kit';

/** A window on the place where the task is done. */
const VIEW = { x: -226, y: -8, width: 218, height: 324 };
/** Middle of what stands beside it. */
const BESIDE = 122;

/**
 * Captions span -79 to 31 and the texts beside them 47 to 317, so a caption wider than 110 has no
 * room to grow.
 */
const caption = (tip: string, y: number) => label({ type: 'heading', size: 20, tip, x: -24, y, width: 110, align: 'left' });

function outlook() {
  // The frame takes its thickness from both sides, so the window is smaller than VIEW by two of
  // them each way.
  const [width, height] = [VIEW.width, VIEW.height].map((side) => side - 2 * STAGE_FRAME);
  const place = image(null, { name: 'place', ...PLACE });
  // The window's bottom lies at -height / 2, so the feet stand 14 above it whatever the frame's
  // thickness.
  const traveller = group({ name: 'traveller', y: 14 - height / 2, scale: 0.4 }).with(petactor);
  const node = group(
    { name: 'outlook', ...VIEW },
    window({ width, height }, place, traveller),
    image(stageFrame(VIEW.width, VIEW.height)),
  );
  return { node, place: place.getComponent(Sprite)!, traveller: traveller.getComponent(petactor)! };
}

export default () => {
  const { node, place, traveller } = outlook();
  const text = { x: 182, width: 270, align: 'left' } as const;
  const taskdesclab = label({ ...text, name: 'taskdesclab', y: 114, lines: 2, size: 20 });
  const progresslab = label({ ...text, name: 'progresslab', type: 'number', y: 68 });
  const awardnode = group({ name: 'awardnode', x: BESIDE, y: -50 });
  const okbtn = button('okbtn', { kind: 'jade', x: BESIDE, y: -138, width: 190 });
  // Order is drawing order: the well comes before awardnode, or it would hide the awards.
  return dialogPanel(
    'maintaskpanel',
    { size: [720, 400], title: 'maintask' },
    node,
    caption('missiondescription', 114),
    caption('missionprogress', 68),
    taskdesclab,
    progresslab,
    image(dividerPicture(380), { x: BESIDE, y: 42 }),
    caption('missionaward', 16),
    image(wellPicture(384, 92), { x: BESIDE, y: -50 }),
    awardnode,
    okbtn,
  ).with(maintaskpanel, { taskdesclab, progresslab, okbtn, awardnode, place, traveller });
};
