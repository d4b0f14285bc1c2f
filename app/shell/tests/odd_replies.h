#pragma once
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <functional>

// A call of the server's contract, the page where a user makes it, and what makes it there; F5, if nothing
// does.
struct OddCall {
    const char *name;
    std::function<void()> open = [] {};
    std::function<void()> ask = {};
};

// Has the server answer each call in an odd way, with its page open. The program may not crash, wait for
// ever, cut texts off or show a figure that nobody told it, and the next sound answer makes all good again.
//
//     void initTestCase() { arrive(); }
//     void anOddReplyDoesNoHarm_data() { tell({{"J GET pos/tablelist", page("RestroTable")}}); }
//     void anOddReplyDoesNoHarm() { tryOut(); }
//     void cleanup() { closeAll(); }
//
// What is odd is drawn by chance, but the same each time. QUORVAN_ODD_SEEDS=100-120 draws other things.
class OddReplies : public QObject {
protected:
    // Each section of the contract belongs to one of these, and each of its calls needs a row.
    enum Side { Account, Shop, Bills, Restaurant };

    explicit OddReplies(Side side) : m_side(side) {}

    StandInServer m_server;
    std::optional<TestWindow> m_window;

    void arrive();

    static QList<int> seeds();
    void tell(const QList<OddCall> &calls);
    void tryOut();

    static std::function<void()> page(const QString &name, const QVariantMap &properties = {});
    static std::function<void()> sheet(const QString &name, const QVariantMap &properties = {});
    void closeAll();
    void reopen(const std::function<void()> &open);
    static void letTimePass(); // for what waits until a user has typed to the end
    [[nodiscard]] bool comesToRest();

private:
    QMap<double, QString> shownFigures() const; // each with the text that it is in

    const Side m_side;
    const QuickMotion m_quick;
};
