/*
 * Builds one line of the friends' chat: a head, a speech bubble and rich text, all handed to
 * goodfriendschatitem. The line is anchored at its top edge, so the head at y -36 with a radius of
 * 31 starts 5 units below it.
 */
import { TEXT } from '../../../src/art/brush';
import { speechSheet } from '../../../src/art/tavern';
import { playerHead } from '../../../src/common/cells';
import { RichText } from '../../../src/engine';
import { group, image } from '../../../src/kit';
import { richtextparser } from '../../../src/social/chat/richtextparser';
import { goodfriendschatitem } from '../../../src/social/friends/goodfriendschatitem';

const LONGEST = 248;

export default () => {
  const head = playerHead({ name: 'head', size: 62, y: -36 });
  // Anchored at its top left corner, so a change of size extends it to the right and down.
  const bubble = image(speechSheet(), { name: 'bubble', anchor: [0, 1] });
  const content = group({ name: 'lblContent', anchor: [0, 0.5] });
  content.color = TEXT;
  const lblContent = Object.assign(content.addComponent(RichText), { size: 18, maxWidth: LONGEST });
  content.with(richtextparser);
  return group({ name: 'goodfriendschatitem', width: 500, height: 74, anchor: [0.5, 1] }, head, bubble, content).with(
    goodfriendschatitem,
    { head, bubble, lblContent },
  );
};
