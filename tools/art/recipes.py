"""From the name of a picture to the work that renders it."""

import functools
import re
from typing import NamedTuple

import objects
from cache import Work
from sources import DESIGN, SHARPNESS, Fault, table

CODE = ("recipes", "painters", "draw", "skins", "objects")


class Picture(NamedTuple):
    """All that decides how a picture looks. Its size is in design units."""

    kind: str
    words: tuple
    width: float
    height: float


@functools.cache
def named_recipes():
    """Name to recipe and own size, if it has one."""
    recipes = {name: (f"skin {name}", skin.size) for name, skin in objects.all_skins().items()}
    for head, recipe in table("art/pictures.txt").items():
        name, _, size = head.partition("@")
        if name in recipes:
            raise Fault(f"data/art/pictures.txt: {name} is taken, there or in tools/art/skins.py or objects.py")
        recipes[name] = recipe, read_size(size)
    return recipes


@functools.cache
def faces():
    return table("art/faces.txt")


def read_size(text):
    """ "54" is a square, "134x177" width and height."""
    if not text:
        return None
    if not re.fullmatch(r"[1-9]\d*(x[1-9]\d*)?", text):
        raise Fault(f"{text} is no size")
    numbers = [int(number) for number in text.split("x")]
    return numbers[0], numbers[-1]


def named(texture, size=None):
    """The picture that a layout calls name, name:word, name@size or name:word@size."""
    head, _, own_size = texture.partition("@")
    name, _, word = head.partition(":")
    if name not in named_recipes():
        raise Fault(f"there is no picture named {name} in data/art/pictures.txt")
    recipe, usual_size = named_recipes()[name]
    size = size or read_size(own_size) or usual_size
    if not size:
        raise Fault(f"{texture} needs a size, as in {texture}@96")
    return of(recipe, *size, word)


def of(recipe, width, height, word=""):
    """The picture of a recipe."""
    kind, *words = recipe.split()
    if kind == "layers":
        size, *layers = recipe.removeprefix(kind).split("|")
        words = [read_size(size.strip()), *map(layer, layers)]
    else:
        words = [one.replace("*", word) for one in words]
    if kind in ("face", "hero-tile"):
        if words[0] not in faces():
            raise Fault(f"data/art/faces.txt doesn't tell where the face of {words[0]} is")
        words.insert(1, tuple(map(int, faces()[words[0]].split())))
    return Picture(kind, tuple(words), width, height)


def layer(text):
    name, *box = text.split()
    x, y, width, height = map(float, box)
    return named(name, (width, height)), x, y


def work(picture, sharpness=SHARPNESS):
    return Work(render, picture, DESIGN * sharpness, code=CODE)


def render(folder, picture, scale):
    import painters

    painters.paint(picture, scale).save(folder / "picture.png", compress_level=1)


def result(rendered):
    """The image that a picture's work has left in the cache."""
    from PIL import Image

    return Image.open(rendered.folder / "picture.png").convert("RGBA")
