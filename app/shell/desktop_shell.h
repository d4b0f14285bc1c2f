#pragma once
#include <QCoroTask>
#include <QObject>

// Keeps the program at hand when its window is closed: the window hides, an icon in the tray brings it back.
class DesktopShell : public QObject {
    Q_OBJECT
public:
    static DesktopShell &instance();

    void init();
    void showWindow();
    void quit();

private:
    friend class ProviderContainer;
    DesktopShell() = default;

    void onWindowClose();
    QCoro::Task<void> quitIfAgreed();
    void onTrayMenuItemClick(const QString &key);

    bool m_initialised = false;
    bool m_isAsking = false;
};
