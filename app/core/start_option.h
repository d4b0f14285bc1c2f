#pragma once
#include <QCoreApplication>

// What the program was started with: startOption("--data-folder") gives the argument behind that one, or
// nothing.
inline QString startOption(const QString &name)
{
    const QStringList arguments = QCoreApplication::arguments();
    const qsizetype option = arguments.indexOf(name);
    return option < 0 ? QString() : arguments.value(option + 1);
}
