import indices from '../../../widgets/icons/velt-indices.svg';
import watchlist from '../../../widgets/icons/velt-watchlist.svg';
import everywhere from './everywhere.svg';
import indicesCompared from './indices-compared.svg';
import symbol from './symbol.svg';
import watchlistFollowed from './watchlist-followed.svg';

/**
 * Pictures of the slides in the company's colours. The last two are the same for both lists, except for the
 * list's symbol.
 */
export const pictures = {
  watchlist: [watchlistFollowed, around(watchlist, everywhere), around(watchlist, symbol)],
  indices: [indicesCompared, around(indices, everywhere), around(indices, symbol)],
};

function around(icon: string, picture: string): string {
  return picture.replace('SYMBOL', icon);
}
