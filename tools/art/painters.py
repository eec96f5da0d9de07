"""One function for each kind of recipe. It takes the size in pixels, the pixels in a design unit, and its words."""

import functools

import numpy
from PIL import Image, ImageChops, ImageOps

import draw
import skins
from sources import PAINTINGS, Fault, existing

NIGHT = (0x12, 0x0A, 0x22)
SCREEN_HEIGHT = 1920
KINDS = {}


def kind(painter):
    KINDS[painter.__name__.replace("_", "-")] = painter
    return painter


def paint(picture, scale):
    size = max(1, round(picture.width * scale)), max(1, round(picture.height * scale))
    if picture.kind not in KINDS:
        raise Fault(f"there is no recipe called {picture.kind}; there are: {', '.join(KINDS)}")
    try:
        return KINDS[picture.kind](size, scale, *picture.words)
    except (TypeError, ValueError, KeyError) as error:
        raise Fault(f"can't draw {picture.kind} {' '.join(map(str, picture.words))}: {error!r}") from error


@functools.lru_cache(16)
def opened(path):
    return Image.open(existing(path)).convert("RGBA")


def portrait(name):
    return opened(PAINTINGS / f"portraits/{name}.png")


def fitted(image, size, down=0.5):
    """The image as large as fits, centred; `down` 1 stands it on the lower edge."""
    return ImageOps.pad(image, size, Image.LANCZOS, (0, 0, 0, 0), (0.5, down))


def drawn(size, scale, shapes):
    """The image of `shapes(width, height)`, which draws in design units."""
    width, height = size[0] / scale, size[1] / scale
    return draw.rasterise(lambda: shapes(width, height), size, (width, height))


def square(shapes):
    """For what is always square: gives `shapes(x, y, side)` the middle of a box."""
    return lambda w, h: shapes((w - min(w, h)) / 2, (h - min(w, h)) / 2, min(w, h))


def cut_to(image, mask):
    image.putalpha(ImageChops.multiply(image.getchannel("A"), mask.getchannel("A")))
    return image


def rounded(image, margin, radius):
    """Margin and radius are shares of the width."""
    inner = lambda w, h: draw.rect(w * margin, w * margin, w - 2 * w * margin, h - 2 * w * margin, w * radius, "#fff")
    return cut_to(image, drawn(image.size, 1, inner))


def shrunk(painter, size, share):
    """What `painter(size)` paints, at a share of the size in the middle of a clear image."""
    small = painter((round(size[0] * share), round(size[1] * share)))
    image = Image.new("RGBA", size)
    image.paste(small, ((size[0] - small.width) // 2, (size[1] - small.height) // 2))
    return image


@kind
def skin(size, scale, name):
    return drawn(size, scale, lambda w, h: skins.all_skins()[name].draw(0, 0, w, h))


@kind
def thing(size, scale, code, share="1"):
    return shrunk(lambda inner: fitted(opened(draw.thing_file(code)), inner), size, float(share))


@kind
def sign(size, scale, name, colour, share="1"):
    shapes = square(lambda x, y, side: draw.sign(name, x, y, side, colour))
    return shrunk(lambda inner: drawn(inner, scale, shapes), size, float(share))


@kind
def painting(size, scale, name):
    return fitted(portrait(name), size, down=1)


@kind
def figure(size, scale, name):
    """A painting that stands free. Where its canvas cuts it off it fades out, the more softly the more is missing."""
    pixels = numpy.array(painting(size, scale, name))
    opacity = pixels[..., 3]
    left, top, right, bottom = Image.fromarray(opacity).getbbox()

    def fading(distances, border):
        """How much is seen at these distances from a border."""
        reach = max(len(distances) * min(0.16, 0.3 * (border > 128).mean()), 1)
        return numpy.sin(numpy.clip(distances / reach, 0, 1) * numpy.pi / 2)

    x, y = numpy.arange(size[0]), numpy.arange(size[1])
    across = fading(x - left, opacity[:, left]) * fading(right - 1 - x, opacity[:, right - 1])
    down = fading(y - top, opacity[top]) * numpy.clip((size[1] - 1 - y) / (size[1] * 0.07), 0, 1)
    pixels[..., 3] = opacity * numpy.outer(down, across)
    return Image.fromarray(pixels)


@kind
def file(size, scale, path):
    return fitted(opened(PAINTINGS / path), size)


@kind
def skill(size, scale, name):
    return rounded(file(size, scale, f"attacks/{name}.png"), 0, 0.09)


@kind
def face(size, scale, name, box):
    """Head and shoulders, with room round them for a hero's frame."""
    left, top, side = box
    head = portrait(name).crop((left, top, left + side, top + side))
    return rounded(shrunk(lambda inner: head.resize(inner, Image.LANCZOS), size, 0.86), 0.07, 0.08)


@kind
def hero_tile(size, scale, name, box, quality, level="0", stars="0"):
    image = drawn(size, scale, lambda w, h: draw.frame(0, 0, w, h, int(quality)))
    image.alpha_composite(face(size, scale, name, box))
    image.alpha_composite(drawn(size, scale, lambda w, h: draw.level_and_stars(w, int(level), int(stars))))
    return image


@kind
def item_tile(size, scale, code, quality):
    return Image.alpha_composite(skin(size, scale, f"slot{quality}"), thing(size, scale, code, 0.74))


@kind
def skill_tile(size, scale, name):
    rim = drawn(size, scale, lambda w, h: draw.rect(0, 0, w, h, w * 0.12, draw.gold()))
    return Image.alpha_composite(rim, shrunk(lambda inner: skill(inner, scale, name), size, 0.9))


@kind
def card(size, scale, name):
    return drawn(size, scale, lambda w, h: draw.card(1, 1, min(w - 3, (h - 5) / 1.32), name[:-1], name[-1]))


@kind
def words(size, scale, text, height, colour, edge=draw.INK):
    """One centred line, `height` high or "full"; smaller where it wouldn't fit."""

    def line(w, h):
        ems = sum(1 if ord(one) > 0x2500 else 0.54 if one.isdigit() else 0.66 for one in text) + 0.1
        letter = min(h * 0.92 if height == "full" else float(height), w / ems)
        return draw.text(w / 2, h / 2 + letter * 0.37, text, letter, colour, "middle", stroke=edge, sw=letter * 0.14)

    return drawn(size, scale, line)


@kind
def colour(size, scale, name, opacity="1"):
    image = Image.new("RGBA", size, name)
    image.putalpha(round(float(opacity) * 255))
    return image


@kind
def landscape(size, scale, name, darkness):
    """Fills the box, darkened by so many per cent or by a skin. Below a screen's height it goes on mirrored."""
    width, height = size[0], min(size[1], round(SCREEN_HEIGHT * scale))
    land = ImageOps.fit(opened(PAINTINGS / f"story/{name}.jpg"), (width, height), Image.LANCZOS)
    image = Image.new("RGBA", size)
    image.paste(land, (0, 0))
    image.paste(ImageOps.flip(land), (0, height))
    shade = colour(size, scale, NIGHT, int(darkness) / 100 if darkness.isdigit() else 0.95)
    if not darkness.isdigit():
        shade.paste(skin((width, height), scale, darkness), (0, 0))
    return Image.alpha_composite(image, shade)


@kind
def layers(size, scale, designed_size, *parts):
    stretch = size[0] / designed_size[0]
    image = Image.new("RGBA", size)
    for picture, x, y in parts:
        placed = Image.new("RGBA", size)
        placed.paste(paint(picture, stretch), (round(x * stretch), round(y * stretch)))
        image.alpha_composite(placed)
    return image
