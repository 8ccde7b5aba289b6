import { cleanHtml } from './clean-html';

const cleaned = (html: string): string => {
  const box = document.createElement('div');
  box.append(cleanHtml(html));
  return box.innerHTML;
};

it('keeps how a text looks and drops what it could do', () => {
  const table =
    '<table style="width:50%" class="figures" id="t1" data-place="t1"><tbody><tr><td>1</td></tr></tbody></table>';
  expect(cleaned(table)).toBe(table);
  const link = '<a href="https://company.example/" class="x" apptarget="@_item">more</a>';
  expect(cleaned(link)).toBe(link);
  expect(cleaned('<img src="https://x.example/a.png" onerror="alert(1)">')).toBe(
    '<img src="https://x.example/a.png">',
  );
  expect(cleaned('<script>alert(1)</script><a href="javascript:alert(1)">a</a>')).toBe('<a>a</a>');
  expect(cleaned('<audio src="a.mp3" autoplay="" controls=""></audio>')).toBe(
    '<audio src="a.mp3" controls=""></audio>',
  );
  expect(cleaned('<form action="/x"><input name="a">b</form><iframe src="/"></iframe>')).toBe('b');
});

it('keeps style sheets, also as office programs write them', () => {
  expect(cleaned('<style>p{color:red}</style><p>x</p>')).toBe('<style>p{color:red}</style><p>x</p>');
  expect(cleaned('<style><!-- p{color:red} --></style>')).toBe('<style> p{color:red} </style>');
});

it('keeps places that are called like a part of the document', () => {
  expect(cleaned('<h2 id="location">Where</h2><a name="links"></a>')).toBe(
    '<h2 data-place="location">Where</h2><a data-place="links"></a>',
  );
});
