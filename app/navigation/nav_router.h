#pragma once
#include "core/pages/answer.h"
#include <QObject>

// Opens pages for screens that may live on either stack: useNavigator is true on the whole
// window's (RootNavigator) and false on the main screen's (PanelNavigationProvider).
class NavRouter : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    using QObject::QObject;

    Q_INVOKABLE static Answer push(bool useNavigator, const QString &name,
                                   const QVariantMap &properties = {});
    Q_INVOKABLE static void popUntil(bool useNavigator, const QString &name);

    // In a narrow window a page, answered when it is closed; in a wide one a module root, answered at once.
    Q_INVOKABLE static Answer pushAdaptive(const QString &name, const QVariantMap &properties = {});
};
