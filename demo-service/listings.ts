import { currentTime } from './clock';
import type { Market } from './instruments';

/** Further exchanges around the world, beside those in instruments.ts */
const riyadh: Market = { id: 12, name: 'Riyadh', clock: 180, open: 600, close: 900 };
export const muscat: Market = { id: 15, name: 'Muscat', clock: 240, open: 600, close: 840 };
const stockholm: Market = { id: 32, name: 'Stockholm', clock: 'Europe/Stockholm', open: 540, close: 1050 };
const copenhagen: Market = { id: 33, name: 'Copenhagen', clock: 'Europe/Copenhagen', open: 540, close: 1020 };
const frankfurt: Market = { id: 41, name: 'Frankfurt', clock: 'Europe/Berlin', open: 540, close: 1050 };
const newYork: Market = { id: 51, name: 'New York', clock: 'America/New_York', open: 570, close: 960 };
const tokyo: Market = { id: 61, name: 'Tokyo', clock: 540, open: 540, close: 900 };

export const otherMarkets = [riyadh, muscat, stockholm, copenhagen, frankfurt, newYork, tokyo];

/** Price on the first day, yearly growth and volatility */
export type PriceModel = [start: number, growth: number, volatility: number];
type Listing = [
  ticker: string,
  name: string,
  currency: string,
  model: PriceModel,
  volume: number,
  listed?: number,
];

const lastYear = Date.UTC(new Date(currentTime()).getUTCFullYear() - 1, 4, 5);

/** Instruments by market id. Indices aren't traded: their volume is 0. */
const LISTINGS: Record<number, Listing[]> = {
  24: [
    ['SHWP', 'Sahel Water and Power', 'AED', [2.4, 0.09, 0.22], 900_000],
    ['JBEL', 'Jabal Cement', 'AED', [4.8, -0.02, 0.26], 400_000],
    ['MRSN', 'Marsa Noor Ports', 'AED', [5.9, 0.08, 0.18], 1_300_000, lastYear],
  ],
  7: [
    ['TDWL', 'Tidewell Energy', 'GBP', [3.2, 0.02, 0.28], 2_100_000],
    ['HXLY', 'Hexley Grid', 'GBP', [8.6, 0.05, 0.17], 1_600_000],
    ['RIGL', 'Rigelshaw Shipping', 'GBP', [1.9, 0, 0], 12_000],
    ['UKU', 'London Utilities', 'GBP', [6420, 0.03, 0.13], 0],
  ],
  12: [
    ['QMRA', 'Qamra Solar', 'SAR', [22, 0.1, 0.3], 1_900_000],
    ['ZDZ', 'ZUDUZ', 'SAR', [41, 0.07, 0.24], 800_000],
    ['NJDW', 'Najd Water', 'SAR', [18.5, 0.04, 0.2], 600_000],
    ['RYU', 'Riyadh Utilities', 'SAR', [5210, 0.05, 0.15], 0],
  ],
  15: [
    ['SHRQ', 'Sharqiya Power', 'OMR', [0.182, 0.05, 0.18], 300_000],
    ['DHFR', 'Dhofar Wind', 'OMR', [0.094, 0.08, 0.26], 210_000],
  ],
  11: [
    ['VNDR', 'Vindrand', 'NOK', [64, 0.12, 0.34], 700_000],
    ['FJSN', 'Fjordstrøm', 'NOK', [142, 0.06, 0.22], 350_000],
    ['OSEN', 'Oslo Energy', 'NOK', [1130, 0.06, 0.2], 0],
  ],
  32: [
    ['VNDR', 'Vändrud', 'SEK', [88, 0.03, 0.25], 260_000],
    ['HLMV', 'Halmvik', 'SEK', [203, 0.07, 0.21], 500_000],
    ['NORD', 'Nordic Renewables', 'SEK', [940, 0.09, 0.22], 0],
  ],
  33: [
    ['MLBY', 'Mølleby Vind', 'DKK', [310, 0.11, 0.24], 420_000],
    ['BLGE', 'Bølgekraft', 'DKK', [76, -0.04, 0.38], 190_000],
  ],
  41: [
    ['RHNS', 'Rheinsolar', 'EUR', [27, 0.04, 0.3], 640_000],
    ['ELBW', 'Elbwind', 'EUR', [13.4, 0.06, 0.27], 830_000],
    ['EUSO', 'Europe Solar 20', 'EUR', [2240, 0.05, 0.21], 0],
  ],
  51: [
    ['SNRG', 'Sonoran Grid', 'USD', [54, 0.09, 0.23], 3_100_000],
    ['PRWD', 'Prairiewind Power', 'USD', [31, 0.07, 0.26], 2_700_000],
    ['WCE', 'World Clean Energy', 'USD', [1180, 0.07, 0.2], 0],
    ['WUT', 'World Utilities', 'USD', [3105, 0.05, 0.14], 0],
  ],
  61: [
    ['MZHP', 'Mizuhara Power', 'JPY', [1640, 0.04, 0.2], 1_200_000],
    ['HKSN', 'Hokusen Wind', 'JPY', [872, 0.09, 0.28], 950_000],
    ['TKEN', 'Tokyo Energy', 'JPY', [18_300, 0.05, 0.16], 0],
  ],
};

/** Devices store the ids, which depend on the position in a list above: add new instruments at its end */
export const listings = Object.entries(LISTINGS).flatMap(([market, listed]) =>
  listed.map((listing, index) => ({ id: 700_000 + Number(market) * 100 + index, market, listing })),
);
