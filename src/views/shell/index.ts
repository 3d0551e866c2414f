export const shellClasses = {};
export const shellViews = {} as const;
