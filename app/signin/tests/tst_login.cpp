#include "core/deployment.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "navigation/panel_navigation_provider.h"
#include "signin/tests/login_window.h"
#include <QClipboard>
#include <QGuiApplication>
#include <QQmlEngine>
#include <QSignalSpy>

class LoginTest : public LoginWindow {
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        m_server.control(u"reset"_s);
        open();
    }
    void cleanup() { close(); }

    void signsInWithTheKeyboardAlone()
    {
        m_window->type(u"98765"_s);
        m_window->press(Qt::Key_Return);
        QVERIFY(m_window->find(u"Please enter valid phone number"_s));
        QGuiApplication::clipboard()->setText(u"+91 98765 43210"_s);
        m_window->press(Qt::Key_A, Qt::ControlModifier);
        m_window->press(Qt::Key_V, Qt::ControlModifier);
        QVERIFY(m_window->find(u"9876543210"_s));

        m_window->press(Qt::Key_Return);
        QTRY_COMPARE(messages->snackBar().text, qsTr(u"checkbox"_s));
        QCOMPARE(m_server.requests(u"auth/sendotp"_s), 0);
        m_window->press(Qt::Key_Space);
        m_window->press(Qt::Key_Return);
        QTRY_COMPARE(focused(), u"enterotp"_s);
        QQuickItem *footer = m_window->find(qsTr(u"joint"_s));
        QVERIFY(footer);
        QTRY_VERIFY(footer->mapToScene({0, footer->height()}).y() <= m_window->height());

        m_window->type(u"00000"_s);
        m_window->press(Qt::Key_Return);
        QVERIFY(m_window->find(qsTr(u"fillotp"_s)));
        m_window->type(u"0"_s);
        QSignalSpy toasts(messages.operator->(), &Messages::toast);
        m_window->press(Qt::Key_Return);
        QTRY_COMPARE(toasts.size(), 1);
        QCOMPARE(toasts[0][0].toString(), u"Invalid OTP"_s);
        QTRY_VERIFY(m_window->find(qsTr(u"login"_s))); // the button is back

        m_window->type(u"123456"_s); // in place of the wrong one
        m_window->press(Qt::Key_Return);
        QTRY_COMPARE(openPages(), QStringList(u"BottomBar"_s));
        QCOMPARE(m_server.requests(u"auth/verifyotp"_s), 2);
    }

    void theLanguageIsChosenBeforeAnythingElse()
    {
        QVERIFY(m_window->click(u"हिन्दी"_s));
        QTRY_VERIFY(m_window->find(u"OTP भेजें"_s) && !m_window->find(u"हिन्दी"_s));
        m_window->type(u"98765"_s); // the keyboard is where it was
        QVERIFY(m_window->find(u"98765"_s));
        QVERIFY(m_window->click(u"English"_s));
        QTRY_VERIFY(m_window->find(u"Send OTP"_s));
    }

    void impatienceHasOneCodeSent()
    {
        m_server.control(u"delay"_s, {{u"path"_s, u"auth/sendotp"_s}, {u"ms"_s, 500}});
        m_window->type(u"9876543210"_s);
        QVERIFY(m_window->click(qsTr(u"agree"_s)));
        m_window->press(Qt::Key_Return);
        QVERIFY(!m_window->find(qsTr(u"sendotp"_s)));
        m_window->press(Qt::Key_Return);
        QTRY_COMPARE(focused(), u"enterotp"_s);
        QCOMPARE(m_server.requests(u"auth/sendotp"_s), 1);
    }

    void theCodeIsSentAgainAfterAMinute()
    {
        haveCodeSent();
        const qint64 sent = Clock::now();
        Clock::stopAt(sent + 58500);
        QTRY_VERIFY(m_window->find(u"00:2s"_s));
        QVERIFY(!m_window->find(u"Resend"_s));

        Clock::stopAt(sent + 60000);
        m_window->type(u"12"_s);
        QTRY_VERIFY(m_window->find(u"Resend"_s));
        QVERIFY(m_window->click(u"Resend"_s));
        QTRY_COMPARE(m_server.requests(u"auth/sendotp"_s), 2);
        QVERIFY(m_window->find(u"00:60s"_s));
        QVERIFY(!m_window->find(u"12"_s));
    }

    void thePencilGoesBackToTheNumber()
    {
        haveCodeSent();
        m_window->type(u"12"_s);
        QVERIFY(m_window->click(qsTr(u"changenumber"_s)));
        QVERIFY(!m_window->find(u"12"_s));
        QVERIFY(m_window->find(qsTr(u"sendotp"_s)));
        m_window->type(u"9123456780"_s); // in place of the wrong one
        QVERIFY(m_window->find(u"9123456780"_s));
    }

    void saysWhenThereIsNoConnection()
    {
        const QString host = Deployment::text(u"publicHostName"_s);
        Deployment::use({{u"publicHostName"_s, u"no host"_s}});
        m_window->type(u"9876543210"_s);
        m_window->press(Qt::Key_Return);
        QTRY_COMPARE(messages->snackBar().text, u"Please Check Your Internet Connection"_s);
        Deployment::use({{u"publicHostName"_s, host}});
        QCOMPARE(m_server.requests(u"auth/sendotp"_s), 0);
    }

    void backEndsTheProgram()
    {
        const QSignalSpy exit(m_window->engine(), &QQmlEngine::exit);
        rootNavigator->push(u"QrScreen"_s);
        m_window->hold(Qt::Key_Back); // closes that page, and no more
        QVERIFY(!rootNavigator->holds(u"QrScreen"_s));
        QCOMPARE(exit.size(), 0);
        m_window->press(Qt::Key_Back);
        QCOMPARE(exit.size(), 1);
        rootNavigator->replaceAll(u"ForceUpdateScreen"_s);
        QTRY_VERIFY(m_window->find(u"Upgrade App Now"_s));
        m_window->press(Qt::Key_Back);
        QCOMPARE(exit.size(), 2);
    }

    void nothingOfTheOldSessionIsBeneathTheLogin()
    {
        Arrival::atMainScreen();
        rootNavigator->push(u"QrScreen"_s);
        panelNavProvider->push(u"ComponentGallery"_s);
        endSession();
        QCOMPARE(openPages(), QStringList(u"LoginScreen"_s));
        QVERIFY(!panelNavProvider->canGoBack());
    }

private:
    void haveCodeSent()
    {
        m_window->type(u"9876543210"_s);
        QVERIFY(m_window->click(qsTr(u"agree"_s)));
        QVERIFY(m_window->click(qsTr(u"sendotp"_s)));
        QTRY_COMPARE(focused(), u"enterotp"_s);
    }

    // Which field has the keyboard, by the key of its hint.
    QString focused() const
    {
        const QString hint = m_window->activeFocusItem()->property("hint").toString();
        for (const QString &key : {u"mobno"_s, u"enterotp"_s})
            if (hint == qsTr(key)) return key;
        return {};
    }

    static QStringList openPages()
    {
        QStringList names;
        for (const PanelPage *page : rootNavigator->stack())
            names += page->name();
        return names;
    }
};

QUORVAN_TEST(LoginTest)
#include "tst_login.moc"
