#pragma once
#include "dialogs/question.h"
#include <QCoroTask>

class OpenPage;

// True: the user gives up what has not been saved. A question about one page goes away with it.
QCoro::Task<bool> agreesToDiscard(OpenPage *page = nullptr);

// What would be lost or left unfinished if the session or the program ended now; empty: nothing.
QString wordsOfLoss();

// For the question before a logout or the exit: it also says what would be lost or left unfinished.
dialogs::Question warningOfLoss(dialogs::Question question);
