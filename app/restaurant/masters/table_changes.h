#pragma once
#include "business/business_change.h"

struct TableInput {
    int id = 0; // 0: a new one
    QString tableName;
    QString tableCode; // may be empty
    int capacity = 0;
};

QCoro::Task<ChangeOutcome> RestroTableCreate(const TableInput &table); // or changes the one with that id
QCoro::Task<ChangeOutcome> RestroDeleteTable(int tableId);
