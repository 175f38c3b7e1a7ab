import type { ConsentAnswer } from '../common/consentpanel';
import { getTips } from '../data/configdata';
import { getGuideValue, setGuideValue } from '../data/datamanager';
import { fileLines } from '../data/filelines';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { PRIVACY_URL, USER_AGREEMENT_URL } from '../data/links';
import { SDK_PLATFORM } from '../data/platforms';
import { aside, Component, fetchFile, type Label, type Node, services, type Toggle, type TouchEvent } from '../engine';
import { commpanelmanager } from '../shell/commpanelmanager';
import { getCurrentSceneScript } from '../shell/navigation';
import type { Taps } from '../shell/taps';
import { hideWaiting, showWaiting } from '../shell/waiting';
import { isOneOf, isWebPlatform } from './roads';

const { GUIDE_PRIVACY_FIRST } = WAKE_GUIDE_KEY;
/** The player's consent outlives the run under this key, as 1 or 0. */
const CONSENT = 'togglePrivacy_ok';

/** The two documents that the player agrees to, each with the key of its title. */
const documents = {
  agreement: { title: 'useragreement', url: USER_AGREEMENT_URL },
  privacy: { title: 'privacy', url: PRIVACY_URL },
};
type Document = keyof typeof documents;
const files = import.meta.glob<string>('/assets/csv/*_pelm.txt', { query: '?raw', import: 'default' });

/** The box to tick before anybody gets in, the documents beside it, and the question to those who left it empty. */
export class consentline extends Component {
  togglePrivacy!: Toggle;
  lbluseragreement!: Label;
  lbland!: Label;
  lblprivacy!: Label;
  nodeYinSiPanel!: Node;
  private onAnswer: ((agreed: boolean) => void) | null = null;
  private readonly texts: Partial<Record<Document, Promise<string>>> = {};

  override onLoad(): void {
    const swallow = (event: TouchEvent) => event.stopPropagation();
    for (const touch of ['touchmove', 'touchend']) this.nodeYinSiPanel.listen(touch, swallow);
    this.nodeYinSiPanel.active = false;
    this.lbluseragreement.text = getTips('useragreement');
    this.lbland.text = getTips('and');
    this.lblprivacy.text = getTips('privacy');
    this.togglePrivacy.onChange = ({ checked }) => setGuideValue(GUIDE_PRIVACY_FIRST, checked);
    this.loadPrivacyFile();
  }
  /** Ticks the box for players who agreed before. On Vivo phones the first tick must be made by hand. */
  recall(): void {
    const tapped = !isOneOf(SDK_PLATFORM.VIVO_ANDROID) || getGuideValue(GUIDE_PRIVACY_FIRST) === 'true';
    this.togglePrivacy.checked = services.storage.get(CONSENT) === '1' && tapped;
  }
  keep(): void {
    services.storage.set(CONSENT, '1');
  }
  get given(): boolean {
    return this.togglePrivacy.checked;
  }

  // ---- asking for it

  /** Goes on at once, or when the player has agreed. */
  require(goOn: () => void): void {
    if (this.given) return goOn();
    this.showPrivacyOKPanel((agreed) => {
      if (agreed) goOn();
    });
  }
  /** Asks for consent. Only the latest `onAnswer` is called. */
  showPrivacyOKPanel(onAnswer: (agreed: boolean) => void): void {
    this.onAnswer = onAnswer;
    this.nodeYinSiPanel.active = true;
  }
  showPrivacyIfNeed(): boolean {
    if (this.given) return false;
    this.showPrivacyOKPanel(() => {});
    return true;
  }
  private answer(agreed: boolean): void {
    this.nodeYinSiPanel.active = false;
    this.setConsent(agreed);
    this.onAnswer?.(agreed);
  }
  /** A refusal is remembered at once, an agreement when the player gets in. */
  private setConsent(agreed: boolean): void {
    this.togglePrivacy.checked = agreed;
    if (!agreed) services.storage.set(CONSENT, '0');
  }

  readonly taps: Taps = {
    yinsi_okbtn: () => this.answer(true),
    yinsi_cancelbtn: () => this.answer(false),
    lbluseragreement: () => this.showDocument('agreement'),
    lblXieYi: () => this.showDocument('agreement'),
    lblprivacy: () => this.showDocument('privacy'),
    lblYinSi: () => this.showDocument('privacy'),
  };

  // ---- the documents

  loadPrivacyFile(): void {
    for (const name of ['agreement', 'privacy'] as const)
      this.texts[name] = aside(() => fetchFile(files[`/assets/csv/${name}_pelm.txt`])).then((text) => fileLines(text).join('\n'));
  }
  private showDocument(name: Document): void {
    const { title, url } = documents[name];
    // One tick covers both documents, so the button agrees to both. On the web it only closes the document.
    const ok = isWebPlatform() ? 'agree' : 'agreeboth';
    const scene = getCurrentSceneScript();
    // Without a web address for the document, the text shipped with the game is shown.
    const onClose = (answer: ConsentAnswer) => {
      if (isWebPlatform() || answer === 'empty') return;
      // If the document was opened from the question for consent, this answers the question, too.
      if (this.nodeYinSiPanel.active) this.answer(answer === 'ok');
      else this.setConsent(answer === 'ok');
    };
    if (!isWebPlatform() && url) return void commpanelmanager.showCommonWebViewPanel(scene, url, { title, ok, onClose });
    showWaiting();
    void this.texts[name]?.then((text) => {
      hideWaiting();
      if (this.isValid) void commpanelmanager.showCommonPrivateViewPanel(scene, text, { title, ok, onClose });
    });
  }
}
