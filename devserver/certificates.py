"""Makes the server's certificate authority and certificates: good ones and, for tests, bad ones."""

import fcntl
import os
import subprocess
import tempfile
from pathlib import Path

AUTHORITY = """
basicConstraints = critical, CA:TRUE
keyUsage = critical, keyCertSign, cRLSign
subjectKeyIdentifier = hash
"""
SERVER = """
basicConstraints = critical, CA:FALSE
keyUsage = critical, digitalSignature
extendedKeyUsage = serverAuth
subjectAltName = DNS:localhost, IP:127.0.0.1, IP:::1
"""
KINDS = {  # name: (issuer, days that it is valid)
    "valid": ("ca", 365),
    "expired": ("ca", 0),
    "foreign": ("foreign-ca", 365),
    "self-signed": (None, 365),
}


def certificate(folder, kind="valid"):
    """Returns the paths of the authority to trust, of a certificate for localhost and of its key."""
    folder = Path(folder)
    folder.mkdir(parents=True, exist_ok=True, mode=0o700)
    issuer, days = KINDS[kind]
    with open(folder / "certificates.lock", "w") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)
        for name, subject in {"ca": "Quorvan local authority", "foreign-ca": "Some other authority"}.items():
            if not _lasts(folder / f"{name}.pem"):
                _make(folder, name, subject, AUTHORITY, 3650)
                (folder / "valid.pem").unlink(missing_ok=True)
        if kind != "valid" or not _lasts(folder / "valid.pem"):
            _make(folder, kind, "localhost", SERVER, days, issuer)
    return folder / "ca.pem", folder / f"{kind}.pem", folder / f"{kind}.key"


def _lasts(certificate):
    month = str(30 * 24 * 3600)
    return certificate.exists() and not subprocess.run(
        ["openssl", "x509", "-checkend", month, "-noout", "-in", certificate], stdout=subprocess.DEVNULL).returncode


def _make(folder, name, subject, extensions, days, issuer=None):
    with tempfile.TemporaryDirectory(dir=folder) as work:
        work = Path(work)
        (work / "settings").write_text(f"[req]\ndistinguished_name = subject\n[subject]\n[extensions]{extensions}")
        new, key = work / "new.pem", work / "new.key"
        _openssl("req", "-new", "-newkey", "ec", "-pkeyopt", "ec_paramgen_curve:prime256v1", "-noenc", "-keyout", key,
                 "-config", work / "settings", "-subj", f"/CN={subject}", "-out", work / "request")
        signer = ["-CA", folder / f"{issuer}.pem", "-CAkey", folder / f"{issuer}.key"] if issuer else ["-signkey", key]
        _openssl("x509", "-req", "-in", work / "request", *signer, "-days", str(days), "-out", new,
                 "-extfile", work / "settings", "-extensions", "extensions")
        os.replace(key, folder / f"{name}.key")
        os.replace(new, folder / f"{name}.pem")


def _openssl(*arguments):
    subprocess.run(["openssl", *arguments], check=True, capture_output=True)
