import { useRef, type ChangeEvent, type KeyboardEvent, type PointerEvent } from 'react';

import { currentTextDirection } from '#core/language.ts';

interface Sliding {
  least: number;
  most: number;
  step: number;
  /** Units of the input's thumb. */
  thumbWidth: number;
  onChange: (value: number) => void;
  /** The member has let go of the value that they have moved. */
  onRelease?: (() => void) | undefined;
}

/**
 * In units. Its height in pixels tells how large a unit is: the root's font size doesn't, since Android's web views never
 * tell one below 8 px.
 */
const inputHeight = 44;

/** Pixels that tell a finger that slides from one that rests. */
const leastSlide = 6;

interface Touch {
  readonly x: number;
  readonly y: number;
  isSliding: boolean;
}

/**
 * Properties of a range input that is 44 units high and has `touch-action: pan-y`. The browser's own way moves the thumb
 * as soon as it is touched, also by a finger that has come to scroll the page: here the value waits until the finger
 * slides or taps.
 */
export function useSliding({ least, most, step, thumbWidth, onChange, onRelease }: Sliding) {
  const touch = useRef<Touch>(undefined);
  const hasMoved = useRef(false);
  const holdsKey = useRef(false);

  function move(value: number): void {
    hasMoved.current = true;
    onChange(value);
  }

  function moveTo({ currentTarget: input, clientX }: PointerEvent<HTMLInputElement>): void {
    const { left, right, width, height } = input.getBoundingClientRect();
    const thumb = (thumbWidth / inputHeight) * height;
    const way = currentTextDirection() === 'rtl' ? right - clientX : clientX - left;
    const share = Math.min(Math.max((way - thumb / 2) / (width - thumb), 0), 1);
    move(least + Math.round((share * (most - least)) / step) * step);
  }

  function release(): void {
    if (hasMoved.current) onRelease?.();
    hasMoved.current = false;
  }

  return {
    onPointerDown(event: PointerEvent<HTMLInputElement>): void {
      const { currentTarget: input, clientX: x, clientY: y, pointerId, pointerType } = event;
      if (input.disabled || !event.isPrimary || event.button !== 0) return;
      event.preventDefault();
      input.focus({ preventScroll: true });
      input.setPointerCapture(pointerId);
      touch.current = { x, y, isSliding: pointerType === 'mouse' };
      if (touch.current.isSliding) moveTo(event);
    },
    onPointerMove(event: PointerEvent<HTMLInputElement>): void {
      if (!touch.current) return;
      const across = Math.abs(event.clientX - touch.current.x);
      const along = Math.abs(event.clientY - touch.current.y);
      if (across >= leastSlide && across > along) touch.current.isSliding = true;
      if (touch.current.isSliding) moveTo(event);
    },
    onPointerUp(event: PointerEvent<HTMLInputElement>): void {
      if (!touch.current) return;
      const isTap = Math.abs(event.clientY - touch.current.y) < leastSlide;
      if (touch.current.isSliding || isTap) moveTo(event);
      touch.current = undefined;
      release();
    },
    /** The browser scrolls. */
    onPointerCancel(): void {
      touch.current = undefined;
    },
    /** By keys and screen readers; what the browser makes of a touch doesn't count. */
    onChange(event: ChangeEvent<HTMLInputElement>): void {
      if (touch.current) return;
      move(event.currentTarget.valueAsNumber);
      // A screen reader sets the value, and lets go of nothing.
      if (!holdsKey.current) release();
    },
    onKeyDown({ key }: KeyboardEvent): void {
      // It is let go of in the next field.
      holdsKey.current = key !== 'Tab';
    },
    onKeyUp(): void {
      holdsKey.current = false;
      release();
    },
  };
}
