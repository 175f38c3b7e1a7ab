import { getRuleDesc } from '../data/configdata';
import type { ClickEvent, RichText, ScrollView } from '../engine';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { setPanelHeight } from './panelframe';

/** Most of the text that is seen at once; longer ones scroll. */
const MOST = 350;
const FRAME = 104;
/** From line to line, by the letters' size. */
const LINE = 1.65;

/** The rules of a feature, from the question mark on its screen. */
export class commonhelppanel extends panelbase {
  override bHideClickOut = true;
  rchTxtDescribe!: RichText;
  scroller!: ScrollView;
  private usualSize = 0;

  override onLoad(): void {
    super.onLoad();
    // Letters that arrive late need more room.
    this.rchTxtDescribe.node.listen('resize', this.fit, this);
  }
  override show(father: PanelOwner | null, ruleId: number, fontSize?: number): void {
    super.show(father, true, true);
    this.setHelpID(ruleId, fontSize);
  }
  setHelpID(ruleId: number, fontSize?: number): void {
    this.usualSize ||= this.rchTxtDescribe.size;
    const size = fontSize || this.usualSize;
    Object.assign(this.rchTxtDescribe, { size, lineHeight: Math.round(size * LINE) });
    this.rchTxtDescribe.text = getRuleDesc(ruleId)?.content ?? '';
    this.rchTxtDescribe.arrange();
    this.fit();
  }
  /** Short rules take a small panel. */
  private fit(): void {
    const { scroller, rchTxtDescribe } = this;
    const height = Math.min(MOST, Math.max(120, rchTxtDescribe.node.height));
    scroller.node.height = height;
    if (scroller.view) scroller.view.height = height;
    const bar = scroller.node.getChild('scrollbar');
    if (bar) bar.active = rchTxtDescribe.node.height > height;
    setPanelHeight(this.node, height + FRAME);
    showText(scroller, rchTxtDescribe);
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide(true);
  }
}

/** Makes a scrolled page as long as its text, and begins at its top. */
export function showText(scroller: ScrollView, text: RichText): void {
  const { content } = scroller;
  if (content) content.height = text.node.height;
  text.node.y = 0;
  scroller.scrollToTop();
}
