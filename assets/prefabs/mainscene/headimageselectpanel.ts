/*
 * Builds the panel where a player picks a head, frame, general, beauty or title to wear. Each kind
 * has a view with a list on the left and a preview on the right, and the first two also have a
 * second row of tabs. Names, tips, lists, halls, previews and views are parallel arrays, so one
 * index must mean the same kind in all of them. The panel component receives them and works the
 * tabs.
 */
import { inlay, titleMedal } from '../../../src/art/honours';
import { flat, sceneryFor } from '../../../src/art/scenery';
import { headimagepreview } from '../../../src/city/identity/headimagepreview';
import { headimageselectpanel } from '../../../src/city/identity/headimageselectpanel';
import { itemCell, playerHead } from '../../../src/common/cells';
import { Label } from '../../../src/engine';
import { add, button, group, image, label, listView, paperPanel, row, tabs, titleSign } from '../../../src/kit';
import { lampBehind } from '../charge/bundle';
import buildPetHead from '../pet/pethead';
import buildTitle from './headimageselecttitleitem';

const LIST = { x: -138, width: 584 };
/**
 * Begins at 184, while the list ends at 154: a gap of 30 between them.
 */
const PREVIEW = { x: 312, y: -16, width: 256, height: 484 };

/** Where pictures hang, and where figures stand. */
const WALL = { y: 92 };
const FLOOR = { y: -72, scale: 0.86 };

/** `scene` names the hall in which a figure stands. */
function preview(use: string, scene = ''): headimagepreview {
  // A figure stands a little smaller and lower, on the floor of its scene; a picture hangs above
  // the middle.
  const slot = group({ name: 'slot', ...(scene ? FLOOR : WALL) });
  const lblName = label({ name: 'lblName', type: 'heading', size: 22, y: -108, width: 230, height: 30 });
  const lblState = label({ name: 'lblState', size: 17, y: 14, width: 200 });
  const lblHow = label({ name: 'lblHow', type: 'note', y: -142, width: 226, height: 42, lines: 2 });
  const lblTime = label({ name: 'lblTime', type: 'number', size: 15, color: '#B8200F' });
  // The row starts hidden and takes lblTime with it, so showing the time means activating this
  // parent, not the label alone.
  const time = row(
    { name: 'time', gap: 4, y: -172, height: 20, active: false },
    label({ tip: 'servicelife', type: 'note' }),
    lblTime,
  );
  const btnUse = button(use, { tip: 'use', y: -208, width: 160 }).node;
  // Takes nearly the same place as the use button and starts hidden; showing both would print one
  // over the other.
  const locked = label({ name: 'locked', tip: 'lock', type: 'heading', size: 22, color: '#8A6A44', y: -206 }).node;
  locked.active = false;
  return group({ name: 'preview', ...PREVIEW }, slot, lblName, lblState, lblHow, time, btnUse, locked)
    .with(headimagepreview, { slot, lblName, lblState, lblHow, lblTime, btnUse, locked })
    .getComponent(headimagepreview)!;
}
/**
 * Covers the same rectangle as the preview but is a node of its own, put before it in the view so
 * that it stays behind slot and texts.
 */
const ground = (scene: string) =>
  add(
    image(inlay(PREVIEW.width, PREVIEW.height), { name: 'ground', ...PREVIEW }),
    scene ? image(flat(sceneryFor(scene), PREVIEW.width - 16, 320), { y: 74 }) : lampBehind({ ...WALL, radius: 118 }),
  );

export default () => {
  const names = ['Head', 'Frame', 'General', 'Beauty', 'Title'].map((name) => `toggle${name}`);
  const tips = ['headimage', 'border', 'changegeneralimage', 'changebeautyimage', 'title'];
  const bar = tabs(
    names.map((name, i) => ({ name, tip: tips[i] })),
    { x: LIST.x, y: 222, tabWidth: 118 },
  );
  // Both rows name their tabs toggle1, toggle2 and so on, so a search by name must start within
  // the right view.
  const kinds = (...own: string[]) =>
    tabs(
      own.map((tip, i) => ({ name: `toggle${i + 1}`, tip })),
      { x: LIST.x, y: 161, tabWidth: 130 },
    );
  const headKinds = kinds('allheadimage', 'normalheadimage', 'specialheadimage');
  const frameKinds = kinds('allborder', 'classnameborder', 'timelimitborder');

  // The short list runs from 128 down to -256, the long one from 184 to the same bottom. The 56
  // saved at the top make room for the second row of tabs at 161.
  const short = { ...LIST, y: -64, height: 384 };
  const long = { ...LIST, y: -36, height: 440 };
  const five = { gridnum: 5, spaceX: 10, paddingX: 10, spaceY: 14, paddingY: 10 };
  const four = { gridnum: 4, spaceX: 16, paddingX: 16, spaceY: 14, paddingY: 10 };
  // Later keys win in these spreads: the general list takes paddingY 16 in place of the 10 from
  // four.
  const lists = [
    listView({ ...short, ...five, name: 'headList', cell: () => playerHead().node }),
    listView({ ...short, ...four, name: 'frameList', cell: () => itemCell().node }),
    listView({ ...long, ...four, name: 'generalList', cell: buildPetHead, paddingY: 16 }),
    listView({ ...long, ...five, name: 'beautyList', cell: () => itemCell().node }),
    listView({ ...long, name: 'titleList', cell: buildTitle, spaceY: 8, paddingY: 4 }),
  ];
  // The two named halls stand at the indexes of General and Beauty, the kinds shown as standing
  // figures.
  const halls = ['', '', 'PetMainScene', 'BeautyOwnScene', ''];
  // The button's name follows from the tab's: toggleHead gives btnUseHead.
  const previews = names.map((name, i) => preview(name.replace('toggle', 'btnUse'), halls[i]));
  // From the third view on, the lookup in the pair yields undefined, and group is given no second
  // row of tabs.
  const views = lists.map((list, i) =>
    group({ name: `view${i}` }, [headKinds, frameKinds][i]?.node, list, ground(halls[i]), previews[i]),
  );
  // The faint trace of a medal, while no title is chosen.
  views[4].find('ground')?.addChild(image(titleMedal(2), { ...WALL, scale: 1.4, opacity: 36 }).node);
  // Made by hand rather than through paperPanel's title, because the component needs the sign's
  // label to change its words.
  const sign = titleSign('更换头像框', { y: 286 });
  return paperPanel('headimageselectpanel', { size: [960, 576] }, bar.node, ...views, sign).with(headimageselectpanel, {
    lblTitle: sign.getComponentInChildren(Label)!,
    toggles: bar.toggles,
    views,
    lists,
    previews,
    headToggles: headKinds.toggles,
    frameToggles: frameKinds.toggles,
  });
};
