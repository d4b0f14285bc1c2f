/*
 * Turns a bill into a PDF file on a worker thread and looks after the folder such files go to by
 * default. generatePdfFile picks the path, has the bytes made and written off the calling thread,
 * and hands back the path only once writePdf has succeeded.
 */
#include "paper/pages/pdf_file.h"
#include "paper/pages/pages.h"
#include "server/urls.h"
#include <QCoroFuture>
#include <QRegularExpression>
#include <QSaveFile>
#include <QTemporaryDir>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;

static std::optional<QTemporaryDir> temporary;

QString pages::temporaryFolder()
{
    // If no folder can be made, the path is empty, generatePdfFile gives up, and the next call
    // tries again.
    if (!temporary || !QFileInfo::exists(temporary->path())) temporary.emplace(); // the system tidies up, too
    return temporary->path();
}

void pages::removeTemporaryFolder()
{
    temporary.reset();
}

// An id may be "INV/24-25/7", and its prefix is whatever somebody has typed.
static QString fileNameOf(const Bill &bill)
{
    // Letters, combining marks (Hindi's vowel signs) and digits stay; "INV/24-25/7" becomes
    // "INV_24-25_7".
    static const QRegularExpression others(uR"([^\p{L}\p{M}\p{Nd}._-])"_s);
    return pages::documentName(bill).replace(others, u"_"_s) + u".pdf"_s;
}

bool pages::writePdf(const QString &path, const QByteArray &bytes)
{
    QSaveFile file(path);
    // Until commit() succeeds, an older file at this path stays as it was.
    if (!bytes.isEmpty() && file.open(QIODevice::WriteOnly) && file.write(bytes) == bytes.size() &&
        file.commit())
        return true;
    qWarning() << "PDF generation error:" << file.errorString();
    return false;
}

QCoro::Task<QString> pages::generatePdfFile(BillOnPaper paper, QString folder)
{
    if (folder.isEmpty()) co_return {};
    const QString path = QDir(folder).filePath(fileNameOf(paper.bill));
    const bool isWritten = co_await QtConcurrent::run(
        [paper, path, linkRoot = Urls::deeplinkurl()] { return writePdf(path, pdf(paper, linkRoot)); });
    co_return isWritten ? path : QString();
}
