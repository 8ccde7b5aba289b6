import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../widgets/page-header/page-header';

@Component({
  selector: 'page-setting-about',
  imports: [IonContent, PageHeader],
  template: '<ion-header pageTitle="About" /><ion-content />',
})
export class SettingAboutPage {}
