#pragma once
#include <QCoroTask>
#include <QHash>
#include <QVariantMap>
#include <QtQml/qqmlregistration.h>

// Sends the codes that this device reads to the device that asked for them.
class ScanSender : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantMap scanRequest MEMBER m_scanRequest NOTIFY changed) // goes back with each code
    Q_PROPERTY(int sentCount READ sentCount NOTIFY changed)
    Q_PROPERTY(SendState sendState READ sendState NOTIFY changed) // of the code that had news last
    Q_PROPERTY(QString lastBarcode READ lastBarcode NOTIFY changed)
    Q_PROPERTY(QString statusText READ statusText NOTIFY changed)
public:
    enum SendState { Idle, Sending, Ok, Failed };
    Q_ENUM(SendState)
    using QObject::QObject;

    // What the camera sees. A code that stays before it counts once in 3 s, and after each code there is a
    // pause.
    Q_INVOKABLE void detect(const QString &code);
    Q_INVOKABLE void send(const QString &code) { sendToOpener(code.trimmed()); }

    int sentCount() const { return m_sentCount; }
    SendState sendState() const { return m_sendState; }
    QString lastBarcode() const { return m_lastBarcode; }
    QString statusText() const { return m_statusText; }

Q_SIGNALS:
    void changed();

private:
    QCoro::Task<void> sendToOpener(QString code);
    void tell(const QString &code, SendState state, const QString &text);

    QVariantMap m_scanRequest;
    QHash<QString, qint64> m_lastSentAt;
    qint64 m_cooldownUntil = 0;
    int m_sentCount = 0;
    SendState m_sendState = Idle;
    QString m_lastBarcode;
    QString m_statusText;
};
