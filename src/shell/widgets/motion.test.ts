/*
 * Checks what moves by itself: figures and their animations, effects that end, and scenery and
 * picture layers that follow the tilt of the device. Time is driven by hand with `pass` and
 * `stage.frame`, so the state just before and after an end can be compared. Tilting goes through a
 * mocked `onMotion`, whose listener the tests call by way of `tilt`. Device flag and mocks belong
 * to shared objects and are put back after each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { emptyScene, pass } from '../../../tests/scene';
import { MoveDir } from '../../data/constants';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { ClipPlayer, Node, services, stage } from '../../engine';
import { add, figureOf, group } from '../../kit';
import { accsplitdepth } from './accsplitdepth';
import { devicemotion } from './devicemotion';
import { simpleani } from './simpleani';

let scene: Node;
let tilt: (x: number, y: number) => void = () => {};
beforeEach(async () => {
  scene = await emptyScene();
  services.device.native = true;
  // Each registration points `tilt` at the newest listener. A component that lets go registers
  // null, which the optional call tolerates.
  vi.spyOn(services.device, 'onMotion').mockImplementation((listener) => {
    tilt = (x, y) => listener?.(x, y, 0);
  });
});
afterEach(() => {
  services.device.native = false;
  vi.restoreAllMocks();
});

test('a figure attacks once and stands again; the hit is known beforehand', () => {
  const general = figureOf(20001);
  add(scene, general);
  const seconds = general.getAniDurationTime('attack01');
  const hit = general.getOnEventTime('attack01', 'onAttack');
  expect(hit).toBeGreaterThan(0.1);
  expect(hit).toBeLessThan(seconds);
  // Fallbacks: an event that the animation lacks is put at 0.1 seconds, and an unknown animation
  // lasts 0.
  expect([general.getOnEventTime('idle', 'onAttack'), general.getAniDurationTime('nothing')]).toEqual([0.1, 0]);
  general.attack('attack01');
  pass(seconds - 0.1);
  expect(general.getPlayingName()).toBe('attack01');
  pass(0.2);
  expect(general.isIdle()).toBe(true);
});

test('a battle at double speed shows its figures at double speed, not at four times', () => {
  const general = figureOf(20001);
  add(scene, general);
  const seconds = general.getAniDurationTime('attack01');
  stage.timeScale = 2;
  general.attack('attack01');
  // Were the speed applied twice, the attack would last a quarter of `seconds`; it has to be
  // running still just before the half.
  expect(general.getAniDurationTime('attack01')).toBeCloseTo(seconds / 2);
  pass(seconds / 2 - 0.1);
  expect(general.getPlayingName()).toBe('attack01');
  pass(0.2);
  expect(general.isIdle()).toBe(true);
});

test('a deferred animation waits for the end of the present one, which hurries', () => {
  const beauty = figureOf(30001);
  add(scene, beauty);
  const seconds = beauty.getAniDurationTime('putoff01');
  beauty.playAni('putoff01', false, true);
  pass(seconds / 2);
  beauty.playAni('putoff01', false, true);
  beauty.playAni('putoff02', true);
  expect(beauty.getPlayingName()).toBe('putoff01');
  // Half of the animation was left. Ending it within a quarter of `seconds` takes double speed,
  // which must be back at 1 for the next one.
  pass(seconds / 4 + 0.1);
  expect(beauty.getPlayingName()).toBe('putoff02');
  expect(beauty.getSpine().timeScale).toBe(1);
});

test('walking has a track of its own, and an unknown direction leads down', () => {
  const general = figureOf(20001);
  const play = vi.spyOn(general.getSpine(), 'play');
  general.walk(MoveDir.LEFT);
  general.walk(9);
  general.stopWalk(MoveDir.UP);
  // The last argument is the track, 1 for walking and standing alike. Direction 9 is unknown and
  // falls back to down.
  expect(play.mock.calls).toEqual([
    ['run_left_loop', true, 1],
    ['run_down_loop', true, 1],
    ['idle_up', true, 1],
  ]);
  expect(general.isIdle()).toBe(true);
});

test('one animation melts into the other when that was asked for', () => {
  const general = figureOf(20001);
  add(scene, general);
  const figure = general.getSpine();
  // Copies the numbers, so that a later change of the poses can't alter the earlier picture. At
  // the start of the 0.2 second blend nothing may jump; halfway the pose must differ.
  const snapshot = () => figure.poses.map(({ a, b, tx, ty }) => [a, b, tx, ty]);
  general.changeAni('idle', 'attack01', 0.2);
  const before = snapshot();
  general.playAnimation('attack01', false);
  expect(snapshot()).toEqual(before);
  pass(0.1);
  expect(snapshot()).not.toEqual(before);
});

test.each([
  ['hides', { bEndHide: true }, [true, false, 0]],
  ['goes for good', { bcleanup: true }, [false, true, 0]],
  ['returns to its pool', {}, [true, true, 1]],
])('an effect that has ended %s', (_, look, outcome) => {
  const pooled = vi.fn();
  registeNotificationCenter(userEvent.aniaddtopool, pooled);
  const node = new Node('hit');
  const clips = [{ name: '1', seconds: 0.5, tracks: [], events: [{ time: 0.2, name: 'onAttack' }] }];
  Object.assign(node.addComponent(ClipPlayer), { clips });
  const effect = Object.assign(node.addComponent(simpleani), look);
  scene.addChild(node);
  // An unknown name still yields the single clip there is, and its duration is the time of the
  // `onAttack` event, 0.2, not the clip's 0.5.
  expect(effect.getDurationTime(effect.getAniClipByName('other')!)).toBe(0.2);
  node.runAction(effect.createTimeAnimation('1'));
  pass(0.8);
  expect([node.isValid, node.active, pooled.mock.calls.length]).toEqual(outcome);
  removeNotificationCenterEvent(userEvent.aniaddtopool);
});

test('the scenery follows the tilt within its bounds, its nearer parts a little less, and comes back', () => {
  const [target, near, stray] = [group({ x: 10 }), group(), group()];
  const motion = group().with(devicemotion, { target, othernode: [near] });
  add(scene, motion, target, near, stray);
  const component = motion.getComponent(devicemotion)!;
  component.setDeviceMotionOpen({ x: -50, y: -100 }, { x: 50, y: 0 }, [0.5]);
  // The first reading serves as the reference, so the target stays at its own 10. The later tilt
  // takes it to the bound, 10 + 50 = 60, and the nearer part half as far, to 25.
  tilt(0.1, 0.1);
  pass(0.2);
  expect(target.x).toBe(10);
  tilt(0.5, 0.1);
  pass(3);
  expect([target.x, near.x]).toEqual([60, 25]);
  tilt(0.1, 0.15);
  tilt(0, -0.6);
  pass(3);
  expect(target.y).toBe(-100);
  tilt(0, -0.6);
  pass(20);
  expect(Math.abs(target.y)).toBeLessThan(1);
  motion.destroy();
  expect(services.device.onMotion).toHaveBeenLastCalledWith(null);
});

test('the layers of a picture part, the last one furthest and up to its limit', () => {
  const splitNodes = [group(), group(), group({ x: 7 })];
  const layers = group().with(accsplitdepth, { splitNodes });
  add(scene, layers, ...splitNodes);
  tilt(0.2, 0);
  pass(3);
  const [first, , last] = splitNodes;
  // The last layer starts at 7, which has to come off before its way is compared with that of the
  // first. Its limit is 150 from there, hence 157 below.
  expect((last.x - 7) / first.x).toBeCloseTo(2.4);
  tilt(9, 0);
  pass(10);
  expect(last.x).toBeCloseTo(157);
  // Nothing was wound up: it answers at once.
  tilt(-9, 0);
  stage.frame(1 / 30);
  expect(last.x).toBeLessThan(157);
});
