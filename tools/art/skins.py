"""The skins: what panels, buttons, bars and lights are made of. One function each, drawn inside its box.

Above each stands how it takes other sizes, in design units:
  @nine(l, t, r, b)   one texture for all sizes; borders of these widths keep their size, the rest stretches.
                      Where top and bottom are 0 that axis stretches whole: three slices.
  @soft(w, h)         one texture of that size, stretched as a whole: lights, shadows, gradients.
Objects, which are drawn anew at each size, are in objects.py.
"""
import math
import random
from typing import Callable, NamedTuple

from draw import QUALITY, define, frame, gold, linear, radial, rect, sign, stops


class Skin(NamedTuple):
    draw: Callable
    size: tuple = None  # of its one texture; objects have none


SKINS = {}


def soft(w, h, name=None):
    def keep(draw):
        SKINS[name or draw.__name__] = Skin(draw, (w, h))
        return draw

    return keep


def nine(l, t=None, r=None, b=None, h=150, size=None, name=None):
    """The texture is 30 wider than its borders. A layout gives the cuts: l, t, width - r and height - b."""
    return soft(*(size or (l + (l if r is None else r) + 30, h)), name)


NIGHT = [(0, "#3b2a66"), (1, "#20163c")]


def box(x, y, w, h, r, fill, edge=None, t=3, op=1, shadow=5):
    """A rounded plate with an edge of width t; its shadow lies inside the box, too."""
    h -= shadow
    s = rect(x, y + shadow, w, h, r, "#000", 'opacity=".32"') if shadow else ""
    d = t / 2 if edge else 0
    return s + rect(
        x + d,
        y + d,
        w - 2 * d,
        h - 2 * d,
        r - d,
        fill,
        f'fill-opacity="{op}"' + (f' stroke="{edge}" stroke-width="{t}"' if edge else ""),
    )


def rim(x, y, w, h, r, fill, t=6):
    """A plate in a gold rim, with a fine line inside."""
    h -= 6
    inner = lambda d: (x + d, y + d, w - 2 * d, h - 2 * d, r - d)
    return (
        rect(x, y + 6, w, h, r, "#000", 'opacity=".32"')
        + rect(*inner(0), gold())
        + rect(*inner(t), fill)
        + rect(*inner(t + 7), "none", 'stroke="#ffe9a8" stroke-opacity=".22" stroke-width="2"')
    )


# Plates


@nine(42, h=600)
def panel(x, y, w, h):
    """The body of a window, the card of a full screen."""
    return rim(x, y, w, h, 33, linear(NIGHT))


@nine(36, h=300)
def paper(x, y, w, h):
    """Long texts, letters, rules: dark ink on parchment."""
    return rim(x, y, w, h, 26, linear([(0, "#fbf1d8"), (1, "#e6d2a6")]))


@nine(24)
def inset(x, y, w, h):
    """A sunken area for lists and figures."""
    return box(x, y, w, h, 22, "#120b24", "#6a52a0", 2, 0.72, 0)


@nine(24)
def row(x, y, w, h):
    """One entry of a list."""
    return box(x, y, w, h, 20, linear([(0, "#4a3680"), (1, "#33245c")]), "#8f74c8", 2)


@nine(24)
def rowOn(x, y, w, h):
    """The chosen entry, the player's own one."""
    return box(x, y, w, h, 20, linear([(0, "#7a5a22"), (1, "#4d3512")]), "#ffd75a", 4)


@nine(24)
def rowOff(x, y, w, h):
    """An entry or button that is locked or done."""
    return box(x, y, w, h, 20, "#2b2440", "#544a70", 2)


@nine(21, h=66)
def plate(x, y, w, h):
    """A name below a building, a badge, a callout."""
    return box(x, y, w, h, 18, "#1b1036", gold(), 4)


@nine(30, 0, size=(90, 60))
def pill(x, y, w, h):
    """An amount with its sign; the track of a bar."""
    return box(x, y, w, h, h / 2, "#0c0818", gold(), 3, 0.8, 0)


@nine(21, h=66)
def veil(x, y, w, h):
    """Dark glass: under light text on a picture, over what is locked."""
    return rect(x, y, w, h, 20, "#0c0818", 'fill-opacity=".62"')


@nine(0, 0, 0, 9, size=(30, 90))
def header(x, y, w, h):
    """The top of a full screen, gold edge below."""
    return rect(x, y, w, h, 0, gold()) + rect(x, y, w, h - 7, 0, linear([(0, "#3b2a66"), (1, "#1c1236")]))


@nine(0, 9, 0, 0, size=(30, 150))
def footer(x, y, w, h):
    """The foot of a full screen, gold edge above."""
    return rect(x, y, w, h, 0, gold()) + rect(x, y + 7, w, h - 7, 0, linear([(0, "#3b2a66"), (1, "#140c26")]))


@nine(81, 0, size=(210, 108))
def ribbon(x, y, w, h, tails="#8a1024", cloth=("#ff8a6a", "#d8303f", "#9c1830"), seam="#ffe9a8"):
    """A window's title."""
    k = 45
    tail = lambda a, s: f"M{a} {y+h*.18}h{s*k*1.6}v{h*.82}h{-s*k*1.6}l{s*k*.7} {-h*.41}z"
    return f'<path d="{tail(x, 1)}{tail(x+w, -1)}" fill="{tails}"/>' + rect(
        x + k,
        y + 1.5,
        w - 2 * k,
        h * 0.86,
        8,
        linear(list(zip((0, 0.5, 1), cloth))),
        f'stroke="{seam}" stroke-width="3"',
    )


@nine(81, 0, size=(210, 108), name="slate-ribbon")
def slate_ribbon(*box):
    """A defeat's title."""
    return ribbon(*box, "#232739", ("#7d849c", "#565d76", "#2f3448"), "#b9bfd0")


def backing(x, y, w, h, end, opacity):
    """Dark between two gold lines, fading out to both sides over a share of the width."""
    way = ((0, 0), (0.23, 0.3), (0.54, 0.72), (1, 1))
    stops = [(a * end, b) for a, b in way] + [(1 - a * end, b) for a, b in reversed(way)]
    fade = lambda colour, op: linear([(a, colour, b * op) for a, b in stops], 1, 0)
    gilt = fade("#ffd98a", 1)
    return rect(x, y, w, h, 0, fade("#120a22", opacity)) + rect(x, y, w, 4, 0, gilt) + rect(x, y + h - 4, w, 4, 0, gilt)


@nine(0, 6, size=(300, 60))
def band(x, y, w, h):
    """A backing across the screen."""
    return backing(x, y, w, h, 0.26, 0.86)


@nine(90, 6)
def notice(x, y, w, h):
    """The ground of a floating notice, which is as dark under its first word as in the middle."""
    return backing(x, y, w, h, 90 / w, 0.94)


@soft(6, 6)
def line(x, y, w, h):
    """A fine rule between things."""
    return rect(x, y, w, h, 0, "#ffe9a8", 'opacity=".35"')


# Buttons: act and grow, confirm and go on, go back or aside, danger


def push(colour):
    a, b, c, dark = colour

    def f(x, y, w, h):
        return (
            rect(x, y + 5, w, h - 5, 32, "#000", 'opacity=".35"')
            + rect(x, y, w, h - 5, 32, dark)
            + rect(x + 3, y + 3, w - 6, h - 14, 29, linear([(0, a), (0.5, b), (1, c)]))
            + rect(x + 10, y + 7, w - 20, 32, 16, "#fff", 'opacity=".28"')
        )

    return f


for n, colour in {
    "green": ("#9df0a6", "#37b35f", "#14703a", "#06361a"),
    "gold": ("#ffe28a", "#f0a52b", "#b8650f", "#5a2c05"),
    "blue": ("#a9d4ff", "#3f84e6", "#1c489c", "#08204f"),
    "red": ("#ffb0a0", "#e0484a", "#8f1c2c", "#4a0812"),
}.items():
    nine(42, h=108, name=n)(push(colour))


@nine(21, h=93)
def tab(x, y, w, h):
    """A tab or choice."""
    return box(x, y, w, h, 18, linear([(0, "#4a3680"), (1, "#2a1d4c")]), "#6a52a0")


@nine(21, h=93)
def tabOn(x, y, w, h):
    """The chosen tab."""
    return box(x, y, w, h, 18, linear([(0, "#ffe28a"), (0.5, "#f0a52b"), (1, "#b8650f")]), "#ffe9a8")


@nine(48, 24, 48, 36, h=126)
def choice(x, y, w, h):
    """A tab whose ends are clear, for rows of tabs that overlap."""
    return SKINS["row"].draw(x + 24, y, w - 48, h - 12)


@nine(48, 24, 48, 36, h=126)
def choiceOn(x, y, w, h):
    """The same, chosen."""
    return SKINS["rowOn"].draw(x + 24, y, w - 48, h - 12)


@soft(150, 150, name="round")
def knob(x, y, w, h):
    """A round button, a place for a sign."""
    c = lambda r, f: f'<ellipse cx="{x+w/2}" cy="{y+h/2}" rx="{w/2*r}" ry="{h/2*r}" fill="{f}"/>'
    return c(1, gold()) + c(0.88, radial([(0, "#7d4fb0"), (1, "#20123c")]))


@soft(150, 150)
def roundOn(x, y, w, h):
    """The same, chosen."""
    c = lambda r, f: f'<ellipse cx="{x+w/2}" cy="{y+h/2}" rx="{w/2*r}" ry="{h/2*r}" fill="{f}"/>'
    return c(1, "#fff1bd") + c(0.9, radial([(0, "#ffe28a"), (1, "#b8650f")]))


@soft(150, 150)
def well(x, y, w, h):
    """A dark round place, for something that fills."""
    return (
        f'<ellipse cx="{x+w/2}" cy="{y+h/2}" rx="{w*.49}" ry="{h*.49}" fill="#0c0818" stroke="{gold()}"'
        f' stroke-width="{w*.02}"/>'
    )


@soft(84, 84)
def close(x, y, w, h):
    """Closes a window, on its top right corner."""
    c = lambda r, f: f'<circle cx="{x+w/2}" cy="{y+h/2}" r="{w*r}" fill="{f}"/>'
    cross = f"M{x+w*.34} {y+h*.34}L{x+w*.66} {y+h*.66}M{x+w*.66} {y+h*.34}L{x+w*.34} {y+h*.66}"
    return (
        c(0.5, gold())
        + c(0.43, radial([(0, "#ff8a7a"), (1, "#9c1830")]))
        + f'<path d="{cross}" stroke="#fff8e6" stroke-width="{w*.1}" stroke-linecap="round"/>'
    )


@soft(84, 84)
def plus(x, y, w, h):
    """Gets more of something."""
    return (
        f'<circle cx="{x+w/2}" cy="{y+h/2}" r="{w*.48}" fill="#37b35f" stroke="#fff" stroke-width="{w*.04}"/>'
        f'<path d="M{x+w*.25} {y+h/2}h{w*.5}M{x+w/2} {y+h*.25}v{h*.5}" stroke="#fff" stroke-width="{w*.15}"/>'
    )


def pointer(turn):
    """A callout's arrow. Its open base covers the rim of the plate that it stands on."""

    def draw(x, y, w, h):
        return (
            f'<g transform="translate({x+w/2} {y+h/2}) rotate({turn})"><path d="M-17 7.5L0-9L17 7.5V12H-17z" fill="#1b1036"/>'
            f'<path d="M-18 9L0-9L18 9" fill="none" stroke="#e3b04b" stroke-width="4" stroke-linejoin="round"/></g>'
        )

    return draw


for quarter, side in enumerate(("Up", "Right", "Down", "Left")):
    soft(*((24, 42) if quarter % 2 else (42, 24)), name="pointer" + side)(pointer(90 * quarter))


# Bars: a track below, a fill above


@nine(24, 0, size=(90, 48))
def track(x, y, w, h):
    """What a bar's fill lies on."""
    return rect(x + 1, y + 1, w - 2, h - 2, h / 2 - 1, "#0c0818", f'stroke="{gold()}" stroke-width="2"')


for n, (a, b, c) in {
    "hp": ("#ff9b8a", "#d8303f", "#8a1024"),
    "hpLow": ("#ffb0b8", "#ff2a3c", "#a00018"),
    "exp": ("#b4f5a6", "#37b35f", "#14703a"),
    "energy": ("#9fd0ff", "#3f84e6", "#1c489c"),
    "energyOff": ("#c4cbd8", "#6f7c96", "#3c465c"),
    "time": ("#ffe9a8", "#f0a52b", "#a05a10"),
}.items():
    nine(24, 0, size=(90, 48), name=n)(
        lambda x, y, w, h, s=((0, a), (0.5, b), (1, c)): rect(x, y, w, h, min(w, h) / 2, linear(s))
    )


@nine(18, h=96)
def field(x, y, w, h):
    """What a player types into."""
    return box(x, y, w, h, 16, "#0c0818", "#8f74c8", 3, 0.8, 0)


# Frames and marks

# slot0 to slot5: an empty place for a hero or item, by quality.
for q in range(6):
    soft(162, 162, name=f"slot{q}")(lambda x, y, w, h, q=q: frame(x, y, w, h, q, False))
# hero1 to hero7: the frame that a hero's picture stands in, by quality.
for q in range(1, 8):

    def tile(x, y, w, h, q=q):
        a = QUALITY[q] if q < 6 else [("#ffc0ec", "#b02a86"), ("#fffbe0", "#d9a514")][q - 6]
        s = min(w, h)
        gems = (
            [
                (x + s * 0.1, y + s * 0.1),
                (x + w - s * 0.1, y + s * 0.1),
                (x + s * 0.1, y + h - s * 0.1),
                (x + w - s * 0.1, y + h - s * 0.1),
            ]
            if q > 5
            else []
        )
        return frame(x, y, w, h, a) + "".join(
            sign("cut-diamond", cx - s * 0.08, cy - s * 0.08, s * 0.16, a[0]) for cx, cy in gems
        )

    soft(162, 162, name=f"hero{q}")(tile)


@nine(27)
def chosen(x, y, w, h):
    """The ring round what is chosen."""
    return "".join(
        rect(
            x + d,
            y + d,
            w - 2 * d,
            h - 2 * d,
            22 - d / 2,
            "none",
            f'stroke="{c}" stroke-width="{t}" stroke-opacity="{o}"',
        )
        for d, c, t, o in ((5, "#ffb52e", 10, 0.45), (6, "#ffdc5e", 7, 1), (6, "#fffbe0", 2.5, 1))
    )


@nine(24, name="frame")
def golden(x, y, w, h):
    """A golden rim round a picture, open inside."""
    return rect(x + 4, y + 4, w - 8, h - 8, 13, "none", f'stroke="{gold()}" stroke-width="8"') + rect(
        x + 13, y + 13, w - 26, h - 26, 7, "none", 'stroke="#ffe9a8" stroke-opacity=".3" stroke-width="2"'
    )


@nine(24)
def cell(x, y, w, h):
    """An empty place for a card on the table."""
    return rect(
        x + 3,
        y + 3,
        w - 6,
        h - 6,
        18,
        "#04170f",
        'fill-opacity=".34" stroke="#d8ffe4" stroke-opacity=".3" stroke-width="2.5"',
    )


@soft(60, 60)
def dot(x, y, w, h):
    """Something new waits here."""
    return f'<circle cx="{x+w/2}" cy="{y+h/2}" r="{w*.45}" fill="#e0383c" stroke="#fff" stroke-width="{w*.09}"/>'


# Light and dark


def cloud(name, w, h, *s):
    soft(w, h, name=name)(
        lambda x, y, w, h: f'<ellipse cx="{x+w/2}" cy="{y+h/2}" rx="{w/2}" ry="{h/2}" fill="{radial(s, .5, .5, .5)}"/>'
    )


# A light behind something fine.
cloud("glow", 240, 240, (0, "#fff3c4", 0.8), (0.5, "#d8a8ff", 0.3), (1, "#d8a8ff", 0))
# The same in red: danger.
cloud("alarm", 240, 240, (0, "#ff4a3a", 0.8), (0.5, "#ff4a3a", 0.35), (1, "#ff4a3a", 0))
# Around something that is to be touched, and must stay readable.
cloud("touch-ring", 240, 240, (0, "#fff3c4", 0), (0.56, "#ffe9a0", 0.1), (0.74, "#fff3c4", 0.95), (1, "#ffb53a", 0))
# Below a figure or building.
cloud("shadow", 240, 60, (0, "#000", 0.5), (0.8, "#000", 0.42), (1, "#000", 0))


def shade(name, w, h, x2, y2, *s):
    soft(w, h, name=name)(lambda x, y, w, h: rect(x, y, w, h, 0, linear([(a, "#120a22", b) for a, b in s], x2, y2)))


# Darkens a landscape towards top and foot.
shade("dusk", 12, 480, 0, 1, (0, 0.8), (0.14, 0.42), (0.3, 0.06), (0.5, 0.1), (0.74, 0.72), (1, 0.95))
# Dark at the left, for words on a picture.
shade("scrim", 480, 12, 1, 0, (0, 0.92), (0.38, 0.74), (0.74, 0), (1, 0))
# Darkness rising from the lower edge.
shade("fade", 12, 240, 0, 1, (0, 0), (0.7, 0.8), (1, 0.95))
# Nothing to see: gives a place or holder its size.
soft(6, 6, name="clear")(lambda x, y, w, h: rect(x, y, w, h, 0, "#000", 'opacity="0"'))


@soft(840, 840)
def rays(x, y, w, h):
    """Beams of light that turn behind something grand."""
    heart = radial(
        [(0, "#fffbe6", 0.95), (0.25, "#ffe6a8", 0.6), (0.6, "#e8a8ff", 0.2), (1, "#c88aff", 0)], 0.5, 0.5, 0.5
    )
    r = random.Random(5)
    p = ""
    i = define(
        "radialGradient",
        'gradientUnits="userSpaceOnUse" cx="0" cy="0" r="100"',
        f'{stops([(0, "#fff6cf", .8), (.3, "#ffe0a0", .42), (.75, "#ffc98a", .1), (1, "#ffc98a", 0)])}',
    )
    for k in range(18):
        a = k * 20 + r.uniform(-4, 4)
        d = r.uniform(2.2, 5.6)
        q = lambda b: f"{100*math.sin(math.radians(b)):.1f} {-100*math.cos(math.radians(b)):.1f}"
        p += f"M0 0L{q(a-d)}L{q(a+d)}z"
    return (
        f'<g transform="translate({x+w/2},{y+h/2}) scale({w/200},{h/200})"><circle r="80" fill="{heart}"/><path d="{p}"'
        f' fill="url(#{i})"/></g>'
    )


@soft(60, 60)
def spark(x, y, w, h):
    """A twinkle, for figures and particles."""
    light = radial([(0, "#fff", 0.9), (0.35, "#ffe9a8", 0.35), (1, "#ffe9a8", 0)], 0.5, 0.5, 0.5)
    star = '<path d="M0-10Q1-1 10 0Q1 1 0 10Q-1 1-10 0Q-1-1 0-10z" fill="#fffbe6"/>'
    return f'<g transform="translate({x+w/2},{y+h/2}) scale({w/20},{h/20})"><circle r="9" fill="{light}"/>{star}</g>'


# Smoke and bubbles, tinted by their particles.
cloud("puff", 90, 90, (0, "#fff", 1), (0.5, "#fff", 0.5), (1, "#fff", 0))
