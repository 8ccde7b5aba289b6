// Reads the files, away from the thread that draws the screen
import 'pdfjs-dist/legacy/build/pdf.worker.mjs';
