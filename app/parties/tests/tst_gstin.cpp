#include "parties/form/gstin_and_state.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class GstinTest : public QObject {
    Q_OBJECT

    static void fill(StateList &states)
    {
        states.model()->replaceRows(reading::value<QList<StateListResult>>(QJsonArray{
            QJsonObject{{"id", 1}, {"gst_code", "27"}}, QJsonObject{{"id", 2}, {"gst_code", " 7"}},
            QJsonObject{{"id", 3}, {"gst_code", "38"}}, QJsonObject{{"id", 4}, {"gst_code", "27"}}}));
    }

private Q_SLOTS:
    void check_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<bool>("withStates");
        QTest::addColumn<bool>("without");
        QTest::newRow("none") << " " << true << true;
        QTest::newRow("right") << "27AAKPK4321M1Z8" << true << true;
        QTest::newRow("lower case") << " 27aakpk4321m1z8 " << true << true;
        QTest::newRow("code stored with one digit") << "07AAKPK4321M1Z8" << true << true;
        QTest::newRow("a new state") << "38AAKPK4321M1Z8" << true << true;
        QTest::newRow("unknown state") << "24AAKPK4321M1Z8" << false << true;
        QTest::newRow("short") << "27AAKPK4321M1Z" << false << false;
        QTest::newRow("long") << "27AAKPK4321M1Z88" << false << false;
        QTest::newRow("entity 0") << "27AAKPK4321M0Z8" << false << false;
        QTest::newRow("no Z") << "27AAKPK4321M1Y8" << false << false;
        QTest::newRow("digit for a letter") << "27AAKP14321M1Z8" << false << false;
    }
    void check()
    {
        QFETCH(QString, text);
        StateList states;
        PartyListDatum party;
        const GstinAndState gst(&states, party);
        QTEST(gst.validateGst(text), "without");
        fill(states);
        QTEST(gst.validateGst(text), "withStates");
    }

    // A step is a text of the field, "#id" for a choice by hand, or "states" for their arrival.
    void automaticState_data()
    {
        QTest::addColumn<QString>("storedGstin");
        QTest::addColumn<QString>("storedState");
        QTest::addColumn<QString>("steps");
        QTest::addColumn<QString>("state");
        QTest::newRow("one character") << ""
                                       << ""
                                       << "states 7"
                                       << "";
        QTest::newRow("the first with the code") << ""
                                                 << ""
                                                 << "states 2 27"
                                                 << "1";
        QTest::newRow("one-digit code") << ""
                                        << ""
                                        << "states 07"
                                        << "2";
        QTest::newRow("unknown code") << ""
                                      << ""
                                      << "states 27 99"
                                      << "1";
        QTest::newRow("by hand stays") << ""
                                       << ""
                                       << "states 27 #3 27A"
                                       << "3";
        QTest::newRow("until the code changes") << ""
                                                << ""
                                                << "states 27 #3 07"
                                                << "2";
        QTest::newRow("or is typed anew") << ""
                                          << ""
                                          << "states 27 #3 2 27"
                                          << "1";
        QTest::newRow("states come late") << ""
                                          << ""
                                          << "27A states"
                                          << "1";
        QTest::newRow("none stored") << "27A"
                                     << ""
                                     << "states"
                                     << "1";
        QTest::newRow("stored stays") << "27A"
                                      << "3"
                                      << "states"
                                      << "3";
        QTest::newRow("stored, not in the list") << ""
                                                 << "55"
                                                 << "states"
                                                 << "55";
        QTest::newRow("until the GSTIN changes") << "27A"
                                                 << "3"
                                                 << "states 27B"
                                                 << "1";
        QTest::newRow("by hand over stored") << "27A"
                                             << "3"
                                             << "states #2 27B"
                                             << "2";
    }
    void automaticState()
    {
        QFETCH(QString, storedGstin);
        QFETCH(QString, storedState);
        QFETCH(QString, steps);
        StateList states;
        PartyListDatum party{.gstNumber = storedGstin, .state = storedState};
        GstinAndState gst(&states, party);
        gst.begin();
        for (const QString &step : steps.split(u' ')) {
            if (step == u"states")
                fill(states);
            else if (step.startsWith(u'#'))
                gst.chooseState(step.mid(1).toInt());
            else
                gst.setGstin(step);
        }
        QTEST(party.state, "state");
    }
};

QUORVAN_TEST(GstinTest)
#include "tst_gstin.moc"
