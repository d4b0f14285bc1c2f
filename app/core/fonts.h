#pragma once

// Makes the shipped typefaces known: Manrope (which every text has by default), Inter, Roboto, Courier Prime
// and Material Icons. All of them together take a few milliseconds.
void loadFonts();
