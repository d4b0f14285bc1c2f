#pragma once
#include "business/business_change.h"

// For a BusinessChange: tells the other devices of an action at the tables.
using Announcement = decltype(BusinessChange::announce);
Announcement announcing(const QString &action, const QJsonObject &details = {});

// How "mergetable" and "unmergetable" name their tables.
QJsonObject mergeDetails(const QList<int> &tableIds);
