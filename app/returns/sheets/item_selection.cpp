#include "returns/sheets/item_selection.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "returns/lines/line_count.h"
#include "stock/stock_list.h"

QString EnrichedReturnItem::trackingTag() const
{
    if (trackingType == Tracking::None) return {};
    return trackingType == Tracking::Batch ? qsTr("batchtracked") : qsTr("serialtracked");
}

static EnrichedReturnItem enriched(const BillItem &item, int place, const ReturnLineItem *existing)
{
    const StockListDatum *product = stock->find(item.stockId);
    const auto tracking = product ? std::optional(product->trackingType) : std::nullopt;
    EnrichedReturnItem line{existing ? *existing : ReturnLineItem::fromBillItem(item, {}, tracking),
                            product ? product->subCategoryId : 0, existing != nullptr};
    line.place = place;
    return line;
}

ItemSelection::ItemSelection(QObject *parent) : QObject(parent)
{
    m_found.searchIn(&m_names);
}

void ItemSelection::setEditor(ReturnEditor *editor)
{
    m_editor = editor;
    QList<EnrichedReturnItem> lines;
    for (const BillItem &item : editor ? editor->billItems() : QList<BillItem>()) {
        const int place = int(lines.size());
        lines.append(enriched(item, place, editor->items()->find(place)));
    }
    m_enriched.replaceRows(lines);
    Q_EMIT editorChanged();
}

QList<int> ItemSelection::categories() const
{
    QList<int> ids;
    for (const EnrichedReturnItem &line : m_enriched.rows())
        if (!ids.contains(line.categoryId)) ids.append(line.categoryId);
    return ids;
}

void ItemSelection::setSelectedCategoryId(int id)
{
    m_selectedCategoryId = id;
    m_found.setFilter(
        [this, id](int row) { return id == AllCategories || m_enriched.at(row).categoryId == id; });
    Q_EMIT categoryChanged();
}

void ItemSelection::type(const QString &text)
{
    m_typedCount.hear(text);
    searchFor(&m_found, text, &m_typedCount);
}

void ItemSelection::toggle(int place)
{
    m_typedCount.choose();
    m_enriched.update(place, [](EnrichedReturnItem &line) { line.selected = !line.selected; });
    awaitCount(place);
}

void ItemSelection::awaitCount(int place)
{
    const EnrichedReturnItem *line = m_enriched.find(place);
    if (!line || !line->selected) return;
    const auto put = [this](const ReturnLineItem &before, const ReturnLineItem &after) {
        const EnrichedReturnItem *line = m_enriched.find(before.place);
        if (!line->selected || static_cast<const ReturnLineItem &>(*line) != before) return false;
        return m_enriched.update(
            before.place, [&](EnrichedReturnItem &line) { static_cast<ReturnLineItem &>(line) = after; });
    };
    m_typedCount.begin(countOf(*line, put), !line->isWhole());
}

void ItemSelection::stepQty(int place, int step)
{
    changeQty(place, [step](ReturnLineItem &line) { return line.stepQty(step); });
}

void ItemSelection::setQty(int place, int quantity)
{
    if (quantity == 0)
        m_enriched.update(place, [](EnrichedReturnItem &line) { line.selected = false; });
    else
        changeQty(place, [quantity](ReturnLineItem &line) { return line.setQty(quantity); });
}

void ItemSelection::refuseQty(int place)
{
    m_enriched.update(place, [](EnrichedReturnItem &line) {
        line.refuseQty(ReturnLineItem::NoBatch);
        line.selected = true;
    });
}

void ItemSelection::changeQty(int place, const std::function<bool(ReturnLineItem &)> &change)
{
    m_typedCount.choose();
    m_enriched.update(place, [&](EnrichedReturnItem &line) {
        if (line.trackingTag().isEmpty() && !change(line)) Util::showSnackBar(qsTr("morethanbilled"));
        line.selected = true;
    });
    awaitCount(place);
}

static void askForLine()
{
    utils::showWarning(qsTr("chooselinefirst"), QStringLiteral("nomatch"));
}

// Unless a line has been ticked anew, Enter means the marked one. Those of the editor came ticked, and one
// that the search hides was not searched for.
void ItemSelection::enter(int markedPlace)
{
    if (m_typedCount.end()) return confirm();
    // Many goods have a figure in their names, and who types 4 with nothing ticked has not searched for it.
    const bool isNumber = TypedCount::reads(m_found.query());
    if (markedPlace < 0 && m_found.count() == 1 && !isNumber) markedPlace = m_found.sourceRow(0);
    if (m_found.count() == 0 || (markedPlace < 0 && isNumber)) {
        m_typedCount.doubt();
        if (m_found.count()) return askForLine();
        return utils::showWarning(qsTr("nomatch", {{"text", m_found.query()}}), QStringLiteral("nomatch"));
    }
    const auto before = [this](const EnrichedReturnItem &line) {
        return m_editor ? m_editor->items()->find(line.place) : nullptr;
    };
    const auto isNew = [&](const EnrichedReturnItem &line) {
        const bool isHidden = !m_found.query().isEmpty() && m_found.rowOf(line.place) < 0;
        return line.selected && !before(line) && !isHidden;
    };
    const auto isChanged = [&](const EnrichedReturnItem &line) {
        return line.selected && before(line) && *before(line) != line;
    };
    if (std::ranges::none_of(m_enriched.rows(), isNew)) {
        if (markedPlace < 0 && std::ranges::none_of(m_enriched.rows(), isChanged)) return askForLine();
        m_enriched.update(markedPlace, [](EnrichedReturnItem &line) { line.selected = true; });
    }
    confirm();
}

void ItemSelection::confirm()
{
    m_typedCount.end();
    QList<ReturnLineItem> lines;
    for (const EnrichedReturnItem &line : m_enriched.rows()) {
        if (!line.selected) continue;
        if (line.isRefused() && line.trackingTag().isEmpty()) { // others are typed in the editor
            Q_EMIT quantityCalled(line.place);
            return utils::showWarning(qsTr("itemsnotadded"));
        }
        lines.append(line);
    }
    if (m_editor) m_editor->items()->merge(lines);
    ThisPage::close(this);
}
