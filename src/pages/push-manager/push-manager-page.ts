import { Component, DestroyRef, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInfiniteScroll } from '@ionic/angular/ion-infinite-scroll';
import { IonInfiniteScrollContent } from '@ionic/angular/ion-infinite-scroll-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { GlobalVars } from '../../common/global-vars';
import type { LoadingPage } from '../../common/helper/dialogs';
import { payloadOf, type PushInboxEntry } from '../../common/helper/push-inbox';
import type { ActivePage } from '../../common/live-references';
import { Device } from '../../device/device';
import { Helper } from '../../helper/helper';
import { PushManagerService } from '../../providers/push-manager-service';
import { askAgain } from '../../providers/recovery';
import { closeRow } from '../../widgets/close-row';
import { Icon } from '../../widgets/icons/icon';
import { veltRemove, veltTrash } from '../../widgets/icons/icons';
import { NoData } from '../../widgets/no-data/no-data';
import { PageHeader } from '../../widgets/page-header/page-header';
import { rowsPerScreen } from '../../widgets/paged-list/paged-list';
import { firstOf, inboxGroups, type PushInboxGroup } from './inbox-groups';

/** The inbox of push messages. It reloads when messages arrive. Changes are stored by message id. */
@Component({
  selector: 'page-pushmanager',
  imports: [
    Icon,
    IonButton,
    IonContent,
    IonInfiniteScroll,
    IonInfiniteScrollContent,
    IonItem,
    IonItemOption,
    IonItemOptions,
    IonItemSliding,
    NoData,
    PageHeader,
  ],
  templateUrl: './push-manager-page.html',
  styleUrl: './push-manager-page.scss',
})
export class PushManagerPage implements ActivePage, LoadingPage {
  private readonly globals = inject(GlobalVars);
  protected readonly helper = inject(Helper);
  private readonly inbox = inject(PushManagerService);
  loading?: LoadingPage['loading'];

  readonly moduleName = 'pushmanager';
  needReloadView = false;

  /** The whole stored inbox, oldest first, including deleted messages */
  private entries: PushInboxEntry[] = [];
  private groups: PushInboxGroup[] = [];
  /** Messages rendered so far: more are added by scrolling, since each row delays the opening of the page */
  protected shown: PushInboxGroup[] = [];
  private count = rowsPerScreen() + 4;
  private isOpening = false;
  /** Swipe actions are added after the page has opened */
  protected canSlide = false;
  /** True after the first request. Before that, an empty inbox may have messages at the service. */
  protected hasAsked = false;
  protected hasFailed = false;
  protected readonly veltRemove = veltRemove;
  protected readonly veltTrash = veltTrash;
  protected readonly deleteTxt = this.helper.getPhrase('Delete');

  constructor() {
    askAgain(
      () => this.hasFailed,
      () => this.load(),
    );
    // Messages have grown older. Without a connection no answer groups them anew.
    inject(DestroyRef).onDestroy(inject(Device).app.onResume(() => this.group()));
    void this.load();
  }

  ionViewDidEnter(): void {
    this.globals.activePage = this;
    this.canSlide = true;
    if (this.needReloadView) this.reloadView();
    this.needReloadView = false;
  }

  /** A covered inbox isn't told of new messages, so it reloads when it is entered again */
  ionViewDidLeave(): void {
    this.needReloadView = true;
  }

  protected get isNoData(): boolean {
    return this.groups.length === 0;
  }

  protected get hasMore(): boolean {
    return this.groups.reduce((sum, { data }) => sum + data.length, 0) > this.count;
  }

  /** Shows the stored messages first, then the service's answer */
  private async load(): Promise<void> {
    this.helper.showLoading(this);
    await this.read();
    if (!this.isNoData) this.helper.hideLoading(this);
    this.hasFailed = !(await this.helper.fetchPushMessages());
    this.hasAsked = true;
    await this.read();
    this.helper.hideLoading(this);
  }

  reloadView(): void {
    void this.read();
  }

  private async read(): Promise<void> {
    this.entries = await this.inbox.getPushStorage();
    this.group();
  }

  private group(): void {
    this.groups = inboxGroups(this.entries, (age) => this.helper.getPhrase(age, 'PushManager'));
    this.shown = firstOf(this.groups, this.count);
  }

  protected showMore(end: IonInfiniteScroll): void {
    this.count += 2 * rowsPerScreen();
    this.shown = firstOf(this.groups, this.count);
    void end.complete();
  }

  /**
   * Opens a message. A second tap is ignored, and a push message that opens by itself comes after this one.
   */
  protected async openPush(entry: PushInboxEntry): Promise<void> {
    if (this.isOpening) return;
    this.isOpening = true;
    entry.isRead = true;
    void this.inbox.mark([entry.Id], { isRead: true });
    const payload = payloadOf({ pushData: entry.JsonData });
    try {
      if (payload) await this.globals.homepage?.onReceiverPushMessage(payload);
    } finally {
      this.isOpening = false;
    }
  }

  protected async removePush(entry: PushInboxEntry, tap: Event): Promise<void> {
    this.hide([entry]);
    await closeRow((tap.target as Element).closest('li')!);
    this.group();
  }

  /** Deletes the whole group, including messages that are not rendered yet */
  protected removePushGroup(shown: PushInboxGroup): void {
    this.remove(this.groups.find(({ data }) => data[0] === shown.data[0])?.data ?? []);
  }

  /** Deletes the loaded messages only: one that arrives at this moment stays */
  protected clearNotifications = (): void => this.remove(this.entries);

  private remove(entries: PushInboxEntry[]): void {
    this.hide(entries);
    this.group();
  }

  private hide(entries: PushInboxEntry[]): void {
    for (const entry of entries) entry.hide = true;
    void this.inbox.mark(
      entries.map(({ Id }) => Id),
      { isRead: true, hide: true },
    );
  }
}
