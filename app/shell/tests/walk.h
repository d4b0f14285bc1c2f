#pragma once
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include "testing/testing.h"

// A test that goes through the program as its user does, by steps such as "click Save" and "press F9".
class Walk : public QObject {
protected:
    static bool isAtRest() { return openDialogs->sheets()->rowCount() == 0 && !openDialogs->waiting(); }
    void take(std::initializer_list<QString> steps)
    {
        for (const QString &step : steps)
            QVERIFY2(m_window->take(step), qPrintable(step + " in " + m_window->read()));
    }
    void sees(const QString &text)
    {
        QTRY_VERIFY2_WITH_TIMEOUT(m_window->read().contains(text),
                                  qPrintable(text + " in " + m_window->read()), 30'000);
    }
    void goHome() { QTRY_VERIFY((m_window->press(Qt::Key_Escape), !panelNavProvider->top())); }

    StandInServer m_server;
    std::optional<TestWindow> m_window;
};
