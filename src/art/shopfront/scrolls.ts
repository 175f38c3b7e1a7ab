/*
 * Paints the mount of a hanging scroll in the colours of a chosen dress, and a small bordered slip
 * for a name. The colours come from the wardrobe of the woman that `womanOf` returns; silk, curls,
 * sheet and rollers are then painted in that order, each covering the rough edges of the one
 * before. The sheet is left empty: no figure is drawn on it here.
 */
import type { Picture } from '../../engine/picture';
import { curl, fade, GOLD_LIGHT, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, raised } from '../kit/surface';
import { womanOf } from '../puppet/women';

/** A hanging scroll: a dress on pale paper, mounted in the dress's own silk. */
export const SCROLL = { width: 264, height: 486 } as const;
/** The paper within the silk. */
const SHEET = { x: 16, y: 30, width: SCROLL.width - 32, height: 384 } as const;
const ROLLER = 16;

export function dressScroll(beauty: number, dress: number): Picture {
  const { width, height } = SCROLL;
  const { wardrobe } = womanOf(beauty);
  // An index without a dress falls back to the first one, so a wardrobe needs at least one entry.
  const { main, deep, trim } = (wardrobe[dress] ?? wardrobe[0]).silks;
  return picture(`shop/scroll${main}${deep}`, width, height, (brush) => {
    const silk = () => {
      brush.beginPath();
      brush.rect(7, ROLLER / 2, width - 14, height - ROLLER);
    };
    raised(brush, silk, deep, 8, 4, 'rgba(20,4,10,0.6)');
    brush.fillStyle = blend(brush, 0, 0, 0, height, mix(main, '#FFF0D0', 0.16), main, mix(main, deep, 0.7));
    silk();
    brush.fill();
    // Scrolls woven into the silk.
    brush.strokeStyle = fade(mix(trim, '#FFF4D6', 0.4), 0.42);
    brush.lineWidth = 1.6;
    // Twenty rows end at 22 + 19 * 23.4 = 466.6, just above the lower roller at 469. The columns
    // mirror each other, 19 with 245 and 14 with 250, and the curls may reach inward past 16
    // because the sheet is painted over them afterwards.
    for (let row = 0; row < 20; row++)
      for (const x of [row % 2 ? 14 : 19, width - (row % 2 ? 14 : 19)]) {
        curl(brush, x, 22 + row * 23.4, 6, 1.5, row, x > width / 2);
        brush.stroke();
      }
    for (let i = 0; i < 9; i++) {
      curl(brush, 34 + i * 25, height - 38, 8, 1.5, i, i % 2 > 0);
      brush.stroke();
    }
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    silk();
    brush.stroke();
    const { x, y, width: wide, height: high } = SHEET;
    const tint = mix(main, '#FFF8E8', 0.62);
    brush.fillStyle = glow(brush, x + wide / 2, y + high * 0.42, high * 0.62, '#FFFDF2', mix(tint, '#FFFDF2', 0.5), tint);
    brush.fillRect(x, y, wide, high);
    brush.strokeStyle = gold(brush, x, y, wide, high);
    brush.lineWidth = 3;
    brush.strokeRect(x, y, wide, high);
    brush.strokeStyle = fade(INK, 0.6);
    brush.lineWidth = 1;
    // The gold line is 3 wide and reaches 1.5 outside the sheet; this one, 1 wide and set 2 out,
    // begins exactly where the gold ends.
    brush.strokeRect(x - 2, y - 2, wide + 4, high + 4);
    // The silk runs from 8 to 478, so both its ends vanish behind the rollers at 1 to 17 and 469
    // to 485. The one pixel left at either edge has room for the outer half of the 1.8 outline.
    for (const top of [1, height - ROLLER - 1]) {
      brush.fillStyle = blend(brush, 0, top, 0, top + ROLLER, '#8A4A2A', '#C8824A', '#4A2016');
      brush.strokeStyle = INK;
      brush.lineWidth = 1.8;
      brush.beginPath();
      brush.roundRect(8, top + 2, width - 16, ROLLER - 4, 4);
      brush.fill();
      brush.stroke();
      brush.fillStyle = blend(brush, 0, top, 0, top + ROLLER, GOLD_LIGHT, '#C98F35', '#8A5A18');
      // The knobs overlap the bar by 3 and stand 2 above and below it, so they have to follow it.
      // Their outline still uses the ink and width set for the bar.
      for (const end of [1, width - 11]) {
        brush.beginPath();
        brush.roundRect(end, top, 10, ROLLER, 4);
        brush.fill();
        brush.stroke();
      }
    }
  });
}

/** A slip of paper for a name that is read downward. */
export const nameSlip = (width = 36, height = 176): Picture =>
  picture('shop/slip', width, height, (brush) => {
    brush.fillStyle = '#FFFCEE';
    brush.strokeStyle = '#B8863E';
    brush.lineWidth = 1.6;
    brush.fillRect(2, 2, width - 4, height - 4);
    brush.strokeRect(2, 2, width - 4, height - 4);
    brush.strokeStyle = fade('#B8863E', 0.4);
    brush.lineWidth = 1;
    brush.strokeRect(5, 5, width - 10, height - 10);
  });
