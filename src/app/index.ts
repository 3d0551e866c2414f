export const appClasses = {};
export const appObjects = {} as const;
