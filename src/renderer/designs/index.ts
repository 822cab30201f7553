import type { ComponentType } from 'react';
import { TemplateCodes } from '../../domain/docTypes';
import { BoldTemplate } from './bold/BoldTemplate';
import { ClassicTemplate } from './classic/ClassicTemplate';
import { CleanTemplate } from './clean/CleanTemplate';
import { CompactTemplate } from './compact/CompactTemplate';
import { inEachWindow } from './inEachWindow';
import { RedmondTemplate } from './redmond/RedmondTemplate';
import { SharpTemplate } from './sharp/SharpTemplate';
import { WaveTemplate } from './wave/WaveTemplate';

/** The designs by template code. A root takes no props: it reads the document and theme of the drawing. */
export const templatesByCode: Readonly<Partial<Record<number, ComponentType>>> = {
  [TemplateCodes.STYLE_1]: ClassicTemplate,
  [TemplateCodes.STYLE_2]: inEachWindow(CompactTemplate),
  [TemplateCodes.STYLE_3]: inEachWindow(CleanTemplate),
  [TemplateCodes.STYLE_4]: inEachWindow(SharpTemplate),
  [TemplateCodes.STYLE_5]: inEachWindow(RedmondTemplate),
  [TemplateCodes.STYLE_6]: inEachWindow(BoldTemplate),
  [TemplateCodes.STYLE_7]: inEachWindow(WaveTemplate),
};
