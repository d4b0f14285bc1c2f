#pragma once
#include "book.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"

// A shop with its server and its till, open as the first line of a list says:
//
//     shop: width 400; delay 300
//
// width, height    of the window; else 1280 and 900
// delay, save      ms that the server takes for all that it is asked, and for a save
// cold             ms that the list of products still takes: the till has just been started
// asks             1: it asks who a walk-in customer is
// restaurant       1: it is one
// failing          so many of 100 calls about bills are refused, fail or get no answer
// dice             draws which
// pace             ms from key to key of the cashier; else 90
class Shop {
public:
    explicit Shop(const QString &terms);
    ~Shop();

    TestWindow *window() { return &*m_window; }
    int term(const QString &name, int otherwise = 0) const { return m_terms.value(name, otherwise); }
    // A step that is none of the cashier's: "0 news" from another till, or "0 no answer" to the next save.
    bool take(const QString &step);
    void calm();          // the server answers at once from now on
    QList<Basket> sold(); // since it is open

private:
    void fill();
    void setDelays(bool on);
    void setFailures();

    QHash<QString, int> m_terms;
    StandInServer m_server;
    std::optional<TestWindow> m_window;
    int m_newestBill = 0;
};
