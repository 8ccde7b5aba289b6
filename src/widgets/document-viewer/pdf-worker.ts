// Parses PDF files in a web worker, so that the screen stays responsive
import 'pdfjs-dist/legacy/build/pdf.worker.mjs';
