import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import type { ViteDevServer } from 'vite';
import { battle } from '../gateway/battle/battle';
import { type Team, teamOfNeighbour } from '../gateway/battle/fighter';
import { skillsOf } from '../gateway/battle/skills';
import { stop } from '../gateway/doors/http';
import { byKey, num, rows } from '../gateway/store/tables';
import { neighbours } from '../gateway/world/people';
import { encode, ITEMTYPE_AURABOOK, ITEMTYPE_NORMAL, ITEMTYPE_PACKET, TPKReportSchema } from '../src/proto';
import { launchBrowser } from './browser';
import { buildGame, CARD, MEMORIES, meetVeteran, PASSWORD, pretendCard, readArguments, remember, serve } from './built';

const HOOK = `
  import { driver as hand } from './engine/driver';
  Object.assign(window, { driver: hand, stage, shows: () => import('../tools/frames.page') });`;
const SHOWS = 'duel,lanes,bag,generals,ranking,newranking,chat';
/** Frames that take more milliseconds than this can be noticed on a desktop. */
const LIMIT = 8;
const SHOWN = 5;

/**
 * Tells how long the longest frames of fights, lists and the chat keep the page's thread busy, in milliseconds of its own time:
 * what else the machine does hardly counts. `node tools/run.mjs frames` watches the game as it is. `--build=FOLDER` only builds
 * it; folders built at other times are then compared in alternating turns, `frames FOLDER FOLDER`. The best of `--rounds=3`
 * counts; `--only=duel,chat` watches these.
 */
export default async function frames(_server: ViteDevServer, args: string[]): Promise<void> {
  const { option, folders } = readArguments(args);
  if (option('build')) return buildGame(option('build')!, HOOK);
  const data = mkdtempSync(join(tmpdir(), 'frames-'));
  if (!folders.length) {
    folders.push(join(data, 'game'));
    await buildGame(folders[0], HOOK);
  }
  meetVeteran(join(data, 'saves'), { GAME_ITEMS: belongings() });
  const browser = await launchBrowser(CARD);
  try {
    for (const show of (option('only') ?? SHOWS).split(',')) {
      const best = new Map<string, number[]>();
      for (let round = 0; round < Number(option('rounds') || 3); round++)
        for (const folder of round % 2 ? folders.toReversed() : folders) {
          const times = (await watch(browser, folder, show)).sort((a, b) => b - a);
          best.set(folder, best.get(folder)?.map((time, i) => Math.min(time, times[i] ?? 0)) ?? times);
        }
      for (const [folder, times] of best) {
        const long = times.filter((time) => time > LIMIT).length;
        const longest = times.slice(0, SHOWN).map((time) => time.toFixed(1).padStart(5));
        console.log(`${show.padEnd(10)} ${longest.join(' ')}, ${long} over ${LIMIT} ms  ${folder}`);
      }
    }
  } finally {
    await browser.close();
    stop();
    rmSync(data, { recursive: true, force: true });
  }
}

/** Enough to scroll through for a while: everybody and everything. */
function belongings(): string {
  const kinds: readonly number[] = [ITEMTYPE_NORMAL, ITEMTYPE_PACKET, ITEMTYPE_AURABOOK];
  const things = rows('t_item').filter(({ shitemtype }) => kinds.includes(num(shitemtype)));
  const generals = rows('t_general_base').map(({ general_id }) => general_id);
  return [...things.map(({ iitemid }) => iitemid), ...generals].map((id) => `${id}:5`).join();
}

/** Two neighbours, with a beauty beside everybody. */
function report(): number[] {
  const [ours, theirs] = [3, 4].map((place): Team => {
    const team = teamOfNeighbour(neighbours(1)[place]);
    const fighters = team.fighters.map((fighter, i) => {
      const beauty = 30_001 + i + 5 * (place % 2);
      const { skill_id, pri_skill } = byKey('t_beauty_base').get(beauty)!;
      return { ...fighter, beauty, beautySkills: skillsOf(`${skill_id}:1|${pri_skill}:1`) };
    });
    return { ...team, fighters };
  });
  return [...encode(TPKReportSchema, battle(ours!, theirs!, 11))];
}

/** An entry of the browser's record; times in microseconds, `tdur` being the thread's own. */
interface Event {
  readonly name: string;
  readonly pid: number;
  readonly tid: number;
  readonly ts: number;
  readonly tdur?: number;
}

/** Milliseconds of each frame. */
async function watch(browser: Browser, folder: string, show: string): Promise<number[]> {
  const { address, close } = await serve(folder);
  const context = await browser.newContext({ viewport: { width: 1280, height: 720 } });
  try {
    await context.addInitScript(pretendCard);
    await context.addInitScript(remember, MEMORIES);
    // The machine has no graphics card: it is spared the drawing.
    await context.addInitScript('WebGL2RenderingContext.prototype.drawElements = () => {}');
    const page = await context.newPage();
    page.setDefaultTimeout(120_000);
    page.on('pageerror', (error) => console.log(error.stack));
    const arrive = (scene: string) => page.waitForFunction(`window.driver?.scene() === '${scene}' && stage.isShown`);
    await page.goto(address);
    await arrive('LoginScene');
    await page.evaluate(`driver.type('loginpwdedit', '${PASSWORD}'); driver.tap('loginbtn')`);
    await arrive('SelectZoneScene');
    await page.evaluate(`driver.tap('entergamebtn')`);
    await arrive('MainScene');

    const devtools = await browser.newBrowserCDPSession();
    const events: Event[] = [];
    devtools.on('Tracing.dataCollected', ({ value }) => events.push(...(value as unknown as Event[])));
    const includedCategories = ['devtools.timeline', 'blink.user_timing'];
    await devtools.send('Tracing.start', { transferMode: 'ReportEvents', traceConfig: { includedCategories } });
    await page.evaluate(`shows().then((all) => all.play('${show}', ${JSON.stringify(report())}))`);
    const complete = new Promise((resolve) => devtools.once('Tracing.tracingComplete', resolve));
    await devtools.send('Tracing.end');
    await complete;

    const [begin, end] = ['begin', 'end'].map((mark) => events.find(({ name }) => name === mark)!);
    const isSeen = ({ pid, tid, ts }: Event) => pid === begin!.pid && tid === begin!.tid && ts > begin!.ts && ts < end!.ts;
    return events.flatMap((event) => (event.name === 'FireAnimationFrame' && isSeen(event) ? (event.tdur ?? 0) / 1000 : []));
  } finally {
    await context.close();
    close();
  }
}
