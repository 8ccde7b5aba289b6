import { Component } from '@angular/core';
import { canOpen, menuCaption } from '../../../common/helper/navigation';
import { isDisabledOffline } from '../../../common/modules';
import type { ModuleMenuEntry } from '../../../common/records';
import { section } from '../../../common/section';
import type { PeopleSettings } from '../../../panels/people/people';
import { FormatNumberPipe } from '../../../widgets/format-number-pipe';
import { OfflineNote } from '../../../widgets/page-header/offline-note';
import { TileCaption } from '../../../widgets/tile-caption/tile-caption';
import { HOME_SERVICES, HomeBase } from '../base/home-base';
import type { HomeOptions } from '../base/home-options';
import { percentDecimals, type TickerSlide } from '../base/ticker-slides';
import { HomeFooter } from '../home-footer';

/** Modules with a packaged icon */
const ICONS = [
  'calendar',
  'keyfinancials',
  'pressreleases',
  'pressreleases_disclosures',
  'report',
  'sharegraph',
];

/** A banner, prices of the company's shares and of additional instruments, and tiles with icons */
@Component({
  selector: 'page-zuduz-home',
  imports: [FormatNumberPipe, HomeFooter, OfflineNote, TileCaption],
  providers: HOME_SERVICES,
  templateUrl: './zuduz-home-page.html',
  styleUrl: './zuduz-home-page.scss',
})
export class ZUDUZHomePage extends HomeBase {
  override readonly options: HomeOptions = {
    calendarDetail: 'detail-calendar25',
    push: 'always',
    offersDownloadByLanguage: true,
    isUnderStatusBar: true,
    keepsOverlays: true,
    mailsIcon: true,
    prices: { hasExtras: true },
    menu: { isFlat: true, isForPhones: true },
  };

  protected get tiles(): ModuleMenuEntry[] {
    return this.modules.filter((entry) => canOpen(this.globals, entry));
  }

  /** Names of all instruments with a price. They reserve the space while the prices load. */
  protected get names(): string[] {
    return this.ticker.instruments.map(({ name }) => this.helper.getConfigValueByLang(name));
  }

  protected get tileColor(): string | undefined {
    return section<PeopleSettings>(this.globals, 'seniormanagement')?.headercolor;
  }

  protected iconOf = ({ moduleName }: ModuleMenuEntry): string | undefined =>
    ICONS.includes(moduleName) ? `./assets/icon/zuduz-${moduleName}-icon.svg` : undefined;

  protected caption = (entry: ModuleMenuEntry): string => menuCaption(this.globals, entry);

  protected isDisabled = ({ moduleName }: ModuleMenuEntry): boolean =>
    isDisabledOffline(this.globals, moduleName);

  protected handleQuickMenu(entry: ModuleMenuEntry): void {
    if (!this.sideMenu.isInTheWay) this.helper.goToModule(entry);
  }

  /** The currency's name, shown only in the first of several rows with the same currency */
  protected currency = ({ Currency }: TickerSlide, index: number): string =>
    Currency === this.ticker.slides[index - 1]?.Currency ? '' : Currency;

  protected change = ({ Change, decimalDigits: digits }: TickerSlide): string =>
    this.helper.formatChange(Change, { digits });

  protected changePercent = ({ changePercent, decimalDigits }: TickerSlide): string =>
    this.helper.formatChange(changePercent, {
      digits: percentDecimals(decimalDigits),
      unit: '%',
      brackets: true,
    });
}
