#pragma once

bool maySell(); // this device, in this shop

// Opens the editor of the next sale. False: it may not.
bool beginSale();
