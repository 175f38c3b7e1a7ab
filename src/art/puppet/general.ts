/*
 * Turns a general's id and costume into a figure for the engine: bones, slots in drawing order, a
 * skin for each form and the motions. castOf settles the traits; the painters read them as a Cast,
 * while actorOf narrows them to the build, rest pose and manner of fighting that bones, motions
 * and smear depend on. The helpers from backOf to headOf return loose records of parts, with false
 * where the cast wears nothing, and dressed merges them and drops the gaps. A part is seen only if
 * its key is a slot's name or a picture that a slot is switched to, so keys and SLOTS must change
 * together.
 */
import type { BoneData, FigureData, SkinPart, SlotData } from '../../engine/figuredata';
import { cape, flag, nimbus, quiver } from './back';
import { BUILDS, jointsOf } from './builds';
import { cut, mix, NONE, type Size, type View } from './craft';
import * as clothes from './dress';
import { HATS, ponytail } from './hats';
import { HEADDRESSES, pheasant } from './headdresses';
import { beardPart, chinBeard, longHair, manHead, moustache, womanHead } from './heads';
import { LOADS } from './loads';
import { type Actor, motionsOf, pathOfBlow, sleevesOf } from './motions';
import { restOf, solve } from './poses';
import { PROPS } from './props';
import { smear, spindle } from './smears';
import { TOOLS } from './tools';
import { type Cast, castOf, type Dress, FORMS, type Form } from './traits';
import { bowDrawn, WEAPONS } from './weapons';

/** Soft pool of shade on the ground. */
export const ground = cut('ground', [-90, -20, 90, 20], ({ brush }) => {
  // Flattens the circle to a fifth: its radius of 86 becomes 17.2 up and down, within the box's
  // 20. The last colour stop is fully clear at 86, short of the square's 90, so no straight edge
  // shows.
  brush.scale(1, 0.2);
  const shade = brush.createRadialGradient(0, 0, 10, 0, 0, 86);
  shade.addColorStop(0, 'rgba(58,26,10,0.5)');
  shade.addColorStop(0.5, 'rgba(58,26,10,0.28)');
  shade.addColorStop(1, 'rgba(58,26,10,0)');
  brush.fillStyle = shade;
  brush.fillRect(-90, -90, 180, 180);
});

/** Pale light behind the body that lifts it off the scenery. */
export const halo = cut('halo', [-80, -160, 80, 130], ({ brush }) => {
  // Squeezes the circle into a tall oval: 142 × 0.52 gives 73.8 to either side, inside the box's
  // 80, and the top lies at -14 - 142 = -156, inside -160. Change radius, scale and box together,
  // or the glow ends in a hard edge.
  brush.scale(0.52, 1);
  const light = brush.createRadialGradient(0, -14, 20, 0, -14, 142);
  light.addColorStop(0, 'rgba(255,240,196,0.6)');
  light.addColorStop(0.55, 'rgba(255,240,196,0.34)');
  light.addColorStop(1, 'rgba(255,240,196,0)');
  brush.fillStyle = light;
  brush.fillRect(-160, -160, 320, 300);
});

/**
 * One lookup for whatever the hand holds. A name found in both tables would give the tool, as the
 * later spread wins.
 */
const THINGS = { ...WEAPONS, ...TOOLS };

/** Back to front: the joint that carries each part. */
const SLOTS: readonly (readonly [name: string, bone: string])[] = [
  ['ground', 'ground'],
  ['halo', 'hip'],
  ['streamer', 'streamer'],
  ['cape', 'cape'],
  ...[0, 1, 2, 3].map((i) => [`flag${i}`, `flag${i}`] as const),
  ['load', 'back'],
  ['nimbus', 'head'],
  ['plumes', 'plumes'],
  ['longhair', 'hair'],
  ['farupperarm', 'fararm'],
  ['farforearm', 'farforearm'],
  ['fartwin', 'farweapon'],
  ['farhand', 'farhand'],
  ['farsleeve', 'farsleeve'],
  ['prop', 'farweapon'],
  ['tail', 'skirt'],
  ['farfoot', 'farfoot'],
  ['farshin', 'farshin'],
  ['farthigh', 'farleg'],
  ['foot', 'foot'],
  ['shin', 'shin'],
  ['thigh', 'leg'],
  ['farplate', 'farplate'],
  ['plate', 'plate'],
  ['skirt', 'skirt'],
  ['ends', 'ends'],
  ['trunk', 'torso'],
  ['collar', 'torso'],
  ['sash', 'torso'],
  ['mantle', 'torso'],
  ['chinbeard', 'head'],
  ['face', 'head'],
  ['beard', 'head'],
  ['headdress', 'head'],
  ['moustache', 'head'],
  ['weapon', 'weapon'],
  ['hand', 'hand'],
  ['forearm', 'forearm'],
  ['sleeve', 'sleeve'],
  ['upperarm', 'arm'],
  ['pauldron', 'pauldron'],
  ['smear', 'smear'],
];

/**
 * Adds the rest pose to the build's fixed joints. solve gives a flat table with keys such as
 * 'hip.x'; a missing entry means no shift, no turn and a scale of 1. `more` is spread last, so it
 * replaces the pose's value instead of adding to it: the head takes its scale from the build, and
 * the four flags keep their fan of 86, 62, 38 and 14 whatever the pose says.
 */
function bonesOf(actor: Actor, tailed: boolean): BoneData[] {
  const build = BUILDS[actor.build];
  const at = jointsOf(build);
  const joints = solve(actor.rest, actor.build);
  const bone = (
    name: string,
    parent?: string,
    [x, y]: readonly [number, number] = [0, 0],
    more: Partial<BoneData> = {},
  ): BoneData => ({
    name,
    parent,
    x: x + (joints[`${name}.x`] ?? 0),
    y: y + (joints[`${name}.y`] ?? 0),
    angle: joints[`${name}.angle`] ?? 0,
    scaleX: joints[`${name}.scaleX`] ?? 1,
    scaleY: joints[`${name}.scaleY`] ?? 1,
    ...more,
  });
  const level = { level: true };
  const head = { scaleX: build.head, scaleY: build.head };
  // Parents stand before their children, an order to keep when adding a bone. Heights grow upwards
  // here, the opposite of the pictures: a forearm sits at minus the upper arm's length, below the
  // shoulder, and the plumes at 98, above the neck.
  return [
    bone('root'),
    bone('ground', 'root'),
    bone('body', 'root'),
    bone('hip', 'body'),
    bone('smear', 'hip'),
    bone('torso', 'hip'),
    bone('head', 'torso', at.neck, head),
    bone('plumes', 'head', [-6, 98]),
    bone('hair', 'head', tailed ? [-16, 88] : [0, 0]),
    bone('back', 'torso', at.back),
    bone('streamer', 'torso', at.back),
    bone('cape', 'torso', at.back),
    bone('flags', 'torso', at.flags),
    ...[86, 62, 38, 14].map((angle, i) => bone(`flag${i}`, 'flags', [0, 0], { angle })),
    bone('ends', 'torso', at.knot),
    bone('fararm', 'torso', at.farShoulder),
    bone('farforearm', 'fararm', [0, -at.upperArm]),
    bone('farhand', 'farforearm', [0, -at.forearm]),
    bone('farweapon', 'farhand', [0, -6], level),
    bone('farsleeve', 'farforearm', [0, 0], level),
    bone('skirt', 'hip'),
    bone('farleg', 'hip', at.farLeg),
    bone('farshin', 'farleg', [0, -at.thigh]),
    bone('farfoot', 'farshin', [0, -at.shin], level),
    bone('leg', 'hip', at.leg),
    bone('shin', 'leg', [0, -at.thigh]),
    bone('foot', 'shin', [0, -at.shin], level),
    bone('farplate', 'hip', at.farPlate),
    bone('plate', 'hip', at.plate),
    bone('arm', 'torso', at.shoulder),
    bone('forearm', 'arm', [0, -at.upperArm]),
    bone('hand', 'forearm', [0, -at.forearm]),
    bone('weapon', 'hand', [0, -5], level),
    bone('sleeve', 'forearm', [0, 0], level),
    bone('pauldron', 'torso', at.shoulder),
  ];
}

type Parts = Record<string, SkinPart | false | null | undefined>;

/**
 * The load slot takes the quiver or whatever LOADS holds under the name in `back`; any other name
 * leaves it empty. The streamer comes from LOADS too but hangs on a trait of its own, so it can go
 * with a cape or a load.
 */
function backOf(cast: Cast, view: View): Parts {
  const { back, main, deep, second, accent, cloth, form, headdress } = cast;
  // Neighbouring flags swap their two colours: 0 and 2 are given second then main, 1 and 3 main
  // then second.
  const flags = back === 'flags' ? [0, 1, 2, 3].map((i) => flag(view, i % 2 ? main : second, i % 2 ? second : main)) : [];
  return {
    streamer: cast.streamer && LOADS.streamer(view, main, second, accent),
    cape: back === 'cape' && cape(view, mix(second, deep, 0.35), cloth, second),
    ...Object.fromEntries(flags.map((part, i) => [`flag${i}`, part])),
    load:
      back === 'quiver' ? quiver(view, accent) : back in LOADS && LOADS[back as keyof typeof LOADS](view, main, second, accent),
    nimbus: form > 1 && nimbus(view, second, form === 3),
    plumes: headdress === 'feathers' && pheasant(view),
  };
}

/** Women wear a jacket under the apron. */
const isBare = ({ dress, woman }: Cast) => !woman && (dress === 'bare' || dress === 'apron');
const isArmoured = (dress: Dress) => dress === 'armour' || dress === 'scale';

function trunkOf(cast: Cast, view: View): Parts {
  const { build, dress, main, second, accent, skin, armour, cloth } = cast;
  const plated = isArmoured(dress);
  // Kept as functions so that only the chosen one is called. A dress without an entry, such as
  // coat, fur or robe, falls back to the lapels.
  const collars: Partial<Record<Dress, () => SkinPart>> = {
    armour: () => clothes.collar(view, build, second),
    scale: () => clothes.collar(view, build, second),
    apron: () => clothes.apron(view, build, second),
    bare: () => clothes.beads(view, build, accent),
    straw: () => clothes.strawCape(view, build),
  };
  // The apron counts as a collar, so it lies over the trunk: over skin for a man, over the jacket
  // for a woman.
  return {
    trunk: isBare(cast)
      ? clothes.bareTrunk(view, build, skin)
      : clothes.trunk(view, build, main, plated ? armour : cloth, plated),
    collar: (collars[dress] ?? (() => clothes.lapels(view, build, main, second)))(),
    sash: clothes.sash(view, build, plated ? second : accent, plated),
    ends: !plated && clothes.sashEnds(view, accent),
    mantle: dress === 'fur' && clothes.mantle(view, build),
    pauldron: plated && clothes.pauldron(view, build, cast.deep, second, dress === 'scale'),
  };
}

/**
 * Works in step with legOf: a robe's gown stands in for the legs, so no thigh or shin is made
 * there. Armour fills the tail and both hip plates and leaves the skirt slot empty. Of the rest
 * only the coat has a tail, and 'bare' gets neither part.
 */
function skirtOf({ build, dress, main, deep, second, armour, cloth }: Cast, view: View): Parts {
  if (dress === 'robe') return { skirt: clothes.gown(view, build, main, deep, cloth, second) };
  if (isArmoured(dress))
    return {
      tail: clothes.backSkirt(view, build, mix(second, '#1E0E0C', 0.35), cloth, second),
      plate: clothes.plate(view, build, main, armour, second),
      farplate: clothes.plate(view, build, mix(main, deep, 0.25), armour, ''),
    };
  return {
    tail: dress === 'coat' && clothes.tail(view, build, main, cloth, second),
    skirt: dress !== 'bare' && clothes.hem(view, build, main, cloth, second),
  };
}

/**
 * Called twice by dressed, once for each leg, the far one with the shaded view. A foot is returned
 * for every dress, while thigh and shin may be missing.
 */
function legOf(
  { build, dress, deep, second, accent, skin }: Cast,
  view: View,
): { thigh?: SkinPart; shin?: SkinPart; foot: SkinPart } {
  if (dress === 'robe') return { foot: clothes.shoe(view, build, '', second) };
  const trousers = mix(deep, second, 0.25);
  if (dress === 'bare')
    return {
      thigh: clothes.thigh(view, build, trousers, true),
      shin: clothes.shin(view, build, 'bare', skin),
      foot: clothes.bareFoot(view, build, skin),
    };
  if (dress === 'light' || dress === 'apron' || dress === 'straw')
    return {
      thigh: clothes.thigh(view, build, trousers, false),
      shin: clothes.shin(view, build, 'wrapped', accent),
      foot: clothes.shoe(view, build, mix(deep, '#2A120A', 0.45), accent),
    };
  // Armour, scale, coat and fur end here, as would a new dress without a case above.
  return {
    thigh:
      dress === 'fur'
        ? clothes.thigh(view, build, '#5A3222', true)
        : clothes.thigh(view, build, mix(deep, '#1E0E0C', 0.72), false),
    shin: clothes.shin(view, build, 'boots', accent),
    foot: clothes.shoe(view, build, '', accent),
  };
}

/**
 * A robe's wide sleeve isn't part of these pictures; dressed adds it separately, because its shape
 * changes with the arm.
 */
function armOf(cast: Cast, view: View): { upperarm: SkinPart; forearm: SkinPart } {
  const { build, dress, main, deep, second, skin } = cast;
  return {
    upperarm: isBare(cast) ? clothes.bareUpperArm(view, build, skin) : clothes.upperArm(view, build, main, second),
    forearm:
      isArmoured(dress) || dress === 'fur'
        ? clothes.vambrace(view, build, deep)
        : clothes.forearm(view, build, skin, dress !== 'robe'),
  };
}

function headOf(cast: Cast, view: View): Parts {
  const { woman, beard, hair, headdress, main, second, accent, skin, scalp } = cast;
  // A name that HATS lacks must be in HEADDRESSES, since the entry found there is called at once.
  const hat =
    headdress in HATS
      ? HATS[headdress as keyof typeof HATS](view, main, second, accent, headdress === 'bald' ? skin : scalp)
      : HEADDRESSES[headdress as keyof typeof HEADDRESSES](view, main, second, accent, scalp);
  // For 'tailed' the ponytail takes the long hair's slot. It hangs from its own top instead of the
  // neck, which is why bonesOf moves the hair bone to (-16, 88) for that headdress.
  if (woman)
    return {
      face: womanHead(view, '#D8402A'),
      longhair:
        headdress === 'tailed' ? ponytail(view, main, second, accent, scalp) : !COVERED.includes(headdress) && longHair(view),
      headdress: hat,
    };
  const thin = beard === 'strands' || beard === 'goatee';
  // The slots layer these round the face: chin beard behind it, beard in front, moustache even
  // above the headdress. 'strands' gives all three, 'goatee' chin beard and moustache, 'moustache'
  // only itself, and 'none' nothing.
  return {
    chinbeard: thin && chinBeard(view, beard, hair),
    face: manHead(view, cast.face, hair),
    beard: beard !== 'none' && beard !== 'goatee' && beard !== 'moustache' && beardPart(view, beard, hair),
    headdress: hat,
    moustache: beard !== 'none' && moustache(view, hair),
  };
}
/** Headdresses below which no long hair is shown. */
const COVERED: readonly string[] = ['granny', 'hood', 'veil', 'wild'];

/**
 * Renames parts for the far side, so thigh becomes farthigh. SLOTS spells its names the same way.
 */
const far = <T extends object>(parts: T) => Object.fromEntries(Object.entries(parts).map(([name, part]) => [`far${name}`, part]));

/**
 * Makes all parts of one form except the smear, which generalFigure adds. 'none' and 'drawn' have
 * no slot of their own; they show only when another slot is switched to them.
 */
function dressed(cast: Cast, size: Size): Record<string, SkinPart> {
  const near = { size };
  const shade = { size, far: true };
  const { dress, weapon, prop, busy, main, second, accent, skin, cloth } = cast;
  const parts: Parts = {
    none: NONE,
    ground: ground(near),
    halo: halo(near),
    ...backOf(cast, near),
    ...skirtOf(cast, near),
    ...trunkOf(cast, near),
    ...headOf(cast, near),
    ...legOf(cast, near),
    ...far(legOf(cast, shade)),
    ...armOf(cast, near),
    ...far(armOf(cast, shade)),
    weapon: THINGS[weapon](near, accent),
    drawn: weapon === 'bow' && bowDrawn(near, accent),
    fartwin: busy === 'twin' && THINGS[weapon](shade, accent),
    prop: prop && PROPS[prop](near, main, second, accent),
    hand: clothes.fist(near, skin),
    farhand: (busy === 'free' ? clothes.palm : clothes.fist)(shade, skin),
  };
  // Three shapes for each side share the two sleeve slots. sleevesOf picks the pair that suits the
  // rest pose, so these keys must match the names it returns.
  if (dress === 'robe')
    for (const shape of ['low', 'level', 'raised'] as const) {
      parts[`sleeve-${shape}`] = clothes.sleeve(near, shape, main, cloth, second);
      parts[`farsleeve-${shape}`] = clothes.sleeve(shade, shape, main, cloth, second);
    }
  return Object.fromEntries(Object.entries(parts).filter((entry): entry is [string, SkinPart] => Boolean(entry[1])));
}

/** Bows, shields and small things that are thrown leave no smear. */
function smearOf(cast: Cast, actor: Actor, size: Size, weapon: SkinPart): (() => SkinPart) | null {
  const { family, accent, build, stance, carry } = cast;
  const tip = weapon.pivotY * (weapon.scale ?? 1) - 6;
  if (family === 'bow' || family === 'shield' || (family === 'hurl' && tip < 90)) return null;
  return () => {
    // Outer and inner end of the stretch that leaves a trail. Its length is 52 % of the reach,
    // held between 26 and 90: a tip of 100 gives [100, 48], one of 40 gives [40, 14] and one of
    // 200 gives [200, 110].
    const blade = [tip, tip - Math.max(26, Math.min(90, tip * 0.52))] as const;
    const path = pathOfBlow(actor, blade);
    const [end, inner] = path[path.length - 1];
    // Stretches the last line from inner end to tip to a length of 170 without turning it. With
    // the tip at (60, 80) and the inner end at (30, 40) the distance is 50, the factor 3.4 and the
    // result (102, 136). Only poles use it.
    const along = 170 / Math.hypot(end[0] - inner[0], end[1] - inner[1]);
    const shape = family === 'pole' ? spindle(end, [(end[0] - inner[0]) * along, (end[1] - inner[1]) * along]) : path;
    return smear([build, stance, carry, family, cast.weapon].join('/'), size, shape, accent, family === 'pole');
  };
}

const actorOf = ({ build, stance, carry, busy, family, dress }: Cast): Actor => ({
  build,
  rest: restOf(stance, carry, busy),
  busy,
  family,
  robed: dress === 'robe',
});

/**
 * A general's puppet from the id; `look` counts the costumes, and the skins "01" to "03" are his forms. 300 units high, facing
 * right, origin between the feet.
 */
export function generalFigure(id: number, look = 0, size: Size = 'full'): FigureData {
  const cast = castOf(id, look);
  const actor = actorOf(cast);
  // Forms count from 1, the index from 0. Bones, motions and smear are worked out once and shared,
  // so a form can change pictures but not the skeleton.
  const forms = FORMS.map((_, i) => dressed(castOf(id, look, (i + 1) as Form), size));
  const paintSmear = smearOf(cast, actor, size, forms[0].weapon);
  if (paintSmear) {
    // Filled on the first reading and handed out again afterwards. The property is enumerable, so
    // spreading forms[0] or listing its entries would paint at once; pass the object on as it is.
    let painted: SkinPart | undefined;
    // Painted only when it is asked for: few figures ever strike.
    Object.defineProperty(forms[0], 'smear', { enumerable: true, get: () => (painted ??= paintSmear()) });
  }
  // Slots whose picture at rest isn't their own name. The smear has to start as 'none', which also
  // lets the filter below test that slot without setting off the painting.
  const atRest: Record<string, string> = { smear: 'none', ...sleevesOf(actor.rest, solve(actor.rest, actor.build)) };
  // A slot stays if any form has its picture, not just the first: the nimbus appears only from
  // form 2. The smear needs its own test because 'none' exists in every form.
  const slots = SLOTS.map(([name, bone]): SlotData => ({ name, bone, picture: atRest[name] ?? name })).filter(
    ({ name, picture }) =>
      (name !== 'smear' || paintSmear) && (!name.endsWith('sleeve') || actor.robed) && forms.some((parts) => parts[picture!]),
  );
  return {
    key: `general/${id}/${look}/${size}`,
    width: 150,
    height: 300,
    bones: bonesOf(actor, cast.headdress === 'tailed'),
    slots,
    skins: { default: forms[0], ...Object.fromEntries(FORMS.map((name, i) => [name, forms[i]])) },
    animations: motionsOf(actor, Boolean(paintSmear)),
  };
}

/** Where the head joins the neck, and how large it is, for pictures that frame it. */
export function neckOf(id: number) {
  const { build, rest } = actorOf(castOf(id));
  const { size, head } = BUILDS[build];
  const [x, y] = jointsOf(BUILDS[build]).neck;
  const joints = solve(rest, build);
  // Degrees to radians, to turn the neck about the hip. A positive lean tips it forwards: a neck
  // at (0, 50) with a lean of 30 lands at (25, 43.3), before the hip's shift is added and the
  // build's size applied.
  const lean = (rest.lean * Math.PI) / 180;
  return {
    x: (joints['hip.x'] + x * Math.cos(lean) + y * Math.sin(lean)) * size,
    y: (joints['hip.y'] - x * Math.sin(lean) + y * Math.cos(lean)) * size,
    size,
    head: size * head,
  };
}
