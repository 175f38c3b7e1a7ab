import type { RichText, ScrollView } from '../engine';
import { showText } from './commonhelppanel';
import { consentpanel } from './consentpanel';

/** The document as a text of the game's own. */
export class commonprivateviewpanel extends consentpanel {
  contentlab!: RichText;
  scroller!: ScrollView;

  override onLoad(): void {
    super.onLoad();
    // Letters that arrive late need more room.
    this.contentlab.node.listen('resize', () => showText(this.scroller, this.contentlab));
  }
  protected showDocument(text: string): void {
    this.contentlab.text = text;
    showText(this.scroller, this.contentlab);
  }
}
