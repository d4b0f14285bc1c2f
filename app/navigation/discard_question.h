#pragma once
#include <QCoroTask>

class OpenPage;

// True: the user gives up what has not been saved. A question about one page goes away with it.
QCoro::Task<bool> agreesToDiscard(OpenPage *page = nullptr);
