#include "core/deployment.h"
#include "core/lists/object_list.h"
#include "dialogs/dialogs.h"
#include "navigation/root_navigator.h"
#include "platform/platform_services.h"
#include "shell/start_up.h"
#include "testing/testing.h"
#include <QQuickView>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

static QByteArray at(const char *address)
{
    return R"({"serverRoot": "%1"})"_ba.replace("%1", address);
}

class BrokenSettingsTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { Deployment::useFile(m_path); }

    void areToldByTheirPlace_data()
    {
        QTest::addColumn<QByteArray>("text");
        QTest::addColumn<QString>("fault");
        const auto line = [](int number) { return u".* near line %1 of /.*settings.json."_s.arg(number); };
        QTest::newRow("sound") << R"({"serverRoot": "https://till.example"})"_ba << u""_s;
        QTest::newRow("nothing set") << "{}"_ba << u""_s;
        QTest::newRow("no quote") << "{\n\"serverRoot\": https://till.example\n}"_ba << line(2);
        QTest::newRow("cut off") << "{\n\n\"serverRoot\": \"https"_ba << line(3);
        QTest::newRow("empty") << ""_ba << line(1);
        QTest::newRow("no object") << "[]"_ba << line(1);
        QTest::newRow("no scheme") << "{\n\"serverRoot\": \"till.example\"\n}"_ba << line(2);
        QTest::newRow("no colon") << "{\n\"serverRoot\": \"https//till.example\"\n}"_ba << line(2);
        QTest::newRow("readable by the whole Wi-Fi")
            << at("http://192.168.1.5:8000/")
            << u".* line 1 of .*settings.json has to begin with https://."_s;
        QTest::newRow("a name that begins like this computer's")
            << at("http://localhost.example") << u".*https://."_s;
        QTest::newRow("within this computer") << at("http://localhost:8000/") << u""_s;
        QTest::newRow("and by its number") << at("http://127.0.0.1:8000/") << u""_s;
        QTest::newRow("no certificate")
            << R"({"extraCertificateAuthority": "ca.pem"})"_ba << u".* opened: /.*/ca.pem"_s;
    }

    void areToldByTheirPlace()
    {
        QFETCH(QByteArray, text);
        QFETCH(QString, fault);
        write(text);
        Deployment::readAgain();
        const QRegularExpression pattern(u"^%1$"_s.arg(fault));
        QVERIFY2(pattern.match(Deployment::fault()).hasMatch(), qPrintable(Deployment::fault()));
    }

    void keepTheProgramFromAnotherServerUntilTheyAreMended()
    {
        platformServices() = {};
        write("{");
        Deployment::readAgain();
        QQuickView view;
        startUp(&view);
        const QAbstractItemModel *sheets = openDialogs->sheets();
        QTRY_COMPARE(sheets->rowCount(), 1);
        QVERIFY(!rootNavigator->current());

        write("{}");
        sheets->index(0, 0).data(Qt::UserRole).value<Sheet *>()->close(true);
        QTRY_VERIFY(rootNavigator->current());
    }

    // The last test, for its second file stays in use.
    void anAddressThatAnotherFileReplacesIsNoFault()
    {
        write(at("http://192.168.1.5:8000/"));
        Deployment::readAgain();
        QVERIFY(!Deployment::fault().isEmpty());
        const QString later = m_folder.filePath(u"later.json"_s);
        write(at("https://till.example"), later);
        Deployment::useFile(later);
        QCOMPARE(Deployment::fault(), u""_s);
    }

private:
    void write(const QByteArray &text) const { write(text, m_path); }
    static void write(const QByteArray &text, const QString &path)
    {
        QFile file(path);
        QVERIFY(file.open(QIODevice::WriteOnly));
        file.write(text);
    }

    const QTemporaryDir m_folder;
    const QString m_path = m_folder.filePath(u"settings.json"_s);
};

QUORVAN_TEST(BrokenSettingsTest)
#include "tst_broken_settings.moc"
