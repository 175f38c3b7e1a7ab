/*
 * Builds the panel where one general is chosen for a fight. The list of the player's generals is
 * at the left; the right column, centred on x 252, holds the stage, the slot with the chosen head,
 * the combat power, a hint and the confirm button. List and head come from builders shared with
 * other screens, and their components are handed on so that the panel can connect a choice in the
 * list with the slot.
 */
import { currencyBar, emptyTile, signMedal } from '../../../src/art/kit';
import { fightStand } from '../../../src/art/nightpeak';
import { pvelinehead } from '../../../src/battle/lineup/pvelinehead';
import { nightpeaklinepanel } from '../../../src/contests/nightpeak/nightpeaklinepanel';
import { petlist } from '../../../src/generals/petlist';
import { add, button, group, image, label, paperPanel, touchable } from '../../../src/kit';
import buildGenerals from '../pet/petlist';
import buildHead from '../pve/pvelinehead';

const STAGE = { width: 468, height: 332 };
const SLOT = 1.3;

/** The player's generals at the left, the one place under the lantern at the right. */
export default () => {
  // The builder returns a node; the panel needs the component on it, which the builder must have
  // attached by now.
  const generals = buildGenerals({ x: -262, y: -22 }).getComponent(petlist)!;
  const head = buildHead().getComponent(pvelinehead)!;
  // The head is enlarged through its holder, so its own scale stays untouched.
  const nodePetHeadPos = group({ name: 'nodePetHeadPos', scale: SLOT }, head);
  const powernum = label({ name: 'powernum', type: 'number', size: 24, color: '#FFE08A', x: 28, width: 130 });
  // The empty tile with its plus is added to the slot before the head, so a visible head covers
  // it.
  const place = add(image(emptyTile(136), { name: 'place' }), image(signMedal('plus', 54)));
  // It is made touchable without a handler of its own here.
  touchable(place.node);
  const slot = group({ name: 'slot', x: 252, y: 26 }, place, nodePetHeadPos);
  const power = group(
    { name: 'power', x: 252, y: -92 },
    image(currencyBar(230, 42), { width: 230, height: 42 }),
    label({ type: 'board', size: 20, tip: 'combatforce', x: -70 }),
    powernum,
  );
  return paperPanel(
    'nightpeaklinepanel',
    { size: [1060, 560], title: 'chooseassassin', valance: 'night' },
    generals,
    image(fightStand(STAGE.width, STAGE.height), { ...STAGE, x: 252, y: 46 }),
    slot,
    power,
    label({ name: 'tiptext', type: 'note', size: 20, tip: 'nightpeaktip', x: 252, y: -158, width: 460 }),
    button('okbtn', { tip: 'confirm', x: 252, y: -222, width: 200, height: 58, size: 24 }),
  ).with(nightpeaklinepanel, { generals, head, nodePetHeadPos, powernum });
};
