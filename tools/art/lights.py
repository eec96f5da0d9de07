"""The battle's pictures: the recipes `light`, `crest` and `lettering`, each in the colours of an element.

They are works of their own, so that a change here renders nothing else again.
"""

import functools
import math
import random
from typing import NamedTuple

import draw
from cache import Work
from sources import DESIGN, Fault


class Element(NamedTuple):
    """Three colours from the hot core to the edge, a sign, and a splinter's outline: 2 high, pointing up."""

    core: str
    body: str
    deep: str
    emblem: str
    splinter: str


FLAME = "M0-1C.1-.4.6-.1.55.45A.55.55 0 0 1-.55.45C-.55.1-.3 0-.3-.35C-.1-.3 0-.6 0-1Z"
CRYSTAL = "M0-1L.36-.3L0 1L-.36-.3Z"
ZIGZAG = "M.3-1L-.4.15H-.02L-.3 1L.4-.2H.04Z"
GLINT = "M0-1Q.1-.1.8 0Q.1.1 0 1Q-.1.1-.8 0Q-.1-.1 0-1Z"
LEAF = "M0-1C.7-.4.6.5 0 .75L-.1 1L-.08.72C-.6.3-.5-.4 0-1Z"
WISP = "M.3-1C-.9-.5-.7.8.3 1C-.2.4-.25-.3.3-1Z"
STAR = "M0-.8L.22-.28L.76-.25L.35.12L.47.65L0 .36L-.47.65L-.35.12L-.76-.25L-.22-.28Z"
NEEDLE = "M0-1.3L.13-.5L0 1.3L-.13-.5Z"
ELEMENTS = {
    "fire": Element("#fff6c0", "#ff9a1f", "#d8240f", "flame", FLAME),
    "ice": Element("#ffffff", "#7fe0ff", "#1f66dc", "snowflake-2", CRYSTAL),
    "storm": Element("#ffffff", "#b4b0ff", "#5230f0", "power-lightning", ZIGZAG),
    "holy": Element("#fffef0", "#ffdc5a", "#d98410", "sun", GLINT),
    "nature": Element("#f4ffd0", "#7fe85a", "#128a3c", "three-leaves", LEAF),
    "dark": Element("#efc8ff", "#a030e0", "#2c0650", "death-skull", WISP),
    "arcane": Element("#ffffff", "#ff8ae0", "#b81fa8", "star-swirl", STAR),
    "steel": Element("#ffffff", "#d4e2f4", "#55709e", "crossed-swords", NEEDLE),
    "blood": Element("#ffe0d0", "#ff5238", "#9a0c1c", "crowned-skull", NEEDLE),
}
SHAPES = {}


def shape(function):
    """A shape draws an element between -100 and 100 on both axes, whatever the picture's size."""
    SHAPES[function.__name__] = function
    return function


def blurred(body, radius):
    room = 'filterUnits="userSpaceOnUse" x="-600" y="-600" width="1800" height="1800"'
    blur = draw.define("filter", room, f'<feGaussianBlur stdDeviation="{radius}"/>')
    return f'<g filter="url(#{blur})">{body}</g>'


def painted(body, colour, stroke=0):
    return f'<g fill="{colour}" stroke="{colour}" stroke-width="{stroke}" stroke-linejoin="round">{body}</g>'


def glowing(body, e, width=2):
    """A bright shape in a deep halo, so that it shows on a white card as well as on the night."""
    halo = blurred(painted(body, e.deep, width * 3), width * 1.4)
    return halo + painted(body, e.body, width) + blurred(painted(body, e.core), width * 0.3)


def path(outline, more=""):
    return f'<path d="{outline}" {more}/>'


def turned(body, degrees):
    return f'<g transform="rotate({degrees})">{body}</g>'


def around(count, body):
    return "".join(turned(body(i), 360 * i / count) for i in range(count))


def disc(radius, *stops):
    return f'<circle r="{radius}" fill="{draw.radial(stops, 0.5, 0.5, 0.5)}"/>'


def hoop(radius, width):
    circle = lambda r: f"M{-r} 0a{r} {r} 0 1 0 {2 * r} 0a{r} {r} 0 1 0 {-2 * r} 0Z"
    return path(circle(radius) + circle(radius - width), 'fill-rule="evenodd"')


def spike(length, width):
    return path(f"M0 {-length}L{width} 0H{-width}Z")


def splinter(e, x, y, size):
    """Lit from its tip; the halo comes with `haloed`."""
    fill = draw.linear([(0, e.core), (0.55, e.body), (1, e.deep)])
    return path(e.splinter, f'transform="translate({x} {y}) scale({size})" fill="{fill}"')


def haloed(body, e):
    flood = f'<feFlood flood-color="{e.deep}"/><feComposite in2="SourceAlpha" operator="in"/>'
    denser = '<feComponentTransfer><feFuncA type="linear" slope="2"/></feComponentTransfer>'
    halo = draw.define("filter", "", f'{flood}<feGaussianBlur stdDeviation="2"/>{denser}')
    return f'<g filter="url(#{halo})">{body}</g>{body}'


@shape
def flash(e, chance):
    return disc(100, (0, e.core), (0.22, e.core, 0.9), (0.45, e.body, 0.6), (0.72, e.deep, 0.25), (1, e.deep, 0))


@shape
def orb(e, chance):
    """Light that stands in a round glass."""
    return disc(100, (0, e.deep, 0.45), (0.6, e.deep, 0.75), (0.9, e.body, 0.9), (0.97, e.core), (1, e.core, 0))


@shape
def ring(e, chance):
    return disc(100, (0.7, e.deep, 0), (0.84, e.deep, 0.35), (0.9, e.body, 0.9), (0.925, e.core), (1, e.deep, 0))


@shape
def flare(e, chance):
    spikes = around(16, lambda i: spike(94 if i % 4 == 0 else chance.uniform(42, 72), 7 if i % 4 == 0 else 5))
    return glowing(spikes, e) + disc(48, (0, "#fff"), (0.4, e.core), (1, e.body, 0))


@shape
def sunburst(e, chance):
    fill = draw.define(
        "radialGradient",
        'gradientUnits="userSpaceOnUse" cx="0" cy="0" r="100"',
        draw.stops([(0, e.core), (0.4, e.body, 0.7), (1, e.deep, 0)]),
    )
    ray = lambda i: path(f"M0 0L{-4 - i % 2 * 5} -100h{8 + i % 2 * 10}Z", f'fill="url(#{fill})"')
    return blurred(around(24, ray), 1.3)


@shape
def spray(e, chance):
    one = lambda i: splinter(e, chance.uniform(-8, 8), -chance.uniform(48, 80), chance.uniform(6, 11))
    speck = lambda i: splinter(e, chance.uniform(-9, 9), -chance.uniform(28, 90), chance.uniform(2, 5))
    return haloed(around(13, one) + around(23, speck), e)


@shape
def motes(e, chance):
    places = ((-62, 10), (-34, -48), (-20, 56), (8, -8), (30, -70), (44, 48), (68, -22))
    return haloed("".join(splinter(e, x, y, chance.uniform(10, 18)) for x, y in places), e)


@shape
def runes(e, chance):
    squares = around(8, lambda i: path("M-49 -49H49v1H-49Z"))
    marks = around(16, lambda i: path(e.splinter, 'transform="translate(0 -80) scale(7)" stroke="none"'))
    lines = glowing(hoop(92, 2) + hoop(70, 1.2) + squares + marks, e, 1.5)
    return disc(92, (0.5, e.deep, 0), (1, e.deep, 0.45)) + lines


@shape
def emblem(e, chance):
    ground = disc(84, (0, e.deep), (0.7, e.deep), (1, draw.INK))
    sign = draw.sign(e.emblem, -58, -58, 116, draw.linear([(0, e.core), (1, e.body)]))
    return ground + glowing(hoop(86, 6), e, 3) + sign


@shape
def comet(e, chance):
    """Flies up; its head is a fifth of the height from the top."""
    tail = lambda w, end, colour: path(
        f"M{-w} -60Q0 {-60 - w * 0.8} {w} -60Q{w * 0.7} -20 0 {end}Q{-w * 0.7} -20 {-w} -60Z",
        f'fill="{draw.linear([(0, colour), (0.35, colour, 0.85), (1, colour, 0)])}"',
    )
    body = blurred(tail(70, 100, e.deep), 5) + blurred(tail(50, 90, e.body), 2) + blurred(tail(26, 50, e.core), 2)
    trail = "".join(splinter(e, chance.uniform(-20, 20), y, 9 - y / 20) for y in (-15, 10, 35, 55, 75))
    head = glowing(path(e.splinter, 'transform="translate(0 -62) scale(27)" stroke="none"'), e)
    return f'{body}<g transform="scale(2.5 1)">{trail}{head}</g>'


@shape
def beam(e, chance):
    edges = [(0, e.deep, 0), (0.28, e.deep, 0.45), (0.42, e.body, 0.9), (0.48, e.core)]
    across = draw.linear(edges + [(1 - place, *rest) for place, *rest in reversed(edges)])
    return path("M-100 0Q-92-100-70-100H70Q92-100 100 0Q92 100 70 100H-70Q-92 100-100 0Z", f'fill="{across}"')


@shape
def rim(e, chance):
    """Lies round a card or a hero that fills 70 per cent of the picture."""
    line = lambda colour, width: draw.rect(-72, -74, 144, 148, 16, more=f'stroke="{colour}" stroke-width="{width}"')
    return blurred(line(e.deep, 20), 7) + blurred(line(e.body, 11), 2.5) + line(e.core, 4)


def blaze(e, chance):
    def tongues(colour, reach, blur):
        place = lambda: f"translate(0 {-reach * chance.uniform(0.4, 0.58)}) scale({reach * 0.4})"
        return blurred(painted(around(11, lambda i: path(FLAME, f'transform="{place()}"')), colour), blur)

    layers = ((e.deep, 96, 2.5), ("#ff6414", 82, 1), (e.body, 66, 1), ("#ffd84a", 48, 1))
    return "".join(tongues(*layer) for layer in layers) + disc(44, (0, "#fff"), (0.5, e.core), (1, e.core, 0))


def crystals(e, chance):
    def one(length):
        w = length * 0.15
        half = lambda side, top, foot: path(
            f"M0 0V{-length}L{side * w} {-length * 0.68}Z", f'fill="{draw.linear([(0, top), (1, foot)])}"'
        )
        return half(-1, e.core, e.body) + half(1, e.body, e.deep)

    long, short = around(6, lambda i: one(chance.uniform(78, 94))), around(6, lambda i: one(chance.uniform(48, 66)))
    return haloed(turned(short, 30) + long, e) + disc(30, (0, e.core), (1, e.core, 0))


def bolts(e, chance):
    def one(i):
        steps = [(chance.uniform(3, 12) * (-1) ** n, -n * chance.uniform(13, 15)) for n in range(1, 7)]
        side = lambda sign: [f"{x + sign * (5 - n) * 1.2} {y}" for n, (x, y) in enumerate(steps)]
        return path("M0 0L" + "L".join(side(1) + side(-1)[::-1]) + "Z")

    return glowing(around(7, one), e) + disc(36, (0, e.core), (0.4, e.core), (1, e.body, 0))


def cross(e, chance):
    return glowing(around(8, lambda i: spike(56 if i % 2 else 95, 9)) + hoop(52, 3) + hoop(62, 1), e)


def whirl(e, chance):
    arm = lambda i: path("M0 0C40-6 62-48 22-88C44-48 26-18 0-10Z")
    loose = around(10, lambda i: turned(splinter(e, 0, -chance.uniform(50, 78), 13), 12))
    return glowing(around(6, arm), e._replace(core="#c8ff8a", body="#3cc04a"), 3) + haloed(loose, e)


def vortex(e, chance):
    arm = "M22-20C62-34 52-80-8-92C36-72 42-40 10-28Z"
    arms = around(9, lambda i: path(arm, f'transform="scale({chance.uniform(0.75, 1)})"'))
    hole = disc(96, (0, "#05010c"), (0.35, "#0c0218"), (0.7, e.deep, 0.8), (1, e.deep, 0))
    return hole + glowing(arms, e._replace(core="#c878ff", body="#7018b8"), 3) + glowing(hoop(25, 1.5), e)


def starburst(e, chance):
    star = lambda size: path(STAR, f'transform="scale({size})" stroke="none"')
    rays = glowing(turned(around(5, lambda i: spike(88, 5)), 36), e)
    face = draw.radial([(0, e.core), (0.3, e.core), (0.65, e.body), (1, e.deep)], 0.5, 0.55, 0.55)
    return rays + glowing(star(100), e, 3) + f'<g fill="{face}">{star(94)}</g>'


def slashes(e, chance):
    cut = path("M-92 14Q0-34 92 14Q0-12-92 14Z")
    return glowing(turned(cut, 40) + turned(cut, -48), e._replace(deep="#3f7fe0"))


STRIKES = dict(
    fire=blaze, ice=crystals, storm=bolts, holy=cross, nature=whirl, dark=vortex, arcane=starburst, steel=slashes
)


@shape
def strike(e, chance):
    """What tells the element at a glance where it hits."""
    return next(paint for name, paint in STRIKES.items() if ELEMENTS[name] == e)(e, chance)


def light(w, h, name, element):
    body = SHAPES[name](ELEMENTS[element], random.Random(name + element))
    return f'<g transform="translate({w / 2} {h / 2}) scale({w / 200} {h / 200})">{body}</g>'


def letters(x, y, words, size, e):
    """Centred on x and y: bright above, in the element's colour below, with a double rim."""
    write = functools.partial(draw.text, x, t=words, size=size, anchor="middle", weight="900")
    face = draw.linear([(0.25, e.core), (0.5, e.core), (0.62, e.body), (1, e.body)])
    base = y + size * 0.37
    shadow = write(y=base + size * 0.03, fill=draw.INK, sw=size * 0.2)
    return shadow + write(y=base, fill=face, stroke=e.deep, sw=size * 0.11)


def lettering(w, h, element, words):
    """As large as fits. In a picture that is higher than wide, letters stand below each other and are drawn tall."""
    lines = list(words) if h > w else [words]
    ems = sum(1 if ord(one) > 0x2500 else 0.75 if one.isupper() else 0.6 if one.isdigit() else 0.5 for one in lines[0])
    size = min(h / (len(lines) + 0.2), w / (ems + 0.14))
    tall = min(1.35, h / (len(lines) + 0.1) / size) if h > w else 1
    place = lambda row: (row - (len(lines) - 1) / 2) * size
    body = "".join(letters(0, place(row), line, size, ELEMENTS[element]) for row, line in enumerate(lines))
    return f'<g transform="translate({w / 2} {h / 2}) scale(1 {tall})">{body}</g>'


def wings(rank, root):
    fans = {2: ((-32, 62), (32, 62), (0, 70)), 3: ((-62, 78), (42, 66), (-42, 98), (20, 82), (-21, 98), (0, 92))}
    feather = lambda length: path(f"M0-13Q{length * 0.6}-17 {length} 0Q{length * 0.6} 13 0 13Z")
    fan = "".join(turned(feather(length), degrees) for degrees, length in fans.get(rank, ()))
    both = "".join(f'<g transform="scale({side} 1) translate({root} 0)">{fan}</g>' for side in (1, -1))
    return f'<g fill="{draw.gold()}" stroke="#5a2c05" stroke-width="2">{both}</g>'


def crest(w, h, word):
    """A hand's banner, as `element-rank-words`. Rank 1 has a gold rim, 2 also blades at its ends, 3 also wings."""
    element, rank, words = word.split("-")
    e, rank = ELEMENTS[element], int(rank)
    x, y = w / 2 - (6, 8, 34, 56)[rank], 32 + 5 * rank
    plate = path(f"M{-x} 0l26 {-y}H{x - 26}L{x} 0l-26 {y}H{26 - x}Z")
    ground = draw.linear([(0, e.body), (0.18, e.deep), (1, draw.INK)])
    edge = f'stroke="{draw.gold() if rank else e.body}" stroke-width="{3 + rank * 1.5}" stroke-linejoin="round"'
    face = e._replace(deep=draw.INK) if rank < 3 else ELEMENTS["holy"]._replace(deep="#6a2a05")
    size = min(y * 1.5 + rank * 2, (2 * x - 64) / len(words))
    body = f'{wings(rank, x - 40)}<g fill="{ground}" {edge}>{plate}</g>{letters(0, 0, words, size, face)}'
    return f'<g transform="translate({w / 2} {h / 2})">{body}</g>'


KINDS = {"light": light, "crest": crest, "lettering": lettering}


def work(picture, sharpness):
    return Work(render, picture, DESIGN * sharpness, code=("lights", "draw"))


def render(folder, picture, scale):
    view = picture.width, picture.height
    shapes = lambda: KINDS[picture.kind](*view, *picture.words)
    try:
        image = draw.rasterise(shapes, [round(side * scale) for side in view], view)
    except (TypeError, ValueError, LookupError, StopIteration) as error:
        raise Fault(f"can't draw {picture.kind} {' '.join(picture.words)}: {error!r}") from error
    image.save(folder / "picture.png", compress_level=1)
