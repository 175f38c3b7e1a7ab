/*
 * Builds the notice board: two tabs and a list of titles at the left, the page of the chosen
 * notice at the right. The page is built apart with its own component, which the panel's component
 * receives and can fill when a title is picked. Tabs, titles and the crier go to the same
 * component, so control runs through it and not between the parts.
 */
import { BANNER_HEIGHT, BANNER_WIDTH } from '../../../src/art/banner';
import { inlay } from '../../../src/art/honours';
import { noticecontent } from '../../../src/city/notice/noticecontent';
import { noticepanel } from '../../../src/city/notice/noticepanel';
import { figureOf, group, image, itemList, label, paperPanel, scrollList, tabs } from '../../../src/kit';
import buildTitle from './noticetitleitem';

/** With her drum she is the loudest voice of the street. */
const CRIER = 30008;

/**
 * Builds the right page and returns its node; the caller fetches the component from it. Banner,
 * headline and subtitle stay in place while the content below them scrolls.
 */
function page() {
  // No picture yet, but a fixed size, so the texts below keep their places.
  const banner = image(null, { name: 'banner', y: 146, width: BANNER_WIDTH, height: BANNER_HEIGHT });
  const lblHeadline = label({ name: 'lblHeadline', type: 'heading', size: 26, y: 44, width: BANNER_WIDTH, height: 36 });
  const lblSubtitle = label({ name: 'lblSubtitle', type: 'note', size: 17, y: 12, width: BANNER_WIDTH, height: 26 });
  const content = scrollList({ name: 'content', width: 566, height: 212, y: -108, gap: 12, padding: 6 });
  content.caculateEachChildSize = true;
  return group({ name: 'noticecontent', x: 134, y: -28 }, banner, lblHeadline, lblSubtitle, content).with(noticecontent, {
    banner,
    lblHeadline,
    lblSubtitle,
    content,
  });
}

export default () => {
  // The order here decides the indexes of bar.toggles used at the end: 0 for activities, 1 for the
  // game.
  const bar = tabs(
    [
      { name: 'btnActivityNotice', tip: 'activityannouncement' },
      { name: 'btnGameNotice', tip: 'gameannouncement' },
    ],
    { x: -298, y: 202, tabWidth: 120 },
  );
  // The list gets the builder itself, not a finished node, and makes its title rows with it.
  const titleList = itemList({
    name: 'titleList',
    x: -298,
    y: -41,
    width: 240,
    height: 410,
    gap: 8,
    padding: 6,
    bar: false,
    cell: buildTitle,
  });
  // The group gives the component one node for the whole figure. She is added before the title
  // list, so the titles lie over her.
  const crier = group({ name: 'crier' }, figureOf(CRIER, { x: -298, y: -252, tall: 196 }));
  const content = page();
  return paperPanel(
    'noticepanel',
    { size: [900, 560], title: 'notice', valance: 'awning' },
    image(inlay(590, 470), { x: 134, y: -16, width: 590, height: 470 }),
    crier,
    bar.node,
    titleList,
    content,
  ).with(noticepanel, {
    btnActivityNotice: bar.toggles[0],
    btnGameNotice: bar.toggles[1],
    titleList,
    crier,
    noticeContent: content.getComponent(noticecontent)!,
  });
};
