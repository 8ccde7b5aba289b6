import { Component, inject } from '@angular/core';
import { canOpen, menuCaption } from '../../../common/helper/navigation';
import { isDisabledOffline } from '../../../common/modules';
import type { ModuleMenuEntry } from '../../../common/records';
import { section } from '../../../common/section';
import { AuthService } from '../../../providers/auth-service';
import { OfflineNote } from '../../../widgets/page-header/offline-note';
import { TileCaption } from '../../../widgets/tile-caption/tile-caption';
import { HOME_SERVICES, HomeBase } from '../base/home-base';
import type { HomeOptions } from '../base/home-options';
import { captionLines, tilesOf, type Tiles } from './tiles';

const ICONS = './assets/img/home/';

/** A banner above coloured tiles, with a portrait and a landscape layout. It shows no prices. */
@Component({
  selector: 'page-kestrowhome',
  imports: [OfflineNote, TileCaption],
  providers: HOME_SERVICES,
  templateUrl: './kestrow-home-page.html',
  styleUrl: './kestrow-home-page.scss',
})
export class KestrowHomePage extends HomeBase {
  override readonly options: HomeOptions = {
    calendarDetail: 'detail-calendar25',
    push: 'always',
    renewsPush: true,
    offersDownloadByLanguage: true,
    isUnderStatusBar: true,
    keepsOverlays: true,
    prices: { areMissing: true },
    menu: { isFlat: true, isForPhones: true },
  };

  private readonly auth = inject(AuthService);
  /** A low window above or beside another app has no room for four tiles in a row */
  private readonly orientation = matchMedia('(orientation: landscape) and (min-width: 600px)');
  protected isLandscape = this.orientation.matches;
  protected isMenuOpen = false;
  /** Keeps the order from the start of the app; a changed order applies from the next start */
  private tiles?: Tiles;

  constructor() {
    super();
    this.orientation.addEventListener('change', ({ matches }) => (this.isLandscape = matches));
  }

  override buildMenus(): void {
    super.buildMenus();
    // Without a side menu, modules beyond those in the user's order would be out of reach
    const others = this.globals.generalSettings.quickMenu.defaultOrder.filter(
      ({ moduleName }) => !this.modules.some((entry) => entry.moduleName === moduleName),
    );
    this.tiles ??= tilesOf(
      [...this.modules, ...others].filter(
        (entry) => entry.moduleName === 'contact1' || canOpen(this.globals, entry),
      ),
    );
  }

  protected get shownTiles(): ModuleMenuEntry[] {
    return this.tiles?.[this.isLandscape ? 'wide' : 'upright'] ?? [];
  }

  protected lines(entry: ModuleMenuEntry): string[] {
    const { moduleName } = entry;
    const isOwn = moduleName === 'reportcombine' || moduleName === 'presentationReports';
    const caption = isOwn ? this.helper.getPhrase(moduleName) : menuCaption(this.globals, entry);
    const isEnglish = /^en(-|$)/i.test(this.globals.generalSettings.language.value);
    const look = { isWide: this.isLandscape, isEnglish };
    return captionLines(moduleName, caption || entry.displayName, look);
  }

  protected isDisabled = ({ moduleName }: ModuleMenuEntry): boolean =>
    isDisabledOffline(this.globals, moduleName);

  protected async handleQuickMenu(entry: ModuleMenuEntry): Promise<void> {
    const { helper } = this;
    const { moduleName } = entry;
    if (moduleName === 'reportcombine') {
      await this.openSheet([
        ['library', 'icon-pdf-white', 'presentationReports'],
        ['report', 'icon-pdf-white', 'report'],
        ['pressreleases', 'home-press-release-icon', 'pressreleases'],
      ]);
    } else if (moduleName === 'presentationReports') {
      const page = helper.getPage(moduleName);
      // Presentations are a second library of the module "report"
      if (page) await this.navCtrl.push(page, undefined, 'report');
    } else if (moduleName === 'contact1') {
      const { deeplink = '' } = section<{ deeplink?: string }>(this.globals, 'sustainability') ?? {};
      helper.openExternalLink(deeplink);
    } else helper.goToModule(entry);
  }

  protected async openOverlayMenu(): Promise<void> {
    this.isMenuOpen = true;
    await this.openSheet([
      ['Login', 'home-login-icon', ''],
      ['dynamiccontact', 'home-contact-us-icon', 'dynamiccontact'],
      ['Settings', 'home-setting-icon', 'settings'],
    ]);
    this.isMenuOpen = false;
  }

  private async openSheet(entries: [phrase: string, icon: string, moduleName: string][]): Promise<void> {
    const sheet = this.globals.root?.findPage('OverlayMenu');
    const isSignedIn = this.auth.hasLoggedIn();
    const modules = entries.map(([phrase, icon, moduleName]) => ({
      name: !moduleName && isSignedIn ? this.auth.getUserName() : this.helper.getPhrase(phrase),
      iconSource: `${ICONS}${icon}.svg`,
      moduleName,
    }));
    if (sheet) await this.navCtrl.openModal(sheet, { data: { modules } });
  }
}
