#include "core/fonts.h"
#include "core/provider.h"
#include "core/set_up_features.h"
#include "core/storage/data_folder.h"
#include "core/translation_service.h"
#include "testing/test_services.h"
#include "testing/testing.h"
#include <QApplication>
#include <QFileInfo>
#include <QTemporaryDir>

struct RegisteredTest {
    QString name;
    std::function<QObject *()> make;
};

static QList<RegisteredTest> &tests()
{
    static QList<RegisteredTest> tests;
    return tests;
}

int registerTest(const char *file, std::function<QObject *()> make)
{
    const QString name = QFileInfo(QString::fromUtf8(file)).completeBaseName().remove(QStringLiteral("tst_"));
    tests().append({name, std::move(make)});
    return 0;
}

// usage: program [test [options of Qt Test]]; without a name it runs all tests
int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM",
            qgetenv("QUORVAN_TEST_PLATFORM").isEmpty() ? "offscreen" : qgetenv("QUORVAN_TEST_PLATFORM"));
    qputenv("QT_QUICK_BACKEND", "software");
    // Compiled QML holds indexes into the types of its build, so none may come from another run.
    const QTemporaryDir compiledQml;
    qputenv("QML_DISK_CACHE_PATH", compiledQml.path().toLocal8Bit() + '/');
    QApplication application(argc, argv);
    application.setApplicationName(QStringLiteral("Quorvan tests"));

    QStringList options = application.arguments();
    const QString wanted = options.size() > 1 ? options.takeAt(1) : QString();
    setUpFeatures();
    loadFonts();

    int failures = 0;
    bool found = false;
    for (const RegisteredTest &test : tests()) {
        if (!wanted.isEmpty() && test.name != wanted) continue;
        found = true;
        const QTemporaryDir folder;
        DataFolder::use(folder.path());
        registerTestServices();
        TranslationService::instance().changeLanguage(QStringLiteral("en"));
        const std::unique_ptr<QObject> object(test.make());
        failures += QTest::qExec(object.get(), options);
        appContainer.clear();
    }
    if (!found) qCritical("no such test: %s", qPrintable(wanted));
    return found ? failures : 1;
}
