#include "core/row_list.h"
#include "testing/testing.h"
#include <QAbstractItemModelTester>
#include <QSignalSpy>

struct Guest {
    Q_GADGET
    Q_PROPERTY(QString name MEMBER name)
public:
    int id = 0;
    QString name;

    bool operator==(const Guest &) const = default;
};

// Each letter a guest, whose case is a change of his name.
static QList<Guest> guests(const QString &letters)
{
    QList<Guest> guests;
    for (const QChar letter : letters)
        guests.append({letter.toUpper().unicode(), letter});
    return guests;
}

class RowListTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void screensKeepTheirPlace_data()
    {
        QTest::addColumn<QString>("after");
        QTest::addColumn<int>("changed");
        QTest::newRow("the same") << "abcd" << 0;
        QTest::newRow("one renamed") << "abCd" << 1;
        QTest::newRow("one gone") << "abd" << 0;
        QTest::newRow("one between") << "abxcd" << 0;
        QTest::newRow("turned round") << "dcba" << 0;
        QTest::newRow("all at once") << "xDbya" << 1;
        QTest::newRow("others") << "xy" << 0;
        QTest::newRow("none") << "" << 0;
        QTest::newRow("one twice") << "abcdb" << 0;
    }

    void screensKeepTheirPlace()
    {
        QFETCH(QString, after);
        RowList<Guest, &Guest::id> list;
        const QAbstractItemModelTester tester(&list, QAbstractItemModelTester::FailureReportingMode::QtTest);
        list.replaceRows(guests("abcd"));
        const QPersistentModelIndex seen = list.index(1);
        const QSignalSpy changes(&list, &QAbstractItemModel::dataChanged);
        const QSignalSpy resets(&list, &QAbstractItemModel::modelReset);

        list.replaceRows(guests(after));
        QCOMPARE(list.rows(), guests(after));
        QCOMPARE(seen.isValid() ? seen.row() : -1, int(after.indexOf('b')));
        QTEST(int(changes.size()), "changed");
        QCOMPARE(resets.size(), 0);
        if (!after.isEmpty()) QCOMPARE(list.index(0).data(list.roleNames().key("name")), after.left(1));
    }
};

QUORVAN_TEST(RowListTest)
#include "tst_row_list.moc"
