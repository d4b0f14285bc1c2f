#pragma once
#include "business/categories/category_records.h"
#include "core/lists/row_search.h"
#include <QCoroTask>

struct MybusinessDatum;

// The categories that the owner has ticked for the selected business.
class ServiceCategoryState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowSearch *found READ found CONSTANT)
    Q_PROPERTY(QList<int> tickedIds MEMBER m_ticked NOTIFY changed)
    Q_PROPERTY(QString tickedNames READ tickedNames NOTIFY changed)
public:
    explicit ServiceCategoryState(QObject *parent = nullptr);

    RowSearch *found() { return &m_found; }
    QString tickedNames() const;

    Q_INVOKABLE void toggleCategory(int id);
    Q_INVOKABLE void submit() { save(); }

Q_SIGNALS:
    void changed();

private:
    void follow(const MybusinessDatum &stored);
    QList<SubChild_CategoryModalDatum> selectedSubChildCategories() const;
    QCoro::Task<void> save();

    const int m_business;
    QList<int> m_present;
    QList<int> m_ticked; // in the order of choosing
    SearchTexts m_texts;
    RowSearch m_found;
};
