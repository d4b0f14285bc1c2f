#include "catalogue/codes/barcode.h"
#include "core/at_most.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "stock/finding/stock_codes.h"

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

static const QString barcodeKey = u"barcode"_s;

bool Barcode::isNew() const
{
    const QString code = text();
    return !code.isEmpty() && code != m_product->storedText(barcodeKey) && code != m_sent;
}

QString Barcode::otherProduct() const
{
    const StockListDatum *other =
        isNew() ? stockCodes->find(text(), CodeMatching::Forgiving, m_stockId) : nullptr;
    return other ? other->fullName() : QString();
}

QString Barcode::fault() const
{
    const QString other = otherProduct();
    return other.isEmpty() ? QString() : qsTr("barcodetaken", {{u"name"_s, other}});
}

QCoro::Task<void> Barcode::askServer()
{
    if (!isNew() || !otherProduct().isEmpty()) co_return;
    const QPointer self = this;
    co_await atMost(5s, stockCodes->askServer(text(), CodeMatching::Forgiving, m_stockId));
    if (self) Q_EMIT asked();
}

QCoro::Task<void> Barcode::takeScanned(QString code)
{
    const QPointer self = this;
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
    m_product->set(barcodeKey, code); // its field may be out of sight
    if (fault().isEmpty()) Util::showSnackBar(qsTr("barcodeentered", {{u"code"_s, code}}));
    co_await askServer();
    if (self) utils::showWarning(fault());
}
