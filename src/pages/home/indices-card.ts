import { Component, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { HomeIndices, type IndexRow } from './base/home-indices';

/** Table of market indices */
@Component({
  selector: 'app-indices-card',
  templateUrl: './indices-card.html',
  styleUrl: './indices-card.scss',
})
export class IndicesCard {
  protected readonly helper = inject(Helper);
  protected readonly indices = inject(HomeIndices);
  private readonly globals = inject(GlobalVars);
  /** Small tablets use the phone layout */
  protected readonly isTablet = this.globals.isTablet && Math.min(innerWidth, innerHeight) >= 610;

  /** The figures of a row with their labels, for tablets */
  protected figures({ Last, Change, ChangePercentage, Close }: IndexRow) {
    const { helper } = this;
    const tone = helper.toneOf(ChangePercentage, 'color');
    return [
      { label: helper.getPhrase('Last'), text: helper.formatChange(Last), tone: '' },
      { label: '(+/-)', text: helper.formatChange(Change), tone },
      { label: '%', text: helper.formatChange(ChangePercentage), tone },
      { label: helper.getPhrase('PreviousClose'), text: helper.formatChange(Close), tone: '' },
    ];
  }
}
