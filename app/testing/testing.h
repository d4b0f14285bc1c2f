#pragma once
#include <QCoroTask>
#include <QDeadlineTimer>
#include <QTest>
#include <functional>

// A test file holds one class of test functions and ends with
//
//     QUORVAN_TEST(TotalsTest)
//     #include "tst_totals.moc"
//
// It runs without a display, with a data folder of its own that is empty at the start.
int registerTest(const char *file, std::function<QObject *()> make);

#define QUORVAN_TEST(Class)                                                                                  \
    static const int registered = registerTest(__FILE__, [] { return static_cast<QObject *>(new Class); });

// Runs the event loop until an awaitable operation has ended, and gives its result.
template <typename Awaitable>
auto await(Awaitable &&awaitable)
{
    return QCoro::waitFor(std::forward<Awaitable>(awaitable));
}
