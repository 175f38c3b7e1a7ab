/*
 * Changes nodes bit by bit over the frames: moves, turns, fades and calls are objects with `begin`
 * and `step`, nested at will in sequences, groups and repetitions. `begin` has to come before
 * `step`, because it reads the start values and winds the clock back. `step` hands back the time
 * it did not need, which a sequence or repetition spends on what comes next in the same frame.
 * Progress is kept inside the action object, so one object must not run twice at once. `Actions`
 * steps whatever is running.
 */
import type { Node } from './node';
import { guard } from './report';

/** Something that happens to a node over time. */
export interface Action {
  /** Takes the node as it is now; called anew at every repetition. */
  begin(node: Node): void;
  /** Moves on by `dt` seconds; gives the time left over once done, -1 before. */
  step(node: Node, dt: number): number;
}

/**
 * Each curve turns the share of time gone into the share of the way, from 0 to 1. The back and
 * elastic ones leave that range in between, so a setter must bear values outside it.
 */
const easings = {
  linear: (t: number) => t,
  sineIn: (t: number) => 1 - Math.cos((t * Math.PI) / 2),
  sineOut: (t: number) => Math.sin((t * Math.PI) / 2),
  sineInOut: (t: number) => (1 - Math.cos(t * Math.PI)) / 2,
  quadIn: (t: number) => t * t,
  quadOut: (t: number) => t * (2 - t),
  quadInOut: (t: number) => (t < 0.5 ? 2 * t * t : 1 - 2 * (1 - t) ** 2),
  cubicIn: (t: number) => t ** 3,
  cubicOut: (t: number) => 1 - (1 - t) ** 3,
  cubicInOut: (t: number) => (t < 0.5 ? 4 * t ** 3 : 1 - 4 * (1 - t) ** 3),
  quintIn: (t: number) => t ** 5,
  quintOut: (t: number) => 1 - (1 - t) ** 5,
  // Without the case for 0 the curve would start at 2 ** -10, about 0.001; `expoOut` has the same
  // gap at its end.
  expoIn: (t: number) => (t === 0 ? 0 : 2 ** (10 * (t - 1))),
  expoOut: (t: number) => (t === 1 ? 1 : 1 - 2 ** (-10 * t)),
  backIn: (t: number) => t * t * (2.70158 * t - 1.70158),
  backOut: (t: number) => 1 + (t - 1) ** 2 * (2.70158 * (t - 1) + 1.70158),
  backInOut: (t: number) => {
    const s = 2.5949095;
    return t < 0.5 ? ((2 * t) ** 2 * ((s + 1) * 2 * t - s)) / 2 : ((2 * t - 2) ** 2 * ((s + 1) * (2 * t - 2) + s) + 2) / 2;
  },
  elasticOut: (t: number) => (t === 0 || t === 1 ? t : 2 ** (-10 * t) * Math.sin(((t - 0.075) * Math.PI * 2) / 0.3) + 1),
  bounceOut: (t: number) => {
    const n = 7.5625;
    if (t < 1 / 2.75) return n * t * t;
    if (t < 2 / 2.75) return n * (t - 1.5 / 2.75) ** 2 + 0.75;
    if (t < 2.5 / 2.75) return n * (t - 2.25 / 2.75) ** 2 + 0.9375;
    return n * (t - 2.625 / 2.75) ** 2 + 0.984375;
  },
} as const;
type Easing = keyof typeof easings | ((share: number) => number);

/** An action that lasts: `begin` reads the start, the returned function sets the node at a share from 0 to 1. */
export function over(seconds: number, begin: (node: Node) => (share: number) => void, easing: Easing = 'linear'): Action {
  const ease = typeof easing === 'string' ? easings[easing] : easing;
  let time = 0;
  let apply: (share: number) => void = () => {};
  return {
    begin(node) {
      time = 0;
      apply = begin(node);
    },
    step(_node, dt) {
      time += dt;
      const share = seconds > 0 ? Math.min(1, time / seconds) : 1;
      apply(share === 1 ? ease(1) : ease(share));
      // A step of 0.25 in an action of 0.1 seconds gives back 0.15. Ending exactly gives 0, which
      // counts as done too.
      return time >= seconds ? time - seconds : -1;
    },
  };
}

const lerp = (from: number, to: number, share: number) => from + (to - from) * share;

export const moveTo = (seconds: number, x: number, y: number, easing?: Easing) =>
  over(
    seconds,
    (node) => {
      const { x: fromX, y: fromY } = node;
      return (share) => node.setPosition(lerp(fromX, x, share), lerp(fromY, y, share));
    },
    easing,
  );

export const moveBy = (seconds: number, x: number, y: number, easing?: Easing) =>
  over(
    seconds,
    (node) => {
      let [doneX, doneY] = [0, 0];
      // Adds its own part only, so that two moves together add up.
      return (share) => {
        // With x = 100, shares of 0.25 and then 0.5 add 25 each time: 100 * 0.5 less the 25
        // already done.
        node.setPosition(node.x + x * share - doneX, node.y + y * share - doneY);
        [doneX, doneY] = [x * share, y * share];
      };
    },
    easing,
  );

/** Where nodes on their way to another size will end. */
const goals = new WeakMap<Node, number>();
/** The scale that a node keeps; texts are laid out for it while the node pops in. */
export const scaleAtRest = (node: Node): number => goals.get(node) ?? node.scaleY;

export const scaleTo = (seconds: number, x: number, y = x, easing?: Easing) =>
  over(
    seconds,
    (node) => {
      const { scaleX, scaleY } = node;
      goals.set(node, y);
      return (share) => {
        node.scaleX = lerp(scaleX, x, share);
        node.scaleY = lerp(scaleY, y, share);
        if (share === 1) goals.delete(node);
      };
    },
    easing,
  );

export const rotateTo = (seconds: number, angle: number, easing?: Easing) =>
  over(
    seconds,
    (node) => {
      // Goes from number to number, not the shorter way round: from 350 to 10 it turns back by
      // 340.
      const from = node.angle;
      return (share) => {
        node.angle = lerp(from, angle, share);
      };
    },
    easing,
  );

export const rotateBy = (seconds: number, angle: number, easing?: Easing) =>
  over(
    seconds,
    (node) => {
      const from = node.angle;
      return (share) => {
        node.angle = from + angle * share;
      };
    },
    easing,
  );

export const fadeTo = (seconds: number, opacity: number, easing?: Easing) =>
  over(
    seconds,
    (node) => {
      const from = node.opacity;
      return (share) => {
        node.opacity = lerp(from, opacity, share);
      };
    },
    easing,
  );
/**
 * Starts at the opacity the node has, so one that is to be seen coming in must be made transparent
 * first.
 */
export const fadeIn = (seconds: number, easing?: Easing) => fadeTo(seconds, 255, easing);
export const fadeOut = (seconds: number, easing?: Easing) => fadeTo(seconds, 0, easing);

export const tintTo = (seconds: number, color: string, easing?: Easing) =>
  over(
    seconds,
    (node) => {
      const channels = (hex: string) => [1, 3, 5].map((i) => Number.parseInt(hex.slice(i, i + 2), 16));
      const [from, to] = [channels(node.color), channels(color)];
      return (share) => {
        // An easing can overshoot, so each channel is held within 0 to 255. The padding keeps two
        // digits a channel: 10 is written 0a.
        node.color = `#${from
          .map((v, i) =>
            Math.round(Math.max(0, Math.min(255, lerp(v, to[i], share))))
              .toString(16)
              .padStart(2, '0'),
          )
          .join('')}`;
      };
    },
    easing,
  );

export const delay = (seconds: number): Action => over(seconds, () => () => {});
/** Goes on once it isn't so any more. */
export const holdWhile = (isSo: () => boolean): Action => ({ begin() {}, step: (_, dt) => (isSo() ? -1 : dt) });

export const call = (run: (node: Node) => void): Action => ({
  begin() {},
  step(node, dt) {
    guard(node.name, () => run(node));
    return dt;
  },
});

export const show = () => call((node) => void (node.active = true));
export const hide = () => call((node) => void (node.active = false));
export const place = (x: number, y: number) => call((node) => void node.setPosition(x, y));
/** Takes the node away at the end of a sequence. */
export const remove = () => call((node) => node.destroy());

/** Drives that node, whichever runs it; the way to put steps of several nodes into one sequence. */
export const on = (target: Node, action: Action): Action => ({
  begin: () => action.begin(target),
  // A target that has gone counts as done in no time, so the sequence passes on to the next step.
  step: (_node, dt) => (target.isValid ? action.step(target, dt) : dt),
});

export function sequence(...actions: Action[]): Action {
  let index = 0;
  // Whether the action at `index` has still to begin. It begins only when its turn comes, and so
  // starts from where the one before left the node.
  let fresh = true;
  return {
    begin() {
      index = 0;
      fresh = true;
    },
    step(node, dt) {
      // Each round spends what the last one left: 0.3 seconds over parts of 0.1, 0.1 and 0.2 leave
      // 0.2, then 0.1, and stop halfway through the third.
      for (let left = dt; ; fresh = true, index++) {
        if (index >= actions.length || !node.isValid) return left;
        if (fresh) actions[index].begin(node);
        fresh = false;
        left = actions[index].step(node, left);
        if (left < 0) return -1;
      }
    },
  };
}

export function together(...actions: Action[]): Action {
  let running: Action[] = [];
  return {
    begin(node) {
      running = actions.slice();
      for (const action of actions) action.begin(node);
    },
    step(node, dt) {
      // The group ends with its slowest member, hence the smallest rest: parts of 0.1 and 0.3
      // seconds stepped by 0.4 leave 0.3 and 0.1, and 0.1 is handed on.
      let least = dt;
      // The filter does the stepping as well; members that are done drop out and are not stepped
      // again.
      running = running.filter((action) => {
        const left = action.step(node, dt);
        if (left >= 0) least = Math.min(least, left);
        return left < 0;
      });
      return running.length ? -1 : least;
    },
  };
}

/** Repeats `times` times, or for ever. */
export function repeat(action: Action, times = Number.POSITIVE_INFINITY): Action {
  let done = 0;
  return {
    begin(node) {
      done = 0;
      action.begin(node);
    },
    step(node, dt) {
      let left = dt;
      // `whole` is false in the first round, which may have spent its time in earlier frames.
      for (let whole = false; done < times; whole = true) {
        const before = left;
        left = action.step(node, left);
        if (left < 0) return -1;
        done++;
        if (done >= times || !node.isValid) return left;
        action.begin(node);
        // An endless repetition of an action that takes no time would never end this frame.
        if (whole && left >= before) return -1;
      }
      return left;
    },
  };
}

interface Entry {
  readonly node: Node;
  readonly action: Action;
  readonly tag: number;
  /**
   * Only a mark, so that stopping from inside a step does not shift the list being walked; `step`
   * sweeps afterwards.
   */
  stopped: boolean;
}

/** All running actions, in the order in which they were started. */
export class Actions {
  private entries: Entry[] = [];

  add(node: Node, action: Action, tag: number): void {
    // Begins at once, so the start values are those of this moment, not of the next frame.
    action.begin(node);
    this.entries.push({ node, action, tag, stopped: false });
  }
  stop(node: Node, which: (entry: Entry) => boolean): void {
    goals.delete(node);
    for (const entry of this.entries) if (entry.node === node && which(entry)) entry.stopped = true;
  }
  has(node: Node, tag?: number): boolean {
    return this.entries.some((entry) => entry.node === node && !entry.stopped && (tag === undefined || entry.tag === tag));
  }
  /** Nodes that are not on the stage stand still. */
  step(dt: number): void {
    const entries = this.entries;
    // Actions added by a step lie beyond this count and have their first step in the next frame.
    const count = entries.length;
    for (let i = 0; i < count; i++) {
      const entry = entries[i];
      if (entry.stopped || !entry.node.activeInHierarchy) continue;
      const left = guard(entry.node.name, () => entry.action.step(entry.node, dt));
      // `undefined` comes from `guard` when the step failed; the action is stopped, or it could
      // fail again in every frame.
      if (left === undefined || left >= 0) entry.stopped = true;
    }
    if (entries.some((entry) => entry.stopped)) this.entries = this.entries.filter((entry) => !entry.stopped);
  }
}
