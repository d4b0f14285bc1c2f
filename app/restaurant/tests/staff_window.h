#pragma once
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

// The window of a waiter or a cook, in which many cards have the same buttons.
class StaffWindow : public TestWindow {
public:
    using TestWindow::TestWindow;

    void tap(const QString &text)
    {
        QTRY_VERIFY2_WITH_TIMEOUT(find(text) && !openDialogs->waiting(), qPrintable(text), 30'000);
        grabWindow(); // lays out what has come
        QVERIFY(click(text));
    }

    // The thing that reads so and lies nearest to the other text; null: none.
    QQuickItem *beside(const QString &other, const QString &text) const
    {
        for (QQuickItem *around = find(other); around; around = around->parentItem())
            if (QQuickItem *found = within(around, text)) return found;
        return nullptr;
    }

    void tapBeside(const QString &other, const QString &text)
    {
        QPoint place;
        const auto isAtRest = [&] { // its page may only just be coming in
            grabWindow();
            const QQuickItem *item = isFree() ? beside(other, text) : nullptr;
            if (!item || !item->isEnabled() || hasJustMoved(item)) return false;
            const QPoint middle = item->mapToScene(item->boundingRect().center()).toPoint();
            return std::exchange(place, middle) == middle;
        };
        QTRY_VERIFY2_WITH_TIMEOUT(isAtRest(), qPrintable(other + u' ' + text), 30'000);
        lookFirst();
        clickAt(place);
    }

    void addGuest(const QString &table, const QString &name)
    {
        tapBeside(table, u"Add Guest"_s);
        QTRY_VERIFY(find(u"Guest name (optional)"_s));
        type(name);
        tap(u"Add"_s);
        QTRY_VERIFY(isFree() && find(name));
    }

    void sendToKot(const QString &note)
    {
        tap(u"SEND TO KOT"_s);
        QTRY_VERIFY(find(u"Add Note for Kitchen (optional)"_s));
        type(note);
        press(Qt::Key_Return);
        QTRY_VERIFY(!find(u"Add Note for Kitchen (optional)"_s)); // the server has answered
    }

    static QString openPages()
    {
        QStringList names;
        for (const PanelPage *page : panelNavProvider->stack())
            names += page->name() + page->properties().value(u"guestId"_s).toString();
        return names.join(u' ');
    }

    static bool isFree() { return !openDialogs->waiting() && openDialogs->sheets()->rowCount() == 0; }

private:
    static QQuickItem *within(QQuickItem *item, const QString &text)
    {
        if (!item->isVisible()) return nullptr;
        if (item->property("text") == text) return item;
        for (QQuickItem *child : item->childItems())
            if (QQuickItem *found = within(child, text)) return found;
        return nullptr;
    }
};
