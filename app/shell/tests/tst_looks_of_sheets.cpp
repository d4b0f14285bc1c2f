#include "shell/tests/looks.h"
#include "testing/testing.h"

// What many pages ask and say in the same way.
class LooksOfSheetsTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void pages_data()
    {
        Looks::tell({
            {"ShareSheet", {"click myaccount", "click shareandinvite", "click sharelink"}, "copytext"},
            {"NoInternetSheet", {"sheet NoInternetSheet"}, "nointernet"},
            {"MultiActionBottomSheet",
             {R"(sheet MultiActionBottomSheet {"message": "Sharma Kirana Store"})"},
             "alert"},
            {"ChildbottomsheetConfirmation",
             {R"(sheet ChildbottomsheetConfirmation {"title": "INV-12", "subtitle": "Sharma Kirana Store"})"},
             "ok"},
            {"Chatbackupalert",
             {R"(sheet Chatbackupalert {"title": "INV-12", "message": "Sharma Kirana Store", "confirm": "INV-13"})"},
             "INV-13"},
            {"AllDropdown",
             {R"(sheet AllDropdown {"title": "INV", "items": [{"id": 12}, {"id": 13}, {"id": 14}, {"id": 15}], "itemLabel": "id"})"},
             "searchhint"},
            {"NodataPage", {R"(open NodataPage {"name": "{name}"})"}, "pageisopen"},
            {"BusinessSwitcher", {"click SHARMA KIRANA STORE"}, "changebusiness"},
            {"NewInvoiceListing", {"open NewInvoiceListing"}, "noitemsadded"},
            {"HomePage", {"open HomePage"}, "searchchat"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfSheetsTest)
#include "tst_looks_of_sheets.moc"
