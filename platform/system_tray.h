#pragma once
#include "platform/platform_export.h"
#include <QIcon>
#include <QObject>

class PLATFORM_EXPORT SystemTray : public QObject {
    Q_OBJECT
public:
    struct MenuItem {
        QString key; // empty: a separator
        QString label;
    };
    using QObject::QObject;
    virtual bool isShown() const = 0; // false where the desktop has no tray
    virtual void setIcon(const QIcon &icon) = 0;
    virtual void setToolTip(const QString &text) = 0;
    virtual void setMenu(const QList<MenuItem> &items) = 0;
    virtual void popUpMenu() = 0;
Q_SIGNALS:
    void iconPressed();
    void iconRightPressed();
    void menuItemClicked(const QString &key);
};
