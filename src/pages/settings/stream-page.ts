import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Helper } from '../../helper/helper';
import { PageHeader } from '../../widgets/page-header/page-header';
import { SwitchList } from '../../widgets/setting-rows/switch-list';

/** A page of switches without effect: they are off at each opening */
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
