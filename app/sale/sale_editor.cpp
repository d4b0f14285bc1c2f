#include "sale/sale_editor.h"
#include "business/common_provider.h"
#include "cart/save/invoice_add.h"
#include "core/pages/this_page.h"
#include "dialogs/dialogs.h"
#include "parties/walk_in/walk_in_state.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

SaleEditor::SaleEditor(QObject *parent) : QObject(parent)
{
    connect(&m_draft, &BillDraft::partyChanged, this, &SaleEditor::followParty);
    followParty();

    // For the save and the saved bill. Nothing here waits for them.
    tillSettings->invoiceSettings()->getinvoiceSettings();
    tillSettings->upiIds()->UPIList();

    // Some tills write all their bills in one editor; elsewhere it has closed by then.
    const auto freshen = [this] {
        if (!isClosed()) stock->freshen();
    };
    connect(&m_draft, &BillDraft::cleared, this, freshen, Qt::QueuedConnection);
    freshen();
}

// A walk-in customer pays at once, a named party owes.
void SaleEditor::followParty()
{
    m_totals.setRules({.isPaidInFull = m_draft.selectedParty().id == 0});
}

BillTerms SaleEditor::terms() const
{
    BillTerms terms = m_totals.terms();
    terms.paymentMode = m_payment.method().id;
    terms.paymentModeName = m_payment.paymentMode();
    terms.paymentStatus = terms.paymentModeName == u"upi" ? u"due"_s : terms.paymentModeName;
    terms.invoiceDate = m_date.picked();
    terms.note = m_note.text().trimmed();
    return terms;
}

QCoro::Task<void> SaleEditor::saveOrGenerate()
{
    const QPointer self = this;
    if (!co_await m_scanner.awaitLookUps() || !self) co_return;
    if (m_draft.locked()) co_return; // it is being saved
    if (!isSavable(m_draft)) co_return;

    DraftLock::Hold hold = m_draft.lock();
    BillTerms shown = terms();

    const Loading loading = dialogs::showPelloraLoading();
    co_await tillSettings->posSettings()->getpossetting(); // if that fails, those held will do
    loading.close();
    if (!self || isClosed()) co_return;

    if (asksForWalkIn()) {
        shown.party = co_await askWalkInDetails(m_draft.selectedParty(), this);
        if (!self || isClosed()) co_return;
    }

    if (co_await InvoiceAdd(&m_draft, shown) == SaveOutcome::Saved || !self || !shown.party) co_return;
    // Name and number stay for the next try. A known party counts for one save: the sale is still a
    // walk-in's.
    hold.reset();
    shown.party->id = 0;
    m_draft.setSelectedParty(*shown.party);
}

bool SaleEditor::asksForWalkIn() const
{
    return m_draft.selectedParty().id == 0 &&
           tillSettings->posSettings()->isPermissionIdOn(PosSettings::AskForWalkIn);
}

// A page's objects outlive it for a moment.
bool SaleEditor::isClosed() const
{
    const OpenPage *page = ThisPage::of(this);
    return page && !page->isOpen();
}
