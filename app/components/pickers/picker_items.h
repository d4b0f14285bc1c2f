#pragma once
#include "components/pickers/named_role.h"
#include <QJSValue>
#include <QPointer>
#include <QStringListModel>

// What a picker was given, a list or a model, read where it lies.
class PickerItems {
public:
    // One of the texts of an item: a function that gives it, or the name of its property.
    struct Text {
        Text(const QJSValue &way = {}) : way(way), role(way.isString() ? way.toString() : QString()) {}
        QString of(const QJSValue &item) const;

        QJSValue way;
        NamedRole role;
    };

    PickerItems(const QJSValue &items, QJSEngine *engine);

    const QAbstractItemModel *rows() const { return m_model; }
    QJSValue item(int row) const; // of a model: an object with the row's roles
    QString text(int row, const Text &text) const;

    static QJSValueList elements(const QJSValue &list);

private:
    QJSEngine *m_engine;
    QPointer<const QAbstractItemModel> m_model;
    QJSValueList m_list;
    QStringListModel m_listRows; // a blank row for each, so that a list is searched as a model is
};
