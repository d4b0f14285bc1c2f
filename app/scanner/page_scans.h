#pragma once
#include <QQuickItem>

// Lies in a page that takes codes from a hand scanner, and is disabled until the page is ready for them. Who
// gets a code: scanner/scan_takers.h
class PageScans : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit PageScans(QQuickItem *parent = nullptr);
    ~PageScans() override;

    static PageScans *at(const QQuickItem *textField); // null: that page takes no codes
    static PageScans *onNewestPage();                  // the same
    void take(const QString &code);

Q_SIGNALS:
    void scanned(const QString &code);
};
