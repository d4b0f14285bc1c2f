#include "catalogue/codes/item_code.h"
#include "catalogue/codes/sku.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include <QPointer>

ItemCode::ItemCode(TypedValues *product) : ProductCode(product, QStringLiteral("sku"))
{
    connect(product, &TypedValues::changed, this, &ItemCode::stateChanged);
    connect(this, &ProductCode::asked, this, &ItemCode::stateChanged);
}

QString ItemCode::fault() const
{
    const QString named = ProductCode::fault();
    const bool isTaken = isNew() && !m_checked.value(text(), true);
    return named.isEmpty() && isTaken ? qsTr("skutaken") : named;
}

QCoro::Task<void> ItemCode::generate()
{
    if (std::exchange(m_isBeingMade, true)) co_return;
    Q_EMIT stateChanged();
    const QPointer self = this;
    const QString before = text(), sku = co_await generateSku();
    if (!self) co_return;
    m_isBeingMade = false;
    Q_EMIT stateChanged();
    if (sku.isEmpty()) co_return utils::showWarning(qsTr("skunotmade"));
    if (text() == before) product()->set(key(), sku); // else the user was faster
}

// Without an answer the save decides.
QCoro::Task<void> ItemCode::askWhetherFree()
{
    const QPointer self = this;
    const QString sku = text();
    if (!isNew()) co_return;
    const std::optional<bool> isFree = co_await isSkuAvailable(sku, stockId());
    if (!self || !isFree) co_return;
    m_checked.insert(sku, *isFree);
    Q_EMIT asked();
    if (!*isFree && text() == sku) co_await askServer(); // who has it
}
