/*
 * Measures the media folders in worker threads and empties the chosen ones once the user has
 * agreed. Selection mode has no flag of its own: it lasts while at least one item is selected. The
 * coroutines keep a QPointer to this state and look at it after a wait, as the page may have
 * closed meanwhile. A clearing measures the folders again before it drops the selection and tells
 * the outcome.
 */
#include "settings/storage/manage_storage_screen_state.h"
#include "core/theme.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include <QCoroFuture>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;

static QString sizeOf(const QList<StorageItem *> &items)
{
    qint64 bytes = 0;
    for (const StorageItem *item : items)
        bytes += item->bytes;
    return StorageItem::fmt(bytes);
}

static QStringList pathsOf(const QList<StorageItem *> &items)
{
    QStringList paths;
    for (const StorageItem *item : items)
        paths += item->path;
    return paths;
}

static void tell(StorageFiles::Remains remains)
{
    // Files known to remain outrank a folder that could not be listed: with files = 2 and
    // mayBeMore set, the count is told.
    if (remains.files == 1)
        utils::showWarning(qsTr("onefileremains"));
    else if (remains.files > 1)
        utils::showWarning(qsTr("filesremain", {{"count", remains.files}}));
    else if (remains.mayBeMore)
        utils::showWarning(qsTr("folderunreadable"));
    else
        Util::showSnackBar(qsTr("storagecleared"), theme->primaryColor().name());
}

QString ManageStorageScreenState::selectedSize() const
{
    return sizeOf(selectedItems());
}

QString ManageStorageScreenState::totalSize() const
{
    return sizeOf(m_items);
}

QList<StorageItem *> ManageStorageScreenState::selectedItems() const
{
    QList<StorageItem *> selected = m_items;
    // Works on a copy of the list, so m_items keeps its items.
    selected.removeIf([](const StorageItem *item) { return !item->selected; });
    return selected;
}

void ManageStorageScreenState::enterSelectionMode(int index)
{
    if (selectionMode()) return;
    m_items[index]->selected = true;
    announce();
}

void ManageStorageScreenState::toggleItem(int index)
{
    if (!selectionMode()) return;
    m_items[index]->selected = !m_items[index]->selected;
    announce();
}

void ManageStorageScreenState::selectAll(bool selected)
{
    for (StorageItem *item : std::as_const(m_items))
        item->selected = selected;
    announce();
}

void ManageStorageScreenState::announce()
{
    // An item's size and tick hang on its own signal, the sums and the mode on that of this state,
    // so both are needed.
    for (StorageItem *item : std::as_const(m_items))
        Q_EMIT item->changed();
    Q_EMIT changed();
}

QCoro::Task<void> ManageStorageScreenState::scanSizes()
{
    const QPointer self = this;
    // Loops over a copy, as m_items dies with the page while the loop waits.
    for (StorageItem *item : QList(m_items)) {
        const qint64 bytes = co_await QtConcurrent::run(&StorageFiles::folderSize, m_files, item->path);
        if (!self) co_return;
        item->bytes = bytes;
    }
    m_scanning = false;
    announce();
}

QCoro::Task<void> ManageStorageScreenState::clearIfAgreed()
{
    const QPointer self = this;
    QStringList labels;
    for (const StorageItem *item : selectedItems())
        labels += qsTr(item->label);
    const bool agrees =
        co_await dialogs::ask({.title = qsTr("clearselected"),
                               .message = qsTr("willberemoved", {{"kinds", labels.join(u", "_s)}}),
                               .confirm = qsTr("clear"),
                               .confirmColor = Theme::danger(),
                               .suggestsCancel = true});
    // While the question was open the selection may have been dropped, or another clearing may
    // have begun.
    if (agrees && self && selectionMode() && !m_clearing) co_await clearSelected();
}

QCoro::Task<void> ManageStorageScreenState::clearSelected()
{
    const QPointer self = this;
    m_clearing = true;
    Q_EMIT changed();
    const StorageFiles::Remains remains =
        co_await QtConcurrent::run(&StorageFiles::deleteContents, m_files, pathsOf(selectedItems()));
    if (self) co_await scanSizes();
    if (!self) co_return;
    // Lowered before exitSelection(), whose signal then announces this too.
    m_clearing = false;
    exitSelection();
    tell(remains);
}
