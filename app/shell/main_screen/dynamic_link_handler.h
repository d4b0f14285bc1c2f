#pragma once
#include <QCoroTask>
#include <QObject>
#include <QUrl>

// Links that open a chat: the one that this program was started with, and those that come while it runs.
class DynamicLinkHandler : public QObject {
    Q_OBJECT
public:
    static void initialize(); // begins once, however often it is called

private:
    friend class ProviderContainer;
    DynamicLinkHandler();

    void handleLinkData(const QUrl &link);
    QCoro::Task<void> lookUp();

    QString m_next; // the number to look up
    bool m_isLookingUp = false;
};
