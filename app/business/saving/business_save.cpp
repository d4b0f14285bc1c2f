#include "business/saving/business_save.h"
#include "business/add_busines_provider.h"
#include "business/read_businesses.h"
#include "core/clock.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "server/api.h"
#include "server/exchange.h"
#include "server/session.h"
#include <QScopeGuard>

using namespace Qt::StringLiterals;

static QCoro::Task<Reply> send(const BusinessValues &values)
{
    return Api::formdatarequest(u"business_add Api"_s, HttpMethod::post, u"bussiness/business_add"_s,
                                values.form());
}

QCoro::Task<std::optional<MybusinessDatum>> readBusiness(int businessId)
{
    if (!co_await business->MyBusineesList()) {
        Util::showSnackBar(business->businessList()->failure());
        co_return std::nullopt;
    }
    if (const MybusinessDatum *record = business->businessList()->find(businessId)) co_return *record;
    Util::showSnackBar(qsTr("businessgone"));
    co_return std::nullopt;
}

static bool conclude(const Reply &reply, const QString &success)
{
    Util::showSnackBar(reply.succeeded() ? success : reply.failure());
    if (reply.succeeded()) readBusinesses();
    return reply.succeeded();
}

// The list may be slow to come, or fail.
static void follow(const BusinessValues &values)
{
    const QList<MybusinessDatum> &all = business->businessList()->rows();
    const auto stored = std::ranges::find(all, values.id, &MybusinessDatum::recordId);
    if (stored == all.end()) return;
    const int id = stored->businessId;
    business->businessList()->model()->update(id, [&](MybusinessDatum &record) { values.applyTo(record); });
    if (business->id() == id) business->setSelectedBusiness(id);
}

static QCoro::Task<bool> edit(BusinessValues values)
{
    const Reply reply = co_await send(values);
    if (reply.succeeded()) follow(values);
    if (reply.outcome() == Reply::Uncertain) readBusinesses();
    co_return conclude(reply, qsTr("businesssaved"));
}

QCoro::Task<bool> BusinessSave::BusinessAdd(BusinessValues values)
{
    if (m_saving) co_return false;
    setSaving(true);
    const auto ended = qScopeGuard([this, session = Session::number()] {
        if (session == Session::number()) setSaving(false);
    });
    if (values.id) co_return co_await edit(values);
    co_return co_await registerNew(values);
}

void BusinessSave::setSaving(bool saving)
{
    m_saving = saving;
    Q_EMIT changed();
}

void BusinessSave::reset()
{
    m_unconfirmed = {};
    setSaving(false);
}

QCoro::Task<bool> BusinessSave::registerNew(BusinessValues values)
{
    const QString name = values.name.simplified();
    // Who has it in the list by now, and types another name, means another business.
    if (isUnconfirmedListed() && !m_unconfirmed.names.contains(name, Qt::CaseInsensitive)) m_unconfirmed = {};

    if (!m_unconfirmed.names.isEmpty()) {
        const Search search = co_await searchUnconfirmed();
        if (search != Search::NotThere) co_return search == Search::Found;
        if (Clock::now() < m_unconfirmed.settledFrom) {
            Util::showSnackBar(qsTr("businessnotregistered"));
            co_return false;
        }
    } else if (values.isFirst && !co_await readBusinesses()) {
        Util::showSnackBar(business->businessList()->failure());
        co_return false;
    }
    if (values.isFirst && !co_await isAnother()) co_return false;
    for (const MybusinessDatum &earlier : business->businessList()->rows())
        m_unconfirmed.earlierBusinesses += earlier.businessId;

    const Reply reply = co_await send(values);
    if (reply.succeeded()) m_unconfirmed = {};
    if (reply.outcome() != Reply::Uncertain) co_return conclude(reply, qsTr("businessregistered"));

    // Also if it is not there yet: the server may still be at it.
    m_unconfirmed.names += name;
    m_unconfirmed.settledFrom = Clock::now() + silenceLimit.count();
    const Search search = co_await searchUnconfirmed();
    if (search == Search::NotThere) Util::showSnackBar(qsTr("businessnotregistered"));
    co_return search == Search::Found;
}

// The owner may have registered the same one on another till meanwhile.
QCoro::Task<bool> BusinessSave::isAnother() const
{
    QStringList names;
    for (const MybusinessDatum &listed : business->businessList()->rows())
        if (!m_unconfirmed.earlierBusinesses.contains(listed.businessId)) names += listed.bussinessName;
    if (names.isEmpty()) co_return true;
    co_return co_await dialogs::ask({.title = qsTr("alreadyregistered", {{"business", names.join(u", "_s)}}),
                                     .message = qsTr("wantsecondbusiness"),
                                     .confirm = qsTr("registersecond"),
                                     .suggestsCancel = true});
}

QCoro::Task<BusinessSave::Search> BusinessSave::searchUnconfirmed()
{
    const int session = Session::number();
    if (!co_await readBusinesses()) {
        if (session == Session::number()) Util::showSnackBar(qsTr("registrationunknown"));
        co_return Search::Unknown;
    }
    if (!isUnconfirmedListed()) co_return Search::NotThere;
    m_unconfirmed = {};
    Util::showSnackBar(qsTr("businessregistered"));
    co_return Search::Found;
}

bool BusinessSave::isUnconfirmedListed() const
{
    return std::ranges::any_of(business->businessList()->rows(), [this](const MybusinessDatum &listed) {
        return !m_unconfirmed.earlierBusinesses.contains(listed.businessId) &&
               m_unconfirmed.names.contains(listed.bussinessName.simplified(), Qt::CaseInsensitive);
    });
}
