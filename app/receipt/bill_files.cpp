#include "receipt/bill_files.h"
#include "bills/figures/bill_facts.h"
#include "components/files/share.h"
#include "components/pictures/paper_logo.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "media/directories.h"
#include "media/media_files.h"
#include "paper/pages/pdf_file.h"
#include "server/session.h"

using namespace Qt::StringLiterals;

// Its path; empty: it could not be made. Nothing: the session has ended meanwhile, or the user knows why.
static QCoro::Task<std::optional<QString>> pdfOf(Bill bill)
{
    const int session = Session::number();
    const bool areKnown = co_await BillSettings::areKnown();
    if (session != Session::number()) co_return std::nullopt;
    if (!areKnown) {
        Util::showSnackBar(qsTr("nothingshared", {{"why", BillSettings::failure()}}));
        co_return std::nullopt;
    }
    BillOnPaper paper{.bill = bill, .settings = BillSettings::current(), .logo = {}, .upiLink = {}};
    paper.logo = co_await paperLogo(BillFacts(bill, paper.settings).logoPath);
    if (session != Session::number()) co_return std::nullopt;
    const QString file = co_await pages::generatePdfFile(paper);
    co_return session == Session::number() ? std::optional(file) : std::nullopt;
}

static QString shareText(const Bill &bill)
{
    return u"Dear %1, \nYour Tessam Book transaction statement is attached in PDF format 📑\n"
           "Thank you for using Quorvan.Invoice #%2\nAmount: %3"_s.arg(
               bill.partyName.isEmpty() ? u"CASH"_s : bill.partyName, bill.invoiceId,
               Money::rupees(bill.totalAmount.value_or(Money::unknown)));
}

QCoro::Task<void> billFiles::share(Bill bill, QPointer<QObject> asker)
{
    const Loading loading = dialogs::showLoading();
    const std::optional<QString> file = co_await pdfOf(bill);
    loading.close();
    if (!file || !asker) co_return;
    if (file->isEmpty())
        Util::showSnackBar(qsTr("billpdffailed"));
    else
        Share::open(shareText(bill), *file);
}

// Nobody has asked for it, so the window stays free for the next sale.
QCoro::Task<void> billFiles::sendInvoiceToPartyChat(Bill bill)
{
    const std::optional<QString> file = co_await pdfOf(bill);
    if (!file) co_return;
    if (file->isEmpty()) co_return utils::showWarning(qsTr("billchatnopdf"));
    const QString copy =
        co_await MediaFiles::sendMediaToUsers(Directories::fileSentDir(), *file, MediaFiles::Kind::file);
    if (copy.isEmpty())
        utils::showWarning(qsTr("billchatnotsaved"));
    else
        Util::showSnackBar(qsTr("billchatsaved"));
}
