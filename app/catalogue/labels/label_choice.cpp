#include "catalogue/labels/label_choice.h"
#include "catalogue/labels/new_barcode.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "navigation/panel_navigation_provider.h"
#include "stock/sticker_selection.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

static constexpr int mostCopies = 5000; // a few rolls; a code scanned into a count would fill the memory

LabelChoice::LabelChoice(QObject *parent) : QObject(parent)
{
    const StickerSelection *ticks = stickerSelection.operator->();
    connect(ticks, &StickerSelection::ticksChanged, this, &LabelChoice::follow);
    connect(ticks, &StickerSelection::stickerCountChanged, this, &LabelChoice::follow);
    connect(stock->model(), &QAbstractItemModel::dataChanged, this, &LabelChoice::follow);
    follow();
}

QString LabelChoice::failure() const
{
    BarcodeLabels failed = m_labels.rows();
    failed.removeIf([this](const BarcodeLabel &label) {
        return !label.code.isEmpty() || !m_tried.contains(label.stockId);
    });
    return failed.isEmpty() ? QString() : qsTr("barcodesnotsaved", {{"names", namesOf(failed)}});
}

void LabelChoice::follow()
{
    BarcodeLabels labels;
    for (const StockListDatum &product : stickerSelection->selectedItems())
        labels += BarcodeLabel::of(product, stickerSelection->stickerCount(product.stockId));
    m_labels.replaceRows(labels);
    Q_EMIT changed();
}

QCoro::Task<void> LabelChoice::showPreview()
{
    if (m_isMakingCodes) co_return;
    for (const int stockId : stickerSelection->selectedIds())
        stickerSelection->finalizeStickerCount(stockId);
    if (count() > mostCopies) co_return utils::showWarning(qsTr("toomanylabels", {{"count", mostCopies}}));

    const QPointer self = this;
    co_await makeMissingCodes();
    if (!self) co_return;
    follow();
    utils::showWarning(failure());

    QVariantList ready;
    for (const BarcodeLabel &label : BarcodeLabels(m_labels.rows())) {
        if (label.code.isEmpty()) continue;
        ready += QVariant::fromValue(label);
        stickerSelection->removestickerItem(label.stockId);
    }
    if (ready.isEmpty()) co_return;
    if (m_labels.rows().isEmpty()) ThisPage::close(this);
    panelNavProvider->push(u"BarcodePreview"_s, {{u"labels"_s, ready}});
}

// A code that the server has stored comes to its label through the stock list.
QCoro::Task<void> LabelChoice::makeMissingCodes()
{
    QList<int> missing;
    for (const BarcodeLabel &label : m_labels.rows())
        if (label.code.isEmpty()) missing += label.stockId;
    if (missing.isEmpty()) co_return;

    const QPointer self = this;
    const Loading loading = dialogs::showPelloraLoading(qsTr("makingbarcodes"));
    m_isMakingCodes = true;
    for (const int stockId : missing) {
        const NewBarcode outcome = co_await giveBarcode(stockId);
        if (!self) co_return;
        if (outcome == NewBarcode::NoAnswer) break; // each of the others would wait as long
    }
    m_tried = {missing.begin(), missing.end()};
    m_isMakingCodes = false;
}
