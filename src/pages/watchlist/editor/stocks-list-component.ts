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
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { add, create, ellipsisVertical, removeCircle } from 'ionicons/icons';
import type { OperationOf } from '../../../common/helper/call-page';
import type { ProfileInstrument } from '../../../common/records';
import { PageStack } from '../../../providers/page-stack';
import { closeRow } from '../../../widgets/close-row';
import { PageHeader } from '../../../widgets/page-header/page-header';
import { RowHandle, type Move } from '../../../widgets/setting-rows/row-handle';
import { Instrument } from '../instrument';
import { InstrumentChoice } from '../instrument-choice';
import { ListEditor } from '../list-editor';
import { ProviderNote } from '../provider-note';

const searchPage = () => import('../search/add-new-stock').then((file) => file.AddNewStock);

/**
 * Editor of a list. A swipe deletes an entry at once. In edit mode, entries are moved by dragging, and
 * deleted by minus buttons on iOS and by ticks on Android. "Done" saves moves and deletions by minus.
 */
@Component({
  // eslint-disable-next-line @angular-eslint/component-selector -- companies' style sheets know it by this name
  selector: 'stocks-list',
  imports: [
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
    IonSpinner,
    PageHeader,
    ProviderNote,
    RowHandle,
  ],
  templateUrl: './stocks-list-component.html',
  styleUrls: [
    '../../../widgets/setting-rows/settings.scss',
    '../../../widgets/setting-rows/sortable-rows.scss',
    '../renewing.scss',
    './stocks-list-component.scss',
  ],
})
export class StocksListComponent extends ListEditor {
  private readonly pages = inject(PageStack);
  private readonly anyRow = viewChild(IonItemSliding);

  protected readonly deleteText = this.helper.getPhrase('Delete');
  protected isEditing = false;
  /** Ids, since the records are replaced when the service sends the list again */
  protected readonly selectedShare = new Set<ProfileInstrument['Id']>();
  /** The unsaved list, and the list from which editing began: other devices may add entries meanwhile */
  private edited?: { list: ProfileInstrument[]; before: ProfileInstrument[] };

  constructor() {
    super();
    addIcons({ add, removeCircle, 'edit-stock': create, 'edit-menu-stock': ellipsisVertical });
  }

  override ionViewWillEnter(): Promise<void> {
    this.edited = undefined;
    return super.ionViewWillEnter();
  }

  /** The next sign-in ends the edit mode. So after the end of a session, edits are saved without "Done". */
  override ngDoCheck(): void {
    if (this.profile.mustSignIn) this.save();
    super.ngDoCheck();
  }

  protected override dropEdits(): void {
    this.edited = undefined;
    this.cancelEdit();
  }

  protected get listShare(): ProfileInstrument[] {
    return this.edited?.list ?? this.globals.profileSettings[this.type()];
  }

  private change(list: ProfileInstrument[]): void {
    this.edited = { list, before: this.edited?.before ?? this.listShare };
  }

  /** The button stays while editing, also when the last entry was deleted, since it ends the edit mode */
  protected get canEdit(): boolean {
    return this.isEditing || (this.profile.canEdit && this.listShare.length > 0);
  }

  protected get title(): string {
    return this.selectedShare.size > 0 ? String(this.selectedShare.size) : this.entriesName;
  }

  protected edit(): void {
    void this.anyRow()?.closeOpened();
    this.isEditing = true;
  }

  protected openMenu(tap: Event): void {
    const option = (phrase: string, event: OperationOf<StocksListComponent>) => ({
      label: this.helper.getPhrase(phrase),
      event,
    });
    const options =
      this.selectedShare.size > 0
        ? [option('Delete', 'removeItems'), option('Cancel', 'cancelEdit')]
        : [option('Done', 'done')];
    this.helper.openOptionsMenu<StocksListComponent>(this, tap, options);
  }

  done(): void {
    this.isEditing = false;
    this.save();
  }

  /** Moved rows keep their new places, and the next "Done" saves them */
  cancelEdit(): void {
    this.selectedShare.clear();
    this.isEditing = false;
  }

  protected async removeItem(item: ProfileInstrument, tap: Event): Promise<void> {
    await closeRow((tap.target as Element).closest<HTMLElement>('.row')!);
    if (!this.isForOwner()) return;
    this.change(this.listShare.filter(({ Id }) => Id !== item.Id));
    if (!this.isEditing) this.save();
  }

  async removeItems(): Promise<void> {
    if (!(await this.helper.confirm('', this.text('DeleteSelectedItems'))) || !this.isForOwner()) return;
    this.change(this.listShare.filter(({ Id }) => !this.selectedShare.has(Id)));
    this.cancelEdit();
    this.save();
  }

  protected selectShare({ Id }: ProfileInstrument): void {
    if (!this.selectedShare.delete(Id)) this.selectedShare.add(Id);
  }

  protected reorderItems({ from, to, complete }: Move): void {
    // Cancels the framework's own reordering: Angular renders the new order, and both together would misplace
    // rows
    complete?.(false);
    const list = [...this.listShare];
    list.splice(to, 0, ...list.splice(from, 1));
    this.change(list);
  }

  protected gotoAddNewStock(): void {
    this.cancelEdit();
    void this.pages.push(searchPage, { module: this.type() });
  }

  private save(): void {
    if (this.edited) this.profile.saveWatchlistData(this.type(), this.edited.list, this.edited.before);
    this.edited = undefined;
  }
}
