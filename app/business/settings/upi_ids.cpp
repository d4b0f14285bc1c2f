/*
 * Keeps the payment ids in step with the server. The end of each load gives m_coming, which
 * releases whoever waits in haveCome(). Adding, deleting and choosing the default all go through
 * change(), which tells the user how it ended and then reloads. Rows are not edited here, so a
 * change shows only once the reload has brought it. The list may be gone after an await, so a
 * QPointer is checked before members are touched again.
 */
#include "business/settings/upi_ids.h"
#include "core/clock.h"
#include "core/formats/validators.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/api_end_points.h"
#include <QPointer>

using namespace Qt::StringLiterals;

static ListSource upiIdsOf(int business)
{
    return {.label = u"UPIList Api"_s, .path = ApiEndPoints::UPIList(business), .flag = "success"};
}

UpiIds::UpiIds() : BusinessList(upiIdsOf, WhenAsked)
{
    connect(this, &ListLoader::stateChanged, this, [this] {
        if (loading()) return;
        if (lastFailed()) Util::showSnackBar(failure());
        m_coming.give();
    });
}

QCoro::Task<bool> UpiIds::haveCome()
{
    const QPointer self = this;
    if (!wasLoaded()) loadOnce();
    if (loading()) {
        // An Answer that was given, by an earlier load or by a timeout, would end this wait at
        // once, so a new one takes its place. Callers who come during the same wait share it, and
        // the first one's 5 s end it for them too.
        if (m_coming.isGiven()) m_coming = Answer();
        const Answer coming = m_coming;
        Clock::after(5'000, [coming] { coming.give(); });
        co_await coming;
    }
    if (!self) co_return false;
    co_return wasLoaded();
}

void UpiIds::readAgain()
{
    if (wasLoaded()) refreshQuietly(); // else haveCome() asks, or waits for who has asked
}

QString UpiIds::payee() const
{
    const auto chosen = std::ranges::find_if(rows(), &UpiListDatum::isDefault);
    // With no rows, value(0) is a default-made datum, whose upiId is empty.
    return chosen != rows().end() ? chosen->upiId : rows().value(0).upiId;
}

QCoro::Task<bool> UpiIds::UPIAdd(QString typed)
{
    if (m_upiSaving || !selectedBusiness()) co_return false;
    const QString upiId = typed.trimmed();
    if (!extString::isValidUpiId(upiId)) {
        Util::showSnackBar(qsTr(u"invalidupiid"_s));
        co_return false;
    }

    const QPointer self = this;
    const QJsonObject body{{u"upi_id"_s, upiId}, {u"business_id"_s, QString::number(selectedBusiness())}};
    // Set before the first await, so that a second call meanwhile returns false above and sends
    // nothing.
    setUpiSaving(true);
    const bool isAdded = co_await change(Api::request(u"UPIAdd Api"_s, HttpMethod::post, u"upi_ids"_s, body));
    if (self) setUpiSaving(false);
    co_return isAdded;
}

QCoro::Task<bool> UpiIds::DeleteUPI(int id)
{
    return change(Api::request(u"DeleteUPI Api"_s, HttpMethod::delete_, ApiEndPoints::DeleteUPI(id)),
                  qsTr("upiiddeleted"));
}

QCoro::Task<bool> UpiIds::SetUPIDefault(int id)
{
    return change(Api::request(u"SetUPIDefault Api"_s, HttpMethod::patch, ApiEndPoints::SetUPIDefault(id)),
                  qsTr("upiidisdefault"));
}

QCoro::Task<bool> UpiIds::change(QCoro::Task<Reply> asked, QString success)
{
    const QPointer self = this;
    const Reply reply = co_await asked;
    const bool isDone = reply.succeeded("success");
    const bool isUncertain = reply.outcome() == Reply::Uncertain;
    if (isUncertain)
        utils::showWarning(reply.failure()); // a list that can't be read again doesn't push it aside
    else
        Util::showSnackBar(isDone ? success : reply.failure());
    if (self && (isDone || isUncertain)) refresh(); // it may have been done all the same
    co_return isDone;
}

void UpiIds::setUpiSaving(bool saving)
{
    m_upiSaving = saving;
    Q_EMIT upiSavingChanged();
}
