#pragma once
#include "business/tests/fresh_shop.h"
#include "components/tests/test_page.h"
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
        addPage(u"Panes"_s, R"(PanelLayers { sideBySide: false; detail: Qt.rect(0, 0, width, height)
            Keys.onPressed: event => BackStep.take(event, PanelNavigationProvider.top) })");
        addPage(u"BillInvoiceScreen"_s, R"(Item { property var orderId; property var fromCreate
            property var autoPrint; property var paymentMode; property var amountDue })");
    }

    // Opens a page over the whole window, and gives the editor that this text belongs to.
    template <typename Editor>
    Editor *open(const QString &page, const QString &text)
    {
        m_window.emplace(QSize(1280, 900));
        rootNavigator->push(u"Panes"_s);
        panelNavProvider->push(page);
        return m_window->find(text) ? panelNavProvider->current()->findChild<Editor *>() : nullptr;
    }
    // The closed bill's page says why it isn't saved. Its editor comes back in another page.
    void changeBill()
    {
        const QString page = panelNavProvider->current()->name();
        QTRY_VERIFY2(shows(u"Change the bill"_s), qPrintable(m_window->read()));
        m_window->keepPicture(u"closed"_s);
        click(u"Change the bill"_s);
        QTRY_VERIFY(panelNavProvider->current()->name() != page && m_window->isAtRest());
        m_window->keepPicture(u"changed"_s);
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
        // As in the program, a closed page goes before the bill that it has shown.
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }
    void click(const QString &text) { take(u"click "_s + text); }

    StandInServer m_server;
    std::optional<TestWindow> m_window;
    QStringList m_said;
};
