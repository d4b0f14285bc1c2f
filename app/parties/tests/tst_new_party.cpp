#include "dialogs/messages.h"
#include "parties/form/party_form_state.h"
#include "parties/tests/shop_window.h"
#include <QSignalSpy>

class NewPartyTest : public InShopWindow {
    Q_OBJECT

    const QString m_save = u"bussiness/party/save"_s;
    const QString m_question = u"Save another party with this number?"_s;
    std::optional<PartyFormState> m_form;
    PartyChoice m_bill;
    QList<PartyListDatum> m_chosen;

    void fill(const QString &name, const QString &number, const QString &address = {})
    {
        PartyListDatum party = m_form->typed();
        party.partyName = name;
        party.contactNumber = number;
        party.address = address;
        m_form->type(party);
    }
    void fail(const QString &path, int status, int times = 1)
    {
        m_server.control(u"fail"_s, {{"path", path}, {"status", status}, {"times", times}});
    }
    void hold(const QString &path, bool holds)
    {
        m_server.control(u"delay"_s, {{"path", path}, {"ms", holds ? 60'000 : 0}});
    }
    void addElsewhere(const QString &name, const QString &number)
    {
        const FormData party{{"party_name", name}, {"bussiness_id", 1}, {"contact_number", number}};
        QVERIFY(await(Api::formdatarequest(u"another till"_s, HttpMethod::post, m_save, party))
                    .succeeded("success"));
    }
    // Name, number and address of those that the shop has had since.
    static QStringList added()
    {
        QStringList added;
        if (await(partyList->load()))
            for (const PartyListDatum &party : partyList->rows().sliced(4))
                added += QStringList{party.partyName, party.contactNumber, party.address}.join(u'|');
        return added;
    }

private Q_SLOTS:
    void initTestCase()
    {
        connect(&m_bill, &PartyChoice::chosen, this, [this](const auto &party) { m_chosen += party; });
    }
    void init()
    {
        openShop();
        m_chosen.clear();
        m_form.emplace();
        m_form->setChoice(&m_bill);
    }
    void cleanup()
    {
        m_form.reset();
        closeShop();
    }

    void withoutAnAnswerHeIsStoredOnceAndGoesToTheBill_data()
    {
        QTest::addColumn<int>("status"); // 0: stored, and the answer is lost
        QTest::addColumn<QString>("name");
        QTest::addColumn<QString>("address");
        QTest::addColumn<int>("requests");
        QTest::newRow("stored") << 0 << "Meena"
                                << "Pune" << 1;
        QTest::newRow("stored, and changed since") << 0 << "Meena Rao"
                                                   << "Nashik" << 2;
        QTest::newRow("not stored") << 504 << "Meena"
                                    << "Pune" << 2;
    }
    void withoutAnAnswerHeIsStoredOnceAndGoesToTheBill()
    {
        QFETCH(int, status);
        QFETCH(QString, name);
        QFETCH(QString, address);
        fill(u"Meena"_s, u"9000012345"_s, u"Pune"_s);
        fail(m_save, status);
        await(m_form->save());
        QVERIFY(m_chosen.isEmpty());
        QTRY_VERIFY(!partyList->loading()); // as the save has asked

        fill(name, u"9000012345"_s, address);
        fail(m_list, 500);
        await(m_form->save()); // who may be there can't be read
        QCOMPARE(m_server.requests(m_save), 1);
        QVERIFY(m_chosen.isEmpty());

        await(m_form->save());
        QTEST(m_server.requests(m_save), "requests");
        QCOMPARE(added(), QStringList{name + u"|9000012345|"_s + address});
        QCOMPARE(m_chosen.size(), 1);
        QCOMPARE(m_chosen[0].id, partyList->rows().last().id);
        QCOMPARE(m_form->typed(), PartyListDatum());
    }

    void anEditWithoutAnAnswerStaysAnEdit()
    {
        fill(u"Meena"_s, u"9000012345"_s);
        fail(m_save, 0, 2);
        await(m_form->save());
        fill(u"Meena Rao"_s, u"9000054321"_s);
        await(m_form->save());
        await(m_form->save());
        QCOMPARE(added(), QStringList{u"Meena Rao|9000054321|"_s});
        QCOMPARE(m_chosen.size(), 1);
    }

    void whoWasThereBeforeIsNotTakenForHim()
    {
        partyList->clear();
        fail(m_list, 500, 2); // as he is saved, and after that
        fail(m_save, 504);
        fill(u"Imran Khan"_s, u"9123456780"_s, u"Pune"_s);
        await(m_form->save());
        QTRY_VERIFY(!partyList->loading());
        m_form->submit();
        QTRY_VERIFY(shows(m_question));
        QVERIFY(m_window->click(u"Cancel"_s));
        QTRY_VERIFY(!shows(m_question));
        QCOMPARE(m_server.requests(m_save), 1);
        QVERIFY(m_chosen.isEmpty());
    }

    void aCorrectedNumberIsSharedOnlyIfTheUserWantsIt()
    {
        m_form->begin(*partyList->find(1));
        fill(u"Ramesh"_s, u"91234 56780"_s); // Imran Khan's
        m_form->submit();
        QTRY_VERIFY(shows(m_question));
        QVERIFY(m_window->read().contains(u"Imran Khan"_s));
        QVERIFY(m_window->click(u"Cancel"_s));
        QTRY_VERIFY(!shows(m_question));
        QCOMPARE(m_server.requests(m_save), 0);

        m_form->submit();
        QTRY_VERIFY(shows(m_question));
        QVERIFY(m_window->click(u"Save anyway"_s));
        QTRY_COMPARE(m_server.requests(m_save), 1);
        QTRY_COMPARE(partyList->find(1)->partyName, u"Ramesh"_s);
    }

    void aNumberBeginsASecondAccountOnlyIfTheUserWantsIt_data()
    {
        QTest::addColumn<QString>("stored");
        QTest::addColumn<QString>("answer");
        QTest::addColumn<int>("count");
        QTest::newRow("the same") << "9000012345"
                                  << "Cancel" << 1;
        QTest::newRow("written otherwise") << "+91 90000-12345"
                                           << "Save anyway" << 2;
    }
    void aNumberBeginsASecondAccountOnlyIfTheUserWantsIt()
    {
        QFETCH(QString, stored);
        QFETCH(QString, answer);
        addElsewhere(u"Ravi"_s, stored);
        const int before = m_server.requests(m_save);
        fill(u"Meena"_s, u"9000012345"_s);
        m_form->submit();
        QTRY_VERIFY(shows(m_question));
        QVERIFY(m_window->read().contains(u"Ravi"_s));
        m_form->submit(); // one too many
        QCOMPARE(m_server.requests(m_save), before);
        QVERIFY(m_window->click(answer));
        QTRY_VERIFY(!shows(m_question) && !openDialogs->waiting());
        QTRY_COMPARE(m_chosen.size(), answer == u"Cancel" ? 0 : 1);
        QTRY_VERIFY(!openDialogs->waiting());
        QCOMPARE(m_server.requests(m_save), before + m_chosen.size());
        QTEST(int(added().size()), "count");
    }

    void nothingIsSentOnceTheFormOrItsShopHasGone_data()
    {
        QTest::addColumn<QString>("during");
        QTest::addColumn<QString>("gone");
        for (const char *during : {"list", "question"})
            for (const char *gone : {"form", "shop"})
                QTest::addRow("%s during the %s", gone, during) << during << gone;
    }
    void nothingIsSentOnceTheFormOrItsShopHasGone()
    {
        QFETCH(QString, during);
        QFETCH(QString, gone);
        const bool isAsked = during == u"question";
        fill(u"Meena"_s, isAsked ? u"9123456780"_s : u"9000012345"_s);
        const int loads = m_server.requests(m_list);
        if (!isAsked) hold(m_list, true);
        m_form->submit();
        QTRY_VERIFY(isAsked ? shows(m_question) : m_server.requests(m_list) > loads);
        gone == u"form" ? m_form.reset() : business->setSelectedBusiness(2);
        hold(m_list, false);
        if (isAsked && gone == u"shop") QVERIFY(m_window->click(u"Save anyway"_s));
        QTRY_VERIFY(!shows(m_question) && !openDialogs->waiting());
        QVERIFY(await(partyList->load())); // time for a request to arrive
        QCOMPARE(m_server.requests(m_save), 0);
    }

    void aSlowListHoldsHimUpForFiveSeconds()
    {
        Clock::stopAt(Clock::now());
        const int loads = m_server.requests(m_list);
        hold(m_list, true);
        fill(u"Meena"_s, u"9000012345"_s);
        m_form->submit();
        QTRY_COMPARE(m_server.requests(m_list), loads + 1);
        Clock::stopAt(Clock::now() + 4999);
        QCoreApplication::processEvents();
        QCOMPARE(m_server.requests(m_save), 0);
        Clock::stopAt(Clock::now() + 1);
        QTRY_COMPARE(m_chosen.size(), 1);
        hold(m_list, false);
    }
};

QUORVAN_TEST(NewPartyTest)
#include "tst_new_party.moc"
