/*
 * Offers QML a number of seconds that C++ starts and stops.
 */
#pragma once
#include <QObject>
#include <QTimer>
#include <QtQml/qqmlregistration.h>

// Whole seconds that run down to 0.
class Countdown : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(int secondsLeft READ secondsLeft NOTIFY changed)
public:
    explicit Countdown(QObject *parent = nullptr);

    void start(int seconds);
    // The number stays where it is, and no signal is sent.
    void stop() { m_next.stop(); }
    int secondsLeft() const { return m_secondsLeft; }

Q_SIGNALS:
    void changed();

private:
    void look();

    // The end in the time of Clock::now(); the seconds left are worked out from it at each look.
    qint64 m_end = 0;
    int m_secondsLeft = 0;
    QTimer m_next;
};
