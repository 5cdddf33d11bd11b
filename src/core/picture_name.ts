/** What stores and content networks write into an address anew with each answer, since it holds for some minutes only. */
const signature = /[?&](x-(amz|goog)-[\w-]+|sig|signature|policy|token|exp|expires|s[et]|sk[et])=[^&]*/gi;

/** By what a picture is known again, also where its address is signed. */
export const pictureName = (address: string): string => address.replace(signature, '');
