/*
 * Drives the story panel with small plots written into the shared plottalk table. One game serves
 * all the tests, while `tell` loads a fresh canvas, shows a story on a panel and empties the two
 * arrays that record answers and removals. It runs before each test with plot 9001, and a test
 * that needs another plot writes its rows first and then calls `tell` again. Nothing is typed or
 * scheduled until game.run moves the time on.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { play } from '../../tests/game';
import { configCSV } from '../data/configdata';
import { input, Node, stage } from '../engine';
import { audiomanager } from '../shell/music';
import { resmanager } from '../shell/resmanager';
import type { plottalk, Story } from './plottalk';

type Game = Awaited<ReturnType<typeof play>>;
let game: Game;
let panel: plottalk;
const answers: unknown[] = [];
const removed: string[] = [];
const COLUMNS = ['role', 'role_name', 'content', 'role_l', 'npc_ani', 'a_answer', 'b_answer', 'c_answer', 'award'] as const;
type Row = Partial<Record<(typeof COLUMNS)[number], string | number>>;

/**
 * Keys of the rows added, so that afterAll can take them out of the shared table. Plot 9004 is
 * written twice and listed twice; deleting a key that is gone does nothing.
 */
const written: number[] = [];
/** Writes a plot of its own into the table. */
function write(plot: number, ...lines: Row[]): void {
  const { tablekey, tabledata } = configCSV.plottalk!;
  lines.forEach((line, i) => {
    const row = Array<string>(Object.keys(tablekey).length).fill('');
    // Role 2 is an ordinary speaker, neither reply, narrator nor player. The award must be 0 and
    // not blank, as the panel takes anything but '0' for an award.
    const filled: Row = { role: 2, npc_ani: 0, a_answer: 0, b_answer: 0, c_answer: 0, award: 0, ...line };
    for (const column of COLUMNS) row[tablekey[column]] = String(filled[column] ?? '');
    // Steps count from 1, so the second line of plot 9001 gets the key 9001002, as the panel
    // computes it.
    written.push(1000 * plot + i + 1);
    Object.assign(tabledata, { [written.at(-1)!]: row });
  });
}
const said = () => game.node('contentlab')?.text;
async function tell(story: Story): Promise<void> {
  answers.length = removed.length = 0;
  const canvas = new Node('Canvas').setSize(1280, 720);
  stage.findScene = async () => () => canvas;
  await stage.loadScene('Stage');
  resmanager.getPrefabCacheAsyn('newguide', 1, (prefab) => {
    panel = prefab().getComponent<plottalk>('plottalk')!;
    // An end without an answer is recorded as 'none'; an answer of 0 would stay 0.
    panel.setCallBack(null, (answer) => answers.push(answer ?? 'none'));
    panel.show({ node: canvas, onPanelRemoveEvent: (name: string) => removed.push(name) }, story);
  });
  await game.run(0.05);
}
async function press(name = 'conversation'): Promise<void> {
  game.tap(name);
  // A tap on a finished line only schedules the next one, so time has to pass before it shows.
  await game.run(0.15);
}

// Step 2 forks to 3 and 4, which are replies: their text labels the buttons and they are never
// told as lines. They lead on to 5 and 6, where c_answer 1 ends the plot.
beforeAll(async () => {
  game = await play();
  write(
    9001,
    { content: '灯下十个字正好说完了', a_answer: 2 },
    { content: '去哪儿？', a_answer: 3, b_answer: 4 },
    { role: 0, content: '向左', a_answer: 5 },
    { role: 0, content: '向右', a_answer: 6 },
    { content: '左边有茶', c_answer: 1 },
    { content: '右边有酒', c_answer: 1 },
  );
});
afterAll(() => {
  for (const line of written) delete configCSV.plottalk!.tabledata[line];
});
beforeEach(() => tell({ plotid: 9001 }));

test('a line is typed letter by letter; a tap shows it whole, the next one goes on', async () => {
  await game.run(0.25);
  expect(said()?.length).toBeLessThan(10);
  await press();
  expect(said()).toBe('灯下十个字正好说完了');
  await press();
  // Typing has barely begun here, so any beginning of the line will do, even an empty one.
  expect('去哪儿？'.startsWith(said()!)).toBe(true);
});

// The finger travels 200, well over the 60 that still pass for a tap. Had it counted, all ten
// letters would stand there at once; at 0.08 seconds each, only about three can.
test('a finger that still wipes when the story comes up passes no line', async () => {
  for (const [kind, x] of [
    ['touchstart', -100],
    ['touchend', 100],
  ] as const)
    input.touch(kind, 0, x, 0);
  await game.run(0.25);
  expect(said()?.length).toBeLessThan(10);
});

test('a choice waits for an answer and leads past it; the last line ends the plot once', async () => {
  await press('skipbtn');
  await press();
  // The choice is open by now, so this tap must change nothing.
  await press();
  expect([game.node('abtn')?.text, game.node('bbtn')?.text]).toEqual(['向左', '向右']);
  await press('bbtn');
  await press();
  expect(said()).toBe('右边有酒');
  await press();
  await game.run(0.2);
  expect([answers, removed]).toEqual([['none'], ['conversation']]);
});

// The second line names no motion but keeps the jailer on the left, so his whip goes on. The third
// leaves his place empty, which stops it.
test('the jailer whips on while others speak', async () => {
  const heard = vi.spyOn(audiomanager, 'playSound');
  const whips = () => heard.mock.calls.filter(([name]) => name === 'whip').length;
  write(
    9003,
    { content: '装睡', role_l: 20067, npc_ani: '20067:attack01', a_answer: 2 },
    { content: '别怕', role_l: 20067, a_answer: 3 },
    { content: '他走了', c_answer: 1 },
  );
  await tell({ plotid: 9003 });
  await game.run(1);
  await press();
  const before = whips();
  await game.run(3);
  expect(whips()).toBeGreaterThan(before);
  await press();
  const after = whips();
  await game.run(3);
  expect(whips()).toBe(after);
});

// The figures go when the first clip of the smoke ends, the smoke itself only after its last one.
test('smoke takes everybody away, and clears', async () => {
  write(9004, { content: '看烟', role_l: 20067, c_answer: 1 });
  await tell({ plotid: 9004 });
  const people = () => panel.posnodes.map(({ children }) => children.length);
  expect(people()).toEqual([1, 0, 0]);
  panel.vanish();
  await game.run(1);
  expect([people(), game.node('smoke') !== null]).toEqual([[0, 0, 0], true]);
  await game.run(2.5);
  expect([game.node('smoke'), panel.isShowing()]).toEqual([null, true]);
});

// A forced skip marks the plot as ended before hiding the panel, so the callback is never reached.
test('a plot that may be skipped as a whole closes without an answer', async () => {
  await tell({ plotid: 9001, forceskip: true });
  await press('skipbtn');
  await game.run(0.2);
  expect([answers, removed]).toEqual([[], ['conversation']]);
});

// The left button is choice 0 and is answered as 1, which keeps it apart from the 0 of an ordinary
// last reply.
test('the last line of a question before a fight answers 1 or 2', async () => {
  write(9002, { role: 0, content: '打', c_answer: 1 });
  await tell({ plotid: 9002, plottype: 4 });
  await press('abtn');
  expect(answers).toEqual([1]);
});

// The callback shows the next story before the panel would hide. `show` resets the ended mark, and
// endPlot checks it again after the callback, so the panel stays.
test('where one story begins another one, that is told, too', async () => {
  write(9004, { content: '散场', c_answer: 1 });
  await tell({ plotid: 9004 });
  panel.setCallBack(null, () => panel.show(panel.father, { plotid: 9001 }));
  await press();
  await press();
  await game.run(0.2);
  expect([panel.isShowing(), removed, '灯下十个字正好说完了'.startsWith(said()!)]).toEqual([true, [], true]);
});
