/*
 * Tells the player of a change of grade by comparing the grade he had with the one in his role,
 * and picks sound, colour, text and badges by the direction. It only reads these grades;
 * championshipsscene marks the change as told once the panel is removed.
 */
import { getTips } from '../../data/configdata';
import { mirror } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { getUserDb } from '../../data/userdata';
import type { Label, Node } from '../../engine';
import { audiomanager } from '../../shell/music';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { championshipsrankicon } from './championshipsrankicon';

const [RISE, FALL] = ['#39EC5D', '#F7698B'];

/** The player has come into another grade, a higher or a lower one. */
export class championshipsresult extends panelbase {
  override bHideClickOut = true;
  promoted!: Node;
  failed!: Node;
  guide!: Node;
  lblTip!: Label;
  lefticon!: championshipsrankicon;
  righticon!: championshipsrankicon;

  override show(father: PanelOwner | null): void {
    super.show(father);
    const role = getUserDb('championShipsRoleDb');
    if (!role) return;
    // A noted grade of 0 means none, and then the role's old one counts: 0 noted, 7 old and 8 now
    // is a rise.
    const before = mirror.championShipsoldgradelvl || role.igradelvlold;
    const rises = before < role.igradelvl;
    audiomanager.playSound(rises ? GXMusic.FIGHT_WIN : GXMusic.FIGHT_LOSE, false, 1);
    this.promoted.active = rises;
    this.failed.active = !rises;
    this.guide.color = rises ? RISE! : FALL!;
    this.lblTip.text = getTips(rises ? 'promotionsuccesstip' : 'promotionfailtip');
    this.lefticon.setData(before);
    this.righticon.setData(role.igradelvl);
  }
  override onBtnClick(event: Parameters<panelbase['onBtnClick']>[0]): void {
    super.onBtnClick(event);
    // A click on any button closes the panel, after the base class has handled it.
    this.hide(true);
  }
}
