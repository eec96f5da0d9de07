"""Sounds and music: files of the collection, turned into MP3 under the game's names."""

import shutil

from cache import Work
from sources import COLLECTION, Fault, existing, run, table

FOLDERS = {"music": "data/core/music", "world": "data/core/sounds", "controls": "sounds"}
FILTERS = {
    "volume": lambda share: f"volume={share}",
    "pitch": lambda share: f"aresample=44100,asetrate={round(44100 * share)}",
    "seconds": lambda length: f"atrim=0:{length},afade=out:st={length * 0.7}:d={length * 0.3}",
}


def source_file(name):
    folder, _, file = name.partition("/")
    if folder not in FOLDERS:
        raise Fault(f"the sound {name} lies in none of {', '.join(FOLDERS)}")
    return existing(COLLECTION / FOLDERS[folder] / file)


def filters(options):
    try:
        return [FILTERS[name](float(value)) for name, value in (option.split("=") for option in options)]
    except (KeyError, ValueError):
        raise Fault(f"{' '.join(options)}: a sound takes only {'=, '.join(FILTERS)}= with a number") from None


def names_of(key):
    """Hurt{1,2} stands for Hurt1 and Hurt2."""
    stem, _, numbers = key.removesuffix("}").partition("{")
    return [stem + number for number in numbers.split(",")]


def write(folder, names, source, *options):
    first, *others = (folder / f"sound/{name}.mp3" for name in names)
    (folder / "sound").mkdir()
    chain = ",".join([*filters(options), "aresample=44100"])
    encoding = ["-map_metadata", "-1", "-vn", "-codec:a", "libmp3lame", "-q:a", "6"]
    run("ffmpeg", "-v", "error", "-i", source_file(source), "-af", chain, *encoding, first)
    for other in others:
        shutil.copyfile(first, other)


def works():
    rows = table("sounds/music.txt") | table("sounds/effects.txt")
    return [Work(write, names_of(key), *recipe.split(), code=("sounds",)) for key, recipe in rows.items()]
