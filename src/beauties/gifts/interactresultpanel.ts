import { getNumberValue, getRowNum, getStringValue, getTips } from '../../data/configdata';
import { getAttName, ownBeauties } from '../../data/datamanager';
import { Label, type Picture, type Sprite } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';

/** A beauty is close to the player now: what she gives all generals, and whether the beauties can stage something new. */
export class interactresultpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  sprEmbattle!: Sprite;
  lblTips!: Label;
  /** Names of what she gives, each with a label for how much. */
  lblAbility!: Label[];
  make!: { programme: (pic: string) => Picture };

  override show(father: PanelOwner | null, beauty = 0): void {
    super.show(father, false, true);
    this.loadInfo(beauty);
  }
  /** The programme that takes just as many friends as the player has now. */
  private findProgramme(): number {
    const friends = ownBeauties().filter(({ shfavorlvl }) => shfavorlvl >= 1).length;
    const keys = Array.from({ length: getRowNum('beautybattlefield') }, (_, i) => i + 1);
    return keys.find((key) => getNumberValue('beautybattlefield', key, 'study_condition') === friends) ?? 0;
  }
  private loadInfo(beauty: number): void {
    const programme = this.findProgramme();
    const column = (name: string) => getStringValue('beautybattlefield', programme, name);
    this.sprEmbattle.node.active = programme > 0;
    if (programme) this.sprEmbattle.picture = this.make.programme(column('pic'));
    this.lblTips.node.x = programme ? 40 : 0;
    this.lblTips.text = programme ? ` ${column('battle_name')}   ${getTips('unlocked')}` : getTips('petattradded');
    const gifts = getStringValue('beautybase', beauty, 'activate_attr').split('|').filter(Boolean);
    for (const [i, { node }] of this.lblAbility.entries()) {
      const [kind, value] = gifts[i]?.split(':') ?? [];
      node.active = kind !== undefined;
      if (!kind) continue;
      this.lblAbility[i].text = getAttName(kind);
      node.getChild('lblValue')!.getComponent(Label)!.text = `+${value}`;
    }
  }
  protected override readonly taps: Taps = {
    okbtn: () => this.hide(),
  };
}
