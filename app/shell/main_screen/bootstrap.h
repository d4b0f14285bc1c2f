#pragma once
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

// Gets what the main screen needs to know of the signed-in account. It opens in time, whatever the server
// does: what is late or refused by then goes on loading, or can be asked for again.
class Bootstrap : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The main screen has one.")
    Q_PROPERTY(bool finished READ finished NOTIFY changed)
    Q_PROPERTY(bool loading READ loading NOTIFY changed)
    Q_PROPERTY(bool lacksBusinesses READ lacksBusinesses NOTIFY changed)
    Q_PROPERTY(bool lacksRights READ lacksRights NOTIFY changed)
    Q_PROPERTY(QString advice READ advice NOTIFY changed)
public:
    explicit Bootstrap(QObject *parent = nullptr);

    QCoro::Task<void> run();
    Q_INVOKABLE void catchUp();

    bool finished() const { return m_finished; }
    bool loading() const;
    bool lacksBusinesses() const;
    bool lacksRights() const;
    QString advice() const; // on what is lacking

Q_SIGNALS:
    void changed();

private:
    QCoro::Task<void> loadRights();
    QCoro::Task<void> loadCatalogue();
    QCoro::Task<void> loadBusinesses();

    bool m_finished = false;
    int m_loading = 0;
};
