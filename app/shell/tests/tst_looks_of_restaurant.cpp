#include "shell/tests/looks.h"
#include "testing/testing.h"

// The restaurant in a busy hour, and the devices of its staff.
class LooksOfRestaurantTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void pages_data()
    {
        constexpr int restaurant = 2;
        Looks::tell({
            {"RestroTable", {"click Tables"}, "flooralltables", restaurant},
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
            {"RestroTableAdd", {"click more", "click Tables"}, "Hall 1", restaurant},
            {"TableSheet", {"click more", "click Tables", "click add"}, "mastercode", restaurant},
            {"FoodCategoryAdd", {"click more", "click Productcatalogue"}, "Starters", restaurant},
            {"MenuLabelSheet",
             {"click more", "click Productcatalogue", "click Starters"},
             "mastersearchproducts",
             restaurant},
            {"LinkedDevices", {"click myaccount", "click linkedDevices"}, "swipelogout"},
            {"LinkedDevices-marked",
             {"click myaccount", "click linkedDevices", "click select", "click selectall"},
             "swipe"},
            {"LinkedFiltterBottomSheet",
             {"click myaccount", "click linkedDevices", "click filter"},
             "filterdevice"},
            {"LogOutDeviceSheet",
             {"click myaccount", "click linkedDevices", "press Delete"},
             "swipetologout"},
            {"PermissionPage",
             {"click myaccount", "click linkedDevices", "click Ravi (waiter)"},
             "accesscontrol"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfRestaurantTest)
#include "tst_looks_of_restaurant.moc"
