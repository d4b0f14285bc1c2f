#include "shell/tests/looks.h"
#include "testing/testing.h"

class LooksOfSettingsTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void pages_data()
    {
        Looks::tell({
            {"SettingsAccount", {"click myaccount", "click settings"}, "applanguage"},
            {"LanguageScreen", {"click myaccount", "click settings", "click applanguage"}, "chooselanguage"},
            {"ThemeScreen", {"click myaccount", "click settings", "click theme"}, "choosetheme"},
            {"ManageStorageScreen", {"click myaccount", "click settings", "click storage"}, "totalmediasize"},
            {"CommonSetting", {"click more", "click common_setting"}, "savesetting"},
            {"InvoiceSetup", {"click more", "click invoicebill"}, "saveinvoice"},
            {"TermsBottomSheet", {"click more", "click invoicebill", "click editterms"}, "addterm"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfSettingsTest)
#include "tst_looks_of_settings.moc"
