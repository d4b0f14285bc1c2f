#pragma once
#include "paper/bill_on_paper.h"
#include <QCoroTask>

namespace pages {
QString temporaryFolder(); // this user's alone; it goes when the session or the program ends
void removeTemporaryFolder();

// Made on another thread. The path of the complete file, which replaces an older one; empty: there is none.
QCoro::Task<QString> generatePdfFile(BillOnPaper paper, QString folder = temporaryFolder());
} // namespace pages
