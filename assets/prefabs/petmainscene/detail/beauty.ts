/*
 * Builds the page for the companion: two tabs over a well, and three panels stacked in one place.
 * Only the waiting panel has content here; the figure and detail panels are empty nodes. The
 * component gets the panels, the toggles and both buttons.
 */
import { signMedal } from '../../../../src/art/kit';
import { floorRing, lacquerWell } from '../../../../src/art/limelight';
import type { Node } from '../../../../src/engine';
import { petabilityfetter } from '../../../../src/generals/detail/petabilityfetter';
import { button, group, image, label, pictureButton, tabs } from '../../../../src/kit';

/** The beauty who stands by the general; without one, a lit place that waits for her. */
export default (): Node => {
  const invite = pictureButton('addbeautybtn', signMedal('plus', 84), { y: -20 });
  const waiting = group(
    { name: 'nobeauty' },
    image(floorRing(), { y: -130, scale: 0.9 }),
    invite,
    label({ type: 'heading', text: '身边还空着', size: 26, color: '#E8C890', y: -200 }),
  );
  // The component receives these by position: 0 is the waiting place, 1 the figure, 2 the detail.
  // There is one panel more than there are tabs.
  const infopanel = [waiting, group({ name: 'figure' }), group({ name: 'detail' })];
  const choice = tabs(
    [
      { name: 'beautytab1', tip: 'beauty_' },
      { name: 'beautytab2', tip: 'detail_' },
    ],
    { y: 244, tabWidth: 130, gap: 10 },
  );
  // Has the same name as the plus in the waiting place. The component is given them under
  // different keys, addbeautybtn and invitebtn, and these tell them apart.
  const addbeautybtn = button('addbeautybtn', { tip: 'replace_', x: 220, y: -246, width: 140, height: 58, size: 24 }).node;
  return group({ name: 'petabilityfetter' }, image(lacquerWell(584, 548)), ...infopanel, choice.node, addbeautybtn).with(
    petabilityfetter,
    {
      infopanel,
      toggles: choice.toggles,
      beautyinfotab: choice.node,
      addbeautybtn,
      invitebtn: invite.node,
    },
  );
};
