const ofBackend = { switches: ['fresh', 'restorable'], withValue: ['port', 'host', 'items', 'data'] };

/** @type {Record<string, { switches: string[], withValue: string[] }>} */
const optionsOf = {
  start: ofBackend,
  dev: ofBackend,
  build: { switches: [], withValue: ['settings'] },
};

/**
 * PowerShell keeps "--" to itself, and npm then takes the options behind it for its own. They come in the environment:
 * "--port=8080" whole, but of "--port 8080" only that there was one, and the 8080 as a word. A port may also stand there for
 * another reason, such as somebody's ".npmrc": only commands that have the option take it.
 * @param {string} command
 * @param {string[]} words
 * @param {Record<string, string | undefined>} environment
 */
export function withOptionsThatNpmTook(command, words, environment) {
  const { switches = [], withValue = [] } = optionsOf[command] ?? {};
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
