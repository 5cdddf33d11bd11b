const root = document.documentElement;
let width = 0;
let height = 0;

function takesText(element: Element | null): boolean {
  return element?.matches('input, textarea, [contenteditable]') ?? false;
}

/** An open keyboard takes height from the window. The column's width follows that height, and has to ignore this. */
function followWindow(): void {
  const { innerWidth, innerHeight } = window;
  // A phone that is unfolded while somebody types has a new width, and its full height only when the keyboard goes.
  const isKeyboard = innerWidth === width && innerHeight < height && takesText(document.activeElement);
  if (isKeyboard) return;
  width = innerWidth;
  height = innerHeight;
  root.style.setProperty('--window-height', `${height}px`);
}

followWindow();
window.addEventListener('resize', followWindow);
