#include "catalogue/form/product_form_state.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "stock/records/record_ids.h"
#include "stock/stock_list.h"

QCoro::Task<void> ProductFormState::load(int stockId)
{
    if (m_isOpen || std::exchange(m_isBusy, true)) co_return;
    m_failure.clear();
    Q_EMIT stateChanged();

    const QPointer self = this;
    if (stockId && !stock->wasLoaded()) co_await stock->load(); // it knows the id to ask for
    if (!self) co_return;
    FreshProduct fresh{.failure = stock->complete() ? qsTr("productgone") : stock->failure()};
    if (!stockId)
        fresh.record.emplace();
    else if (!isServerId(stockId))
        fresh.failure = qsTr("productwithoutnumber");
    else if (const StockListDatum *listed = stock->find(stockId))
        fresh = co_await readProduct(listed->productId, stockId);
    if (!self) co_return;

    m_isBusy = false;
    m_isOpen = fresh.record.has_value();
    if (m_isOpen) {
        fill(m_opened = *fresh.record);
        // Who sees the right price here has nothing to save, and would go on selling at the old one.
        stock->model()->update(stockId, [this](StockListDatum &listed) { listed = m_opened.listed; });
    } else {
        m_failure = fresh.failure.isEmpty() ? qsTr("wentwrong") : fresh.failure;
        if (fresh.isGone) stock->model()->remove(stockId);
    }
    Q_EMIT stateChanged();
}

QCoro::Task<void> ProductFormState::saveOnce()
{
    if (!m_isOpen || std::exchange(m_isBusy, true)) co_return;
    const QPointer self = this;
    const Loading loading = dialogs::showLoading();
    co_await save();
    if (self) m_isBusy = false;
}

QCoro::Task<std::optional<ProductRecord>> ProductFormState::readAgain() const
{
    const int fixedBefore = m_opened.fixedLists; // the page may close meanwhile
    FreshProduct fresh = co_await readProduct(m_opened.listed.productId, stockId());
    const bool isFixedMeanwhile = fresh.record && (fresh.record->fixedLists & ~fixedBefore);
    if (fresh.record && !isFixedMeanwhile) co_return fresh.record;
    utils::showWarning(isFixedMeanwhile ? qsTr("listisfixed") : fresh.failure);
    co_return std::nullopt;
}
