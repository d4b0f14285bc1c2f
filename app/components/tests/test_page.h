#pragma once
#include "core/pages/pages.h"
#include <QFile>
#include <QTemporaryDir>

// Makes a page that exists only in a test.
inline void addPage(const QString &name, const QByteArray &content)
{
    static const QTemporaryDir folder; // of the whole process, as the pages' names are
    QFile file(folder.filePath(name + QStringLiteral(".qml")));
    if (!file.open(QIODevice::WriteOnly)) qFatal("can't write the page");
    file.write(
        "import QtQuick\nimport Quorvan.Components\nimport Quorvan.Core\nimport Quorvan.Dialogs\nimport "
        "Quorvan.Navigation\n" +
        content);
    Pages::add(name, QUrl::fromLocalFile(file.fileName()));
}
