#include "core/data_folder.h"
#include "core/pref_utils.h"
#include "core/preference_store.h"
#include "testing/testing.h"
#include <QDir>
#include <QFile>

class PreferencesTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void damagedFileIsSetAside()
    {
        const QString file = DataFolder::path() + QStringLiteral("/damaged.json");
        QFile damaged(file);
        QVERIFY(damaged.open(QIODevice::WriteOnly));
        damaged.write("{\"quorvan.username\": \"As");
        damaged.close();

        PreferenceStore store(file);
        QVERIFY(store.value(QStringLiteral("username")).isUndefined());
        store.set(QStringLiteral("username"), QStringLiteral("Asha"));
        QVERIFY(store.flush());

        QCOMPARE(PreferenceStore(file).value(QStringLiteral("username")).toString(), QStringLiteral("Asha"));
        const QStringList aside =
            QDir(DataFolder::path()).entryList({QStringLiteral("damaged.json.damaged-*")});
        QCOMPARE(aside.size(), 1);
    }
};

QUORVAN_TEST(PreferencesTest)
#include "tst_preferences.moc"
