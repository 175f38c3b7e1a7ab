/*
 * Builds one row of the main attributes, from left to right: icon on a tile, name, value, arrow
 * with the difference, and the grade. The pictures that can change are drawn up front as lists of
 * frames, and the component gets these lists along with the sprites, so it can swap pictures by
 * index.
 */
import { wordArt } from '../../../../src/art/cells';
import { emblem } from '../../../../src/art/emblem';
import { tilePicture } from '../../../../src/art/kit';
import { growthArrow, rowSheen } from '../../../../src/art/limelight';
import { abilitymainitem } from '../../../../src/generals/detail/abilitymainitem';
import { group, image, label } from '../../../../src/kit';
import buildFire from '../../effect/property';

/**
 * The order counts: abilityIconFrames is made from it one to one, so moving a name changes the
 * icon found at that index.
 */
const ICONS = ['buff_18', 'equip_sword', 'equip_shield', 'robe_4', 'buff_7'];
/**
 * From lowest to highest, and again the index is what counts: rarityFrames[0] is D and
 * rarityFrames[5] is SS.
 */
const GRADES = [
  ['D', '#CFC6B4'],
  ['C', '#7CC46C'],
  ['B', '#7CC46C'],
  ['A', '#5AA8E4'],
  ['S', '#C07AE8'],
  ['SS', '#F6B93C'],
] as const;
const [WIDTH, HEIGHT] = [576, 52];

export default () => {
  const background = image(rowSheen(WIDTH, HEIGHT), { name: 'background' });
  const abilityIcon = image(null, { name: 'abilityIcon', width: 32, height: 32 });
  const icon = group({ x: -246 }, image(tilePicture(1, 40)), abilityIcon);
  // Listed before the value, so the flames lie behind the number. The effect is drawn at half size
  // and partly transparent.
  const burning = group({ name: 'burning', x: 18, y: -4, scale: 0.5, opacity: 165, active: false }, buildFire());
  const name = { type: 'heading', size: 25, color: '#FFF0CC', anchor: [0, 0.5], align: 'left' } as const;
  const lblAbilityName = label({ ...name, name: 'lblAbilityName', x: -212, width: 150 });
  // Anchored at its right edge, so the digits end at 52 whatever their count and never run into
  // the arrow, which begins at 68.
  const lblValue = label({
    name: 'lblValue',
    type: 'number',
    size: 29,
    x: 52,
    anchor: [1, 0.5],
    align: 'right',
    width: 150,
    outline: true,
  });
  const lblDelta = label({ name: 'lblDelta', type: 'number', size: 24, x: 98, anchor: [0, 0.5], align: 'left', width: 90 });
  // Index 0 holds the arrow made with false, index 1 the one made with true; the row starts with
  // the latter.
  const arrowFrames = [growthArrow(false), growthArrow(true)];
  const arrow = image(arrowFrames[1], { name: 'arrow', x: 80, width: 24, height: 26 });
  // Covers 67 to 157, which is also the ground of the arrow and the difference, so it can only be
  // read when those two are hidden.
  const lblNotChange = label({ name: 'lblNotChange', text: '持平', size: 21, color: '#CDB48C', x: 112, width: 90 });
  const rarityFrames = GRADES.map(([word, colour]) => wordArt(word, colour, 30));
  const rarity = image(rarityFrames[0], { name: 'rarity', x: 240 });
  rarity.fits = true;
  const parts = { background, abilityIcon, rarity, lblAbilityName, lblValue, lblDelta, arrow, lblNotChange };
  const node = group(
    { name: 'abilitymainitem', width: WIDTH, height: HEIGHT },
    background,
    icon,
    burning,
    lblAbilityName,
    lblValue,
    lblDelta,
    arrow,
    lblNotChange,
    rarity,
  );
  return node.with(abilitymainitem, { ...parts, burning, abilityIconFrames: ICONS.map(emblem), rarityFrames, arrowFrames });
};
