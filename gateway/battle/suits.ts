/** What four pieces of a suit do for whoever wears them; the numbers are those of the suits. */
export const Suit = {
  /** Who acts first hurts more. */
  watch: 2,
  /** Heals once when nearly down. */
  patches: 3,
  /** Some blows set the foe on fire. */
  stove: 4,
  /** Burns hurt half as much. */
  well: 5,
  /** Halves the first critical hit of each turn. */
  padded: 6,
  /** Also reaches whoever waits behind the foe. */
  river: 7,
  /** Hardens with every blow that is taken. */
  iron: 8,
  /** Heals on dodging. */
  moon: 9,
  /** The foe misses more. */
  mist: 10,
  /** Shakes off stun and slowness sooner. */
  fur: 11,
  /** Shields the weakest friend. */
  tide: 12,
  /** Copies what the foe's formation gives him. */
  masks: 13,
  /** Slows the fastest foe. */
  sand: 14,
  /** Never misses twice. */
  steelyard: 15,
  /** May strike once more after a victory. */
  wind: 16,
  /** Stands one fatal blow. */
  chains: 17,
  /** Critical hits cheer the neighbours. */
  candle: 18,
  /** Shields don't stop him. */
  shadow: 19,
  /** Answers critical hits. */
  plea: 20,
  /** Friends are hurt less. */
  umbrella: 21,
} as const;

/** How much each of them does, in parts of one. */
export const Strength = {
  watch: 0.12,
  patches: { below: 0.3, heals: 0.15 },
  stove: { chance: 0.25, ofAttack: 0.15, turns: 2 },
  well: 0.5,
  padded: 0.5,
  river: 0.15,
  iron: { each: 0.03, most: 10 },
  moon: 0.05,
  mist: 0.1,
  tide: { ofLife: 0.15, turns: 3 },
  sand: 0.15,
  wind: 0.3,
  candle: 0.06,
  umbrella: 0.08,
} as const;
