"""Objects: ornaments that are drawn anew at each size a layout asks for. One function each, drawn inside its box."""
import functools
import math
import random

from draw import INK, define, embedded, gold, linear, outline, radial, rect, sign, text
from skins import SKINS, Skin, ribbon
from sources import PAINTINGS

OBJECTS = {}


def all_skins():
    """These and the skins, by name."""
    return SKINS | {name: Skin(draw) for name, draw in OBJECTS.items()}


def drawn(draw, name=None):
    OBJECTS[name or draw.__name__] = draw
    return draw


@drawn
def sigil(x, y, w, h):
    """A glowing magic circle; flatter than wide it lies on the floor."""
    glow = radial(
        [(0, "#fff0b8", 0.55), (0.45, "#b67bff", 0.28), (0.92, "#7d4fb0", 0.16), (1, "#7d4fb0", 0)], 0.5, 0.5, 0.5
    )
    p = lambda r, a: f"{r*math.sin(math.radians(a)):.1f} {-r*math.cos(math.radians(a)):.1f}"
    tri = lambda r, a: "M" + "L".join(p(r, a + k * 120) for k in range(3)) + "z"
    ticks = "".join(f"M{p(86, a)}L{p(93, a)}" for a in range(0, 360, 6))
    ring = lambda r, t, o: f'<circle r="{r}" stroke-width="{t}" opacity="{o}"/>'
    signs = "".join(
        f'<g transform="translate({p(76.5, a+30).replace(" ", ",")}) rotate({a+30}) translate(-5.5,-5.5)'
        f' scale({11/512})">{outline(n, "#ffe9a8")}</g>'
        for a, n in zip(range(0, 360, 60), ["fire-ray", "heart-drop", "sun", "moon", "water-drop", "leaf-swirl"])
    )
    return (
        f'<g transform="translate({x+w/2},{y+h/2}) scale({w/200},{h/200})"><circle r="100" fill="{glow}"/><g'
        f' fill="none" stroke="#ffe9a8">{ring(96, 1.5, .9)}{ring(84, .8, .7)}{ring(68, 1.1, .8)}{ring(34, .8, .6)}<path'
        f' d="{ticks}" stroke-width=".9" opacity=".6"/><path d="{tri(68, 0)}{tri(68, 60)}" stroke-width="1"'
        f' opacity=".65"/></g><g opacity=".9">{signs}</g></g>'
    )


@drawn
def stand(x, y, w, h):
    """A round stone dais below a figure or piece."""
    r, t = w / 2, h * 0.3
    e = lambda k, f, o="": f'<ellipse cx="{x+r}" cy="{y+(h-t)/2}" rx="{r*k}" ry="{(h-t)/2*k}" fill="{f}" {o}/>'
    return (
        f'<path d="M{x} {y+(h-t)/2}v{t}a{r} {(h-t)/2} 0 0 0 {w} 0v{-t}z"'
        f' fill="{linear([(0, "#5a4694"), (1, "#150d2a")])}"/>'
        + e(1, gold())
        + e(0.975, radial([(0, "#8a6cc8"), (1, "#2b1d50")], 0.5, 0.4, 0.7))
        + e(0.8, "none", 'stroke="#ffe9a8" stroke-opacity=".4" stroke-width="3"')
        + e(0.55, "#ffe9a8", 'opacity=".13"')
    )


@drawn
def felt(x, y, w, h):
    """The card table."""
    g = lambda n, a, b: f'<g transform="translate({a},{b}) scale({52/512})">{outline(n, "#bff5d2")}</g>'
    i = define(
        "pattern",
        'width="160" height="160" patternUnits="userSpaceOnUse"',
        f'<g opacity=".055">{g("spades", 14, 14)}{g("hearts", 94, 14)}{g("diamonds", 14, 94)}{g("clubs", 94, 94)}</g>',
    )
    cloth = (x + 18, y + 18, w - 36, h - 36, 22)
    return (
        rect(x, y, w, h, 38, gold())
        + rect(x + 3, y + 3, w - 6, h - 6, 35, "none", 'stroke="#fff8d8" stroke-opacity=".55" stroke-width="2"')
        + rect(x + 9, y + 9, w - 18, h - 18, 30, "#3a1c0c")
        + rect(*cloth, radial([(0, "#2b8f6c"), (0.55, "#17614b"), (1, "#08291f")], 0.5, 0.5, 0.72))
        + rect(*cloth, f"url(#{i})")
        + rect(*cloth, "none", 'stroke="#ffe9a8" stroke-opacity=".4" stroke-width="2"')
    )


@drawn
def cardback(x, y, w, h):
    """A card face down."""
    r = w * 0.13
    s = w * 0.46
    inner = (x + w * 0.075, y + w * 0.075, w * 0.85, h - w * 0.15, r * 0.7)
    i = define(
        "pattern",
        'width="22" height="22" patternUnits="userSpaceOnUse" patternTransform="rotate(45)"',
        '<path d="M0 0H22M0 0V22" stroke="#e3b04b" stroke-width="2.4" opacity=".55"/>',
    )
    return (
        rect(x, y, w, h, r, linear([(0, "#fffdf6"), (1, "#ead9b4")]), 'stroke="#9b7a3c" stroke-width="1.5"')
        + rect(*inner, linear([(0, "#6a2fa0"), (1, "#2a1250")]))
        + rect(*inner, f"url(#{i})")
        + rect(*inner, "none", f'stroke="{gold()}" stroke-width="3"')
        + f'<circle cx="{x+w/2}" cy="{y+h/2}" r="{s*.62}" fill="#2a1250" stroke="{gold()}" stroke-width="4"/>'
        + sign("round-star", x + w / 2 - s / 2, y + h / 2 - s / 2, s, "#ffd75a")
    )


@drawn
def fan(x, y, w, h):
    """Seven cards face down, spread in an arc."""
    s = w / 1000
    arc = [math.radians(a) for a in (-69, 69, -46, 46, -23, 23, 0)]
    glow = radial([(0.4, "#ffdc7a", 0.8), (1, "#ffb0e0", 0)], 0.5, 0.5, 0.5)
    # A gradient in a turned shape goes wrong in librsvg.
    lights = "".join(
        f'<circle cx="{500+430*math.sin(a)}" cy="{560-430*math.cos(a)}" r="185" fill="{glow}"/>' for a in arc
    )
    return (
        f'<g transform="translate({x},{y}) scale({s}) translate(75,48) scale(0.85)">{lights}'
        + "".join(
            f'<g transform="translate(500,560) rotate({math.degrees(a)})'
            f' translate(0,-430)">{cardback(-76, -100, 152, 200)}</g>'
            for a in arc
        )
        + "</g>"
    )


METAL = [("#f0c8a4", "#b0622e", "#5a280e"), ("#f4f7ff", "#9aa8c0", "#444e68"), ("#fff0bd", "#e0a638", "#7a4214")]
WOOD = [("#7a4526", "#351a0d"), ("#40609c", "#172548"), ("#98283c", "#3e0a1a")]


def chest(q):
    """chest0 to chest5: a treasure chest; copper, silver and gold, each closed and opened."""

    def f(x, y, w, h):
        s = min(w / 200, h / 190)
        a, b, c = METAL[q // 2]
        m = linear([(0, a), (0.45, b), (1, c)])
        wood = linear([(0, WOOD[q // 2][0]), (1, WOOD[q // 2][1])])
        ink = f'stroke="{INK}" stroke-width="5" stroke-linejoin="round"'
        strap = lambda y, h: "".join(
            rect(k, y, 20, h, 0, m, 'stroke="#2a1206" stroke-opacity=".45" stroke-width="2"') for k in (34, 146)
        )
        rivet = lambda y: "".join(
            f'<circle cx="{k}" cy="{y}" r="4" fill="{a}" stroke="{c}" stroke-width="1.5"/>' for k in (44, 156)
        )
        body = (
            rect(10, 92, 180, 88, 12, m, ink)
            + rect(19, 100, 162, 71, 6, wood)
            + '<path d="M22 124H178M22 148H178" stroke="#000" stroke-opacity=".22"'
            f' stroke-width="3"/>{strap(96, 82)}{rivet(112)}{rivet(164)}'
        )
        if q % 2:
            glow = radial([(0, "#fffbe0"), (0.45, "#ffd75a", 0.75), (1, "#ffb52e", 0)], 0.5, 0.5, 0.5)
            coin = lambda k, l, r: (
                f'<ellipse cx="{k}" cy="{l}" rx="{r}" ry="{r*.8}"'
                f' fill="{linear([(0, "#fff6cf"), (.5, "#ffc93c"), (1, "#b8650f")])}" stroke="#8a4a0c"'
                ' stroke-width="1.6"/>'
            )
            top = (
                f'<path d="M14 92L24 18Q26 4 46 4H154Q174 4 176 18L186 92z" fill="{m}" {ink}/><path d="M26 88L34 24Q36 15 50'
                ' 15H150Q164 15 166 24L174 88z" fill="#2a0f1c"/><ellipse cx="100" cy="74" rx="98" ry="62"'
                f' fill="{glow}"/>'
                + "".join(
                    coin(*v)
                    for v in (
                        (44, 86, 15),
                        (156, 86, 15),
                        (70, 78, 17),
                        (130, 78, 17),
                        (100, 70, 19),
                        (84, 86, 16),
                        (116, 87, 16),
                    )
                )
                + '<path d="M134 50l12-12 12 12-12 18z" fill="#5fbdf2" stroke="#e6fbff" stroke-width="2"/><path d="M50'
                ' 54l9-9 9 9-9 14z" fill="#d8507a" stroke="#ffd9e6" stroke-width="2"/>'
            )
        else:
            top = (
                f'<path d="M10 96V72Q10 20 64 20H136Q190 20 190 72V96z" fill="{m}" {ink}/><path d="M20 88V72Q20 30 66'
                f' 30H134Q180 30 180 72V88z" fill="{wood}"/><path d="M34 44Q50 35 70 35H130Q152 35 166 46" fill="none"'
                ' stroke="#fff" stroke-opacity=".35" stroke-width="6" stroke-linecap="round"/><path d="M34 92V40Q42 31'
                f' 54 27V92zM166 92V40Q158 31 146 27V92z" fill="{m}" stroke="#2a1206" stroke-opacity=".45"'
                ' stroke-width="2"/>'
                + rect(10, 84, 180, 12, 0, m, 'stroke="#2a1206" stroke-opacity=".5" stroke-width="2"')
            )
        k = 12 * (q % 2) - 2 * (q % 2)
        lock = (
            f'<path d="M82 {84+k+2*(q%2)}h36v26q0 14-18 20q-18-6-18-20z" fill="{m}" stroke="#2a1206"'
            f' stroke-opacity=".6" stroke-width="2.5"/><circle cx="100" cy="{102+k}" r="6" fill="#2a1206"/><path d="M97'
            f' {104+k}h6l2 12h-10z" fill="#2a1206"/>'
        )
        return (
            f'<g transform="translate({x+w/2-100*s},{y+h-190*s}) scale({s})"><ellipse cx="100" cy="178" rx="100"'
            f' ry="11" fill="#000" opacity=".4"/>{top}{body}{lock}</g>'
        )

    return f


for q in range(6):
    drawn(chest(q), f"chest{q}")


@drawn
def barrel(x, y, w, h):
    """A barrel of beer with iron hoops and a golden tap."""
    s = min(w / 200, h / 230)
    ink = f'stroke="{INK}" stroke-width="5" stroke-linejoin="round"'
    thin = 'stroke="#2a1206" stroke-opacity=".5" stroke-width="2"'
    wood = linear([(0, "#4a2310"), (0.3, "#c47c40"), (0.5, "#a05c2c"), (1, "#341708")], 1, 0)
    iron = linear([(0, "#3a3f58"), (0.3, "#e2e7f5"), (0.5, "#98a2bc"), (1, "#2b2f45")], 1, 0)
    half = lambda down: 92 - 22 * ((down - 118) / 84) ** 2
    bend = lambda down: 11 + down / 40

    def hoop(top, height):
        a, b, low = half(top), half(top + height), top + height
        return (
            f'<path d="M{100-a} {top}Q100 {top+2*bend(top)} {100+a} {top}L{100+b} {low}Q100 {low+2*bend(low)}'
            f' {100-b} {low}z" fill="{iron}" stroke="{INK}" stroke-opacity=".8" stroke-width="2.5"/>'
        )

    seams = "".join(
        f'<path d="M{100+70*k} {34+14*math.sqrt(1-k*k)}Q{100+114*k} 118 {100+70*k} {202+16*(1-k*k)}"'
        f' fill="none" stroke="{colour}" stroke-opacity="{opacity}" stroke-width="{width}"/>'
        for shift, colour, opacity, width in ((0.02, "#ffd9a0", 0.28, 2), (0, "#1f0c04", 0.6, 3))
        for k in (shift + seam for seam in (-0.82, -0.52, -0.18, 0.18, 0.52, 0.82))
    )
    lid = linear([(0, "#8a4c22"), (1, "#d39a5a")])
    boards = "".join(f'<path d="M{k} 24V44" {thin}/>' for k in (66, 88, 112, 134))
    brass = linear([(0, "#fff3c4"), (0.5, "#e0a638"), (1, "#7a4214")])
    tap = (
        f'<path d="M91 158h18v20h13q9 0 9 9v13h-15v-8H91z" fill="{brass}" {ink}/>'
        f'<path d="M82 146h36v12H82z" fill="{brass}" {ink}/><path d="M95 162v24" stroke="#fff" stroke-opacity=".6"'
        ' stroke-width="3"/>'
    )
    return (
        f'<g transform="translate({x+w/2-100*s},{y+h-230*s}) scale({s})"><ellipse cx="100" cy="212" rx="98" ry="16"'
        f' fill="#000" opacity=".4"/><path d="M30 34Q-14 118 30 202Q100 234 170 202Q214 118 170 34z" fill="{wood}"'
        f' {ink}/>{seams}{hoop(52, 16)}{hoop(88, 12)}{hoop(136, 12)}{hoop(172, 16)}'
        f'<ellipse cx="100" cy="34" rx="70" ry="17" fill="{wood}" {ink}/>'
        f'<ellipse cx="100" cy="35" rx="59" ry="12" fill="{lid}" {thin}/>{boards}{tap}</g>'
    )


def fitted_square(x, y, w, h, shapes):
    """Shapes of a square of 100, as large as fits in the middle of the box."""
    side = min(w, h)
    return f'<g transform="translate({x+(w-side)/2},{y+(h-side)/2}) scale({side/100})">{shapes}</g>'


def crest(beast, *field):
    """crest0 to crest3: a guild's shield with its device."""

    def f(x, y, w, h):
        def shield(m):
            at = lambda across, down: f"{x + w * across} {y + h * down}"
            return (
                f"M{at(m, m + 0.06)}C{at(0.3, m + 0.08)} {at(0.42, m + 0.04)} {at(0.5, m)}"
                f"C{at(0.58, m + 0.04)} {at(0.7, m + 0.08)} {at(1 - m, m + 0.06)}"
                f"C{at(1.01 - m, 0.55)} {at(0.9 - m, 0.84 - m * 0.6)} {at(0.5, 1 - m * 1.15)}"
                f"C{at(0.1 + m, 0.84 - m * 0.6)} {at(m - 0.01, 0.55)} {at(m, m + 0.06)}z"
            )

        s = min(w, h) * 0.56
        return (
            f'<path d="{shield(0)}" fill="{gold()}"/><path d="{shield(.06)}"'
            f' fill="{radial(zip((0, .6, 1), field))}"/><path d="{shield(.095)}" fill="none" stroke="#ffe9a8"'
            ' stroke-opacity=".45" stroke-width="2"/>'
            + sign(beast, x + (w - s) / 2, y + h * 0.45 - s / 2, s, "#ffe9a8")
        )

    return f


for q, c in enumerate(
    [
        ("lion", "#ff7a5c", "#b82a2a", "#4a0d1c"),
        ("eagle-emblem", "#7db8ff", "#2b62b8", "#0f2455"),
        ("stag-head", "#7fdc86", "#2c8a3f", "#0b3a1c"),
        ("spiked-dragon-head", "#d59bff", "#7d2fb8", "#2d0f4d"),
    ]
):
    drawn(crest(*c), f"crest{q}")


@drawn
def letter(x, y, w, h):
    """A parchment letter with a wax seal."""
    h0 = min(h, w * 0.72)
    y += (h - h0) / 2
    h = h0
    p = lambda a, b: f"{x+w*a:.1f} {y+h*b:.1f}"
    e = 'stroke="#9b7a3c" stroke-width="2.5" stroke-linejoin="round"'
    r = h * 0.17
    return (
        rect(x, y, w, h, h * 0.09, linear([(0, "#fdf3da"), (1, "#d9bf88")]), e)
        + f'<path d="M{p(.02, .96)}L{p(.4, .5)}M{p(.98, .96)}L{p(.6, .5)}" fill="none" {e} opacity=".7"/><path'
        f' d="M{p(.015, .05)}L{p(.5, .62)}L{p(.985, .05)}z" fill="{linear([(0, "#fffaf0"), (1, "#ead2a0")])}"'
        f' {e}/><circle cx="{x+w/2}" cy="{y+h*.6}" r="{r}"'
        f' fill="{radial([(0, "#ff7a6a"), (.6, "#c8283a"), (1, "#7a0f20")])}" stroke="#6a0c1c" stroke-width="2"/>'
        + sign("round-star", x + w / 2 - r * 0.68, y + h * 0.6 - r * 0.7, r * 1.36, "#ffb3a0", False)
    )


@drawn
def coin(x, y, w, h):
    """The gold piece that everything is paid with, with a crown on it."""
    ring = lambda r, fill, more="": f'<circle cx="50" cy="50" r="{r}" fill="{fill}" {more}/>'
    crown = lambda down, colour: sign("queen-crown", 22, 21 + down, 56, colour, False)
    return fitted_square(
        x, y, w, h,
        ring(47, linear([(0, "#fff3c4"), (0.45, "#eeb23e"), (1, "#8a4f12")]), f'stroke="{INK}" stroke-width="4"')
        + ring(37, linear([(0, "#b06a1a"), (1, "#f7cf6a")]))
        + ring(34, radial([(0, "#ffe696"), (0.7, "#f2b843"), (1, "#c98425")], 0.4, 0.3))
        + crown(-2, "#7a4210")
        + crown(2, "#fff6d0")
        + crown(0, "#a35f16"),
    )


@drawn
def gem(x, y, w, h):
    """The diamond that players buy: a cut stone, each facet in its own light."""
    facets = {
        "M27 15L50 15L36 38Z": "#c9f4ff",
        "M50 15L73 15L64 38Z": "#7fd6fb",
        "M50 15L64 38L36 38Z": "#a4e6ff",
        "M27 15L36 38L4 38Z": "#6cc6f4",
        "M73 15L96 38L64 38Z": "#3f9ae0",
        "M4 38L36 38L50 91Z": "#3a92dc",
        "M36 38L64 38L50 91Z": "#5fbdf2",
        "M64 38L96 38L50 91Z": "#1f62b8",
    }
    edge = f'stroke="{INK}" stroke-width="9" stroke-linejoin="round"'
    cut = "".join(f'<path d="{d}" fill="{c}" stroke="#e6fbff" stroke-opacity=".55"/>' for d, c in facets.items())
    light = '<path d="M30 18L47 18L38 33Z" fill="#fff" opacity=".6"/>'
    return fitted_square(x, y, w, h, f'<path d="M27 15H73L96 38L50 91L4 38Z" fill="{INK}" {edge}/>{cut}{light}')


@drawn
def axe(x, y, w, h):
    """The woodcutter's golden axe."""
    s = min(w, h)
    b = lambda f, e="": (
        f'<g transform="translate({x+(w-s)/2},{y+(h-s)/2}) scale({s/512})" {e}>{outline("battle-axe", f)}</g>'
    )
    edge = lambda c, q: b("none", f'stroke="{c}" stroke-width="{q}" stroke-linejoin="round"')
    return (
        edge("#4a1d08", 34)
        + edge("#fff1bd", 12)
        + b(linear([(0, "#fffbe0"), (0.3, "#ffdf73"), (0.5, "#f0a52b"), (0.62, "#ffe69a"), (1, "#9a5a10")], 1, 1))
    )


@drawn
def logs(x, y, w, h):
    """A campfire's crossed logs in a ring of stones, for a flame to stand on."""
    bark = linear([(0, "#b0703a"), (0.5, "#7a4520"), (1, "#3d1e0c")])
    end = radial([(0, "#f3cf96"), (0.7, "#c88c4c"), (1, "#7a4520")], 0.5, 0.5, 0.6)
    rock = linear([(0, "#9a90b8"), (1, "#3c3356")])
    stones = lambda *r: "".join(
        f'<ellipse cx="{x+w/2+w*.42*math.cos(math.radians(a)):.1f}" cy="{y+h*.7+h*.19*math.sin(math.radians(a)):.1f}"'
        f' rx="{w*.075}" ry="{h*.105}" fill="{rock}" stroke="#1d1632" stroke-width="2"/>'
        for a in range(*r)
    )
    o = f'<ellipse cx="{x+w/2}" cy="{y+h*.72}" rx="{w*.5}" ry="{h*.28}" fill="#000" opacity=".45"/>' + stones(
        200, 341, 28
    )
    l, t = w * 0.74, h * 0.2
    for a, dx, dy in ((-24, -0.02, 0.02), (24, 0.02, 0.02), (-6, 0, 0.1)):
        o += (
            f'<g transform="translate({x+w*(.5+dx)},{y+h*(.56+dy)}) rotate({a})">'
            + rect(-l / 2, -t / 2, l, t, t * 0.42, bark, 'stroke="#2a1206" stroke-width="3"')
            + f'<ellipse cx="{(1 if a < 0 else -1)*l*.46}" cy="0" rx="{t*.3}" ry="{t*.48}" fill="{end}"'
            ' stroke="#2a1206" stroke-width="3"/></g>'
        )
    return o + stones(5, 176, 24)


def polygon(points):
    return "M" + "L".join(f"{x:.1f} {y:.1f}" for x, y in points) + "z"


def rock_net(middle, top, w, h, ry, chance):
    """Rows of points from the edge of an island's grass down to the tips of its rock."""
    columns = max(6, int(w / 62 + 0.5))

    def point(depth, column):
        side = -1 + 2 * column / columns
        jitter = chance.uniform(-0.35, 0.35) / columns if 0 < column < columns and depth else 0
        breadth = 0.9 * (1 - depth**1.7) ** 0.85 + 0.05
        tip = chance.uniform(0.7, 0.96) if depth == 1 else chance.uniform(0.93, 1.07)
        rim = ry * 0.95 * math.sqrt(max(0, 1 - side * side)) * (1 - depth)
        drop = depth * (h - ry * 1.1) * (1 - 0.42 * abs(side) ** 1.6) * tip
        return middle + (side + jitter) * breadth * w / 2, top + rim + drop + ry * 0.2

    return [[point(depth, column) for column in range(columns + 1)] for depth in (0, 0.2, 0.42, 0.66, 1)]


def facets(net, chance):
    """The net's triangles, each with its light: below 0 it lies in shade."""
    columns = len(net[0]) - 1
    for row in range(len(net) - 1):
        for column in range(columns):
            p, q, u, v = *net[row][column : column + 2], *net[row + 1][column : column + 2]
            side = (column + 0.5) / columns * 2 - 1
            for a, b, c in ((p, q, v), (p, v, u)) if (row + column) % 2 else ((p, q, u), (q, v, u)):
                # In a clip, triangles that wind in opposite ways would cancel out.
                clockwise = (b[0] - a[0]) * (c[1] - a[1]) >= (c[0] - a[0]) * (b[1] - a[1])
                light = 0.2 - 0.34 * side - 0.12 * row + chance.uniform(-0.2, 0.2)
                yield polygon((a, b, c) if clockwise else (c, b, a)), light


def meadow(middle, top, w, ry, chance):
    """An island's top: a wavy oval, and tufts that hang over its edge."""
    first, second = chance.uniform(0, 6), chance.uniform(0, 6)
    edge_x = lambda angle: middle + math.cos(angle) * w / 2 * (0.975 + 0.02 * math.sin(3 * angle + first))
    edge_y = lambda angle: top + math.sin(angle) * ry * (0.98 + 0.05 * math.sin(4 * angle + second))
    oval = polygon((edge_x(math.tau * k / 90), edge_y(math.tau * k / 90)) for k in range(90))
    tufts, angle = "", 0.35
    while angle < math.pi - 0.35:
        half = chance.uniform(0.012, 0.034) * w
        root = middle - math.cos(angle) * (w * 0.48 - half)
        at = lambda dx, dy: f"{root + dx * half} {top + (math.sin(angle) + dy) * ry}"
        tip = at(chance.uniform(-0.5, 0.5), chance.uniform(0.1, 0.5))
        tufts += f"M{at(1, -0.25)}Q{at(0.6, 0.1)} {tip}Q{at(-0.5, 0.1)} {at(-1, -0.25)}z"
        angle += half * 2.6 / w
    return f'<path d="{oval}"/><path d="{tufts}"/>'


def painted(shapes, landscape, x, y, scale, shading):
    """The shapes, filled with a piece of a landscape."""
    image = f'<image href="{embedded(PAINTINGS / "story" / landscape)}" width="1280" height="960"/>'
    clip = define("clipPath", "", shapes)
    return f'<g clip-path="url(#{clip})"><g transform="translate({x},{y}) scale({scale})">{image}</g>{shading}</g>'


def floating_isle(x, y, w, h, ground=None, cover=0):
    """An island for a building to stand on. Its meadow shows through what covers it."""
    chance = random.Random(int(w) * 7 + int(h))
    middle, ry = x + w / 2, min(h * 0.27, w * 0.17)
    top = y + ry
    rock = list(facets(rock_net(middle, top, w, h, ry, chance), chance))
    shapes = "".join(f'<path d="{path}"/>' for path, _ in rock)
    lights = "".join(
        f'<path d="{path}" fill="{"#fff2dc" if light > 0 else "#140a2c"}" opacity="{min(abs(light), 0.7):.2f}"/>'
        for path, light in rock
    )
    dark = rect(x, top, w, h, 0, linear([(0, "#1b1036", 0.55), (0.3, "#5a3aa0", 0.25), (1, "#24144a", 0.7)]))
    sun = radial([(0, "#fbffb0", 0.5), (0.6, "#d8f07a", 0.1), (1, "#0e2a2a", 0.5)], 0.4, 0.3, 0.7)
    crag = painted(shapes, "landscape-mountains-03.jpg", x - w * 0.361, top - w * 0.778, w / 654, lights + dark)
    box = x, y, w, ry * 2.7, 0
    light = (rect(*box, ground, f'opacity="{cover}"') if ground else "") + rect(*box, sun)
    meadows = meadow(middle, top, w, ry, chance)
    return crag + painted(meadows, "landscape-mountains-04.jpg", x - w * 0.532, y - w * 1.084, w / 620, light)


drawn(floating_isle, "isle")
drawn(functools.partial(floating_isle, ground="#e8f2ff", cover=0.82), "snow-isle")
drawn(functools.partial(floating_isle, ground="#d9b070", cover=0.75), "sand-isle")
drawn(functools.partial(floating_isle, ground="#5a4a58", cover=0.7), "ash-isle")


@drawn
def logo(x, y, w, h):
    """The game's name."""
    F = "Noto Serif CJK SC"
    o = []
    big = lambda s, px, py, z, f, **k: text(px, py, s, z, fill=f, anchor="middle", font=F, weight="900", **k)
    # A royal hand of stars, fanned out.
    for k, v in enumerate(["10", "J", "Q", "K", "A"]):
        top = 2 + abs(k - 2) * 6
        o.append(
            f'<g transform="rotate({(k-2)*15} 500 640)">'
            + rect(400, top + 6, 204, 340, 24, "#0a0418", 'opacity=".45"')
            + rect(398, top, 204, 340, 24, gold())
            + rect(405, top + 7, 190, 326, 18, linear([(0, "#fffdf6"), (1, "#ead9b4")]))
            + text(
                424,
                top + 84,
                v,
                76 if v != "10" else 62,
                fill="#2a0d45" if k % 2 else "#b01830",
                sw=0,
                font=F,
                weight="900",
            )
            + sign("round-star", 462, top + 86, 124, "#f0a52b")
            + "</g>"
        )
    face = linear([(0, "#fffdf0"), (0.42, "#ffe68a"), (0.5, "#f3b03a"), (0.56, "#ffd564"), (1, "#b9590f")])
    edge = linear([(0, "#fff3c0"), (0.5, "#e3a53b"), (1, "#7a4310")])
    name = [("星", 142, 452, 242), ("牌", 393, 470, 216), ("传", 612, 470, 216), ("说", 860, 452, 242)]
    o += [
        big(s, px, py + 12, z, "none", stroke="#0a0418", sw=z * 0.24).replace(
            'stroke="#0a0418"', 'stroke="#0a0418" stroke-opacity=".5"'
        )
        for s, px, py, z in name
    ] + [big(s, px, py, z, "none", stroke="#2a0d45", sw=z * 0.22) for s, px, py, z in name]
    o += [
        big(s, px, py, z, "none", stroke=edge, sw=z * 0.13)
        + big(s, px, py, z, "none", stroke="#4a1d08", sw=z * 0.06)
        + big(s, px, py, z, face, sw=0)
        for s, px, py, z in name
    ]
    o.append(
        ribbon(170, 520, 660, 92) + text(500, 580, "一手好牌 改写传说", 46, fill="#fff6d8", anchor="middle", stroke="#5a0812")
    )
    o += [
        f'<path transform="translate({px},{py}) scale({z/20})" d="M0-10Q1-1 10 0Q1 1 0 10Q-1 1-10 0Q-1-1 0-10z"'
        ' fill="#fffbe6"/>'
        for px, py, z in [(58, 262, 62), (948, 250, 74), (880, 150, 34), (118, 180, 30)]
    ]
    return f'<g transform="translate({x},{y}) scale({w/1000},{h/640})">{"".join(o)}</g>'
