#pragma once
#include "cart/draft/bill_draft.h"
#include <QCoroTask>

// Why a bill isn't saved yet.
struct SaveObstacle {
    enum Kind {
        News,      // it would bring a surprise: F9 is no answer
        Refusal,   // by the server
        Unreached, // nobody has the bill: once the server answers, it is saved by itself, but for a purchase
    };
    QString why;
    Kind kind = News;
    int soldOut = 0; // the product of a piece that another till has sold: it needs another one
};

// May come while the next customer is typed: nothing that is typed or scanned answers it. False: its user has
// the bill back, or has given it up for the next one. Then the draft is empty, and the strip at the window's
// foot names what it held.
QCoro::Task<bool> asksToSaveAgain(QPointer<BillDraft> draft, SaveObstacle obstacle);
