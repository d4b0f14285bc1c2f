#include "onboarding/registration/business_form.h"
#include "business/add_busines_provider.h"
#include "business/categories/business_categories.h"
#include "business/read_businesses.h"
#include "business/saving/business_save.h"
#include "components/fields/digit_input_formatter.h"
#include "core/at_most.h"
#include "core/formats/validators.h"
#include "core/pages/pages.h"
#include "core/pages/this_page.h"
#include "core/storage/pref_utils.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/responsive.h"
#include "server/connection.h"
#include "server/raised.h"
#include "server/session.h"

using namespace Qt::StringLiterals;

BusinessForm::BusinessForm(QObject *parent) : QObject(parent)
{
    connect(businessCategories->subChildCategories(), &ListLoader::stateChanged, this,
            &BusinessForm::changed);
    connect(business->businessList(), &ListLoader::stateChanged, this, &BusinessForm::takeCategories);
    connect(&appContainer.read(businessSave), &BusinessSave::changed, this, &BusinessForm::savingChanged);
    connect(this, &BusinessForm::changed, this, [this] { ThisPage::setUnsaved(this, isEdited()); });
}

static QString contactsOf(const MybusinessDatum &record)
{
    if (record.businessId) return record.contactDetails;
    const BusinessContact own{
        .phone = PrefUtils::getMobile(), .receiveCalls = true, .receiveNotifications = true};
    return own.toContactDetails();
}

// As its field shows it.
static QString phoneOf(const MybusinessDatum &record)
{
    const QString phone = BusinessContact::firstOf(contactsOf(record)).value_or(BusinessContact()).phone;
    return DigitInputFormatter::digitsOf(phone, u"91"_s);
}

static BusinessValues valuesOf(const MybusinessDatum &record)
{
    return {.id = record.recordId,
            .gstRegistered = record.isGstRegistered(),
            .gstNo = record.gstNo,
            .gstPercentage = record.gstPercentage,
            .name = record.bussinessName,
            .emails = record.bussinessEmails,
            .address = record.address1,
            .contactDetails = contactsOf(record),
            .categories = businessCategories->mappedTo(record)};
}

void BusinessForm::open(const QVariant &record)
{
    fillWithNewest(record.value<MybusinessDatum>());
}

QCoro::Task<void> BusinessForm::fillWithNewest(MybusinessDatum record)
{
    using namespace std::chrono_literals;
    const QPointer self = this;
    fill(record);
    const Answer categories = atMost(5s, businessCategories->Sub_Childcategory());
    if (!isNew()) {
        const QVariant isRead = co_await atMost(5s, business->MyBusineesList()); // the record may be days old
        if (!self) co_return;
        const MybusinessDatum *stored = business->businessList()->find(record.businessId);
        if (isRead.toBool() && stored) fill(*stored);
    } else if (!business->businessList()->count()) {
        m_untyped.isFirst = true;
        readBusinesses(); // another till may have registered it
    }
    co_await categories;
    if (!self) co_return;
    m_isFilled = true;
    Q_EMIT changed();
}

void BusinessForm::fill(const MybusinessDatum &record)
{
    m_record = record;
    m_untyped = {.id = m_record.recordId, .gstPercentage = m_record.gstPercentage};
    m_gstRegistered = m_record.isGstRegistered();
    m_gstNo = m_record.gstNo;
    m_name = m_record.bussinessName;
    m_address = m_record.address1;
    m_email = m_record.bussinessEmails;
    m_phone = phoneOf(m_record);
    m_chosenCategories.clear();
    Q_EMIT changed();
}

// The page that chooses them for a business lies over this one; what is typed here stays.
void BusinessForm::takeCategories()
{
    const MybusinessDatum *stored = business->businessList()->find(m_record.businessId);
    if (!stored || stored->categoryMappings == m_record.categoryMappings) return;
    m_record.categoryMappings = stored->categoryMappings;
    Q_EMIT changed();
}

void BusinessForm::setLogo(const QString &file)
{
    m_untyped.logoFile = file;
    m_untyped.logoRemoved = false;
    if (file.isEmpty()) m_untyped.removeBusinessLogo();
    Q_EMIT changed();
}

// Looked up each time, so that categories which come late are matched with the record, too.
QList<SubChild_CategoryModalDatum> BusinessForm::selectedCategories() const
{
    if (!isNew()) return businessCategories->mappedTo(m_record);
    QList<SubChild_CategoryModalDatum> chosen;
    for (const int id : m_chosenCategories)
        if (const auto *category = businessCategories->subChildCategories()->find(id)) chosen += *category;
    return chosen;
}

QVariantList BusinessForm::categoryItems() const
{
    QVariantList items;
    for (const SubChild_CategoryModalDatum &category : selectedCategories())
        items += QVariant::fromValue(category);
    return items;
}

void BusinessForm::chooseCategories(const QList<int> &ids)
{
    m_chosenCategories = ids;
    Q_EMIT changed();
}

QString BusinessForm::gstNoError(const QString &gstNo)
{
    if (gstNo.trimmed().isEmpty()) return qsTr("enter");
    return extString::isValidGST(gstNo) ? QString() : qsTr("valid");
}

BusinessValues BusinessForm::values() const
{
    BusinessValues values = m_untyped;
    values.gstRegistered = m_gstRegistered;
    values.gstNo = m_gstNo;
    values.name = m_name;
    values.emails = m_email;
    values.address = m_address;
    values.contactDetails = contactsOf(m_record);
    if (m_phone != phoneOf(m_record))
        values.contactDetails = BusinessContact::withPhone(values.contactDetails, m_phone);
    values.categories = selectedCategories();
    return values;
}

bool BusinessForm::isEdited() const
{
    return !logoFile().isEmpty() || values().form().fields() != valuesOf(m_record).form().fields();
}

bool BusinessForm::isSaving() const
{
    return m_saving || businessSave->businessSaving();
}

// What led to the form goes with it, unless the user has turned to another page, or would lose input.
static void leave(OpenPage *form)
{
    const bool isInFront = form == panelNavProvider->current();
    form->close(true);
    if (!isInFront) return;
    if (!responsive->isMobile() && !Pages::anyHoldsUnsavedInput())
        panelNavProvider->reset();
    else if (PanelPage *beneath = panelNavProvider->top();
             beneath && beneath->name() == u"InvoiceIntroScreen")
        beneath->close();
}

static QCoro::Task<void> offerCategories()
{
    if (co_await dialogs::ask({.title = qsTr("nofittingcategory"),
                               .message = qsTr("nofittingcategoryadvice"),
                               .confirm = qsTr("choosecategories")}))
        panelNavProvider->push(u"ServiceCategory"_s);
}

static void tellWhyNoCategory(bool isNew)
{
    if (!businessCategories->subChildCategories()->wasLoaded())
        Util::showSnackBar(qsTr("categoriesneeded"));
    else if (isNew)
        Util::showSnackBar(qsTr("selectbusinesscategory"));
    else
        offerCategories();
}

QCoro::Task<void> BusinessForm::save()
{
    if (isSaving()) co_return;
    if (selectedCategories().isEmpty()) co_return tellWhyNoCategory(isNew());

    const QPointer page = ThisPage::of(this);
    const bool triesToRemoveEmail = !m_record.bussinessEmails.isEmpty() && m_email.trimmed().isEmpty();
    const Raised saving(this, &BusinessForm::m_saving, &BusinessForm::savingChanged);
    const auto send = [values = values(), record = m_record,
                       session = Session::number()]() -> QCoro::Task<bool> {
        if (session != Session::number()) co_return false;
        if (!record.businessId) co_return co_await businessSave->BusinessAdd(values);
        const std::optional<MybusinessDatum> stored = co_await readBusiness(record.businessId);
        if (!stored) co_return false;
        co_return co_await businessSave->BusinessAdd(values.onTopOf(valuesOf(*stored), valuesOf(record)));
    };
    if (co_await Connection::callApiWithInternetCheck(send) != true) co_return;
    if (triesToRemoveEmail) utils::showWarning(qsTr("emailstays")); // the server has no way to empty it
    if (page && page->isOpen()) leave(page);
}
