/*
 * Shows an empty Quick view, then lets the entry function in data/app.so work on it before the
 * event loop starts.
 */
#include "platform/application_entry.h"
#include <QApplication>
#include <QLibrary>
#include <QQuickView>

int main(int argc, char **argv)
{
    QApplication application(argc, argv);
    QQuickView view;
    view.setResizeMode(QQuickView::SizeRootObjectToView);
    view.resize(1280, 720);
    view.show();

    QLibrary library(application.applicationDirPath() + QStringLiteral("/data/app.so"));
    const auto entry = reinterpret_cast<decltype(&quorvanMain)>(library.resolve("quorvanMain"));
    // Null when the library itself doesn't load, too.
    if (!entry) return 1;
    entry(&view);
    return application.exec();
}
