/*
 * Lays out the shared frame of the password screens: a collapsing header around a form with a
 * picture, a headline, an explanation and then the screen's own fields and buttons. It holds no
 * state, so whatever changes comes in through the props.
 */
import type { ReactNode } from 'react';

import { AppForm, type FormChecks } from '#ui_kit/fields/form_checks.tsx';
import { CollapsingHeaderPage } from '#ui_kit/frames/CollapsingHeaderPage.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './password_pages.module.css';

interface PasswordPageProps {
  headerHeight: number | string;
  showClose: boolean;
  /**
   * Left out by a screen that judges its fields itself and disables its button until they are
   * right, as ResetPasswordScreen does.
   */
  checks?: FormChecks;
  /** Below assets/. */
  picture: string;
  pictureHeight: number;
  title: string;
  explanation: ReactNode;
  children: ReactNode;
}

/** One step on the way back to an account whose password is forgotten. */
export function PasswordPage(props: PasswordPageProps): ReactNode {
  return (
    <CollapsingHeaderPage headerHeight={props.headerHeight} showClose={props.showClose}>
      <AppForm checks={props.checks} className={styles.form}>
        <AssetPicture name={props.picture} height={props.pictureHeight} className={styles.picture} />
        <h1 className={classNames(text.blackBold20, text.headline, text.centred)}>{props.title}</h1>
        <p className={classNames(text.blackRegular15, text.paragraph, text.centred, styles.explanation)}>
          {props.explanation}
        </p>
        {props.children}
      </AppForm>
    </CollapsingHeaderPage>
  );
}
