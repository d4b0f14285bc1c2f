#pragma once

// Registers the pages of all features that this program links and has them set up, lower ones first.
void setUpFeatures();
