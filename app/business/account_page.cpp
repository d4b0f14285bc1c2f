/*
 * Pushes SettingScreen without parameters, with a check that accepts any parameters.
 */
#include "business/account_page.h"
#include "navigation/push_once.h"

void AccountPage::open()
{
    pushOnce(QStringLiteral("SettingScreen"), {}, [](const QVariantMap &) { return true; });
}
