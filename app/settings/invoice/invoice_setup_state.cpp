/*
 * Lets the user edit the invoice settings and saves them on top of the record as it is by then.
 * m_loaded is the record as it came, m_typed the copy being edited, and m_legalRows the legal
 * details as rows of their own; edited() joins the last two again. News of the record comes in
 * through takeStored(), news of the bills through followBills(). save() asks the server once more
 * before it writes.
 */
#include "settings/invoice/invoice_setup_state.h"
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include <QPointer>

static InvoiceSettingData forEditing(const QList<InvoiceSettingData> &records)
{
    InvoiceSettingData settings = records.value(0);
    // Without a record these three start switched on.
    if (records.isEmpty())
        settings.showShopLogo = settings.showMobileNumber = settings.showCustomerDueBalance = true;
    settings.saleCounter =
        settings.saleInvoiceCounter ? QString::number(*settings.saleInvoiceCounter) : QString();
    for (QString *prefix : {&settings.salePrefix, &settings.saleReturnPrefix, &settings.purchasePrefix,
                            &settings.purchaseReturnPrefix})
        *prefix = prefix->trimmed();
    for (OtherLegalDetail &detail : settings.otherLegalDetails) {
        detail.label = detail.label.trimmed();
        detail.value = detail.value.trimmed();
    }
    return settings;
}

InvoiceSetupState::InvoiceSetupState(QObject *parent) : QObject(parent)
{
    connect(&m_stored, &ListLoader::stateChanged, this, &InvoiceSetupState::takeStored);
    connect(&appContainer.read(billList), &ListLoader::stateChanged, this, &InvoiceSetupState::followBills);
    m_stored.getinvoiceSettings();
    billList->loadOnce();
}

bool InvoiceSetupState::areFirst() const
{
    return m_stored.wasLoaded() && m_stored.rows().isEmpty();
}

// The server takes a first number only before the first sale, and drops it later without a word.
bool InvoiceSetupState::canSetCounter() const
{
    return billList->newestId() == 0;
}

void InvoiceSetupState::addLegalDetail()
{
    // Numbers only go up, so an id can't come to mean another row, even after takeStored() has
    // built the rows anew.
    m_legalRows.append({LegalRow{++m_lastRowId, {}, {}}});
    Q_EMIT changed();
}

void InvoiceSetupState::setLegalDetail(int rowId, const QString &label, const QString &value)
{
    m_legalRows.update(rowId, [=](LegalRow &row) { row = {rowId, label, value}; });
    Q_EMIT changed();
}

void InvoiceSetupState::removeLegalDetail(int rowId)
{
    m_legalRows.remove(rowId);
    Q_EMIT changed();
}

void InvoiceSetupState::takeStored()
{
    if (areFirst()) return; // what is typed stays, also while the server is asked once more
    m_typed = m_loaded = forEditing(m_stored.rows());
    m_legalRows.clear();
    for (const OtherLegalDetail &detail : std::as_const(m_loaded.otherLegalDetails))
        m_legalRows.append({LegalRow{++m_lastRowId, detail.label, detail.value}});
    Q_EMIT changed();
}

void InvoiceSetupState::followBills()
{
    if (!canSetCounter()) m_typed.saleCounter = m_loaded.saleCounter; // another till was first
    Q_EMIT changed();
}

InvoiceSettingData InvoiceSetupState::edited() const
{
    InvoiceSettingData settings = m_typed;
    settings.otherLegalDetails.clear();
    for (const LegalRow &row : m_legalRows.rows())
        settings.otherLegalDetails += OtherLegalDetail{{}, row.label, row.value};
    return settings;
}

QCoro::Task<void> InvoiceSetupState::save()
{
    if (!m_stored.wasLoaded()) co_return;
    const QPointer self = this;
    const Loading loading = dialogs::showLoading();
    InvoiceSettings *shared = tillSettings->invoiceSettings();
    const bool wereFirst = areFirst();
    // The first time, m_stored itself is asked again, to see whether a record has appeared. Later
    // it is the shared list: reloading m_stored would run takeStored() and replace what is typed.
    const bool hasAnswered = co_await (wereFirst ? m_stored : *shared).load();
    if (!self || !hasAnswered) co_return;
    // A record has appeared, and takeStored() puts it in place of what was typed, so nothing is
    // sent.
    if (wereFirst != areFirst()) co_return Util::showSnackBar(qsTr("settingsmadeelsewhere"));

    InvoiceSettingData settings = edited();
    if (shared->count() > 0)
        settings = settings.onTopOf(forEditing(shared->rows()), m_sent + QList{m_loaded});
    // Noted before the wait, so that a save whose answer fails still counts at the next try.
    m_sent += edited();
    const bool isSaved = co_await shared->invoiceSettings(business->id(), settings);
    if (isSaved && self) ThisPage::close(this);
}
