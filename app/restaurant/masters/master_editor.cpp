#include "restaurant/masters/master_editor.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "restaurant/masters/table_changes.h"
#include "stock/menu_labels/menu_label_changes.h"
#include "stock/menu_labels/menu_labels.h"
#include "stock/stock_list.h"

static QCoro::Task<void> closeWhenSaved(QPointer<MasterEditor> editor, QCoro::Task<ChangeOutcome> saving)
{
    const ChangeOutcome outcome = co_await saving;
    if (editor && outcome.isDone()) ThisPage::close(editor);
}

static QCoro::Task<void> askToDelete(QString name, QCoro::Task<ChangeOutcome> (*remove)(int), int id)
{
    if (co_await dialogs::ask(
            {.title = qsTr("masterdeletequestion", {{"name", name}}), .suggestsCancel = true}))
        co_await remove(id);
}

void MasterEditor::saveTable(int id, const QString &name, const QString &code, int seats)
{
    closeWhenSaved(this, RestroTableCreate({id, name, code, seats}));
}

void MasterEditor::deleteTable(int id, const QString &name)
{
    askToDelete(name, RestroDeleteTable, id);
}

// The server takes all of a label's products at once. Since the list was loaded, the product editor may have
// given it others, here or at another till.
static QCoro::Task<void> saveTicks(QPointer<MasterEditor> editor, int id, QString name, QVariantMap ticks)
{
    const Loading loading = dialogs::showLoading();
    if (!co_await menuLabels->load() || !editor) co_return; // it says so itself
    closeWhenSaved(editor, saveMenuLabel({id, name, editor->productsOf(id, ticks)}));
}

void MasterEditor::saveLabel(int id, const QString &name, const QVariantMap &ticks)
{
    if (ticks.isEmpty())
        closeWhenSaved(this, saveMenuLabel({id, name}));
    else
        saveTicks(this, id, name, ticks);
}

void MasterEditor::deleteLabel(int id, const QString &name)
{
    askToDelete(name, deleteMenuLabel, id);
}

QList<int> MasterEditor::productsOf(int labelId, const QVariantMap &ticks) const
{
    QList<int> ids;
    if (const MenuListDatum *label = menuLabels->find(labelId))
        for (const MenuListDatum::MenuProduct &product : label->products)
            ids.append(product.productId);
    for (auto tick = ticks.begin(); tick != ticks.end(); ++tick) {
        ids.removeAll(tick.key().toInt());
        if (tick.value().toBool()) ids.append(tick.key().toInt());
    }
    return ids;
}

int MasterEditor::productOf(int stockId) const
{
    const StockListDatum *product = stock->find(stockId);
    return product ? product->productId : 0;
}
