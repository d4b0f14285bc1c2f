#pragma once

class ListLoader;

// Reads a list anew when the live channel has been lost and is there again: what other tills told meanwhile
// never comes.
void catchUpWithMissedUpdates(ListLoader *list);
