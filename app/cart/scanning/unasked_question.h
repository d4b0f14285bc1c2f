#pragma once

// The question on top, if it has come by itself, perhaps before somebody who works blind. One of its buttons
// has the keyboard, and its ring, only once he has looked.
namespace UnaskedQuestion {
bool isOpen();
bool isRead();
void show();  // what the next key does
void leave(); // its user goes on with goods
} // namespace UnaskedQuestion
