/** The keys of what a pro has recorded in the job in progress and in private jobs. */
export const OF_PROS = new RegExp(
  `^(${[
    'job|jobId|jobInProgress|route|toDos|syncData|(media|former)/(sync|private).*',
    'storedIssues(Of)?|unsentMoments|leavingUuid/.*|photo_notes_cache',
    'timer|farFromHomeTimer|cantGetInTimer|noAccessTimeCredit|calledOrTexted',
    'eligibleForPlan|uploadedLocationPicture|unsentWorkOf',
    'privateJob(SyncData|MomentsPayload|Started)/.*',
    'openTries|draft/.*',
  ].join('|')})$`,
);

/** The keys of what is recorded through links; it exists nowhere else, and belongs to no sign-in. */
export const OF_LINKS = /^((media|former)\/)?shared(Job|List)/;

/** The key prefix of the work of pros who were signed out, once another has signed in. */
export const SET_ASIDE = /^setAside\//;

export const isRecordedWork = (key: string): boolean =>
  [OF_PROS, OF_LINKS, SET_ASIDE].some((keys) => keys.test(key));
