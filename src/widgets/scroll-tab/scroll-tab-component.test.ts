import { TestBed } from '@angular/core/testing';
import { GlobalVars } from '../../common/global-vars';
import { ScrollTabComponent } from './scroll-tab-component';

// The test environment has no layout
vi.stubGlobal(
  'ResizeObserver',
  class {
    observe = vi.fn();
    disconnect = vi.fn();
  },
);

function strip(inputs: Record<string, unknown>) {
  const globals = TestBed.inject(GlobalVars);
  globals.configData = {};
  globals.phrasesData = { Report: { Loading: 'One moment' } };
  const fixture = TestBed.createComponent(ScrollTabComponent);
  for (const [name, value] of Object.entries({ currentId: 0, ...inputs }))
    fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  return [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
}

const share = (instrumentid: number, name: string) => ({ instrumentid, name: { 'en-gb': name } });

it('shows a tab for each of several entries and marks the current one, whether its id is text or number', () => {
  expect(strip({ data: [share(5, 'Abu Dhabi')] })).toEqual([]);
  const tabs = strip({ data: [share(4, 'London'), share(5, 'Abu Dhabi')], currentId: '5' });
  expect(tabs.map((tab) => tab.textContent.trim())).toEqual(['London', 'Abu Dhabi']);
  expect(tabs.map((tab) => tab.classList.contains('btn-active'))).toEqual([false, true]);
});

it('takes captions from phrases that the configuration names, and other texts as they are', () => {
  const data = ['Report/Loading', '/Report/Loading', 'News'].map((phraseid) => ({ phraseid }));
  const tabs = strip({ data, nameField: 'phraseid', idField: 'phraseid' });
  expect(tabs.map((tab) => tab.textContent.trim())).toEqual(['One moment', '/Report/Loading', 'News']);
});
