#pragma once
#include "business/tests/fresh_shop.h"
#include "core/clock.h"
#include "dialogs/dialogs.h"
#include "dialogs/tests/snack_bars.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "testing/test_window.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

// An editor's page in a window of its own, and what its user is told.
class EditorWindow : public QObject {
protected:
    EditorWindow()
    {
        Messages *said = messages.operator->();
        connect(said, &Messages::toast, this, [this](const QString &text) { m_said += text; });
        connect(said, &Messages::snackBarChanged, this, [this] {
            const QString text = messages->snackBar().text;
            if (!text.isEmpty()) m_said += text; // else the last one has run out
        });
    }

    // Opens a page over the whole window, and gives the editor that this text belongs to.
    template <typename Editor>
    Editor *open(const QString &page, const QString &text)
    {
        m_window.emplace(QSize(1280, 900));
        rootNavigator->push(page);
        return m_window->find(text) ? rootNavigator->current()->findChild<Editor *>() : nullptr;
    }
    void close()
    {
        openDialogs->closeSheets();
        panelNavProvider->reset();
        rootNavigator->reset();
        m_window.reset();
        takeSnackBars();
        endSession();
    }

    bool shows(const QString &text) const { return m_window->find(text); }
    // Such as "click Save". "and type 5" comes in the same moment as the step before it.
    void take(QString step)
    {
        if (step.startsWith(u"and "_s)) {
            step.remove(0, 4);
        } else {
            Clock::stopAt(Clock::now() + 1000); // no double click
            m_window->lookFirst();
        }
        m_window->grabWindow(); // lays out what has changed
        QVERIFY2(m_window->take(step), qPrintable(step + u": "_s + m_window->read()));
    }
    void click(const QString &text) { take(u"click "_s + text); }

    StandInServer m_server;
    std::optional<TestWindow> m_window;
    QStringList m_said;
};
