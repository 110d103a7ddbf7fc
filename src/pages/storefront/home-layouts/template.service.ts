import { Service, type Injector, type Type, type ViewContainerRef } from '@angular/core';
import { HomePageTemplate } from '../../../common/enums.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { homeLayoutData, type HomeLayoutData } from './home-layout-data.ts';
import type { HomeLayout } from './home-layout.ts';
import { TemplatePWAComponent } from './template-pwa/template-pwa.component.ts';
import { Template1Component } from './template1/template1.component.ts';
import { Template2Component } from './template2/template2.component.ts';
import { Template3Component } from './template3/template3.component.ts';

/** A layout and its data. The component is undefined if the operator has chosen no layout, or an unknown one. */
export interface HomeTemplate {
  component: Type<HomeLayout> | undefined;
  data: HomeLayoutData;
}

const layouts: Partial<Record<number, Type<HomeLayout>>> = {
  [HomePageTemplate.Template1Component]: Template1Component,
  [HomePageTemplate.Template2Component]: Template2Component,
  [HomePageTemplate.Template3Component]: Template3Component,
  [HomePageTemplate.TemplatePWAComponent]: TemplatePWAComponent,
};

export const SelectTemplate = (template: number | undefined) => layouts[template ?? 0];

/**
 * Returns the layout that the operator has chosen, and the home page's current data. `injector` belongs to an element
 * inside the home page.
 */
export const prepareComponentData = (injector: Injector): HomeTemplate => ({
  component: SelectTemplate(injector.get(AppVariables).homePageTemplateId),
  data: homeLayoutData(injector),
});

@Service()
export class TemplateService {
  createTemplate({ component, data }: HomeTemplate, container: ViewContainerRef): void {
    container.clear();
    if (!component) return;
    const layout = container.createComponent(component);
    layout.setInput('data', data);
    layout.changeDetectorRef.detectChanges();
  }
}
