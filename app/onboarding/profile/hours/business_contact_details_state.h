#pragma once
#include "core/lists/row_list.h"
#include <QCoroTask>
#include <QTime>

struct WorkDay {
    Q_GADGET
    Q_PROPERTY(int day MEMBER day CONSTANT)
    Q_PROPERTY(bool isOpen READ isOpen CONSTANT)
    Q_PROPERTY(QString startText READ startText CONSTANT)
    Q_PROPERTY(QString endText READ endText CONSTANT)
public:
    int day = Qt::Monday;
    QTime start = {}; // none while it is closed
    QTime end = {};

    bool isOpen() const { return start.isValid(); }
    QString startText() const { return formatTime(start); }
    QString endText() const { return formatTime(end); }
    static QString formatTime(QTime time); // "06:00 PM"
    bool operator==(const WorkDay &) const = default;
};

// The days on which a business is open, and from when to when. It may close before it opens: the next day.
class BusinessContactDetailsState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowListModel *days READ days CONSTANT)
    Q_PROPERTY(bool isAnyOpen READ isAnyOpen NOTIFY changed)
public:
    explicit BusinessContactDetailsState(QObject *parent = nullptr);

    RowListModel *days() { return &m_days; }
    bool isAnyOpen() const { return std::ranges::any_of(m_days.rows(), &WorkDay::isOpen); }

    Q_INVOKABLE void toggleDay(int day);
    Q_INVOKABLE void selectTime(int day, bool isStart)
    {
        pick(day, isStart ? &WorkDay::start : &WorkDay::end);
    }

Q_SIGNALS:
    void changed();

private:
    QCoro::Task<void> pick(int day, QTime WorkDay::*time);

    RowList<WorkDay, &WorkDay::day> m_days{this};
};
