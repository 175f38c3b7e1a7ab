/*
 * Checks sceneries and effects without looking at pixels. Sceneries are built from their names and
 * tested for completeness, for keys that don't clash and for painting that doesn't depend on
 * order; for the last, record turns a painter's calls into text that can be compared. Effects are
 * checked as plain data, by the links and times within each figure.
 */
import { describe, expect, it } from 'vitest';
import type { Picture } from '../../engine/picture';
import { effectFigure, effectNames } from '../effect';
import { battlefield, cityScenery, hall, hallNames, sceneryFor, sceneryNames } from './index';
import type { Scenery } from './stage';

/**
 * Every piece but the last ends with a space; without it two names would fuse when the text is
 * split.
 */
const SKIPS =
  'MainScene PveMainScene PetMainScene SchoolScene SchoolDispatchScene SchoolBattleScene BeautyOwnScene BeautyHouseScene BagScene ' +
  'DarkNightBattleFieldScene BattleMarryGiftScene BattleMarryScene EquipScene FightScene FightBeautyScene MysteryShopScene DeckScene ' +
  'FlyGledePlatformScene WantedScene ShopScene LeagueMainScene GhostValleyScene CreateRoleScene CareerScene ChaseKillCommandScene ' +
  'PetSamsaraScene NewRankingListScene FairylandScene BattleMarryMainScene SecondScene PrisonEnterScene DivinationScene ' +
  'BeautyGalaxyScene SkinShopScene KingPeakScene WorldBossScene ChampionshipsScene BeautyLingeringScene WarTempleScene ' +
  'HighLadderScene SacrificialArrayScene NightPeakEnterScene LoginScene PreloadScene';

/** Every call that a painter makes, as text: a canvas for machines without one. */
function record(paint: Picture['paint']): string {
  const calls: string[] = [];
  const gradient = { addColorStop: (at: number, colour: string) => calls.push(`${at}${colour}`) };
  const brush: object = new Proxy(
    {},
    {
      get:
        (_, name) =>
        (...args: unknown[]) => {
          // A NaN or infinite number throws at once, with the name of the call, instead of
          // slipping into the text.
          if (args.some((value) => typeof value === 'number' && !Number.isFinite(value)))
            throw new Error(`${String(name)}(${args})`);
          // Objects such as gradients are left out of the text; a gradient shows through its
          // colour stops, which are recorded themselves.
          calls.push(`${String(name)}(${args.filter((value) => typeof value !== 'object')})`);
          // apart reads a and b to find its scale; these values give a scale of 1.
          if (name === 'getTransform') return { a: 1, b: 0 };
          return String(name).startsWith('create') ? gradient : undefined;
        },
      set: (_, name, value) => {
        if (typeof value === 'string') calls.push(`${String(name)}=${value}`);
        // A set trap that doesn't return true makes the assignment throw in strict code, and
        // modules are strict.
        return true;
      },
    },
  );
  paint?.(brush as CanvasRenderingContext2D);
  return calls.join('\n');
}

const all = (): Scenery[] => [
  ...sceneryNames.map((name) => sceneryFor(name)),
  ...hallNames.map(hall),
  ...Array.from({ length: 24 }, (_, i) => battlefield(i + 1)),
  cityScenery(true),
];

describe('scenery', () => {
  it('has a place of its own for every scene', () => {
    expect(SKIPS.split(' ').filter((name) => !sceneryNames.includes(name))).toEqual([]);
  });

  it('never gives two different pictures one key', () => {
    const sizes = new Map<string, string>();
    for (const { layers } of all())
      for (const { picture } of layers) {
        const size = `${picture.width}x${picture.height}`;
        // The first sheet with a key is compared with itself and passes; a later one fails if its
        // size differs. Sharing a key is allowed: the night paper has the same key in every scene,
        // always at 1664x720.
        expect(`${picture.key} ${sizes.get(picture.key) ?? size}`).toBe(`${picture.key} ${size}`);
        sizes.set(picture.key, size);
      }
  });

  it('is painted the same way each time, in whatever order its sheets are needed', () => {
    for (const name of ['MainScene', 'PveMainScene', 'FairylandScene', 'FightScene', 'LoginScene']) {
      // The paper needs a real canvas.
      const { layers } = sceneryFor(name);
      const sheets = layers.filter((layer) => !layer.name.endsWith('paper'));
      const forth = sheets.map(({ picture }) => record(picture.paint));
      // Paints from last to first, then turns the results round again so that the indexes match
      // forth. Random state shared between sheets would make the two texts differ.
      const back = sheets
        .map(({ picture }) => picture.paint)
        .reverse()
        .map(record)
        .reverse();
      // Compares to a boolean first, so that a failure names the sheet instead of printing two
      // long recordings.
      for (const [i, sheet] of sheets.entries()) expect(forth[i] === back[i], `${name} ${sheet.name}`).toBe(true);
    }
  });
});

describe('effects', () => {
  it('keeps every joint, part and moment in order', () => {
    // The added names try a full path and a name that isn't on the list; both must still give a
    // whole figure.
    for (const name of [...effectNames, 'prefabs/effect/bigskill/bigskill_03_r', 'something new']) {
      const { bones, slots, skins, animations } = effectFigure(name);
      expect(
        slots.every((slot) => skins.default[slot.picture ?? ''] && bones.some((bone) => bone.name === slot.bone)),
        name,
      ).toBe(true);
      // The animation is called after the last piece of the path, here bigskill_03_r. Without a
      // slash lastIndexOf gives -1, so the slice starts at 0 and keeps the whole name.
      expect(animations[name.slice(name.lastIndexOf('/') + 1)], name).toBeDefined();
      for (const { duration, tracks, events = [] } of Object.values(animations)) {
        // An event exactly at the end counts as too late.
        expect(
          events.every((event) => event.time < duration),
          name,
        ).toBe(true);
        // Two keys may share one moment, but time must not run backwards.
        for (const { keys } of tracks)
          expect(
            keys.every(([time], i) => i === 0 || time >= keys[i - 1][0]),
            name,
          ).toBe(true);
      }
    }
  });
});
