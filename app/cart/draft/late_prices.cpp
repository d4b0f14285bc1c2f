#include "cart/draft/late_prices.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "dialogs/top_sheet.h"
#include "navigation/focused_text_field.h"
#include "stock/stock_list.h"
#include <QGuiApplication>
#include <QQuickItem>

using namespace Qt::StringLiterals;

LatePrices::LatePrices(BillDraft *draft) : QObject(draft), m_draft(draft)
{
    connect(draft->lines(), &QAbstractItemModel::rowsInserted, this,
            [this](const QModelIndex &, int first, int last) {
                for (int row = first; row <= last; ++row)
                    m_awaiting += m_draft->billItems()[row].stockId;
            });
    connect(draft->lines(), &QAbstractItemModel::rowsInserted, this, &LatePrices::askForNewLines,
            Qt::QueuedConnection);
    connect(stock.operator->(), &ListLoader::stateChanged, this, &LatePrices::follow);
    connect(draft, &BillDraft::lockedChanged, this, &LatePrices::follow);
    connect(qGuiApp, &QGuiApplication::focusObjectChanged, this, &LatePrices::follow);
    connect(openDialogs->sheets(), &QAbstractItemModel::rowsRemoved, this, &LatePrices::follow);
}

void LatePrices::askForNewLines()
{
    if (!stock->loading() && !stock->isFresh()) stock->freshenForBill();
    follow();
}

// Whoever types a price or an amount does so by those that he sees.
static bool isNumberHalfTyped()
{
    const QQuickItem *field = focusedTextField();
    const bool isForNumbers = field && field->property("validator").value<QObject *>();
    return topSheet() || (isForNumbers && field->property("canUndo").toBool());
}

static QStringList newsOf(const DraftLine &before, const DraftLine &now)
{
    QStringList news;
    const auto tell = [&news](const QString &name, double former, double price) {
        if (former != price)
            news += qsTr(
                "pricenow",
                {{u"name"_s, name}, {u"price"_s, Money::price(price)}, {u"before"_s, Money::price(former)}});
    };
    const QString name = now.record().fullName();
    if (now.batches().isEmpty()) tell(name, before.rateForItem(), now.rateForItem());
    for (qsizetype i = 0; i < now.batches().size(); ++i)
        tell(name + u" #"_s + now.batches()[i].batchNumber(), before.batches()[i].selectedPrice,
             now.batches()[i].selectedPrice);
    return news;
}

void LatePrices::follow()
{
    if (m_draft->locked()) m_awaiting.clear(); // it is sent as it was seen
    if (m_awaiting.isEmpty() || isNumberHalfTyped()) return;
    const QSet<int> awaiting = stock->loading() ? m_awaiting : std::exchange(m_awaiting, {});

    QStringList news;
    const QList<DraftLine> lines = m_draft->billItems();
    for (const DraftLine &before : lines)
        if (awaiting.contains(before.stockId) && m_draft->followPrices(before.stockId))
            news += newsOf(before, *m_draft->line(before.stockId));
    if (news.isEmpty()) return;
    m_unreadUntil = Clock::now() + 700;
    m_news = news.join(u'\n');
    utils::showWarning(m_news);
}
