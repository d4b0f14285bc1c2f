#pragma once
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

// Stars and words about the program, until the server has taken them.
class FeedBackScreenState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double rating MEMBER m_rating NOTIFY ratingChanged)
    Q_PROPERTY(QString text MEMBER m_text NOTIFY textChanged)
public:
    using QObject::QObject;
    Q_INVOKABLE void submit() { send(); }

Q_SIGNALS:
    void ratingChanged();
    void textChanged();

private:
    QCoro::Task<void> send();

    double m_rating = 0.5;
    QString m_text;
};
