#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "dialogs/dialogs.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

class UpiIdManagerTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    std::optional<TestWindow> m_window;
    Answer m_sheet;

    static QStringList ids() // the default one with a star
    {
        QStringList all;
        for (const UpiListDatum &id : tillSettings->upiIds()->rows())
            all += id.upiId + (id.isDefault ? "*" : "");
        return all;
    }
    bool shows(const QString &text) { return m_window->find(text); }
    void click(const QString &text) { QVERIFY2(m_window->click(text), qPrintable(text)); }
    void open() { m_sheet = Util::showAdaptiveSheet(u"PaymentCollection"_s); }

private Q_SLOTS:
    void init()
    {
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        m_server.control("reset");
        QVERIFY(signIn());
        QVERIFY(await(business->MyBusineesList()));
        business->setSelectedBusiness(1);
        m_window.emplace();
    }
    void cleanup()
    {
        openDialogs->closeSheets();
        m_window.reset();
        endSession();
    }

    void addsChoosesAndDeletes()
    {
        open();
        QTRY_VERIFY(shows("sharmakirana@okbank"));
        click("Save UPI ID");
        QVERIFY(shows("Enter UPI ID"));
        m_window->type("shop@b");
        m_window->press(Qt::Key_Return);
        QVERIFY(shows("Enter Valid UPI ID"));
        m_window->press(Qt::Key_End);
        m_window->type("ank ");
        m_window->press(Qt::Key_Return);
        QTRY_COMPARE(ids(), (QStringList{"sharmakirana@okbank*", "9876543210@upi", "shop@bank"}));
        QCOMPARE(m_window->activeFocusItem()->property("text"), "");

        click("9876543210@upi");
        QTRY_COMPARE(ids(), (QStringList{"sharmakirana@okbank", "9876543210@upi*", "shop@bank"}));

        click("Delete UPI ID");
        QTRY_VERIFY(shows("Remove \"shop@bank\" from your saved UPI IDs?"));
        click("Cancel");
        QTRY_VERIFY(!shows("Cancel"));
        QCOMPARE(m_server.requests("upi_ids/3"), 0);
        click("Delete UPI ID");
        click("Delete");
        QTRY_COMPARE(ids(), (QStringList{"sharmakirana@okbank", "9876543210@upi*"}));
    }

    void aFailedListDoesNotLookEmpty()
    {
        m_server.control("fail", {{"path", "upi_ids"}, {"status", 500}});
        open();
        QTRY_VERIFY(shows("Retry"));
        QVERIFY(!shows("No UPI IDs saved yet."));
        click("Retry");
        QTRY_VERIFY(shows("sharmakirana@okbank"));
    }

    void onlyItsCrossClosesIt()
    {
        open();
        QTRY_VERIFY(shows("sharmakirana@okbank"));
        m_window->press(Qt::Key_Escape);
        m_window->press(Qt::Key_Back);
        m_window->clickAt({5, 5});
        QVERIFY(!m_sheet.isGiven());
        QVERIFY(!OpenPage::anyHoldsUnsavedInput());
        m_window->type("shop");
        QVERIFY(OpenPage::anyHoldsUnsavedInput());
        click("Close");
        QVERIFY(m_sheet.isGiven());
    }

    void inANarrowWindowItCanBeDragged()
    {
        m_window.emplace(QSize(400, 720));
        QVERIFY(await(tillSettings->upiIds()->UPIList()));
        open();
        QTRY_VERIFY(shows("sharmakirana@okbank"));
        const auto top = [this] {
            m_window->grabWindow();
            return m_window->find("Manage Saved UPI IDs")->mapToScene({}).toPoint().y();
        };
        QPoint hand(200, top());
        QTest::mousePress(&*m_window, Qt::LeftButton, {}, hand);
        while (hand.y() > 20)
            QTest::mouseMove(&*m_window, hand -= {0, 15});
        QTest::mouseRelease(&*m_window, Qt::LeftButton, {}, hand);
        QTRY_VERIFY(top() < 140);
        QVERIFY(top() > 50); // no higher than nine tenths of the window
        click("Close");
        QVERIFY(m_sheet.isGiven());
    }
};

QUORVAN_TEST(UpiIdManagerTest)
#include "tst_upi_id_manager.moc"
