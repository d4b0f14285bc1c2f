#include "shell/tests/looks.h"
#include "testing/testing.h"

// The restaurant in a busy hour.
class LooksOfServingTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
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
            {"MoveItemSheet", {"click Tables", "click Guest - B", "click moveitem"}, "movetitle", restaurant},
            {"KitchenNoteSheet",
             {"click Tables", "click Guest - B", "click ordersendtokot"},
             "kotnotetitle",
             restaurant},
            {"KotSentSheet",
             {R"(sheet KotSentSheet {"kotNumber": "12", "tableName": "Hall 3", "guestLabel": "Anil", "portions": 2,
                 "lines": [{"name": "Misal pav", "qty": 2, "picture": ""}]})"},
             "kotsent",
             restaurant},
            {"KotPrintErrorSheet",
             {R"(sheet KotPrintErrorSheet {"ticket": "KOT 12", "message": "Hall 3"})"},
             "kotprintfailed",
             restaurant},
            {"KitchenDisplayScreen", {"click Kitchen"}, "kitchenstart", restaurant},
            {"SettleAmount", {"click Settle"}, "pendingdue", restaurant},
            {"SettleBillSheet",
             {"click Settle", "click pendingdue", "click splitamount", "type 99999"},
             "splitexceedsby",
             restaurant},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfServingTest)
#include "tst_looks_of_serving.moc"
