#pragma once
#include <QKeyEvent>
#include <QStringList>
#include <memory>

// A scan, a key, or a click that did nothing.
struct HandDeed {
    QString code = {};
    std::shared_ptr<QKeyEvent> key = {}; // null: it was a scan,
    bool isClick = false;                // or a click

    bool isKey(int key) const { return this->key && this->key->key() == key; }
};

// What a user has to enter again: the goods of the scans, and the names that he typed. A number alone says
// nothing.
QStringList namesIn(const QList<HandDeed> &deeds);
