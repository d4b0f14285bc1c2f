#pragma once
#include "dialogs/dialogs.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QQuickItem>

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
        QTRY_VERIFY2_WITH_TIMEOUT(isFree() && beside(other, text) && beside(other, text)->isEnabled(),
                                  qPrintable(other + u' ' + text), 30'000);
        grabWindow();
        const QQuickItem *item = beside(other, text);
        clickAt(item->mapToScene(item->boundingRect().center()).toPoint());
    }

    static bool isFree() { return !openDialogs->waiting() && openDialogs->sheets()->rowCount() == 0; }

    void keepPicture(const QString &name)
    {
        const QString folder = qEnvironmentVariable("QUORVAN_FLOOR_PICTURES");
        if (folder.isEmpty()) return;
        QTest::qWait(700);
        grabWindow().save(QStringLiteral("%1/%2.png").arg(folder, name));
    }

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
