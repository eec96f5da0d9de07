"""Where the tables and the raw material lie."""

import fcntl
import functools
import json
import os
import shutil
import subprocess
from pathlib import Path

TOOL = Path(__file__).resolve().parent
ROOT = TOOL.parent.parent
DATA = ROOT / "data"
WORLD = ROOT / "practice/world"
CACHE = Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache", "zizod-art")
# Each Debian has another version of the collection, in a folder named by it.
VERSIONS = Path("/usr/share/games/wesnoth")
NEWEST = max(VERSIONS.glob("*.*"), key=lambda folder: [*map(int, folder.name.split("."))], default=VERSIONS)
COLLECTION = Path(os.environ.get("ZIZOD_COLLECTION", NEWEST))
PAINTINGS = COLLECTION / "data/core/images"
TYPEFACE = Path("/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc")

# Pixels for one design unit: one pixel a unit of the stage. A larger share makes sharper art for larger screens.
DESIGN = 2 / 3
SHARPNESS = 1


class Fault(Exception):
    """Something that whoever wrote a recipe or set up the machine has to mend."""


def table(name):
    """The lines of a table in data/ as pairs of first word and rest.

    A line that begins with # is a comment; one that begins with a blank goes on with the line before.
    """
    rows = {}
    for number, line in enumerate((DATA / name).read_text().splitlines(), 1):
        if not line.strip() or line.startswith("#"):
            continue
        if line[0].isspace():
            rows[key] += " " + line.strip()
            continue
        key, *rest = line.split(None, 1)
        if key in rows or not rest:
            raise Fault(f"data/{name}:{number}: {key} {'stands twice' if rest else 'has no recipe'}")
        rows[key] = rest[0].strip()
    return rows


@functools.cache
def world_art(*sections):
    """What the world's art files say in these sections: number or name to recipe."""
    files = [json.loads(path.read_text()) for path in sorted(WORLD.glob("art*.json"))]
    rows = (row for file in files for name in sections for row in file.get(name, {}).items())
    return {key: recipe.replace(":#", " #") for key, recipe in rows}


def existing(path):
    if not path.exists():
        raise Fault(f"{path} is missing; is it spelt right, and is all of tools/packages.txt installed?")
    return path


def existing_picture(path):
    """Newer versions of the collection keep many pictures as WebP, under the same names."""
    as_webp = path.with_suffix(".webp")
    return as_webp if as_webp.exists() else existing(path)


@functools.cache
def npm_package(name):
    """The folder of a package of package.json. Unless the checkout has it, it is installed once into the cache."""
    if (ROOT / "node_modules" / name).exists():
        return ROOT / "node_modules" / name
    wanted = (ROOT / "package.json").read_text()
    folder = CACHE / "npm"
    folder.mkdir(parents=True, exist_ok=True)
    with open(folder / "lock", "w") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)
        installed = folder / "installed.json"
        if not installed.exists() or installed.read_text() != wanted:
            shutil.copyfile(ROOT / "package.json", folder / "package.json")
            run("npm", "install", "--ignore-scripts", "--no-package-lock", "--no-audit", "--prefix", folder)
            installed.write_text(wanted)
    return existing(folder / "node_modules" / name)


def run(*command):
    try:
        done = subprocess.run(command, stdin=subprocess.DEVNULL, capture_output=True, text=True)
    except FileNotFoundError:
        raise Fault(f"{command[0]} is not installed; see tools/packages.txt") from None
    if done.returncode:
        raise Fault(f"{command[0]} failed: {done.stderr.strip()}")
