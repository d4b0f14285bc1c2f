#pragma once
#include "paper/bill_on_paper.h"
#include <QCoroTask>

namespace pages {
QString temporaryFolder(); // this user's alone; it goes when the session or the program ends
void removeTemporaryFolder();

// QPdfWriter itself reports success on a full disk. No bytes are a failure, too.
bool writePdf(const QString &path, const QByteArray &bytes);

// Made on another thread. The path of the complete file, which replaces an older one; empty: there is none.
QCoro::Task<QString> generatePdfFile(BillOnPaper paper, QString folder = temporaryFolder());
} // namespace pages
