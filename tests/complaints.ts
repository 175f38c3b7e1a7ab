/** What has gone wrong in the running test without ending it. */
export const complaints: string[] = [];
