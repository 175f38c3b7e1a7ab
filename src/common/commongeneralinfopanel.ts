/*
 * Presents a single general, known either from a record or merely by id and quality. Opening the
 * panel stores these values first, because the tabs and the name label take them from the fields;
 * then come the first tab, the name, the home and the figure. A tap on a toggle later swaps the
 * tab's template and hands it the same stored values again.
 */
import type { Node, Picture, Sprite, Toggle } from '../engine';
import type { petactor } from '../generals/scene/petactor';
import type { TGeneralDb } from '../proto';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import type { commonpetatttemplate } from './commonpetatttemplate';
import type { commonpetgrouptemplate } from './commonpetgrouptemplate';
import type { generalnamelabel } from './generalnamelabel';

/** A general whom the player may not have: he stands before his home, beside him what he can do and to whom he is bound. */
export class commongeneralinfopanel extends panelbase {
  /** Sky, lamp and landmarks. */
  backdrop!: readonly Sprite[];
  petnode!: petactor;
  namenode!: Node;
  toggles!: readonly Toggle[];
  templates!: readonly [commonpetatttemplate, commonpetgrouptemplate];
  make!: { home: (general: number) => readonly Picture[] };

  private nameLabel: generalnamelabel | null = null;
  private general = 0;
  private quality = 0;
  private record: TGeneralDb | null = null;

  /** A record says itself who he is and of which quality. */
  override show(father: PanelOwner | null, general = 0, quality = 0, record: TGeneralDb | null = null): void {
    super.show(father, true, true);
    // What the record says wins over the arguments, so a caller with a record may leave both at 0.
    this.general = record?.iid ?? general;
    this.quality = record?.shqualitylvl ?? quality;
    this.record = record;
    this.toggles[0].checked = true;
    this.showTab(0);
    this.showName();
    // Matched by index: there must be a sprite for each picture that `home` returns.
    for (const [i, picture] of this.make.home(this.general).entries()) this.backdrop[i].picture = picture;
    this.petnode.show(this.general);
  }
  private showName(): void {
    if (!this.nameLabel?.isValid) this.nameLabel = commonprefabmanager.createGeneralNameLabel(this.namenode);
    this.nameLabel?.setGeneralData(this.general);
    // Quality 0 means that none is known, and the label isn't told of one.
    if (this.quality) this.nameLabel?.setQualityData(this.quality);
  }
  private showTab(index: number): void {
    // Both go first, so that one tab is seen whichever was open before.
    for (const template of this.templates) template.hidePanel();
    this.templates[index].showPanel(this.general, this.quality, this.record);
  }

  protected override readonly taps: Taps = {
    toggle1: () => this.showTab(0),
    toggle2: () => this.showTab(1),
    petpos: ({ touch }) => touch && this.petnode.strike(touch.point),
    backbtn: () => this.hide(),
  };
}
