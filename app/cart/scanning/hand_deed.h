#pragma once
#include <QKeyEvent>
#include <QPointer>
#include <QQuickItem>
#include <QStringList>
#include <memory>
#include <optional>

// A scan, a key or a click. None of them: a click on a wait, which did nothing.
struct HandDeed {
    // At what was aimed at, which new lines may move. Once that is gone, at its place in the window.
    struct Click {
        QPointer<QQuickItem> item;
        QPointF within; // of the item
        QPointF before; // in the window
        Qt::MouseButton button = Qt::LeftButton;

        QPointF place() const { return item ? item->mapToScene(within) : before; }
    };

    QString code = {};
    std::shared_ptr<QKeyEvent> key = {};
    std::optional<Click> click = {};

    bool isNothing() const { return code.isEmpty() && !key && !click; }
    bool isKey(int key) const { return this->key && this->key->key() == key; }
};

// What a user has to enter again: the goods of the scans, and the names that he typed. A number alone says
// nothing.
QStringList namesIn(const QList<HandDeed> &deeds);
