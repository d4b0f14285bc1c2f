#pragma once
#include "book.h"
#include "hand.h"

class OpenPage;

// Does the steps of a deed, each behind a pause in ms:
//
//     400 scan eggs                     also another code
//     120 type 3, 200 press F9
//     300 click Save                    or tap; "Save*" is what begins so
//     300 click One more of eggs on the bill
//     0 see Bill #*                     which means to wait for it
//     0 look                            and do what stands there
//     0 finish                          the same, and press F9 again until nothing is left to save
class Cashier {
public:
    Cashier(TestWindow *window, Book *book, int pace);

    void take(const QString &step);
    void awaitClosedBills(); // and settle what they ask
    QString sees() const;    // the bill that he writes, and the page in front

private:
    QQuickItem *find(const QString &what) const;
    QQuickItem *findOf(const QString &good, const QString &part, bool isOnBill) const;
    void see(const QString &what);
    void reach(const QString &what, bool byFinger);
    void look();
    void finish();
    bool doWhatIsAsked();
    bool answer(const OpenPage *sheet);    // false: nothing is to be done about it now
    int wanted(const QString &good) const; // on the bill that is open

    TestWindow *m_window;
    Book *m_book;
    Hand m_hand;
    int m_pace;       // of his typing
    QString m_number; // on the last box that he had in hand
};
