/** Red dots that the shell itself draws. The red-dot checks put their answers in when they load. */
export const reddots = {
  /** Something waits for a general of a line-up, by his instance id. */
  fightTeamPet: (_lineup: number, _insId: number): boolean => false,
};
