#pragma once

class QQuickItem;

QQuickItem *focusedTextField(); // null: the keyboard is elsewhere
