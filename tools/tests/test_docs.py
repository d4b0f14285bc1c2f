import re
import unittest

from .project import TOOLS

PROJECT = TOOLS.parent
CODE = re.compile(r"```.*?```|`[^`]*`", re.S)
LINK = re.compile(r"\]\((?!https?:)([^)#\s]+)")
SHARED = re.compile(r"^inline constexpr Provider<\w+> (\w+);", re.M)


class DocsTest(unittest.TestCase):
    def test_links_lead_somewhere(self):
        pages = [PROJECT / "README.md", *PROJECT.glob("docs/*.md"), *PROJECT.glob("devserver/*.md"),
                 *PROJECT.glob("app/*/README.md"), *PROJECT.glob("platform/*.md")]
        lost = [f"{page.relative_to(PROJECT)}: {link}" for page in pages
                for link in LINK.findall(CODE.sub("", page.read_text("utf-8"))) if not (page.parent / link).exists()]
        self.assertEqual(lost, [])

    def test_the_table_of_shared_objects_is_whole(self):
        table = (PROJECT / "docs/development.md").read_text("utf-8")
        app = PROJECT / "app"
        shared = {(name, str(header.relative_to(app))) for header in app.glob("*/**/*.h")
                  for name in SHARED.findall(header.read_text("utf-8"))}
        listed = re.findall(r"^\| `(\w+)`[^|]*\|[^|]*\| \[([\w/.]+)\]", table, re.M)
        self.assertEqual(shared - set(listed), set())


if __name__ == "__main__":
    unittest.main()
