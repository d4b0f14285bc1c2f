"""The Debian package of the build in the folder QUORVAN_BUILD, and a start of the program out of its files."""

import asyncio
import os
import re
import shutil
import subprocess
import tempfile
from pathlib import Path

from devserver.tests.shop import ShopTest


def output_of(*command):
    return subprocess.run(command, check=True, capture_output=True, text=True).stdout


class PackageTest(ShopTest):
    @classmethod
    def setUpClass(cls):
        folder = cls.enterClassContext(tempfile.TemporaryDirectory())
        output_of("cpack", "--config", os.environ["QUORVAN_BUILD"] + "/CPackConfig.cmake", "-B", folder,
                  "-D", "CPACK_DEBIAN_COMPRESSION_TYPE=zstd")
        [cls.package] = Path(folder).glob("*.deb")
        shutil.rmtree(folder + "/_CPack_Packages")
        cls.files = Path(folder) / "files"
        output_of("dpkg-deb", "--extract", cls.package, cls.files)

    def test_a_till_can_do_without_what_only_some_shops_use(self):
        needed, recommended = (output_of("dpkg-deb", "--field", self.package, field) for field in ("Depends", "Recommends"))
        self.assertIn("libqt6quick6", needed)
        for library in "libqt6bluetooth6", "libqt6multimedia6", "libqt6positioning6", "libqt6webenginecore6":
            self.assertNotIn(library, needed)
            self.assertIn(library, recommended)

    async def start_as_the_desktop_does(self, link):
        entry = (self.files / "usr/share/applications/quorvan.desktop").read_text()
        program, argument = re.search("^Exec=(.*)$", entry, re.M)[1].split()
        self.assertEqual(argument, "%u")
        home = dict.fromkeys(["HOME", "XDG_CACHE_HOME", "XDG_CONFIG_HOME", "XDG_DATA_HOME", "XDG_RUNTIME_DIR"], self.folder)
        no_desktop = {"QT_QPA_PLATFORM": "offscreen", "DBUS_SESSION_BUS_ADDRESS": "unix:path=/none"}
        return await asyncio.create_subprocess_exec(self.files / "usr/bin" / program, *link, stderr=asyncio.subprocess.PIPE,
                                                    env=os.environ | home | no_desktop)

    async def test_the_program_starts_with_the_shops_settings_and_a_link_reaches_it(self):
        link = self.files / "usr/lib/quorvan/settings.json"
        configuration = output_of("dpkg-deb", "--info", self.package, "conffiles").split()
        self.assertEqual(configuration, [str(link.readlink())])  # so that an update keeps what a shop has set
        settings = Path(f"{self.files}{link.readlink()}")
        link.unlink()
        link.symlink_to(settings)
        shutil.copy(self.folder + "/client.json", settings)
        shutil.copy(self.ca, settings.parent)

        program = await self.start_as_the_desktop_does([])
        self.addAsyncCleanup(program.wait)
        self.addCleanup(program.terminate)
        said = [b""]
        while b"login_screen_img" not in said[-1]:  # the first page's question to the server
            said.append(await program.stderr.readline())
            self.assertTrue(said[-1], said)  # the program has not ended
        self.assertIn(b" 200", said[-1])

        second = await self.start_as_the_desktop_does(["quorvan://chat?phone=9123456780"])
        await second.communicate()
        self.assertEqual(second.returncode, 0)  # it has given the link to the first one
