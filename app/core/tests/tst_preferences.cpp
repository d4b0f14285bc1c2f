#include "core/storage/data_folder.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
#include "testing/full_disk.h"
#include "testing/test_services.h"
#include "testing/testing.h"
#include <QDir>
#include <QDirIterator>

using namespace Qt::StringLiterals;

class PreferencesTest : public QObject {
    Q_OBJECT

    static void write(const QString &file, const QByteArray &text)
    {
        QFile output(file);
        QVERIFY(output.open(QIODevice::WriteOnly));
        output.write(text);
    }

    static QByteArray content(const QString &path)
    {
        QFile file(path);
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    }

    // What the next run of the program finds.
    static void restart()
    {
        const QString folder = DataFolder::path();
        DataFolder::use(folder + u"/another"_s);
        await(PrefUtils::load());
        DataFolder::use(folder);
        await(PrefUtils::load());
    }

    static QVariantList allSettings()
    {
        const auto optional = [](const auto &value) {
            return value ? QVariant::fromValue(*value) : QVariant();
        };
        return {PrefUtils::getToken(),
                PrefUtils::getUserId(),
                PrefUtils::getMobile(),
                PrefUtils::getdeviceId(),
                PrefUtils::getcountry(),
                PrefUtils::getusername(),
                PrefUtils::getUserImage(),
                PrefUtils::getUserAbout(),
                PrefUtils::getreferralcode(),
                PrefUtils::getLastSelectedBusinessId(),
                PrefUtils::getLastStatusDeleteSyncCursor(),
                PrefUtils::getType(),
                PrefUtils::getlanguage(),
                PrefUtils::getprimarycolor(),
                PrefUtils::getIsGridView(),
                optional(PrefUtils::getIsDarkTheme()),
                optional(PrefUtils::getIsPOS()),
                PrefUtils::get_permission(),
                optional(PrefUtils::get_modules_catalog())};
    }

private Q_SLOTS:
    void otherUsersCannotReadTheDataFolder()
    {
        const QString before = DataFolder::path(), folder = before + u"/of an earlier version"_s;
        QVERIFY(QDir().mkpath(folder));
        QVERIFY(QFile::setPermissions(folder, QFile::Permissions(0x7755)));
        DataFolder::use(folder);
        DataFolder::path();
        DataFolder::use(before);
        QVERIFY(!(QFile::permissions(folder) & QFile::Permissions(0x0077)));
        QVERIFY(QFileInfo(folder).isWritable());
    }

    void cleanup()
    {
        PrefUtils::clearPrefs();
        PrefUtils::store().flush();
    }

    void everythingHoldsUntilItIsCleared()
    {
        const QString none;
        const QVariantList defaults{none, none,       none,       none,         none,      none,    none,
                                    none, none,       none,       none,         false,     u"en"_s, none,
                                    true, QVariant(), QVariant(), QJsonArray(), QVariant()};
        QCOMPARE(allSettings(), defaults);

        PrefUtils::setToken(u"secret-token"_s);
        PrefUtils::setUserId(u"7"_s);
        PrefUtils::setMobile(u"9876543210"_s);
        PrefUtils::setdeviceId(u"31"_s);
        PrefUtils::setcountry();
        PrefUtils::setusername(u"आशा"_s);
        PrefUtils::setUserImage(u"people/asha.png"_s);
        PrefUtils::setUserAbout(u"Hello"_s);
        PrefUtils::setreferralcode(u"AB12"_s);
        PrefUtils::setLastSelectedBusinessId(u"5"_s);
        PrefUtils::setLastStatusDeleteSyncCursor(u"99"_s);
        PrefUtils::setType();
        PrefUtils::setlanguage(u"hi"_s);
        PrefUtils::setprimarycolor(u"#112233"_s);
        PrefUtils::setIsGridView(false);
        PrefUtils::setTheme(false);
        PrefUtils::set_permission(u"[1]"_s);
        PrefUtils::set_modules_catalog(u"{\"a\": 1}"_s);
        const QVariantList chosen{u"secret-token"_s,
                                  u"7"_s,
                                  u"9876543210"_s,
                                  u"31"_s,
                                  u"+91"_s,
                                  u"आशा"_s,
                                  u"people/asha.png"_s,
                                  u"Hello"_s,
                                  u"AB12"_s,
                                  u"5"_s,
                                  u"99"_s,
                                  true,
                                  u"hi"_s,
                                  u"#112233"_s,
                                  false,
                                  false,
                                  QVariant(),
                                  QJsonArray{1},
                                  QJsonObject{{u"a"_s, 1}}};
        restart();
        QCOMPARE(allSettings(), chosen);

        PrefUtils::clearPrefs();
        restart();
        QCOMPARE(allSettings(), defaults);
    }

    void damagedCaches_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<bool>("permissionStays");
        QTest::addColumn<bool>("catalogueStays");
        QTest::newRow("broken") << "{" << false << false;
        QTest::newRow("an object") << "{}" << false << true;
        QTest::newRow("a list") << "[]" << true << true;
        QTest::newRow("empty") << "" << true << true;
    }

    void damagedCaches()
    {
        QFETCH(QString, text);
        PrefUtils::set_permission(text);
        PrefUtils::set_modules_catalog(text);
        QCOMPARE(PrefUtils::get_permission(), QJsonArray());
        QCOMPARE(PrefUtils::get_modules_catalog().value_or(QJsonObject()), QJsonObject());
        QTEST(!PrefUtils::store().value(u"permission"_s).isUndefined(), "permissionStays");
        QTEST(!PrefUtils::store().value(u"modules_catalog"_s).isUndefined(), "catalogueStays");
    }

    void noColourWrittenAsNull()
    {
        PrefUtils::setprimarycolor(u"Null"_s);
        QVERIFY(PrefUtils::getprimarycolor().isNull());
    }

    void tokenIsInNoFile()
    {
        PrefUtils::setToken(u"secret-token"_s);
        PrefUtils::setUserId(u"7"_s);
        QVERIFY(PrefUtils::store().flush());
        int files = 0;
        for (QDirIterator file(DataFolder::path(), QDir::Files | QDir::Hidden, QDirIterator::Subdirectories);
             file.hasNext(); ++files)
            QVERIFY(!content(file.next()).contains("secret-token"));
        QVERIFY(files > 0);
    }

    void eachDataFolderHasATokenOfItsOwn()
    {
        const QString first = DataFolder::path();
        const QString second = first + u"/second"_s;
        for (const QString &folder : {first, second}) {
            DataFolder::use(folder);
            await(PrefUtils::load());
            QCOMPARE(PrefUtils::getToken(), QString());
            PrefUtils::setToken(folder);
        }
        for (const QString &folder : {second, first}) {
            DataFolder::use(folder);
            await(PrefUtils::load());
            QCOMPARE(PrefUtils::getToken(), folder);
        }
    }

    void withoutACredentialStoreTheTokenEndsWithTheRun()
    {
        const auto store = std::move(platformServices().secureStorage);
        PrefUtils::setToken(u"secret-token"_s);
        QCOMPARE(PrefUtils::getToken(), u"secret-token"_s);
        platformServices().secureStorage = std::make_unique<MemorySecureStorage>();
        restart();
        QCOMPARE(PrefUtils::getToken(), QString());
    }

    void damagedFileIsSetAside()
    {
        const QString file = DataFolder::path() + u"/damaged.json"_s;
        const QByteArray damaged = "{\"quorvan.username\": \"As";
        write(file, damaged);

        PreferenceStore store(file);
        QVERIFY(store.value(u"username"_s).isUndefined());
        store.set(u"username"_s, u"Asha"_s);
        QVERIFY(store.flush());

        QCOMPARE(PreferenceStore(file).value(u"username"_s), u"Asha"_s);
        const QFileInfoList aside = QDir(DataFolder::path()).entryInfoList({u"damaged.json.damaged-*"_s});
        QCOMPARE(aside.size(), 1);
        QCOMPARE(content(aside[0].filePath()), damaged);
    }

    void fullDiskKeepsTheOldFile()
    {
        const QString file = DataFolder::path() + u"/full.json"_s;
        PreferenceStore store(file);
        store.set(u"username"_s, u"Asha"_s);
        QVERIFY(store.flush());
        const QByteArray before = content(file);

        store.set(u"userAbout"_s, u"Hello"_s);
        const bool written = (FullDisk(), store.flush());
        QVERIFY(!written);
        QCOMPARE(content(file), before);
        QVERIFY(store.flush()); // there is room again
        QCOMPARE(PreferenceStore(file).value(u"userAbout"_s), u"Hello"_s);
    }
};

QUORVAN_TEST(PreferencesTest)
#include "tst_preferences.moc"
