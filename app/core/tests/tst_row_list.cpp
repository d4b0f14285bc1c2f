#include "core/tests/guests.h"
#include "core/tests/onlooker.h"
#include "testing/testing.h"
#include <QSignalSpy>

// Each letter a guest, whose case is a change of his name.
static QList<Guest> guests(const QString &letters)
{
    QList<Guest> guests;
    for (const QChar letter : letters)
        guests.append({letter.toUpper().unicode(), letter});
    return guests;
}

static QList<Guest> numbered(int first, int last)
{
    QList<Guest> guests;
    for (int id = first; id != last + (first < last ? 1 : -1); id += first < last ? 1 : -1)
        guests.append({id, QString::number(id)});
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
        Guests list;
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

    void tellsALongListInRuns_data()
    {
        QTest::addColumn<QList<Guest>>("after"); // 0 to 999
        QTest::addColumn<QString>("told");
        QList<Guest> renamed = numbered(0, 999);
        for (const int row : {5, 6, 7, 900})
            renamed[row].name.clear();
        QTest::newRow("the same") << numbered(0, 999) << "";
        QTest::newRow("renamed") << renamed << "*5..7 *900..900";
        QTest::newRow("new on top") << numbered(-300, 999) << "+0..299";
        QTest::newRow("two gaps") << numbered(10, 499) + numbered(600, 999) << "-500..599 -0..9";
        QTest::newRow("first to last") << numbered(3, 999) + numbered(0, 2) << ">0..2";
        QTest::newRow("last to first") << numbered(900, 999) + numbered(0, 899) << ">900..999";
        QTest::newRow("half gone") << numbered(0, 499) << "-500..999";
        QTest::newRow("most gone") << numbered(0, 498) << "reset";
        QTest::newRow("most new") << numbered(-1001, 999) << "reset";
        QTest::newRow("turned round") << numbered(999, 0) << "reset";
    }

    void tellsALongListInRuns()
    {
        QFETCH(QList<Guest>, after);
        Guests list;
        list.replaceRows(numbered(0, 999));
        const Onlooker screen(&list);
        list.replaceRows(after);
        QTEST(screen.told.join(u' '), "told");
        QCOMPARE(list.rows(), after);
        QCOMPARE(list.indexOf(after[400].id), 400);
    }

    void mergesAPageWithoutTouchingTheOthers()
    {
        Guests list;
        list.replaceRows(guests("abcdef"));
        const Onlooker screen(&list);
        list.mergeRows(guests("CxBeyX"));
        QCOMPARE(list.rows(), guests("aBCdefXy"));
        QCOMPARE(screen.told.join(u' '), "*1..2 +6..7");
    }

    void aListenerMayChangeItBetweenTwoSteps_data()
    {
        using Change = std::function<void(Guests &)>;
        QTest::addColumn<Change>("change");
        QTest::addColumn<QString>("after");
        const auto row = [](const char *name, Change change, const char *after) {
            QTest::newRow(name) << change << after;
        };
        row("update", [](Guests &list) { list.update('D', [](Guest &guest) { guest.name = "D"; }); }, "xDb");
        row("remove", [](Guests &list) { list.remove('D'); }, "xb");
        row(
            "remove if",
            [](Guests &list) { list.removeIf([](const Guest &guest) { return guest.id == 'X'; }); }, "db");
        row("merge", [](Guests &list) { list.mergeRows(guests("By")); }, "xdBy");
        row("append", [](Guests &list) { list.append(guests("y")); }, "xdby");
        row("insert", [](Guests &list) { list.insert(0, guests("y").first()); }, "yxdb");
        row("replace", [](Guests &list) { list.replaceRows(guests("by")); }, "by");
        row("clear", [](Guests &list) { list.clear(); }, "");
    }

    void aListenerMayChangeItBetweenTwoSteps()
    {
        QFETCH(std::function<void(Guests &)>, change);
        QFETCH(QString, after);
        Guests list;
        list.replaceRows(guests("abcd"));
        const Onlooker screen(&list);
        connect(&list, &Guests::rowsRemoved, this, [&] { change(list); }, Qt::SingleShotConnection);
        list.replaceRows(guests("xdb"));
        QCOMPARE(list.rows(), guests(after));
        QCOMPARE(screen.names.join(QString()), after);
    }

    void staysLikeAPlainList()
    {
        RandomChanges random(1);
        Guests list;
        QList<Guest> plain;
        const Onlooker screen(&list);
        int count = 0;
        connect(&list, &Guests::countChanged, this, [&] { count = list.count(); });

        // Also for whoever looks in the middle of a change.
        const auto isWhole = [&] {
            QCOMPARE(list.rows().size(), screen.names.size());
            for (int row = 0; row < list.count(); ++row)
                QCOMPARE(list.rows()[row], list.at(row));
            const int id = random.below(RandomChanges::Ids);
            QCOMPARE(list.indexOf(id), RandomChanges::indexOf(list.rows(), id));
        };
        connect(&list, &Guests::rowsInserted, this, isWhole);
        connect(&list, &Guests::rowsRemoved, this, isWhole);
        connect(&list, &Guests::rowsMoved, this, isWhole);

        for (int round = 0; round < 2000 && !QTest::currentTestFailed(); ++round) {
            random.change(list, plain);
            QCOMPARE(list.rows(), plain);
            QCOMPARE(count, plain.size());
            for (int row = 0; row < plain.size(); ++row)
                QCOMPARE(screen.names[row], plain[row].name);
            for (int id = 0; id < RandomChanges::Ids; ++id)
                QCOMPARE(list.indexOf(id), RandomChanges::indexOf(plain, id));
        }
        QVERIFY(!screen.told.contains("reset"));
    }
};

QUORVAN_TEST(RowListTest)
#include "tst_row_list.moc"
