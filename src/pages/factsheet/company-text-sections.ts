/* eslint-disable @angular-eslint/component-selector -- company style sheets know the sections by these names */
import { Component } from '@angular/core';
import { CompanyTexts } from './company-texts';

@Component({
  selector: 'factsheet-dynamic-about',
  imports: [CompanyTexts],
  template: '<app-company-texts module="dynamicabout" isOrdered />',
})
export class DynamicAbout {}

@Component({
  selector: 'factsheet-dynamic-contact',
  imports: [CompanyTexts],
  template: '<app-company-texts module="dynamiccontact" hasTitles />',
})
export class DynamicContact {}

@Component({
  selector: 'factsheet-additional-section',
  imports: [CompanyTexts],
  template: '<app-company-texts module="additionalsection" isUnchanged />',
})
export class AdditionalSection {}
