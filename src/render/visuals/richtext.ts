/*
 * Shows a text made of runs, each with its own look, and the pictures that stand among them. A
 * refresh first makes sure of the letters and the layout, then writes all text runs into one
 * sprite, and hangs the pictures anew only when the text's version has changed. Runs are measured
 * from the box's upper left corner with y downward, and the container is moved so that the anchor
 * fits.
 */
import { Container, Sprite } from 'pixi.js';
import { lettersReady } from '../../browser/letters';
import { RichText } from '../../engine/widgets/richtext';
import { drawLetters, TextSprite, wholePixels } from '../lettering';
import { PictureSlot } from '../pictures';
import type { Part } from '../view';

/** Room around the letters for what reaches out of their boxes. */
const ROOM = 8;

/** A text in several looks, drawn as one picture, with the pictures in it on top. */
class RichTextPart implements Part {
  readonly display = new Container();
  private readonly letters = new TextSprite();
  private pictures: { readonly sprite: Sprite; readonly slot: PictureSlot }[] = [];
  private version = -1;

  constructor(private readonly rich: RichText) {
    this.display.addChild(this.letters);
  }

  refresh(): void {
    const { rich, display, letters } = this;
    const { node, runs } = rich;
    const edge = wholePixels(ROOM);
    const texts = runs.filter((run) => run.text);
    // Each run is asked about, even after one that isn't ready, so that all fonts are requested in
    // the same pass.
    const ready = texts.map((run) => lettersReady(rich.fontOf(run), run.text, () => rich.isValid && rich.arrange()));
    // Leaving here keeps the old version, so the pictures are still hung by a later refresh.
    if (ready.includes(false)) return;
    // It was laid out before its letters came, and another text has fetched them since.
    if (rich.lettersWidth !== rich.laidWidth) return rich.arrange();
    if (!texts.length) letters.clear();
    else {
      const key = JSON.stringify([texts, rich.font, node.color]);
      letters.write(node, key, node.width + edge * 2, node.height + edge * 2, (brush) => {
        brush.translate(edge, edge);
        for (const run of texts) {
          const look = {
            color: run.color || node.color,
            outline: run.outline,
            underline: run.underline,
            shadow: null,
            gradient: null,
          };
          drawLetters(brush, run.text, run.x, run.y + run.height / 2, rich.fontOf(run), look);
        }
      });
    }
    // Undoes the shift by `edge` inside the picture, so that letters and pictures share one
    // origin.
    letters.position.set(-edge, -edge);
    if (this.version !== rich.version) this.hang();
    display.position.set(-node.anchorX * node.width, (node.anchorY - 1) * node.height);
  }

  private hang(): void {
    this.version = this.rich.version;
    // Only the pictures go; `refresh` has just dealt with the letters, and they must stay.
    this.free(false);
    for (const run of this.rich.runs) {
      const picture = run.picture ? this.rich.findPicture(run.picture) : null;
      if (!picture) continue;
      const sprite = new Sprite({ anchor: 0.5, position: { x: run.x + run.width / 2, y: run.y + run.height / 2 } });
      // A run 30 wide with a picture 60 wide gives 0.5, for the height as well.
      const scale = run.width / picture.width;
      const slot = new PictureSlot(() => {
        sprite.texture = slot.texture;
        sprite.scale.set(scale);
      });
      slot.show(picture, scale);
      sprite.texture = slot.texture;
      sprite.scale.set(scale);
      this.pictures.push({ sprite, slot });
      this.display.addChild(sprite);
    }
  }
  free(letters = true): void {
    if (letters) this.letters.clear();
    for (const { sprite, slot } of this.pictures) {
      slot.free();
      sprite.destroy();
    }
    this.pictures = [];
  }
}

export default [RichText, (rich: RichText) => new RichTextPart(rich)] as const;
