export const cardClasses = {};
export const cardViews = {} as const;
