import subprocess
import tempfile
import unittest
from pathlib import Path

TOOLS = Path(__file__).resolve().parent.parent


class ToolTest(unittest.TestCase):
    def check(self, tool, files):
        """What a tool says to an app folder of these files; nothing when it passes."""
        with tempfile.TemporaryDirectory() as project:
            app = Path(project, "app")
            for name, text in files.items():
                (app / name).parent.mkdir(parents=True, exist_ok=True)
                (app / name).write_text(text, "utf-8")
            run = subprocess.run([TOOLS / tool, app], capture_output=True, text=True)
        self.assertEqual(run.stderr, "")
        return run.stdout if run.returncode else ""
