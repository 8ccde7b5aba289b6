import { Component, ElementRef, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { isDisabledOffline } from '../../common/modules';
import { ModuleKeys } from '../../providers/module-keys';

/** The offline message below a page's header. It can also cover a page that needs a connection. */
@Component({
  selector: 'app-offline-note',
  template: `
    @if (!globals.isOnline) {
      <div class="offline-mess" role="status" lang="en">No internet connection</div>
      @if (isCovered) {
        <div class="offline-backdrop"></div>
      }
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    .offline-mess {
      padding: var(--space-2) var(--space-4);
      background: rgb(60 70 74 / 92%);
      color: #fff;
      font-size: var(--text-sm);
      text-align: center;
    }

    /* Covers everything below the header, whose buttons stay usable */
    .offline-backdrop {
      position: absolute;
      inset: 100% 0 auto;
      height: 100vh;
      background: rgb(90 100 104 / 45%);
    }
  `,
})
export class OfflineNote {
  protected readonly globals = inject(GlobalVars);
  private readonly moduleKeys = inject(ModuleKeys);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected get isCovered(): boolean {
    return isDisabledOffline(this.globals, this.moduleKeys.of(this.host));
  }
}
