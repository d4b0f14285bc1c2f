#pragma once
#include <QAbstractListModel>
#include <QtQml/qqmlregistration.h>
#include <optional>

class RowChanges;

// What a RowList is for a screen.
class RowListModel : public QAbstractListModel {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(int count READ count NOTIFY countChanged)
public:
    int count() const { return rowCount(); }
    QHash<int, QByteArray> roleNames() const override;
    QVariant data(const QModelIndex &index, int role) const override;

Q_SIGNALS:
    void countChanged();

protected:
    RowListModel(const QMetaObject &rowType, QObject *parent) : QAbstractListModel(parent), m_rowType(rowType)
    {
    }
    virtual const void *gadget(int row) const = 0;

    void tellChanged(QList<int> rows);

    // A screen must find the list whole after each step. Only numbers are shifted for that, because shifting
    // the rows themselves would take seconds in a long list.
    void tellSteps(const RowChanges &changes);
    // While the steps are told: an old row's number for each row, or ~number of a new one.
    const std::optional<QList<int>> &interim() const { return m_interim; }
    virtual void stepTaken() = 0;

private:
    void tellGone(const RowChanges &changes);
    int tellCome(const RowChanges &changes, int row, int &place);
    int tellMoved(const RowChanges &changes, int row, int &place);

    const QMetaObject &m_rowType;
    std::optional<QList<int>> m_interim;
};
