/*
 * Gives QML the media folders as items, together with sums and a selection mode that are worked
 * out from the items at each read. The items alone hold what is selected, so the counts cannot
 * drift from the ticks. Measuring starts with construction, and clearing starts only from
 * confirmClear().
 */
#pragma once
#include "settings/storage/storage_files.h"
#include "settings/storage/storage_item.h"
#include <QCoroTask>

// The space that the media folders take, which of them are chosen, and their clearing.
class ManageStorageScreenState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariant items READ items CONSTANT)
    Q_PROPERTY(bool scanning MEMBER m_scanning NOTIFY changed)
    Q_PROPERTY(bool clearing MEMBER m_clearing NOTIFY changed)
    Q_PROPERTY(bool selectionMode READ selectionMode NOTIFY changed)
    Q_PROPERTY(bool allSelected READ allSelected NOTIFY changed)
    Q_PROPERTY(int selectedCount READ selectedCount NOTIFY changed)
    Q_PROPERTY(QString selectedSize READ selectedSize NOTIFY changed)
    Q_PROPERTY(QString totalSize READ totalSize NOTIFY changed)
public:
    // The scan runs up to its first wait in here, so files set by useFiles() serve from the second
    // folder on.
    ManageStorageScreenState() { scanSizes(); }
    void useFiles(std::shared_ptr<const StorageFiles> files) { m_files = std::move(files); } // for tests

    QVariant items() const { return QVariant::fromValue(QObjectList(m_items.begin(), m_items.end())); }
    int selectedCount() const { return int(selectedItems().size()); }
    bool selectionMode() const { return selectedCount() > 0; }
    bool allSelected() const { return selectedCount() == m_items.size(); }
    QString selectedSize() const;
    QString totalSize() const;

    Q_INVOKABLE void enterSelectionMode(int index); // nothing in selection mode
    Q_INVOKABLE void toggleItem(int index);         // nothing outside it
    // With 3 of 4 selected the fourth joins them; with 4 of 4 all are dropped, which ends
    // selection mode.
    Q_INVOKABLE void toggleSelectAll() { selectAll(!allSelected()); }
    Q_INVOKABLE void exitSelection() { selectAll(false); }
    Q_INVOKABLE void confirmClear() { clearIfAgreed(); }

Q_SIGNALS:
    void changed();

private:
    QList<StorageItem *> selectedItems() const;
    void selectAll(bool selected);
    void announce();
    QCoro::Task<void> scanSizes();
    QCoro::Task<void> clearIfAgreed();
    QCoro::Task<void> clearSelected();

    // The items are children of this object and go with it; the list only points to them.
    QList<StorageItem *> m_items = StorageItem::all(this);
    std::shared_ptr<const StorageFiles> m_files =
        std::make_shared<StorageFiles>(); // a pass outlives the page
    // Raised for the first scan alone; during the one after a clearing m_clearing is still set.
    bool m_scanning = true;
    bool m_clearing = false;
};
