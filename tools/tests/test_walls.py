from .project import ToolTest

HOUSE = {
    "core/CMakeLists.txt": "quorvan_feature(core)",
    "core/money.h": "",
    "business/CMakeLists.txt": "quorvan_feature(business USES core)",
    "business/shop.h": "",
    "scanner/CMakeLists.txt": "quorvan_feature(scanner # USES business\n USES core\n LINK business)",
    "testing/testing.h": "",
}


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
