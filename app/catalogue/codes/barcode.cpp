#include "catalogue/codes/barcode.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "stock/finding/code_matching.h"

using namespace Qt::StringLiterals;

QCoro::Task<void> Barcode::takeScanned(QString code)
{
    const QPointer self = this;
    Q_EMIT scanned(); // first, for a question takes the keyboard
    const QString before = text();
    if (codeMatches(before, code, CodeMatching::Forgiving)) co_return;
    if (!before.isEmpty()) {
        const bool isYes = co_await dialogs::ask(
            {.title = qsTr("replacebarcode"),
             .message = qsTr("replacebarcodeby", {{u"before"_s, before}, {u"code"_s, code}}),
             .confirm = qsTr("replace"),
             .suggestsCancel = true,
             .about = this});
        if (!self || !isYes) co_return;
    }
    product()->set(key(), code); // its field may be out of sight
    if (fault().isEmpty()) Util::showSnackBar(qsTr("barcodeentered", {{u"code"_s, code}}));
    co_await askServer();
    if (self) utils::showWarning(fault());
}
