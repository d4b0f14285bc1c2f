#pragma once

// Decides how Qt Quick draws in this process, before its first window is made. Who sets Qt's own environment
// variables has the last word.
void chooseRenderer();
