import type { Picture } from '../engine/picture';
import { fade, scoop } from './brush';
import { picture } from './kit/base';
import { blend, goldLine } from './kit/surface';
import { beautyFigure, drawFigure, generalFigure } from './puppet';
import { flat, sceneryFor } from './scenery';

export const BANNER_WIDTH = 560;
export const BANNER_HEIGHT = 150;

/** Where a banner plays, and who walks through it from left to right. */
const plays: readonly (readonly [scene: string, cast: readonly number[]])[] = [
  ['MainScene', [20001, 30001, 20004]],
  ['CreateRoleScene', [30005, 20012, 20020]],
  ['WantedScene', [20031, 20033, 20008]],
  ['SecondScene', [20002, 30009, 20017]],
  ['PveMainScene', [20025, 20006, 30012]],
  ['BeautyOwnScene', [30003, 30010, 30014]],
  ['ChampionshipsScene', [20040, 20022, 20015]],
  ['HighLadderScene', [20011, 30020, 20028]],
];

/** A wide picture over a notice or an activity: a scenery in the lamp's light with puppets passing by. Same name, same play. */
export function bannerPicture(name: string): Picture {
  const number = [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 9973, 7);
  const [scene, cast] = plays[number % plays.length];
  return {
    key: `banner/${name}`,
    width: BANNER_WIDTH,
    height: BANNER_HEIGHT,
    paint: (brush) => {
      const [width, height] = [BANNER_WIDTH, BANNER_HEIGHT];
      brush.save();
      scoop(brush, 2, 2, width - 4, height - 4, 10);
      brush.clip();
      brush.save();
      // The lower half of the stage, where its people would stand.
      brush.translate(0, -86);
      flat(sceneryFor(scene), width, 290).paint?.(brush);
      brush.restore();
      const dusk = brush.createLinearGradient(0, 0, 0, height);
      dusk.addColorStop(0, fade('#FFE8B4', 0.12));
      dusk.addColorStop(1, fade('#3A1B12', 0.34));
      brush.fillStyle = dusk;
      brush.fillRect(0, 0, width, height);
      cast.forEach((id, i) => {
        brush.save();
        brush.translate(width * (0.28 + i * 0.22), height - 8);
        // Towering hats need some room.
        brush.scale(i === 2 ? -0.38 : 0.38, 0.38);
        drawFigure(brush, id >= 30000 ? beautyFigure(id, 0, 'battle') : generalFigure(id, 0, 'battle'), {
          animation: 'idle',
          time: i * 0.4,
        });
        brush.restore();
      });
      brush.restore();
      goldLine(brush, 2, 2, width - 4, height - 4, 10, 2);
    },
  };
}

/** Paper that runs out over the left end of a banner, as if the scene were painted on it. */
export const bannerFade = (width: number, height: number): Picture =>
  picture('bannerfade', width, height, (brush) => {
    brush.fillStyle = blend(
      brush,
      0,
      0,
      width,
      0,
      '#FCF2DA',
      '#FCF2DA',
      fade('#FCF2DA', 0.72),
      fade('#FCF2DA', 0.28),
      fade('#FCF2DA', 0),
    );
    brush.fillRect(0, 0, width, height);
  });
