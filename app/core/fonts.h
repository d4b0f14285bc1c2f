#pragma once

// Makes the shipped typefaces known: Manrope (which every text has by default), Inter, Roboto, Courier Prime
// and the Material icons. All of them together take a few milliseconds.
void loadFonts();
