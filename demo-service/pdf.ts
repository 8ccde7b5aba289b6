/**
 * Small real documents, made from text when they are asked for, so that none has to be kept with the code.
 * Latin letters only: the fonts are those that every viewer has.
 */
export interface DocumentText {
  /** Above the title: who publishes, and when */
  header: string;
  title: string;
  /** "# " begins the title of a chapter */
  paragraphs: string[];
  /** A JPEG across the top of the first page */
  picture?: Buffer;
}

const PAGE = { width: 595, height: 842, margin: 64 };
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

function wrap(text: string, size: number): string[] {
  const lines: string[] = [];
  let line = '';
  for (const word of text.split(/\s+/)) {
    const longer = line ? `${line} ${word}` : word;
    if (line && widthOf(longer, size) > PAGE.width - 2 * PAGE.margin) {
      lines.push(line);
      line = word;
    } else line = longer;
  }
  return [...lines, line];
}

/** Typographic signs outside Latin-1 as the font's encoding has them */
const SIGNS: Record<string, string> = { '–': '\x96', '—': '\x97', '’': '\x92', '“': '\x93', '”': '\x94', '•': '\x95', '€': '\x80' }; // prettier-ignore

const escaped = (text: string): string =>
  text.replace(/[–—’“”•€]/g, (sign) => SIGNS[sign]!).replace(/[\\()]/g, (sign) => `\\${sign}`);

/** Width and height as the frame header of a JPEG has them */
function sizeOf(picture: Buffer): [width: number, height: number] {
  const frame = picture.indexOf(Buffer.from([0xff, 0xc0]));
  return [picture.readUInt16BE(frame + 7), picture.readUInt16BE(frame + 5)];
}

/** What is drawn on each page, from the top down */
function pagesOf({ header, title, paragraphs, picture }: DocumentText): string[] {
  const [width, height] = picture ? sizeOf(picture) : [PAGE.width, 16];
  const band = Math.round((PAGE.width * height) / width);
  const filling = picture ? '/Cover Do' : '0.04 0.24 0.29 rg 0 0 1 1 re f';
  let page = `q ${PAGE.width} 0 0 ${band} 0 ${PAGE.height - band} cm ${filling} Q\n`;
  const pages: string[] = [];
  let top = PAGE.height - PAGE.margin - band;
  const write = (text: string, font: 'F1' | 'F2', size: number, color: string, after: number) => {
    for (const line of wrap(text, size)) {
      if (top < PAGE.margin) {
        pages.push(page);
        page = '';
        top = PAGE.height - PAGE.margin;
      }
      page += `BT ${color} rg /${font} ${size} Tf ${PAGE.margin} ${top} Td (${escaped(line)}) Tj ET\n`;
      top -= size * 1.45;
    }
    top -= after;
  };
  write(header, 'F1', 9, '0.36 0.42 0.44', 14);
  write(title, 'F2', 18, '0.04 0.24 0.29', 12);
  for (const paragraph of paragraphs) {
    if (paragraph.startsWith('# ')) {
      // Never alone at the foot of a page
      top -= top < PAGE.margin + 80 ? top : 10;
      write(paragraph.slice(2), 'F2', 13, '0.04 0.24 0.29', 4);
    } else write(paragraph, 'F1', 10.5, '0.09 0.15 0.16', 8);
  }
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
