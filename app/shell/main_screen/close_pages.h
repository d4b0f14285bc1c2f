#pragma once
#include <functional>

class OpenPage;

// Closes those open pages and sheets that are meant, and no others: even those over a closed root stay.
void closePages(const std::function<bool(const OpenPage *page)> &isMeant);
