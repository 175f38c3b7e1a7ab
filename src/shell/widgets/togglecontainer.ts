/*
 * Shows one panel at a time, matched to its toggle by index. Clicks, toggleCheck and the first
 * choice in onLoad all end in select, which recolours the names and switches the panels.
 */
import { GXMusic } from '../../data/gxmusic';
import { Component, type Node, Toggle } from '../../engine';
import { postEffect } from '../music';

const CHOSEN = '#D0D0A4';
const OTHER = '#949476';

/** Tabs that switch between panels; it stands on the toggle group. */
export class togglecontainer extends Component {
  /** One for each toggle, in their order. */
  allPanels: Node[] = [];
  private toggleItems: Toggle[] = [];

  override onLoad(): void {
    this.toggleItems = this.node.getComponentsInChildren(Toggle);
    for (const toggle of this.toggleItems) {
      toggle.onClick(() => {
        postEffect(GXMusic.Tap);
        this.select(toggle);
      });
    }
    // The first tab opens without a sound. Panels have to be in allPanels by now, or this choice
    // can't show and hide them.
    this.select(this.toggleItems[0]);
  }

  toggleCheck(index: number): void {
    const toggle = this.toggleItems[index];
    if (!toggle) return;
    toggle.checked = true;
    this.select(toggle);
  }

  private select(toggle: Toggle | undefined): void {
    if (!toggle) return;
    this.toggleItems.forEach((other, i) => {
      const name = other.node.getChild('lblName');
      if (name) name.color = other === toggle ? CHOSEN : OTHER;
      // There may be fewer panels than toggles.
      if (this.allPanels[i]) this.allPanels[i].active = other === toggle;
    });
  }
}
