#pragma once
#include "components/tests/test_page.h"
#include "media/viewer/picture_view_state.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "testing/test_window.h"
#include <QQuickItem>
#include <QSignalSpy>
#include <QTest>

// On a busy machine one look at the screen takes seconds, and the player gives a bad file 20 s.
inline constexpr int Patience = 60000;
// QTRY_VERIFY counts only the time between its looks: it would not give up before the whole test is ended.
#define EVENTUALLY(condition) QVERIFY2(QTest::qWaitFor([&] { return bool(condition); }, Patience), #condition)

inline bool isAlike(const QColor &a, const QColor &b)
{
    return qAbs(a.red() - b.red()) + qAbs(a.green() - b.green()) + qAbs(a.blue() - b.blue()) < 60;
}

// The real window, with a main screen on which a page "Beneath" lies.
class ViewerWindow : public TestWindow {
public:
    explicit ViewerWindow(QSize size = {1280, 720}) : TestWindow(size)
    {
        addPage(QStringLiteral("Main"), R"(
            PanelLayers {
                master: Qt.rect(0, 0, Responsive.isMobile ? width : 300, height)
                detail: Responsive.isMobile ? master : Qt.rect(300, 0, width - 300, height)
                Keys.onPressed: event => BackStep.take(event, PanelNavigationProvider.top)
            })");
        addPage(QStringLiteral("Beneath"), R"(FocusScope { Regular { text: "Beneath" } })");
        rootNavigator->replaceAll(QStringLiteral("Main"));
        panelNavProvider->push(QStringLiteral("Beneath"));
    }

    // The first of its kind that is on the screen; null: none.
    QQuickItem *shown(const char *type, QQuickItem *in = nullptr) const
    {
        for (QQuickItem *item : (in ? in : contentItem())->childItems()) {
            if (!item->isVisible()) continue;
            if (QByteArrayView(item->metaObject()->className()).startsWith(type)) return item;
            if (QQuickItem *found = shown(type, item)) return found;
        }
        return nullptr;
    }

    PictureViewState *viewer() const
    {
        const QQuickItem *page = shown("PictureView");
        return page ? page->findChild<PictureViewState *>() : nullptr;
    }

    // A step back has asked whether to lose the input. False: it has not.
    bool keepInput()
    {
        return click(QStringLiteral("Cancel")) &&
               QTest::qWaitFor([this] { return !find(QStringLiteral("Cancel")); }, Patience);
    }

    // At a place of the viewer's pages, given in shares of their size.
    QPoint at(double x, double y) const
    {
        const QQuickItem *pager = shown("MediaPager");
        return pager->mapToScene({x * pager->width(), y * pager->height()}).toPoint();
    }

    bool showsColour(const QColor &wanted, double x = 0.5, double y = 0.35)
    {
        const QImage screen = grabWindow();
        if (!screen.valid(at(x, y))) return false; // a sheet is still on its way in
        return isAlike(screen.pixelColor(at(x, y)), wanted);
    }

    void drag(QPoint from, QPoint to)
    {
        QTest::mousePress(this, Qt::LeftButton, {}, from);
        for (int step = 1; step <= 10; ++step)
            QTest::mouseMove(this, from + (to - from) * step / 10);
        QTest::mouseRelease(this, Qt::LeftButton, {}, to);
    }

    // Two fingers go apart, each from so far beside the middle to so far.
    void spread(QPoint middle, int from, int to)
    {
        QPointingDevice *fingers = QTest::createTouchDevice();
        const auto touch = [&] { return QTest::touchEvent(this, fingers); };
        QSignalSpy frames(this, &QQuickWindow::frameSwapped);
        touch().press(0, middle - QPoint(from, 0)).press(1, middle + QPoint(from, 0));
        for (int step = 1; step <= 10; ++step) {
            const QPoint apart(from + (to - from) * step / 10, 0);
            touch().move(0, middle - apart).move(1, middle + apart);
            update(); // moves are held back until the next frame
            frames.wait(Patience);
        }
        touch().release(0, middle - QPoint(to, 0)).release(1, middle + QPoint(to, 0));
    }
};
