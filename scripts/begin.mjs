// Every Node can read this file, however old: it uses only what all of them know.
const [major = 0, minor = 0] = process.versions.node.split('.').map(Number);
// On any other, npm leaves out the native parts of the bundler.
const isNewEnough = major === 20 ? minor >= 19 : major > 22 || (major === 22 && minor >= 12);

if (isNewEnough) void import('./run.mjs');
else {
  console.error(`Zumbal starts with Node 20.19, or with 22.12 and newer. This is ${process.version}.`);
  process.exitCode = 1;
}
