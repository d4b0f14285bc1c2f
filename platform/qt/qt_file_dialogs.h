#pragma once
#include "platform/file_dialogs.h"
#include <QPointer>
#include <QScopedPointer>
#include <QWindow>
#include <memory>

class QFileDialog;

class QtFileDialogs : public FileDialogs {
public:
    explicit QtFileDialogs(QWindow &window) : m_window(&window) {}

    QCoro::Task<QStringList> openFiles(QString title, QList<Filter> filters, bool several) override;
    QCoro::Task<QString> saveFile(QString title, QString suggestedName) override;

private:
    using Dialog = std::unique_ptr<QFileDialog, QScopedPointerDeleteLater>;

    Dialog make(const QString &title) const;
    QCoro::Task<QStringList> chosen(QFileDialog *dialog);

    QPointer<QWindow> m_window; // that the dialogs belong to
    QString m_folder;           // of the last choice
};
