/** The back end's own id of places to stay. Nobody brings or fetches them, and there is one of each. */
export const propertyCategoryId = '128ad892-df1c-4ce4-2a9c-08d563ccc3c9';
