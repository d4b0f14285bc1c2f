#pragma once
#include "core/clock.h"
#include "core/pages/pages.h"
#include "navigation/root_navigator.h"
#include "server/session.h"
#include "signin/arrival.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

// A device that nobody has signed in on.
class LoginWindow : public QObject {
protected:
    LoginWindow() { Pages::add(u"BottomBar"_s, Pages::file(u"NodataPage"_s)); }

    void open()
    {
        m_window = std::make_unique<TestWindow>();
        Arrival::atLogin();
    }
    void close()
    {
        Clock::run();
        m_window.reset();
        endSession();
    }

    StandInServer m_server;
    std::unique_ptr<TestWindow> m_window;
};
