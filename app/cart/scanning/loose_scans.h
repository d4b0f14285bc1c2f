#pragma once
#include "scanner/hand_scanner.h"
#include <QQuickItem>

// What a hand scanner reads while no page that takes codes is on top: it begins the next sale. Only a text
// field gets its keys as they come; anywhere else they would press what has the keyboard.
class LooseScans : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit LooseScans(QQuickItem *parent = nullptr);

private:
    bool areLoose() const;
    void take(const QString &code);

    HandScanner m_hand{[this] { return areLoose(); }};
};
