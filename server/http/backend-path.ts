/** Where the backend answers. */
export const backendPath = '/backend/v1'
