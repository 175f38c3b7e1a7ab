/*
 * Builds the screen on which the owned beauties' houses stand in a sideways list, with a row of
 * six entrance medals above. The list is given only its cell builder here; the scene component
 * receives the list itself, the galaxy medal and the light behind that medal.
 */
import { courtyard } from '../../src/art/doors';
import { emblem } from '../../src/art/emblem';
import { medalPicture, signMedal } from '../../src/art/kit';
import { halo } from '../../src/art/shell';
import { beautyownscene } from '../../src/beauties/own/beautyownscene';
import { Align, Button } from '../../src/engine';
import { group, image, label, listView, type Part, pictureButton, sceneRoot, toOwner } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import buildHouse from '../prefabs/beauty/beautyhouseitem';

const MEDAL = 64;
const STEP = 100;

/** The entrances hang in a row above the roofs. */
const entrances = [
  { name: 'btnHandbook', face: 'handbook', text: '图鉴' },
  { name: 'btnZhen', face: 'embattle4', text: '同台' },
  { name: 'btnGalaxy', face: 'stars', text: '星座' },
  { name: 'btnAward', face: 'gift', text: '奖励' },
  { name: 'btnSkinShop', face: 'beautyskin', text: '皮肤' },
  { name: 'charmpreviewbtn', face: 'heart', text: '魅力' },
] as const;

/**
 * Extra parts go in ahead of the plate, which is how the light comes to lie behind the medal. The
 * row is centred for any number of entrances: six of them stand from x -250 to 250.
 */
function entrance({ name, face, text }: (typeof entrances)[number], i: number, ...more: Part[]) {
  const plate = image(medalPicture('plum', MEDAL), { y: 10 });
  const node = group(
    { name, x: (i - (entrances.length - 1) / 2) * STEP, width: 88, height: 92 },
    ...more,
    plate,
    image(emblem(face), { width: 42, height: 42, y: 11 }),
    label({ type: 'scenery', text, size: 22, y: -30 }),
  );
  node.addComponent(Button).onClick(toOwner).sprite = plate;
  return node;
}

export default () => {
  const list = listView({ name: 'listnode', width: 1280, height: 660, spaceX: 0, horizontal: true, cell: buildHouse });
  const lit = image(halo(), { name: 'sprfBeautyGalaxyLight', y: 10, width: 120, height: 120, active: false });
  // Entrances other than the galaxy pass false in place of a part, so only that medal holds the
  // light.
  const medals = entrances.map((look, i) => entrance(look, i, look.name === 'btnGalaxy' && lit));
  const bar = group({ name: 'entrances', width: 600, height: 92 }, ...medals);
  bar.addComponent(Align).set({ top: 8 });
  const closebtn = pictureButton('closebtn', signMedal('left', 58, 'wood')).node;
  closebtn.addComponent(Align).set({ left: 13, top: 13 });
  // The medal is found by the name in the entrances table. Renaming btnGalaxy there also breaks
  // the test that adds the light.
  return sceneRoot(scenerybehind(courtyard()), list, bar, closebtn).with(beautyownscene, {
    list,
    btnBeautyGalaxy: medals.find(({ name }) => name === 'btnGalaxy')!,
    sprfBeautyGalaxyLight: lit,
  });
};
