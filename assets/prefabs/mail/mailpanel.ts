/*
 * Builds the mail window: a list of letters on the left, the opened letter on the right and two
 * buttons below. The letter's text, sender, awards and marks form one detail group, with a
 * separate label for the case without mail. The rows come from the mail item builder and the award
 * cells from a small builder here. All changing parts are handed to the mailpanel component.
 */
import { emblem } from '../../../src/art/emblem';
import { dividerPicture, sealPicture, wellPicture } from '../../../src/art/kit';
import { unfoldedLetter } from '../../../src/art/mail';
import { itemCell } from '../../../src/common/cells';
import { RichText } from '../../../src/engine';
import { add, button, group, image, label, listView, paperPanel, scrollList } from '../../../src/kit';
import { mailawarditem, mailpanel } from '../../../src/social/mail/mailpanel';
import buildMail from './mailitem';

/**
 * Serves both as place and as size, for the painted letter, the detail group over it and the label
 * shown without mail, so they move together.
 */
const PAPER = { width: 568, height: 394, x: 214, y: 26 };
const AWARD = 73;

function buildAward() {
  const cell = itemCell({ size: AWARD });
  return group({ name: 'mailawarditem', width: AWARD, height: AWARD }, cell).with(mailawarditem, { cell });
}

function text() {
  // Anchored at its upper left corner, the text keeps its first line in place and grows downwards.
  // The width of 488 is twice 244, which leaves equal margins on both sides.
  const node = group({ name: 'lblRichContent', x: -244, y: 118, anchor: [0, 1] });
  node.color = '#4A2E1E';
  return Object.assign(node.addComponent(RichText), { size: 20, lineHeight: 33, maxWidth: 488 });
}

export default () => {
  const scrollView_Mails = listView({
    name: 'scrollView_Mails',
    width: 380,
    height: 388,
    x: -306,
    y: 26,
    spaceY: 3,
    cell: buildMail,
  });
  const lblMailTitle = label({ name: 'lblMailTitle', type: 'title', size: 32, color: '#56362C', width: 480, height: 46, y: 150 });
  const lblRichContent = text();
  const lblSender = label({
    name: 'lblSender',
    type: 'title',
    size: 27,
    color: '#A8321E',
    width: 300,
    align: 'right',
    x: 92,
    y: -52,
  });
  // Takes almost the same place as the sender, 4 lower and with the same right edge, so the two
  // would overlap if both were shown.
  const lblExpired = label({ name: 'lblExpired', type: 'note', size: 16, width: 300, align: 'right', x: 92, y: -56 });

  const scrollView_Awards = scrollList({
    name: 'scrollView_Awards',
    kind: 'row',
    width: 340,
    height: 84,
    x: -12,
    cell: buildAward,
  });
  // A child of the detail group rather than of the awards, so it can be shown or hidden apart from
  // them.
  const iconChecked = group(
    { name: 'iconChecked', x: 208 },
    image(sealPicture('收', 50), { y: 9, angle: 8 }),
    label({ name: 'lblAlreadyGet', type: 'note', size: 15, tip: 'alreadyreceive', y: -31 }),
  );
  const nodeAwards = group(
    { name: 'nodeAwards', y: -124 },
    image(dividerPicture(480), { y: 48, width: 480 }),
    label({ name: 'lblStrAward', type: 'heading', size: 21, color: '#8A5A2C', tip: 'award_2', x: -218 }),
    scrollView_Awards,
  );
  const nodeDetail = group(
    { name: 'nodeDetail', ...PAPER },
    lblMailTitle,
    lblRichContent,
    lblSender,
    lblExpired,
    nodeAwards,
    iconChecked,
  );
  // The same height as nodeAwards, which brings the seal level with the row of awards.
  iconChecked.y = -124;
  // The height must follow the spread, or the 394 of PAPER would replace the 40. The bird added
  // below counts from this label: -306 - 214 = -520, which is x = -306 in the window, the middle
  // of the list.
  const lblNoMail = label({
    name: 'lblNoMail',
    type: 'heading',
    size: 24,
    color: '#9A7A54',
    tip: 'nomail',
    ...PAPER,
    height: 40,
  });

  // The bird rests where the letters would lie.
  add(lblNoMail, image(emblem('bird'), { name: 'bird', x: -306 - PAPER.x, width: 150, height: 150, opacity: 110 }));

  const foot = { y: -216, width: 196, height: 54, size: 23 };
  const btnOneKeyReceive = button('btnOneKeyReceive', { ...foot, kind: 'gold', tip: 'onekeyreceive', x: -306 });
  const btnReceive = button('btnReceive', { ...foot, tip: 'receive_2', x: PAPER.x });
  // The sunken field and the letter come first because the list and the detail group lie on them.
  return paperPanel(
    'mailpanel',
    { size: [1080, 540], title: '邮件' },
    image(wellPicture(394, 402), { x: -306, y: 26, width: 394, height: 402 }),
    image(unfoldedLetter(PAPER.width, PAPER.height), PAPER),
    lblNoMail,
    nodeDetail,
    scrollView_Mails,
    btnOneKeyReceive,
    btnReceive,
  ).with(mailpanel, {
    scrollView_Mails,
    nodeDetail,
    lblNoMail,
    lblMailTitle,
    lblRichContent,
    lblSender,
    lblExpired,
    nodeAwards,
    scrollView_Awards,
    iconChecked,
    btnReceive,
    btnOneKeyReceive,
  });
};
