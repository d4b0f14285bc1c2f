#include "business/settings/pos_settings.h"
#include "core/at_most.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "server/api_end_points.h"

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

static ListSource settingsOf(int business)
{
    return {.label = u"possetting Api"_s, .path = ApiEndPoints::possetting(business), .flag = "success"};
}

// The others are on by default.
static constexpr PosSettings::Id offByDefault[]{PosSettings::PrintBill, PosSettings::ShowTerms,
                                                PosSettings::ShowGst};

PosSettings::PosSettings() : SettingsList(settingsOf, WhenAsked) {}

QCoro::Task<bool> PosSettings::getpossetting()
{
    co_return (co_await atMost(5s, load())).toBool();
}

QCoro::Task<bool> PosSettings::pos_settingsupdate(int businessId, QList<PosSettingDatum> settings)
{
    QJsonArray permissions;
    for (const PosSettingDatum &setting : std::as_const(settings))
        permissions +=
            QJsonObject{{u"permission_id"_s, setting.permissionId},
                        {u"status"_s, setting.isPermissionOn() ? PosSettingDatum::On : PosSettingDatum::Off}};

    const Loading loading = dialogs::showLoading();
    const Reply reply =
        co_await Api::request(u"pos_settingsupdate Api"_s, HttpMethod::put, u"pos_settings/bulk"_s,
                              {{u"business_id"_s, businessId}, {u"permissions"_s, permissions}});
    const bool isSaved = reply.succeeded("success");
    Util::showSnackBar(isSaved ? qsTr("settingssaved") : reply.failure(qsTr("settingsnotsaved")));

    if (businessId != selectedBusiness()) co_return isSaved;
    if (isSaved) model()->replaceRows(settings);
    // An answer that is under way may be older than the save; without an answer only the server knows.
    if (isSaved ? state() == State::Loading : reply.outcome() == Reply::Uncertain) load();
    co_return isSaved;
}

bool PosSettings::isOn(Id setting) const
{
    return isPermissionIdOn(setting, std::ranges::find(offByDefault, setting) == std::end(offByDefault));
}

bool PosSettings::isPermissionIdOn(int id, bool defaultValue) const
{
    const PosSettingDatum *setting = find(id);
    return setting ? setting->isPermissionOn() : defaultValue;
}
