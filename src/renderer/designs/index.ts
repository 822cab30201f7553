import type { ComponentType } from 'react';
import { TemplateCodes } from '../../domain/docTypes';
import { ClassicTemplate } from './classic/ClassicTemplate';
import type { drawableTemplates } from './codes';

/** The designs by template code. A root takes no props: it reads the document and theme of the drawing. */
const templatesByCode: Readonly<Partial<Record<number, ComponentType>>> = {
  [TemplateCodes.STYLE_1]: ClassicTemplate,
} satisfies Record<(typeof drawableTemplates)[number], ComponentType>;

const isOffered = (code: number) => Object.values<number>(TemplateCodes).includes(code);

/** Documents from other versions of the app may name a design that this one can't draw yet: Classic says the same. */
export const designOf = (code: number): ComponentType | undefined =>
  templatesByCode[code] ?? (isOffered(code) ? ClassicTemplate : undefined);
