#pragma once
#include "core/lists/row_list.h"
#include "onboarding/profile/categories/child_category_datum.h"

// What a business says that it is, on three levels. A change on one level empties those below it.
class EditBusinessCategorieState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QList<int> selectedSuperCategories MEMBER m_superCategories NOTIFY changed) // their ids
    Q_PROPERTY(RowListModel *childCategories READ childCategories CONSTANT)
    Q_PROPERTY(QVariantList selectedChildCategories MEMBER m_selectedChildCategories NOTIFY changed)
    Q_PROPERTY(QVariantList selectedSubCategories MEMBER m_selectedSubCategories NOTIFY changed)
public:
    using QObject::QObject;

    RowListModel *childCategories() { return &m_childCategories; }

    Q_INVOKABLE static void getdata();
    Q_INVOKABLE void toggleSuperCategory(int id);
    Q_INVOKABLE void chooseCategories(const QVariantList &chosen); // rows as the field gives them

Q_SIGNALS:
    void changed();

private:
    QList<int> m_superCategories;
    RowList<ChildCategoryDatum, &ChildCategoryDatum::id> m_childCategories{this};
    QVariantList m_selectedChildCategories;
    QVariantList m_selectedSubCategories;
};
