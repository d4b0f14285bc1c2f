/*
 * Maps named settings to keys of one PreferenceStore, which belongs to the current data folder and
 * is opened on first use. Getters go through text() and flag(), which treat a value of the wrong
 * type as absent; setters change memory and leave the writing to the store. The session token
 * takes another way, through ProtectedToken, so load() has to finish before getToken() can give
 * the token of an earlier run.
 */
#include "core/storage/pref_utils.h"
#include "core/storage/data_folder.h"
#include "core/storage/preference_store.h"
#include "core/storage/protected_token.h"
#include <QJsonDocument>
#include <memory>

using namespace Qt::StringLiterals;

static QString text(const QString &key)
{
    const QJsonValue value = PrefUtils::store().value(key);
    return value.isString() ? value.toString() : QString();
}

// Tells "absent" from "false", so that each getter can choose its own default: getType() falls
// back to false, getIsGridView() to true.
static std::optional<bool> flag(const QString &key)
{
    const QJsonValue value = PrefUtils::store().value(key);
    return value.isBool() ? std::optional(value.toBool()) : std::nullopt;
}

PreferenceStore &PrefUtils::store()
{
    static std::unique_ptr<PreferenceStore> store;
    static QString folder;
    if (!store || folder != DataFolder::path()) {
        // The old store goes first, because its destructor still writes pending changes to its own
        // file. References from earlier store() calls end here, so don't keep one across a change
        // of data folder.
        store.reset();
        folder = DataFolder::path();
        store = std::make_unique<PreferenceStore>(folder + u"/preferences.json"_s);
    }
    return *store;
}

QCoro::Task<void> PrefUtils::load()
{
    store();
    co_await ProtectedToken::load();
}

// clang-format off
QString PrefUtils::getToken() { return ProtectedToken::value(); }
QString PrefUtils::getUserId() { return text(u"userId"_s); }
QString PrefUtils::getMobile() { return text(u"mobile"_s); }
QString PrefUtils::getdeviceId() { return text(u"deviceId"_s); }
QString PrefUtils::getcountry() { return text(u"country"_s); }
QString PrefUtils::getusername() { return text(u"username"_s); }
QString PrefUtils::getUserImage() { return text(u"userImage"_s); }
QString PrefUtils::getUserAbout() { return text(u"userAbout"_s); }
QString PrefUtils::getreferralcode() { return text(u"referralcode"_s); }
bool PrefUtils::getType() { return flag(u"type"_s).value_or(false); }
std::optional<bool> PrefUtils::getIsDarkTheme() { return flag(u"isDarkTheme"_s); }
bool PrefUtils::getIsGridView() { return flag(u"isGridView"_s).value_or(true); }
std::optional<bool> PrefUtils::getIsPOS() { return flag(u"isPOS"_s); }
QString PrefUtils::getLastSelectedBusinessId() { return text(u"lastSelectedBusinessId"_s); }
QString PrefUtils::getLastStatusDeleteSyncCursor() { return text(u"last_status_delete_sync_cursor"_s); }
// clang-format on

QString PrefUtils::getlanguage(const QString &otherwise)
{
    const QString code = text(u"changelanguage"_s);
    return code.isNull() ? otherwise : code;
}

QString PrefUtils::getprimarycolor()
{
    const QString hex = text(u"primarycolor"_s);
    // The word "null" in any case counts as no colour.
    return hex.toUpper() == "NULL"_L1 ? QString() : hex;
}

QJsonArray PrefUtils::get_permission()
{
    const QString json = text(u"permission"_s);
    if (json.isEmpty()) return {};
    const QJsonDocument document = QJsonDocument::fromJson(json.toUtf8());
    // Text that isn't an array is dropped from the store, so it isn't parsed again; array() then
    // gives an empty list.
    if (!document.isArray()) store().remove(u"permission"_s);
    return document.array();
}

std::optional<QJsonObject> PrefUtils::get_modules_catalog()
{
    const QString json = text(u"modules_catalog"_s);
    if (json.isEmpty()) return std::nullopt;
    const QJsonDocument document = QJsonDocument::fromJson(json.toUtf8());
    // Only text that can't be parsed is dropped. Valid JSON of another kind, such as an array,
    // stays stored but still reads as nothing.
    if (document.isNull()) store().remove(u"modules_catalog"_s);
    return document.isObject() ? std::optional(document.object()) : std::nullopt;
}

// clang-format off
void PrefUtils::setToken(const QString &token) { ProtectedToken::set(token); }
void PrefUtils::setUserId(const QString &id) { store().set(u"userId"_s, id); }
void PrefUtils::setMobile(const QString &mobile) { store().set(u"mobile"_s, mobile); }
void PrefUtils::setdeviceId(const QString &id) { store().set(u"deviceId"_s, id); }
void PrefUtils::setcountry() { store().set(u"country"_s, u"+91"_s); }
void PrefUtils::setusername(const QString &name) { store().set(u"username"_s, name); }
void PrefUtils::setUserImage(const QString &path) { store().set(u"userImage"_s, path); }
void PrefUtils::setUserAbout(const QString &about) { store().set(u"userAbout"_s, about); }
void PrefUtils::setreferralcode(const QString &code) { store().set(u"referralcode"_s, code); }
// Takes no argument: the way back to false is clearAccount() or clearPrefs(), which drop the key.
void PrefUtils::setType() { store().set(u"type"_s, true); }
void PrefUtils::setlanguage(const QString &code) { store().set(u"changelanguage"_s, code); }
void PrefUtils::setprimarycolor(const QString &hex) { store().set(u"primarycolor"_s, hex); }
void PrefUtils::setIsGridView(bool grid) { store().set(u"isGridView"_s, grid); }
void PrefUtils::setLastSelectedBusinessId(const QString &id) { store().set(u"lastSelectedBusinessId"_s, id); }
void PrefUtils::set_permission(const QString &json) { store().set(u"permission"_s, json); }
void PrefUtils::set_modules_catalog(const QString &json) { store().set(u"modules_catalog"_s, json); }
// Stores a fixed text, the start of the Unix epoch, and not the current time.
void PrefUtils::set_last_delete_sync() { store().set(u"last_delete_sync"_s, u"1970-01-01 00:00:00"_s); }
void PrefUtils::clear_sync_cursor() { store().remove(u"msg_sync_cursor"_s); }
// clang-format on

void PrefUtils::setLastStatusDeleteSyncCursor(const QString &cursor)
{
    store().set(u"last_status_delete_sync_cursor"_s, cursor);
}

void PrefUtils::setTheme(std::optional<bool> dark)
{
    // Without a value the key is removed, so that getIsDarkTheme() answers "not chosen" and not
    // "light".
    if (dark)
        store().set(u"isDarkTheme"_s, *dark);
    else
        store().remove(u"isDarkTheme"_s);
}

void PrefUtils::clearAccount()
{
    ProtectedToken::set({});
    // These are beginnings of keys, not whole ones: "printer_" keeps "printer_7" as well. What
    // isn't listed goes, "type", "permission" and the user's data among it, so a new setting that
    // belongs to the device needs an entry here.
    store().keepOnly({u"changelanguage"_s, u"isDarkTheme"_s, u"primarycolor"_s, u"isGridView"_s,
                      u"saved_printer"_s, u"saved_paper_size"_s, u"saved_page_size"_s, u"active_printer_id"_s,
                      u"printer_"_s, u"barcode_roll_size"_s});
}

void PrefUtils::clearPrefs()
{
    // The token is not in the store, so clearing the store alone would leave it behind.
    ProtectedToken::set({});
    store().clear();
}
