#pragma once
#include "account/auth_provider.h"
#include "business/add_busines_provider.h"
#include "core/clock.h"
#include "dialogs/dialogs.h"
#include "navigation/root_navigator.h"
#include "parties/party_list.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

// A test in the window of the start data's shop, with its four parties loaded.
class InShopWindow : public QObject {
protected:
    void openShop()
    {
        m_server.control(u"reset"_s);
        QVERIFY(signIn());
        QVERIFY(await(business->MyBusineesList()));
        business->setSelectedBusiness(1);
        QVERIFY(await(partyList->getparty_list()));
        m_window = std::make_unique<TestWindow>(QSize(1280, 900));
        rootNavigator->push(u"NodataPage"_s);
    }

    void closeShop()
    {
        Clock::run();
        endSession();
        rootNavigator->reset();
        m_window.reset();
    }

    bool shows(const QString &text) const { return m_window->find(text); }
    static int sheets() { return openDialogs->sheets()->rowCount(); }

    StandInServer m_server;
    std::unique_ptr<TestWindow> m_window;
    const QString m_list = u"bussiness/party/list"_s;
};
