/*
 * Draws a shower of particles as sprites that share one picture. Each refresh matches sprites to
 * particles by index and copies place, size, turn and colour; a newly painted picture calls the
 * same refresh through the slot.
 */
import { Container, Sprite } from 'pixi.js';
import { Particles } from '../../engine/widgets/particles';
import { PictureSlot } from '../pictures';
import type { Part } from '../view';

/** One sprite for each particle; those that died wait for the next ones. */
class ParticlesPart implements Part {
  readonly display = new Container();
  private readonly slot = new PictureSlot(() => this.refresh());
  constructor(private readonly shower: Particles) {}

  refresh(): void {
    const { display, shower, slot } = this;
    const { particles, picture } = shower;
    slot.show(picture);
    const { texture } = slot;
    // The pool grows to the largest number seen and never shrinks: after 50 particles, 20 leave 30
    // sprites hidden.
    while (display.children.length < particles.length) display.addChild(new Sprite({ texture, anchor: 0.5 }));
    for (let i = 0; i < display.children.length; i++) {
      const sprite = display.children[i] as Sprite;
      const particle = particles[i];
      sprite.visible = particle !== undefined;
      if (!particle) continue;
      if (sprite.texture !== texture) sprite.texture = texture;
      // The particles' y and angle run the other way from the screen's, so both change their sign.
      sprite.position.set(particle.x, -particle.y);
      sprite.scale.set(particle.scale);
      sprite.angle = -particle.angle;
      sprite.alpha = particle.opacity;
      sprite.tint = particle.color;
      sprite.blendMode = shower.rules.additive ? 'add' : 'inherit';
    }
  }
  free(): void {
    this.slot.free();
  }
}

export default [Particles, (particles: Particles) => new ParticlesPart(particles)] as const;
