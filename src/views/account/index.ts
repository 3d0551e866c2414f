export const accountClasses = {};
export const accountViews = {} as const;
