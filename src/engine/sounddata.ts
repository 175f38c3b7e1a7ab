/** A sound that is worked out when it is first played. */
export interface SoundData {
  readonly key: string;
  /** Seconds. */
  readonly duration: number;
  /** Music whose end runs into its beginning without a seam. */
  readonly loop?: boolean;
  /** One or two channels of samples between -1 and 1, exactly duration × rate long. */
  readonly render?: (rate: number) => Float32Array[];
  /** A sound file that is played in place of a rendered one. */
  readonly url?: string;
}
