#pragma once
#include <QAbstractListModel>
#include <QtQml/qqmlregistration.h>

// Live objects for a Repeater: what the view makes for an object is made once, and stays with it until the
// object is taken out.
class ObjectList : public QAbstractListModel {
    Q_OBJECT
    QML_ANONYMOUS
public:
    // role: the name under which a delegate asks for its object
    ObjectList(const QByteArray &role, QObject *parent) : QAbstractListModel(parent), m_role(role) {}

    void append(QObject *object);
    void take(QObject *object);

    int rowCount(const QModelIndex &parent = {}) const override
    {
        return parent.isValid() ? 0 : int(m_objects.size());
    }
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override { return {{Qt::UserRole, m_role}}; }

private:
    QByteArray m_role;
    QList<QObject *> m_objects;
};
