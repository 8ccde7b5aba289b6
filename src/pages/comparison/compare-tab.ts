import { Component, ElementRef, inject, input, type DoCheck, type OnInit } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { create } from 'ionicons/icons';
import { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import type { ListType, ProfileInstrument } from '../../common/records';
import { Helper } from '../../helper/helper';
import { modalCloser } from '../../providers/modal-closer';
import { ModuleKeys } from '../../providers/module-keys';
import { PageStack } from '../../providers/page-stack';
import { ListHeader } from '../../widgets/page-header/list-header';
import { ScrollTabComponent } from '../../widgets/scroll-tab/scroll-tab-component';
import { ChartsPage } from './charts-page';
import { ComparePage } from './compare-page';
import { PerformancePage } from './performance-page';

const idsOf = (list: readonly ProfileInstrument[]): string => list.map(({ Id }) => Id).join();

type TabId = 'Charts' | 'Compare' | 'Performance';

/** State of the tabs for one version of the list */
interface Content {
  list: readonly ProfileInstrument[];
  current: TabId;
  /** Tabs that were opened: each is created when first opened, and then kept */
  seen: Set<TabId>;
}

/** Compares the company's shares with the user's watchlist or indices, in a chart, boxes and a table */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- companies' style sheets know it by this name
  selector: 'compare-tab',
  imports: [ChartsPage, ComparePage, IonIcon, ListHeader, PerformancePage, ScrollTabComponent],
  templateUrl: './compare-tab.html',
  styleUrl: './compare-tab.scss',
  host: { class: 'on-dark' },
})
export class CompareTab implements OnInit, DoCheck {
  static readonly modalLook = (globals: GlobalVars) => ({
    label: getPhrase(globals, 'Compare'),
    cssClass: 'full-screen',
    hasStack: true,
  });

  readonly params = input.required<{ type: string; activeId?: number | string }>();

  protected readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly moduleKeys = inject(ModuleKeys);
  private readonly pages = inject(PageStack);
  private readonly close = modalCloser();
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly tabs = (['Charts', 'Compare', 'Performance'] as const).map((id) => ({
    id,
    name: `ShareGraph/${id}`,
  }));

  protected type: ListType = 'indices';
  protected content?: Content;
  private wasListOpen = false;
  private isInSight = true;
  private owner = this.globals.user;

  constructor() {
    addIcons({ create });
  }

  ngOnInit(): void {
    if (this.params().type === 'watchlist') this.type = 'watchlist';
    this.moduleKeys.change(this.host, this.type);
    this.begin();
  }

  /**
   * Reloads the tabs when the list may have changed: after its own page was open, or after another sign-in.
   * `wasListOpen` stays set, since a cancelled swipe back also calls this.
   */
  ionViewWillEnter(): void {
    this.isInSight = true;
    if (this.wasListOpen || this.owner !== this.globals.user) this.begin();
  }

  /** Without a user there is no list to compare. Not in `ionViewWillEnter`, since a swipe back may be cancelled. */
  ionViewDidEnter(): void {
    if (!this.globals.user) void this.close();
    // A sign-in may have been answered since `ionViewWillEnter`
    else if (this.owner !== this.globals.user) this.begin();
  }

  ionViewWillLeave(): void {
    this.isInSight = false;
  }

  /**
   * Reloads the tabs when a new version of the list has arrived, for example with entries added on a tablet
   */
  ngDoCheck(): void {
    const { content } = this;
    const latest = this.globals.profileSettings[this.type];
    if (!content || !this.isInSight || content.list === latest || this.owner !== this.globals.user) return;
    if (idsOf(content.list) === idsOf(latest)) content.list = latest;
    else this.begin(content.current);
  }

  protected open(tab: TabId): void {
    if (!this.content) return;
    this.content.current = tab;
    this.content.seen.add(tab);
  }

  protected openList(): void {
    const page = this.globals.root?.findPage('WatchlistIndicesPage');
    if (!page) return;
    this.wasListOpen = true;
    void this.pages.push(page, { module: this.type });
  }

  private begin(current: TabId = 'Charts'): void {
    this.owner = this.globals.user;
    const list = this.globals.profileSettings[this.type];
    this.content = { list, current, seen: new Set([current]) };
  }
}
