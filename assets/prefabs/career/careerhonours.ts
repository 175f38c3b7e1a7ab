/*
 * Builds the honours page: a board about the next level above a list of achievement rows. The
 * board carries its own component, so careerhonours gets just the list.
 */
import { panelPicture } from '../../../src/art/kit';
import { careerhonours } from '../../../src/career/careerhonours';
import { group, image, listView } from '../../../src/kit';
import buildRow, { ROW } from './careerachievementitem';
import buildNext from './careernextlevel';

const PAGE = { width: 960, height: 620 };

export default () => {
  const list = listView({ name: 'honours', y: -53, width: ROW.width + 4, height: 450, cell: buildRow, spaceY: 6, paddingY: 2 });
  // The board's lower edge is at 184, 12 above the list's upper edge at 172.
  const next = buildNext().setPosition(0, 236);
  return group({ name: 'careerhonours', ...PAGE }, image(panelPicture(PAGE.width, PAGE.height), PAGE), list, next).with(
    careerhonours,
    { list },
  );
};
