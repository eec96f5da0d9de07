"""The drawing kit: functions that give SVG text, and `rasterise`, which turns it into an image."""
import base64
import functools
import html
import io
import json

from sources import Fault, existing_picture, npm_package

INK = "#1b1030"
# Light and ground of the qualities 0 to 5.
QUALITY = [
    ("#e8edf5", "#7d8798"),
    ("#b5f5b0", "#2c8a3f"),
    ("#a8d3ff", "#2b62b8"),
    ("#e6b8ff", "#7d2fb8"),
    ("#ffdf9a", "#c47a12"),
    ("#ffb3a0", "#b82a2a"),
]
SUIT = {"d": ("diamonds", "#d8303f"), "c": ("clubs", "#2a2140"), "h": ("hearts", "#d8303f"), "s": ("spades", "#2a2140")}

# The gradients, patterns and clips of the picture being drawn.
definitions = []


def rasterise(shapes, size, view):
    """The image of `shapes()`, of `size` pixels for the `view`'s width and height."""
    import cairo
    import gi

    gi.require_version("Rsvg", "2.0")
    from gi.repository import Rsvg
    from PIL import Image

    definitions.clear()
    body = shapes()
    head = f'width="{size[0]}" height="{size[1]}" viewBox="0 0 {view[0]} {view[1]}" preserveAspectRatio="none"'
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" {head}><defs>{"".join(definitions)}</defs>{body}</svg>'
    surface = cairo.ImageSurface(cairo.FORMAT_ARGB32, *size)
    viewport = Rsvg.Rectangle()
    viewport.width, viewport.height = size
    Rsvg.Handle.new_from_data(svg.encode()).render_document(cairo.Context(surface), viewport)
    return Image.frombuffer("RGBA", size, bytes(surface.get_data()), "raw", "BGRa", surface.get_stride(), 1).copy()


def define(tag, attributes, content=""):
    """Adds a definition to the picture and gives its id."""
    name = f"d{len(definitions)}"
    definitions.append(f'<{tag} id="{name}" {attributes}>{content}</{tag}>')
    return name


def stops(colours):
    """A stop is (place, colour) or (place, colour, opacity)."""
    return "".join(f'<stop offset="{o}" stop-color="{c}" stop-opacity="{a[0] if a else 1}"/>' for o, c, *a in colours)


def linear(colours, x2=0, y2=1):
    """A straight gradient, downwards unless told."""
    return "url(#%s)" % define("linearGradient", f'x1="0" y1="0" x2="{x2}" y2="{y2}"', stops(colours))


def radial(colours, cx=0.5, cy=0.35, r=0.8):
    return "url(#%s)" % define("radialGradient", f'cx="{cx}" cy="{cy}" r="{r}"', stops(colours))


def gold():
    return linear([(0, "#fff1bd"), (0.45, "#e3b04b"), (1, "#8a5a1c")])


def rect(x, y, w, h, r=0, fill="none", more=""):
    return f'<rect x="{x}" y="{y}" width="{w}" height="{h}" rx="{r}" fill="{fill}" {more}/>'


@functools.cache
def all_signs():
    return json.loads((npm_package("@iconify-json/game-icons") / "icons.json").read_text())["icons"]


def outline(name, fill):
    """A sign's shape, 512 wide and high."""
    if name not in all_signs():
        raise Fault(f"there is no sign named {name}")
    return all_signs()[name]["body"].replace("currentColor", fill)


def sign(name, x, y, size, fill, shadow=True):
    def at(shift, colour, more=""):
        place = f"translate({x + shift * size},{y + shift * 1.6 * size}) scale({size / 512})"
        return f'<g transform="{place}" {more}>{outline(name, colour)}</g>'

    return (at(0.025, "#000", 'opacity=".45"') if shadow else "") + at(0, fill)


def text(x, y, t, size, fill="#fff4d6", anchor="start", weight="700", stroke=INK, sw=None, font="Noto Sans CJK SC"):
    """Words on the baseline y, with a rim `sw` wide."""
    sw = size * 0.16 if sw is None else sw
    a = f'x="{x}" y="{y}" font-family="{font}" font-size="{size}" font-weight="{weight}" text-anchor="{anchor}"'
    edge = (
        f'<text {a} fill="none" stroke="{stroke}" stroke-width="{sw}" stroke-linejoin="round">{html.escape(t)}</text>'
        if sw
        else ""
    )
    return edge + f'<text {a} fill="{fill}">{html.escape(t)}</text>'


def thing_file(code):
    return npm_package("@lobehub/fluent-emoji-3d") / f"assets/{code}.webp"


@functools.cache
def embedded(path):
    """A picture as the address of an SVG image."""
    from PIL import Image

    png = io.BytesIO()
    Image.open(existing_picture(path)).save(png, "PNG", compress_level=1)
    return "data:image/png;base64," + base64.b64encode(png.getvalue()).decode()


def frame(x, y, w, h, q, bright=True):
    """A tile's frame by quality: bright behind a hero, dark behind an item."""
    a, b = q if isinstance(q, tuple) else QUALITY[q]
    s = min(w, h)
    inner = lambda d: (x + s * d, y + s * d, w - s * 2 * d, h - s * 2 * d)
    if not bright:
        return rect(x, y, w, h, s * 0.15, gold()) + rect(
            *inner(0.05),
            s * 0.11,
            radial([(0, b), (1, "#140c26")]),
            f'stroke="{a}" stroke-opacity=".55" stroke-width="2"',
        )
    return (
        rect(x, y, w, h, s * 0.13, gold())
        + rect(*inner(0.035), s * 0.11, linear([(0, a), (0.5, b), (1, "#1b1030")]))
        + rect(*inner(0.07), s * 0.08, radial([(0, a), (0.55, b), (1, "#140c26")], cy=0.3, r=0.9))
    )


def level_and_stars(side, level, stars):
    """What stands on a hero's tile."""
    plate = rect(side * 0.07, side * 0.76, side * 0.86, side * 0.17, side * 0.05, "#0c0818", 'opacity=".68"')
    label = text(side * 0.5, side * 0.897, f"Lv.{level}", side * 0.15, anchor="middle", sw=0)
    row = (sign("round-star", side * (0.5 - stars * 0.08 + n * 0.16), 0, side * 0.16, "#ffd75a") for n in range(stars))
    return (plate + label if level else "") + "".join(row)


def card(x, y, w, r, s):
    """A playing card's face: rank and suit."""
    h = w * 1.32
    n, c = SUIT[s]
    return (
        rect(x + 2, y + 4, w, h, w * 0.13, "#000", 'opacity=".4"')
        + rect(x, y, w, h, w * 0.13, linear([(0, "#fffdf6"), (1, "#ead9b4")]), 'stroke="#9b7a3c" stroke-width="1.5"')
        + text(x + w * 0.1, y + h * 0.34, r, w * 0.42, fill=c, sw=0, font="Noto Serif CJK SC", weight="900")
        + sign(n, x + w * 0.3, y + h * 0.42, w * 0.62, c, False)
    )
