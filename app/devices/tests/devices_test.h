#pragma once
#include "core/clock.h"
#include "devices/linked_device_list.h"
#include "dialogs/messages.h"
#include "navigation/root_navigator.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

// The owner at a window, with the three staff devices of the start data loaded.
class DevicesTest : public QObject {
protected:
    static constexpr int waiter = 1, kitchen = 2, counter = 3;

    void begin()
    {
        QTest::failOnWarning(QRegularExpression("\\.qml"));
        m_server.control("reset");
        QVERIFY(signIn() && await(linkedDeviceList->getlinkeddevice()));
        m_window.emplace(QSize(800, 720));
        m_toasts.clear();
        m_listening = connect(messages.operator->(), &Messages::toast,
                              [this](const QString &text) { m_toasts += text; });
    }
    void end()
    {
        disconnect(m_listening);
        Clock::run();
        rootNavigator->reset();
        endSession();
        m_window.reset();
    }

    bool shows(const QString &text) { return m_window->find(text); }
    void click(const QString &text) { QVERIFY2(m_window->click(text), qPrintable(text)); }
    QRectF placeOf(const QString &text)
    {
        const QQuickItem *item = m_window->find(text);
        return item ? item->mapRectToScene(item->boundingRect()) : QRectF();
    }
    void drag(QPoint from, int distance)
    {
        QTest::mousePress(&*m_window, Qt::LeftButton, {}, from);
        for (int step = 1; step <= 10; ++step)
            QTest::mouseMove(&*m_window, from + QPoint(distance * step / 10, 0), 10);
        QTest::mouseRelease(&*m_window, Qt::LeftButton, {}, from + QPoint(distance, 0));
    }

    void answer(const char *path, int status, const QJsonObject &body = {})
    {
        m_server.control("fail", {{"path", path}, {"status", status}, {"body", body}});
    }

    QJsonObject lastSent(const char *path) { return m_server.lastReceived(path)["fields"].toObject(); }

    StandInServer m_server;
    std::optional<TestWindow> m_window;
    QStringList m_toasts;

private:
    QMetaObject::Connection m_listening;
};
