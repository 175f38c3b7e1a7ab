/*
 * Shows one event row as a title, text, picture and perhaps a person, and offers either one button
 * or two. `setData` chooses the layout from the row's kind and button texts, and resets `answer`
 * before anything can set it. A tap stores the answer, hides the panel and disables the buttons
 * until the next `setData`. The picture may arrive later than the rest, as its atlas is loaded
 * asynchronously.
 */
import { characterfullbody } from '../../common/characterfullbody';
import { setPanelTitle } from '../../common/panelframe';
import type { RowObject } from '../../data/config/rows';
import { getNumberValue, getTips } from '../../data/configdata';
import type { Button, ClickEvent, Label, Node, Picture, Sprite } from '../../engine';
import {
  TRAVEL_GRID_ACROSS_BEAUTY,
  TRAVEL_GRID_BET_YOUR_LIFE,
  TRAVEL_GRID_BOUNTY_HUNTER,
  TRAVEL_GRID_BRAVE,
  TRAVEL_GRID_INPORTANT_GEN,
  TRAVEL_GRID_NEW_PIERCING_EYE,
  TRAVEL_GRID_NORMAL_GEN,
  TRAVEL_GRID_RAND_AWARD,
  TRAVEL_GRID_RAND_BOX,
} from '../../proto';
import { setButtonString } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';

/** Somebody who deals the dice. */
const DEALER = 20_089;
/** Who is met. Where he is to be guessed or found, nobody is seen. */
const people: Readonly<Record<number, (row: RowObject) => number>> = {
  [TRAVEL_GRID_ACROSS_BEAUTY]: ({ id }) => Number(id),
  [TRAVEL_GRID_NEW_PIERCING_EYE]: ({ id }) => Number(id),
  [TRAVEL_GRID_BOUNTY_HUNTER]: ({ id }) => Number(id),
  // The row may list several monsters parted by '|'; the first stands for all, so '3021|3022'
  // shows the general of 3021.
  [TRAVEL_GRID_BRAVE]: ({ monster }) => getNumberValue('monsterConfig', monster.split('|')[0], 'general_id'),
  [TRAVEL_GRID_BET_YOUR_LIFE]: () => DEALER,
};
const GIFTS = [TRAVEL_GRID_RAND_BOX, TRAVEL_GRID_RAND_AWARD];
const LETTERS = [TRAVEL_GRID_NORMAL_GEN, TRAVEL_GRID_INPORTANT_GEN];

/** Tells what the player has met, and asks how he takes it. The map reads the answer when the panel has closed. */
export class pvetraveleventpanel extends panelbase {
  override bHideClickOut = true;
  lblDesc!: Label;
  sprBg!: Sprite;
  /** Where somebody stands before the picture. */
  stage!: Node;
  btnSelectionA!: Button;
  btnSelectionB!: Button;
  btnConfirm!: Button;
  /** Null until a button has been pressed: the event goes on waiting. */
  answer: boolean | null = null;
  data: RowObject = {};
  /**
   * The picture that the layout came with, kept on loading so that it can be put back for each new
   * row.
   */
  private plainBg: Picture | null = null;

  override onLoad(): void {
    super.onLoad();
    this.plainBg = this.sprBg.picture;
  }
  override show(father: PanelOwner | null, row: RowObject = {}): void {
    super.show(father);
    this.setData(row);
  }
  setData(row: RowObject): void {
    this.data = row;
    // Must come before the layout is chosen, since `letterMode` puts false here.
    this.answer = null;
    setPanelTitle(this.node, row.title ?? '');
    this.lblDesc.text = row.grid_desc ?? '';
    setButtonString(this.btnConfirm, getTips('confirm'));
    this.showPicture(Number(row.pic_id));
    const kind = Number(row.actual_type);
    // Kinds missing from the table give 0, which hides the stage.
    this.showPerson(people[kind]?.(row) ?? 0);
    // The order decides: a gift has a single button even if the row has two button texts, and a
    // letter with both texts is shown as a choice.
    if (GIFTS.includes(kind)) this.confirmMode();
    else if (row.left_btn_desc && row.right_btn_desc) this.selectionMode(row.left_btn_desc, row.right_btn_desc);
    else if (LETTERS.includes(kind)) this.letterMode();
    // Undoes the disabling left by an earlier tap.
    this.press(true);
  }
  private showPicture(number: number): void {
    // The plain picture stands in until the atlas is there, and remains for rows without a picture
    // number.
    this.sprBg.picture = this.plainBg;
    if (!number) return;
    resmanager.getAtlasCacheAsyn('eventbg', 0, (atlas) => {
      // By the time the atlas arrives the panel may be gone or hold another row; a late picture
      // must not replace that row's own.
      if (this.isValid && Number(this.data.pic_id) === number) this.sprBg.picture = atlas.getSpriteFrame(`eventbg${number}`);
    });
  }

  private showPerson(id: number): void {
    this.stage.active = id > 0;
    if (id) this.stage.getComponent(characterfullbody)!.setCharacterID(id, this.stage);
  }

  private confirmMode(): void {
    this.choices(false);
  }
  private selectionMode(a: string, b: string): void {
    this.choices(true);
    setButtonString(this.btnSelectionA, a);
    setButtonString(this.btnSelectionB, b);
  }
  /** A letter that isn't looked at is declined. */
  private letterMode(): void {
    this.answer = false;
    this.confirmMode();
    // Replaces the title, text and button label that `setData` has just written, so this has to
    // run after them.
    setPanelTitle(this.node, getTips('intelligencetitle'));
    this.lblDesc.text = getTips('intelligencedesc');
    setButtonString(this.btnConfirm, getTips('lookover'));
  }
  private choices(two: boolean): void {
    this.btnSelectionA.node.active = two;
    this.btnSelectionB.node.active = two;
    this.btnConfirm.node.active = !two;
  }
  private press(enabled: boolean): void {
    for (const button of [this.btnSelectionA, this.btnSelectionB, this.btnConfirm]) button.interactable = enabled;
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // It is still opening.
    if (this.playingActionIn) return;
    // Only the second choice means no; the first choice and the confirm button both give true.
    this.answer = event.target !== this.btnSelectionB.node;
    this.hide(true);
    // Keeps a further tap from changing the answer while the panel closes.
    this.press(false);
  }
}
