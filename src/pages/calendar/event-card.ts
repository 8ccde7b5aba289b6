import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { markupToText } from '../../common/markup-to-text';
import { Helper } from '../../helper/helper';
import { eventLanguage, type CalendarAttachment, type CalendarEvent } from '../../services/calendar-service';
import { Icon } from '../../widgets/icons/icon';
import {
  veltCalendarAdd,
  veltCalendarRemove,
  veltExpand,
  veltPlace,
  veltShare,
} from '../../widgets/icons/icons';
import { companyWords } from './company-words';

/** Card of an event. It expands to show description, link and attachments. */
@Component({
  selector: 'app-event-card',
  imports: [Icon],
  templateUrl: './event-card.html',
  styleUrl: './event-card.scss',
  // The calendar may have hundreds of cards, and they must scroll smoothly
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EventCard {
  protected readonly helper = inject(Helper);
  private readonly globals = inject(GlobalVars);
  protected readonly words = companyWords(this.globals);
  protected readonly language = eventLanguage(this.globals);
  protected readonly icons = { veltCalendarAdd, veltCalendarRemove, veltExpand, veltPlace, veltShare };
  readonly event = input.required<CalendarEvent>();
  /** The event's date as text. It changes with the phone's time zone, while the event stays the same object. */
  readonly date = input<string>();
  /** True when the phone's calendar has the event */
  readonly isDownloaded = input.required<boolean>();
  readonly download = output();
  readonly openFile = output<CalendarAttachment>();

  protected readonly isShowing = signal(false);
  /** Details are rendered when the card is first expanded */
  protected readonly wasShown = signal(false);
  protected readonly files = computed(() => this.event().EventAttachments ?? []);
  protected readonly hasLink = computed(() => !!this.event().LinkDescription && !!this.event().LinkUrl);
  protected readonly hasExtraInfo = computed(
    () => this.files().length > 0 || this.hasLink() || !!this.event().Text,
  );
  protected readonly description = computed(() => markupToText(this.event().Text ?? ''));

  protected typeOf = ({ Location }: CalendarAttachment): string =>
    Location.slice(Location.lastIndexOf('.') + 1).toUpperCase();

  protected onCollapse(): void {
    this.wasShown.set(true);
    this.isShowing.update((isShowing) => !isShowing);
  }
}
