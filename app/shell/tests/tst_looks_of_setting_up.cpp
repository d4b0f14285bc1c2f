#include "shell/tests/looks.h"
#include "testing/testing.h"

// What the owner sets up for the restaurant and its staff.
class LooksOfSettingUpTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void pages_data()
    {
        constexpr int restaurant = 2;
        Looks::tell({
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
            {"PermissionPage-rights",
             {"click myaccount", "click linkedDevices", "click Ravi (waiter)", "click Sharma Kirana Store",
              "click Point of sale"},
             "rightstock"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfSettingUpTest)
#include "tst_looks_of_setting_up.moc"
