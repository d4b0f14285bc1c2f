#include "engine/quick_view_controller.h"
#include "engine/tests/plain_x11_window.h"
#include "engine/window_messages.h"
#include "host/plugins.h"
#include "platform/platform_services.h"
#include <QScopeGuard>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>
#include <QTimer>

// Each function runs in a process of its own: the engine makes the application object.
class EngineTest : public QObject {
    Q_OBJECT

private Q_SLOTS:
    void viewIsTheWindow();
    void fillsASmallScreen();
    void viewInsideForeignWindow();
    void reloadsFonts();
    void failsWithoutApplication();
    void realApplicationStartsAndQuits();
};

static WindowControl &windowControl()
{
    return *platformServices().windowControl;
}

// Goes on inside the engine's message loop after the first frame, and ends the program when that is done.
template <typename Steps>
static void afterFirstFrame(ViewController &engine, HostWindow &window, Steps steps)
{
    engine.setNextFrameCallback([&window, steps] {
        window.show();
        QTimer::singleShot(0, qApp, [steps] {
            const auto end = qScopeGuard([] { windowControl().destroy(); });
            steps();
        });
    });
    engine.forceRedraw();
}

void EngineTest::viewIsTheWindow()
{
    const auto engine =
        QuickViewController::createTopLevel("Till", {10, 10, 640, 480}, {"engine_test_data", {"a b"}});
    registerWindowControl(engine->registrarFor("window_control"));
    QWindow &view = engine->registrarFor("window_control").view;
    QVERIFY(!view.isVisible());

    afterFirstFrame(*engine, engine->window(), [&view] {
        QCOMPARE(QCoreApplication::arguments().value(1), QStringLiteral("a b"));
        QCOMPARE(view.title(), QStringLiteral("Till"));
        QCOMPARE(view.size(), QSize(640, 480));
        QCOMPARE(view.windowState(), Qt::WindowNoState);
        QVERIFY(QTest::qWaitForWindowExposed(&view));

        QSignalSpy closeRequested(&windowControl(), &WindowControl::closeRequested);
        windowControl().setPreventClose(true);
        view.close();
        QCOMPARE(closeRequested.size(), 1);
        QVERIFY(view.isVisible());
        windowControl().hide();
        QVERIFY(!view.isVisible());
    });
    QCOMPARE(engine->run(), 0);
}

void EngineTest::fillsASmallScreen()
{
    const int height = 870; // of the screen's 900: there is no room for the title
    const auto engine =
        QuickViewController::createTopLevel("Till", {10, 10, 1280, height}, {"engine_test_data", {}});
    const QWindow &view = engine->registrarFor("window_control").view;
    QCOMPARE(view.windowState(), Qt::WindowMaximized);
    engine->window().show();
    QCOMPARE(view.windowState(), Qt::WindowMaximized);
}

void EngineTest::viewInsideForeignWindow()
{
    PlainX11Window window({500, 300});
    auto engine = ViewController::create(500, 300, {"engine_test_data", {}}, window);
    registerWindowControl(engine->registrarFor("window_control"));
    const auto view = static_cast<xcb_window_t>(engine->viewWindow());
    window.onMessage = [&](unsigned message) {
        if (engine->handleTopLevelMessage(window.handle(), message, 0, 0)) return;
        QCOMPARE(message, WindowMessage::close);
        engine.reset();
        window.postQuit();
    };

    afterFirstFrame(*engine, window, [&] {
        QTRY_VERIFY(window.isVisible());
        QCOMPARE(window.placeOf(view), QRect(0, 0, 500, 300));
        QTRY_COMPARE(window.pixel({499, 299}), qRgb(255, 0, 0));

        QPointer<QObject> doomed = new QObject;
        doomed->deleteLater();
        QTRY_VERIFY(!doomed);

        QSignalSpy closeRequested(&windowControl(), &WindowControl::closeRequested);
        windowControl().setPreventClose(true);
        window.post(WindowMessage::close);
        QTRY_COMPARE(closeRequested.size(), 1);
        windowControl().hide();
        QTRY_VERIFY(!window.isVisible());
    });
    QVERIFY(window.runLoop());
    QVERIFY(!engine);
    QVERIFY(!QCoreApplication::instance());
}

void EngineTest::reloadsFonts()
{
    const auto engine =
        QuickViewController::createTopLevel("Till", {10, 10, 640, 480}, {"engine_test_data", {}});
    QSignalSpy changed(qApp, &QGuiApplication::fontDatabaseChanged);
    engine->reloadSystemFonts();
    QCOMPARE(changed.size(), 1);
}

void EngineTest::failsWithoutApplication()
{
    QTest::ignoreMessage(QtCriticalMsg, QRegularExpression(QStringLiteral("nowhere/app.so")));
    QVERIFY(!QuickViewController::createTopLevel("Till", {10, 10, 640, 480}, {"nowhere", {}}));
}

void EngineTest::realApplicationStartsAndQuits()
{
    const QTemporaryDir home;
    for (const char *folder : {"HOME", "XDG_DATA_HOME", "XDG_CONFIG_HOME", "XDG_CACHE_HOME"})
        qputenv(folder, home.path().toUtf8());
    const auto engine = QuickViewController::createTopLevel("Quorvan", {10, 10, 1280, 720}, {"data", {}});
    RegisterAllPlugins(*engine);
    afterFirstFrame(*engine, engine->window(), [] {});
    QCOMPARE(engine->run(), 0);
}

QTEST_APPLESS_MAIN(EngineTest)
#include "tst_engine.moc"
