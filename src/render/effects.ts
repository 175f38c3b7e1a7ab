import { BlurFilter, type Container, defaultFilterVert, Filter, GlProgram, UniformGroup } from 'pixi.js';
import type { Node } from '../engine/node';
import { stage } from '../engine/stage';
import type { SpriteEffect } from '../engine/widgets/sprite';
import { stillness } from './stillness';

/** Each gets `color`, the premultiplied colour at `at` (0 to 1 within the picture), and changes it. */
const shaders: Partial<Record<SpriteEffect, string>> = {
  flash: 'color.rgb = mix(color.rgb, vec3(color.a), uAmount);',
  outline: `
    vec2 pixel = uInputSize.zw * (1.0 + 2.0 * uAmount);
    float around = 0.0;
    for (int i = 0; i < 12; i++) {
      float angle = float(i) * 0.5236;
      around = max(around, texture(uTexture, vTextureCoord + vec2(cos(angle), sin(angle)) * pixel).a);
    }
    color = color + vec4(1.0, 0.88, 0.54, 1.0) * around * (1.0 - color.a);`,
  // Burns away from the edges of small clouds, with a glowing rim.
  dissolve: `
    float grain = cloud(at * 9.0) * 0.65 + cloud(at * 23.0) * 0.35;
    float rest = grain - uAmount * 1.1 + 0.05;
    color = rest <= 0.0 ? vec4(0.0) : mix(vec4(1.0, 0.62, 0.2, 1.0) * color.a, color, smoothstep(0.0, 0.09, rest));`,
  wave: `
    vec2 sway = vec2(sin(at.y * 22.0 + uTime * 2.2), cos(at.x * 17.0 + uTime * 1.7)) * 2.4 * uAmount * uInputSize.zw;
    color = texture(uTexture, vTextureCoord + sway);`,
  // A gleam that crosses now and then.
  light: `
    float along = at.x + at.y * 0.35 - fract(uTime * 0.4) * 2.6 + 0.4;
    color.rgb += vec3(1.0, 0.94, 0.76) * color.a * uAmount * 0.75 * smoothstep(0.16, 0.0, abs(along));`,
};

const fragment = (body: string) => `
in vec2 vTextureCoord;
out vec4 finalColor;
uniform sampler2D uTexture;
uniform highp vec4 uInputSize;
uniform highp vec4 uOutputFrame;
uniform float uAmount;
uniform float uTime;
float grain(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }
float cloud(vec2 p) {
  vec2 i = floor(p);
  vec2 f = smoothstep(0.0, 1.0, fract(p));
  return mix(mix(grain(i), grain(i + vec2(1.0, 0.0)), f.x), mix(grain(i + vec2(0.0, 1.0)), grain(i + vec2(1.0, 1.0)), f.x), f.y);
}
void main(void) {
  vec2 at = vTextureCoord * uInputSize.xy / uOutputFrame.zw;
  vec4 color = texture(uTexture, vTextureCoord);
  ${body}
  finalColor = color;
}`;

/** One effect on one picture. */
class Effect extends Filter {
  constructor(readonly effect: SpriteEffect) {
    super({
      glProgram: GlProgram.from({ vertex: defaultFilterVert, fragment: fragment(shaders[effect]!), name: effect }),
      resources: { values: new UniformGroup({ uAmount: { value: 1, type: 'f32' }, uTime: { value: 0, type: 'f32' } }) },
      padding: effect === 'outline' ? 4 : 0,
      resolution: 'inherit',
      antialias: 'inherit',
    });
  }
  set(amount: number): void {
    const { uniforms } = this.resources.values;
    uniforms.uAmount = amount;
    uniforms.uTime = stage.time % 1000;
  }
}

/** Effects that move by themselves, with their strength and the node that has them. */
const moving = new Map<Effect, readonly [number, Node]>();

/** Tells whether any of them is at work. */
export function tickEffects(): boolean {
  let moves = false;
  for (const [effect, [amount, node]] of moving) {
    if (stillness.covers(node)) continue;
    effect.set(amount);
    moves = true;
  }
  return moves;
}

/** Gives the picture its effect. Grey is no shader: lists are full of grey pictures, so these are painted in grey. */
export function setEffect(target: Container, node: Node, effect: SpriteEffect, amount: number): void {
  const current = (target.filters as readonly Filter[] | undefined)?.[0];
  if (effect === 'none' || effect === 'grey' || amount <= 0) {
    if (current) clearEffect(target);
    return;
  }
  if (effect === 'blur') {
    const blur = current instanceof BlurFilter ? current : new BlurFilter({ quality: 3, resolution: 'inherit' });
    blur.strength = 8 * amount;
    if (blur !== current) target.filters = [blur];
    return;
  }
  const filter = current instanceof Effect && current.effect === effect ? current : new Effect(effect);
  filter.set(amount);
  if (filter === current) return;
  clearEffect(target);
  target.filters = [filter];
  if (effect === 'wave' || effect === 'light') moving.set(filter, [amount, node]);
}

export function clearEffect(target: Container): void {
  for (const filter of target.filters ?? []) if (filter instanceof Effect) moving.delete(filter);
  target.filters = [];
}
