import type { ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import { AppForm, type AppFormProps } from './form_checks.tsx';
import styles from './PageForm.module.css';

/** An `AppForm` that is all, or most, of its page. */
export function PageForm({ className, ...form }: AppFormProps): ReactNode {
  return <AppForm {...form} className={classNames(styles.form, className)} />;
}
