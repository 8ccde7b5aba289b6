/**
 * Text of a PDF file. The service generates these files on request, so that the repository needs none. Only
 * Latin letters work, since the files use fonts that every viewer has.
 */
export interface DocumentText {
  /** The line above the title: publisher and date */
  header: string;
  title: string;
  /** "# " begins the title of a chapter, "| " a row of a table: "| Revenue | 4,981 | 4,590" */
  paragraphs: string[];
  /** A JPEG across the top of the first page */
  picture?: Buffer;
}

const PAGE = { width: 595, height: 842, margin: 64 };
const WIDTH = PAGE.width - 2 * PAGE.margin;

interface Look {
  font: 'F1' | 'F2';
  size: number;
  color: string;
}

const HEADER: Look = { font: 'F1', size: 9, color: '0.36 0.42 0.44' };
const TITLE: Look = { font: 'F2', size: 18, color: '0.04 0.24 0.29' };
const CHAPTER: Look = { ...TITLE, size: 13 };
const TEXT: Look = { font: 'F1', size: 10.5, color: '0.09 0.15 0.16' };
const CELL: Look = { ...TEXT, size: 9.5 };
const TABLE_HEAD: Look = { ...TITLE, size: 9.5 };
/** Widths of the font's letters from " " to "~", in thousandths of the type size */
const WIDTHS =
  '278 278 355 556 556 889 667 191 333 333 389 584 278 333 278 278 556 556 556 556 556 556 556 556 556 556 278 278 584 584 584 556 1015 667 667 722 722 667 611 778 722 278 500 667 556 833 722 778 667 778 722 667 611 722 667 944 667 667 611 278 278 278 469 556 333 556 556 500 556 556 278 556 556 222 222 500 222 833 556 556 556 556 333 500 278 556 500 722 500 500 500 334 260 334 584'
    .split(' ')
    .map(Number);

function widthOf(text: string, size: number): number {
  let width = 0;
  for (const letter of text) width += WIDTHS[letter.charCodeAt(0) - 32] ?? 556;
  return (width * size) / 1000;
}

function wrap(text: string, size: number, width: number): string[] {
  const lines: string[] = [];
  let line = '';
  for (const word of text.split(/\s+/)) {
    const longer = line ? `${line} ${word}` : word;
    if (line && widthOf(longer, size) > width) {
      lines.push(line);
      line = word;
    } else line = longer;
  }
  return [...lines, line];
}

/** Typographic characters outside Latin-1, with their codes in the font's encoding */
const SIGNS: Record<string, string> = { '–': '\x96', '—': '\x97', '’': '\x92', '“': '\x93', '”': '\x94', '•': '\x95', '€': '\x80' }; // prettier-ignore

const escaped = (text: string): string =>
  text.replace(/[–—’“”•€]/g, (sign) => SIGNS[sign]!).replace(/[\\()]/g, (sign) => `\\${sign}`);

/** Width and height from the frame header of a JPEG */
function sizeOf(picture: Buffer): [width: number, height: number] {
  const frame = picture.indexOf(Buffer.from([0xff, 0xc0]));
  return [picture.readUInt16BE(frame + 7), picture.readUInt16BE(frame + 5)];
}

interface Column {
  left: number;
  width: number;
  /** Figures are aligned to the right */
  isFigure?: boolean;
}

const FIGURE_WIDTH = 80;

/** Columns of a table: two for a name and a text, more for a name and figures */
function columnsOf(count: number): Column[] {
  if (count < 3)
    return [
      { left: 0, width: 150 },
      { left: 160, width: WIDTH - 160 },
    ];
  const figures = Array.from({ length: count - 1 }, (_, index) => ({
    left: WIDTH - (count - 1 - index) * FIGURE_WIDTH + 8,
    width: FIGURE_WIDTH - 8,
    isFigure: true,
  }));
  return [{ left: 0, width: figures[0]!.left - 10 }, ...figures];
}

const isRow = (paragraph = ''): boolean => paragraph.startsWith('| ');

/** PDF drawing commands of each page */
function pagesOf({ header, title, paragraphs, picture }: DocumentText): string[] {
  const [width, height] = picture ? sizeOf(picture) : [PAGE.width, 16];
  const band = Math.round((PAGE.width * height) / width);
  const filling = picture ? '/Cover Do' : '0.04 0.24 0.29 rg 0 0 1 1 re f';
  let page = `q ${PAGE.width} 0 0 ${band} 0 ${PAGE.height - band} cm ${filling} Q\n`;
  const pages: string[] = [];
  let top = PAGE.height - PAGE.margin - band;
  const makeRoom = (needed = 0) => {
    if (top - needed >= PAGE.margin) return;
    pages.push(page);
    page = '';
    top = PAGE.height - PAGE.margin;
  };
  const draw = (line: string, { font, size, color }: Look, left = 0) => {
    page += `BT ${color} rg /${font} ${size} Tf ${PAGE.margin + left} ${top} Td (${escaped(line)}) Tj ET\n`;
  };
  const write = (text: string, look: Look, after: number) => {
    for (const line of wrap(text, look.size, WIDTH)) {
      makeRoom();
      draw(line, look);
      top -= look.size * 1.45;
    }
    top -= after;
  };
  const writeRow = (cells: string[], look: Look) => {
    const columns = columnsOf(cells.length);
    const lines = cells.map((cell, index) => wrap(cell, look.size, columns[index]!.width));
    const count = Math.max(...lines.map(({ length }) => length));
    makeRoom((count - 1) * look.size * 1.3);
    for (let at = 0; at < count; at++) {
      columns.forEach(({ left, width: room, isFigure }, index) => {
        const line = lines[index]?.[at] ?? '';
        draw(line, look, isFigure ? left + room - widthOf(line, look.size) : left);
      });
      top -= look.size * 1.3;
    }
    const rule = top + look.size * 1.3 - 6;
    page += `0.87 0.9 0.91 RG 0.6 w ${PAGE.margin} ${rule} m ${PAGE.margin + WIDTH} ${rule} l S\n`;
    top = rule - look.size - 4;
  };
  write(header, HEADER, 14);
  write(title, TITLE, 12);
  paragraphs.forEach((paragraph, index) => {
    if (paragraph.startsWith('# ')) {
      // A chapter's title never stands alone at the foot of a page
      top -= top < PAGE.margin + 80 ? top : 10;
      write(paragraph.slice(2), CHAPTER, 4);
    } else if (isRow(paragraph)) {
      const cells = paragraph.slice(2).split(' | ');
      const isHead = cells.length > 2 && !isRow(paragraphs[index - 1]);
      writeRow(cells, isHead ? TABLE_HEAD : CELL);
      if (!isRow(paragraphs[index + 1])) top -= 6;
    } else write(paragraph, TEXT, 8);
  });
  return [...pages, page];
}

function pictureObject(picture: Buffer): string {
  const [width, height] = sizeOf(picture);
  const form = `/Width ${width}/Height ${height}/ColorSpace/DeviceRGB/BitsPerComponent 8/Filter/DCTDecode`;
  return `<</Type/XObject/Subtype/Image${form}/Length ${picture.length}>>\nstream\n${picture.toString('latin1')}\nendstream`;
}

export function pdf(text: DocumentText): Buffer {
  const pages = pagesOf(text);
  const cover = text.picture && `/XObject<</Cover ${5 + 2 * pages.length} 0 R>>`;
  const font = (name: string) => `<</Type/Font/Subtype/Type1/BaseFont/${name}/Encoding/WinAnsiEncoding>>`;
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Count ${pages.length}/Kids[${pages.map((_, index) => `${5 + 2 * index} 0 R`).join(' ')}]>>`,
    font('Helvetica'),
    font('Helvetica-Bold'),
    ...pages.flatMap((drawn, index) => [
      `<</Type/Page/Parent 2 0 R/MediaBox[0 0 ${PAGE.width} ${PAGE.height}]/Contents ${6 + 2 * index} 0 R/Resources<</Font<</F1 3 0 R/F2 4 0 R>>${cover ?? ''}>>>>`,
      `<</Length ${drawn.length}>>\nstream\n${drawn}endstream`,
    ]),
    ...(text.picture ? [pictureObject(text.picture)] : []),
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const size = objects.length + 1;
  file += `xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}trailer\n<</Size ${size}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF\n`;
  return Buffer.from(file, 'latin1');
}
