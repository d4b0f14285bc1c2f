#pragma once

void playScanSound(); // a code has been taken
