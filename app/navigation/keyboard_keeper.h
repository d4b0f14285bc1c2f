#pragma once
#include <QQuickItem>

// Among the layers of one focus scope, keeps the keyboard with the one that had it last and is in sight. So
// it returns to where it was when a page closes, also to the other pane. It never takes it from a sheet.
class KeyboardKeeper : public QObject {
    Q_OBJECT
    QML_ELEMENT
public:
    using QObject::QObject;

    Q_INVOKABLE void add(QQuickItem *layer, bool takesKeyboard);
    Q_INVOKABLE void remove(QQuickItem *layer);

private:
    void handOver();

    QList<QPointer<QQuickItem>> m_layers; // who had it last comes first
    bool m_handingOver = false;
};
