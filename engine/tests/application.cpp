#include "platform/application_entry.h"
#include <QQmlComponent>
#include <QQuickView>

// An application library that shows nothing but red.
void quorvanMain(QQuickView *view)
{
    const QUrl source(QStringLiteral("red.qml"));
    auto *component = new QQmlComponent(view->engine(), view);
    component->setData("import QtQuick; Rectangle { color: 'red' }", source);
    view->setContent(source, component, component->create());
}
