"""The atlases in ui/, and those of backgrounds and particles.

A layout's pictures go into the last atlas that it lists, its landscapes into the last ":jpg" one. Skins at their own
size lie in the shared atlas, once for all.
"""

import collections
import sys

import atlas
import layouts
import lights
import objects
import recipes
from cache import Work
from sources import SHARPNESS, Fault, table

SHARED = "100"
# The landscapes are paintings of some 960 pixels in height: more pixels would cost memory and show nothing more.
LANDSCAPE_SHARPNESS = 0.75 * SHARPNESS


def atlas_work(path, pictures, sharpness=SHARPNESS):
    """The work that writes the atlas of {name: picture}."""
    work = lambda picture: (lights if picture.kind in lights.KINDS else recipes).work(picture, sharpness)
    parts = {name: work(pictures[name]) for name in sorted(pictures)}
    return Work(write, path, parts, sharpness, code=("atlas",), needs=parts.values())


def write(folder, path, parts, sharpness):
    atlas.write(folder / path, {name: recipes.result(part) for name, part in parts.items()}, sharpness)


def is_landscape(picture):
    """Also one with something before it."""
    return picture.kind == "landscape" or picture.kind == "layers" and is_landscape(picture.words[1][0])


def contents(documents):
    """{atlas as the layouts list it: {texture: picture}}"""
    shared = {name: recipes.named(name) for name, skin in objects.all_skins().items() if skin.size}
    atlases = collections.defaultdict(dict, {SHARED: dict(shared)})
    for name, document in documents:
        packs = layouts.listed(document, "packs")
        plain = [pack for pack in packs if not pack.endswith(":jpg")]
        opaque = [pack for pack in packs if pack.endswith(":jpg")]
        for pack in plain[-1:] + opaque[-1:]:
            atlases.setdefault(pack, {})
        for texture in sorted(layouts.textures(document) - shared.keys()):
            try:
                picture = recipes.named(texture)
                homes = opaque if opaque and is_landscape(picture) else plain
                if not homes:
                    raise Fault(f"its texturepack lists no atlas for {texture}")
                atlases[homes[-1]][texture] = picture
            except Fault as fault:
                # The picture stays empty; whether that stops the build is for the layout checker to say.
                print(f"data/layouts/{name}: {fault}", file=sys.stderr)
    return atlases


def works():
    for pack, pictures in contents(layouts.documents()).items():
        if pack.endswith(":jpg"):
            yield atlas_work(f"ui/{pack.removesuffix(':jpg')}.jpg", pictures, LANDSCAPE_SHARPNESS)
        else:
            yield atlas_work(f"ui/{pack}.png", pictures)

    rows = collections.defaultdict(dict)
    for place, texture in table("art/atlases.txt").items():
        folder, name = place.split("/")
        rows[folder][name] = recipes.named(texture)
    for folder, pictures in rows.items():
        yield atlas_work(f"{folder}/{folder}.png", pictures, LANDSCAPE_SHARPNESS if "bg" in folder else SHARPNESS)
