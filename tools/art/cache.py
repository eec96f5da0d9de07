"""Renders each thing once for all checkouts and build folders of a user.

A result lies in a folder named by the hash of all that it depends on. It is made under a lock and appears by one
rename, so builds may run side by side and may be interrupted. Deleting the cache is always safe between builds.
"""

import fcntl
import functools
import hashlib
import json
import os
import shutil
import time

from sources import CACHE, COLLECTION, ROOT, TOOL

UNUSED_DAYS = 30


@functools.cache
def version(*modules):
    """Stands for these modules of the tool and for the raw material."""
    code = [(TOOL / f"{name}.py").read_bytes() for name in ("sources", *modules)]
    packages = json.loads((ROOT / "package.json").read_text())["dependencies"]
    collection = COLLECTION.exists() and (str(COLLECTION), COLLECTION.stat().st_mtime)
    return hashlib.sha256(repr((code, packages, collection)).encode()).hexdigest()


class Work:
    """A call `make(folder, *arguments)` that fills a folder with files.

    The arguments and the modules named in `code` must tell all that the result depends on. `needs` are the works
    whose results it reads.
    """

    def __init__(self, make, *arguments, code, needs=()):
        self.make, self.arguments, self.needs = make, arguments, list(needs)
        self.key = hashlib.sha256(repr((make.__name__, arguments, version(*code))).encode()).hexdigest()[:32]

    def __repr__(self):
        return self.key

    @property
    def folder(self):
        return CACHE / "results" / self.key

    def do(self):
        (CACHE / "results").mkdir(parents=True, exist_ok=True)
        lock_path = self.folder.with_suffix(".lock")
        with open(lock_path, "w") as lock:
            fcntl.flock(lock, fcntl.LOCK_EX)
            if not self.folder.exists():
                unfinished = self.folder.with_suffix(".unfinished")
                shutil.rmtree(unfinished, ignore_errors=True)
                unfinished.mkdir()
                self.make(unfinished, *self.arguments)
                unfinished.rename(self.folder)
            lock_path.unlink(missing_ok=True)


def render(works):
    """Does those works that the cache lacks, on all processors."""
    missing = list({work.key: work for work in works if not work.folder.exists()}.values())
    if not missing:
        return
    from concurrent.futures import ProcessPoolExecutor

    render([need for work in missing for need in work.needs])
    with ProcessPoolExecutor(min(len(missing), os.cpu_count())) as pool:
        list(pool.map(Work.do, missing))


def install(works, target, stamp):
    """Makes `target` hold the works' files, and no longer those that an earlier call with this stamp put there."""
    before = json.loads(stamp.read_text()) if stamp.exists() else None
    now = {}
    for work in works:
        os.utime(work.folder)
        for source in sorted(path for path in work.folder.rglob("*") if path.is_file()):
            name = str(source.relative_to(work.folder))
            now[name] = work.key
            if not before or before.get(name) != work.key or not (target / name).exists():
                place(source, target / name)
    for name in (before or {}).keys() - now.keys():
        (target / name).unlink(missing_ok=True)
    if now != before:
        stamp.parent.mkdir(parents=True, exist_ok=True)
        stamp.write_text(json.dumps(now, indent=0))
        forget_unused()


def place(source, target):
    # A copy, not a link: whoever writes into res/ must not change the cache.
    target.parent.mkdir(parents=True, exist_ok=True)
    unfinished = target.with_name(target.name + ".unfinished")
    shutil.copyfile(source, unfinished)
    unfinished.replace(target)


def forget_unused():
    limit = time.time() - UNUSED_DAYS * 24 * 3600
    for entry in os.scandir(CACHE / "results"):
        if "." not in entry.name and entry.stat().st_mtime < limit:
            shutil.rmtree(entry.path, ignore_errors=True)
