/*
 * Builds the jointed puppets of the women and draws still pictures from them. beautyFigure looks
 * in a cache and otherwise has build assemble a figure: costume paints the parts of all three
 * costumes, onStage lays scarves over the second, bonesOf sets up the joints, and motionsOf
 * supplies the animations. Parts, slots and skins are tied together by name alone, so a part shows
 * only where a slot or a motion names it. beautyPicture takes such a figure, works out where the
 * feet fall in the chosen frame, and draws what lies within.
 */
import type { BoneData, FigureData, SkinPart, SlotData } from '../../engine/figuredata';
import type { Picture } from '../../engine/picture';
import { type Box, type Craft, cut, NONE, type Size } from './craft';
import { ground, halo } from './general';
import { drawFigure } from './still';
import { HANGING, paintArm, paintForearm, paintHand, paintSleeve, roomOf, shaded, shadedSkin } from './womanarm';
import {
  paintBodice,
  paintCollar,
  paintEnds,
  paintNeck,
  paintSash,
  paintScarf,
  paintShin,
  paintShoes,
  paintThigh,
  type Scarf,
} from './womandress';
import { inHead, MOODS, type MoodName, paintFace, paintMood } from './womanface';
import { paintFall, paintFrame, paintPile } from './womanhair';
import { paintDrops, paintEarring, paintJewels } from './womanjewels';
import { forearmOf, jointsOf, motionsOf, poseOf, SLEEVE_STEP } from './womanmotions';
import { paintOver, paintSkirt, reachOf } from './womanskirt';
import { CANOPIES, CHARMS, CUP, FAR, LOADS, NEAR, type Thing } from './womanthings';
import { type Dress, type Woman, womanOf } from './women';

/**
 * Scarves that belong to a woman in all her costumes. Those not listed have none until the stage
 * skins add them.
 */
const SCARVES: Readonly<Record<number, Scarf>> = {
  30007: 'wind',
  30009: 'short',
  30014: 'bow',
  30016: 'bow',
  30022: 'fall',
  30027: 'wind',
};
/**
 * Boxes are left, top, right and foot around the carrying joint, with y running down. 'before' is
 * the front piece, which costume adds to 'fall' and onStage uses by itself.
 */
const SCARF_BOXES: Record<Scarf, Box> = {
  wind: [-128, -22, 10, 74],
  bow: [-126, -144, 84, 146],
  fall: [-100, -8, 10, 192],
  short: [-46, -8, 10, 80],
  before: [-34, -4, 78, 136],
};
/**
 * The entry for 'none' is there because the type asks for every key; costume skips that case and
 * paints nothing.
 */
const OVER_BOXES: Readonly<Record<Dress['over'], Box>> = {
  none: [0, 0, 1, 1],
  apron: [-6, -4, 22, 128],
  leather: [-20, -6, 30, 66],
  pennants: [-58, -8, 46, 102],
  coat: [-82, -8, 46, 208],
  fins: [-88, -12, 74, 102],
  hips: [-34, -8, 34, 56],
  strips: [-54, -8, 42, 132],
};

/** Back to front: the joint that carries each part. */
const SLOTS: readonly (readonly [name: string, bone: string])[] = [
  ['ground', 'root'],
  ['halo', 'hip'],
  ['canopy', 'thing'],
  ['scarf', 'back'],
  ['load', 'back'],
  ['fall', 'fall'],
  ['fararm', 'fararm'],
  ['farforearm', 'farforearm'],
  ['farsleeve', 'farsleeve'],
  ['farthing', 'farthing'],
  ['farhand', 'farhand'],
  ['farthigh', 'farthigh'],
  ['farshin', 'farshin'],
  ['thigh', 'thigh'],
  ['shin', 'shin'],
  ['shoes', 'body'],
  ['skirt', 'skirt'],
  ['over', 'skirt'],
  ['neck', 'head'],
  ['bodice', 'torso'],
  ['sash', 'waist'],
  ['ends', 'ends'],
  ['charm', 'waist'],
  ['face', 'head'],
  ['mood', 'head'],
  ['hair', 'head'],
  ['earring', 'earring'],
  ['drops', 'drops'],
  ['thing', 'thing'],
  ['hand', 'hand'],
  ['arm', 'arm'],
  ['forearm', 'forearm'],
  ['sleeve', 'sleeve'],
  ['collar', 'torso'],
  ['veil', 'scarf'],
];

/** From the hips' joint to the waist, and further to the ribs, where some tie their skirts. */
const WAIST = 36;
const HIGH = 22;
/**
 * Bones count y upwards from the ground, unlike the pictures. Thigh and shin take 70 each below a
 * joint 2 under the hip, which leaves 8 for the foot.
 */
const HIP = 150;
/** How far stilts lift her. */
const STILTS = 52;
/**
 * Smaller pictures get larger heads, so that the face can still be read.
 */
const HEADS: Record<Size, number> = { full: 1, battle: 1.24, tiny: 1.5 };

/**
 * Each bone is placed relative to its parent, and parents are listed before their children. The
 * resting angles come from the woman's pose. Her own scale sits on 'body' and not on 'root', so
 * the ground, which hangs on the root, keeps its size.
 */
function bonesOf(woman: Woman, size: Size): BoneData[] {
  const angles = jointsOf(poseOf(woman));
  // A joint that the pose doesn't mention rests at 0. The extra fields are spread last and so win
  // over the ones before them.
  const bone = (name: string, parent: string | undefined, x = 0, y = 0, more: Partial<BoneData> = {}): BoneData => ({
    name,
    parent,
    x,
    y,
    angle: angles[`${name}.angle`] ?? 0,
    ...more,
  });
  const scale = HEADS[size];
  const [scaleX, scaleY] = scaleOf(woman);
  return [
    bone('root', undefined),
    bone('body', 'root', 0, 0, { scaleX, scaleY }),
    bone('hip', 'body', 0, hipOf(woman)),
    bone('torso', 'hip'),
    bone('head', 'torso', 1, 92, { scaleX: scale, scaleY: scale }),
    bone('fall', 'head', -4, 18),
    bone('earring', 'head', -12.8, 23.1),
    bone('drops', 'head', -16.6, 44),
    bone('back', 'torso', -6, 80),
    bone('scarf', 'torso', 2, 50),
    bone('waist', 'torso', 0, WAIST),
    bone('ends', 'torso', 1, WAIST - 2),
    bone('fararm', 'torso', 15, 81),
    bone('farforearm', 'fararm', 0, -41),
    bone('farhand', 'farforearm', 0, -37),
    bone('farthing', 'farhand', 0, -6, { level: true }),
    bone('farsleeve', 'farforearm', 0, 0, { level: true }),
    bone('farthigh', 'hip', 8, -2),
    bone('farshin', 'farthigh', 0, -70),
    bone('thigh', 'hip', -6, -2),
    bone('shin', 'thigh', 0, -70),
    bone('skirt', 'hip', 0, WAIST),
    bone('arm', 'torso', -15, 80),
    bone('forearm', 'arm', 0, -41),
    bone('hand', 'forearm', 0, -37),
    bone('thing', 'hand', 0, -5, { level: true }),
    bone('sleeve', 'forearm', 0, 0, { level: true }),
  ];
}

/**
 * On stilts the hip is at 202, which the scale of 0.86 brings down to about 174.
 */
const hipOf = ({ legs }: Woman) => HIP + (legs === 'stilts' ? STILTS : 0);
/** One woman is small and round. The one on stilts is drawn smaller, to make up for their height. */
const scaleOf = ({ id, legs }: Woman): readonly [number, number] =>
  id === 30018 ? [1.025, 0.94] : legs === 'stilts' ? [0.86, 0.86] : [1, 1];

/**
 * Decides whether legs are painted or just shoes, how long the skirt is, how high it is tied, and
 * which way of moving motionsOf is asked for. The 'wind' skirt counts for one woman alone.
 */
const showsLegs = ({ skirt }: Dress, { id }: Woman) =>
  skirt === 'knee' || skirt === 'split' || (skirt === 'wind' && id === 30027);

/** What she wears in one of her three costumes. */
function costume(woman: Woman, look: number, size: Size): Record<string, SkinPart> {
  const dress = woman.wardrobe[look];
  const { silks, sleeve } = dress;
  // Limbs on the far side are painted in darker silks and skin, which sets them behind the body.
  const dim = shaded(silks);
  const { id, skin, waist, hands } = woman;
  const dimSkin = shadedSkin(skin);
  const parts: Record<string, SkinPart> = { none: NONE };
  // Paints one part and files it under its slot's name. With `own` the key leaves out the costume,
  // so all three share one picture; pass it only when the painter uses nothing from the dress, or
  // one costume's look would show in the others.
  const wear = (name: string, box: Box, paint: (craft: Craft) => void, own = false) => {
    // What doesn't change with the costume is painted once for all of them.
    parts[name] = cut(`woman/${name}/${woman.key}${own ? '' : `/${look}`}`, box, paint)({ size });
  };
  // Most women lack some of these things, and a missing one is passed over without a part.
  const carry = (name: string, thing: Thing | undefined) => thing && wear(name, thing.box, (craft) => thing.paint(craft, silks));

  parts.ground = ground({ size });
  parts.halo = halo({ size });
  carry('canopy', CANOPIES[id]);
  carry('load', LOADS[id]);
  carry('thing', NEAR[id]);
  carry('farthing', FAR[id]);
  carry('charm', CHARMS[id]);
  // No slot is called 'cup'. The picture lies ready in the skin so that another slot can be
  // switched to it.
  carry('cup', CUP);
  // Gives empty hands an empty picture, because build drops every slot whose name no costume has,
  // and the slot 'thing' has to stay.
  parts.thing ??= NONE;
  const scarf = SCARVES[id];
  if (scarf) wear('scarf', SCARF_BOXES[scarf], (craft) => paintScarf(craft, scarf, silks.second));
  // A falling scarf has two pieces, one behind the body and one in front, as they belong to slots
  // far apart in the order.
  if (scarf === 'fall') wear('veil', SCARF_BOXES.before, (craft) => paintScarf(craft, 'before', silks.second));

  if (woman.fall !== 'none') wear('fall', [-76, -46, 28, 112], (craft) => paintFall(craft, woman, silks.trim));
  wear('neck', [-12, -20, 12, 9], (craft) => paintNeck(craft, skin), true);
  wear(
    'face',
    [-38, -92, 26, 2],
    (craft) =>
      inHead(craft, () => {
        paintPile(craft, woman);
        paintFace(craft, woman);
      }),
    true,
  );
  // The calm mood takes the slot's own name and so is what shows at rest. The others have no slot
  // and wait under names such as 'mood-' followed by the mood.
  for (const mood of Object.keys(MOODS) as MoodName[])
    wear(
      mood === 'calm' ? 'mood' : `mood-${mood}`,
      [-19, -46, 23, -11],
      (craft) => inHead(craft, () => paintMood(craft, woman, mood)),
      true,
    );
  // A second picture for the head, since the frame of hair and the jewels lie over the face and
  // its moods, while the pile lies behind them.
  wear(
    'hair',
    [-48, -98, 34, 16],
    (craft) =>
      inHead(craft, () => {
        paintFrame(craft, woman);
        paintJewels(craft, woman);
      }),
    true,
  );
  wear('earring', [-4, -2, 4, 9], (craft) => paintEarring(craft, woman), true);
  wear('drops', [-5, -3, 5, 16], (craft) => paintDrops(craft, woman), true);

  // A skirt tied at the ribs needs a 'band' collar and a skirt that hides the legs and isn't
  // 'fish'.
  const high = dress.collar === 'band' && dress.skirt !== 'fish' && !showsLegs(dress, woman);
  const lift = high ? HIGH : 0;
  // A plain long skirt measures 184 from the waist. Tied 22 higher it becomes 206, so its hem
  // stays at the same height.
  const length = dress.skirt === 'knee' ? woman.knee : dress.skirt === 'robe' ? 180 : showsLegs(dress, woman) ? 146 : 184 + lift;
  // Box and brush move up by the same lift. With a lift of 22 the sash's box goes from -14 and 21
  // to -36 and -1; moving just one of them would cut the sash off.
  const raised = (name: string, [left, top, right, foot]: Box, paint: (craft: Craft) => void) =>
    wear(name, [left, top - lift, right, foot - lift], (craft) => {
      craft.brush.translate(0, -lift);
      paint(craft);
    });
  raised('skirt', reachOf(dress.skirt, length), (craft) => paintSkirt(craft, dress, length));
  if (dress.over !== 'none') raised('over', OVER_BOXES[dress.over], (craft) => paintOver(craft, dress, length));
  wear('bodice', [-26, -100, 26, -18], (craft) => paintBodice(craft, dress, skin));
  raised('sash', [-19, -14, 19, 21], (craft) => paintSash(craft, waist, silks));
  if (waist !== 'coins') raised('ends', [-18, -10, 24, 98], (craft) => paintEnds(craft, waist, silks));
  if (dress.neck !== 'none') wear('collar', [-34, -101, 32, -46], (craft) => paintCollar(craft, dress));

  // Under a long skirt the four leg parts are left out and one picture of both shoes, fixed to the
  // body, takes their place.
  if (showsLegs(dress, woman)) {
    const { legs } = woman;
    // Stilts need a box 60 units deeper than a bare shin.
    const shin: Box = legs === 'stilts' ? [-22, -10, 24, 139] : [-20, -10, 24, 79];
    wear('thigh', [-19, -11, 19, 77], (craft) => paintThigh(craft, legs, silks));
    wear('shin', shin, (craft) => paintShin(craft, legs, dress, skin));
    const shade = { ...dress, silks: dim };
    wear('farthigh', [-19, -11, 19, 77], (craft) => paintThigh(craft, legs, dim));
    wear('farshin', shin, (craft) => paintShin(craft, legs, shade, dimSkin));
  } else
    wear('shoes', [-16, -14, 31, 1], (craft) => {
      craft.brush.translate(0, -5);
      paintShoes(craft, silks);
    });

  wear('arm', [-11, -14, 12, 50], (craft) => paintArm(craft, dress, silks, skin));
  // The near arm mirrored, and its box with it: -11 and 12 become -12 and 11.
  wear('fararm', [-12, -14, 11, 50], (craft) => {
    craft.brush.scale(-1, 1);
    paintArm(craft, dress, dim, dimSkin);
  });
  wear('forearm', [-12, -12, 12, 43], (craft) => paintForearm(craft, sleeve, silks, skin));
  wear('farforearm', [-12, -12, 12, 43], (craft) => paintForearm(craft, sleeve, dim, dimSkin));
  wear('hand', [-10, -5, 15, 22], (craft) => paintHand(craft, hands[0], skin), true);
  wear('farhand', [-10, -5, 15, 22], (craft) => paintHand(craft, hands[1], skin), true);
  // Other sleeves are painted on the arm itself and need no pictures of their own.
  if (!HANGING.includes(sleeve)) return parts;
  const rest = poseOf(woman);
  for (const side of ['', 'far'] as const) {
    const colours = side ? dim : silks;
    const hang = (name: string, degrees: number) =>
      wear(`${side}sleeve${name}`, roomOf(sleeve, degrees), (craft) => paintSleeve(craft, dress, colours, degrees));
    // The sleeve at the resting angle takes the bare name of its slot, so it shows when no motion
    // is running.
    hang('', forearmOf(rest, side ? rest.farArm : rest.arm));
    // Fifteen more pictures for each side, one for each step of the forearm's angle, named from
    // 'sleeve-7' to 'sleeve7'. A motion can change pictures as the arm swings, so the cloth is
    // redrawn for each angle and not merely turned.
    for (let step = -7; step <= 7; step++) hang(String(step), step * SLEEVE_STEP);
  }
  return parts;
}

/**
 * Keeps every figure once built. Callers share the same object, so they must not change it.
 */
const figures = new Map<string, FigureData>();

/**
 * A beauty's puppet: 300 units high, facing right, origin between the feet. `look` counts her costumes from 0; the skins "01" to
 * "03" are all three, "001" to "003" what she puts on for the stage. Small ones have larger heads.
 */
export function beautyFigure(id: number, look = 0, size: Size = 'full'): FigureData {
  const key = `beauty/${id}/${look}/${size}`;
  // The woman is looked up and built only when the key is new. Looks 0 and 3 wear the same costume
  // but are stored apart, as the key holds the number as given.
  const figure = figures.get(key) ?? build(key, womanOf(id), look, size);
  figures.set(key, figure);
  return figure;
}

/** On the stage she wears her second costume; each further step lays a scarf over it, and never takes anything away. */
function onStage(woman: Woman, worn: Record<string, SkinPart>, size: Size): readonly Record<string, SkinPart>[] {
  const { second } = woman.wardrobe[1].silks;
  // Names beginning with 'stage' keep these scarves apart from those that costume cuts for the
  // same woman.
  const scarf = (name: string, cloth: Scarf): Record<string, SkinPart> => ({
    [name]: cut(`woman/stage${name}/${woman.key}`, SCARF_BOXES[cloth], (craft) => paintScarf(craft, cloth, second))({ size }),
  });
  // Copies the parts before adding to them; writing into `worn` would put the scarf on the second
  // costume as well.
  const draped = { ...worn, ...scarf('veil', 'before') };
  return [worn, draped, { ...draped, ...scarf('scarf', 'fall') }];
}

function build(key: string, woman: Woman, look: number, size: Size): FigureData {
  // All three costumes are built whatever the look, as one figure can change between them. `look`
  // merely chooses the default skin.
  const own = [0, 1, 2].map((i) => costume(woman, i, size));
  const costumes = [...own, ...onStage(woman, own[1], size)];
  const names = new Set(costumes.flatMap((parts) => Object.keys(parts)));
  // Parts that a costume lacks get an empty picture; otherwise another costume's part would show.
  for (const parts of costumes) for (const name of names) parts[name] ??= NONE;
  const [first, second, third, ...stages] = costumes;
  // The filter keeps the order of SLOTS, and with it what covers what.
  const slots = SLOTS.filter(([name]) => names.has(name)).map(([name, bone]): SlotData => ({ name, bone, picture: name }));
  // Wraps in both directions: 4 gives the second costume, -1 the third.
  const worn = costumes[((look % 3) + 3) % 3];
  const skins = {
    default: worn,
    '01': first,
    '02': second,
    '03': third,
    // The last of her stage costumes, for places that show her in all her finery.
    '04': stages[2],
    '001': stages[0],
    '002': stages[1],
    '003': stages[2],
    skin1: second,
    skin2: third,
  };
  // Whether the legs are hidden is judged by the first costume, and all skins share the motions
  // that result.
  const animations = motionsOf(woman, !showsLegs(woman.wardrobe[0], woman), new Set(slots.map(({ name }) => name)));
  return { key, width: 140, height: 300, bones: bonesOf(woman, size), slots, skins, animations };
}

/** Where the head joins the neck. */
function neckOf(woman: Woman): readonly [x: number, y: number] {
  // Follows the head's joint at (1, 92) on the torso as she leans, so both numbers must match
  // bonesOf. Upright and at scale 1 the neck is at (1, 242).
  const [scaleX, scaleY] = scaleOf(woman);
  const lean = (woman.lean * Math.PI) / 180;
  return [(Math.sin(lean) * 92 + Math.cos(lean)) * scaleX, (hipOf(woman) + Math.cos(lean) * 92) * scaleY];
}

/** Size of a still picture, its scale, and where the feet stand in it, or for cards and medals the neck. */
const FRAMES = {
  full: { width: 360, height: 440, scale: 1, x: 180, y: 424, size: 'full', by: 'feet' },
  half: { width: 180, height: 262, scale: 1.5, x: 78, y: 110, size: 'full', by: 'neck' },
  head: { width: 96, height: 96, scale: 1.14, x: 48, y: 87, size: 'full', by: 'neck' },
  battle: { width: 210, height: 250, scale: 0.56, x: 105, y: 240, size: 'battle', by: 'feet' },
} as const;

/** A medal shows a head alone: arms and things would only confuse it. */
const ARMS = ['arm', 'forearm', 'sleeve', 'hand', 'thing'].flatMap((name) => [name, `far${name}`]);
/**
 * A shape added to FRAMES must be given a list here as well, or it won't compile.
 */
const HIDDEN: Record<keyof typeof FRAMES, readonly string[]> = {
  full: ['halo'],
  half: ['halo', 'ground'],
  head: ['halo', 'ground', 'canopy', 'load', ...ARMS],
  battle: ['halo'],
};

/** A beauty as a still picture on clear ground: standing, as half figure for cards, or a square head for medals. */
export function beautyPicture(id: number, shape: keyof typeof FRAMES, look = 0): Picture {
  const { width, height, scale, x, y, size, by } = FRAMES[shape];
  return {
    key: `puppet/beauty/${id}/${look}/${shape}`,
    width,
    height,
    paint: (brush) => {
      const [left, top] = by === 'neck' ? neckOf(womanOf(id)) : [0, 0];
      // Finds the feet from the point that the frame fixes. For a half figure with the neck at (1,
      // 242), they fall at 78 - 1.5 = 76.5 and 110 + 363 = 473, far below the edge at 262.
      const [footX, footY] = [x - left * scale, y + top * scale];
      brush.save();
      brush.beginPath();
      // Clipping comes before moving and scaling, because the frame is measured in the picture's
      // own units.
      brush.rect(0, 0, width, height);
      brush.clip();
      brush.translate(footX, footY);
      brush.scale(scale, scale);
      // Only parts within the picture are painted: a head needs no skirts.
      const within = [-footX / scale, -footY / scale, (width - footX) / scale, (height - footY) / scale] as const;
      drawFigure(brush, beautyFigure(id, look, size), { hidden: HIDDEN[shape], within });
      brush.restore();
    },
  };
}
