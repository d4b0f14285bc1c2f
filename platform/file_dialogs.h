#pragma once
#include <QCoroTask>
#include <QStringList>

// The system's dialogs for choosing files. A dismissed dialog gives an empty answer.
class FileDialogs {
public:
    struct Filter {
        QString name;         // "Pictures"
        QStringList patterns; // "*.png"
    };
    virtual ~FileDialogs() = default;
    virtual QCoro::Task<QStringList> openFiles(QString title, QList<Filter> filters, bool several) = 0;
    virtual QCoro::Task<QString> saveFile(QString title, QString suggestedName) = 0;
};
