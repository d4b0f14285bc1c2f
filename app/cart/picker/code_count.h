#pragma once
#include "cart/draft/bill_draft.h"

// A number that is typed after a code, or after a click on a product, is how many came of it, as long as
// nothing else has been added, and its quantity is as the code has left it.
class CodeCount : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int count READ count NOTIFY changed) // 0: what is typed is a search
    Q_PROPERTY(bool isNumber READ isNumber)
    Q_PROPERTY(QString product READ product NOTIFY changed) // empty: it is still looked up
public:
    using QObject::QObject;

    Q_INVOKABLE void follow(BillDraft *draft);
    void followName(const QuantityPlace &place); // chosen by it, so a number that is typed next is a search
    Q_INVOKABLE void hear(const QString &typed);

    int count() const { return m_count; }
    QString product() const;
    bool isNumber() const;    // a quantity, were it typed right after a code
    Q_INVOKABLE bool enter(); // false: no number was typed
    // A fraction was, which nobody can sell: the quantity is not what was meant. True: the user has been
    // told.
    Q_INVOKABLE bool refuseFraction();
    Q_INVOKABLE bool refuseRest(); // also a number that was taken for a search, and has chosen no product
    Q_INVOKABLE void end();        // what has been typed is a search, also of what comes next

Q_SIGNALS:
    void changed();
    void entered(); // its text is no longer needed, and the bill has yet to change

private:
    struct Code {
        QuantityPlace place;
        qint64 quantity = 0;
        std::shared_ptr<int> comingCount; // null: it is on the bill
        bool isOver = false;              // a number that is typed now is a search
    };
    void take(const std::optional<Code> &code);
    bool refuse(const QString &why);
    bool isLatest() const;
    std::optional<DraftLine> line() const;
    int mostDigits() const;

    QPointer<BillDraft> m_draft;
    std::optional<Code> m_code;
    QString m_typed;
    QString m_search; // what was typed when it ended: no number until it changes
    int m_count = 0;
};
