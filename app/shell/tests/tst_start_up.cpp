#include "core/deployment.h"
#include "core/storage/pref_utils.h"
#include "core/translation_provider.h"
#include "core/unfinished_work.h"
#include "dialogs/dialogs.h"
#include "navigation/root_navigator.h"
#include "platform/platform_services.h"
#include "shell/start_up.h"
#include "testing/testing.h"
#include <QQuickView>
#include <QSqlDatabase>

class StartUpTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void showsTheFirstPageOnADesktopWithoutAnyService()
    {
        platformServices() = {};
        Deployment::use({{QStringLiteral("printerScanAddress"), QStringLiteral("127.0.90.7")}});
        PrefUtils::setlanguage(QStringLiteral("hi"));
        QQuickView view;
        startUp(&view);
        QTRY_VERIFY(rootNavigator->current());
        QCOMPARE(rootNavigator->current()->name(), QStringLiteral("Splashsreen"));
        QCOMPARE(view.status(), QQuickView::Ready);
        QCOMPARE(translationProvider->currentLang(), QStringLiteral("hi"));
        QVERIFY(platformServices().scanAddresses);
        QCOMPARE(platformServices().scanAddresses->all().value(0), QStringLiteral("127.0.90.1"));

        QTRY_VERIFY(QSqlDatabase::contains());
        QCOMPARE(QSqlDatabase::database().driverName(), QStringLiteral("QSQLITE"));
        QVERIFY(QSqlDatabase::database().isOpen());

        // A page that ends the program must not do so under a receipt that is printing.
        const UnfinishedWork::UnderWay print;
        Q_EMIT view.engine()->exit(0);
        QTRY_COMPARE(openDialogs->sheets()->rowCount(), 1);
    }
};

QUORVAN_TEST(StartUpTest)
#include "tst_start_up.moc"
