// Points to the npm commands and reports failure through exit code 1.
console.error('This project runs with npm: type "npm start", or "npm test".');
process.exitCode = 1;
