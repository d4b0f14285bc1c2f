#pragma once
#include <QObject>

// Clicks on our notifications on the desktop: they bring the window up and tell what the notification was
// about.
class DesktopNotifier : public QObject {
    Q_OBJECT
public:
    static DesktopNotifier &instance();

    void init();

Q_SIGNALS:
    void selectNotificationStream(const QString &payload);

private:
    friend class ProviderContainer;
    DesktopNotifier() = default;

    void onClick(const QString &payload);

    bool m_initialised = false;
};
