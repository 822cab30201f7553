import type { ComponentType } from 'react';
import { TemplateCodes } from '../../i18n/constants/docTypes';
import { ClassicTemplate } from './classic/ClassicTemplate';

/** The designs by template code. A root takes no props: it reads the document and theme of the drawing. */
export const templatesByCode: Readonly<Partial<Record<number, ComponentType>>> = {
  [TemplateCodes.STYLE_1]: ClassicTemplate,
};
