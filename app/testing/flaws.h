#pragma once
#include <QColor>
#include <QStringList>

class QQuickWindow;

double contrast(const QColor &one, const QColor &other); // 1 for the same, 21 for black on white

// What a person would object to in the texts that a window shows: cut off, shortened though they are ours or
// sums, over one another, hardly readable on their ground, or still English, unless they are the server's
// names, such as "Cash". Empty: nothing.
QStringList flaws(QQuickWindow &window, const QStringList &serversNames = {});

// The texts with their places, which are the same again once nothing moves that can be read.
QStringList shownTexts(QQuickWindow &window);

// Those of which no scrolling shows the rest.
QStringList cutOffTexts(QQuickWindow &window);
