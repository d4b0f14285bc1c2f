#pragma once
#include <QQmlEngine>
#include <QTime>

// The state of TimePicker: a time of day such as "18:30", as the clock of twelve hours shows it.
class ClockTime : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString time READ time WRITE setTime NOTIFY changed) // at first now
    Q_PROPERTY(int hour READ hour WRITE setHour NOTIFY changed)     // 1 to 12
    Q_PROPERTY(int minute READ minute WRITE setMinute NOTIFY changed)
    Q_PROPERTY(bool isPm READ isPm WRITE setPm NOTIFY changed)
public:
    using QObject::QObject;

    QString time() const { return m_time.toString(u"HH:mm"); }
    int hour() const { return (m_time.hour() + 11) % 12 + 1; }
    int minute() const { return m_time.minute(); }
    bool isPm() const { return m_time.hour() >= 12; }

    // What is no time changes nothing.
    void setTime(const QString &time) { set(QTime::fromString(time, u"HH:mm")); }
    void setHour(int hour);
    void setMinute(int minute) { set({m_time.hour(), minute}); }
    void setPm(bool isPm) { set({m_time.hour() % 12 + (isPm ? 12 : 0), minute()}); }

Q_SIGNALS:
    void changed();

private:
    void set(QTime time);

    QTime m_time = QTime::currentTime();
};
