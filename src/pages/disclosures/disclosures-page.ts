import { Component, inject, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { companyWays } from '../../common/company-ways';
import { GlobalVars } from '../../common/global-vars';
import { getServiceLanguage } from '../../common/helper/phrases';
import { parseUrl } from '../../common/parse-url';
import { decoded, documentAt, fileNameOf } from '../../data/documents';
import { DocumentHost, type SharedDocument } from '../../panels/document-host';
import { DisclosureService, type DisclosureItem } from '../../services/disclosure-service';
import { GroupedList } from '../../widgets/paged-list/grouped-list';
import { PagedList, rowsPerScreen } from '../../widgets/paged-list/paged-list';
import { PageHeader } from '../../widgets/page-header/page-header';

/** The document of a disclosure that is opened or shared */
interface DisclosureFile {
  title: string;
  /** Address of the document; "" for a disclosure without one */
  url: string;
}

/**
 * File names for a choice. Equal names also get the query of their address ("?id=2"), so that they differ.
 */
function namesOf(urls: string[]): string[] {
  const names = urls.map(fileNameOf);
  const isShared = new Set(names).size < names.length;
  return names.map((name, at) => (isShared ? name + decoded(new URL(urls[at]!).search) : name));
}

/** The company's regulatory disclosures, grouped by year */
@Component({
  selector: 'page-disclosures',
  imports: [PageHeader, GroupedList, IonContent],
  providers: [DisclosureService],
  templateUrl: './disclosures-page.html',
})
export class DisclosuresPage extends DocumentHost implements OnInit {
  protected readonly globals = inject(GlobalVars);
  private readonly service = inject(DisclosureService);

  protected readonly title = this.helper.getPhrase(
    this.globals.currentModule.replace('disclosures_', '').replace('_', ''),
    'Disclosures',
  );
  protected readonly language = getServiceLanguage(this.globals, this.globals.currentModule);
  private readonly pagesize = rowsPerScreen();

  protected readonly disclosures = new PagedList<DisclosureItem>({
    load: (shown) => this.service.getFollowing(shown, this.pagesize),
    place: (disclosure, year) => this.place(disclosure, year),
    idOf: ({ Title, PublishDate, Description, Links }) => [Title, PublishDate, Description, Links].join(),
    isLast: ({ length }) => length < this.pagesize,
  });
  private currentDisclosure?: DisclosureItem;
  private currentFile?: DisclosureFile;

  ngOnInit(): void {
    void this.disclosures.start();
  }

  /** The year is the caption. A disclosure without a readable date stays below the caption before it. */
  private place(disclosure: DisclosureItem, yearAbove: string): string {
    const { PublishDate } = disclosure;
    disclosure.DisplayDate = this.helper.dateText(PublishDate, this.helper.getDateFormatWithoutYear());
    return this.helper.dateText(PublishDate, 'yyyy') || yearAbove;
  }

  protected documentsOf = ({ Links }: DisclosureItem): string[] =>
    (Array.isArray(Links) ? Links : []).filter((link) => parseUrl(link));

  protected openContextMenu(tap: Event, disclosure: DisclosureItem): void {
    this.currentDisclosure = disclosure;
    if (this.globals.isIOS) return void this.openDisclosure();
    this.helper.openOptionsMenu<DisclosuresPage>(
      this,
      tap,
      [
        { label: this.helper.getPhrase('Open', 'Report'), event: 'openDisclosure' },
        { label: this.helper.getPhrase('Share', 'Report'), event: 'onShareAndroid' },
      ],
      'disclosure-popup',
    );
  }

  async openDisclosure(): Promise<void> {
    const webAddress = this.webAddress;
    if (webAddress) return this.helper.openExternalLink(webAddress);
    const file = await this.chooseFile();
    if (!file?.url) return;
    this.currentFile = file;
    const options = { title: file.title, showFooter: true };
    await this.helper.openDocument(this, documentAt(file.url, 'Disclosure'), options);
  }

  async onShareAndroid(): Promise<void> {
    const file = await this.chooseFile();
    if (!file) return;
    this.currentFile = file;
    const title = this.helper.getShareTitle(file.title);
    this.helper.showDynamicSharePopup<DisclosuresPage>(
      this,
      undefined,
      title,
      this.helper.getDocumentShareButtons(),
    );
  }

  /**
   * The document of the tapped disclosure. If there are several, the user chooses; undefined after "Cancel".
   */
  private async chooseFile(): Promise<DisclosureFile | undefined> {
    if (!this.currentDisclosure) return undefined;
    const { Title: title } = this.currentDisclosure;
    const urls = this.documentsOf(this.currentDisclosure).map((link) => new URL(link).href);
    if (this.webAddress) return { title, url: this.webAddress };
    if (urls.length < 2) return { title, url: urls[0] ?? '' };
    const index = await this.helper.choose(title, namesOf(urls));
    return index === undefined ? undefined : { title, url: urls[index]! };
  }

  /** One company publishes its disclosures on a web site. Their description contains the address. */
  private get webAddress(): string | undefined {
    const { Description = '' } = this.currentDisclosure ?? {};
    const isOnSite = companyWays(this.globals).disclosuresOnSite;
    if (!isOnSite || !this.currentDisclosure || this.documentsOf(this.currentDisclosure).length !== 1)
      return undefined;
    return /https?:\/\/[^\s"]+/.exec(Description)?.[0].replace(':443', '').replaceAll('&amp;', '&');
  }

  protected override get sharedDocument(): SharedDocument | undefined {
    if (!this.currentFile) return undefined;
    const { title, url } = this.currentFile;
    const document = url ? { link: url, text: this.globals.isIOS ? title : url } : title;
    return {
      text: title,
      textFor: { email: '' },
      address: url,
      mail: { lines: ['', document, ''], hasIcon: true },
    };
  }
}
