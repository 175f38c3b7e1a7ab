import { getStringValue } from '../../data/configdata';
import { ClipPlayer, type Label } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import { reveal } from './reveal';

const PATIENCE = 3;
/** Frames for each character that she says. */
const PACE = 6;

/** A new beauty introduces herself among falling petals, with a word of her own. */
export class petals extends reveal {
  deslab!: Label;
  private quote = '';
  private isTyping = false;
  private frames = 0;

  override setBeautyName(name?: string): void {
    super.setBeautyName(name);
    this.quote = getStringValue('beautybase', this.beautyid, 'quote') || this.quote;
    this.deslab.text = '';
  }
  protected override onNamed(): void {
    this.scheduleOnce(() => (this.canhide = true), PATIENCE);
    resmanager.loadPrefabAsyn('effect/obtain', (prefab) => {
      if (!this.isValid) return;
      const seal = this.node.getChild('obtain') ?? prefab();
      if (!seal.parent) this.node.addChild(seal);
      seal.getComponent(ClipPlayer)?.play('obtain');
    });
  }
  protected override onStanding(): void {
    this.isTyping = true;
  }
  override update(): void {
    if (!this.isTyping || --this.frames > 0) return;
    this.frames = PACE;
    this.deslab.text = this.quote.slice(0, this.deslab.text.length + 1);
    this.isTyping = this.deslab.text.length < this.quote.length;
  }
}
