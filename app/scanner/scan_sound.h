#pragma once

void initBeep();      // else the first scan waits for the sound to be loaded
void playScanSound(); // a code has been taken
