import { cleanHtml, escapeHtml } from './clean-html';

it('keeps how a text looks and drops what it could do', () => {
  const table = '<table style="width:50%" class="figures" id="t1"><tbody><tr><td>1</td></tr></tbody></table>';
  expect(cleanHtml(table)).toBe(table);
  const link = '<a href="https://company.example/" class="x" apptarget="@_item">more</a>';
  expect(cleanHtml(link)).toBe(link);
  expect(cleanHtml('<style>p{color:red}</style><p>x</p>')).toBe('<style>p{color:red}</style><p>x</p>');
  expect(cleanHtml('<img src="https://x.example/a.png" onerror="alert(1)">')).toBe(
    '<img src="https://x.example/a.png">',
  );
  expect(cleanHtml('<script>alert(1)</script><a href="javascript:alert(1)">a</a>')).toBe('<a>a</a>');
  expect(cleanHtml('<form action="/x"><input name="a">b</form><iframe src="/"></iframe>')).toBe('b');
});

it('writes any value into markup as plain text', () => {
  expect(escapeHtml('<b>"R&D"</b>')).toBe('&#60;b&#62;&#34;R&#38;D&#34;&#60;/b&#62;');
  expect(escapeHtml(undefined)).toBe('');
});
