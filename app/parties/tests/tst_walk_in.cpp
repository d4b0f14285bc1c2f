#include "parties/tests/shop_window.h"
#include "parties/walk_in/walk_in_state.h"

class WalkInTest : public InShopWindow {
    Q_OBJECT

    std::optional<PartyListDatum> m_party;

    QCoro::Task<void> ask()
    {
        m_party.reset();
        m_party = co_await askWalkInDetails(PartyListDatum::walkIn(), this);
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

    QString outcome() const
    {
        if (!m_party) return u"open"_s;
        return u"%1 %2 %3"_s.arg(m_party->id).arg(m_party->contactNumber, m_party->partyName);
    }

private Q_SLOTS:
    void init() { openShop(); }
    void cleanup() { closeShop(); }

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
        QTest::newRow("Escape after typing") << "9123456780\x1b"
                                             << "0  Walk In Customer";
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
        QTRY_COMPARE(outcome(), expected);
        QCOMPARE(m_server.requests(u"bussiness/party/save"_s), 0);
    }

    void everyOtherWayOutSkips()
    {
        const QList<std::function<void()>> ways{[&] { m_window->click(u"Skip"_s); },
                                                [&] { m_window->click(u"Close"_s); },
                                                [&] {
                                                    m_window->clickAt({10, 10});
                                                }};
        for (const auto &leave : ways) {
            Clock::stopAt(Clock::now() + 1000); // no double click
            ask();
            QTRY_VERIFY(shows(u"Skip"_s));
            keys(u"91234"_s); // with an offer open
            leave();
            QTRY_COMPARE(outcome(), u"0  Walk In Customer"_s);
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
        WalkInState customer;
        customer.setMobile(u"9123456780"_s);
        QTRY_VERIFY(customer.nameLocked());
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
