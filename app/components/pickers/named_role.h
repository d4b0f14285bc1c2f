#pragma once
#include <QAbstractItemModel>

// Reads a role of one model by its name, which is looked up late: a ListModel has no roles before its first
// row.
class NamedRole {
public:
    explicit NamedRole(const QString &name = {}) : m_name(name.toUtf8()) {}

    QVariant of(const QAbstractItemModel &model, int row) const
    {
        if (m_role < 0) m_role = model.roleNames().key(m_name, -1);
        return m_role < 0 ? QVariant() : model.index(row, 0).data(m_role);
    }

private:
    QByteArray m_name;
    mutable int m_role = -1;
};
