#pragma once

class QQuickItem;

bool takesText(const QQuickItem *item);
QQuickItem *focusedTextField(); // null: the keyboard is elsewhere
