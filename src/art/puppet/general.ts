import type { BoneData, FigureAnimation, FigureData, SkinPart, SlotData } from '../../engine/figuredata';
import { sample } from '../../engine/widgets/figure';
import { cape, flag, nimbus, quiver } from './back';
import {
  backSkirt,
  bareArm,
  belt,
  boot,
  collar,
  fist,
  foreArm,
  lapel,
  palm,
  panel,
  pauldron,
  robe,
  shoe,
  silkArm,
  sleeve,
  thigh,
  torso,
  upperArm,
} from './body';
import { cut, mix, type Size } from './craft';
import { HEADDRESSES, pheasant } from './headdresses';
import { beardPart, chinBeard, HAIR, longHair, manHead, moustache, womanHead } from './heads';
import { motions, POSES, type Pose, restOf } from './poses';
import { type Cast, castOf, FORMS, type Form } from './traits';
import { bowDrawn, shield, WEAPONS } from './weapons';

/** Soft pool of shade on the ground. */
export const ground = cut('ground', [-90, -20, 90, 20], ({ brush }) => {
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
  brush.scale(0.52, 1);
  const light = brush.createRadialGradient(0, -14, 20, 0, -14, 142);
  light.addColorStop(0, 'rgba(255,240,196,0.6)');
  light.addColorStop(0.55, 'rgba(255,240,196,0.34)');
  light.addColorStop(1, 'rgba(255,240,196,0)');
  brush.fillStyle = light;
  brush.fillRect(-160, -160, 320, 300);
});

/** The joints that every figure has; beauties move a few of them. */
export function skeleton(rest: Pose, moved: Readonly<Record<string, Partial<BoneData>>> = {}): BoneData[] {
  const angle = restOf(rest);
  const bone = (name: string, parent: string | undefined, x = 0, y = 0, extra: Partial<BoneData> = {}): BoneData => ({
    name,
    parent,
    x,
    y,
    angle: angle(name),
    ...extra,
    ...moved[name],
  });
  return [
    bone('root', undefined),
    bone('body', 'root'),
    bone('hip', 'body', 0, 112 - rest.drop),
    bone('torso', 'hip'),
    bone('head', 'torso', 2, 86),
    bone('plumes', 'head', -6, 98),
    bone('back', 'torso', -8, 70),
    bone('flags', 'torso', -8, 70),
    ...[86, 62, 38, 14].map((fan, i) => bone(`flag${i}`, 'flags', 0, 0, { angle: fan })),
    bone('fararm', 'torso', 13, 72),
    bone('farforearm', 'fararm', 0, -39),
    bone('farhand', 'farforearm', 0, -36),
    bone('farweapon', 'farhand', 0, -6, { level: true, angle: angle('weapon') - 6 }),
    bone('farsleeve', 'farforearm', 0, 0, { level: true }),
    bone('skirt', 'hip'),
    bone('farleg', 'hip', 9, 2),
    bone('farshin', 'farleg', 0, -50),
    bone('leg', 'hip', -6, 2),
    bone('shin', 'leg', 0, -50),
    bone('farpanel', 'hip', 10, 2),
    bone('panel', 'hip', -8, 2),
    bone('arm', 'torso', -13, 72),
    bone('forearm', 'arm', 0, -39),
    bone('hand', 'forearm', 0, -36),
    bone('weapon', 'hand', 0, -5, { level: true }),
    bone('sleeve', 'forearm', 0, 0, { level: true }),
    bone('pauldron', 'torso', -13, 72),
  ];
}

/** Collects parts and their places in the draw order, back to front. */
export class Wardrobe {
  readonly places: SlotData[] = [];
  readonly parts: Record<string, SkinPart> = {};

  /** What isn't worn keeps its place, for another skin. */
  wear(name: string, bone: string, part: SkinPart | false | null | undefined): this {
    this.places.push({ name, bone, picture: name });
    if (part) this.parts[name] = part;
    return this;
  }
  get slots(): SlotData[] {
    return this.places.filter(({ name }) => this.parts[name]);
  }
  /** A picture that only animations show. */
  spare(name: string, part: SkinPart): this {
    this.parts[name] = part;
    return this;
  }
}

const shapeAt = (degrees: number): 'low' | 'level' | 'raised' => (degrees < 55 ? 'low' : degrees < 120 ? 'level' : 'raised');

/** The shape of a hanging sleeve at rest. */
export const sleeveAtRest = (rest: Pose, far = false) => {
  const [upper, fore] = far ? rest.farArm : rest.arm;
  return shapeAt(upper + fore - rest.lean);
};

type Motions = Readonly<Record<string, FigureAnimation>>;

export const each = (motions: Motions, change: (animation: FigureAnimation) => FigureAnimation): Motions =>
  Object.fromEntries(Object.entries(motions).map(([name, animation]) => [name, change(animation)]));

const repertoire = new Map<string, Motions>();

/** Figures of one kind share their motions. */
export function once(kind: string, make: () => Motions): Motions {
  const known = repertoire.get(kind) ?? make();
  repertoire.set(kind, known);
  return known;
}

/** Lets wide sleeves change their shape as the forearm rises. */
export function hangSleeves(animation: FigureAnimation, rest: Pose): FigureAnimation {
  const lift = (time: number, bones: readonly string[]) =>
    animation.tracks.reduce(
      (sum, { bone, property, keys }) => (property === 'angle' && bones.includes(bone) ? sum + sample(keys, time) : sum),
      0,
    );
  const swaps = (['', 'far'] as const).flatMap((side) => {
    const [upper, fore] = side ? rest.farArm : rest.arm;
    const keys: [number, string][] = [];
    for (let time = 0; time <= animation.duration; time += 0.02) {
      const shape = `${side}sleeve-${shapeAt(upper + fore - rest.lean + lift(time, ['torso', `${side}arm`, `${side}forearm`]))}`;
      if (keys[keys.length - 1]?.[1] !== shape) keys.push([time, shape]);
    }
    return keys.length > 1 || keys[0][1] !== `${side}sleeve-${sleeveAtRest(rest, side === 'far')}`
      ? [{ slot: `${side}sleeve`, keys }]
      : [];
  });
  return swaps.length ? { ...animation, swaps: [...(animation.swaps ?? []), ...swaps] } : animation;
}

/** Bends the bow while the string is drawn; the arrow leaves with the hit. */
function drawBow(animation: FigureAnimation): FigureAnimation {
  const loose = animation.events?.[0]?.time;
  if (loose === undefined) return animation;
  return {
    ...animation,
    swaps: [
      {
        slot: 'weapon',
        keys: [
          [0, 'weapon'],
          [loose - 0.2, 'drawn'],
          [loose, 'weapon'],
        ],
      },
    ],
  };
}

function dress(cast: Cast, size: Size): Wardrobe {
  const near = { size };
  const far = { size, far: true };
  const { main, deep, second, accent, skin, armour, cloth } = cast;
  const lining = mix(second, '#1E0E0C', 0.35);
  const set = new Wardrobe();
  set.wear('ground', 'root', ground(near)).wear('halo', 'hip', halo(near));

  set.wear('cape', 'back', cast.back === 'cape' && cape(near, mix(second, deep, 0.35), cloth, second));
  for (let i = 0; i < 4; i++)
    set.wear(`flag${i}`, `flag${i}`, cast.back === 'flags' && flag(near, i % 2 ? main : second, i % 2 ? second : main));
  set.wear('nimbus', 'head', cast.form > 1 && nimbus(near, second, cast.form === 3));
  if (cast.headdress === 'feathers') set.wear('plumes', 'plumes', pheasant(near));
  if (cast.weapon === 'bow') set.wear('quiver', 'back', quiver(near, accent));
  if (cast.woman) set.wear('longhair', 'head', longHair(near));

  if (cast.sage) {
    set
      .wear('farupperarm', 'fararm', silkArm(far, main, cloth))
      .wear('farforearm', 'farforearm', bareArm(far, skin))
      .wear('farhand', 'farhand', palm(far, skin))
      .wear('farsleeve', 'farsleeve', sleeve(far, 'low', main, cloth, second))
      .wear('farshoe', 'farshin', shoe(far, second))
      .wear('shoe', 'shin', shoe(near, second))
      .wear('robe', 'skirt', robe(near, main, deep, armour, second))
      .wear('torso', 'torso', torso(near, main, armour))
      .wear('lapel', 'torso', lapel(near, main, second));
    for (const shape of ['low', 'level', 'raised'] as const)
      set
        .spare(`sleeve-${shape}`, sleeve(near, shape, main, cloth, second))
        .spare(`farsleeve-${shape}`, sleeve(far, shape, main, cloth, second));
  } else {
    const twin = cast.weapon === 'mace';
    set
      .wear('farupperarm', 'fararm', upperArm(far, main, second))
      .wear('farforearm', 'farforearm', foreArm(far, deep))
      .wear('farmace', 'farweapon', twin && WEAPONS.mace(far, accent))
      .wear('farhand', 'farhand', twin || cast.weapon === 'sabre' ? fist(far, skin) : palm(far, skin))
      .wear('shield', 'farhand', cast.weapon === 'sabre' && shield(near, main, second))
      .wear('backskirt', 'skirt', backSkirt(near, lining, cloth, second))
      .wear('farthigh', 'farleg', thigh(far, deep))
      .wear('farboot', 'farshin', boot(far, accent))
      .wear('thigh', 'leg', thigh(near, deep))
      .wear('boot', 'shin', boot(near, accent))
      .wear('farpanel', 'farpanel', panel(near, mix(main, deep, 0.25), armour, ''))
      .wear('panel', 'panel', panel(near, main, armour, second))
      .wear('torso', 'torso', torso(near, main, armour))
      .wear('collar', 'torso', collar(near, second));
  }
  set.wear('belt', 'torso', belt(near, second, cast.sage));

  if (cast.woman) set.wear('face', 'head', womanHead(near, '#D8402A'));
  else {
    const strands = cast.beard === 'strands' || cast.beard === 'goatee';
    set
      .wear('chinbeard', 'head', strands && chinBeard(near, cast.beard, cast.hair))
      .wear('face', 'head', manHead(near, cast.face, cast.hair))
      .wear(
        'beard',
        'head',
        cast.beard !== 'none' && cast.beard !== 'goatee' && cast.beard !== 'moustache' && beardPart(near, cast.beard, cast.hair),
      );
  }
  set
    .wear(
      'headdress',
      'head',
      HEADDRESSES[cast.headdress](near, main, second, accent, HAIR[cast.hair === 'white' && !cast.woman ? 'white' : 'black']),
    )
    .wear('moustache', 'head', cast.beard !== 'none' && moustache(near, cast.hair))
    .wear('weapon', 'weapon', WEAPONS[cast.weapon](near, accent))
    .wear('hand', 'hand', fist(near, skin));
  if (cast.weapon === 'bow') set.spare('drawn', bowDrawn(near, accent));
  if (cast.sage)
    return set
      .wear('forearm', 'forearm', bareArm(near, skin))
      .wear('sleeve', 'sleeve', sleeve(near, 'level', main, cloth, second))
      .wear('upperarm', 'arm', silkArm(near, main, cloth));
  return set
    .wear('forearm', 'forearm', foreArm(near, deep))
    .wear('upperarm', 'arm', upperArm(near, main, second))
    .wear('pauldron', 'pauldron', pauldron(near, deep, second));
}

/**
 * A general's puppet from the id; `look` counts the costumes, and the skins "01" to "03" are his forms. 300 units high, facing
 * right, origin between the feet.
 */
export function generalFigure(id: number, look = 0, size: Size = 'full'): FigureData {
  const cast = castOf(id, look);
  const forms = FORMS.map((_, i) => dress(castOf(id, look, (i + 1) as Form), size));
  const slots = forms[0].places.filter(({ name }) => forms.some(({ parts }) => parts[name]));
  const { sage, weapon, headdress } = cast;
  const animations = once(`${sage ? 'magic' : weapon === 'bow' ? 'bow' : 'blade'}/${headdress === 'feathers'}`, () => {
    const swinging = ['back', 'flags', ...(headdress === 'feathers' ? ['plumes'] : [])];
    if (sage) return each(motions(POSES.idle, 'magic', swinging, 0.45), (animation) => hangSleeves(animation, POSES.idle));
    if (weapon === 'bow') return each(motions(POSES.idle, 'bow', swinging), drawBow);
    return motions(POSES.idle, 'blade', swinging);
  });
  const scale = cast.guard ? 1.06 : cast.sage ? 0.97 : 1;
  const bones = skeleton(POSES.idle, { body: { scaleX: scale, scaleY: scale } });
  const skins = { default: forms[0].parts, ...Object.fromEntries(FORMS.map((name, i) => [name, forms[i].parts])) };
  return { key: `general/${id}/${look}/${size}`, width: 150, height: 300, bones, slots, skins, animations };
}
