import { Component, inject } from '@angular/core';
import { GlobalVars } from '../../common/global-vars';
import { Helper } from '../../helper/helper';
import { HomeIndices } from './base/home-indices';

/** The market indices that the company is measured by */
@Component({
  selector: 'app-indices-card',
  templateUrl: './indices-card.html',
  styleUrl: './indices-card.scss',
})
export class IndicesCard {
  protected readonly helper = inject(Helper);
  protected readonly indices = inject(HomeIndices);
  private readonly globals = inject(GlobalVars);
  /** A narrow tablet shows what a phone does */
  protected readonly isTablet = this.globals.isTablet && Math.min(innerWidth, innerHeight) >= 610;
}
