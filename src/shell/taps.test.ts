/*
 * Drives real taps through the whole path, from the node a finger hits to the `onBtnClick` that
 * hears it, and checks sound, looks and error reports on the way. Before each test a fresh scene
 * gets one open panel with one button, and `sounds` collects the effects played instead of
 * sounding them. Time passes only where a test awaits `driver.run`, so two taps without it in
 * between happen at the same moment. The last test leaves the panel out and checks by coordinates
 * which node a touch belongs to.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { emptyScene } from '../../tests/scene';
import { buttonText } from '../art/kit';
import { Button, type ClickEvent, Component, input, Node, nodeAt, reporter, Sprite } from '../engine';
import { driver } from '../engine/driver';
import { add, answersAt, button, label, pageView, touchable } from '../kit';
import { audiomanager } from './music';
import { panelbase } from './panelbase';
import { scenebase } from './scenebase';

/** A panel with one button that sends something off. */
class orderpanel extends panelbase {
  btn!: Button;
  heard: string[] = [];
  /** What happens to the button with an order. */
  after = () => {};
  override onBtnClick(event: ClickEvent) {
    super.onBtnClick(event);
    // `after` runs once the click is noted, so a test can disable the button or close the panel
    // from inside the handler and still count that click.
    this.heard.push(event.target.name);
    this.after();
  }
}
/** A row of a list that hears its own clicks. */
class rowcell extends Component {
  index = 0;
  taps = 0;
  updateItem() {}
  onBtnClick() {
    this.taps++;
  }
}

let panel: orderpanel;
let owner: { node: Node };
const sounds: string[] = [];
beforeEach(async () => {
  // Undoes the spies of the test before, such as the silenced `reporter.error`, so that none leaks
  // into the next one.
  vi.restoreAllMocks();
  owner = { node: await emptyScene() };
  const btn = button('btnOrder');
  panel = add(new Node('orderpanel').setSize(400, 300), btn).with(orderpanel, { btn }).getComponent(orderpanel)!;
  panel.show(owner, false, true);
  await driver.run(0.1);
  // Emptied in place, because the spy and the tests hold this same array. The spy comes after the
  // opening of the panel, so only later sounds are counted.
  sounds.length = 0;
  vi.spyOn(audiomanager, 'playEffect').mockImplementation((name) => void sounds.push(name));
});
/**
 * The words are the first child of the button's node; their colour changes with the state just as
 * the picture does.
 */
const colour = () => panel.btn.getComponent(Sprite)!.node.children[0].color;
const looks = () => panel.btn.getComponent(Sprite)!.picture!.key;

test('a double tap orders once, and the button looks as always', async () => {
  const before = looks();
  driver.tap('btnOrder');
  expect(looks()).toBe(before);
  driver.tap('btnOrder');
  expect(panel.heard).toHaveLength(1);
  await driver.run(0.2);
  driver.tap('btnOrder');
  expect(panel.heard).toHaveLength(2);
});

test('a panel on its way out takes no more orders', async () => {
  panel.hide(true);
  // After 0.05 s the panel is still leaving; `toOwner` then drops the click before any handler,
  // and without a report.
  await driver.run(0.05);
  driver.tap('btnOrder');
  expect(panel.heard).toEqual([]);
});

test('a button that was disabled by its click stays so', async () => {
  panel.after = () => {
    panel.btn.interactable = false;
  };
  driver.tap('btnOrder');
  // Longer than the 0.2 s after which a second tap counts again, so the end of that pause must not
  // enable the button.
  await driver.run(0.5);
  expect(driver.node('btnOrder')!.enabled).toBe(false);
  expect([looks(), colour()]).toEqual([expect.stringContaining('disabled'), buttonText.disabled]);
  driver.tap('btnOrder');
  expect(panel.heard).toHaveLength(1);
  panel.btn.interactable = true;
  expect([looks(), colour()]).toEqual([expect.stringContaining('normal'), buttonText.red]);
});

test('a button whose click closed its panel works as soon as the panel is open again', async () => {
  panel.after = () => panel.hide();
  driver.tap('btnOrder');
  panel.show(owner, false, true);
  // Far less than the 0.2 s that the double tap test waits: reopening must end the pause early.
  await driver.run(0.05);
  driver.tap('btnOrder');
  expect(panel.heard).toHaveLength(2);
});

test('every tap on a button sounds once, also on one that does its own thing or nothing now', () => {
  const taps = [
    button('own', { run: () => {} }),
    button('off').onClick(() => {}),
    touchable(new Node('area').setSize(50, 50), () => {}),
  ];
  taps[1].interactable = false;
  for (const { node } of taps) {
    add(panel, node);
    driver.tap(node.name);
  }
  driver.tap('btnOrder');
  expect(sounds).toEqual(['tap', 'tap', 'tap', 'tap']);
});

test('a click is heard by whoever stands on the button, then above it; one that nobody hears is reported', () => {
  // `rowcell` has its own `onBtnClick`, so the way up ends at the row and the panel hears nothing.
  const cell = new Node('row').setSize(90, 50).with(rowcell);
  touchable(cell);
  const page = () => add(new Node('page').with(pagecell), button('btnOnPage'));
  const pages = pageView({ width: 100, height: 60, cell: page });
  add(panel, cell);
  driver.tap('row');
  expect([cell.getComponent(rowcell)!.taps, panel.heard]).toEqual([1, []]);

  add(panel, pages);
  pages.show([1, 2]);
  driver.tap('btnOnPage');
  expect(panel.heard).toEqual(['btnOnPage']);

  const error = vi.spyOn(reporter, 'error').mockImplementation(() => {});
  add(owner.node, button('btnLost'), add(new Node('btnDumb').setSize(50, 50)));
  driver.tap('btnLost');
  owner.node.getChild('btnDumb')!.addComponent(Button);
  driver.tap('btnDumb');
  add(owner.node, add(new Node('deafpanel').setSize(80, 50), button('btnMisspelt')).with(panelbase));
  driver.tap('btnMisspelt');
  add(owner.node, add(new Node('deafscene').setSize(80, 50), button('btnForgotten')).with(scenebase));
  driver.tap('btnForgotten');
  // Each report starts with the name of the tapped node, so the first word tells which taps found
  // no hearer.
  expect(error.mock.calls.map(([message]) => message.split(' ')[0])).toEqual([
    'btnLost',
    'btnDumb',
    'btnMisspelt',
    'btnForgotten',
  ]);
});
/**
 * Has neither `onBtnClick` nor `taps`, so a click on the page passes through it up to the panel.
 */
class pagecell extends Component {
  index = 0;
  updateItem() {}
}

test('a button lights up below the mouse, and not below what covers it', () => {
  const at = { x: 0, y: 0 };
  const plain = looks();
  expect(input.hover(at)).toBe(true);
  expect(looks()).toBe(plain.replace('normal', 'hover'));
  add(owner.node, touchable(new Node('cover').setSize(200, 200)));
  input.hover(at);
  expect(looks()).toBe(plain);
});

test('what belongs to a button answers for it, and takes no tap from a neighbour', async () => {
  const heard: string[] = [];
  const box = (name: string, x: number, y: number) =>
    touchable(new Node(name).setSize(100, 100).setPosition(x, y), () => heard.push(name));
  const roof = new Node('roof').setSize(140, 200).setPosition(0, 150);
  const house = answersAt(add(box('house', 0, -200), roof), roof);
  // The house covers -250 to -150, its roof -150 to 50, and `farther` -100 to 0. At -100 and -40
  // the roof yields to `farther`, although the house was added later; at 40 only the roof is left,
  // and it answers for the house.
  const heights = [-200, -100, -40, 40];
  const tapUp = () => {
    heard.length = 0;
    for (const y of heights) for (const kind of ['touchstart', 'touchend'] as const) input.touch(kind, 1, 0, y);
    return heard.join();
  };
  add(owner.node, touchable(new Node('ground').setSize(2000, 2000)), box('farther', 0, -50), house);
  panel.node.active = false;
  expect(tapUp()).toBe('house,farther,farther,house');
  expect(nodeAt({ x: 0, y: 60 })?.name).toBe('ground');
  roof.active = false;
  expect(nodeAt({ x: 0, y: 40 })?.name).toBe('ground');
  // Words are meant rather than the small neighbour that a finger has just missed.
  const words = label({ text: '签到', x: 300, y: -34 });
  const small = (name: string, y: number) => touchable(new Node(name).setSize(44, 44).setPosition(300, y));
  add(owner.node, answersAt(small('upper', 0), words), words, small('lower', -68));
  // `lower` begins at -46. So -43 misses it by 3 and goes to the words of `upper`, while -48 is
  // inside it.
  expect([-30, -43, -48].map((y) => nodeAt({ x: 300, y })?.name)).toEqual(['upper', 'upper', 'lower']);
  // Where the words of two meet, the nearer one is meant.
  for (const x of [-500, -420]) {
    const note = label({ text: '17天', x, y: -34, width: 100 });
    add(owner.node, answersAt(touchable(new Node(`at ${x}`).setSize(44, 44).setPosition(x, 0)), note), note);
  }
  // The notes overlap from -470 to -450. -465 is 35 from the first centre and 45 from the second;
  // at -455 it is the reverse.
  expect([-465, -455].map((x) => nodeAt({ x, y: -34 })?.name)).toEqual(['at -500', 'at -420']);
  add(owner.node, touchable(new Node('veil').setSize(2000, 2000)));
  expect(nodeAt({ x: 0, y: -200 })?.name).toBe('veil');
});
