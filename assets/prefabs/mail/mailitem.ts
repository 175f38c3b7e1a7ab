/*
 * Builds one row of the mail list, with icon, title, date and a mark for letters already read. The
 * component receives two sets of row pictures and two icons to choose from, together with the
 * nodes they are shown on.
 */
import { emblem } from '../../../src/art/emblem';
import { sealPicture } from '../../../src/art/kit';
import { postPicture } from '../../../src/art/mail';
import { group, image, label, touchable } from '../../../src/kit';
import { mailitem } from '../../../src/social/mail/mailitem';

const ROW = { width: 372, height: 76 };

/**
 * The order new, handled, chosen is fixed, since the component gets plain tuples without names.
 * Both sets must keep it.
 */
const frames = (post: Parameters<typeof postPicture>[0]) =>
  [postPicture(post, 'new'), postPicture(post, 'handled'), postPicture(post, 'chosen')] as const;

export default () => {
  const [normalFrame, npcFrame] = [frames('parcel'), frames('letter')];
  const background = image(normalFrame[0], { name: 'bg', ...ROW });
  // Holds its size and place without a picture; the two possible icons are handed over separately.
  const sprIcon = image(null, { name: 'sprIcon', width: 52, height: 52, x: -142, y: 1 });
  const lblTitle = label({ type: 'heading', size: 21, name: 'lblTitle', width: 210, align: 'left', x: 0, y: 14 });
  const lblDate = label({ type: 'note', size: 16, name: 'lblDate', width: 210, align: 'left', x: 0, y: -15 });
  const nodeReaded = group(
    { name: 'nodeReaded', x: 146 },
    image(sealPicture('阅', 36), { y: 11, angle: 8, opacity: 205 }),
    label({ type: 'note', size: 16, name: 'lblAlreadyRead', tip: 'alreadyread', y: -19 }),
  );
  const node = group({ name: 'mailitem', ...ROW }, background, sprIcon, lblTitle, lblDate, nodeReaded);
  touchable(node);
  const icons = { sprfBird: emblem('bird'), sprfNpc: emblem('letter') };
  return node.with(mailitem, { background, normalFrame, npcFrame, ...icons, sprIcon, lblTitle, lblDate, nodeReaded });
};
