#include "testing/screen.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class WaitingTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void movesOnlyWhileItIsSeen_data()
    {
        QTest::addColumn<QByteArray>("component");
        for (const char *component :
             {"Loading", "DotsLoadingIndicator", "PelloraMark", "PelloraLoadingOverlay"})
            QTest::newRow(component) << QByteArray(component);
    }

    // What moves has the window drawn again and again, even when it is hidden.
    void movesOnlyWhileItIsSeen()
    {
        QFETCH(QByteArray, component);
        Screen screen("Item { " + component + " {} }");
        const auto moves = [&] {
            const QList<QObject *> all = screen.rootObject()->findChildren<QObject *>();
            return std::any_of(all.begin(), all.end(), [](const QObject *object) {
                return object->inherits("QQuickAbstractAnimation") && object->property("running").toBool();
            });
        };
        QVERIFY(moves());
        screen.rootObject()->setVisible(false);
        QVERIFY(!moves());
    }
};

QUORVAN_TEST(WaitingTest)
#include "tst_waiting.moc"
