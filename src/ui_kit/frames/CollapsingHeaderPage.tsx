import type { ReactNode } from 'react';

import { BackButton, CloseButton } from '../buttons/IconButton.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { CollapsingFrame } from './CollapsingFrame.tsx';
import styles from './CollapsingHeaderPage.module.css';

interface CollapsingHeaderPageProps {
  /** Units without the phone's status bar, or a share of the screen: `calc(var(--screen-height) * 0.25)`. */
  headerHeight: number | string;
  title?: string;
  subtitle?: string;
  showBack?: boolean;
  showClose?: boolean;
  /** The step back when absent. */
  onBack?: () => void;
  onClose?: () => void;
  /** A `BottomBar`. */
  footer?: ReactNode;
  children: ReactNode;
}

/** A page that scrolls as a whole: a white body that rises over an orange header with title and buttons. */
export function CollapsingHeaderPage(props: CollapsingHeaderPageProps): ReactNode {
  const { headerHeight, title = '', subtitle = '', showBack, showClose, children } = props;
  return (
    <CollapsingFrame
      headerHeight={headerHeight}
      lipHeight={30}
      title={title}
      footer={props.footer}
      start={showBack && <BackButton onPressed={props.onBack} />}
      end={showClose && <CloseButton onPressed={props.onClose} />}
      heading={
        (title !== '' || subtitle !== '') && (
          <>
            {title && <h1 className={classNames(text.whiteBold22, text.headline)}>{title}</h1>}
            {subtitle && (
              <p className={classNames(text.whiteRegular15, text.headline, styles.subtitle)}>{subtitle}</p>
            )}
          </>
        )
      }
    >
      {children}
    </CollapsingFrame>
  );
}
