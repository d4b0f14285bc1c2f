#pragma once
#include "platform/platform_services.h"

// File dialogs in which the user always chooses this file.
class ChosenFile : public FileDialogs {
public:
    QCoro::Task<QStringList> openFiles(QString, QList<Filter>, bool) override { co_return {file}; }
    QCoro::Task<QString> saveFile(QString, QString) override { co_return QString(file); }

    QString file;
};
