#pragma once

// Opens the editor of the next sale. False: this device may not sell.
bool beginSale();
