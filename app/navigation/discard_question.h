#pragma once
#include <QCoroTask>
#include <QVariantMap>

class OpenPage;

// True: the user gives up what has not been saved. A question about one page goes away with it.
QCoro::Task<bool> agreesToDiscard(OpenPage *page = nullptr);

// What would be lost or left unfinished if the session or the program ended now; empty: nothing.
QString wordsOfLoss();

// For a ConfirmSheet before a logout or the exit: it also says what would be lost or left unfinished.
QVariantMap warningOfLoss(QVariantMap question);
