import {
  BUY_TYPE_SHELL_MONEY,
  ITEMID_SANDERS_FAN,
  LIMIT_TIME_TRIG_OVER_ONLINE,
  MODULE_BEAUTY,
  PRIVILEGE_MAIL_CATEGORY_ADVANCED_LOTTERY_SSR,
  PRIVILEGE_MAIL_CATEGORY_QUICK_KILL,
  PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_FIRST_TASK_PURPLE,
  PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_THIRD_TASK_ORANGE,
  PRIVILEGE_MAIL_SELL_SKU,
  SHOP_BUYLIMITTYPE_LIFE,
  SHOP_BUYLIMITTYPE_MONTH,
  SHOP_BUYLIMITTYPE_WEEK,
  SKU_TYPE_LIMIT_SHOP_CHARGE,
  SKU_TYPE_LIMIT_SINGLE_CHARGE,
  SKU_TYPE_SURPRISE_GIFT_CHARGE,
  SKU_TYPE_SURPRISE_MADE_GIFT_CHARGE,
  SKU_TYPE_TREASURE_SHOP_CHARGE,
} from '../../src/proto';
import { calendarWeek, DAY, dayOf, dayStart, halfMonth, type Season, season } from '../store/clock';
import { keyed, part } from './part';
import { everywhere } from './zones';

/** Shell money for a yuan, and VIP experience alike. */
const PER_YUAN = 10;

type Product = readonly [id: number, name: string, yuan: number, item: number, count: number, kind?: number];

/** Three bags for each day after a zone has opened, at half their price; their products are 61 to 81. */
const firstWeek = [
  [1022, 1013, 1017],
  [1023, 1014, 1543],
  [1021, 1014, 1017],
  [1023, 1013, 1543],
  [1022, 1014, 1017],
  [1021, 1013, 1543],
  [1023, 1014, 1017],
] as const;
/** Bags that are small for their price come in twos. */
const PAIRS: ReadonlySet<number> = new Set([1021, 1022, 1023, 1013, 1017]);
const FIRST_WEEK = 61;
const HALF_PRICES = [6, 12, 30] as const;

/**
 * Everything that a channel can sell. 1 to 7 and 10 to 20 have fixed places in the stores, 43 to 45 are subscriptions;
 * price 0 is a free gift.
 */
const products: readonly Product[] = [
  [1, '60玉贝', 6, 9, 60],
  [2, '300玉贝', 30, 9, 300],
  [3, '980玉贝', 98, 9, 980],
  [4, '1980玉贝', 198, 9, 1980],
  [5, '3280玉贝', 328, 9, 3280],
  [6, '6480玉贝', 648, 9, 6480],
  [7, '月卡', 30, 47, 1],
  [10, '赶路行囊', 6, 1021, 1],
  [11, '练功行囊', 12, 1022, 3],
  [12, '打铁行囊', 12, 1023, 3],
  [13, '撕榜礼包', 30, 1013, 2],
  [14, '学艺礼包', 30, 1014, 2],
  [15, '占卜礼包', 68, 1017, 3],
  [16, '洗影礼包', 68, 1016, 4],
  [17, '觉醒行囊', 98, 1024, 6],
  [18, '小红花篮', 30, 1101, 8],
  [19, '魅力礼盒', 68, 1102, 25],
  [20, '彩线包', 128, 1103, 30],
  [21, '每日铁箱', 6, 1541, 1],
  [22, '每日铜箱', 12, 1542, 1],
  [23, '每日银箱', 30, 1543, 1],
  [25, '每周撕榜礼', 30, 1013, 3],
  [26, '每周占卜礼', 68, 1017, 3],
  [27, '每月觉醒礼', 98, 1024, 10],
  [28, '每月金箱', 198, 1006, 4],
  [29, '金榜特权', 30, 1553, 1],
  [30, '宝匣特权', 98, 1554, 1],
  [31, '金令', 98, 49, 1000],
  [32, '速战礼盒', 12, 43, 3],
  [33, '超值三礼', 68, 1509, 1],
  [34, '新戏衣', 68, 3_000_501, 1],
  [35, '限时木箱', 0, 1002, 1, SKU_TYPE_LIMIT_SHOP_CHARGE],
  [36, '限时铜箱', 12, 1542, 1, SKU_TYPE_LIMIT_SHOP_CHARGE],
  [37, '限时银箱', 30, 1556, 1, SKU_TYPE_LIMIT_SHOP_CHARGE],
  [38, '限时撕榜', 6, 36, 1, SKU_TYPE_LIMIT_SINGLE_CHARGE],
  [39, '限时占卜', 30, 1017, 2, SKU_TYPE_LIMIT_SINGLE_CHARGE],
  [41, '新客礼·一', 6, 9, 120],
  [42, '新客礼·二', 30, 9, 600],
  [43, '周订阅', 12, 9, 150],
  [44, '月订阅', 30, 9, 450],
  [45, '季订阅', 68, 9, 1200],
  [46, '定制礼·一', 12, 1004, 2, SKU_TYPE_SURPRISE_MADE_GIFT_CHARGE],
  [47, '定制礼·二', 30, 1005, 2, SKU_TYPE_SURPRISE_MADE_GIFT_CHARGE],
  [48, '影匣图', 6, 44, 4, SKU_TYPE_TREASURE_SHOP_CHARGE],
  [49, '影匣图卷', 30, 44, 20, SKU_TYPE_TREASURE_SHOP_CHARGE],
  [50, '登楼礼包', 12, 1022, 3],
  [51, '添灯礼包', 30, 1023, 8],
  [52, '天降好礼·花', 98, 1101, 25],
  [53, '限量礼袋', 68, 1005, 4],
  [55, '惊喜礼·一', 12, ITEMID_SANDERS_FAN, 10, SKU_TYPE_SURPRISE_GIFT_CHARGE],
  [56, '惊喜礼·二', 30, ITEMID_SANDERS_FAN, 30, SKU_TYPE_SURPRISE_GIFT_CHARGE],
  [57, '小额基金', 30, 9, 300],
  [58, '大额基金', 98, 9, 980],
  [59, '等级基金', 98, 9, 980],
  [82, '限量行囊', 12, 1023, 3],
  [83, '限量花篮', 30, 1101, 10],
  [84, '限量彩线', 68, 1103, 20],
  [85, '新客礼·三', 328, 9, 6560],
  [86, '新客礼·四', 328, 9, 6560],
  [87, '新客礼·五', 648, 9, 12_960],
  [88, '天降好礼·榜', 98, 36, 15],
  [89, '天降好礼·油', 98, 39, 20],
  [90, '天降好礼·玉', 98, 9, 980],
  ...firstWeek.flatMap((bags, day) =>
    bags.map(
      (packet, i): Product => [
        FIRST_WEEK + 3 * day + i,
        `开张礼·${'一二三四五六七'[day]}`,
        HALF_PRICES[i],
        packet,
        PAIRS.has(packet) ? 2 : 1,
      ],
    ),
  ),
];

/** What a product brings, as an award. */
export function goodsOf(product: number): { readonly iawardid: number; readonly iawardnums: number } {
  const [, , , iawardid, iawardnums] = products.find(([id]) => id === product)!;
  return { iawardid, iawardnums };
}

const offers = (ids: readonly number[], ilimittimes: number) => ids.map((iskuid) => ({ iskuid, ilimittimes }));
/** When an offer or an activity runs, in all zones. */
export const run = ({ id, begin, end }: Season) => ({
  iactiveid: id,
  ibegintime: begin,
  iendtime: end,
  iputontime: begin,
  iputofftime: end,
  mzoneid: everywhere,
});

/** The four sales of single charges; their ids never meet, as they share a table. */
const singleCharges = ['single', 'limited', 'shop', 'treasure'] as const;
export const singleChargeId = (kind: (typeof singleCharges)[number], now: number): number =>
  season(now, 7).id * singleCharges.length + singleCharges.indexOf(kind);

const sold: Readonly<Record<(typeof singleCharges)[number], readonly number[]>> = {
  single: [10, 11, 13, 15],
  limited: [38, 39],
  shop: [35, 36, 37],
  treasure: [48, 49],
};

/** The first products are amounts of jade. */
const TIERS = 6;

/**
 * Privileges for jade, or for money as the product `sku`, each with things to use at once; the last bag is only that. Screens
 * know them by their places.
 */
const privileges = [
  { iprivilegetype: PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_FIRST_TASK_PURPLE, imailid: 1552, iprice: 500 },
  { iprivilegetype: PRIVILEGE_MAIL_CATEGORY_QUICK_KILL, imailid: 1551, iprice: 300 },
  { iprivilegetype: PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_THIRD_TASK_ORANGE, sku: 29 },
  { iprivilegetype: PRIVILEGE_MAIL_CATEGORY_ADVANCED_LOTTERY_SSR, sku: 30, ilimitbuyperiod: SHOP_BUYLIMITTYPE_LIFE },
  { iprivilegetype: 0, imailid: 1555, iprice: 200, ilimitbuyperiod: SHOP_BUYLIMITTYPE_WEEK },
];

/** Gifts that are on sale for two hours, and what calls them: see `limitedgifts`. */
const favours = [
  { iid: 1, sname: '登楼助力', iskuid: 50, ioripaymoney: 36, icategory: 4, icount: 10, sasseturl: '等级达到10' },
  { iid: 2, sname: '添灯助力', iskuid: 51, ioripaymoney: 36, icategory: 5, icount: 20, sasseturl: '等级达到20' },
  { iid: 3, sname: '赶路助力', iskuid: 32, ioripaymoney: 30, icategory: 8, icount: 4, sasseturl: '走到第四章' },
  { iid: 4, sname: '今日相逢', ishellmoney: 268, igiftid: 1005, icategory: LIMIT_TIME_TRIG_OVER_ONLINE, sasseturl: '来得正好' },
  { iid: 5, sname: '凭栏助力', ishellmoney: 688, igiftid: 1006, icategory: 6, icount: 30, sasseturl: '等级达到30' },
  { iid: 6, sname: '满座知音', ishellmoney: 36, igiftid: 1101, icategory: 14, icount: 5, sasseturl: '认得五位美人' },
].map((gift) => ({
  ...gift,
  // A gift that is offered again every day can be bought several times.
  ilimitbuynums: gift.icategory === LIMIT_TIME_TRIG_OVER_ONLINE ? 3 : 1,
  ilimittime: 7200,
  ibuytype: gift.iskuid ? 0 : BUY_TYPE_SHELL_MONEY,
}));

/** The war token: its levels, and the first of the packets that repeat every ten of them. */
const LEVELS = 100;
const PASS = { free: 1801, premium: 1811, top: 1821 };

/**
 * Letters that bring what nobody has fetched in time, what comes on the third day after the last of the first charges, money,
 * goods for which there was no room, the gifts of the first charges, which go on day by day after the offer has ended, and what
 * nobody has fetched though it was paid for. What money has paid for waits for ever.
 */
export const FORGOTTEN_GIFTS = 111;
export const THIRD_DAY_GIFT = 112;
export const PAID_BACK = 113;
export const NO_ROOM = 115;
export const FIRST_CHARGES = 116;
export const BOUGHT_GIFTS = 117;
export const chargeLetters = [
  { id: FORGOTTEN_GIFTS, template: 14, title: '活动奖励', awards: '' },
  { id: THIRD_DAY_GIFT, template: 44, title: '第三天的约', awards: '1508:1', lasts: true },
  { id: PAID_BACK, template: 45, title: '多付的钱', awards: '', lasts: true },
  { id: NO_ROOM, template: 50, title: '装不下的货', awards: '', lasts: true },
  { id: FIRST_CHARGES, template: 46, title: '首充有礼', awards: '', lasts: true },
  { id: BOUGHT_GIFTS, template: 14, title: '活动奖励', awards: '', lasts: true },
];

/** What can be bought with money, and the gifts tied to it. */
export default part(MODULE_BEAUTY, (now) => {
  const [day, week, month] = [season(now, 1), season(now, 7), season(now, 28)];
  // The client counts down to the ends of these. Whichever begins tomorrow comes with tomorrow's records.
  const dawn = dayStart(dayOf(now));
  // Tomorrow's bags are sent along, for players who are still here when the day turns.
  const bagsOf = (span: typeof calendarWeek, products: readonly number[], idiscount: number) =>
    Object.fromEntries(
      [dawn, dawn + DAY].map(span).map((bag) => {
        const vgift = offers(products, 1).map((offer) => ({ ...offer, idiscount }));
        return [bag.id, { ...run(bag), vgift }];
      }),
    );
  return {
    mskucf: keyed(
      products.map(([iskuid, sskuname, yuan, isendid, isendnum, iskutype]) => ({
        iskuid,
        sskuname,
        ipaymoney: 100 * yuan,
        isendid,
        isendnum,
        // Tiles of the recharge page have numbered pictures; everything else tells its price.
        spicres: iskuid <= 7 ? String(iskuid) : `¥${yuan}`,
        ivipshellmoney: PER_YUAN * yuan,
        iskutype: iskutype ?? 0,
        ichannelidskuid: 0,
      })),
      (sku) => sku.iskuid,
    ),
    vchargecf: products.slice(0, TIERS).map(([iskuid, , yuan, , count]) => ({
      iskuid,
      ipresentmoney: Math.ceil(count * Math.min(0.2, yuan / 2000)),
      ifirstpresent: count,
      isupersale: 0,
    })),
    msigchargeactivecf: Object.fromEntries(
      singleCharges.map((kind, itype) => {
        const id = singleChargeId(kind, now);
        return [id, { ...run(week), iactiveid: id, itype, vgift: offers(sold[kind], 3) }];
      }),
    ),
    msevenchargeactivecf: {
      [month.id]: {
        iid: month.id,
        ibegintime: month.begin,
        iendtime: month.end,
        vgifts: [1003, 1013, 1004, 1012, 1005, 1017, 1006],
        mzoneid: everywhere,
      },
    },
    mweekwelfareactivecf: bagsOf(calendarWeek, [25, 26], 5),
    mmonthwelfareactivecf: bagsOf(halfMonth, [27, 28], 4),
    mdailygiftactivecf: { [day.id]: { ...run(day), vgift: offers([21, 22, 23], 1) } },
    mprivilegemailactivecf: {
      [month.id]: {
        ...run(month),
        vgift: privileges.map(({ sku, ...gift }) => ({
          ilimitbuyperiod: SHOP_BUYLIMITTYPE_MONTH,
          ilimitbuynum: 1,
          ...gift,
          ...(sku && { imailtype: PRIVILEGE_MAIL_SELL_SKU, imailid: sku }),
        })),
      },
    },
    mnewzonelimitactivecf: {
      1: {
        iactiveid: 1,
        vday: firstWeek.map((bags, day) => ({
          vgift: bags.map((_, i) => ({
            iskuid: FIRST_WEEK + 3 * day + i,
            ilimittimes: i ? 1 : 2,
            iorgprice: 2 * HALF_PRICES[i],
          })),
        })),
      },
    },
    mbeautyskinactivecf: {
      [month.id]: {
        iactiveid: month.id,
        ibegintime: month.begin,
        iendtime: month.end,
        vgift: [{ iskuid: 34, iorgpirce: 198, ibeautyskinid: 3_000_501 }],
        mzoneid: everywhere,
        itheme: 1,
      },
    },
    mlimittimegiftcf: keyed(favours, (gift) => gift.iid),
    vdragonpasscf: Array.from({ length: LEVELS }, (_, i) => ({
      ilvl: i + 1,
      iaward: i + 1 === LEVELS ? PASS.top : PASS.free + (i % 10),
      ipremiumaward: PASS.premium + (i % 10),
    })),
    mrebatecf: keyed(
      [6, 30, 98, 198, 328].map((irechargemoney, i) => ({
        irechargeid: i + 1,
        irechargemoney,
        imin: 20 + 10 * i,
        imax: 100 + 20 * i,
        iopentime: month.begin,
        iclosetime: month.end,
      })),
      (rebate) => rebate.irechargeid,
    ),
  };
});
