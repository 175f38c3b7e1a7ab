import { expect, it } from 'vitest';
import * as proto from '../src/proto';
import { Configuration } from './conf';
import { commonFields } from './conf/common';
import { KEEPSAKE } from './conf/items';
import { byKey, fields, list, num, pairs, type Row, rows, rowsWith } from './store/tables';

/** Where the tables say what somebody gets: a column with an id, or with pairs of ids and counts. */
const AWARDS: Readonly<Record<string, readonly string[]>> = {
  t_pve_first_drop: ['award_id'],
  t_pve_idle_drop: ['award_id'],
  t_instance: ['award'],
  t_lottery_pool: ['award_id'],
  t_mystery_goods: ['iitemid'],
  t_task: ['iawardid'],
  t_task_score: ['award_id'],
  t_career: ['iawardid', 'idayawardid', 'iopenzoneawardid', 'frame'],
  t_league_instance_rank_award: ['gift_id'],
  t_league_overlord_boss: ['award'],
  t_sect_event_item: ['normal_award_id', 'full_award_id'],
  t_travel_rand_grid: ['award_id', 'right_award_id', 'strategy_award'],
};
/** The same in what clients fetch; other fields count or point elsewhere. */
const FIELDS =
  /(^|\.)(i\w*award(pkt)?id|iaward|ipremiumaward|i(buff)?pktid|i(legend)?giftid|isendid|imailid|ibeautyskinid|vgifts|iitemid|vaward\.iid)$/;
/** Lists of everything there is, and drops of levels that can be won only once. */
const LISTS = ['mitemcf', 'mpacketcf', 'mcomposeitemcf', 'msaleitemcf', 'mpvedropcf', 'melitepvedropcf', 'mlotterypoolallcscf'];

const [LEAGUE_OIL, JADE_SIGN, PLAIN_FRAME] = [78, 10_001, 70_001];
/** What players get by playing, or what only stands beside a number; the rules know them by name. */
const BY_RULES = [
  proto.ITEMID_FRIENDSHIP_LOTTERY,
  proto.ITEMID_FLYKITE_GAME_GRADE,
  proto.ITEMID_USER_EXP,
  proto.ITEMID_USER_VIP_EXP,
  proto.ITEMID_CAREER_VALUE,
  proto.ITEMID_TALENT_POINT,
  proto.ITEMID_KINGS_JUE_EXP,
  proto.ITEMID_SUPREME_CARD,
  proto.ITEMID_SOUL_STONE,
  proto.ITEMID_LUCKY_TURNTABLE_SHOP,
  proto.ITEMID_FLY_SHOP,
  LEAGUE_OIL,
  JADE_SIGN,
  PLAIN_FRAME,
];
const RIVALS = 3;
const OF_DATES = 1;

const idsIn = (table: readonly Row[], column: string): number[] =>
  table.flatMap((row) => fields(row[column]).map(([id]) => num(id)));

/** What comes of some things once they are had: the contents of packets, and whatever can be made of them alone. */
function follow(first: readonly number[]): Set<number> {
  const had = new Set(first);
  const steps: readonly (readonly [product: number, from: readonly number[]])[] = [
    ...rows('t_item_packet').map((row) => [num(row.item_id), [num(row.packet_id)]] as const),
    ...rows('t_item_compose').map(({ item_id, use_goods }) => {
      const needed = pairs(use_goods).map(([id]) => id);
      return [num(item_id), needed.filter((id) => id !== proto.ITEMID_MONEY)] as const;
    }),
    ...rows('t_general_base').map(({ general_id }) => [num(general_id), [num(general_id) + KEEPSAKE]] as const),
  ];
  for (let size = 0; size !== had.size; ) {
    size = had.size;
    for (const [product, from] of steps) if (from.every((id) => had.has(id))) had.add(product);
  }
  return had;
}

/** Everything that is given or sold as it is. */
function sources(): number[] {
  const found: number[] = [...BY_RULES];
  for (const [table, columns] of Object.entries(AWARDS)) for (const column of columns) found.push(...idsIn(rows(table), column));
  found.push(...idsIn(rowsWith('t_pve_drop', 'drop_id', RIVALS), 'award_id'));
  for (const { get_type, beauty_id, skin_id } of rows('t_beauty_skin'))
    if (num(get_type) === OF_DATES) found.push(100 * num(beauty_id) + num(skin_id));
  // These ask to be taken along when they are met on the way.
  found.push(...idsIn(rowsWith('t_travel_rand_grid', 'actual_type', proto.TRAVEL_GRID_NEW_PIERCING_EYE), 'id'));
  // Goods stand in a shop, or are offered where somebody runs out of them.
  const isSold = ({ ishoptype, iitemid, isaleid }: Row) =>
    num(ishoptype) > 0 || (num(iitemid) < 1000 && byKey('t_item').get(num(iitemid))?.isaleid === isaleid);
  found.push(...idsIn(rows('t_sale_item').filter(isSold), 'iitemid'));

  const { mzonecommcf, ...conf } = new Configuration(0).whole(Date.UTC(2026, 2, 17) / 1000);
  const scan = (value: unknown, path: string): void => {
    if (typeof value === 'number' && FIELDS.test(path)) found.push(value);
    else if (value && typeof value === 'object')
      for (const [key, inner] of Object.entries(value)) scan(inner, /^\d+$/.test(key) ? path : `${path}.${key}`);
  };
  for (const [name, part] of Object.entries(conf)) if (!LISTS.includes(name)) scan(part, name);

  const common = (name: string, place: number) => found.push(...commonFields(name).map((field) => num(field.at(place))));
  for (const name of ['map_lv_award', 'level_award', 'guide_award']) common(name, 1);
  for (const name of ['new_role_award', 'online_gift', 'seven_beauty_finished_award']) common(name, -2);
  for (const name of ['confidante_beauty_list', ...Object.keys(mzonecommcf).filter((key) => /first_charge.*award$/.test(key))])
    common(name, 0);
  return found;
}

it('everything that has a name can be had somewhere', () => {
  const had = follow(sources());
  const things = [
    ...rows('t_equip').map((row) => [num(row.equip_id), row.equip_name] as const),
    ...rows('t_general_base').map((row) => [num(row.general_id), row.name] as const),
    ...rows('t_beauty_base').map((row) => [num(row.beauty_id), row.name] as const),
    ...rows('t_item').map((row) => [num(row.iitemid), row.sitemname] as const),
  ];
  // Pieces with stars and classes are plain ones that have grown.
  const plain = (id: number) => (id > 40_000_000 && id < 50_000_000 ? Math.floor(id / 1000) : id);
  expect(things.filter(([id]) => !had.has(plain(id))).map(([id, name]) => `${id} ${name}`)).toEqual([]);
});

it('a place that is named as a source of something has it', () => {
  const goods = (isHere: (row: Row) => boolean) => follow(idsIn(rows('t_sale_item').filter(isHere), 'iitemid'));
  const trials = (...types: number[]) =>
    follow(types.flatMap((type) => idsIn(rowsWith('t_instance', 'instance_type', type), 'award')));
  const COINS = 1006;
  const shops = rows('t_enter_shop').map((row) => num(row.guideScene) - 1000);
  const isForCoins = ({ ipricetype }: Row) => num(ipricetype) === proto.SHOP_PRICETYPE_TONGBEI;
  const places = new Map<number, ReadonlySet<number>>([
    ...shops.map((shop) => [1000 + shop, goods((row) => num(row.ishoptype) === shop && !isForCoins(row))] as const),
    [COINS, goods(isForCoins)],
    [
      15,
      follow(
        idsIn(
          rows('t_mystery_goods').filter((row) => list(row.shops).includes(1)),
          'iitemid',
        ),
      ),
    ],
    [503, trials(proto.INSTANCE_MECHANIC_CITY)],
    [504, trials(proto.INSTANCE_LUBAN_A, proto.INSTANCE_LUBAN_B, proto.INSTANCE_LUBAN_C, proto.INSTANCE_LUBAN_D)],
  ]);
  const wrong = rows('t_itemapproach').filter((row) => places.get(num(row.scene_name))?.has(num(row.item_id)) === false);
  expect(wrong.map((row) => `${row.item_id} ${row.name_desc}`)).toEqual([]);
});
