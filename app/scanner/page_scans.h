#pragma once
#include "scanner/hand_scanner.h"
#include <QQuickItem>

// Lies in a page that takes codes: what a hand scanner reads while that page is on top, whatever has the
// keyboard. Only a text field beside it, such as a list's search, keeps its own. Until the page is ready for
// codes, this is disabled.
class PageScans : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit PageScans(QQuickItem *parent = nullptr);

Q_SIGNALS:
    void scanned(const QString &code);

private:
    void componentComplete() override;
    bool isWanted() const;
    void take(const QString &code);

    HandScanner m_hand{[this] { return isWanted(); }};
};
