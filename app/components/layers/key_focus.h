#pragma once
#include <QQuickItem>

// Has the ring drawn around what gets the keyboard while the user works by keys. Qt draws it only where Tab
// has led, and so forgets it when a page or sheet opens, or gives the keyboard back.
// Who sees a key first: docs/keys_scans_taps.md
class KeyFocus : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit KeyFocus(QQuickItem *parent = nullptr);

private:
    bool eventFilter(QObject *watched, QEvent *event) override;
    void show() const;

    bool m_worksByKeys = false;
};
