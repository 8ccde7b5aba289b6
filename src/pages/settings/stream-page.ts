import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Helper } from '../../helper/helper';
import { PageHeader } from '../../widgets/page-header/page-header';
import { SwitchList } from '../../widgets/setting-rows/switch-list';

/** Its switches start off each time and are bound to nothing */
@Component({
  selector: 'page-setting-stream',
  imports: [IonContent, PageHeader, SwitchList],
  template: `
    <ion-header [pageTitle]="helper.getPhrase('Stream', 'Settings')" />
    <ion-content>
      <div class="settings">
        <p class="note">Follow our company announcements and stock developements as a stream</p>
        <app-switch-list [switches]="switches" />
      </div>
    </ion-content>
  `,
  styleUrl: '../../widgets/setting-rows/settings.scss',
})
export class StreamPage {
  protected readonly helper = inject(Helper);
  protected readonly switches = ['Announcements', 'Stock developements', 'Comments', 'Sector news'].map(
    (label) => ({ key: label, label, isOn: false }),
  );
}
