import { Component, inject, input } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import type { LoadingPage } from '../../common/helper/dialogs';
import { getPhrase } from '../../common/helper/phrases';
import type { ListType, ProfileInstrument } from '../../common/records';
import { SettingsWatch } from '../../common/settings-watch';
import { LatestLoad } from '../../data/latest-load';
import { Helper } from '../../helper/helper';
import { AuthService } from '../../providers/auth-service';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { PageStack } from '../../providers/page-stack';
import { ProfileService } from '../../providers/profile-service';
import { FollowedInstruments } from '../../services/followed-instruments';
import { ICalService, type ICalCompareRow } from '../../services/ical-service';
import { Icon } from '../../widgets/icons/icon';
import { veltCalendar, veltClose, veltIndices, veltWatchlist } from '../../widgets/icons/icons';
import { Markup } from '../../widgets/markup/markup';
import { NoData } from '../../widgets/no-data/no-data';
import { TooltipComponent } from '../../widgets/tooltip/tooltip-component';

/** How the company's shares and the user's watchlist or indices have changed over the days of an investment */
@Component({
  selector: 'page-ical-compare',
  imports: [Icon, Markup, NoData, TooltipComponent],
  providers: [ICalService],
  templateUrl: './ical-compare-page.html',
  styleUrl: './ical-compare-page.scss',
})
export class ICalComparePage implements LoadingPage {
  static readonly modalLook = (globals: GlobalVars) => ({
    label: getPhrase(globals, 'Compare'),
    hasStack: true,
  });

  readonly type = input.required<ListType>();
  /** Days as "20260305" */
  readonly data = input.required<{ pSDate: string; pEDate: string }>();

  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly auth = inject(AuthService);
  private readonly profile = inject(ProfileService);
  private readonly pages = inject(PageStack);
  private readonly service = inject(ICalService);
  private readonly followed = inject(FollowedInstruments);
  private readonly latest = new LatestLoad();
  private readonly settings = new SettingsWatch(this.globals);
  protected readonly close: CloseModal = modalCloser();
  loading?: LoadingPage['loading'];
  protected readonly icons = { veltCalendar, veltClose, veltIndices, veltWatchlist };

  protected rows: ICalCompareRow[] = [];
  protected isLoaded = false;
  private list?: ProfileInstrument[];

  /** Settings and lists may have changed in a page that was opened from here */
  ionViewWillEnter(): void {
    if (!this.auth.hasLoggedIn() || !this.profile.isEnabled(this.type())) return void this.close();
    const list = this.globals.profileSettings[this.type()];
    const hasNewList = JSON.stringify(list) !== JSON.stringify(this.list);
    if (this.settings.changes().currency || hasNewList || this.rows.length === 0) void this.load(list);
  }

  protected phrase = (key: string): string => this.helper.getPhrase(key, 'InvestmentCalculator');

  protected day = (day: string): string =>
    this.helper.dateText(
      day.replace(/(\d{4})(\d\d)(\d\d)/, '$1-$2-$3'),
      this.globals.generalSettings.shortDateFormat,
    );

  protected change({ Change, Currency }: ICalCompareRow): string {
    return this.helper.formatChange(Change, { digits: this.digits(Currency), plus: true });
  }

  protected percent({ ChangePro, Currency }: ICalCompareRow): string {
    const digits = Math.max(2, this.digits(Currency));
    return this.helper.formatChange(ChangePro, { digits, plus: true, unit: '%' });
  }

  protected openSettings(): void {
    const page = this.helper.getPage('settings');
    if (page) void this.pages.push(page);
  }

  private digits = (currency?: string | null): number => this.helper.getDecimalDigits(currency ?? '');

  private async load(list: ProfileInstrument[]): Promise<void> {
    const isCurrent = this.latest.start();
    this.list = list;
    const { pSDate, pEDate } = this.data();
    this.helper.showLoading(this);
    const answer = await this.service.getCompareData(this.type(), this.followed.ids(list), pSDate, pEDate);
    if (!isCurrent()) return;
    this.helper.hideLoading(this);
    this.isLoaded = true;
    if (Array.isArray(answer)) this.rows = this.followed.named(answer, list);
  }
}
