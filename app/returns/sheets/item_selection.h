#pragma once
#include "core/lists/row_search.h"
#include "returns/return_editor.h"
#include <QPointer>

// A line of the original bill in the item sheet.
struct EnrichedReturnItem : ReturnLineItem {
    Q_GADGET
    Q_PROPERTY(bool selected MEMBER selected CONSTANT)
    Q_PROPERTY(QString trackingTag READ trackingTag CONSTANT) // empty: the sheet sets its quantity
public:
    int categoryId = 0; // 0: none
    bool selected = false;

    QString trackingTag() const;
    bool operator==(const EnrichedReturnItem &) const = default;
};

// The state of SelectItemsFromBillSheet. A line that the editor has already starts as it stands there.
class ItemSelection : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ReturnEditor *editor READ editor WRITE setEditor NOTIFY editorChanged)
    Q_PROPERTY(RowSearch *found READ found CONSTANT)
    Q_PROPERTY(TypedCount *typedCount READ typedCount CONSTANT)
    Q_PROPERTY(QList<int> categories READ categories NOTIFY editorChanged)
    Q_PROPERTY(
        int selectedCategoryId READ selectedCategoryId WRITE setSelectedCategoryId NOTIFY categoryChanged)
public:
    enum Category { AllCategories = -1 };
    Q_ENUM(Category)

    explicit ItemSelection(QObject *parent = nullptr);

    ReturnEditor *editor() const { return m_editor; }
    void setEditor(ReturnEditor *editor);
    RowSearch *found() { return &m_found; }
    TypedCount *typedCount() { return &m_typedCount; }
    QList<int> categories() const;
    int selectedCategoryId() const { return m_selectedCategoryId; }
    void setSelectedCategoryId(int id);

    Q_INVOKABLE void type(const QString &text); // a search, or how many come of the line that was ticked last
    Q_INVOKABLE void toggle(int place);
    Q_INVOKABLE void stepQty(int place, int step);    // these three also tick the line
    Q_INVOKABLE void setQty(int place, int quantity); // but 0 takes its tick away
    Q_INVOKABLE void refuseQty(int place);            // it must be typed again before the line is added
    Q_INVOKABLE void enter(int markedPlace);          // -1: none is marked
    Q_INVOKABLE void confirm();

Q_SIGNALS:
    void quantityCalled(int place); // to the keyboard
    void editorChanged();
    void categoryChanged();

private:
    void awaitCount(int place);
    void changeQty(int place, const std::function<bool(ReturnLineItem &)> &change);

    QPointer<ReturnEditor> m_editor;
    int m_selectedCategoryId = AllCategories;
    RowList<EnrichedReturnItem, &EnrichedReturnItem::place> m_enriched{this};
    SearchTexts m_names{&m_enriched, [this](int row) { return QStringList{m_enriched.at(row).fullName()}; }};
    RowSearch m_found{this};
    TypedCount m_typedCount{this};
};
