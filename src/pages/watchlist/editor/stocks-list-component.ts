import { Component, inject, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { IonReorder } from '@ionic/angular/ion-reorder';
import { IonReorderGroup } from '@ionic/angular/ion-reorder-group';
import { addIcons } from 'ionicons';
import { add, create, ellipsisVertical, removeCircle } from 'ionicons/icons';
import type { PageLoader, ProfileInstrument } from '../../../common/records';
import { PageStack } from '../../../providers/page-stack';
import { ProfileService } from '../../../providers/profile-service';
import { closeRow } from '../../../widgets/close-row';
import { Icon } from '../../../widgets/icons/icon';
import { veltHandle } from '../../../widgets/icons/icons';
import { PageHeader } from '../../../widgets/page-header/page-header';
import { Instrument } from '../instrument';
import { InstrumentChoice } from '../instrument-choice';
import { ListScreen } from '../list-screen';
import { ProviderNote } from '../provider-note';

const searchPage: PageLoader = () => import('../search/add-new-stock').then((file) => file.AddNewStock);

/**
 * The entries of a list. A swipe deletes one at once. In edit mode they are dragged into order and, with minus buttons on
 * iOS and ticks elsewhere, deleted; moves and what a minus took out are saved with "Done".
 */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- companies' style sheets know it by this name
  selector: 'stocks-list',
  imports: [
    Icon,
    Instrument,
    InstrumentChoice,
    IonButton,
    IonContent,
    IonIcon,
    IonItem,
    IonItemOption,
    IonItemOptions,
    IonItemSliding,
    IonReorder,
    IonReorderGroup,
    PageHeader,
    ProviderNote,
  ],
  templateUrl: './stocks-list-component.html',
  styleUrls: [
    '../../../widgets/setting-rows/settings.scss',
    '../../../widgets/setting-rows/sortable-rows.scss',
    './stocks-list-component.scss',
  ],
})
export class StocksListComponent extends ListScreen {
  private readonly profile = inject(ProfileService);
  private readonly pages = inject(PageStack);
  private readonly anyRow = viewChild(IonItemSliding);

  protected readonly veltHandle = veltHandle;
  protected readonly deleteText = this.helper.getPhrase('Delete');
  protected isEditing = false;
  /** By their ids: a list that comes anew from the service has new records */
  protected readonly selectedShare = new Set<ProfileInstrument['Id']>();
  /** The list as edited, while that isn't saved */
  private edited?: ProfileInstrument[];

  constructor() {
    super();
    addIcons({ add, removeCircle, 'edit-stock': create, 'edit-menu-stock': ellipsisVertical });
  }

  ionViewWillEnter(): void {
    this.edited = undefined;
  }

  protected get listShare(): ProfileInstrument[] {
    return this.edited ?? this.globals.profileSettings[this.type()];
  }

  /** What ends the edit mode stays when the last entry goes */
  protected get canEdit(): boolean {
    return this.isEditing || this.listShare.length > 0;
  }

  protected get title(): string {
    return this.selectedShare.size > 0 ? String(this.selectedShare.size) : this.entriesName;
  }

  protected edit(): void {
    void this.anyRow()?.closeOpened();
    this.isEditing = true;
  }

  protected openMenu(tap: Event): void {
    const option = (phrase: string, event: string) => ({ label: this.helper.getPhrase(phrase), event });
    const options =
      this.selectedShare.size > 0
        ? [option('Delete', 'removeItems'), option('Cancel', 'cancelEdit')]
        : [option('Done', 'done')];
    this.helper.openOptionsMenu(this, tap, options);
  }

  protected done(): void {
    this.isEditing = false;
    const saved = this.globals.profileSettings[this.type()];
    const isChanged =
      this.listShare.length !== saved.length ||
      this.listShare.some((item, index) => item.Id !== saved[index]!.Id);
    if (isChanged) this.save(this.listShare);
    this.edited = undefined;
  }

  /** Rows stay where they were dropped, for a later "Done" to save */
  protected cancelEdit(): void {
    this.selectedShare.clear();
    this.isEditing = false;
  }

  protected async removeItem(item: ProfileInstrument, tap: Event): Promise<void> {
    await closeRow((tap.target as Element).closest<HTMLElement>('.row')!);
    const rest = this.listShare.filter(({ Id }) => Id !== item.Id);
    // A second tap while the row was closing
    if (rest.length === this.listShare.length) return;
    if (this.isEditing) this.edited = rest;
    else this.save(rest);
  }

  protected async removeItems(): Promise<void> {
    if (!(await this.helper.confirm('', this.text('DeleteSelectedItems')))) return;
    const rest = this.listShare.filter(({ Id }) => !this.selectedShare.has(Id));
    this.cancelEdit();
    this.save(rest);
  }

  protected selectShare({ Id }: ProfileInstrument): void {
    if (!this.selectedShare.delete(Id)) this.selectedShare.add(Id);
  }

  protected reorderItems({
    from,
    to,
    complete,
  }: {
    from: number;
    to: number;
    complete(list: false): void;
  }): void {
    // The rows follow the list; moved by the framework too, they would end up elsewhere
    complete(false);
    const list = [...this.listShare];
    list.splice(to, 0, ...list.splice(from, 1));
    this.edited = list;
  }

  protected gotoAddNewStock(): void {
    this.cancelEdit();
    void this.pages.push(searchPage, { module: this.type() });
  }

  private save(list: ProfileInstrument[]): void {
    this.edited = undefined;
    this.profile.saveWatchlistData(this.type(), list);
  }
}
