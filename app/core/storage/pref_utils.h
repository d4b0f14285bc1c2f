#pragma once
#include <QCoroTask>
#include <QJsonArray>
#include <QJsonObject>
#include <QString>
#include <optional>

class PreferenceStore;

// Everything that is kept between runs, by name. An absent text reads as a null QString.
class PrefUtils {
public:
    // Reads the file and the protected token; afterwards every getter answers from memory.
    static QCoro::Task<void> load();

    static QString getToken();
    static QString getUserId();
    static QString getMobile();
    static QString getdeviceId();
    static QString getcountry();
    static QString getusername();
    static QString getUserImage();
    static QString getUserAbout();
    static QString getreferralcode();
    static bool getType();
    static bool isStaffDevice() { return getType(); } // it was linked by its owner's QR code
    static QString getlanguage(const QString &otherwise = QStringLiteral("en"));
    static QString getprimarycolor();
    static std::optional<bool> getIsDarkTheme();
    static bool getIsGridView();
    static std::optional<bool> getIsPOS();
    static QString getLastSelectedBusinessId();
    static QJsonArray get_permission();
    static std::optional<QJsonObject> get_modules_catalog();
    static QString getLastStatusDeleteSyncCursor();

    static void setToken(const QString &token);
    static void setUserId(const QString &id);
    static void setMobile(const QString &mobile);
    static void setdeviceId(const QString &id);
    static void setcountry();
    static void setusername(const QString &name);
    static void setUserImage(const QString &path);
    static void setUserAbout(const QString &about);
    static void setreferralcode(const QString &code);
    static void setType();
    static void setlanguage(const QString &code);
    static void setprimarycolor(const QString &hex);
    static void setTheme(std::optional<bool> dark);
    static void setIsGridView(bool grid);
    static void setLastSelectedBusinessId(const QString &id);
    static void set_permission(const QString &json);
    static void set_modules_catalog(const QString &json);
    static void setLastStatusDeleteSyncCursor(const QString &cursor);
    static void set_last_delete_sync();
    static void clear_sync_cursor();
    static void clearAccount(); // what belongs to the device stays: its language, looks and printers
    static void clearPrefs();

    // For keys that one feature alone knows, such as the printers'.
    static PreferenceStore &store();
};
