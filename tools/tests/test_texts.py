from .project import ToolTest

SALE = {
    "sale/Sale.qml": 'Regular { text: qsTr("save") }',
    "sale/texts/en.json": '{\n"save": "Save"\n}',
    "sale/texts/hi.json": '{\n"save": "सहेजें"\n}',
}


class TextsTest(ToolTest):
    def test_two_branches_that_added_texts_merge(self):
        merged = {"sale/texts/en.json": '{\n"save": "Save"\n"add": "Add",\n"save": "Save"\n}',
                  "sale/texts/hi.json": '{\n"save": "सहेजें"\n"add": "जोड़ें"\n}'}
        self.assertEqual(self.check("texts", SALE | merged), "")

    def test_faults(self):
        for file, text, said in [
            ("sale/texts/en.json", '{\n"save": "Save",\n"save": "Store"\n}', "another text in app/sale/texts/en.json:2"),
            ("stock/texts/en.json", '{\n"save": "Store"\n}', "another text in app/sale/texts/en.json:2"),
            ("stock/texts/en.json", '{\n"add": "Add"\n}', "missing in the other language"),
            ("stock/Stock.qml", 'Regular { text: qsTr("add") }', '"add" has no text'),
            ("sale/texts/hi.json", '{\n"save": "Save"\n}', "still English"),
            ("sale/texts/hi.json", '{\n"save": "{count} सहेजें"\n}', "other placeholders"),
        ]:
            with self.subTest(file=file, text=text):
                self.assertIn(said, self.check("texts", SALE | {file: text}))
