import type { Figures } from '../figures';
import { millions } from './wording';

const electricity = ({ electricity: supplied = 0 }: Figures): string => supplied.toLocaleString('en');

/** What a report tells after its first page; other documents take some of it. Titles begin with "# ". */
export const chapters = (company: string, now: Figures, before: Figures) => ({
  strategy: [
    '# Business and strategy',
    `${company} builds and runs plants for electricity and drinking water. It sells what they make under contracts of twenty to twenty-five years, most of them with public utilities. The price has a fixed part, which is paid as long as a plant is available, and a variable part for what it supplies.`,
    'Three aims guide the company until 2030: to double the capacity from sun and wind, to store a quarter of the solar power for the evening, and to make drinking water without burning gas. Each project has to earn its cost of capital on its own, without help from rising prices.',
    'Projects are developed by teams on the spot and decided by one committee. Of ten sites that are measured, two are built. What the others have taught is written down and used at the next one.',
  ],
  results: [
    '# Results of operations',
    `Revenue was ${millions(now.revenue, now.currency)}, after ${millions(before.revenue, now.currency)} in the same period of the year before. Higher demand brought two thirds of the difference, prices that follow inflation the rest. Net profit came to ${millions(now.profit, now.currency)}, after ${millions(before.profit, now.currency)}.`,
    'Operating costs grew more slowly than revenue. Maintenance is planned for the cool months, when demand is low, and most spare parts are kept in one store for all plants. Staff costs rose with the number of employees.',
    'Interest is fixed for nine tenths of the project loans. A change of one percentage point in market rates would therefore move the yearly result by less than one per cent.',
  ],
  plants: [
    '# Plants and availability',
    `In this period the plants supplied ${electricity(now)} gigawatt-hours, after ${electricity(before)} in the same period of the year before. They were ready to produce in more than 97 per cent of all hours.`,
    'Solar modules lose up to a fifth of their yield after a sandstorm. Cleaning robots work at night and without water; a field of a hundred megawatts is clear again after four nights. Wind turbines are inspected by drones twice a year, and their gear oil is analysed every month.',
    'The desalination plants work by reverse osmosis. Pumps that recover the pressure of the brine have brought their use of electricity below three kilowatt-hours for a cubic metre of drinking water.',
  ],
  finances: [
    '# Financial position',
    'Each large plant belongs to a company of its own, which has taken out its loan. Lenders can turn to that plant only, not to the group. Loans are repaid out of the contract’s income and end at least two years before the contract does.',
    'Cash and committed credit lines cover all payments of the next eighteen months, including those for plants under construction. The company met all conditions of its loans throughout the period.',
  ],
  risks: [
    '# Risks',
    'The main risks are delays in construction, damage by weather, and customers that pay late. Builders carry the cost of delays up to a fifth of the contract’s value. Plants are insured against damage and against the income lost by it. Nine tenths of revenue come from customers with an investment-grade rating.',
    'Suppliers of modules and turbines are spread over four countries. For parts with long delivery times the company keeps a reserve for one year.',
    'Attacks on control systems are rehearsed twice a year. The networks of the plants are separate from those of the offices, and every plant can be run by hand.',
  ],
  people: [
    '# People and safety',
    'Everyone on a site, whoever employs them, may stop work that looks unsafe. Between June and September no one works outside from noon to three in the afternoon.',
    'The training centre takes 60 apprentices a year. Four out of five stay with the company after their examination.',
  ],
  outlook: [
    '# Outlook',
    'The company expects revenue to grow by a high single-digit percentage in the coming twelve months. Investments will stay at the level of this year. The dividend policy does not change: half of the net profit goes to the shareholders, in two payments a year.',
  ],
  notes: [
    '# Notes',
    'Figures follow the International Financial Reporting Standards and are rounded to the million, so that sums may differ slightly. Statements about the future rest on what was known on the day of publication; actual results may differ from them.',
  ],
});
