#include "platform/qt/qt_file_dialogs.h"
#include <QCoroSignal>
#include <QFileDialog>
#include <QFileInfo>
#include <QStandardPaths>
#include <QWindow>

QCoro::Task<QStringList> QtFileDialogs::openFiles(QString title, QList<Filter> filters, bool several)
{
    QFileDialog *dialog = make(title);
    dialog->setFileMode(several ? QFileDialog::ExistingFiles : QFileDialog::ExistingFile);
    QStringList names;
    for (const Filter &filter : filters)
        names << QStringLiteral("%1 (%2)").arg(filter.name, filter.patterns.join(u' '));
    if (!names.isEmpty()) dialog->setNameFilters(names);
    return chosen(dialog);
}

QCoro::Task<QString> QtFileDialogs::saveFile(QString title, QString suggestedName)
{
    QFileDialog *dialog = make(title);
    dialog->setAcceptMode(QFileDialog::AcceptSave);
    dialog->setDefaultSuffix(QFileInfo(suggestedName).suffix());
    dialog->selectFile(suggestedName);
    co_return (co_await chosen(dialog)).value(0);
}

QFileDialog *QtFileDialogs::make(const QString &title) const
{
    const QString documents = QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
    auto *dialog = new QFileDialog(nullptr, title, m_folder.isEmpty() ? documents : m_folder);
    dialog->winId(); // makes its window, which can then be tied to ours
    dialog->windowHandle()->setTransientParent(m_window);
    return dialog;
}

QCoro::Task<QStringList> QtFileDialogs::chosen(QFileDialog *dialog)
{
    dialog->setAttribute(Qt::WA_DeleteOnClose);
    dialog->open();
    if (co_await qCoro(dialog, &QFileDialog::finished) != QFileDialog::Accepted) co_return {};
    m_folder = dialog->directory().absolutePath();
    co_return dialog->selectedFiles();
}
