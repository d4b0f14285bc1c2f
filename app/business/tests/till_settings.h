#pragma once
#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "testing/testing.h"

// Switches these settings of the selected business, at the server and here.
[[nodiscard]] inline bool saveTillSettings(const QHash<int, bool> &switches)
{
    PosSettings *settings = tillSettings->posSettings();
    if (!await(settings->load())) return false;
    QList<PosSettingDatum> copy = settings->rows();
    for (PosSettingDatum &setting : copy)
        setting.turn(switches.value(setting.permissionId, setting.isPermissionOn()));
    return await(settings->pos_settingsupdate(business->id(), copy));
}
