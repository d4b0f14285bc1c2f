#pragma once

class OpenPage;
class QQuickItem;

// Sheets don't count.
const OpenPage *newestPage(); // null: the main screen's own root
bool isOnNewestPage(const QQuickItem *item);
