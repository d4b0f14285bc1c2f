#pragma once
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

// A ticket that is being written about the selected business.
class TicketForm : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList subjects READ subjects NOTIFY subjectsChanged)
    Q_PROPERTY(QString subject MEMBER subject NOTIFY changed)
    Q_PROPERTY(QString description MEMBER description NOTIFY changed)
public:
    explicit TicketForm(QObject *parent = nullptr);

    static QStringList subjects();
    Q_INVOKABLE void submit() { send(); }

    QString subject;
    QString description;

Q_SIGNALS:
    void changed();
    void subjectsChanged();

private:
    QCoro::Task<void> send();
};
