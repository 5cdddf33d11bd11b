const switches = ['fresh', 'restorable'];
const withValue = ['port', 'host', 'items', 'data', 'settings'];

/**
 * PowerShell keeps "--" to itself, and npm then takes the options behind it for its own. They come in the environment:
 * "--port=8080" whole, but of "--port 8080" only that there was one, and the 8080 as a word.
 * @param {string[]} words
 * @param {Record<string, string | undefined>} environment
 */
export function withOptionsThatNpmTook(words, environment) {
  const taken = (/** @type {string} */ name) => environment[`npm_config_${name}`];
  const whole = withValue.filter((name) => taken(name) && taken(name) !== 'true');
  const withoutValue = withValue.filter((name) => taken(name) === 'true');
  if (withoutValue.length > 1)
    throw new Error(
      `npm doesn’t tell which value is whose. Write them with "=": ${withoutValue.map((name) => `--${name}=…`).join(' ')}`,
    );
  return [
    ...switches.filter((name) => taken(name) === 'true').map((name) => `--${name}`),
    ...whole.map((name) => `--${name}=${taken(name)}`),
    ...withoutValue.map((name) => `--${name}`),
    ...words,
  ];
}
