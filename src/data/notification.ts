import { guard, isDead, type Node, reporter } from '../engine';
import { userEvent } from './userevent';

/** An event as its handlers get it; `data` is what was posted along, if anything. */
export interface BusEvent<T = unknown> {
  readonly name: string;
  readonly data: T;
}
// biome-ignore lint/suspicious/noExplicitAny: each event has data of its own kind, known to those who post and hear it
export type BusHandler = (event: BusEvent<any>) => void;

interface Registration {
  readonly handler: BusHandler;
  readonly target: unknown;
}

const bus = { center: null as Map<string, Registration[]> | null };

/** Hears an event until it is removed; the registrations of a component or a node end with it. */
export function registeNotificationCenter(name: string, handler: BusHandler, target?: unknown): void {
  bus.center ??= new Map();
  const list = (bus.center.get(name) ?? []).filter((entry) => !isDead(entry.target));
  if (list.some((entry) => entry.handler === handler && entry.target === target)) return;
  bus.center.set(name, [...list, { handler, target }]);
}

/** Ends one registration; without a handler or a target it ends all of that name. */
export function removeNotificationCenterEvent(name: string, handler?: BusHandler, target?: unknown): void {
  const list = bus.center?.get(name);
  if (!list) return;
  bus.center!.set(name, handler && target ? list.filter((entry) => entry.handler !== handler || entry.target !== target) : []);
}

/** Lets go of those who have gone: a scene would stay in memory until somebody else hears of the same event. */
export function forgetTheDead(): void {
  for (const [name, list] of bus.center ?? [])
    bus.center!.set(
      name,
      list.filter(({ target }) => !isDead(target)),
    );
}

/** Tells everybody at once, in the order of registration. */
export function postEvent(name: string, data?: unknown): void {
  const list = bus.center?.get(name);
  if (!list) return;
  for (const entry of list) {
    if (!bus.center!.get(name)!.includes(entry)) continue;
    if (isDead(entry.target)) removeNotificationCenterEvent(name, entry.handler, entry.target);
    else guard(name, () => entry.handler.call(entry.target, { name, data }));
  }
}

/** A panel stands on the scene's node, whose own cells may say the same words. */
const keepsEvents = (node: Node) => node.components.some((component) => 'keepsEvents' in component);

/** Tells a node, and with `bubbles` everything above it up to the panel around it, in place of the whole game. */
export function postCustomEvent(node: Node | null, data?: unknown, name: string = userEvent.clickother, bubbles = false): void {
  if (!node) return reportMissing(name);
  for (let at: Node | null = node; at; at = bubbles && !keepsEvents(at) ? at.parent : null) at.emit(name, { name, data });
}

function reportMissing(name: string): void {
  reporter.error(`no node to tell of ${name}`);
}
