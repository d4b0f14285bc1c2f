from .project import ToolTest

HOUSE = {
    "CMakeLists.txt": """
        set(storey ground)
        add_subdirectory(core)
        add_subdirectory(scanner)
        set(storey shop)
        add_subdirectory(business)""",
    "core/CMakeLists.txt": "quorvan_feature(core)",
    "core/money.h": "",
    "business/CMakeLists.txt": "quorvan_feature(business\n PAGES\n PartyList.qml\n sale/NewSale.qml\n USES core)",
    "business/shop.h": "",
    "scanner/CMakeLists.txt": """
        quorvan_feature(scanner # USES business
            PAGES QRScreen.qml Gallery.qml
            QML ScanRow.qml
            USES core
            LINK business)""",
    "testing/testing.h": "",
}

NAMED = """\
co_await panelNavProvider->push(u"PAGE"_s, {{"party", 1}});
rootNavigator->push("PAGE");
pushOnce(QStringLiteral("PAGE"), {}, isTheSame);
const QVariant date = co_await dialogs::childbottomsheet(u"PAGE"_s);
    u"PAGE"_s, {{"party", 1}}); // of a call that began in the line before
PanelPage::onClosed("PAGE", work);
if (page->name() == u"PAGE") return;
loader->setSource(Pages::file(u"PAGE"_s));
{Place::Tab, May::Invoices, QT_TR_NOOP("Invoice"), "receipt_long", "PAGE", editor(true), Root},
onClicked: PanelNavigationProvider.push("PAGE").then(party => root.choose(party))
onClicked: Dialogs.showAdaptiveSheet(qsTr("party") ? "PAGE" : "", {title: qsTr("party")})
PanelNavigationProvider.setMasterCompanion(page, "PAGE", {draft: draft})
EmbeddedPage { name: "PAGE" }
"""


class WallsTest(ToolTest):
    def test_only_what_a_folder_names_may_be_used(self):
        for file, line, refused in [
            ("codes.cpp", '#include "core/money.h"', None),
            ("codes.cpp", '#include "business/shop.h"', "business"),
            ("codes.h", "#include <business/shop.h>", "business"),
            ("codes.cpp", '#include "../business/shop.h"', "business"),
            ("codes.cpp", '#include "app/business/shop.h"', "business"),
            ("codes.cpp", '#include "testing/testing.h"', "testing"),
            ("tests/tst_codes.cpp", '#include "testing/testing.h"', None),
            ("tests/tst_codes.cpp", '#include "business/shop.h"', "business"),
            ("View.qml", "import Quorvan.Core", None),
            ("View.qml", "import Quorvan.Business", "business"),
            ("View.qml", 'import "../business"', "business"),
        ]:
            with self.subTest(file=file, line=line):
                said = self.check("walls", HOUSE | {f"scanner/{file}": line})
                self.assertEqual(said, f"app/scanner/{file}:1: scanner may not use {refused}\n" if refused else "")

    def test_each_way_to_name_a_page_is_known(self):
        for folder, page, fault in [
            ("business", "PartyList", None),
            ("business", "QRScreen", None),
            ("core", "QRScreen", None),
            ("core", "PartyList", "core may not know PartyList, a page of business"),
            ("scanner", "PartyList", "scanner may not know PartyList, a page of business"),
            ("scanner", "PartyLists", "no folder has a page PartyLists"),
            ("business", "PartyLists", "no folder has a page PartyLists"),
            ("business", "ScanRow", "no folder has a page ScanRow"),
        ]:
            with self.subTest(folder=folder, page=page):
                said = self.check("walls", HOUSE | {f"{folder}/opener.cpp": NAMED.replace("PAGE", page)})
                lines = range(1, len(NAMED.splitlines()) + 1) if fault else []
                self.assertEqual(said.splitlines(), [f"app/{folder}/opener.cpp:{line}: {fault}" for line in lines])

    def test_a_page_of_one_word_is_known_where_it_is_opened(self):
        said = self.check("walls", HOUSE | {"scanner/opener.cpp": """
            rootNavigator->push(u"Gallery"_s);
            rootNavigator->push(u"Galery"_s);
            openOver(this, true, u"Galery"_s);
            dialogs::childPopup(QStringLiteral("Galery"));"""})
        refused = [f"app/scanner/opener.cpp:{line}: no folder has a page Galery" for line in (3, 4, 5)]
        self.assertEqual(said.splitlines(), refused)

    def test_other_words_and_the_pages_of_tests_are_let_be(self):
        said = self.check("walls", HOUSE | {
            "scanner/words.cpp": """
                json.required("sale_price", salePrice, "CustomsalePrice");
                fillIn(record.value(u"CustomsalePrice"));
                if (!item->inherits("QQuickTextInput")) return u"Yesterday"_s; // "PartyLists"
                title: qsTr("FeedBack")
                Regular { text: "MyButton" }""",
            "scanner/tests/tst_codes.cpp": 'rootNavigator->push(u"MadeUp"_s);\nrootNavigator->push(u"PartyList"_s);',
            "scanner/benchmarks/codes.cpp": 'rootNavigator->push(u"MadeUp"_s);',
        })
        self.assertEqual(said, "")
