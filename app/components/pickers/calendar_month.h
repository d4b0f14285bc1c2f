#pragma once
#include <QDate>
#include <QQmlEngine>

// The state of DatePicker: a marked day, and the month around it. Days are texts such as "2024-03-05", which
// no time zone can shift on their way through JavaScript.
class CalendarMonth : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString date READ date WRITE setDate NOTIFY changed) // at first today
    Q_PROPERTY(QString firstDate MEMBER m_firstDate NOTIFY changed) // empty: no limit
    Q_PROPERTY(QString lastDate MEMBER m_lastDate NOTIFY changed)
    Q_PROPERTY(QString title READ title NOTIFY changed)
    Q_PROPERTY(QStringList weekdays READ weekdays CONSTANT)
    Q_PROPERTY(QVariantList days READ days NOTIFY changed) // six weeks of {date, number, isOffered, isToday}
    Q_PROPERTY(bool hasEarlier READ hasEarlier NOTIFY changed) // months
    Q_PROPERTY(bool hasLater READ hasLater NOTIFY changed)
public:
    using QObject::QObject;

    QString date() const { return marked().toString(Qt::ISODate); }
    void setDate(const QString &date) { mark(QDate::fromString(date, Qt::ISODate)); }
    QString title() const;
    QStringList weekdays() const;
    QVariantList days() const;
    bool hasEarlier() const { return limited(marked().addMonths(-1)).month() != marked().month(); }
    bool hasLater() const { return limited(marked().addMonths(1)).month() != marked().month(); }

    Q_INVOKABLE void moveDays(int days) { mark(marked().addDays(days)); }
    Q_INVOKABLE void moveMonths(int months) { mark(marked().addMonths(months)); }

Q_SIGNALS:
    void changed();

private:
    QDate marked() const { return limited(m_marked.isValid() ? m_marked : QDate::currentDate()); }
    QDate limited(QDate day) const;
    void mark(QDate day);

    QDate m_marked;
    QString m_firstDate;
    QString m_lastDate;
};
