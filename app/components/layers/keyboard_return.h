#pragma once
#include "navigation/panel_page.h"
#include <QQuickItem>

class QPointerEvent;

// After a click it has the keyboard returned to where it rests in the page, unless a field was clicked. If
// the click has opened something, it waits until that has closed. Who sees a key first:
// docs/keys_scans_taps.md
class KeyboardReturn : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit KeyboardReturn(QQuickItem *parent = nullptr);

private:
    bool eventFilter(QObject *watched, QEvent *event) override;

    struct Click {
        QPointer<PanelPage> page;
        bool isByFinger;
        bool isForField; // that has the keyboard; nor does it lose it to who scrolls
    };
    void endClick(const QPointerEvent &release);
    void returnAfter(const Click &click);
    void returnOwed();
    const QQuickItem *holder() const; // of the keyboard; null: it is in a sheet or list over the pages

    bool m_hasMoved = false;           // the keyboard, since the press
    QList<QPointer<PanelPage>> m_owed; // a click there has opened something, which has the keyboard
};
