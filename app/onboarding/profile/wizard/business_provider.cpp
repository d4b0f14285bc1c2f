/*
 * Lists the wizard's pages in order and keeps the current step within that list.
 */
#include "onboarding/profile/wizard/business_provider.h"

const QList<BusinessPages> &BusinessProvider::businessPages()
{
    // The position in this list is the page number that currentPage holds.
    static const QList<BusinessPages> pages{
        {QT_TR_NOOP("wizardbasics"), "BusinessBasics"},
        {QT_TR_NOOP("wizardcontacts"), "BusineesContactAdd"},
        {QT_TR_NOOP("wizardmap"), "BusinessMaps"},
        {QT_TR_NOOP("wizardworktime"), "BusinessContactDetails"},
        {QT_TR_NOOP("wizardcategories"), "EditBusinessCategories"},
        {QT_TR_NOOP("wizardphotos"), "BusinessPhotoVideo"},
        {QT_TR_NOOP("wizardsocialmedia"), "BusinessSocialMedia"},
        {QT_TR_NOOP("wizardinfo"), "BusinessInfo"},
    };
    return pages;
}

void BusinessProvider::change_page_set(int page)
{
    // current() indexes the list without a check, so with eight pages only 0 to 7 may pass.
    if (page < 0 || page >= pageCount() || page == m_currentPage) return;
    m_currentPage = page;
    Q_EMIT currentPageChanged();
}

void BusinessProvider::reset()
{
    // Goes through the setter, so the signal is sent only if the step really changes.
    change_page_set(0);
    m_firstContactName.clear();
    Q_EMIT firstContactNameChanged();
}
