import { showAcquired } from '../../common/awards';
import type { item } from '../../common/item';
import { getTips } from '../../data/configdata';
import { type AwardEntry, extractCommAwardList } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { type Button, Component, type Label, type Node, type RichText } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, MSG_GIFT, MSG_STATE_HANDLE, RET_ERRHANDLEGIFTMSG, type TTitleRecordDb } from '../../proto';
import { makeCommAward } from '../../shell/factories';
import { setButtonStringByCfgTips } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { scrollview } from '../../shell/widgets/scrollview';
import { dayOf, inOrder, isNew, open, readMail, receivedLetters } from './letters';
import { mailitem } from './mailitem';

/** Number that stands for every letter. */
const ALL = 0;

/** The letter box: what has come on one side, the unfolded letter with its gifts on the other. */
export class mailpanel extends panelbase {
  scrollView_Mails!: listview;
  /** Everything on the unfolded letter, and what stands there without one. */
  nodeDetail!: Node;
  lblNoMail!: Label;
  lblMailTitle!: Label;
  lblRichContent!: RichText;
  lblExpired!: Label;
  lblSender!: Label;
  nodeAwards!: Node;
  scrollView_Awards!: scrollview;
  /** On gifts that have been taken. */
  iconChecked!: Node;
  btnReceive!: Button;
  btnOneKeyReceive!: Button;

  private letters: TTitleRecordDb[] = [];
  private chosen: TTitleRecordDb | null = null;

  protected override readonly eachMorning = (): void => this.lookAgain();

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.btnInteractable(true);
    this.buildList();
  }

  private lookAgain(): void {
    readMail(() => this.readOn(), { waiting: false });
  }
  /** The same letter stays unfolded while it is there. */
  private readOn(): void {
    this.letters = inOrder(receivedLetters());
    const same = this.letters.find(({ ititleid }) => ititleid === this.chosen?.ititleid);
    this.selectMail(same ?? this.letters[0], same ? undefined : 0);
  }
  buildList(): void {
    this.letters = receivedLetters();
    this.sortMailList();
  }
  private sortMailList(): void {
    this.letters = inOrder(this.letters);
    this.selectMail(this.letters[0], 0);
  }

  /** `at` is the place that the list turns to; without it the player stays where he has scrolled to. */
  private selectMail(letter: TTitleRecordDb | undefined, at?: number): void {
    this.chosen = letter ?? null;
    this.scrollView_Mails.show(
      this.letters.map((each) => ({ letter: each, isChosen: each === letter })),
      { at },
    );
    this.nodeDetail.active = this.btnReceive.node.active = letter !== undefined;
    this.lblNoMail.node.active = letter === undefined;
    if (letter) this.unfold(letter);
  }
  private unfold(letter: TTitleRecordDb): void {
    const { title, text, sender, expires, awards } = open(letter);
    const waits = isNew(letter);
    this.lblMailTitle.text = title;
    this.lblRichContent.text = text;
    this.lblSender.text = sender ?? '';
    this.lblExpired.text = expires === null ? '' : dayOf(expires) + getTips('losteffect');
    this.nodeAwards.active = awards.length > 0;
    this.scrollView_Awards.show(awards, { at: 0 });
    this.iconChecked.active = !waits;
    setButtonStringByCfgTips(this.btnReceive, waits ? 'receive_2' : 'delete_2');
  }

  private btnInteractable(enable: boolean): void {
    this.btnReceive.interactable = this.btnOneKeyReceive.interactable = enable;
  }

  // ---- gifts

  private reqHandleGiftMsg(mailId: number): void {
    this.btnInteractable(false);
    let readsOn = false;
    const onOk = () => {
      const received = (getUserDb('vectorTCommAwardList') ?? []).flatMap(extractCommAwardList);
      if (received.length)
        showAcquired(
          this,
          received.map(({ id, num }) => makeCommAward(id, num)),
          true,
        );
      else if (mailId === ALL) showToast(getTips(this.letters.length ? 'alreadyreceive' : 'nomail'));
      this.setMailHandled(mailId);
      this.sortMailList();
      readsOn = mailId === ALL;
      if (readsOn) readMail(() => this.buildList(), { onDone: () => this.btnInteractable(true) });
    };
    ask(cmd.CMD_HANDLE_GIFT_MSG, { imsgid: mailId }, onOk, {
      // The letter has expired meanwhile.
      onFail: ({ shresultid }) => shresultid === RET_ERRHANDLEGIFTMSG && this.lookAgain(),
      onDone: () => readsOn || this.btnInteractable(true),
    });
  }
  /** Marks letters as handled in the stored records, since the red point of the letter box reads those. */
  private setMailHandled(mailId: number): void {
    for (const letter of this.letters) if (mailId === ALL || letter.ititleid === mailId) letter.nstate = MSG_STATE_HANDLE;
  }

  private reqClearMsg(mailId: number): void {
    this.btnInteractable(false);
    ask(cmd.CMD_CLEAR_MSG, { nmsgtype: MSG_GIFT, imsgid: mailId }, () => this.deleteMail(mailId), {
      onFail: () => this.lookAgain(),
      onDone: () => this.btnInteractable(true),
    });
  }
  /** The next letter takes its place, or the last one. */
  private deleteMail(mailId: number): void {
    const at = this.letters.findIndex(({ ititleid }) => ititleid === mailId);
    if (at < 0) return;
    this.letters.splice(at, 1);
    this.selectMail(this.letters[at] ?? this.letters.at(-1));
  }

  protected override readonly taps: Taps = {
    mailitem: ({ target }) => this.selectMail(target.getComponent(mailitem)?.titleRecord ?? undefined),
    btnOneKeyReceive: () => this.reqHandleGiftMsg(ALL),
    btnReceive: () => this.finish(),
  };
  /** Gifts are taken first; after that the letter can go. */
  private finish(): void {
    if (!this.chosen) return;
    if (isNew(this.chosen)) this.reqHandleGiftMsg(this.chosen.ititleid);
    else this.reqClearMsg(this.chosen.ititleid);
  }
}

/** A gift in a letter. */
export class mailawarditem extends Component {
  cell!: item;

  updateItem(_index: number, { id, num }: AwardEntry): void {
    this.cell.setItem(id, num);
  }
}
