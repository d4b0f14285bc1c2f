#include "business/pos_settings.h"
#include "business/add_busines_provider.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "server/api_end_points.h"

using namespace Qt::StringLiterals;

static ListSource settingsOf(int business)
{
    return {.label = u"possetting Api"_s, .path = ApiEndPoints::possetting(business), .flag = "success"};
}

PosSettings::PosSettings() : BusinessList(settingsOf, WhenAsked) {}

QCoro::Task<bool> PosSettings::pos_settingsupdate()
{
    if (rows().isEmpty()) co_return false; // they have not come yet
    QJsonArray permissions;
    for (const PosSettingDatum &setting : rows())
        permissions +=
            QJsonObject{{u"permission_id"_s, setting.permissionId},
                        {u"status"_s, setting.isPermissionOn() ? PosSettingDatum::On : PosSettingDatum::Off}};

    const Loading loading = dialogs::showLoading();
    const Reply reply =
        co_await Api::request(u"pos_settingsupdate Api"_s, HttpMethod::put, u"pos_settings/bulk"_s,
                              {{u"business_id"_s, business->id()}, {u"permissions"_s, permissions}});
    const bool isSaved = reply.succeeded("success");
    if (isSaved)
        Util::showSnackBar(reply.message().isEmpty() ? qsTr(u"settingssaved"_s) : reply.message());
    else
        Util::showSnackBar(reply.failure(qsTr(u"settingsnotsaved"_s)));
    co_return isSaved;
}

bool PosSettings::isPermissionIdOn(int id, bool defaultValue) const
{
    const PosSettingDatum *setting = find(id);
    return setting ? setting->isPermissionOn() : defaultValue;
}

void PosSettings::togglePermission(int id, bool on)
{
    model()->update(id, [on](PosSettingDatum &setting) {
        setting.status = on ? PosSettingDatum::On : PosSettingDatum::Off;
    });
}
