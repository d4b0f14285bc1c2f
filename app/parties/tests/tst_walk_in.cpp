#include "parties/tests/shop_window.h"
#include "parties/walk_in/walk_in_state.h"

class WalkInTest : public InShopWindow {
    Q_OBJECT

    std::optional<WalkInState> m_customer;
    QString m_outcome;

    QCoro::Task<void> ask()
    {
        m_outcome = u"open"_s;
        const auto party = co_await m_customer->ask(PartyListDatum::walkIn());
        m_outcome = party ? u"%1 %2 %3"_s.arg(party->id).arg(party->contactNumber, party->partyName)
                          : u"back to the bill"_s;
    }

    // "\r" is Enter, "\b" Backspace, "\x1b" Escape, "↓" the arrow.
    void keys(const QString &text)
    {
        static const QHash<QChar, Qt::Key> named{{u'\r', Qt::Key_Return},
                                                 {u'\b', Qt::Key_Backspace},
                                                 {u'\x1b', Qt::Key_Escape},
                                                 {u'↓', Qt::Key_Down}};
        for (const QChar key : text)
            named.contains(key) ? m_window->press(named[key]) : m_window->type(key);
    }

private Q_SLOTS:
    void init()
    {
        openShop();
        m_customer.emplace();
    }
    void cleanup()
    {
        m_customer.reset();
        closeShop();
    }

    void namesTheCustomer_data()
    {
        QTest::addColumn<QString>("typed");
        QTest::addColumn<QString>("expected");
        QTest::newRow("nothing") << "\r\r"
                                 << "0  Walk In Customer";
        QTest::newRow("known, and locked") << "9123456780\rx\r"
                                           << "2 9123456780 Imran Khan";
        QTest::newRow("part of a number") << "91234\r\r"
                                          << "0 91234 Walk In Customer";
        QTest::newRow("an offer") << "234↓↓\r\r\r"
                                  << "2 9123456780 Imran Khan";
        QTest::newRow("new") << "9000012345\r Meena \r"
                             << "0 9000012345 Meena";
        QTest::newRow("a name alone") << "\rMeena\r"
                                      << "0  Meena";
        QTest::newRow("changed afterwards") << "9123456780\b1\r\r"
                                            << "0 9123456781 Imran Khan";
        QTest::newRow("Escape closes the offers first") << "91\x1b"
                                                           "0\r\r"
                                                        << "0 910 Walk In Customer";
    }
    void namesTheCustomer()
    {
        QFETCH(QString, typed);
        QFETCH(QString, expected);
        ask();
        QTRY_VERIFY(shows(u"Skip"_s));
        keys(typed);
        QTRY_COMPARE(m_outcome, expected);
        QCOMPARE(m_server.requests(u"bussiness/party/save"_s), 0);
    }

    void onlySaveAndSkipGoOn()
    {
        const QString back = u"back to the bill"_s;
        const QList<std::pair<std::function<void()>, QString>> ways{
            {[&] { keys(u"\x1b\x1b"_s); }, back}, // the first one closes the offers
            {[&] { m_window->click(u"Close"_s); }, back},
            {[&] { m_window->clickAt({10, 10}); }, back},
            {[&] { m_window->click(u"Skip"_s); }, u"0  Walk In Customer"_s},
            {[&] { keys(u"\r\r"_s); }, u"0 91234 Walk In Customer"_s}};
        QString typed = u"91234"_s;
        for (const auto &[leave, outcome] : ways) {
            Clock::stopAt(Clock::now() + 1000); // no double click
            ask();
            QTRY_VERIFY(shows(u"Skip"_s));
            keys(std::exchange(typed, {})); // it stays
            leave();
            QTRY_COMPARE(m_outcome, outcome);
        }
    }

    void ofTwoWithOneNumberTheChosenOneCounts()
    {
        partyList->model()->update(3, [](PartyListDatum &party) { party.contactNumber = u"9123456780"_s; });
        WalkInState customer;
        customer.choose(2);
        QCOMPARE(customer.name(), u"Gujarat Wholesale Traders"_s);
    }

    void aNumberTypedBeforeTheListIsFound()
    {
        partyList->clear();
        m_customer->setMobile(u"9123456780"_s);
        ask();
        QTRY_VERIFY(m_customer->nameLocked());
    }

    void aHeldEnterDoesNotSave()
    {
        ask();
        QTRY_VERIFY(shows(u"Skip"_s));
        m_window->hold(Qt::Key_Return);
        QCOMPARE(sheets(), 1);
    }
};

QUORVAN_TEST(WalkInTest)
#include "tst_walk_in.moc"
