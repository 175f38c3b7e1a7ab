import type { WebView } from '../engine';
import { consentpanel } from './consentpanel';

/** The document as a page of the web. */
export class commonwebviewpanel extends consentpanel {
  infowebview!: WebView;

  protected showDocument(address: string): void {
    this.infowebview.url = address;
  }
}
