/*
 * Fills one row with a book's name, text and icon, and asks the server to put that book into a
 * place of a general. setData draws the row, while setPetInfo and setSkillPos only store what the
 * request will carry, so both have to be called before the button is pressed. Whoever registered
 * through setCallBack gets the book's id and level on that press.
 */
import { getSkillName } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type ClickEvent, Component, type Label, type Node, type RichText } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import type { petskill } from './petskill';
import { announcePower } from './powernews';
import { fitRow, skillText } from './skilltexts';

/** A book that nobody carries, and a button that gives it to the general. */
export class petaddskillitem extends Component {
  bg!: Node;
  skillcell!: petskill;
  skillnamelab!: Label;
  skilldescribelab!: RichText;
  putonbtn!: Node;
  putoffbtn!: Node;

  skillid = 0;
  skilllv = 1;
  equip = false;
  private petinfo = 0;
  private skillpos = 1;
  private target: unknown = null;
  private callback: ((book: { skillid: number; skilllv: number }) => void) | null = null;

  setData(book: number, level: number): void {
    // A level of 0 becomes 1, so the text and the icon below both get a usable level.
    Object.assign(this, { skillid: book, skilllv: level || 1 });
    this.skillnamelab.text = getSkillName(book);
    const text = skillText(book, this.skilllv, '', (heading) => `<color=#FFD98A>${heading}</color>`);
    if (text) this.skilldescribelab.text = text;
    fitRow(this.node, this.bg, [this.skillnamelab], this.skilldescribelab);
    // Without a record the cell takes id and level from the arguments, shows the level and is
    // drawn unlocked.
    this.skillcell.setEsotericaDb(null, book, this.skilllv);
  }
  manageSkillBtn(equipped: boolean): void {
    this.putonbtn.active = !equipped;
    this.putoffbtn.active = equipped;
  }
  isEquiped(equipped: boolean): void {
    this.equip = equipped;
  }
  setPetInfo(general: number): void {
    this.petinfo = general;
  }
  setSkillPos(place: number): void {
    this.skillpos = place;
  }
  setCallBack(target: unknown, callback: (book: { skillid: number; skilllv: number }) => void): void {
    Object.assign(this, { target, callback });
  }
  callBack(): void {
    this.callback?.call(this.target, { skillid: this.skillid, skilllv: this.skilllv });
  }

  onBtnClick({ target }: ClickEvent): void {
    if (target === this.putonbtn) {
      this.reqSetEsoterica();
      this.manageSkillBtn(true);
      // Runs right after the request is sent, without waiting for the answer.
      this.callBack();
    } else this.manageSkillBtn(false);
  }
  reqSetEsoterica(): void {
    const { petinfo: igeneralinsid, skillpos: ipos, skillid: iesotericaid } = this;
    // What depends on the server having agreed, the event and the news of the power, belongs in
    // this callback.
    ask(cmd.CMD_SET_ESOTERICA, { igeneralinsid, ipos, iesotericaid }, () => {
      postEvent(userEvent.clickaddskill);
      announcePower();
    });
  }
}
