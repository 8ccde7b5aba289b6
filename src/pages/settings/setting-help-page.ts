import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../widgets/page-header/page-header';

@Component({
  selector: 'page-setting-help',
  imports: [IonContent, PageHeader],
  template: '<ion-header pageTitle="Help" /><ion-content />',
})
export class SettingHelpPage {}
