#pragma once
#include "business/business_change.h"

// When it is done, the guest is on the floor, and the outcome's data is his record. Without a label the
// server gives him the next free one.
QCoro::Task<ChangeOutcome> RestroAddGuest(int tableId, int seats, const QString &guestLabel = {});
QCoro::Task<ChangeOutcome> RestroDeleteGuest(int guestId, int sessionId);
QCoro::Task<ChangeOutcome> RestroTableMerge(int currentTableId, const QList<int> &tableIds);
QCoro::Task<ChangeOutcome> RestroTableUnmerge(const QList<int> &tableIds); // those to split off
