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


def write(folder, *sounds):
    """In one run of ffmpeg, which takes longer to start than to turn a short sound into MP3."""
    command = ["ffmpeg", "-v", "error"]
    for _, source, *_ in sounds:
        command += ["-i", source_file(source)]
    encoding = ["-map_metadata", "-1", "-codec:a", "libmp3lame", "-q:a", "6"]
    (folder / "sound").mkdir()
    path = lambda name: folder / f"sound/{name}.mp3"
    for number, (names, _, *options) in enumerate(sounds):
        chain = ",".join([*filters(options), "aresample=44100"])
        command += ["-map", f"{number}:a", "-af", chain, *encoding, path(names[0])]
    run(*command)
    for first, *others in (names for names, *_ in sounds):
        for other in others:
            shutil.copyfile(path(first), path(other))


def works():
    """A work for each piece of music, and one for all the effects."""
    music, effects = (
        [(names_of(key), *recipe.split()) for key, recipe in table(f"sounds/{name}.txt").items()]
        for name in ("music", "effects")
    )
    return [Work(write, *sounds, code=("sounds",)) for sounds in (*([piece] for piece in music), effects)]
