#pragma once
#include "cart/draft/bill_draft.h"
#include <QTimer>

// The date of a draft: the day of its save, unless another one was picked.
class BillDate : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The editor's state makes it.")
    Q_PROPERTY(QString text READ text NOTIFY changed)
    Q_PROPERTY(bool isPicked READ isPicked NOTIFY changed)
public:
    explicit BillDate(BillDraft *draft, const QString &format = QStringLiteral("dd/MM/yyyy"));

    QDate picked() const { return m_picked; } // invalid: none
    void setPicked(QDate date);
    QString text() const;
    bool isPicked() const { return m_picked.isValid(); }

    Q_INVOKABLE void pick() { ask(); }

Q_SIGNALS:
    void changed();

private:
    QDate shown() const { return m_picked.isValid() ? m_picked : QDate::currentDate(); }
    QCoro::Task<void> ask();

    BillDraft *const m_draft;
    const QString m_format;
    QDate m_picked;
    QTimer m_minute; // an editor may stay open overnight
};
