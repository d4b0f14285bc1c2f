#pragma once

// Registers the pages of all features that this program links and calls their setUp(), lower ones first.
void setUpFeatures();
