#include "catalogue/categories/service_category_state.h"
#include "business/add_busines_provider.h"
#include "business/categories/business_categories.h"
#include "business/saving/business_save.h"
#include "core/pages/this_page.h"
#include "core/translation_provider.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"

using namespace Qt::StringLiterals;

static auto *offered()
{
    return businessCategories->subChildCategories()->model();
}

ServiceCategoryState::ServiceCategoryState(QObject *parent)
    : QObject(parent),
      m_business(business->id()),
      m_texts(offered(),
              [](int row) { return QStringList{translationProvider->listed(offered()->at(row).name)}; })
{
    follow(business->selectedBusiness());
    m_found.searchIn(&m_texts);
    connect(businessCategories->subChildCategories(), &ListLoader::stateChanged, this,
            &ServiceCategoryState::changed);
    businessCategories->Sub_Childcategory();
}

// Takes over what has been changed elsewhere. The user's own ticks stay.
void ServiceCategoryState::follow(const MybusinessDatum &stored)
{
    const QList<int> before = std::exchange(m_present, {});
    for (const CategoryMapping &mapping : stored.categoryMappings)
        if (mapping.type == CategoryMapping::SubCategory) m_present += mapping.categoryId;
    m_ticked.removeIf([&](int id) { return before.contains(id) && !m_present.contains(id); });
    for (const int id : std::as_const(m_present))
        if (!before.contains(id) && !m_ticked.contains(id)) m_ticked += id;
}

QList<SubChild_CategoryModalDatum> ServiceCategoryState::selectedSubChildCategories() const
{
    QList<SubChild_CategoryModalDatum> categories;
    for (const int id : m_ticked)
        if (const auto *category = offered()->find(id)) categories += *category;
    return categories;
}

QString ServiceCategoryState::tickedNames() const
{
    QStringList names;
    for (const SubChild_CategoryModalDatum &category : selectedSubChildCategories())
        names += category.name;
    return names.join(u", "_s);
}

void ServiceCategoryState::toggleCategory(int id)
{
    if (!m_ticked.removeAll(id)) m_ticked += id;
    ThisPage::setUnsaved(this, !std::ranges::is_permutation(m_ticked, m_present));
    Q_EMIT changed();
}

QCoro::Task<void> ServiceCategoryState::save()
{
    if (selectedSubChildCategories().isEmpty()) co_return Util::showSnackBar(qsTr("selectbusinesscategory"));
    const QPointer self = this;
    const Loading loading = dialogs::showLoading();
    const std::optional<MybusinessDatum> stored = co_await readBusiness(m_business);
    if (!self || !stored) co_return;
    follow(*stored);
    BusinessValues values = BusinessValues::unchanged(*stored);
    values.categories = selectedSubChildCategories();
    if (co_await businessSave->BusinessAdd(values) && self) ThisPage::close(this, true);
}
