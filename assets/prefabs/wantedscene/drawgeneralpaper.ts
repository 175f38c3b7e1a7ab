/*
 * Builds one sheet of a draw result: paper, a wash of colour, an item cell, title, name and a
 * rarity word, with a light behind it. The pictures that depend on the result are made beforehand
 * as frames and handed to drawgeneralpaper, which can pick among them. The sheet stands upright
 * here; tilting and enlarging are done by the screens that use it.
 */
import { rarityWords } from '../../../src/art/cells';
import { colourWash, drawSheet } from '../../../src/art/draws/results';
import { glow, sunburst } from '../../../src/art/effect/pieces';
import { itemCell } from '../../../src/common/cells';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { drawgeneralpaper } from '../../../src/generals/draws/drawgeneralpaper';
import { group, image, label } from '../../../src/kit';

/** The light behind a rare sheet breathes and turns. */
const wantedorder: Clip = {
  name: 'wantedorder',
  seconds: 8,
  loop: true,
  tracks: ['root', 'root02'].flatMap((path) => [
    {
      path,
      property: 'angle' as const,
      keys: [
        [0, 0],
        [8, 36],
      ] as const,
    },
    {
      path,
      property: 'scale' as const,
      keys: [
        [0, 1, 'inout'],
        [2, 1.08, 'inout'],
        [4, 1, 'inout'],
        [6, 1.08, 'inout'],
        [8, 1],
      ] as const,
    },
  ]),
};

/**
 * Two additive layers, a soft glow under a sunburst. Built hidden, so a sheet shows no light
 * unless its component asks for it.
 */
const shine = (name: string, tone: 'dark' | 'gold') =>
  group(
    { name, active: false },
    image(glow(tone, 380), { additive: true, opacity: 120 }),
    image(sunburst(tone, 400), { additive: true, opacity: 95 }),
  );

export default () => {
  const root02 = shine('root02', 'dark');
  const root = shine('root', 'gold');
  const flashEffect = group({ name: 'flashEffect' }, root02, root);
  // The player sits on flashEffect because the clip's paths `root` and `root02` are looked up from
  // there. It names no first clip, so the movement must be started.
  flashEffect.addComponent(ClipPlayer).clips = [wantedorder];
  // Five washes, made from 1 to 5 but stored from 0: the wash for 3 is at index 2.
  const colorCircleFrames = [1, 2, 3, 4, 5].map(colourWash);
  const rarityArtwordFrames = rarityWords(30);
  const paper = image(drawSheet(1), { name: 'paper' });
  const colorCircle = image(colorCircleFrames[0], { name: 'colorCircle', y: 22 });
  const face = itemCell({ size: 100, tells: false, y: 22 });
  const lblTitle = label({ name: 'lblTitle', type: 'heading', size: 21, y: 90, width: 120, color: '#A8321E' });
  const lblName = label({ name: 'lblName', type: 'heading', size: 26, y: -46, width: 132 });
  const rarityArtword = image(rarityArtwordFrames[0], { name: 'rarityArtword', y: -82 });
  // This mark also makes drawgeneral1 leave the sprite alone when it refines the sheet's pictures.
  rarityArtword.fits = true;
  return group(
    { name: 'drawgeneralpaper', width: 160, height: 224 },
    flashEffect,
    paper,
    colorCircle,
    face,
    lblTitle,
    lblName,
    rarityArtword,
  ).with(drawgeneralpaper, {
    paper,
    colorCircle,
    rarityArtword,
    lblTitle,
    lblName,
    itemCell: face,
    flashEffect,
    root02,
    root,
    colorCircleFrames,
    rarityArtwordFrames,
  });
};
