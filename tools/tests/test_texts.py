from .project import ToolTest

SALE = {
    "../data/languages.json": '{"en": "English", "hi": "Hindi"}',
    "sale/Sale.qml": 'Regular { text: qsTr("save") }',
    "sale/texts/en.json": '{\n"save": "Save"\n}',
    "sale/texts/hi.json": '{\n"save": "सहेजें"\n}',
}


class TextsTest(ToolTest):
    def test_two_branches_that_added_texts_merge(self):
        merged = {"sale/texts/en.json": '{\n"save": "Save"\n"add": "Add",\n"save": "Save"\n}',
                  "sale/texts/hi.json": '{\n"save": "सहेजें"\n"add": "जोड़ें"\n}'}
        self.assertEqual(self.check("texts", SALE | merged), "")

    def test_each_language_is_held_against_the_english_texts(self):
        third = SALE | {"../data/languages.json": '{"en": "English", "hi": "Hindi", "mr": "Marathi"}'}
        self.assertIn('"save" is missing in mr.json', self.check("texts", third))
        self.assertIn("still English", self.check("texts", third | {"sale/texts/mr.json": '{\n"save": "Save"\n}'}))
        self.assertEqual(self.check("texts", third | {"sale/texts/mr.json": '{\n"save": "जतन करा"\n}'}), "")

    def test_a_name_of_the_server_has_no_english_word(self):
        named = SALE | {"stock/texts/hi.json": '{\n"name gram": "ग्राम"\n}'}
        self.assertEqual(self.check("texts", named), "")
        third = {"../data/languages.json": '{"en": "English", "hi": "Hindi", "mr": "Marathi"}'}
        self.assertIn('"name gram" is missing in mr.json', self.check("texts", named | third))

    def test_faults(self):
        for file, text, said in [
            ("sale/texts/en.json", '{\n"save": "Save",\n"save": "Store"\n}', "another text in app/sale/texts/en.json:2"),
            ("stock/texts/en.json", '{\n"save": "Store"\n}', "another text in app/sale/texts/en.json:2"),
            ("stock/texts/en.json", '{\n"add": "Add"\n}', "missing in hi.json"),
            ("stock/Stock.qml", 'Regular { text: qsTr("add") }', '"add" has no text'),
            ("sale/texts/hi.json", '{\n"save": "Save"\n}', "still English"),
            ("sale/texts/hi.json", '{\n"save": "{count} सहेजें"\n}', "other placeholders"),
        ]:
            with self.subTest(file=file, text=text):
                self.assertIn(said, self.check("texts", SALE | {file: text}))
