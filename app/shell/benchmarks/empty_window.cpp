#include "engine/renderer.h"
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQuickView>

// The least that a Qt Quick program can show, with the renderer that ours takes.
int main(int argc, char **argv)
{
    QGuiApplication application(argc, argv);
    chooseRenderer();
    QQuickView view;
    view.setResizeMode(QQuickView::SizeRootObjectToView);
    view.setGeometry(10, 10, 1280, 720);
    QQmlComponent component(view.engine());
    component.setData("import QtQuick; Rectangle {}", {});
    view.setContent({}, &component, component.create());
    view.show();
    return application.exec();
}
