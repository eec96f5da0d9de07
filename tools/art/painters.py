"""One function for each kind of recipe. It takes the size in pixels, the pixels in a design unit, and its words."""

import functools

import numpy
from PIL import Image, ImageChops, ImageColor, ImageFilter, ImageOps

import draw
import objects
from sources import PAINTINGS, Fault, existing_picture

NIGHT = (0x12, 0x0A, 0x22)
FAINT = 90  # of 255
SHADOW, SUNLIGHT = numpy.array((0.2, 0.13, 0.3)), numpy.array((1, 0.94, 0.8))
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
    return Image.open(existing_picture(path)).convert("RGBA")


def portrait(name):
    return opened(PAINTINGS / f"portraits/{name}.png")


def colour_of(name):
    """Red, green and blue as shares of 1."""
    return numpy.array(ImageColor.getrgb(name)) / 255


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
    return drawn(size, scale, lambda w, h: objects.all_skins()[name].draw(0, 0, w, h))


def is_gesture(code):
    """Faces and hands, which people know from their chats; not the hands that point in lessons."""
    number = int(code.split("-")[0], 16)
    return 0x1F600 <= number <= 0x1F64F or 0x1F910 <= number <= 0x1F97A or 0x1F448 <= number <= 0x1F44F


def brightness(colours):
    return (colours @ (0.3, 0.59, 0.11))[..., None]


def image_of(colours, opacity):
    """From shares of 1."""
    return Image.fromarray((numpy.clip(numpy.dstack([colours, opacity]), 0, 1) * 255).astype("uint8"))


def inked(image, line):
    """The image before its own dark outline, so many pixels wide."""
    ink = Image.new("RGBA", image.size, draw.INK)
    ink.putalpha(image.getchannel("A").filter(ImageFilter.MaxFilter(2 * line + 1)).filter(ImageFilter.GaussianBlur(0.5)))
    ink.alpha_composite(image)
    return ink


def as_painted(image):
    """A glossy thing in the hand of the paintings: matt, lit from above, with plum shadows and an inked edge.

    Small ones keep most of their candy colours, by which they are told apart.
    """
    side = max(image.size)
    matt = min(max((side - 60) / 140, 0), 1)
    pixels = numpy.asarray(image) / 255
    colours, opacity = pixels[..., :3], pixels[..., 3:]
    light = brightness(colours)
    colours = light + (colours - light) * (0.92 - 0.3 * matt)
    colours = colours * (0.55 + 0.65 * (SHADOW + light * (SUNLIGHT - SHADOW)))
    colours = numpy.clip(colours, 0, 1) ** (1.12 + 0.26 * matt)
    from_above = numpy.linspace(1.25 - 0.08 * matt, 1.03 - 0.32 * matt, image.height)[:, None, None]
    return inked(image_of(colours * from_above, opacity), max(1, round(side / 110)))


@kind
def thing(size, scale, code, share="1"):
    picture = opened(draw.thing_file(code))
    if is_gesture(code):
        return shrunk(lambda inner: fitted(picture, inner), size, float(share))
    room_for_its_edge = 0.97
    return as_painted(shrunk(lambda inner: fitted(picture, inner), size, float(share) * room_for_its_edge))


def enlarged(image, size):
    """For the collection's small pictures: in two steps, so that they look brushed and not blurred."""
    double = image.resize((image.width * 2, image.height * 2), Image.BICUBIC).filter(ImageFilter.UnsharpMask(1.2, 50, 0))
    return double.resize(size, Image.LANCZOS)


@kind
def place(size, scale, path):
    """A building, a tree or a thing of the collection, without its faint light and shade, on the lower edge."""
    image = opened(PAINTINGS / f"{path}.png").copy()
    image.putalpha(image.getchannel("A").point(lambda opacity: max(0, opacity - FAINT) * 255 // (255 - FAINT)))
    image = image.crop(image.getbbox())
    stretch = min(size[0] / image.width, size[1] / image.height)
    image = enlarged(image, (max(1, round(image.width * stretch)), max(1, round(image.height * stretch))))
    return fitted(image, size, down=1)


@kind
def gear(size, scale, path, tint=None):
    """A thing that is painted on black. The black round it and in its openings goes, so that the ground of its frame
    shows its quality; its own shadows stay."""
    image, frame = opened(PAINTINGS / f"{path}.png").convert("RGB"), 4
    image = image.crop((frame, frame, image.width - frame, image.height - frame))
    light = Image.fromarray(numpy.asarray(image).max(axis=2))
    dark = light.point(lambda value: 255 * (value < 30))
    black = light.point(lambda value: 255 * (value < 9)).filter(ImageFilter.MinFilter(5))
    for _ in range(image.width):
        black = ImageChops.darker(black.filter(ImageFilter.MaxFilter(3)), dark)
    thing = ImageChops.invert(black).filter(ImageFilter.GaussianBlur(0.7))
    opacity = numpy.asarray(thing.resize(size, Image.BICUBIC)) / 255
    pixels = numpy.asarray(enlarged(image, size)) / 255
    if tint:
        tinted = brightness(pixels) * 1.5 * colour_of(tint)
        pixels = pixels * 0.62 + tinted * 0.38
    return faded_where_cut(image_of(pixels * 1.18, opacity))


@kind
def sign(size, scale, name, colour, share="1"):
    shapes = square(lambda x, y, side: draw.sign(name, x, y, side, colour))
    return shrunk(lambda inner: drawn(inner, scale, shapes), size, float(share))


def glow_round(mask, colour):
    """A soft light, which has faded before the image ends."""
    side = mask.width
    blurred = numpy.asarray(mask.filter(ImageFilter.GaussianBlur(side / 11))) / 255
    across, down = (numpy.minimum(numpy.arange(length), numpy.arange(length)[::-1]) for length in mask.size)
    inwards = numpy.clip(numpy.minimum.outer(down, across) / (side * 0.09), 0, 1)
    return image_of(numpy.broadcast_to(colour_of(colour), (*blurred.shape, 3)), blurred * inwards * 0.5)


@kind
def emblem(size, scale, name, colour, share="1"):
    """A sign in embossed metal or enamel: lit from above, with a bevel, an inked edge and a glow of its colour."""
    mask = sign(size, scale, name, "#ffffff", float(share) * 0.94).getchannel("A")
    down, right = numpy.gradient(numpy.asarray(mask.filter(ImageFilter.GaussianBlur(size[0] / 60))) / 255)
    bevel = numpy.clip((down + right) * size[0] / 14, -1, 1)[..., None]
    from_above = numpy.linspace(1.12, 0.62, size[1])[:, None, None]
    metal = image_of(colour_of(colour) * from_above + bevel * 0.42, numpy.asarray(mask) / 255)

    glow = glow_round(mask, colour)
    glow.alpha_composite(inked(metal, max(1, round(size[0] / 60))))
    return glow


def faded_where_cut(image, lower_edge=None):
    """The image, fading out where its canvas cuts it off, the more softly the more is missing."""
    pixels = numpy.array(image)
    opacity = pixels[..., 3]
    left, top, right, bottom = Image.fromarray(opacity).getbbox()

    def fading(distances, border):
        """How much is seen at these distances from a border."""
        reach = max(len(distances) * min(0.16, 0.3 * (border > 128).mean()), 1)
        return numpy.sin(numpy.clip(distances / reach, 0, 1) * numpy.pi / 2)

    x, y = numpy.arange(image.width), numpy.arange(image.height)
    across = fading(x - left, opacity[:, left]) * fading(right - 1 - x, opacity[:, right - 1])
    below = fading(bottom - 1 - y, opacity[bottom - 1]) if lower_edge is None else lower_edge
    pixels[..., 3] = opacity * numpy.outer(fading(y - top, opacity[top]) * below, across)
    return Image.fromarray(pixels)


@kind
def painting(size, scale, name):
    """A portrait that stands on the edge of something."""
    return faded_where_cut(fitted(portrait(name), size, down=1), lower_edge=numpy.ones(size[1]))


@kind
def figure(size, scale, name):
    """A portrait that stands free, on a lower edge that always fades."""
    lower_edge = numpy.clip((size[1] - 1 - numpy.arange(size[1])) / (size[1] * 0.07), 0, 1)
    return faded_where_cut(fitted(portrait(name), size, down=1), lower_edge)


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
    """Fills the box, darkened by so many per cent, by a skin, or by "dusk+25". Below a screen's height it goes on
    mirrored."""
    width, height = size[0], min(size[1], round(SCREEN_HEIGHT * scale))
    land = ImageOps.fit(opened(PAINTINGS / f"story/{name}.jpg"), (width, height), Image.LANCZOS)
    image = Image.new("RGBA", size)
    image.paste(land, (0, 0))
    image.paste(ImageOps.flip(land), (0, height))
    for shade in darkness.split("+"):
        veil = colour(size, scale, NIGHT, int(shade) / 100 if shade.isdigit() else 0.95)
        if not shade.isdigit():
            veil.paste(skin((width, height), scale, shade), (0, 0))
        image.alpha_composite(veil)
    return image


@kind
def layers(size, scale, designed_size, *parts):
    stretch = size[0] / designed_size[0]
    image = Image.new("RGBA", size)
    for picture, x, y in parts:
        placed = Image.new("RGBA", size)
        placed.paste(paint(picture, stretch), (round(x * stretch), round(y * stretch)))
        image.alpha_composite(placed)
    return image
