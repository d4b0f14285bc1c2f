#pragma once
#include "cart/draft/bill_draft.h"

// A text that goes with a draft, such as its note. It takes no change during the save.
class DraftText : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The editor's state makes it.")
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY changed)
public:
    explicit DraftText(BillDraft *draft);

    QString text() const { return m_text; }
    void setText(const QString &text);

Q_SIGNALS:
    void changed();

private:
    BillDraft *const m_draft;
    QString m_text;
};
