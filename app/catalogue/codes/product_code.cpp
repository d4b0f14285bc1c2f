#include "catalogue/codes/product_code.h"
#include "catalogue/codes/scan_qr.h"
#include "core/at_most.h"
#include "core/translation_service.h"
#include "stock/finding/stock_codes.h"

using namespace std::chrono_literals;

bool ProductCode::isNew() const
{
    const QString code = text();
    return !code.isEmpty() && code != m_product->storedText(m_key) && code != m_sent;
}

QString ProductCode::otherProduct() const
{
    const StockListDatum *other =
        isNew() ? stockCodes->find(text(), CodeMatching::Forgiving, m_stockId) : nullptr;
    return other ? other->fullName() : QString();
}

QString ProductCode::fault() const
{
    const QString other = otherProduct();
    return other.isEmpty() ? QString() : qsTr("codetaken", {{"name", other}});
}

QCoro::Task<void> ProductCode::askServer()
{
    if (!isNew() || !otherProduct().isEmpty()) co_return;
    const QPointer self = this;
    co_await atMost(5s, stockCodes->askServer(text(), CodeMatching::Forgiving, m_stockId));
    if (self) Q_EMIT asked();
}

QCoro::Task<void> ProductCode::scanAndAsk()
{
    const QPointer self = this;
    if (!co_await scanInto(m_product, m_key) || !self) co_return;
    Q_EMIT scanned();
    co_await askServer();
}
