import { Component, DestroyRef, inject, input, type OnInit } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import type { LoadingPage } from '../../common/helper/dialogs';
import type { InstrumentConfig, ListType, ProfileInstrument, ServiceMessage } from '../../common/records';
import { SettingsWatch } from '../../common/settings-watch';
import { LatestLoad } from '../../data/latest-load';
import { NO_ANSWER, whyMissing, type Missing } from '../../data/list-of';
import { Helper } from '../../helper/helper';
import { AuthService } from '../../providers/auth-service';
import { modalCloser, type CloseModal } from '../../providers/modal-closer';
import { PageStack } from '../../providers/page-stack';
import { ProfileService } from '../../providers/profile-service';
import { askAgain } from '../../providers/recovery';
import { FollowedInstruments } from '../../services/followed-instruments';
import { Icon } from '../../widgets/icons/icon';
import { veltCalendar } from '../../widgets/icons/icons';
import { Markup } from '../../widgets/markup/markup';
import { NoData } from '../../widgets/no-data/no-data';
import { ListHeader } from '../../widgets/page-header/list-header';
import { TooltipComponent } from '../../widgets/tooltip/tooltip-component';

interface Row {
  InstrumentId: number | string;
  Ticker?: string | null;
  Name?: string | null;
}

interface Cell {
  text: string;
  unit?: string;
  /** Style class of a rise or a fall, for the colour behind the value */
  tone?: string;
}

/** The two values of a row; undefined if the service has none */
export type Cells = readonly [Cell | undefined, Cell | undefined];

/**
 * The content of a modal: prices of the company's shares and the user's watchlist or indices on one day, or
 * between two days. The page calls `table.enter()` in `ionViewWillEnter`, so that the table follows changed
 * settings.
 */
@Component({
  selector: 'app-followed-table',
  imports: [Icon, ListHeader, Markup, NoData, TooltipComponent],
  templateUrl: './followed-table.html',
  styleUrl: './followed-table.scss',
  host: { class: 'on-dark' },
})
export class FollowedTable<T extends Row> implements OnInit, LoadingPage {
  /** Prefix of the ids of its elements */
  readonly name = input.required<string>();
  readonly type = input.required<ListType>();
  /** One or two days ("2026-03-05"), each with the key of its label */
  readonly days = input.required<readonly { key: string; day: string }[]>();
  /** Titles of the two value columns */
  readonly titles = input.required<readonly [string, string]>();
  readonly ask = input.required<(ids: string) => Promise<T[] | ServiceMessage | null>>();
  readonly cells = input.required<(row: T) => Cells>();
  /** Shares to show instead of the company's instruments */
  readonly own = input<readonly Pick<InstrumentConfig, 'instrumentid'>[]>();

  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly auth = inject(AuthService);
  private readonly profile = inject(ProfileService);
  private readonly pages = inject(PageStack);
  private readonly followed = inject(FollowedInstruments);
  private readonly latest = new LatestLoad();
  private readonly settings = new SettingsWatch(this.globals);
  private readonly close: CloseModal = modalCloser();
  loading?: LoadingPage['loading'];
  protected readonly icons = { veltCalendar };

  protected rows: T[] = [];
  protected isLoaded = false;
  protected missing: Missing = 'empty';
  private list?: ProfileInstrument[];
  private owner?: string;

  constructor() {
    askAgain(
      // If a request has failed, the rows may still be those of the previous list or currency
      () => this.isLoaded && (this.rows.length === 0 || this.missing !== 'empty'),
      () => this.load(this.list ?? []),
    );
    inject(DestroyRef).onDestroy(() => {
      this.latest.start();
      this.helper.hideLoading(this);
    });
  }

  ngOnInit(): void {
    this.enter();
  }

  /** Called when the page is shown again: settings and lists may have changed on a page above it */
  enter(): void {
    if (!this.auth.hasLoggedIn() || !this.profile.isEnabled(this.type())) return void this.close();
    const list = this.globals.profileSettings[this.type()];
    const user = this.globals.user?.userName;
    if (this.owner !== user) {
      // Somebody else has signed in on a page above, and their prices may load slowly or not at all
      this.rows = [];
      this.isLoaded = false;
      this.owner = user;
    }
    const isOutdated = this.settings.changes().currency || JSON.stringify(list) !== JSON.stringify(this.list);
    if (isOutdated || (this.rows.length === 0 && !this.loading)) void this.load(list);
  }

  protected phrase = (key: string): string => this.helper.getPhrase(key, 'InvestmentCalculator');

  protected dayText = (day: string): string =>
    this.helper.dateText(day, this.globals.generalSettings.shortDateFormat);

  protected openSettings(): void {
    const page = this.helper.getPage('settings');
    if (page) void this.pages.push(page);
  }

  private async load(list: ProfileInstrument[]): Promise<void> {
    const isCurrent = this.latest.start();
    this.list = list;
    this.helper.showLoading(this);
    const answer = await this.ask()(this.followed.ids(list, this.own()));
    if (!isCurrent()) return;
    this.helper.hideLoading(this);
    this.isLoaded = true;
    this.missing = whyMissing(answer ?? NO_ANSWER, this.globals.isOnline);
    if (Array.isArray(answer) && answer.length > 0) this.rows = this.followed.named(answer, list);
  }
}
