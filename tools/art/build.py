"""Brings the art in a build folder's res/ up to date: build.py pictures|fonts BUILD_FOLDER"""

import sys
from pathlib import Path

import cache
from sources import Fault


def works_of(step):
    if step == "fonts":
        import fonts

        return fonts.works()
    import figures, icons, intro, layout_atlases, sounds

    return [*intro.works(), *sounds.works(), *figures.works(), *icons.works(), *layout_atlases.works()]


def main(step, build_folder):
    try:
        works = works_of(step)
        cache.render(works)
        cache.install(works, Path(build_folder, "res"), Path(build_folder, "art", step + ".stamp"))
    except (Fault, OSError) as fault:
        sys.exit(f"art pack: {fault}")


if __name__ == "__main__":
    if len(sys.argv) != 3 or sys.argv[1] not in ("pictures", "fonts"):
        sys.exit(__doc__)
    main(*sys.argv[1:])
