#pragma once
#include "core/data_folder.h"
#include "core/pages.h"
#include <QFile>

// Makes a page that exists only in a test.
inline void addPage(const QString &name, const QByteArray &content)
{
    QFile file(DataFolder::path() + u'/' + name + QStringLiteral(".qml"));
    if (!file.open(QIODevice::WriteOnly)) qFatal("can't write the page");
    file.write(
        "import QtQuick\nimport Quorvan.Components\nimport Quorvan.Core\nimport Quorvan.Dialogs\nimport "
        "Quorvan.Navigation\n" +
        content);
    Pages::addPlaceholder(name, QUrl::fromLocalFile(file.fileName()));
}
