#pragma once
#include "business/settings/pos_settings.h"

// The switches of the till as the owner has set them, until they are saved.
class CommonSettingState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ListLoader *settings READ settings CONSTANT)
public:
    explicit CommonSettingState(QObject *parent = nullptr);

    ListLoader *settings() { return &m_copy; }
    // What a switch is called, and does. Empty for one that is new: the server has words for it.
    Q_INVOKABLE QString titleOf(int id) const;
    Q_INVOKABLE QString effectOf(int id) const;
    Q_INVOKABLE void togglePermission(int id, bool on);
    Q_INVOKABLE void submit() { save(); }

private:
    QCoro::Task<void> save();

    PosSettings m_copy;  // emptied when another business is selected
    QSet<int> m_toggled; // those that differ from what was loaded
    QSet<int> m_sent;    // those that may have been stored
};
