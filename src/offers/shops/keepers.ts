import * as proto from '../../proto';

/** A keeper praises the goods, never the customer, and owns up to one flaw. */
export interface Keeper {
  /** General or beauty. */
  readonly who: number;
  /** How much lower than others the keeper stands, for example so that the counter hides a dancer's legs. */
  readonly lower?: number;
  readonly lines: readonly string[];
  /** When something has gone over the counter. */
  readonly sold: string;
}

const keepers: Readonly<Record<number, Keeper>> = {
  [proto.SHOP_PRICETYPE_SHELL]: {
    who: 30009,
    lines: ['金榜贴出去，贵客自己来。浆糊得自备。', '小红花新鲜，露水是真的，花盆不送。', '您昨天看的那件还在，它没瘦。'],
    sold: '账平了。它到哪儿都争气。',
  },
  [proto.SHOP_PRICETYPE_TONGBEI]: {
    who: 20052,
    lines: ['寒铁敲着响，就是冬天冰手。', '操练簿页页有用，第三页有茶渍。', '骡子驮来的皮子，结实，味儿也结实。'],
    sold: '好货出门，骡子松口气。',
  },
  [proto.SHOP_PRICETYPE_HONOR]: {
    who: 20009,
    lines: ['残页是真迹，缺的那角也是真缺。', '感悟丸管用，苦也是真苦。', '门誉换货，不找零。'],
    sold: '有人带走，比蒙灰好。',
  },
  [proto.SHOP_PRICETYPE_LEAGUE_SHOP]: {
    who: 20035,
    lines: ['这批刺光针根根尖，所以别坐。', '操练簿五百本一捆，绳子不值钱。', '联盟的货不掺水，只掺了点灯油味。'],
    sold: '记上了。盟里的东西，用得放心。',
  },
  [proto.SHOP_PRICETYPE_CAVE_SPRING]: {
    who: 20016,
    lines: ['夜里捡的盔，月亮替它抛过光。背面没抛。', '残影轻得很，就是爱走丢。', '一字长蛇阵，原本是八字。'],
    sold: '拿好。它怕黑，您带着灯。',
  },
  [proto.SHOP_PRICETYPE_BRIDE]: {
    who: 30010,
    lines: ['梅子汁封了三年，坛子是新的。', '彩线不褪色，猫喜欢，要藏好。', '螺钿镜照人清楚，太清楚了些。'],
    sold: '这份礼拿得出手，盒子别扔。',
  },
  [proto.SHOP_PRICETYPE_FLYING_KITE]: {
    who: 20053,
    lines: ['浮灯草离水还亮，就是招虫子。', '退潮阵的残页，晒干了，有点咸。', '赶路礼包都齐，鞋底您得自己带。'],
    sold: '好风送好货，走吧。',
  },
  [proto.SHOP_PRICETYPE_NIGHT_PEAK]: {
    who: 20022,
    lines: ['清影露一滴见效，瓶塞有点紧。', '漏尽刃快，快得没有鞘肯收它。', '淡影留给站得高的人，高处风大。'],
    sold: '这件认得路，天亮前能到家。',
  },
  [proto.SHOP_PRICETYPE_SOUL_STONE]: {
    who: 20001,
    lines: ['连骨扣扣得牢，解开要有耐心。', '浓影一瓶，摇匀了用，别闻。', '彩胶颜色正，粘手也是真粘。'],
    sold: '它有新主了，影子都直了些。',
  },
  [proto.SHOP_PRICETYPE_LUCKY_TURNTABLE]: {
    who: 20013,
    lines: ['金箱打开从不空，锁有点倔。', '拆盒扇风大，盒子自己就开了。', '彩线是走马灯边上捡的，一根没断。'],
    sold: '这手气留给它，值。',
  },
  [proto.SHOP_PRICETYPE_DIVINE]: {
    who: 20040,
    lines: ['卦油灵得很，洒了不算卦象。', '五行石三色齐全，有一块总想滚。', '清影露今日宜卖，瓶子忌摔。'],
    sold: '卦上说它今天出门，准了。',
  },
  [proto.SHOP_PRICETYPE_CROSS_LADDER_ITEM]: {
    who: 20031,
    lines: ['同檐甲穿上不漏雨，下雪没试过。', '压轴阵最后才用，所以纸最新。', '真影只此一瓶，标签贴歪了。'],
    sold: '云梯上换来的，别让它落灰。',
  },
};

/** The one who is never at the same place two days running. */
export const stranger: Keeper = {
  who: 30016,
  lower: 66,
  lines: [
    '今日有几件打折，明日我就清醒了。',
    '剑锋利，就是鞘难看。',
    '货从哪来别问，它们自己也记不清。',
    '摊子不大，东西都见过世面。',
  ],
  sold: '少一件，我走路轻快些。',
};

export const keeperOf = (priceType: number): Keeper => keepers[priceType] ?? keepers[proto.SHOP_PRICETYPE_SHELL];
