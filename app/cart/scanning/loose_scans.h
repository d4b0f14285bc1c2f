#pragma once

class QString;

// A code that no page takes begins the next sale, but only where nothing else is being done.
bool mayScanNextSale();
void scanNextSale(const QString &code);
