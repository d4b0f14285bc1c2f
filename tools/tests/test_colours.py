from .project import ToolTest


class ColoursTest(ToolTest):
    def test_a_screen_has_no_colours_of_its_own(self):
        for file, line, refused in [
            ("Card.qml", 'color: "#FFFFFF"', '"#FFFFFF"'),
            ("Card.qml", 'color: Theme.darkMode ? Theme.page : "white"', '"white"'),
            ("Card.qml", "border { width: 1; color: Qt.rgba(1, 0, 0, 0.5) }", "Qt.rgba("),
            ("Card.qml", "color: Qt.alpha(Theme.accent, 0.1)", None),
            ("Card.qml", 'color: "transparent"', None),
            ("Card.qml", 'text: "#12" // "white"', None),
            ("CardLook.qml", 'readonly property color edge: "#FFFFFF"', None),
        ]:
            with self.subTest(file=file, line=line):
                said = self.check("colours", {f"bills/{file}": line})
                self.assertEqual(said, f"app/bills/{file}:1: {refused} belongs to the theme\n" if refused else "")
