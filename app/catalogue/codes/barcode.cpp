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
        const QVariantMap question{
            {u"title"_s, qsTr("replacebarcode")},
            {u"message"_s, qsTr("replacebarcodeby", {{u"before"_s, before}, {u"code"_s, code}})},
            {u"confirm"_s, qsTr("replace")},
            {u"suggestsCancel"_s, true},
            {u"about"_s, QVariant::fromValue<QObject *>(this)}};
        const bool isYes = (co_await dialogs::childPopup(u"ConfirmSheet"_s, question)).toBool();
        if (!self || !isYes) co_return;
    }
    product()->set(key(), code); // its field may be out of sight
    if (fault().isEmpty()) Util::showSnackBar(qsTr("barcodeentered", {{u"code"_s, code}}));
    co_await askServer();
    if (self) utils::showWarning(fault());
}
