#pragma once
#include "core/pages/answer.h"
#include <QCoroTask>
#include <QObject>
#include <optional>

// Keeps the program at hand when its window is closed: the window hides, an icon in the tray brings it back.
class DesktopShell : public QObject {
    Q_OBJECT
public:
    static DesktopShell &instance();

    void init();
    void leave(); // quits, but asks first if something would be lost
    void showWindow();
    void quit();

    // Quits for a newer version, unless the user wants to go on here or the newer one has gone meanwhile.
    QCoro::Task<bool> giveWay(QObject *newer);

private:
    friend class ProviderContainer;
    DesktopShell() = default;

    void onWindowClose();
    QCoro::Task<bool> quitIfAgreed(QString title, QString confirm, QObject *newer = nullptr);
    void onTrayMenuItemClick(const QString &key);

    bool m_initialised = false;
    std::optional<Answer> m_question;
};
