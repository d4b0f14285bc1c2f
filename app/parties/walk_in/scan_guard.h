#pragma once
#include <QQuickItem>

// Knows a hand scanner's keys by their speed, and keeps the Enter or Tab that ends them from the window.
class ScanGuard : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit ScanGuard(QQuickItem *parent = nullptr);

Q_SIGNALS:
    void mayBegin(); // before a key that comes after a pause
    void scanned();  // the keys since then were a code

private:
    bool eventFilter(QObject *watched, QEvent *event) override;

    quint64 m_lastKey = 0;
    int m_characters = 0;
};
