import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PlainServer } from '../gateway/doors/plain';
import { getNumberValue } from '../src/data/configdata';
import { getCurrentLv, getProfileDb, getPveCurrentLevelData, ownBeauties, ownGenerals } from '../src/data/datamanager';
import { evnconf } from '../src/data/evnconf';
import { input, stage } from '../src/engine';
import { topmost } from '../src/engine/driver';
import { breathe, busy, services, settled } from '../src/engine/services';
import { panelbase } from '../src/shell/panelbase';
import { returnToGame } from '../src/workshop/visitor';
import { play } from './game';

const { env } = evnconf;
beforeEach(() => {
  // Everybody meets the same people on his way.
  let seed = 1;
  vi.spyOn(Math, 'random').mockImplementation(() => {
    seed = (seed * 16_807) % 2_147_483_647;
    return seed / 2_147_483_647;
  });
});
afterEach(() => {
  vi.restoreAllMocks();
  evnconf.env = env;
});

/** The road that is compared; who leaves in the middle hears the last things a little later. */
const [ROAD, LATER] = [3004, 3006];
/** Seconds from tap to tap of somebody who reads, and those after which he knows that nothing more comes. */
export const PATIENT = 1;
const CALM = 5;
const LONGEST = 1500;
/** Fewer frames than a player sees are enough. */
const FRAME = 0.075;

/** What stays with him, whatever device he plays on. */
const LASTING = /^(lesson|general|beauty) /;

const MARKS = ['bossTip', 'commTip', 'beautyTip'];
const CLOSERS = ['btnclose', 'btn_cancel', 'cancelbtn', 'closebtn'];
/** What leads on, the most urgent first. */
const WAYS = [
  ...['tochArea', 'nomaskclicknode', 'skipbtn', 'conversation', 'guidance', 'drawgeneral1/btnConfirm', 'drawgeneral1'],
  ...['nodeTouchArea', 'pveleveluppanel', 'communlockpanel', 'petals', 'clickarea', 'chuanghu', 'bignode'],
  ...['pvelevelinfonewpanel/confirmbtn', 'pvelevelinfopanel/confirmbtn'],
];

const next = (): number => {
  const { chapter, level } = getPveCurrentLevelData();
  return 1000 * chapter + level;
};
async function run(seconds: number): Promise<void> {
  for (let left = seconds; left > 1e-6; left -= FRAME) {
    stage.frame(Math.min(FRAME, left), false);
    await (busy() ? settled() : breathe());
  }
  // Nobody taps what hasn't been drawn.
  stage.frame(0, false);
}
function pull(name: string, x: number, y: number): void {
  const from = topmost(name)!.toWorld({ x: 0, y: 0 });
  input.touch('touchstart', 0, from.x, from.y);
  for (const share of [0.3, 0.6, 1]) input.touch('touchmove', 0, from.x + share * x, from.y + share * y);
  input.touch('touchend', 0, from.x + x, from.y + y);
}
/** Beside whatever is open. */
function tapVeil(): void {
  for (const kind of ['touchstart', 'touchend'] as const) input.touch(kind, 0, 0, -355);
}

/** Whether the page is lost when the player sees something for the first time. */
type Leaves = (seen: string) => boolean;
export const isPlace: Leaves = (seen) => / \d{4}$/.test(seen);
/** He goes on with his other device, be it a phone or a computer. */
export const inFights: Leaves = (seen) => seen.startsWith('Fight');

/** What the other device remembers. */
let elsewhere: string | null = null;
function changeDevice(): void {
  const { storage } = services;
  const here = storage.get('localuserdata');
  storage.set('localuserdata', elsewhere ?? '[]');
  elsewhere = here;
}

/** Plays the road with a tap every `pace` seconds, and tells what was heard, learned and won on the way. */
async function walk(edition: string, pace: number, leaves?: Leaves): Promise<string[]> {
  // Whoever changes his device needs nothing of the server that others don't do.
  const game = await play({ level: 1 }, leaves === inFights ? PlainServer : undefined);
  evnconf.env = edition;
  await game.go('MainScene');
  const end = leaves ? LATER : ROAD;
  const [heard, known] = [new Set<string>(), new Set<string>()];
  let shown: string[] = [];
  elsewhere = null;
  const can = (name: string) => game.node(name)?.enabled;

  const look = () => {
    const news = game
      .node('communlockpanel')
      ?.text.replace(/又有新去处.*/, '')
      .trim();
    const told = news?.split(' ').filter(Boolean) ?? [];
    const rise = game.node('pveleveluppanel') && ['beforelvlab', 'curlvLab'].map((name) => Number(game.node(name)?.text));
    if (rise?.every(Boolean)) for (let level = rise[0] + 1; level <= rise[1]; level++) told.push(`level ${level}`);
    for (const thing of told) heard.add(heard.has(thing) && !shown.includes(thing) ? `${thing} again` : thing);
    shown = told;
    const lesson = topmost('newguide')?.getComponent<panelbase & { guideid: number }>('newguide')?.guideid;
    return [news, rise && `rise to ${getCurrentLv()}`, lesson && `lesson ${lesson}`, `${game.scene()} ${next()}`];
  };
  /** What lies above the scene, and how it is closed. */
  const wayOn = () => {
    const panel = stage.scene?.children.findLast((node) => node.active && node.getComponent(panelbase))?.name;
    return WAYS.find(can) ?? (panel && (CLOSERS.map((name) => `${panel}/${name}`).find(can) ?? 'veil'));
  };

  let calm = 0;
  for (let time = 0, taps = 0; next() < end || calm < 2 * CALM; time += pace, taps++) {
    if (time > LONGEST) throw new Error(`nobody gets past ${next()} in ${game.scene()}`);
    await run(pace);
    const seen = look().find((thing) => thing && !known.has(thing));
    if (seen) known.add(seen);
    if (seen && next() < ROAD && leaves?.(seen)) {
      if (leaves === inFights) changeDevice();
      await returnToGame();
      continue;
    }
    const isOnMap = game.scene().startsWith('PveMain');
    const isHome = can('pvebtn');
    if (isOnMap || isHome) {
      // Nobody loses a fight here.
      game.empower();
      for (const { stpkattr } of ownGenerals()) Object.assign(stpkattr!, { ihp: 1e8, iattack: 1e7 });
    }
    const isTooYoung = getNumberValue('pvelevel', next(), 'open_lv') > getCurrentLv();
    const isHasty = pace < PATIENT && !isTooYoung && (isOnMap || isHome);
    const mark = isOnMap && !can('confirmbtn') ? MARKS.find(can) : undefined;
    const onwards = wayOn();
    calm = onwards ? 0 : calm + pace;
    let target = onwards;
    if (next() < end) {
      if (isHasty && mark && taps % 2) target = mark;
      else if (!onwards && (isHasty || calm >= CALM)) {
        calm = 0;
        // His camp earns while he is away, until he is old enough.
        if (isTooYoung && isOnMap) game.later(1200);
        target = isOnMap ? (isTooYoung ? 'chapteridleitem/getbtn' : mark) : isHome ? 'pvebtn' : CLOSERS.find(can);
      }
    }
    if (target === 'veil') tapVeil();
    else if (target === 'nodeTouchArea') pull(target, -150, -150);
    else if (target === 'tochArea' && game.node('palm')) pull(target, -150, 0);
    else if (target && can(target)) game.tap(target);
  }
  const steps = Object.keys(getProfileDb()!.stsysguiderecorddb!.msysguiderecord);
  const lessons = new Set(steps.map((step) => Math.floor(Number(step) / 100)).filter(Boolean));
  return [
    ...heard,
    ...[...lessons].map((lesson) => `lesson ${lesson}`),
    ...ownGenerals().map((_, i) => `general ${i + 1}`),
    ...ownBeauties().map(({ iid, igeneralinsid }) => `beauty ${iid}${igeneralinsid ? ' beside somebody' : ''}`),
  ];
}

export type Hurry = [how: string, pace: number, leaves?: Leaves];

/** Newcomers tap as fast as they can, and close the page in the middle: they miss nothing on their way from 1-1 to 3-3. */
export function tellAll(edition: string, hurries: Hurry[]): void {
  let whole: string[] = [];
  test('a patient newcomer hears of everything', async () => {
    whole = await walk(edition, PATIENT);
    expect(whole).toEqual(expect.arrayContaining(['群芳阁', '鬼谷禁地', 'level 12', 'lesson 6', 'lesson 32']));
  });
  test.each<Hurry>(hurries)('and so does one who %s', async (_, pace, leaves) => {
    const own = await walk(edition, pace, leaves);
    const missed = whole.filter((thing) => !own.includes(thing));
    // Another device doesn't know what was new.
    expect(leaves === inFights ? missed.filter((thing) => LASTING.test(thing)) : missed).toEqual([]);
    if (leaves === inFights) expect(own.filter((thing) => thing.endsWith(' again'))).toEqual([]);
  });
}
