#include "shell/tests/looks.h"
#include "testing/testing.h"

class LooksOfAccountTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void pages_data()
    {
        Looks::tell({
            {"SettingScreen", {"click myaccount"}, "policies"},
            {"Alertbottomsheet", {"click myaccount", "click deleteaccount"}, "deleteaccountquestion"},
            {"ConfirmSheet", {"click myaccount", "click logout"}, "logoutquestion"},
            {"AccountKeptSheet", {"sheet AccountKeptSheet"}, "accountstillexists"},
            {"ProfileTab", {"click myaccount", "click editprofile"}, "chooseprofiletext"},
            {"ProfileTab-card", {"click myaccount", "click editprofile", "click QR"}, "qrsub"},
            {"FilePickerBottomSheet",
             {"click myaccount", "click editprofile", "click changephoto"},
             "gallery"},
            {"AccountPolicy", {"click myaccount", "click policies"}, "refund"},
            {"WebViewPage", {"click myaccount", "click policies", "click terms"}, "openinbrowser"},
            {"ShareandInvite", {"click myaccount", "click shareandinvite"}, "howitworks"},
            {"ShareandInvite-history",
             {"click myaccount", "click shareandinvite", "click pointhistory"},
             "pointhistory"},
            {"FeedBackScreen", {"click myaccount", "click FeedBack"}, "kindlyrate"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfAccountTest)
#include "tst_looks_of_account.moc"
