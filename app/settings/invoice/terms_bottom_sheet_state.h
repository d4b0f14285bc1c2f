#pragma once
#include "core/lists/row_list.h"
#include <QtQml/qqmlregistration.h>

struct TermRow {
    Q_GADGET
    Q_PROPERTY(int rowId MEMBER rowId CONSTANT)
    Q_PROPERTY(QString term MEMBER term CONSTANT)
public:
    int rowId = 0;
    QString term;

    bool operator==(const TermRow &) const = default;
};

// The terms while they are typed. There is always a row to type in.
class TermsBottomSheetState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowListModel *rows READ rows CONSTANT)
    Q_PROPERTY(bool canAddMore READ canAddMore NOTIFY changed)
public:
    using QObject::QObject;

    RowListModel *rows() { return &m_rows; }
    bool canAddMore() const;

    Q_INVOKABLE void open(const QStringList &terms);
    Q_INVOKABLE void addField();
    Q_INVOKABLE void setField(int rowId, const QString &term);
    Q_INVOKABLE void removeField(int rowId);
    Q_INVOKABLE void save(); // closes the sheet with the terms

Q_SIGNALS:
    void changed();

private:
    void append(const QString &term);

    RowList<TermRow, &TermRow::rowId> m_rows{this};
    int m_lastRowId = 0;
};
