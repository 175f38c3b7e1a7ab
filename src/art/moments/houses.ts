import type { Brush, Picture } from '../../engine/picture';
import { picture } from '../kit/base';
import { building, type House, heightOf, lightsOf } from '../scenery/building';
import { cityHouse } from '../scenery/city';
import { type Light, shine } from '../scenery/stage';

/** The house that is shown when something new opens in the city, by the number that the tables give its entrance. */
const PLACES: Readonly<Record<number, string>> = {
  3: '书院',
  6: '群芳阁',
  12: '兵器坊',
  15: '神秘集市',
  18: '招贤馆',
  20: '主殿',
  517: '征战门',
};
/** Every entrance that isn't listed above is shown as an inn. */
const INN = '酒楼';

/** A house fills this width or height, whichever it reaches first. */
const ROOM = { width: 290, height: 250 };
/** Room around its tips and lamps. */
const [SIDES, ABOVE, BELOW] = [60, 14, 12];

/** How many groups of lights go on one after the other: the door, the rest of the ground floor, and the floors above. */
export const LIGHTS = 3;
const groupOf = ({ x, y }: Light, eaves: number): number => (y < eaves ? 2 : Math.abs(x) < 1 ? 0 : 1);

function housePicture(entrance: number, what: string, paint: (brush: Brush, house: House) => void): Picture {
  const name = PLACES[entrance] ?? INN;
  const house = { ...cityHouse(name), x: 0, y: 0 };
  const [wide, high] = [house.wall + SIDES * 2, heightOf(house) + ABOVE + BELOW];
  const scale = Math.min(ROOM.width / wide, ROOM.height / high);
  return picture(`moments/house/${name}/${what}`, wide * scale, high * scale, (brush) => {
    brush.scale(scale, scale);
    brush.translate(wide / 2, high - BELOW);
    paint(brush, house);
  });
}

/** The house in which something opens, by day. */
export const houseOf = (entrance: number): Picture => housePicture(entrance, 'day', building);

/** Only the lit windows and lanterns of one such group, without the house. */
export const windowsOf = (entrance: number, group: number): Picture =>
  housePicture(entrance, `lights${group}`, (brush, house) => {
    const { high = 35, terrace = 12 } = house;
    shine(
      brush,
      lightsOf(house).filter((light) => groupOf(light, -terrace - high) === group),
    );
  });
