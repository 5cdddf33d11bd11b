const root = document.documentElement;
let width = 0;

function takesText(element: Element | null): boolean {
  return element?.matches('input, textarea, [contenteditable]') ?? false;
}

/** An open keyboard takes height from the window. The column's width follows that height, and has to ignore this. */
function followWindow(): void {
  const isKeyboard = window.innerWidth === width && takesText(document.activeElement);
  if (isKeyboard) return;
  width = window.innerWidth;
  root.style.setProperty('--window-height', `${window.innerHeight}px`);
}

followWindow();
window.addEventListener('resize', followWindow);
