#pragma once
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

// The screen of the linked devices: which are marked, and what its buttons do.
class LinkedDevicesState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool selectionMode READ selectionMode WRITE setSelectionMode NOTIFY changed)
    Q_PROPERTY(QList<int> selectedIds READ selectedIds NOTIFY changed)
    Q_PROPERTY(Qt::CheckState masterCheckboxState READ getMasterCheckboxState NOTIFY changed)
    Q_PROPERTY(bool isLoggingOut READ isLoggingOut NOTIFY changed) // the marked ones, from the swipe on
public:
    explicit LinkedDevicesState(QObject *parent = nullptr);

    Q_INVOKABLE void refresh();
    Q_INVOKABLE void scanQR();
    Q_INVOKABLE void openPermissions(int deviceId);
    Q_INVOKABLE void askToLogOut(int deviceId);

    bool selectionMode() const { return m_selectionMode; }
    void setSelectionMode(bool on);
    QList<int> selectedIds() const; // in the list's order
    Qt::CheckState getMasterCheckboxState() const;
    Q_INVOKABLE void toggleMark(int deviceId);
    Q_INVOKABLE void toggleAll();

    Q_INVOKABLE void logOutMarked();
    bool isLoggingOut() const { return m_isLoggingOut; }

Q_SIGNALS:
    void changed();

private:
    QCoro::Task<void> logOutAfterPause(QList<int> ids);

    QSet<int> m_marked;
    bool m_selectionMode = false;
    bool m_isLoggingOut = false;
};
