#pragma once
#include <QQuickItem>

// Lies in a page that takes codes: what a hand scanner reads while that page is the newest, whatever has the
// keyboard, or while the keyboard is in one of its text fields. Until the page is ready for codes, this is
// disabled.
// Who gets a code: scanner/scan_takers.h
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
