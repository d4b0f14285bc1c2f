#pragma once
#include "media/media_item.h"
#include <QCoroTask>
#include <QUrl>

// Fetches a picture or video into a new file that lasts for this run. Empty: it did not come.
QCoro::Task<QString> downloadUrlToTemp(QUrl address, MediaKind kind);
