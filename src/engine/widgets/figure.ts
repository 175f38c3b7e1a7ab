import { Dirty, Visual } from '../component';
import type { BoneData, Ease, FigureAnimation, FigureData, SkinPart } from '../figuredata';

/** Where one joint stands now, in the figure's space. */
interface BonePose {
  a: number;
  b: number;
  c: number;
  d: number;
  tx: number;
  ty: number;
  opacity: number;
}

interface Track {
  name: string;
  animation: FigureAnimation;
  loop: boolean;
  time: number;
  queue: { name: string; loop: boolean }[];
  /** The pose that it takes over from, and for how long it still shows through. */
  fade: { from: Changes; seconds: number } | null;
}

/** Bone to property to value, on top of the rest pose. */
type Changes = Map<string, Partial<Record<string, number>>>;

const eases: Record<Ease, (t: number) => number> = {
  linear: (t) => t,
  in: (t) => t * t,
  out: (t) => t * (2 - t),
  inout: (t) => t * t * (3 - 2 * t),
  backout: (t) => 1 + (t - 1) ** 2 * (2.70158 * (t - 1) + 1.70158),
  hold: () => 0,
};

const neutral = (property: string) => (property === 'angle' || property === 'x' || property === 'y' ? 0 : 1);

/** A jointed figure that plays animations, several at a time on tracks of their own. Its node hears 'complete' with {animation, track}. */
export class Figure extends Visual {
  private shown: FigureData | null = null;
  private costume = 'default';
  private tracks = new Map<number, Track>();
  private fades = new Map<string, number>();
  /** Joints in the order of the data; renewed by `pose`. */
  readonly poses: BonePose[] = [];
  /** Slot to picture where an animation swaps them. */
  readonly swapped = new Map<string, string>();
  timeScale = 1;
  paused = false;
  onComplete: ((animation: string, track: number) => void) | null = null;
  onEvent: ((event: string, animation: string) => void) | null = null;

  get data(): FigureData | null {
    return this.shown;
  }
  set data(data: FigureData | null) {
    if (data === this.shown) return;
    this.shown = data;
    this.tracks.clear();
    this.swapped.clear();
    if (data && this.node.width === 0) this.node.setSize(data.width, data.height).setAnchor(0.5, 0);
    this.pose();
    this.touch();
  }
  get skin(): string {
    return this.costume;
  }
  set skin(name: string) {
    this.costume = name;
    this.touch();
  }
  /** What plays on all tracks. */
  get playing(): FigureAnimation[] {
    return [...this.tracks.values()].map(({ animation }) => animation);
  }
  /** Name of what plays on the track. */
  get animation(): string {
    return this.tracks.get(0)?.name ?? '';
  }
  has(animation: string): boolean {
    return Boolean(this.shown?.animations[animation]);
  }

  /** Starts an animation; false when the figure does not know it. */
  play(animation: string, loop = false, track = 0): boolean {
    const data = this.shown?.animations[animation];
    if (!data) return false;
    const old = this.tracks.get(track);
    const seconds = old ? (this.fades.get(`${old.name}>${animation}`) ?? 0) : 0;
    const fade = old && seconds > 0 ? { from: changesOf(old), seconds } : null;
    this.tracks.set(track, { name: animation, animation: data, loop, time: 0, queue: [], fade });
    this.touch();
    this.pose();
    return true;
  }
  /** One animation melts into the other over so many seconds. */
  setFade(from: string, to: string, seconds: number): void {
    this.fades.set(`${from}>${to}`, seconds);
  }
  /** Plays it after what plays now; a loop ends at its next turn. */
  queue(animation: string, loop = false, track = 0): boolean {
    const current = this.tracks.get(track);
    if (!current) return this.play(animation, loop, track);
    if (!this.has(animation)) return false;
    current.queue.push({ name: animation, loop });
    return true;
  }
  stop(track?: number): void {
    if (track === undefined) this.tracks.clear();
    else this.tracks.delete(track);
    this.pose();
  }
  /** Seconds into an animation at which it tells the event; -1 when it never does. */
  eventTime(animation: string, event: string): number {
    return this.shown?.animations[animation]?.events?.find((entry) => entry.name === event)?.time ?? -1;
  }

  /** The part a slot shows now. */
  partOf(slot: { name: string; picture?: string }): SkinPart | null {
    const picture = this.swapped.get(slot.name) ?? slot.picture;
    if (!picture || !this.shown) return null;
    return this.shown.skins[this.costume]?.[picture] ?? this.shown.skins.default[picture] ?? null;
  }

  override update(dt: number): void {
    if (!this.shown || this.paused || this.tracks.size === 0) return;
    for (const [index, track] of [...this.tracks]) this.advance(index, track, dt * this.timeScale);
    this.pose();
  }

  private advance(index: number, track: Track, dt: number): void {
    const { animation } = track;
    const from = track.time;
    track.time += dt;
    const ends = track.time >= animation.duration;
    for (const event of animation.events ?? []) {
      if (event.time >= from && event.time < track.time && (event.time > from || from === 0 || dt > 0))
        this.onEvent?.(event.name, track.name);
      if (this.tracks.get(index) !== track) return;
    }
    if (!ends) return;
    const left = track.time - animation.duration;
    const next = track.queue.shift();
    if (next) {
      this.play(next.name, next.loop, index);
      const started = this.tracks.get(index)!;
      started.queue = track.queue;
      started.time = left;
    } else if (track.loop) track.time = animation.duration > 0 ? left % animation.duration : 0;
    else if (from < animation.duration || animation.duration === 0) track.time = animation.duration;
    else return;
    this.onComplete?.(track.name, index);
    this.node.emit('complete', { animation: track.name, track: index });
  }

  /** Pictures that the animations show now; a later track has the last word. */
  private swap(): void {
    const now = new Map<string, string>();
    for (const { animation, time } of this.tracks.values())
      for (const { slot, keys } of animation.swaps ?? []) for (const [from, name] of keys) if (from <= time) now.set(slot, name);
    if (now.size === this.swapped.size && [...now].every(([slot, name]) => this.swapped.get(slot) === name)) return;
    this.swapped.clear();
    for (const [slot, name] of now) this.swapped.set(slot, name);
    this.touch();
  }

  /** Works out every joint for the present time. */
  pose(): void {
    const data = this.shown;
    if (!data) return;
    const changes: Changes = new Map();
    for (const track of this.tracks.values()) changesOf(track, changes);
    this.swap();
    const index = new Map<string, number>();
    data.bones.forEach((bone, i) => {
      index.set(bone.name, i);
      const parent = bone.parent === undefined ? null : this.poses[index.get(bone.parent)!];
      this.poses[i] = poseOf(bone, parent, changes.get(bone.name) ?? {});
    });
    this.poses.length = data.bones.length;
    this.node.mark(Dirty.Looks);
  }
}

function changesOf(track: Track, changes: Changes = new Map()): Changes {
  const change = (bone: string) => {
    const known = changes.get(bone) ?? {};
    changes.set(bone, known);
    return known;
  };
  for (const { bone, property, keys } of track.animation.tracks) change(bone)[property] = sample(keys, track.time);
  if (!track.fade || track.time >= track.fade.seconds) return changes;
  const share = track.time / track.fade.seconds;
  const moved = new Set(track.animation.tracks.map(({ bone, property }) => `${bone}.${property}`));
  for (const [bone, old] of track.fade.from) {
    const now = change(bone);
    for (const [property, from] of Object.entries(old)) {
      const to = moved.has(`${bone}.${property}`) ? now[property]! : neutral(property);
      // The shorter way round: full turns are left out.
      const way = property === 'angle' ? to - from! - Math.round((to - from!) / 360) * 360 : to - from!;
      now[property] = from! + way * share;
    }
  }
  return changes;
}

function poseOf(bone: BoneData, parent: BonePose | null, change: Partial<Record<string, number>>): BonePose {
  let angle = (((bone.angle ?? 0) + (change.angle ?? 0)) * Math.PI) / 180;
  const x = (bone.x ?? 0) + (change.x ?? 0);
  const y = (bone.y ?? 0) + (change.y ?? 0);
  const sx = (bone.scaleX ?? 1) * (change.scaleX ?? 1);
  const sy = (bone.scaleY ?? 1) * (change.scaleY ?? 1);
  // Under a mirrored joint the angle runs the other way round.
  if (bone.level && parent) angle -= Math.atan2(parent.b, parent.a * parent.d < parent.b * parent.c ? -parent.a : parent.a);
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  const own = { a: cos * sx, b: sin * sx, c: -sin * sy, d: cos * sy, tx: x, ty: y, opacity: change.opacity ?? 1 };
  if (!parent) return own;
  return {
    a: parent.a * own.a + parent.c * own.b,
    b: parent.b * own.a + parent.d * own.b,
    c: parent.a * own.c + parent.c * own.d,
    d: parent.b * own.c + parent.d * own.d,
    tx: parent.a * own.tx + parent.c * own.ty + parent.tx,
    ty: parent.b * own.tx + parent.d * own.ty + parent.ty,
    opacity: parent.opacity * own.opacity,
  };
}

/** Value of a row of keys at a time. */
export function sample(keys: readonly (readonly [number, number, Ease?])[], time: number): number {
  if (time <= keys[0][0]) return keys[0][1];
  for (let i = 1; i < keys.length; i++) {
    const [end, value] = keys[i];
    if (time >= end) continue;
    const [start, from, ease = 'linear'] = keys[i - 1];
    return from + (value - from) * eases[ease]((time - start) / (end - start));
  }
  return keys[keys.length - 1][1];
}
