#pragma once
#include <QQmlEngine>
#include <QSortFilterProxyModel>

// The rows of a model whose text holds what was typed, whatever its case; none while nothing is typed.
class MatchingRows : public QSortFilterProxyModel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString query MEMBER m_query WRITE setQuery NOTIFY queryChanged)
    Q_PROPERTY(QString searchRole MEMBER m_searchRole WRITE setSearchRole NOTIFY searchRoleChanged)
public:
    using QSortFilterProxyModel::QSortFilterProxyModel;
    void setQuery(const QString &query);
    void setSearchRole(const QString &role);

    Q_INVOKABLE QVariant valueAt(int row, const QString &role) const;

Q_SIGNALS:
    void queryChanged();
    void searchRoleChanged();

protected:
    bool filterAcceptsRow(int row, const QModelIndex &parent) const override;

private:
    int roleOf(const QString &name) const;

    QString m_query;
    QString m_searchRole;
};
