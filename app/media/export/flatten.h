#pragma once
#include "media/editor/edits.h"
#include <QFuture>

// The picture with its edits drawn in, at most 1600 pixels wide, in a new file that lasts for this run: a
// JPEG, or a PNG where FFmpeg fails. Empty: there are no edits, or they could not be drawn in.
QFuture<QString> flattenEntry(const QString &file, const Edits &edits);

// For pictures that went out bare: what was drawn may have covered something private.
void warnOfLostEdits(const QStringList &files);
