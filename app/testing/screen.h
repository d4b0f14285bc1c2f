#pragma once
#include "core/screen_engine.h"
#include <QQmlComponent>
#include <QQuickItem>
#include <QQuickView>
#include <QTest>

// A window with some QML in it, into which a test types and clicks.
class Screen : public QQuickView {
public:
    explicit Screen(const QByteArray &qml)
    {
        prepareEngine(engine());
        QQmlComponent component(engine());
        component.setData("import QtQuick\nimport QtQuick.Layouts\nimport QtQuick.Templates as T\nimport "
                          "Quorvan.Core\nimport Quorvan.Components\n" +
                              qml,
                          {});
        QObject *root = component.create();
        if (!root) qFatal("%s", qPrintable(component.errorString()));
        setContent({}, nullptr, root);
        resize(400, 600);
        show();
        requestActivate();
        if (!QTest::qWaitForWindowActive(this)) qFatal("no window");
    }

    QQuickItem *item(const QString &name) const { return rootObject()->findChild<QQuickItem *>(name); }

    void click(QQuickItem *item)
    {
        const QPointF centre = item->mapToScene({item->width() / 2, item->height() / 2});
        QTest::mouseClick(this, Qt::LeftButton, {}, centre.toPoint());
    }

    void type(const QString &text)
    {
        for (const QChar letter : text)
            QTest::keyClick(this, letter.toLatin1());
    }
};
