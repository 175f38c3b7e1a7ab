import type { Picture } from '../../engine/picture';
import { FONT_BRUSH } from '../brush';
import { fontOf } from '../fonts';
import { picture } from '../kit/base';
import { beautyPicture, generalPicture, HERO } from '../puppet';

/** The six faces that a new player can choose from: three men, three women, none of them in the cast. */
const roles: Record<string, () => Picture> = {
  male1: () => generalPicture(HERO, 'head'),
  male2: () => generalPicture(20223, 'head'),
  male3: () => generalPicture(20231, 'head'),
  female1: () => beautyPicture(30041, 'head'),
  female2: () => beautyPicture(30049, 'head'),
  female3: () => beautyPicture(30048, 'head'),
};
export const rolePicture = (name: string): Picture | null => roles[name]?.() ?? null;

/** A general nobody has met yet: his shadow on the screen, and a question. */
export function unknownHead(): Picture {
  const font = fontOf(FONT_BRUSH, 58);
  const head = generalPicture(20001, 'head');
  return {
    ...picture('unknownhead', 96, 96, (brush) => {
      const canvas = new OffscreenCanvas(192, 192);
      const inner = canvas.getContext('2d');
      if (!inner) return;
      inner.scale(2, 2);
      head.paint?.(inner);
      inner.globalCompositeOperation = 'source-in';
      inner.fillStyle = '#2A120A';
      inner.fillRect(0, 0, 96, 96);
      brush.save();
      brush.globalAlpha = 0.78;
      brush.drawImage(canvas, 0, 0, 96, 96);
      brush.restore();
      brush.font = font;
      brush.textAlign = 'center';
      brush.textBaseline = 'alphabetic';
      brush.lineJoin = 'round';
      brush.lineWidth = 7;
      brush.strokeStyle = '#2A120A';
      brush.strokeText('?', 50, 68);
      brush.fillStyle = '#FFE08A';
      brush.fillText('?', 50, 68);
    }),
    texts: [{ font, text: '?' }],
  };
}
