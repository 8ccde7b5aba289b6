import type { BrowserLook, InAppBrowserEvents } from '../device';

/**
 * The in-app browser for desktop browsers: a frame above the application. It can only report addresses of the
 * application's own origin, where the demo data service runs too.
 */
export class FrameBrowser {
  private window?: HTMLElement;
  private events?: InAppBrowserEvents;
  private arrived?: () => void;

  open(address: string, { title, color }: BrowserLook, events: InAppBrowserEvents): Promise<void> {
    this.close();
    this.events = events;
    const opened = new Promise<void>((resolve) => (this.arrived = resolve));
    const frame = Object.assign(document.createElement('iframe'), { src: address, title });
    frame.style.cssText = 'flex: 1; border: 0; background: #fff';
    frame.addEventListener('load', () => {
      if (this.window) this.window.style.visibility = 'visible';
      events.pageStarted(addressOf(frame));
      events.pageLoaded();
      this.arrived?.();
    });

    const back = Object.assign(document.createElement('button'), { textContent: '✕', ariaLabel: 'Close' });
    back.style.cssText = 'width: 44px; height: 44px; background: none; color: #fff; font-size: 18px';
    back.addEventListener('click', () => this.close());
    const bar = document.createElement('header');
    bar.style.cssText = `display: flex; align-items: center; padding: 4px; background: ${color}; color: #fff`;
    bar.append(back, Object.assign(document.createElement('strong'), { textContent: title }));

    this.window = document.createElement('section');
    this.window.style.cssText =
      'position: fixed; inset: 0; z-index: 30000; display: flex; flex-direction: column; visibility: hidden';
    this.window.append(bar, frame);
    document.body.append(this.window);
    return opened;
  }

  close(): void {
    if (!this.window) return;
    this.window.remove();
    this.window = undefined;
    this.arrived?.();
    this.events?.closed();
  }
}

/** The address of the page in the frame; "" for a page of another origin, which browsers hide */
function addressOf(frame: HTMLIFrameElement): string {
  try {
    return frame.contentWindow?.location.href ?? '';
  } catch {
    return '';
  }
}
