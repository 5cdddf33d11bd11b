// These run inside the page, so that they can use nothing from here.

export function scrollPage(title: Element, top: number): void {
  let page = title.parentElement;
  while (page && !/auto|scroll/.test(getComputedStyle(page).overflowY)) page = page.parentElement;
  page?.scrollTo({ top });
}

/** Which of a page's two titles is seen. */
export function readTitles(large: Element): string {
  const small = [...document.querySelectorAll('span[aria-hidden]')].find(
    ({ textContent }) => textContent === large.textContent,
  );
  const { left, top } = large.getBoundingClientRect();
  // The upper edge of its first letter: the bar's ground or a button may lie above it.
  const seen = document
    .elementsFromPoint(left + 5, top + 6)
    .find((each) => each.matches('img, svg, h1, h1 *'));
  const isWhole = large.contains(seen ?? null);
  const [ofLarge, ofSmall] = [large, small ?? large].map((title) => getComputedStyle(title).opacity);
  if (ofLarge === '1' && ofSmall === '0') return isWhole ? 'large' : 'large, cut';
  return ofLarge === '0' && ofSmall === '1' ? 'small' : `large ${ofLarge}, small ${ofSmall}`;
}

/** Whether a line of a heading is seen. */
export function readHeadingLine(line: Element): string {
  const { left, top } = line.getBoundingClientRect();
  const seen = document
    .elementsFromPoint(left + 5, top + 1)
    .find((each) => each.matches('img, [data-heading-line], [data-heading-line] *'));
  const { opacity } = getComputedStyle(line);
  if (opacity === '0') return 'gone';
  return opacity === '1' && line.contains(seen ?? null) ? 'whole' : `cut, ${opacity}`;
}
