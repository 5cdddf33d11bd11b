import { Component, type ReactNode } from 'react';

interface DrawingBoundaryProps {
  children: ReactNode;
  /** What stands in their place once they can't be drawn. */
  instead: (redraw: () => void) => ReactNode;
}

/** Contains an error that is thrown while drawing, which would otherwise take the whole app off the screen. */
export class DrawingBoundary extends Component<DrawingBoundaryProps, { isBroken: boolean }> {
  override state = { isBroken: false };

  static getDerivedStateFromError(): { isBroken: boolean } {
    return { isBroken: true };
  }

  readonly #redraw = (): void => this.setState({ isBroken: false });

  override render(): ReactNode {
    return this.state.isBroken ? this.props.instead(this.#redraw) : this.props.children;
  }
}
