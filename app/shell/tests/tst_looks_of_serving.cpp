#include "shell/tests/looks.h"
#include "testing/testing.h"

// The restaurant in a busy hour.
class LooksOfServingTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    // A name without a unit fits on one line, and wraps only where it is short of room.
    void initTestCase()
    {
        m_looks.server().control(
            QStringLiteral("edit"),
            {{"table", "kitchen_lines"}, {"match", QJsonObject()}, {"values", QJsonObject{{"unit_id", {}}}}});
    }
    void pages_data()
    {
        constexpr int restaurant = 2;
        Looks::tell({
            {"RestroTable", {"click Tables"}, "Hall 1", restaurant},
            {"RestroTable-running", {"click Tables", "click floorrunning"}, "orderrequestbill", restaurant},
            {"AddGuestSheet", {"click Tables", "click flooraddguest"}, "floorguestname", restaurant},
            {"TableChoiceSheet", {"click Tables", "click floormerge"}, "floormergetitle", restaurant},
            {"TableChoiceSheet-split",
             {"click Tables", "click floorunmerge"},
             "floorunmergetitle",
             restaurant},
            {"RestroTakeOrder", {"click Tables", "click Guest - B"}, "kotsentitems", restaurant},
            {"RestroTakeOrder-lines",
             {"click Tables", "click Guest - B", "type pav", "press Return", "press Return"},
             "orderunsent",
             restaurant},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfServingTest)
#include "tst_looks_of_serving.moc"
