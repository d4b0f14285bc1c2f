from .project import ToolTest


class MiscompiledTest(ToolTest):
    def test_nothing_that_would_be_taken_for_null_is_followed_by_a_value_for_null(self):
        for line, refused in [
            ("show(files ?? [])", "files ??"),
            ("color: root.files ?? Theme.accent", "root.files ??"),
            ("show(files || [])", None),
            ("show(names ?? [])", None),
            ("color: ink ?? Theme.accent", "ink ??"),
            ("show(other.files ?? [])", None),
        ]:
            with self.subTest(line=line):
                said = self.check("miscompiled", {"bills/Card.qml": f"property var files; property color ink\n{line}"})
                self.assertEqual(
                    said, f"app/bills/Card.qml:2: {refused} takes what it holds for null\n" if refused else "")
