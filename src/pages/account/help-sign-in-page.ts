import { Component, DestroyRef, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import JSON5 from 'json5';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import { Helper } from '../../helper/helper';
import { modalCloser } from '../../providers/modal-closer';
import { AccountService } from '../../services/account-service';
import { Icon } from '../../widgets/icons/icon';
import { veltClose } from '../../widgets/icons/icons';
import { OfflineNote } from '../../widgets/page-header/offline-note';
import { pause } from './account-screen';

interface FavoriteAppEntry {
  CompanyCode: string;
  AppName: string;
  Market: string;
}

const SHORT = 5;
const RETRIES = 2;

/** Explains what an account is for, and lists the other applications that it works in */
@Component({
  selector: 'page-help-signin',
  imports: [Icon, IonContent, OfflineNote],
  templateUrl: './help-sign-in-page.html',
  styleUrl: './help-sign-in-page.scss',
})
export class HelpSignInPage {
  static readonly moduleKey = 'helpsignin';
  static readonly modalLook = (globals: GlobalVars) => ({
    cssClass: 'full-screen',
    label: getPhrase(globals, 'header', 'HelpSignIn'),
  });

  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly service = inject(AccountService);
  protected readonly closeModal = modalCloser();
  protected readonly text = (key: string): string => this.helper.getPhrase(key, 'HelpSignIn');
  protected readonly veltClose = veltClose;

  private listCompany: FavoriteAppEntry[] = [];
  protected isWhole = false;
  private isClosed = false;

  constructor() {
    inject(DestroyRef).onDestroy(() => (this.isClosed = true));
    void this.loadListCompany();
  }

  protected get shown(): FavoriteAppEntry[] {
    return this.isWhole ? this.listCompany : this.listCompany.slice(0, SHORT);
  }

  protected get hasMore(): boolean {
    return this.shown.length < this.listCompany.length;
  }

  protected iconOf = ({ CompanyCode }: FavoriteAppEntry): string =>
    `${this.globals.servicesUrl}home/appicon/${encodeURIComponent(CompanyCode)}`;

  private async loadListCompany(): Promise<void> {
    let list = await this.service.getHelpSigninContent();
    for (let retry = 0; retry < RETRIES && !list.trim(); retry++) {
      await pause(2000);
      if (this.isClosed) return;
      list = await this.service.getHelpSigninContent();
    }
    this.listCompany = entriesOf(list);
  }
}

/** The service writes relaxed JSON: bare keys, texts in single quotes */
function entriesOf(text: string): FavoriteAppEntry[] {
  try {
    const list: unknown = JSON5.parse(text);
    const isEntry = (entry: Partial<FavoriteAppEntry> | null) => typeof entry?.CompanyCode === 'string';
    return Array.isArray(list) ? (list as FavoriteAppEntry[]).filter(isEntry) : [];
  } catch {
    return [];
  }
}
