#pragma once
#include "business/business_part.h"
#include "cart/pieces/bill_editor.h"
#include "core/pages/open_page.h"
#include "core/provider.h"

class ClosedBill;
class ClosedBills;
inline constexpr Provider<ClosedBills> closedBills;

// The bills that F9 has closed and that aren't saved yet, the oldest first. They go to the server one after
// the other: none overtakes another, and while nobody answers only the first one knocks. What they lack
// stands in the strip at the window's foot.
class ClosedBills : public QObject, public BusinessPart {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(ClosedBills, closedBills)

    // Each workplace says in its setup.cpp how the state of its page is made.
    static void setEditor(const QString &page, std::function<BillEditor *()> make);
    // For such a page: one that was closed and is to be changed, or a new one.
    Q_INVOKABLE BillEditor *editorOn(OpenPage *page, const QString &name, BillEditor *changed);

    ClosedBill *close(BillEditor *editor, const BillTerms &terms);
    QCoro::Task<void> goOn(); // one of them may be sent by now
    void tryNow();            // its user doesn't wait for the next try
    void leave(ClosedBill *bill);

    bool isAway() const { return m_isAway; } // the server hasn't answered the last time
    // What is being written and was begun behind that one. A half-written sale may lie beneath a purchase.
    bool isNextBegun(BillEditor *closed) const;
    QString nextAmounts(BillEditor *closed) const; // "₹14.00"
    void follow();                                 // what they lack, in the strip

    void clear() override;
    bool holdsUnsavedInput() const override { return !m_bills.isEmpty(); }
    QString names() const; // with their goods, for a user who leaves them

Q_SIGNALS:
    void changed();

private:
    ClosedBills();
    void setAway(bool isAway);
    QList<BillEditor *> begunBehind(BillEditor *closed) const;

    QList<ClosedBill *> m_bills;
    QList<QPointer<BillEditor>> m_editors; // in the order in which they were begun
    Answer m_pause;
    int m_run = 0; // of goOn(); each business has its own
    bool m_isSending = false;
    bool m_isAway = false;
};
