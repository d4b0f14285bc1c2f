#pragma once

struct PosEntry;

// Once: in a wide window the entry stays in sight beside its page, and may be pressed again. Then the page
// gets the keyboard.
void openAsPage(const PosEntry &entry);
